using System.Collections;

namespace Verdanova.Game;

/// <summary>What is left of a world that is nothing but water, ice or lava, with music of its own. An X leads back.</summary>
public sealed partial class WaterLavaAdnIce : Component, IAnswersKeys
{
    public Node? _button;
    public string[] musicPlaylist = ["Music/Flood", "Music/SnowStorm", "Music/Lava"];

    bool isLeaving;

    protected override void OnStart()
    {
        _button = UIKit.AddCloseButton(UIKit.GetCanvas("SafeArea")!.Node, Exit, isOnPicture: true);
        StartRoutine(Begin());
    }

    IEnumerator Begin()
    {
        AppDelegate.PlayMusic(musicPlaylist[Scenes.Active switch { "Snow" => 1, "LavaScene" => 2, _ => 0 }], loops: true);
        yield return Curtain.Open(Curtain.Hang(1));
        Notice.Say("reminder", QVLocalization.stringForKey(Scenes.Active switch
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
        StopRoutines();
        StartRoutine(End());
    }

    static IEnumerator End()
    {
        yield return Curtain.Close(Curtain.Hang(0));
        AppDelegate.PlayNextPiece();
        Scenes.Load(nameof(GameViewController));
    }

    bool IAnswersKeys.GoBack()
    {
        Exit();
        return true;
    }
}
