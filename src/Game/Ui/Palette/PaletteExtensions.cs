using System.Numerics;

namespace Verdanova.Game;

public enum DurationStringStyle { English, Abbreviated, Clock }

/// <summary>
/// Gets and sets the edges and sizes of views that are placed from the parent's lower-left corner, with y pointing up.
/// </summary>
public static partial class PaletteExtensions
{
    // Measured from the lower-left corner of the parent or, if one is given, of another view above it.
    public static float Bottom(this Node view, Node? parentRelative = null) => GetCorner(view, parentRelative).Y;
    public static void SetBottom(this Node view, float bottom) => view.Box.Position = view.Box.Position with { Y = bottom };

    /// <summary>Returns the position of a view, measured from an ancestor or, if none is given, from its parent.</summary>
    static Vector2 GetCorner(Node view, Node? ancestor)
    {
        var corner = view.Box.Position;
        if (ancestor == null) return corner;

        for (var parent = view.Parent; parent != null && parent != ancestor; parent = parent.Parent)
            corner += parent.Box.Position;
        return corner;
    }
}
