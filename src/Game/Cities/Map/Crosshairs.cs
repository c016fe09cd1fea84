using System.Collections;
using System.Numerics;

namespace Verdanova.Game;

/// <summary>Crosshairs on a map: two lines across the whole map that meet at a point, with a gap in the middle.</summary>
static class Crosshairs
{
    /// <summary>The distance from the middle of the crosshairs to their ends, which are always outside the map.</summary>
    const float Reach = 1024;

    /// <summary>Adds crosshairs to a canvas. They are out of view until they are moved to a point.</summary>
    /// <param name="map">The view of the map. The lines end at its edges.</param>
    public static Image Add(Node canvas, Node map)
    {
        var window = AddWindow(canvas, map);
        var crosshairs = UIKit.addImage(-2 * Reach, 0, 2 * Reach, 2 * Reach, window);
        crosshairs.Node.Name = "crosshairs";
        crosshairs.Color = Color.Clear;
        crosshairs.IsHitTestVisible = false;
        AddLines(crosshairs.Node);
        AddCenter(crosshairs.Node);
        return crosshairs;
    }

    /// <summary>Adds a view that covers the map, and hides the parts of the crosshairs outside it.</summary>
    static Node AddWindow(Node canvas, Node map)
    {
        var window = Node.View("CrosshairsWindow", canvas);
        var upperLeft = canvas.Box.FromScreen(map.Box.ToScreen(new(0, map.height())));
        var lowerRight = canvas.Box.FromScreen(map.Box.ToScreen(new(map.width(), 0)));
        var top = canvas.height() - upperLeft.Y; // frames are measured from the top, but these points from the bottom
        UIKit.setToRect(new(upperLeft.X, top, lowerRight.X - upperLeft.X, upperLeft.Y - lowerRight.Y), window);
        window.Add<ClipRect>();
        return window;
    }

    /// <summary>Adds a line from each of the four sides toward the middle.</summary>
    static void AddLines(Node crosshairs)
    {
        const float Gap = 14, Length = Reach - Gap;
        AddLine(crosshairs, new(0, Reach, Length, 1));
        AddLine(crosshairs, new(Reach, 0, 1, Length));
        AddLine(crosshairs, new(Reach + Gap, Reach, Length, 1));
        AddLine(crosshairs, new(Reach, Reach + Gap, 1, Length));
    }

    static void AddLine(Node crosshairs, Rect frame)
    {
        var line = UIKit.addImage(frame.X, frame.Y, frame.Width, frame.Height, crosshairs);
        line.Color = QVConstants.QVColorBlueGlow.WithAlpha(0.75f);
        line.IsHitTestVisible = false;
    }

    /// <summary>Adds the sign that surrounds the marked point.</summary>
    static void AddCenter(Node crosshairs)
    {
        const float Size = 44;
        var icon = UIKit.addImage(Reach - Size / 2, Reach - Size / 2, Size, Size, crosshairs);
        icon.Sprite = Assets.Get<Sprite>("Crosshairs");
        icon.IsHitTestVisible = false;
    }

    /// <summary>Places the crosshairs on a point at once.</summary>
    /// <param name="point">In units from the lower-left corner of the canvas.</param>
    public static void Place(Image crosshairs, Vector2 point) => crosshairs.Node.Box.Position = GetPosition(crosshairs, point);

    /// <summary>Moves the crosshairs to a point.</summary>
    /// <param name="point">In units from the lower-left corner of the canvas.</param>
    public static IEnumerator Move(Image crosshairs, Vector2 point)
    {
        const float Duration = 0.3f;
        var position = GetPosition(crosshairs, point);
        return UIKit.animateToPosition(position.X, position.Y, Duration, crosshairs.Node, overrideAbs: true);
    }

    /// <summary>Returns the position of the crosshairs' view at which their middle is on a point of the canvas.</summary>
    static Vector2 GetPosition(Image crosshairs, Vector2 point)
    {
        var window = crosshairs.Node.Parent!;
        var canvas = window.Parent!;
        var pointInWindow = window.Box.FromScreen(canvas.Box.ToScreen(point));
        return new(pointInWindow.X - Reach, pointInWindow.Y + Reach - window.height());
    }
}
