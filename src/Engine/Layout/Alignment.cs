using System.Numerics;

namespace Verdanova.Engine;

/// <summary>Where something lies in a larger rectangle.</summary>
public enum Alignment
{
    UpperLeft, UpperCenter, UpperRight,
    MiddleLeft, MiddleCenter, MiddleRight,
    LowerLeft, LowerCenter, LowerRight,
}

/// <summary>The two directions of the screen; their numbers are those of a vector's parts.</summary>
public enum Axis { Horizontal, Vertical }

public static class Alignments
{
    /// <summary>The share of the free room that lies to the left (x) and above (y).</summary>
    public static Vector2 Share(this Alignment alignment) => new((int)alignment % 3 * 0.5f, (int)alignment / 3 * 0.5f);
}
