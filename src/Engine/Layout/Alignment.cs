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
    /// Converts the alignment to fractions from 0 to 1. x is the fraction of the free space to the left of the content, and y is
    /// the fraction above it.
    /// </summary>
    public static Vector2 ToFraction(this Alignment alignment)
    {
        // The enum values are listed row by row, with three values in each row.
        var column = (int)alignment % 3;
        var row = (int)alignment / 3;
        return new Vector2(column * 0.5f, row * 0.5f);
    }
}
