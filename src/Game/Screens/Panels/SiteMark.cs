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
    Vector3 place;

    public static Node Add(Node globe, QVSite site, Node canvas)
    {
        var sign = UIKit.addImage(0, 0, Size, Size, canvas);
        (sign.Sprite, sign.IsHitTestVisible) = (Assets.Get<Sprite>("Crosshairs"), false);
        sign.Node.Name = nameof(SiteMark);
        sign.Node.MoveToBack();
        var mark = sign.Node.Add<SiteMark>();
        var (east, north) = (Landscape.Direction((site.x - 0.5) * 360), Landscape.Direction((0.5 - site.y) * 180));
        (mark.globe, mark.place) = (globe, new Vector3(east.X * north.X, north.Y, east.Y * north.X) / 2);
        mark.OnLateFrame();
        return sign.Node;
    }

    protected override void OnLateFrame()
    {
        if (!globe.Exists() || Camera.Main is not { } eye) return;
        var point = Vector3.Transform(place, globe.WorldMatrix);
        var seen = eye.ToScreen(point);
        var canvas = Node.Parent!.Box;
        var center = canvas.FromScreen(new(seen.X, seen.Y));
        Node.setCenter(center with { Y = canvas.Height - center.Y });
        Node.Get<Image>()!.Enabled = seen.Z < eye.DistanceTo(globe.Position); // hidden on the far side
    }
}
