using SkiaSharp;

namespace Verdanova.Engine;

/// <summary>The radii of four corners, in units.</summary>
public readonly record struct CornerRadius(float TopLeft, float TopRight, float BottomRight, float BottomLeft)
{
    static readonly SKRoundRect outline = new();

    public static implicit operator CornerRadius(float all) => new(all, all, all, all);

    /// <summary>A rectangle with these corners; it is good until the next call.</summary>
    internal SKRoundRect Cut(SKRect area, float unit)
    {
        outline.SetRectRadii(area, [
            new(TopLeft * unit, TopLeft * unit), new(TopRight * unit, TopRight * unit),
            new(BottomRight * unit, BottomRight * unit), new(BottomLeft * unit, BottomLeft * unit)]);
        return outline;
    }
}
