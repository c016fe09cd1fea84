using System.Numerics;

namespace Verdanova.Engine;

public enum Alignment
{
    UpperLeft, UpperCenter, UpperRight,
    MiddleLeft, MiddleCenter, MiddleRight,
    LowerLeft, LowerCenter, LowerRight,
}

public static class AlignmentExtensions
{
    /// <summary>
    /// Returns how much of the free space is to the left of an aligned item (x) and above it (y), from 0 (none) to 1 (all).
    /// </summary>
    public static Vector2 ToFraction(this Alignment alignment)
    {
        // The alignments are listed row by row, three in each.
        var column = (int)alignment % 3;
        var row = (int)alignment / 3;
        return new Vector2(column * 0.5f, row * 0.5f);
    }
}
