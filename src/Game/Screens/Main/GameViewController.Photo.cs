namespace Verdanova.Game;

// Pictures of the world, from the planet view.
public sealed partial class GameViewController
{
    public PhotoMode? photoMode;

    static Picture? Stars => Scenes.Find("Background Image")?.Get<Picture>();

    public void activatePhotoMode()
    {
        if (photoMode.Exists() || !worldSphere.Exists()) return;
        if (isRotatingWorld)
        {
            toggleTouchRotation(ViewPlanetButtonField!.Find("925")!.Get<RKButton>()!);
            StopReset(); // it stays as the player has turned it
        }
        var overlay = UIKit.addImage(0, 0, Width, Height, mainCanvas!.Node);
        (overlay.Node.Name, overlay.Color) = ("PhotoModeObj", Color.Clear);
        photoMode = overlay.Node.Add<PhotoMode>();
        photoMode.Init(worldSphere.planetSphere!, parentPlane!, pointLight!, Stars);
        UIKit.AddCloseButton(overlay.Node, deactivatePhotoMode);
        UIKit.setOpacity(ViewPlanetButtonField!, 0);
        ShowTransmission(false);
        (shouldRotateSun, worldSphere.RotationSpeed, AppDelegate.isInPhotoMode) = (false, 0, true);
    }

    /// <summary>All stays as it was turned, and moves on from there.</summary>
    public void deactivatePhotoMode()
    {
        if (!photoMode.Exists()) return;
        photoMode.Node.Destroy();
        photoMode = null;
        (shouldRotateSun, AppDelegate.isInPhotoMode) = (true, false);
        if (worldSphere.Exists()) worldSphere.RotationSpeed = 10;
        if (Stars is { } stars) stars.Enabled = true;
        if (ViewPlanetButtonField.Exists()) UIKit.setOpacity(ViewPlanetButtonField, 1);
        ShowTransmission(true);
    }

    /// <summary>It waits for the player's return.</summary>
    void ShowTransmission(bool isShown)
    {
        if (rewardButtonObject.Exists()) rewardButtonObject.Active = isShown;
    }
}
