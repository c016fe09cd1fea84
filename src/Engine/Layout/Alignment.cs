using System.Numerics;

namespace Verdanova.Engine;

public enum Alignment
{
    UpperLeft, UpperCenter, UpperRight,
    MiddleLeft, MiddleCenter, MiddleRight,
    LowerLeft, LowerCenter, LowerRight,
}

/// <summary>The two axes of the screen. Their values are the indices of the corresponding vector components.</summary>
public enum Axis { Horizontal, Vertical }

public static class Alignments
{
    /// <summary>
    /// Returns how much of the free space is to the left of an aligned item (x) and above it (y), from 0 (none) to 1 (all).
    /// </summary>
    public static Vector2 ToFraction(this Alignment alignment) => new((int)alignment % 3 * 0.5f, (int)alignment / 3 * 0.5f);
}
