using System.Numerics;

namespace Verdanova.Game;

// The hub takes its own place, and the player sees no more of it than that everything fits.
public sealed partial class GameViewController
{
    /// <summary>The argument of a hub that is opened anew: how far everything on the stage had turned.</summary>
    const string Turns = "GameViewController.turns";

    Node?[] Turning => [worldSphere?.planetSphere, pointLight, parentPlane, parentPlanet];

    /// <summary>The open panel and the view of the planet come back. What the guide says or waits for would not, nor a world in the player's hand.</summary>
    public bool MayOpenAnew => AppDelegate.hasCompletedTutorial() && !IsMoving && !blueWheel.Exists() && !isRotatingWorld && !photoMode.Exists()
        && !mainShip.Exists() && !QVCurrentGame!.HasWon();

    /// <summary>It would stay halfway.</summary>
    bool IsMoving => rotationReset is { IsRunning: true } || motions.Exists(static last => last.Motion.IsRunning);

    public void OpenAnew()
    {
        ComeBackToThisView();
        AppDelegate.segueObjectValues[Turns] = Array.ConvertAll(Turning, static node => node.Exists() ? node.LocalRotation : Quaternion.Identity);
        PanelOf(lastButtonPressed)?.KeepPlace();
        Scenes.Load(nameof(GameViewController));
    }

    void TurnAsBefore()
    {
        if (!AppDelegate.segueObjectValues.Remove(Turns, out var turns)) return;
        foreach (var (node, turn) in Turning.Zip((Quaternion[])turns!))
            if (node.Exists()) node.LocalRotation = turn;
    }
}
