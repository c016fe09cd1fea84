using System.Numerics;
using SkiaSharp;

namespace Verdanova.Engine;

/// <summary>How a view's units lie on the pixels of the picture.</summary>
readonly struct PixelGrid(SKMatrix matrix)
{
    // Lines up to this many pixels wide are equally wide wherever they are.
    const float Thin = 4;

    /// <summary>The view is neither turned nor mirrored: its edges can lie between pixels.</summary>
    public bool IsAxisAligned => matrix is { SkewX: 0, SkewY: 0, ScaleX: > 0, ScaleY: > 0 };

    /// <summary>Pixels in a unit.</summary>
    public Vector2 Scale => new(
        MathF.Sqrt(matrix.ScaleX * matrix.ScaleX + matrix.SkewY * matrix.SkewY),
        MathF.Sqrt(matrix.ScaleY * matrix.ScaleY + matrix.SkewX * matrix.SkewX));

    /// <summary>How long a unit is where <see cref="Snap"/> puts things; turned views stay in their own units.</summary>
    public float Unit => IsAxisAligned ? matrix.ScaleX : 1;

    /// <summary>The whole pixels that a line of one unit takes.</summary>
    public float LineWidth => Math.Max(1, MathF.Round(Unit));

    /// <summary>Whether any of a view of this size is on a part of the picture.</summary>
    public bool IsSeen(Vector2 size, SKRectI part)
    {
        // The middle, and how far the view reaches from there.
        var x = (size.X * matrix.ScaleX + size.Y * matrix.SkewX) / 2 + matrix.TransX;
        var y = (size.X * matrix.SkewY + size.Y * matrix.ScaleY) / 2 + matrix.TransY;
        var width = (MathF.Abs(size.X * matrix.ScaleX) + MathF.Abs(size.Y * matrix.SkewX)) / 2 + 1;
        var height = (MathF.Abs(size.X * matrix.SkewY) + MathF.Abs(size.Y * matrix.ScaleY)) / 2 + 1;
        return x + width > part.Left && x - width < part.Right && y + height > part.Top && y - height < part.Bottom;
    }

    /// <summary>Where a rectangle of an upright view is in pixels.</summary>
    public SKRect Map(SKRect area) => new(
        area.Left * matrix.ScaleX + matrix.TransX, area.Top * matrix.ScaleY + matrix.TransY,
        area.Right * matrix.ScaleX + matrix.TransX, area.Bottom * matrix.ScaleY + matrix.TransY);

    /// <summary>The same from a whole pixel on, and as many pixels large wherever it is: what moves keeps its size.</summary>
    public SKRect SnapKeepingSize(SKRect area)
    {
        var exact = Map(area);
        return SKRect.Create(Round(exact.Left), Round(exact.Top), Math.Max(1, Round(exact.Width)), Math.Max(1, Round(exact.Height)));
    }

    /// <summary>The same on whole pixels. Views that touch still do, and of a thin line the edge inside the parent gives way.</summary>
    public SKRect Snap(SKRect area, Node view)
    {
        var exact = Map(area);
        var aligned = new SKRect(Round(exact.Left), Round(exact.Top), Round(exact.Right), Round(exact.Bottom));
        if (exact.Width < Thin)
        {
            var width = Math.Max(1, Round(exact.Width));
            if (IsBeyondMiddle(view).Right) aligned.Left = aligned.Right - width;
            else aligned.Right = aligned.Left + width;
        }
        if (exact.Height < Thin)
        {
            var height = Math.Max(1, Round(exact.Height));
            if (IsBeyondMiddle(view).Down) aligned.Top = aligned.Bottom - height;
            else aligned.Bottom = aligned.Top + height;
        }
        return aligned;
    }

    /// <summary>The same for a frame: the view within it keeps its place, and the rim around that is as wide on all sides.</summary>
    public SKRect Snap(SKRect area, Node view, float rim)
    {
        var width = rim * LineWidth;
        return SKRect.Inflate(Snap(SKRect.Inflate(area, -rim, -rim), view), width, width);
    }

    static (bool Right, bool Down) IsBeyondMiddle(Node view)
    {
        if (view.Parent is not { HasBox: true } parent) return default;
        var way = view.Box.RectInParent.Center - parent.Box.Size / 2;
        return (way.X > 0, way.Y < 0);
    }

    // What is meant to lie between two pixels may have come out a little less.
    static float Round(float place) => MathF.Floor(place + 0.501f);
}
