using System.Collections;

namespace Verdanova.Game;

/// <summary>
/// Shows a world that is completely covered with water, ice, or lava. Each of the three has its own music. An X leads back to the
/// hub.
/// </summary>
public sealed partial class WaterLavaAdnIce : Component, IKeyboardNavigation
{
    public Node? _button;
    public string[] musicPlaylist = ["Music/Flood", "Music/SnowStorm", "Music/Lava"];

    bool isLeaving;

    protected override void OnStart()
    {
        _button = UIKit.AddCloseButton(UIKit.GetCanvas("SafeArea")!.Node, Exit, isOnPicture: true);
        StartCoroutine(FadeInScreen());
    }

    IEnumerator FadeInScreen()
    {
        var (track, message) = Scenes.Active switch
        {
            "Snow" => (1, "The planet is completely covered with ice and snow"),
            "LavaScene" => (2, "The planet has been completely submerged in lava"),
            _ => (0, "The planet has been completely submerged"),
        };
        AppDelegate.PlayMusic(musicPlaylist[track], loops: true);
        yield return FadeOverlay.FadeOut(FadeOverlay.Add(1));
        Notice.ShowMessage("reminder", QVLocalization.stringForKey(message), QVGame.Current.factionIcon());
    }

    void Exit()
    {
        if (isLeaving) return;

        isLeaving = true;
        StopCoroutines();
        StartCoroutine(FadeOutScreen());
    }

    static IEnumerator FadeOutScreen()
    {
        yield return FadeOverlay.FadeIn(FadeOverlay.Add(0));
        AppDelegate.PlayNextTrack();
        Scenes.Load(nameof(GameViewController));
    }

    bool IKeyboardNavigation.GoBack()
    {
        Exit();
        return true;
    }
}
