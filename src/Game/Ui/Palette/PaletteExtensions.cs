using System.Numerics;

namespace Verdanova.Game;

public enum DurationStringStyle { English, Abbreviated, Clock }

/// <summary>Edges and sizes of views that are placed from the parent's lower left corner, y upwards.</summary>
public static partial class PaletteExtensions
{
    // From the parent's corner, or from that of a view further above.
    public static float Bottom(this Node view, Node? parentRelative = null) => Corner(view, parentRelative).Y;
    public static void SetBottom(this Node view, float bottom) => view.Box.Position = view.Box.Position with { Y = bottom };

    static Vector2 Corner(Node view, Node? ancestor)
    {
        var corner = view.Box.Position;
        for (var above = view.Parent; ancestor != null && above != null && above != ancestor; above = above.Parent) corner += above.Box.Position;
        return corner;
    }
}
