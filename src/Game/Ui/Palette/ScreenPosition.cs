namespace Verdanova.Game;

/// <summary>A standard part of a view, such as its left half.</summary>
public enum ScreenPosition
{
    Fill,
    TopHalf, BottomHalf, LeftHalf, RightHalf,
    CenterHalf, CenterHalfHeight, CenterHalfWidth,
    TopLeftQuarter, TopRightQuarter, BottomRightQuarter, BottomLeftQuarter,
    TopFourth, BottomFourth, LeftFourth, RightFourth,
    CenterFourth, CenterFourthHeight, CenterFourthWidth,
    TopEighth, CenterThreeFourthsHeight,
}

public sealed partial class Palette
{
    /// <summary>
    /// The rectangles of the parts, in the order of <see cref="ScreenPosition"/>. They are measured from the lower-left corner,
    /// in eighths of the view's width and height.
    /// </summary>
    static readonly Rect[] eighths =
    [
        new(0, 0, 8, 8),
        new(0, 4, 8, 4), new(0, 0, 8, 4), new(0, 0, 4, 8), new(4, 0, 4, 8),
        new(2, 2, 4, 4), new(0, 2, 8, 4), new(2, 0, 4, 8),
        new(0, 4, 4, 4), new(4, 4, 4, 4), new(4, 0, 4, 4), new(0, 0, 4, 4),
        new(0, 6, 8, 2), new(0, 0, 8, 2), new(0, 0, 2, 8), new(6, 0, 2, 8),
        new(3, 3, 2, 2), new(0, 3, 8, 2), new(3, 0, 2, 8),
        new(0, 7, 8, 1), new(0, 1, 8, 6),
    ];

    /// <summary>
    /// Returns the rectangle of a standard part of a view, or an empty rectangle if the position isn't defined.
    /// </summary>
    public static Rect GetPosition(ScreenPosition position, Node parent)
    {
        if (!Enum.IsDefined(position)) return default;
        var (part, unit) = (eighths[(int)position], parent.Box.Size * 0.125f);
        return new(part.X * unit.X, part.Y * unit.Y, part.Width * unit.X, part.Height * unit.Y);
    }
}
