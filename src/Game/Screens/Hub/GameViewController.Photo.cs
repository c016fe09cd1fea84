namespace Verdanova.Game;

// Photo mode, which the player opens from the planet view.
public sealed partial class GameViewController
{
    public PhotoMode? photoMode;

    /// <summary>The stars in the background, which the player can hide in photo mode.</summary>
    static StageSprite? Stars => Background?.Get<StageSprite>();

    /// <summary>Opens photo mode, where the globe and the sky stay still unless the player moves them.</summary>
    public void activatePhotoMode()
    {
        if (photoMode.Exists() || !globe.Exists()) return;

        if (isRotatingWorld)
            StopRotatingWorld();
        SetGlobeSpin(0);
        isSkyMoving = false;
        AppDelegate.isInPhotoMode = true;

        UIKit.setOpacity(planetViewLayer!, 0);
        SetTransmissionButtonShown(false);
        var overlay = UIKit.addImage(0, 0, Width, Height, mainCanvas.Node);
        overlay.Node.Name = "PhotoModeObj";
        overlay.Color = Color.Clear;
        photoMode = overlay.Node.Add<PhotoMode>();
        photoMode.Init(globe.planetSphere!, skyPivot, mainLight, Stars);
        UIKit.AddCloseButton(overlay.Node, deactivatePhotoMode);
    }

    /// <summary>Turns off touch rotation, but leaves the globe the way the player rotated it.</summary>
    void StopRotatingWorld()
    {
        var rotationButton = planetViewLayer!.Find(PlanetButtonNames.Rotation)!;
        toggleTouchRotation(rotationButton.Get<RKButton>()!);
        StopRotationReset();
    }

    /// <summary>Closes photo mode. The globe and the sky start moving again from where the player left them.</summary>
    public void deactivatePhotoMode()
    {
        if (!photoMode.Exists()) return;

        photoMode.Node.Destroy();
        photoMode = null;

        SetGlobeSpin(PlanetViewGlobeSpin);
        isSkyMoving = true;
        AppDelegate.isInPhotoMode = false;

        if (Stars is { } stars)
            stars.Enabled = true;
        if (planetViewLayer.Exists())
            UIKit.setOpacity(planetViewLayer, 1);
        SetTransmissionButtonShown(true);
    }

    /// <summary>Shows or hides the transmission button. Transmissions wait until photo mode is closed.</summary>
    void SetTransmissionButtonShown(bool isShown)
    {
        if (rewardButton.Exists())
            rewardButton.Active = isShown;
    }
}
