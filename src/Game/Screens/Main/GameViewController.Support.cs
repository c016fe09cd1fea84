using System.Collections;

namespace Verdanova.Game;

// Small things that several matters of the hub need.
public sealed partial class GameViewController
{
    /// <summary>The victory has been announced; the screen is on its way.</summary>
    public bool hascaledVictory;

    readonly List<(object Thing, Routine Motion)> motions = [];

    /// <summary>The player may be quicker than what moves: what was still at the same thing is given up.</summary>
    void Begin(object thing, IEnumerator motion)
    {
        motions.Find(last => last.Thing.Equals(thing)).Motion?.Stop();
        motions.RemoveAll(static last => !last.Motion.IsRunning);
        motions.Add((thing, StartRoutine(motion)));
    }

    void Fade(Node? view, bool isIn, float duration, bool shouldDestroy = false)
    {
        if (view.Exists()) Begin(view, isIn ? UIKit.FadeIn(view, duration) : UIKit.FadeOut(view, duration, shouldDestroy: shouldDestroy));
    }

    /// <summary>A step of the start, and what memory it leaves in use.</summary>
    static void Trace(string step) => AppDelegate.Trace(step, withMemory: true);

    public static IEnumerator RunWithDelay(float delay, Action? action) => RKConstants.ExecuteAfterDelay(delay, action);

    /// <summary>Pulses as long as its routine runs: 200 frames down, 200 up, or as many as the step says.</summary>
    public static IEnumerator UIFade(Image image, float step = 0.005f)
    {
        var isLeaving = true;
        while (true)
        {
            if (isLeaving && image.Color.A > 0) Fade(-step);
            else isLeaving = false;
            if (!isLeaving && image.Color.A < 1) Fade(step);
            else isLeaving = true;
            yield return null;
        }

        void Fade(float change) => image.Color = image.Color.WithAlpha(image.Color.A + change);
    }

    public IEnumerator loadVictory()
    {
        if (hascaledVictory) yield break;
        hascaledVictory = true;
        if (parentPlane.Exists()) parentPlane.SurvivesSceneChanges = true;
        var load = Scenes.LoadInBackground(nameof(VictoryViewController));
        load.MayStart = true;
        yield return Wait.Until(() => load.IsDone);
    }

    public void ShowTutorialOpening()
    {
        var welcome = QVCurrentGame!.factionID switch
        {
            QVFaction.Gaians => "Guide: Rozor Vuz",
            QVFaction.Sons => "Guide: Duvu Duzerur",
            QVFaction.UNSA => "Guide: Vevir al-Zudadar",
            QVFaction.Horizon => "Guide: Viduve Rorezu",
            _ => "",
        };
        StartRoutine(Greet());

        IEnumerator Greet()
        {
            yield return Wait.Seconds(1);
            SetInput(mainCanvas!.Node, true);
            AppDelegate.showTutorialStep(TutorialStep.WelcomeAndTapPopulation, "Welcome to Verdanova",
            [
                welcome == "" ? "" : QVLocalization.stringForKey(welcome, QVCurrentGame.NameWithin()),
                "Tutorial: humanity needs new worlds", "Tutorial: when your work is done", "Tutorial: let's begin",
                "Tutorial: open population",
            ], HomeOf("centerButton"), null, FramePosition.BottomRight);
        }
    }

    /// <summary>The way to the screen where everything about the world can be set.</summary>
    public void SetUpTesterDevice()
    {
        var panel = mainCanvas!.Node;
        var view = UIKit.addIconButton(panel.width() - 100, panel.height() - 55, 40, 40, panel); // the corners are taken
        view.Get<Image>()!.Sprite = Assets.Get<Sprite>(QVCurrentGame!.factionIcon());
        view.Add<LayoutElement>();
        view.Get<RKButton>()!.Tapped += static () => Scenes.Load(nameof(PropertyEditorViewController));
    }

    /// <summary>Whether a mission with this in its title is still open.</summary>
    public static bool IsComplete(string title) => NoviceTutorial.IsComplete(title);
}
