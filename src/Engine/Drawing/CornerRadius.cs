using SkiaSharp;

namespace Verdanova.Engine;

/// <summary>The radii of the four corners of a rectangle, in units.</summary>
public readonly record struct CornerRadius(float TopLeft, float TopRight, float BottomRight, float BottomLeft)
{
    static readonly SKRoundRect sharedRoundRect = new();

    public static implicit operator CornerRadius(float all) => new(all, all, all, all);

    /// <summary>Returns a rectangle with these corners. Every call returns the same object, with new values.</summary>
    internal SKRoundRect ToRoundRect(SKRect area, float unit)
    {
        sharedRoundRect.SetRectRadii(area, [
            new(TopLeft * unit, TopLeft * unit), new(TopRight * unit, TopRight * unit),
            new(BottomRight * unit, BottomRight * unit), new(BottomLeft * unit, BottomLeft * unit)]);
        return sharedRoundRect;
    }
}
