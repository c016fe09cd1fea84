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
    const int Patience = 40;

    /// <summary>Everything the player has done, to find out where the tutorial got stuck.</summary>
    public List<string> Diary { get; } = [];

    /// <summary>Plays until the tutorial reaches a step, or gives up after too many actions without progress.</summary>
    public void PlayTo(TutorialStep end)
    {
        var step = AppDelegate.tutorialCurrentStep();
        var idle = 0;
        while (AppDelegate.tutorialCurrentStep() < end && idle++ < Patience)
        {
            Act();
            host.Step(1.2);
            if (AppDelegate.tutorialCurrentStep() == step) continue;
            step = AppDelegate.tutorialCurrentStep();
            idle = 0;
        }
    }

    /// <summary>Does everything that the tutorial asks for at the moment.</summary>
    public void Obey()
    {
        for (var i = 0; i < Patience && Act(); i++)
            host.Step(1.2);
    }

    /// <summary>Does the next thing that the tutorial asks for. Returns whether there was one.</summary>
    bool Act()
    {
        var speech = AppDelegate.tutorialPopup.Exists() ? AppDelegate.tutorialPopup.Get<QVMultipleMessagePopup>() : null;
        if (Scenes.Find("yesButton") is { } yes) return Tap("yes", yes);
        if (speech is { HasSaidAll: false }) return Tap("go on", speech.popupView);
        if (AppDelegate.tutorialHighlightFrame is { } mark && mark.Exists())
            return Tap("what is marked", mark.Get<RKPopupView>()!.popupView);
        if (speech != null && Scenes.FindComponent<NewCityPlacementViewController>() is { } screen)
            return Tap("the place", screen.mapView.Node,
                NewCityPlacementViewController.isCity ? new(0.63f, 0.6f) : new(0.2f, 0.7f));
        if (speech != null && Scenes.FindComponent<MinePlacementViewController>() is { } scanner)
            return Tap("the mine", scanner.establishButton);
        Diary.Add($"{Scenes.Active}, {AppDelegate.tutorialCurrentStep()}: nobody says what to do");
        return false;
    }

    bool Tap(string what, Node view, Vector2? place = null)
    {
        var deed = $"{Scenes.Active}, {AppDelegate.tutorialCurrentStep()}: {what}";
        var isNew = !Diary.Contains(deed);
        Diary.Add(deed);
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
            host.Tap(view.Box.ToScreen(view.Box.Size * (place ?? new(0.5f))));
        }
        return true;
    }
}
