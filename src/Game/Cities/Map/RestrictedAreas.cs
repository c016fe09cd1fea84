using System.Numerics;
using SkiaSharp;

namespace Verdanova.Game;

/// <summary>
/// Shades and outlines the areas of a map where nothing new can be built, because it would be too close to something that exists.
/// </summary>
static class RestrictedAreas
{
    /// <summary>
    /// An oval or a rectangle around a point of the map. The point is measured from the upper-left corner. All values are
    /// fractions of the map's size.
    /// </summary>
    public readonly record struct Zone(double X, double Y, double ReachX, double ReachY, bool IsRound);

    /// <summary>Adds the areas to a map. Areas that overlap get a common outline.</summary>
    public static void Add(Node map, IReadOnlyCollection<Zone> zones)
    {
        if (zones.Count == 0) return;
        var size = new Vector2(map.width(), map.height());
        using var all = new SKPathBuilder();
        foreach (var zone in zones)
        {
            var frame = new SKRect((float)(zone.X - zone.ReachX) * size.X, (float)(zone.Y - zone.ReachY) * size.Y,
                (float)(zone.X + zone.ReachX) * size.X, (float)(zone.Y + zone.ReachY) * size.Y);
            if (frame.Right < 0 || frame.Left > size.X) continue;
            if (zone.IsRound) all.AddOval(frame);
            else all.AddRect(frame);
        }
        using var overlapping = all.Detach();
        using var joined = overlapping.Simplify();
        var outline = joined.ToSvgPathData();
        var image = UIKit.addImage(0, 0, size.X, size.Y, map);
        (image.Node.Name, image.IsHitTestVisible) = (nameof(RestrictedAreas), false);
        image.Sprite = new(size.X, size.Y, canvas =>
        {
            canvas.Fill(outline, Color.Black.WithAlpha(0.3f));
            canvas.Line(outline, 0.6f, Color.White.WithAlpha(0.5f));
        });
    }
}
