using System.Numerics;
using SkiaSharp;

namespace Verdanova.Engine;

/// <summary>Converts coordinates of a view to pixels of the frame, and aligns them to whole pixels.</summary>
readonly struct PixelGrid(SKMatrix matrix)
{
    // Lines that are less than this number of pixels wide have the same width everywhere.
    const float MaxThinWidth = 4;

    /// <summary>Whether the view is neither rotated nor mirrored, so that its edges can be aligned to pixels.</summary>
    public bool IsAxisAligned => matrix is { SkewX: 0, SkewY: 0, ScaleX: > 0, ScaleY: > 0 };

    /// <summary>The number of pixels per unit, in each direction.</summary>
    public Vector2 Scale => new(
        MathF.Sqrt(matrix.ScaleX * matrix.ScaleX + matrix.SkewY * matrix.SkewY),
        MathF.Sqrt(matrix.ScaleY * matrix.ScaleY + matrix.SkewX * matrix.SkewX));

    /// <summary>
    /// The length of a unit while the view is painted. Axis-aligned views are painted in pixels. All others are painted in their
    /// own units, so this is 1.
    /// </summary>
    public float Unit => IsAxisAligned ? matrix.ScaleX : 1;

    /// <summary>The width of a line that is one unit wide, in whole pixels.</summary>
    public float LineWidth => Math.Max(1, MathF.Round(Unit));

    /// <summary>Returns whether any part of a view is in an area of the frame.</summary>
    public bool IsVisibleIn(Vector2 size, SKRectI area)
    {
        // The smallest upright rectangle around the view, which may be rotated, and one more pixel on each side.
        var centerX = (size.X * matrix.ScaleX + size.Y * matrix.SkewX) / 2 + matrix.TransX;
        var centerY = (size.X * matrix.SkewY + size.Y * matrix.ScaleY) / 2 + matrix.TransY;
        var halfWidth = (MathF.Abs(size.X * matrix.ScaleX) + MathF.Abs(size.Y * matrix.SkewX)) / 2 + 1;
        var halfHeight = (MathF.Abs(size.X * matrix.SkewY) + MathF.Abs(size.Y * matrix.ScaleY)) / 2 + 1;
        return centerX + halfWidth > area.Left && centerX - halfWidth < area.Right
            && centerY + halfHeight > area.Top && centerY - halfHeight < area.Bottom;
    }

    /// <summary>Converts a rectangle of an axis-aligned view to pixels.</summary>
    public SKRect ToPixels(SKRect area) => new(
        area.Left * matrix.ScaleX + matrix.TransX, area.Top * matrix.ScaleY + matrix.TransY,
        area.Right * matrix.ScaleX + matrix.TransX, area.Bottom * matrix.ScaleY + matrix.TransY);

    /// <summary>
    /// Converts a rectangle to whole pixels. The size is rounded on its own, so that a moving view keeps its size.
    /// </summary>
    public SKRect SnapKeepingSize(SKRect area)
    {
        var exact = ToPixels(area);
        var width = Math.Max(1, Round(exact.Width));
        var height = Math.Max(1, Round(exact.Height));
        return SKRect.Create(Round(exact.Left), Round(exact.Top), width, height);
    }

    /// <summary>
    /// Converts a rectangle to whole pixels. Each edge is rounded separately, so that views that touch each other still do. If
    /// the rectangle is a thin line, the edge closer to the center of the parent is moved to keep the line's width.
    /// </summary>
    public SKRect Snap(SKRect area, Node view)
    {
        var exact = ToPixels(area);
        var isThin = exact.Width < MaxThinWidth || exact.Height < MaxThinWidth;
        var (isRight, isBelow) = isThin ? IsPastParentCenter(view) : default;
        var (left, right) = SnapEdges(exact.Left, exact.Right, keepsEnd: isRight);
        var (top, bottom) = SnapEdges(exact.Top, exact.Bottom, keepsEnd: isBelow);
        return new SKRect(left, top, right, bottom);
    }

    /// <summary>Rounds two opposite edges of a rectangle.</summary>
    /// <param name="keepsEnd">Whether the start of a thin line is moved to keep its width, instead of its end.</param>
    static (float Start, float End) SnapEdges(float start, float end, bool keepsEnd)
    {
        var alignedStart = Round(start);
        var alignedEnd = Round(end);
        if (end - start >= MaxThinWidth) return (alignedStart, alignedEnd);

        var width = Math.Max(1, Round(end - start));
        return keepsEnd ? (alignedEnd - width, alignedEnd) : (alignedStart, alignedStart + width);
    }

    /// <summary>
    /// Converts the rectangle of a border around another view to whole pixels. The area within the border is aligned like that
    /// view, and the border has the same width on all sides.
    /// </summary>
    public SKRect Snap(SKRect area, Node view, float rim)
    {
        var inside = Snap(SKRect.Inflate(area, -rim, -rim), view);
        var rimWidth = rim * LineWidth;
        return SKRect.Inflate(inside, rimWidth, rimWidth);
    }

    /// <summary>
    /// Returns whether the center of a view is to the right of its parent's center, and whether it is below it.
    /// </summary>
    static (bool Right, bool Below) IsPastParentCenter(Node view)
    {
        if (view.Parent is not { HasBox: true } parent) return default;

        var offset = view.Box.RectInParent.Center - parent.Box.Size / 2;
        return (offset.X > 0, offset.Y < 0);
    }

    // A coordinate that should be halfway between two pixels may be slightly less because of rounding errors.
    static float Round(float position) => MathF.Floor(position + 0.501f);
}
