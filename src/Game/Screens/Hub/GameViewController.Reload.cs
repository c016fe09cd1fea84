using System.Numerics;

namespace Verdanova.Game;

// Reloads the main screen after the window has changed its shape. The player only notices that everything fits again.
public sealed partial class GameViewController
{
    /// <summary>The key under which the old hub passes the rotations of the globe and the sky to the new one.</summary>
    const string Turns = "GameViewController.turns";

    Node?[] Turning => [worldSphere?.planetSphere, pointLight, parentPlane, parentPlanet];

    /// <summary>
    /// Whether the hub can be reloaded without any loss. An open panel and the planet view are restored, but tutorial messages,
    /// running animations and a globe that the player is turning are not.
    /// </summary>
    public bool CanReload => AppDelegate.hasCompletedTutorial() && !IsMoving && !blueWheel.Exists() && !isRotatingWorld && !photoMode.Exists()
        && !mainShip.Exists() && !QVCurrentGame!.IsVictoryPending();

    /// <summary>Whether an animation is running. A reload would leave it halfway.</summary>
    bool IsMoving => rotationReset is { IsRunning: true } || motions.Exists(static last => last.Motion.IsRunning);

    public void Reload()
    {
        SaveViewMode();
        AppDelegate.segueObjectValues[Turns] = Array.ConvertAll(Turning, static node => node.Exists() ? node.LocalRotation : Quaternion.Identity);
        PanelOf(lastButtonPressed)?.SaveState();
        Scenes.Load(nameof(GameViewController));
    }

    void RestoreRotations()
    {
        if (!AppDelegate.segueObjectValues.Remove(Turns, out var turns)) return;
        foreach (var (node, turn) in Turning.Zip((Quaternion[])turns!))
            if (node.Exists()) node.LocalRotation = turn;
    }
}
