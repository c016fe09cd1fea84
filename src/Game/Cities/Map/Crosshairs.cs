using System.Collections;
using System.Numerics;

namespace Verdanova.Game;

/// <summary>Crosshairs on a map: two lines across the whole map that meet at a point, with a gap in the middle.</summary>
static class Crosshairs
{
    const float Reach = 1024, Gap = 14, SignSize = 44, MoveTime = 0.3f;

    /// <summary>Adds crosshairs to a canvas. They are out of view until they are moved to a point.</summary>
    /// <param name="map">The view of the map. The lines end at its edges.</param>
    public static Image Add(Node canvas, Node map)
    {
        var window = Node.View("CrosshairsWindow", canvas);
        var (corner, end) = (canvas.Box.FromScreen(map.Box.ToScreen(new(0, map.height()))), canvas.Box.FromScreen(map.Box.ToScreen(new(map.width(), 0))));
        UIKit.setToRect(new(corner.X, canvas.height() - corner.Y, end.X - corner.X, corner.Y - end.Y), window);
        window.Add<ClipRect>();
        var view = UIKit.addImage(-2 * Reach, 0, 2 * Reach, 2 * Reach, window);
        (view.Node.Name, view.Color, view.IsHitTestVisible) = ("crosshairs", Color.Clear, false);
        foreach (var start in new[] { 0, Reach + Gap })
        {
            AddLine(start, Reach, Reach - Gap, 1);
            AddLine(Reach, start, 1, Reach - Gap);
        }
        var sign = UIKit.addImage(Reach - SignSize / 2, Reach - SignSize / 2, SignSize, SignSize, view.Node);
        (sign.Sprite, sign.IsHitTestVisible) = (Assets.Get<Sprite>("Crosshairs"), false);
        return view;

        void AddLine(float x, float y, float width, float height)
        {
            var line = UIKit.addImage(x, y, width, height, view.Node);
            (line.Color, line.IsHitTestVisible) = (QVConstants.QVColorBlueGlow.WithAlpha(0.75f), false);
        }
    }

    // Points are measured from the lower-left corner of the canvas.

    public static void Place(Image crosshairs, Vector2 point) => crosshairs.Node.Box.Position = CornerFor(crosshairs, point);

    public static IEnumerator Move(Image crosshairs, Vector2 point)
    {
        var corner = CornerFor(crosshairs, point);
        return UIKit.animateToPosition(corner.X, corner.Y, MoveTime, crosshairs.Node, overrideAbs: true);
    }

    static Vector2 CornerFor(Image crosshairs, Vector2 point)
    {
        var window = crosshairs.Node.Parent!;
        var place = window.Box.FromScreen(window.Parent!.Box.ToScreen(point));
        return new(place.X - Reach, place.Y + Reach - window.height());
    }
}
