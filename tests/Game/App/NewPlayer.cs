using System.Numerics;
using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Tests;

/// <summary>
/// Simulates a new player who does what the tutorial says: reads its messages, answers questions with "yes", and taps what it
/// highlights. If nothing is highlighted, the player does what the screen is for, but only if the tutorial has asked for it.
/// </summary>
/// <param name="prefersKeys">Whether the player presses Enter instead of tapping.</param>
/// <param name="hesitates">
/// Whether the player first presses Escape at every new task. If the game then asks whether to exit, the player stays.
/// </param>
sealed class NewPlayer(HeadlessHost host, bool prefersKeys = false, bool hesitates = false)
{
    const int MaxActionsWithoutProgress = 40;

    /// <summary>Everything the player has done, to find out where the tutorial got stuck.</summary>
    public List<string> Diary { get; } = [];

    /// <summary>Plays until the tutorial reaches a step, or gives up after too many actions without progress.</summary>
    public void PlayTo(TutorialStep end)
    {
        var step = AppDelegate.tutorialCurrentStep();
        var idle = 0;
        while (AppDelegate.tutorialCurrentStep() < end && idle++ < MaxActionsWithoutProgress)
        {
            Act();
            host.Step(1.2);
            if (AppDelegate.tutorialCurrentStep() == step) continue;

            step = AppDelegate.tutorialCurrentStep();
            idle = 0;
        }
    }

    /// <summary>Does everything that the tutorial asks for at the moment.</summary>
    public void FollowTutorial()
    {
        for (var i = 0; i < MaxActionsWithoutProgress && Act(); i++)
            host.Step(1.2);
    }

    /// <summary>Does the next thing that the tutorial asks for. Returns whether there was one.</summary>
    bool Act()
    {
        var message = AppDelegate.tutorialPopup.Exists() ? AppDelegate.tutorialPopup.Get<QVMultipleMessagePopup>() : null;
        if (Scenes.Find("yesButton") is { } yes) return Tap("yes", yes);
        if (message is { HasSaidAll: false }) return Tap("go on", message.popupView);

        if (AppDelegate.tutorialHighlightFrame is { } highlight && highlight.Exists())
            return Tap("what is marked", highlight.Get<RKPopupView>()!.popupView);
        if (message != null && Scenes.FindComponent<NewCityPlacementViewController>() is { } screen)
            return Tap("the place", screen.mapView.Node,
                NewCityPlacementViewController.isCity ? new(0.63f, 0.6f) : new(0.2f, 0.7f));
        if (message != null && Scenes.FindComponent<MinePlacementViewController>() is { } scanner)
            return Tap("the mine", scanner.establishButton);
        Diary.Add($"{Scenes.Active}, {AppDelegate.tutorialCurrentStep()}: nobody says what to do");
        return false;
    }

    bool Tap(string description, Node view, Vector2? position = null)
    {
        var diaryEntry = $"{Scenes.Active}, {AppDelegate.tutorialCurrentStep()}: {description}";
        var isNew = !Diary.Contains(diaryEntry);
        Diary.Add(diaryEntry);
        if (hesitates && isNew)
        {
            host.PressKey(Key.Escape);
            host.Step(1);
            if (Scenes.Find("ExitPopup") != null)
                host.Tap("ExitPopup/popupView/noButton");
        }
        else if (prefersKeys)
        {
            host.PressKey(Key.Enter);
        }
        else
        {
            host.Tap(view.Box.ToScreen(view.Box.Size * (position ?? new(0.5f))));
        }
        return true;
    }
}
