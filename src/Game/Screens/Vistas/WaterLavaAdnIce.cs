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
        StartCoroutine(Begin());
    }

    IEnumerator Begin()
    {
        AppDelegate.PlayMusic(musicPlaylist[Scenes.Active switch { "Snow" => 1, "LavaScene" => 2, _ => 0 }], loops: true);
        yield return FadeOverlay.FadeOut(FadeOverlay.Add(1));
        Notice.ShowMessage("reminder", QVLocalization.stringForKey(Scenes.Active switch
        {
            "Flood" => "The planet has been completely submerged",
            "LavaScene" => "The planet has been completely submerged in lava",
            _ => "The planet is completely covered with ice and snow",
        }), QVGame.Current.factionIcon());
    }

    void Exit()
    {
        if (isLeaving) return;
        isLeaving = true;
        StopCoroutines();
        StartCoroutine(End());
    }

    static IEnumerator End()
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
