using System.Numerics;

namespace Verdanova.Engine;

/// <summary>The corners of a rectangle as fractions of its size, with y pointing up. Used for anchors and pivots.</summary>
static class Corner
{
    public static readonly Vector2 LowerLeft = new(0, 0);
    public static readonly Vector2 LowerRight = new(1, 0);
    public static readonly Vector2 UpperLeft = new(0, 1);
    public static readonly Vector2 UpperRight = new(1, 1);
}
