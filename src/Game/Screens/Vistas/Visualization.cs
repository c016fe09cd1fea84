using System.Collections;

namespace Verdanova.Game;

/// <summary>The ground as it is now, from the first domes to forests and seas. Ships pass, and an X leads back.</summary>
public sealed partial class Visualization : Component, IKeyboardNavigation
{
    static Visualization? instanc;

    public static Visualization? Instanc => instanc.Exists() ? instanc : null;

    public Node? exit;
    public Image? VisualizationImage;

    /// <summary>Where ships come in: the first six from the right, the others from the left.</summary>
    public Node[] shiapCreatPoint = [];

    /// <summary>There is no ship on this way.</summary>
    public bool one = true, two = true, three = true, four = true, five = true, six = true;

    /// <summary>Seconds until perhaps another one comes.</summary>
    public float shipTime = 3.5f;

    bool isLeaving;

    protected override void OnCreate() => instanc = this;

    protected override void OnStart()
    {
        PassingShip.AddSpawnPoints(this);
        exit = UIKit.AddCloseButton(UIKit.GetCanvas("SafeArea")!.Node, Exit, isOnPicture: true);
        StartCoroutine(StartInto());
    }

    public IEnumerator StartInto()
    {
        VisualizationImage = FadeOverlay.Add(1);
        yield return Wait.Seconds(0.08f);
        yield return FadeOverlay.FadeOut(VisualizationImage);
        Repeat(RandShiap, shipTime, shipTime);
    }

    /// <summary>A ship comes on one of the ways, from one of its ends, if that is free.</summary>
    public void RandShiap()
    {
        var draw = SeededRandom.Shared.Integer(1, 13);
        var kind = SeededRandom.Shared.Integer(0, 2) == 1 ? 14 : 15;
        var (way, side) = draw <= 6 ? (draw, "Right") : (draw - 6, "Left");
        ref var isFree = ref IsFree((ShipMove.currentLoca)way);
        if (!isFree) return;
        isFree = false;
        Assets.Instantiate($"ship{kind}Engine{side}{way}").Position = shiapCreatPoint[draw - 1].Position;
    }

    public ref bool IsFree(ShipMove.currentLoca way)
    {
        switch (way)
        {
            case ShipMove.currentLoca.one: return ref one;
            case ShipMove.currentLoca.two: return ref two;
            case ShipMove.currentLoca.three: return ref three;
            case ShipMove.currentLoca.four: return ref four;
            case ShipMove.currentLoca.five: return ref five;
            default: return ref six;
        }
    }

    public IEnumerator ExitVisualizationScene()
    {
        VisualizationImage = FadeOverlay.Add(0);
        yield return FadeOverlay.FadeIn(VisualizationImage);
        Scenes.Load(nameof(GameViewController));
    }

    void Exit()
    {
        if (isLeaving) return;
        isLeaving = true;
        StopCoroutines();
        StartCoroutine(ExitVisualizationScene());
    }

    bool IKeyboardNavigation.GoBack()
    {
        Exit();
        return true;
    }
}
