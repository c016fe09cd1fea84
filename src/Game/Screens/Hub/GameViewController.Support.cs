using System.Collections;

namespace Verdanova.Game;

// Helpers that several parts of the main screen use.
public sealed partial class GameViewController
{
    /// <summary>Whether the victory screen is already being loaded.</summary>
    public bool hascaledVictory;

    readonly List<(object Thing, Coroutine Motion)> motions = [];

    /// <summary>Starts an animation. Stops the previous one of the same thing, in case the player didn't wait for it.</summary>
    void Begin(object thing, IEnumerator motion)
    {
        motions.Find(last => last.Thing.Equals(thing)).Motion?.Stop();
        motions.RemoveAll(static last => !last.Motion.IsRunning);
        motions.Add((thing, StartCoroutine(motion)));
    }

    void Fade(Node? view, bool isIn, float duration, bool shouldDestroy = false)
    {
        if (view.Exists()) Begin(view, isIn ? UIKit.FadeIn(view, duration) : UIKit.FadeOut(view, duration, shouldDestroy: shouldDestroy));
    }

    /// <summary>Logs a step of the hub's start, and how much memory is in use after it.</summary>
    static void Trace(string step) => AppDelegate.Trace(step, withMemory: true);

    public static IEnumerator RunWithDelay(float delay, Action? action) => RKConstants.ExecuteAfterDelay(delay, action);

    /// <summary>Fades an image out and in again until the routine is stopped.</summary>
    /// <param name="step">The change of the opacity in each frame. By default, each fade takes 200 frames.</param>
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
        StartCoroutine(Greet());

        IEnumerator Greet()
        {
            yield return Wait.Seconds(1);
            SetInput(mainCanvas!.Node, true);
            AppDelegate.showTutorialStep(TutorialStep.WelcomeAndTapPopulation, "Welcome to Verdanova",
            [
                welcome == "" ? "" : QVLocalization.stringForKey(welcome, QVCurrentGame.NameInSentence()),
                "Tutorial: humanity needs new worlds", "Tutorial: when your work is done", "Tutorial: let's begin",
                "Tutorial: open population",
            ], GetRestFrame("centerButton"), null, FramePosition.BottomRight);
        }
    }

    /// <summary>Adds a button for testers, which opens an editor for the world's values.</summary>
    public void SetUpTesterDevice()
    {
        var panel = mainCanvas!.Node;
        var view = UIKit.addIconButton(panel.width() - 100, panel.height() - 55, 40, 40, panel); // the corners are taken
        view.Get<Image>()!.Sprite = Assets.Get<Sprite>(QVCurrentGame!.factionIcon());
        view.Add<LayoutElement>();
        view.Get<RKButton>()!.Tapped += static () => Scenes.Load(nameof(PropertyEditorViewController));
    }

    /// <summary>Whether a mission with this text in its title is still open, contrary to the method's name.</summary>
    public static bool IsComplete(string title) => NoviceTutorial.IsComplete(title);
}
