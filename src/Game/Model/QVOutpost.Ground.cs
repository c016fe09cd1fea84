namespace Verdanova.Game;

// The outpost's own map: what lies in the ground, and how high the ground is.
public sealed partial class QVOutpost
{
    /// <summary>Under a frame on the outpost's map as it is shown; both in units of the interface, downwards negative.</summary>
    public double elevationAtRectFromFrame(Rect rect, Rect sourceFrame)
    {
        var map = heightMap();
        var scale = map.Width / sourceFrame.Width;
        return ElevationIn(map, new(scale * rect.X, scale * (sourceFrame.Height + rect.Y - rect.Height), scale * rect.Width, scale * rect.Height));
    }
}
