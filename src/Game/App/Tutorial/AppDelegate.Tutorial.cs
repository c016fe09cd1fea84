using System.Collections;

namespace Verdanova.Game;

// The tutorial. Each world remembers its current step. Screens pass the messages of their steps to showTutorialStep, which only
// shows those of the current step.
public sealed partial class AppDelegate
{
    const string TutorialVersion = "7";

    /// <summary>The tutorial's current message, if there is one.</summary>
    public static Node? tutorialPopup
    {
        get => QVEris.TutorialPopup;
        set => QVEris.TutorialPopup = value;
    }

    static Coroutine? reminder;

    public static TutorialStep tutorialCurrentStep() => currentGame.tutorialStep;

    /// <inheritdoc cref="showTutorialStep(TutorialStep, string, string[], Rect, Action, FramePosition)"/>
    public static QVMultipleMessagePopup? showTutorialStep(
        TutorialStep step, string? title, string[]? messages, Action? completionBlock, FramePosition framePosition) =>
        showTutorialStep(step, title, messages, default, completionBlock, framePosition);

    /// <summary>
    /// Shows the messages of a tutorial step if the current world has reached it, and moves on to the next step. A step may have
    /// no messages. Returns the popup with the messages, or null if nothing is shown.
    /// </summary>
    /// <param name="frame">The frame of the control to highlight afterwards, within the safe area. Empty for none.</param>
    /// <param name="completionBlock">Called after the last message.</param>
    public static QVMultipleMessagePopup? showTutorialStep(
        TutorialStep step, string? title, string[]? messages, Rect frame, Action? completionBlock, FramePosition framePosition)
    {
        if (step != tutorialCurrentStep()) return null;

        Ashgrove.Log($"Show tutorial step {title} {step}");
        QVMultipleMessagePopup? popup = null;
        if (!string.IsNullOrEmpty(title) && messages is { Length: > 0 })
        {
            popup = new Node("TutorialPopup").Add<QVMultipleMessagePopup>();
            popup.tutorialMultiStepWithTitleAndMessageAndHighlightFrame(title, messages, frame, framePosition);
            popup.completionBlock = completionBlock;
        }

        // Most steps ask the player to do something that may close this screen, so they are completed at once. The steps
        // about life only explain something, so they are completed after the last message. The step that offers a dream is
        // completed when the dream starts.
        var isAboutLife = step >= TutorialStep.WelcomeToBiosphere;
        var offersDream = step == TutorialStep.WorldViewPlanet;
        if (isAboutLife && popup != null)
            popup.completionBlock += () => logTutorialStep(title: null, step);
        else if (!offersDream)
            logTutorialStep(title: null, step);
        return popup;
    }

    /// <summary>Completes a step if the current world has reached it, and moves on to the next one.</summary>
    public static void logTutorialStep(string? title, TutorialStep step)
    {
        var world = currentGame;
        if (step != world.tutorialStep) return;

        Ashgrove.Log($"Reached Tutorial Step '{step}' ({(int)step})");
        world.tutorialStep++;
        if (step == TutorialStep.GoodLuck && world.planetName != "")
            Achievement.Unlock(Achievement.Tutorial);
        LogCustom("Tutorial Step", new()
        {
            ["Tutorial Step"] = world.tutorialStep.ToString(),
            ["Prior Games"] = Numbers.ToInvariantString(QVArchiver.CountGames() - 1),
            ["Faction"] = world.factionID.ToString(),
            ["Difficulty"] = world.difficulty.ToString(),
            ["Tutorial Version"] = TutorialVersion,
        });
        // The remaining steps are about designed species, which this world doesn't have.
        if (step == TutorialStep.GovernorUse && !world.isUsingBiospheres)
            world.tutorialStep = TutorialStep.Infinity;
    }

    /// <summary>
    /// Removes the highlight, and also the tutorial's popup if that has shown its last message. Called when the player taps a
    /// control, because both have then served their purpose.
    /// </summary>
    internal static void DismissTutorialMessage()
    {
        if (tutorialHighlightFrame.Exists())
            tutorialHighlightFrame.Destroy();
        var popup = tutorialPopup.Exists() ? tutorialPopup.Get<QVMultipleMessagePopup>() : null;
        if (popup is not { HasSaidAll: true }) return;

        popup.dismissPopupAnimated(animated: true); // at once, because it could cover the next highlight
        reminder?.Stop();
        if (!hasCompletedTutorial())
            reminder = GlobalCoroutines.Start(Remind(popup));
    }

    /// <summary>
    /// Repeats the last message if the player hasn't followed it after a while. Waits until the same panel is open as
    /// before, no popup is open, and the player is idle, so that the highlight is in the right place. Gives up when the
    /// screen or the tutorial step changes.
    /// </summary>
    static IEnumerator Remind(QVMultipleMessagePopup popup)
    {
        const float Interval = 5;
        var scene = Scenes.Active;
        var openPanel = hexButtonLastTapped;
        var step = tutorialCurrentStep();
        do
        {
            yield return Wait.Seconds(Interval);
            var hasMovedOn = scene != Scenes.Active || step != tutorialCurrentStep();
            if (hasMovedOn) yield break;
        }
        while (!CanRepeatMessage(openPanel));
        popup.Repeat();
    }

    /// <param name="panel">The panel that has to be open.</param>
    static bool CanRepeatMessage(string? panel)
    {
        var isPopupOpen = Scenes.FindComponent<RKPopupView>() != null;
        return panel == hexButtonLastTapped && !isPopupOpen && IsInputIdle;
    }
}
