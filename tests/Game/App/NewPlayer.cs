using System.Numerics;
using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Tests;

/// <summary>
/// Somebody who has never played, and taps what he is told to: reads on, answers "yes", uses what is marked. Where nothing is
/// marked he does what the screen is for, but not before somebody has said so.
/// </summary>
/// <param name="prefersKeys">He has no mouse: everything is done with Enter.</param>
/// <param name="hesitates">The first time that he should do something, he wants to go back, and then doesn't want to leave.</param>
sealed class NewPlayer(HeadlessHost host, bool prefersKeys = false, bool hesitates = false)
{
    const int Patience = 40;

    /// <summary>What he did, for whoever wants to know where he got stuck.</summary>
    public List<string> Diary { get; } = [];

    /// <summary>Plays until the tutorial has come so far. He gives up when nothing he does leads on.</summary>
    public void PlayTo(TutorialStep end)
    {
        var (step, idle) = (AppDelegate.tutorialCurrentStep(), 0);
        while (AppDelegate.tutorialCurrentStep() < end && idle++ < Patience)
        {
            Act();
            host.Step(1.2);
            if (AppDelegate.tutorialCurrentStep() == step) continue;
            (step, idle) = (AppDelegate.tutorialCurrentStep(), 0);
        }
    }

    /// <summary>Does all that there is to do at once.</summary>
    public void Obey()
    {
        for (var i = 0; i < Patience && Act(); i++) host.Step(1.2);
    }

    /// <summary>False if nobody has asked for anything.</summary>
    bool Act()
    {
        var speech = AppDelegate.tutorialPopup.Exists() ? AppDelegate.tutorialPopup.Get<QVMultipleMessagePopup>() : null;
        if (Scenes.Find("yesButton") is { } yes) return Tap("yes", yes);
        if (speech is { HasSaidAll: false }) return Tap("go on", speech.popupView);
        if (AppDelegate.tutorialHighlightFrame is { } mark && mark.Exists()) return Tap("what is marked", mark.Get<RKPopupView>()!.popupView);
        if (speech != null && Scenes.FindComponent<NewCityPlacementViewController>() is { } screen)
            return Tap("the place", screen.mapView.Node, NewCityPlacementViewController.isCity ? new(0.63f, 0.6f) : new(0.2f, 0.7f));
        if (speech != null && Scenes.FindComponent<MinePlacementViewController>() is { } scanner) return Tap("the mine", scanner.establishButton);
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
            if (Scenes.Find("ExitPopup") != null) host.Tap("ExitPopup/popupView/noButton");
        }
        else if (prefersKeys) host.PressKey(Key.Enter);
        else host.Tap(view.Box.ToScreen(view.Box.Size * (place ?? new(0.5f))));
        return true;
    }
}
