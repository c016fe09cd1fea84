using System.Numerics;
using SkiaSharp;

namespace Verdanova.Engine;

public partial class Image
{
    static readonly SKSamplingOptions smooth = new(SKFilterMode.Linear),
        smoothWhenSmall = new(SKFilterMode.Linear, SKMipmapMode.Linear);
    static readonly SKPaint paint = new();
    static readonly SKPathBuilder sectorPath = new();

    Vector2 lastSize;
    // Whether the size has changed in this frame and in the one before.
    bool hasSizeChanged, hadSizeChanged;
    BackdropBlur? backdrop;

    public override void Paint(SKCanvas canvas, Vector2 size, float opacity)
    {
        if (Material?.Shader == BackdropBlur.Shader)
            PaintBackdrop(canvas, size, opacity);
        else
            Paint(canvas, size, GetPaintColor(opacity));
    }

    /// <summary>Erases everything on the canvas that the sprite doesn't cover.</summary>
    internal void PaintMask(SKCanvas canvas, Vector2 size)
    {
        paint.BlendMode = SKBlendMode.DstIn;
        try
        {
            Paint(canvas, size, Color.White);
        }
        finally
        {
            paint.BlendMode = SKBlendMode.SrcOver;
        }
    }

    void Paint(SKCanvas canvas, Vector2 size, Color shade)
    {
        if (shade.A <= 0 || size.X <= 0 || size.Y <= 0) return;

        var shown = Material == null ? ShownSprite : null;
        var matrix = canvas.TotalMatrix;
        var grid = new PixelGrid(matrix);
        var area = GetSpriteArea(size);
        var pixels = new Vector2(area.Width, area.Height) * grid.Scale;
        TrackSize(pixels);

        // While a stretched image grows or shrinks, it isn't aligned to whole pixels, so that it changes smoothly.
        var isStretched = shown != null && Style is ImageStyle.Simple or ImageStyle.Filled;
        var isResizing = isStretched && hasSizeChanged && hadSizeChanged;

        if (grid.IsAxisAligned)
        {
            canvas.ResetMatrix();
            if (isResizing)
            {
                area = grid.ToPixels(area);
            }
            else
            {
                area = isStretched ? grid.SnapKeepingSize(area) : grid.Snap(area, Node, shown?.Rim ?? 0);
                pixels = new Vector2(area.Width, area.Height);
            }
        }

        paint.IsAntialias = isResizing || !grid.IsAxisAligned || CornerRadius != default;
        if (Style == ImageStyle.Filled)
            ClipFilled(canvas, area);

        if (shown == null && Material == null)
        {
            PaintRectangle(canvas, area, grid.Unit, shade);
            return;
        }

        if (CornerRadius != default)
            canvas.ClipRoundRect(CornerRadius.ToRoundRect(area, grid.Unit), antialias: true);
        paint.ColorF = Color.White.WithAlpha(shade.A);
        paint.ColorFilter = TintFilters.Get(shade);

        if (shown == null)
            PaintMaterial(canvas, Material!, matrix, size);
        else if (Style == ImageStyle.Sliced)
            PaintSliced(canvas, shown, area, grid.LineWidth, grid.Scale.X);
        else if (Style == ImageStyle.Tiled)
            PaintTiled(canvas, shown, area, grid.Unit, grid.Scale.X);
        else
            PaintStretched(canvas, shown, area, isResizing ? RoundUpSize(pixels, shown.Size) : pixels);
    }

    void PaintRectangle(SKCanvas canvas, SKRect area, float unit, Color color)
    {
        paint.ColorF = color;
        paint.ColorFilter = null;
        if (CornerRadius == default)
            canvas.DrawRect(area, paint);
        else
            canvas.DrawRoundRect(CornerRadius.ToRoundRect(area, unit), paint);
    }

    void PaintBackdrop(SKCanvas canvas, Vector2 size, float opacity)
    {
        var grid = new PixelGrid(canvas.TotalMatrix);
        if (!grid.IsAxisAligned) return;

        var area = grid.Snap(new SKRect(0, 0, size.X, size.Y), Node);
        canvas.ResetMatrix();
        if (CornerRadius != default)
            canvas.ClipRoundRect(CornerRadius.ToRoundRect(area, grid.Unit), antialias: true);
        var visibleArea = SKRectI.Intersect(SKRectI.Round(area), canvas.DeviceClipBounds);
        // IsEmpty isn't enough: at the edge of the clip, only the width or only the height may be 0.
        if (visibleArea.Width <= 0 || visibleArea.Height <= 0) return;

        (backdrop ??= new BackdropBlur()).Paint(canvas, visibleArea, Color * Tint, opacity);
        Painter.LastBlur = this;
    }

    /// <summary>
    /// Returns whether nothing behind the image has to be painted. This is the case if the image covers the whole frame with a
    /// blurred picture that can still be used.
    /// </summary>
    internal bool HidesEverythingBehind(SKMatrix matrix, SKRectI picture)
    {
        var isBlurred = Material?.Shader == BackdropBlur.Shader;
        if (!isBlurred || CornerRadius != default || !backdrop!.CanReuseFor(picture, 1)) return false;

        var area = new PixelGrid(matrix).Snap(new SKRect(0, 0, Node.Box.Width, Node.Box.Height), Node);
        return area.Contains(picture);
    }

    static void PaintMaterial(SKCanvas canvas, Material material, SKMatrix matrix, Vector2 size)
    {
        canvas.SetMatrix(matrix);
        if (material.ToShader(size, canvas) is not { } shader) return;

        paint.Shader = shader;
        canvas.DrawRect(0, 0, size.X, size.Y, paint);
        paint.Shader = null;
    }

    static void PaintStretched(SKCanvas canvas, Sprite shown, SKRect area, Vector2 pixels)
    {
        // A sprite that is much larger than the screen can't be seen all at once, so it doesn't have to be as sharp.
        var maxPixelCount = 2f * Screen.Width * Screen.Height;
        pixels *= Math.Min(1, MathF.Sqrt(maxPixelCount / (pixels.X * pixels.Y)));
        var image = shown.ToRaster(ToPixelCount(pixels.X), ToPixelCount(pixels.Y)).Image;
        var isShrunk = image.Width > pixels.X * 1.5f;
        canvas.DrawImage(image, area, isShrunk ? smoothWhenSmall : smooth, paint);
    }

    /// <summary>
    /// Paints a sliced sprite. A unit takes a whole number of pixels, so that lines in its borders are as sharp as others.
    /// </summary>
    static void PaintSliced(SKCanvas canvas, Sprite shown, SKRect area, float lineWidth, float scale)
    {
        var detail = shown.Texture == null ? Math.Max(1, MathF.Round(scale)) : 1;
        var image = shown.ToRaster(ToPixelCount(shown.Size.X * detail), ToPixelCount(shown.Size.Y * detail)).Image;
        var borders = shown.Borders;
        var (left, right) = FindMiddle(image.Width, borders.Left * detail, borders.Right * detail);
        var (top, bottom) = FindMiddle(image.Height, borders.Top * detail, borders.Bottom * detail);
        var spriteArea = UseSpritePixels(canvas, area, lineWidth / detail);
        canvas.DrawImageNinePatch(image, new SKRectI(left, top, right, bottom), spriteArea, SKFilterMode.Linear, paint);

        // Returns the part between two borders. It is at least one pixel wide, even if the borders cover the whole sprite.
        static (int Start, int End) FindMiddle(int size, float borderBefore, float borderAfter)
        {
            var start = Math.Min((int)borderBefore, size - 1);
            return (start, Math.Max(start + 1, size - (int)borderAfter));
        }
    }

    static void PaintTiled(SKCanvas canvas, Sprite shown, SKRect area, float unit, float scale)
    {
        var detail = shown.Texture == null ? scale : 1;
        var raster = shown.ToRaster(ToPixelCount(shown.Size.X * detail), ToPixelCount(shown.Size.Y * detail));
        var spriteArea = UseSpritePixels(canvas, area, unit / detail);
        paint.Shader = raster.Tiles;
        canvas.DrawRect(spriteArea, paint);
        paint.Shader = null;
    }

    /// <summary>
    /// Changes the coordinates of the canvas to pixels of a sprite, with (0, 0) at the upper-left corner of an area. Returns the
    /// area in these coordinates.
    /// </summary>
    static SKRect UseSpritePixels(SKCanvas canvas, SKRect area, float pixel)
    {
        canvas.Translate(area.Left, area.Top);
        canvas.Scale(pixel);
        return new SKRect(0, 0, area.Width / pixel, area.Height / pixel);
    }

    /// <summary>Clips the canvas to the part of a filled image that is visible.</summary>
    void ClipFilled(SKCanvas canvas, SKRect area)
    {
        var amount = Math.Clamp(FillAmount, 0, 1);
        if (FillDirection is FillDirection.Clockwise or FillDirection.Counterclockwise)
        {
            if (amount < 1)
                ClipToSector(canvas, area, amount);
            return;
        }

        var width = area.Width * amount;
        var height = area.Height * amount;
        if (FillDirection == FillDirection.Right)
            area.Right = area.Left + width;
        else if (FillDirection == FillDirection.Left)
            area.Left = area.Right - width;
        else if (FillDirection == FillDirection.Down)
            area.Bottom = area.Top + height;
        else
            area.Top = area.Bottom - height;

        canvas.ClipRect(area);
    }

    void ClipToSector(SKCanvas canvas, SKRect area, float amount)
    {
        const float top = -90; // the angle at which the sector starts, in degrees
        var angle = amount * (FillDirection == FillDirection.Clockwise ? 360 : -360);
        var radius = area.Width + area.Height; // large enough to reach the corners
        var circle = SKRect.Create(area.MidX - radius, area.MidY - radius, radius * 2, radius * 2);
        sectorPath.MoveTo(area.MidX, area.MidY);
        sectorPath.ArcTo(circle, top, angle, forceMoveTo: false);
        using var path = sectorPath.Detach();
        canvas.ClipPath(path, antialias: true);
    }

    static int ToPixelCount(float size) => Math.Max(1, (int)MathF.Round(size));

    /// <summary>Records whether the size has changed since the last frame. Must be called once per frame.</summary>
    void TrackSize(Vector2 pixels)
    {
        hadSizeChanged = hasSizeChanged;
        hasSizeChanged = lastSize != default && Vector2.DistanceSquared(pixels, lastSize) > 1e-4f;
        lastSize = pixels;
    }

    /// <summary>
    /// Rounds a size up to one of a few fixed sizes, so that a growing sprite doesn't have to be drawn again for every frame.
    /// </summary>
    static Vector2 RoundUpSize(Vector2 pixels, Vector2 naturalSize)
    {
        const float Step = 1.25f; // each size is 25% larger than the one before
        var scaleX = RoundUpScale(pixels.X / naturalSize.X);
        var scaleY = RoundUpScale(pixels.Y / naturalSize.Y);
        return new Vector2(scaleX, scaleY) * naturalSize;

        static float RoundUpScale(float scale) => MathF.Pow(Step, MathF.Ceiling(MathF.Log(scale, Step)));
    }
}
