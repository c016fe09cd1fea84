using System.Collections;

namespace Verdanova.Game;

/// <summary>
/// Shows what the ground looks like now, from the first domes to forests and seas, with passing ships. An X leads back to the
/// hub.
/// </summary>
public sealed partial class Visualization : Component, IKeyboardNavigation
{
    static Visualization? instanc;

    public static Visualization? Instanc => instanc.Exists() ? instanc : null;

    public Node? exit;
    public Image? VisualizationImage;

    /// <summary>
    /// The points at which ships appear: first those on the right, one for each lane, and then those on the left.
    /// </summary>
    public Node[] shiapCreatPoint = [];

    /// <summary>Whether the lane has no ship.</summary>
    public bool one = true, two = true, three = true, four = true, five = true, six = true;

    /// <summary>The interval at which ships can appear, in seconds.</summary>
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

    /// <summary>Adds a random ship at one end of a random lane, unless there is already a ship in that lane.</summary>
    public void RandShiap()
    {
        const int LaneCount = 6;
        var spawnPoint = SeededRandom.Shared.Integer(1, 2 * LaneCount + 1); // counted from 1, like the lanes
        var isShuttle = SeededRandom.Shared.Integer(0, 2) == 1;
        var startsOnRight = spawnPoint <= LaneCount;
        var lane = startsOnRight ? spawnPoint : spawnPoint - LaneCount;
        ref var isFree = ref IsFree((ShipMove.currentLoca)lane);
        if (!isFree) return;

        isFree = false;
        var shipNumber = isShuttle ? PassingShip.ShuttleNumber : PassingShip.FreighterNumber;
        var ship = Assets.Instantiate(PassingShip.GetTemplateName(shipNumber, lane, startsOnRight));
        ship.Position = shiapCreatPoint[spawnPoint - 1].Position;
    }

    public ref bool IsFree(ShipMove.currentLoca lane)
    {
        switch (lane)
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
