using System.Numerics;
using SkiaSharp;

namespace Verdanova.Engine;

/// <summary>Converts coordinates of a view to pixels of the frame, and aligns them to whole pixels.</summary>
readonly struct PixelGrid(SKMatrix matrix)
{
    // Lines that are less than this number of pixels wide have the same width everywhere.
    const float Thin = 4;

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
    public bool IsSeen(Vector2 size, SKRectI part)
    {
        // The center of the view, and how far the view extends from there.
        var x = (size.X * matrix.ScaleX + size.Y * matrix.SkewX) / 2 + matrix.TransX;
        var y = (size.X * matrix.SkewY + size.Y * matrix.ScaleY) / 2 + matrix.TransY;
        var width = (MathF.Abs(size.X * matrix.ScaleX) + MathF.Abs(size.Y * matrix.SkewX)) / 2 + 1;
        var height = (MathF.Abs(size.X * matrix.SkewY) + MathF.Abs(size.Y * matrix.ScaleY)) / 2 + 1;
        return x + width > part.Left && x - width < part.Right && y + height > part.Top && y - height < part.Bottom;
    }

    /// <summary>Converts a rectangle of an axis-aligned view to pixels.</summary>
    public SKRect Map(SKRect area) => new(
        area.Left * matrix.ScaleX + matrix.TransX, area.Top * matrix.ScaleY + matrix.TransY,
        area.Right * matrix.ScaleX + matrix.TransX, area.Bottom * matrix.ScaleY + matrix.TransY);

    /// <summary>
    /// Converts a rectangle to whole pixels. The size is rounded on its own, so that a moving view keeps its size.
    /// </summary>
    public SKRect SnapKeepingSize(SKRect area)
    {
        var exact = Map(area);
        return SKRect.Create(Round(exact.Left), Round(exact.Top), Math.Max(1, Round(exact.Width)),
            Math.Max(1, Round(exact.Height)));
    }

    /// <summary>
    /// Converts a rectangle to whole pixels. Each edge is rounded separately, so that views that touch each other still do. If
    /// the rectangle is a thin line, the edge closer to the center of the parent is moved to keep the line's width.
    /// </summary>
    public SKRect Snap(SKRect area, Node view)
    {
        var exact = Map(area);
        var aligned = new SKRect(Round(exact.Left), Round(exact.Top), Round(exact.Right), Round(exact.Bottom));
        if (exact.Width < Thin)
        {
            var width = Math.Max(1, Round(exact.Width));
            if (IsBeyondMiddle(view).Right)
                aligned.Left = aligned.Right - width;
            else
                aligned.Right = aligned.Left + width;
        }
        if (exact.Height < Thin)
        {
            var height = Math.Max(1, Round(exact.Height));
            if (IsBeyondMiddle(view).Down)
                aligned.Top = aligned.Bottom - height;
            else
                aligned.Bottom = aligned.Top + height;
        }
        return aligned;
    }

    /// <summary>
    /// Converts the rectangle of a border around another view to whole pixels. The area within the border is aligned like that
    /// view, and the border has the same width on all sides.
    /// </summary>
    public SKRect Snap(SKRect area, Node view, float rim)
    {
        var width = rim * LineWidth;
        return SKRect.Inflate(Snap(SKRect.Inflate(area, -rim, -rim), view), width, width);
    }

    static (bool Right, bool Down) IsBeyondMiddle(Node view)
    {
        if (view.Parent is not { HasBox: true } parent) return default;
        var direction = view.Box.RectInParent.Center - parent.Box.Size / 2;
        return (direction.X > 0, direction.Y < 0);
    }

    // A coordinate that should be halfway between two pixels may be slightly less because of rounding errors.
    static float Round(float place) => MathF.Floor(place + 0.501f);
}
