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

        var mapSize = new Vector2(map.width(), map.height());
        var outline = GetCommonOutline(zones, mapSize);
        var image = UIKit.addImage(0, 0, mapSize.X, mapSize.Y, map);
        image.Node.Name = nameof(RestrictedAreas);
        image.IsHitTestVisible = false;
        image.Sprite = new(mapSize.X, mapSize.Y, canvas =>
        {
            canvas.Fill(outline, Color.Black.WithAlpha(0.3f));
            canvas.Line(outline, 0.6f, Color.White.WithAlpha(0.5f));
        });
    }

    /// <summary>Returns the outline of all areas together, as an SVG path.</summary>
    static string GetCommonOutline(IReadOnlyCollection<Zone> zones, Vector2 mapSize)
    {
        using var builder = new SKPathBuilder();
        foreach (var zone in zones)
        {
            var frame = GetFrame(zone, mapSize);
            var isOutsideMap = frame.Right < 0 || frame.Left > mapSize.X;
            if (isOutsideMap) continue;

            if (zone.IsRound)
                builder.AddOval(frame);
            else
                builder.AddRect(frame);
        }
        using var allShapes = builder.Detach();
        using var outline = allShapes.Simplify();
        return outline.ToSvgPathData();
    }

    static SKRect GetFrame(Zone zone, Vector2 mapSize)
    {
        var left = (float)(zone.X - zone.ReachX) * mapSize.X;
        var top = (float)(zone.Y - zone.ReachY) * mapSize.Y;
        var right = (float)(zone.X + zone.ReachX) * mapSize.X;
        var bottom = (float)(zone.Y + zone.ReachY) * mapSize.Y;
        return new(left, top, right, bottom);
    }
}
