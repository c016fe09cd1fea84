using System.Collections;

namespace Verdanova.Game;

// The tutorial of a world is a counter that only goes forward. Screens offer what they have to say at their step.
public sealed partial class AppDelegate
{
    const string TutorialVersion = "7";

    /// <summary>What the tutorial says now.</summary>
    public static Node? tutorialPopup
    {
        get => QVEris.Guide;
        set => QVEris.Guide = value;
    }

    static Coroutine? reminder;

    public static TutorialStep tutorialCurrentStep() => currentGame.tutorialStep;

    /// <inheritdoc cref="showTutorialStep(TutorialStep, string?, string[]?, Rect, Action?, FramePosition)"/>
    public static QVMultipleMessagePopup? showTutorialStep(
        TutorialStep step, string? title, string[]? messages, Action? completionBlock, FramePosition framePosition) =>
        showTutorialStep(step, title, messages, default, completionBlock, framePosition);

    /// <summary>Says what belongs to a step, if the world is there, and goes on to the next one. A step may have nothing to say.</summary>
    /// <param name="frame">The control to use next, on the safe area. An empty one marks none.</param>
    /// <param name="completionBlock">When all has been said.</param>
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
        // What the player is asked to do can take him away at once. About life he is only told: that is over when he has heard it.
        // A dream is over when it has begun.
        if (popup != null && step >= TutorialStep.WelcomeToBiosphere) popup.completionBlock += () => logTutorialStep(null, step);
        else if (step != TutorialStep.WorldViewPlanet) logTutorialStep(null, step);
        return popup;
    }

    /// <summary>The world has got through a step.</summary>
    public static void logTutorialStep(string? title, TutorialStep step)
    {
        var world = currentGame;
        if (step != world.tutorialStep) return;
        Ashgrove.Log($"Reached Tutorial Step '{step}' ({(int)step})");
        world.tutorialStep++;
        if (step == TutorialStep.GoodLuck && world.planetName != "") Achievement.StorageStatu(Achievement.Tutorial);
        LogCustom("Tutorial Step", new()
        {
            ["Tutorial Step"] = world.tutorialStep.ToString(),
            ["Prior Games"] = Numbers.ToInvariantString(QVArchiver.CountGames() - 1),
            ["Faction"] = world.factionID.ToString(),
            ["Difficulty"] = world.difficulty.ToString(),
            ["Tutorial Version"] = TutorialVersion,
        });
        // The rest is about the life that such a world doesn't have.
        if (step == TutorialStep.GovernorUse && !world.isUsingBiospheres) world.tutorialStep = TutorialStep.Infinity;
    }

    /// <summary>The player touched something: what the tutorial said about it has served.</summary>
    internal static void DismissTutorialMessage()
    {
        if (tutorialHighlightFrame.Exists()) tutorialHighlightFrame.Destroy();
        if (!tutorialPopup.Exists() || tutorialPopup.Get<QVMultipleMessagePopup>() is not { HasSaidAll: true } popup) return;
        popup.dismissPopupAnimated(animated: true); // however fast the player reads: it could cover what is marked next
        reminder?.Stop();
        if (!hasCompletedTutorial()) reminder = GlobalCoroutines.Start(Remind(popup));
    }

    /// <summary>Whoever has thought again, or hesitates, hears once more what to do: where it can be done, so that it marks the right place.</summary>
    static IEnumerator Remind(QVMultipleMessagePopup last)
    {
        const float Patience = 5;
        var (scene, panel, step) = (Scenes.Active, hexButtonLastTapped, tutorialCurrentStep());
        do yield return Wait.Seconds(Patience);
        while (IsStillSo() && (panel != hexButtonLastTapped || Scenes.FindComponent<RKPopupView>() != null || !IsInputIdle));
        if (IsStillSo()) last.Repeat();

        bool IsStillSo() => (scene, step) == (Scenes.Active, tutorialCurrentStep());
    }
}
