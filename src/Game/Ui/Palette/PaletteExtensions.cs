using System.Numerics;

namespace Verdanova.Game;

public enum DurationStringStyle { English, Abbreviated, Clock }

/// <summary>
/// Gets and sets the edges and sizes of views that are placed from the parent's lower-left corner, with y pointing up.
/// </summary>
public static partial class PaletteExtensions
{
    // Measured from the lower-left corner of the parent or, if one is given, of another view above it.
    public static float Bottom(this Node view, Node? parentRelative = null) => Corner(view, parentRelative).Y;
    public static void SetBottom(this Node view, float bottom) => view.Box.Position = view.Box.Position with { Y = bottom };

    static Vector2 Corner(Node view, Node? ancestor)
    {
        var corner = view.Box.Position;
        for (var above = view.Parent; ancestor != null && above != null && above != ancestor; above = above.Parent) corner += above.Box.Position;
        return corner;
    }
}
