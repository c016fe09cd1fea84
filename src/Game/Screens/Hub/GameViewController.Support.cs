using System.Collections;

namespace Verdanova.Game;

// Helpers shared by several parts of the main screen.
public sealed partial class GameViewController
{
    /// <summary>Whether the victory screen is already loading.</summary>
    bool isVictoryLoading;

    /// <summary>The latest animation of each subject.</summary>
    readonly List<(object Subject, Coroutine Coroutine)> animations = [];

    /// <summary>Starts an animation, replacing any animation of the same subject that is still running.</summary>
    /// <param name="subject">The view to animate, or a name for the animation.</param>
    void Animate(object subject, IEnumerator animation)
    {
        var previous = animations.Find(started => started.Subject.Equals(subject));
        previous.Coroutine?.Stop(); // null if there is none
        animations.RemoveAll(static started => !started.Coroutine.IsRunning);
        animations.Add((subject, StartCoroutine(animation)));
    }

    /// <param name="shouldDestroy">Whether to destroy the view after it fades out.</param>
    void Fade(Node? view, bool isIn, float duration, bool shouldDestroy = false)
    {
        if (!view.Exists()) return;

        var animation = isIn ? UIKit.FadeIn(view, duration) : UIKit.FadeOut(view, duration, shouldDestroy: shouldDestroy);
        Animate(view, animation);
    }

    /// <summary>Adds an empty layer for views that need to be faded or disabled together.</summary>
    static Node AddLayer(string name, Rect frame, Node parent)
    {
        var layer = Node.View(name, parent);
        UIKit.setToRect(frame, layer);
        layer.Add<CanvasGroup>();
        return layer;
    }

    /// <summary>Logs a step of the hub's startup, along with the current memory usage.</summary>
    static void Trace(string step) => AppDelegate.Trace(step, withMemory: true);

    /// <summary>Reports a player action to the publisher's plugin.</summary>
    static void TrackAction(string action) => PluginZephra.Data_Event(action);

    public static IEnumerator RunWithDelay(float delay, Action? action) => RKConstants.ExecuteAfterDelay(delay, action);

    /// <summary>Opens the victory screen. Further calls have no effect.</summary>
    IEnumerator OpenVictoryScreen()
    {
        if (isVictoryLoading) yield break;

        isVictoryLoading = true;
        if (skyPivot.Exists())
            skyPivot.SurvivesSceneChanges = true; // the victory screen shows the same sky
        var load = Scenes.LoadInBackground(nameof(VictoryViewController));
        load.MayStart = true;
        yield return Wait.Until(() => load.IsDone);
    }

    /// <summary>Adds a button that lets testers edit the world's values.</summary>
    public void SetUpTesterDevice()
    {
        var canvas = mainCanvas.Node;
        var left = canvas.width() - 100; // leaves the corner free for another button
        var view = UIKit.addIconButton(left, canvas.height() - 55, 40, 40, canvas);
        view.Get<Image>()!.Sprite = Assets.Get<Sprite>(QVCurrentGame.factionIcon());
        view.Add<LayoutOverride>();
        view.Get<RKButton>()!.Tapped += static () => Scenes.Load(nameof(PropertyEditorViewController));
    }

    /// <summary>Returns whether a mission with this text in its title is still open, despite the method's name.</summary>
    public static bool IsComplete(string title) => NoviceTutorial.IsComplete(title);
}
