using System.Numerics;

namespace Verdanova.Game;

// Reloads the main screen after the window is resized. All the player notices is that everything fits again.
public sealed partial class GameViewController
{
    /// <summary>The key that the old hub uses to pass the rotations of the globe and the sky to the new hub.</summary>
    const string SavedRotationsKey = "GameViewController.turns";

    /// <summary>The objects whose rotations carry over to the new hub.</summary>
    Node?[] RotatingObjects => [globe?.planetSphere, mainLight, skyPivot, skyBody];

    /// <summary>
    /// Whether the hub can be reloaded without the player losing anything. An open panel and the planet view are restored, but
    /// tutorial messages, running animations, and a globe that the player is rotating aren't.
    /// </summary>
    public bool CanReload
    {
        get
        {
            var isPlayerBusy = speedWheel.Exists() || isRotatingWorld || photoMode.Exists();
            var isShipFlying = mainShip.Exists();
            if (isPlayerBusy || isShipFlying || IsAnimating) return false;
            return AppDelegate.hasCompletedTutorial() && !QVCurrentGame.IsVictoryPending();
        }
    }

    /// <summary>Whether an animation is running. Reloading would cut the animation short.</summary>
    bool IsAnimating => rotationReset is { IsRunning: true } || animations.Exists(static started => started.Coroutine.IsRunning);

    /// <summary>Replaces the hub with a new one that looks the same but fits the resized window.</summary>
    public void Reload()
    {
        SaveViewMode();
        SaveRotations();
        CurrentPanel?.SaveState();
        Scenes.Load(nameof(GameViewController));
    }

    void SaveRotations()
    {
        AppDelegate.segueObjectValues[SavedRotationsKey] =
            Array.ConvertAll(RotatingObjects, static node => node.Exists() ? node.LocalRotation : Quaternion.Identity);
    }

    /// <summary>Restores the rotations that the old hub saved, if this hub was created by a reload.</summary>
    void RestoreRotations()
    {
        if (!AppDelegate.segueObjectValues.Remove(SavedRotationsKey, out var saved)) return;

        var rotations = (Quaternion[])saved!;
        foreach (var (node, rotation) in RotatingObjects.Zip(rotations))
        {
            if (node.Exists())
                node.LocalRotation = rotation;
        }
    }
}
