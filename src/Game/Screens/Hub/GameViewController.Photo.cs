namespace Verdanova.Game;

// Photo mode, which is opened from the planet view.
public sealed partial class GameViewController
{
    public PhotoMode? photoMode;

    static StageSprite? Stars => Scenes.Find("Background Image")?.Get<StageSprite>();

    public void activatePhotoMode()
    {
        if (photoMode.Exists() || !worldSphere.Exists()) return;
        if (isRotatingWorld)
        {
            toggleTouchRotation(ViewPlanetButtonField!.Find("925")!.Get<RKButton>()!);
            StopReset(); // the globe stays as the player has turned it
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

    /// <summary>Closes photo mode. Everything stays as the player has turned it, and moves on from there.</summary>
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

    /// <summary>Shows or hides the button for a transmission, which waits until photo mode is closed.</summary>
    void ShowTransmission(bool isShown)
    {
        if (rewardButtonObject.Exists()) rewardButtonObject.Active = isShown;
    }
}
