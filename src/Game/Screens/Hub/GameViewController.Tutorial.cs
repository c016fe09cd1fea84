using System.Collections;

namespace Verdanova.Game;

// The tutorial steps that belong to the hub itself. The panels show the other steps.
public sealed partial class GameViewController
{
    /// <summary>Unlocks the controls and shows the first messages of the tutorial after a one-second delay.</summary>
    public void ShowTutorialOpening() => StartCoroutine(ShowFirstMessages());

    IEnumerator ShowFirstMessages()
    {
        yield return Wait.Seconds(1);
        SetInputEnabled(mainCanvas.Node, true);
        string[] messages =
        [
            GetGreeting(QVCurrentGame), // already translated; the others are translation keys
            "Tutorial: humanity needs new worlds",
            "Tutorial: when your work is done",
            "Tutorial: let's begin",
            "Tutorial: open population",
        ];
        AppDelegate.showTutorialStep(TutorialStep.WelcomeAndTapPopulation, "Welcome to Verdanova", messages,
            GetRestFrame(HexNames.Population), completionBlock: null, FramePosition.BottomRight);
    }

    /// <summary>Returns the translated greeting from the player's faction, or an empty string if it has none.</summary>
    static string GetGreeting(QVGame world)
    {
        var key = world.factionID switch
        {
            QVFaction.Gaians => "Guide: Rozor Vuz",
            QVFaction.Sons => "Guide: Duvu Duzerur",
            QVFaction.UNSA => "Guide: Vevir al-Zudadar",
            QVFaction.Horizon => "Guide: Viduve Rorezu",
            _ => null,
        };
        return key == null ? "" : QVLocalization.stringForKey(key, world.WorldNameInSentence());
    }

    /// <summary>Shows the tutorial step that points out the planet view, unless a panel or popup is open.</summary>
    void PointToWorld()
    {
        if (AppDelegate.tutorialCurrentStep() != TutorialStep.Meteorite) return;
        if (isPanelOpen || isInViewPlanetMode || RKPopupView.IsAnyOpen) return;

        // The corner button may still be sliding in, so highlight its final position.
        var frame = cornerButton.frame() with { X = Width - CornerSize };
        AppDelegate.showTutorialStep(TutorialStep.Meteorite, "World", ["Click here to enter the world watch page"],
            frame, completionBlock: null, FramePosition.BottomRight);
    }

    /// <summary>
    /// Skips the tutorial steps that have no message. The first one, <see cref="TutorialStep.ViewPlanet"/>, isn't skipped until
    /// there is something to see on the planet.
    /// </summary>
    void SkipSilentTutorialSteps()
    {
        var step = QVCurrentGame.tutorialStep;
        var isSomethingToSee = step == TutorialStep.ViewPlanet && Metaphase();
        if (step == TutorialStep.TravelFar || isSomethingToSee)
            AppDelegate.logTutorialStep(title: null, step); // advances to the next step
    }

    /// <summary>Shows the tutorial step that offers a dream of what the world could become.</summary>
    void OfferTerraformingPreview() => AppDelegate.showTutorialStep(TutorialStep.WorldViewPlanet, "WorldViewPlanet",
        ["Tutorial: at the window", "Tutorial: a third of the way", "Tutorial: worlds take their time", "Tutorial: a free berth"],
        completionBlock: ConfirmDream, FramePosition.BottomRight);

    /// <summary>Shows the final tutorial step if the player left the hub without closing the last lesson's panel.</summary>
    void ResumeFinalTutorialStep()
    {
        if (QVCurrentGame.tutorialStep != TutorialStep.GoodLuck) return;

        PanelToReopen = null; // don't reopen the panel of the last lesson
        ShowFinalTutorialStep();
    }

    static void ShowFinalTutorialStep() => AppDelegate.showTutorialStep(TutorialStep.GoodLuck, "New Beginnings",
        ["Tutorial: time goes on", "Good luck!"], completionBlock: null, FramePosition.BottomRight);
}
