using System.Numerics;

namespace Verdanova.Game;

/// <summary>
/// Marks a place on the globe with crosshairs, which follow the globe's rotation and are visible even on its night side.
/// </summary>
sealed class SiteMark : Component
{
    const float Size = 30;

    Node globe = null!;

    /// <summary>The position on the surface of the globe, in the globe's own coordinates.</summary>
    Vector3 surfacePosition;

    public static Node Add(Node globe, QVSite site, Node canvas)
    {
        var crosshairs = UIKit.addImage(0, 0, Size, Size, canvas);
        crosshairs.Sprite = Assets.Get<Sprite>("Crosshairs");
        crosshairs.IsHitTestVisible = false;
        crosshairs.Node.Name = nameof(SiteMark);
        crosshairs.Node.MoveToBack();

        var mark = crosshairs.Node.Add<SiteMark>();
        mark.globe = globe;
        mark.surfacePosition = GetSurfacePosition(site);
        mark.FollowSite(); // the next frame is drawn before the first call of OnLateFrame
        return crosshairs.Node;
    }

    protected override void OnLateFrame() => FollowSite();

    /// <summary>
    /// Moves the crosshairs to where the place is on the screen. Hides them while the place is on the far side of the globe.
    /// </summary>
    void FollowSite()
    {
        if (!globe.Exists() || Camera.Main is not { } camera) return;

        var worldPosition = Vector3.Transform(surfacePosition, globe.WorldMatrix);
        var screenPosition = camera.ToScreen(worldPosition); // with the distance from the camera as Z
        var canvas = Node.Parent!.Box;
        var center = canvas.FromScreen(new(screenPosition.X, screenPosition.Y));
        var distanceFromTop = canvas.Height - center.Y; // y points up
        Node.setCenter(new(center.X, distanceFromTop));

        var isOnNearSide = screenPosition.Z < camera.DistanceTo(globe.Position);
        Node.Get<Image>()!.Enabled = isOnNearSide;
    }

    /// <summary>Converts a position on the map, from 0 to 1 on each axis, to a point on a sphere with a diameter of 1.</summary>
    static Vector3 GetSurfacePosition(QVSite site)
    {
        var longitude = (site.x - 0.5) * 360;
        var latitude = (0.5 - site.y) * 180;
        var (cosLongitude, sinLongitude) = Landscape.Direction(longitude);
        var (cosLatitude, sinLatitude) = Landscape.Direction(latitude);
        return new Vector3(cosLongitude * cosLatitude, sinLatitude, sinLongitude * cosLatitude) / 2;
    }
}
