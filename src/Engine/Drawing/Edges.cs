using System.Numerics;

namespace Verdanova.Engine;

/// <summary>The widths of something at the four edges of a rectangle: of a padding, of a frame.</summary>
public readonly record struct Edges(float Left, float Right, float Top, float Bottom)
{
    public static implicit operator Edges(float all) => new(all, all, all, all);

    internal Vector2 Before => new(Left, Top);
    internal Vector2 Sum => new(Left + Right, Top + Bottom);
}
