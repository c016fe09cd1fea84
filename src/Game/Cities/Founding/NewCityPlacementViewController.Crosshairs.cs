using System.Collections;
using System.Numerics;

namespace Verdanova.Game;

// The crosshairs, which mark a point of the map. They follow taps and the arrow keys.
public sealed partial class NewCityPlacementViewController
{
    /// <summary>
    /// The speed of the crosshairs when the player moves them with the arrow keys, in fractions of the map's size per second. The
    /// map is twice as wide as it is high, so they are equally fast in both directions.
    /// </summary>
    static readonly Vector2 keySpeed = new(0.1f, 0.2f);

    public Image crosshairs = null!;

    /// <summary>
    /// The point that the crosshairs mark, as a fraction of the map's size from its lower-left corner. Null if the crosshairs
    /// haven't been used yet, and while they are moving to another point.
    /// </summary>
    Vector2? markedPoint;

    /// <summary>Moves the crosshairs with the arrow keys, starting in the middle of the map.</summary>
    void MoveCrosshairsWithKeys()
    {
        var direction = ArrowKeys.Movement;
        if (direction == default || !canTap || ArrowKeys.IsPopupOpen) return;

        direction.Y = -direction.Y; // points on the map are measured from the bottom
        var point = (markedPoint ?? new(0.5f)) + direction * keySpeed * Time.Step;
        markedPoint = Vector2.Clamp(point, Vector2.Zero, Vector2.One);
        UpdateCrosshairs();
    }

    /// <param name="canvasPoint">In units from the lower-left corner of the canvas.</param>
    IEnumerator MoveCrosshairs(Vector2 canvasPoint)
    {
        markedPoint = null;
        crosshairs.Node.Active = true;
        yield return Crosshairs.Move(crosshairs, canvasPoint);
        markedPoint = ToMapPoint(canvasPoint);
    }

    /// <summary>
    /// Keeps the crosshairs on their point when the map is dragged or zoomed. Hides them while that point is out of view.
    /// </summary>
    void UpdateCrosshairs()
    {
        if (markedPoint is not { } point) return;

        var canvasPoint = ToCanvasPoint(point);
        var view = scrollView.Node.Box;
        crosshairs.Node.Active = view.Contains(view.FromScreen(screenCanvas.Node.Box.ToScreen(canvasPoint)));
        Crosshairs.Place(crosshairs, canvasPoint);
    }

    /// <summary>
    /// Converts a point of the map to a point of the canvas. Both are measured from the lower-left corner: one as a fraction of
    /// the map's size, and the other in units.
    /// </summary>
    Vector2 ToCanvasPoint(Vector2 mapPoint)
    {
        var map = mapView.Node.Box;
        return screenCanvas.Node.Box.FromScreen(map.ToScreen(mapPoint * map.Size));
    }

    /// <summary>Does the opposite of <see cref="ToCanvasPoint"/>.</summary>
    Vector2 ToMapPoint(Vector2 canvasPoint)
    {
        var map = mapView.Node.Box;
        return map.FromScreen(screenCanvas.Node.Box.ToScreen(canvasPoint)) / map.Size;
    }
}
