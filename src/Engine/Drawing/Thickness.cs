using System.Numerics;

namespace Verdanova.Engine;

/// <summary>The widths of the four sides of a padding or a border.</summary>
public readonly record struct Thickness(float Left, float Right, float Top, float Bottom)
{
    public static implicit operator Thickness(float all) => new(all, all, all, all);

    internal Vector2 TopLeft => new(Left, Top);
    internal Vector2 Sum => new(Left + Right, Top + Bottom);
}
