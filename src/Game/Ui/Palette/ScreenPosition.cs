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
    /// Returns the rectangle of a standard part of a view, or an empty rectangle if the position isn't defined.
    /// </summary>
    public static Rect GetPosition(ScreenPosition position, Node parent)
    {
        var part = GetPositionInEighths(position);
        var eighth = parent.Box.Size * 0.125f;
        return new(part.X * eighth.X, part.Y * eighth.Y, part.Width * eighth.X, part.Height * eighth.Y);
    }

    /// <summary>
    /// Returns the rectangle of a standard part, measured from the lower-left corner in eighths of the view's width and height.
    /// </summary>
    static Rect GetPositionInEighths(ScreenPosition position) => position switch
    {
        ScreenPosition.Fill => new(0, 0, 8, 8),

        ScreenPosition.TopHalf => new(0, 4, 8, 4),
        ScreenPosition.BottomHalf => new(0, 0, 8, 4),
        ScreenPosition.LeftHalf => new(0, 0, 4, 8),
        ScreenPosition.RightHalf => new(4, 0, 4, 8),

        ScreenPosition.CenterHalf => new(2, 2, 4, 4),
        ScreenPosition.CenterHalfHeight => new(0, 2, 8, 4),
        ScreenPosition.CenterHalfWidth => new(2, 0, 4, 8),

        ScreenPosition.TopLeftQuarter => new(0, 4, 4, 4),
        ScreenPosition.TopRightQuarter => new(4, 4, 4, 4),
        ScreenPosition.BottomRightQuarter => new(4, 0, 4, 4),
        ScreenPosition.BottomLeftQuarter => new(0, 0, 4, 4),

        ScreenPosition.TopFourth => new(0, 6, 8, 2),
        ScreenPosition.BottomFourth => new(0, 0, 8, 2),
        ScreenPosition.LeftFourth => new(0, 0, 2, 8),
        ScreenPosition.RightFourth => new(6, 0, 2, 8),

        ScreenPosition.CenterFourth => new(3, 3, 2, 2),
        ScreenPosition.CenterFourthHeight => new(0, 3, 8, 2),
        ScreenPosition.CenterFourthWidth => new(3, 0, 2, 8),

        ScreenPosition.TopEighth => new(0, 7, 8, 1),
        ScreenPosition.CenterThreeFourthsHeight => new(0, 1, 8, 6),
        _ => default,
    };
}
