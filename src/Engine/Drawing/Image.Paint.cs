using System.Numerics;
using SkiaSharp;

namespace Verdanova.Engine;

public partial class Image
{
    static readonly SKSamplingOptions smooth = new(SKFilterMode.Linear),
        smoothWhenSmall = new(SKFilterMode.Linear, SKMipmapMode.Linear);
    static readonly SKPaint paint = new();
    static readonly SKPathBuilder sector = new();

    Vector2 lastPixels;
    bool hasChanged;
    BackdropBlur? backdrop;

    public override void Paint(SKCanvas canvas, Vector2 size, float opacity)
    {
        if (Material?.Shader == BackdropBlur.Shader)
            PaintBackdrop(canvas, size, opacity);
        else
            Paint(canvas, size, Shade(opacity));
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
        var area = AreaOn(size);
        var unit = grid.Unit;
        var scale = grid.Scale;
        var pixels = new Vector2(area.Width, area.Height) * scale;
        var isStretched = shown != null && Style is ImageStyle.Simple or ImageStyle.Filled;
        // While a stretched image grows or shrinks, it isn't aligned to whole pixels, so that it changes smoothly.
        var isResizing = IsResizing(pixels) && isStretched;
        if (grid.IsAxisAligned)
        {
            canvas.ResetMatrix();
            area = isResizing
                ? grid.Map(area)
                : isStretched ? grid.SnapKeepingSize(area) : grid.Snap(area, Node, shown?.Rim ?? 0);
            if (!isResizing)
                pixels = new Vector2(area.Width, area.Height);
        }
        paint.IsAntialias = isResizing || !grid.IsAxisAligned || CornerRadius != default;
        if (Style == ImageStyle.Filled)
            ClipFilled(canvas, area);

        if (shown == null && Material == null)
        {
            paint.ColorF = shade;
            paint.ColorFilter = null;
            if (CornerRadius == default)
                canvas.DrawRect(area, paint);
            else
                canvas.DrawRoundRect(CornerRadius.Cut(area, unit), paint);
            return;
        }

        if (CornerRadius != default)
            canvas.ClipRoundRect(CornerRadius.Cut(area, unit), antialias: true);
        paint.ColorF = Color.White.WithAlpha(shade.A);
        paint.ColorFilter = TintFilters.Get(shade);
        if (shown == null)
            PaintMaterial(canvas, Material!, matrix, size);
        else if (Style == ImageStyle.Sliced)
            PaintSliced(canvas, shown, area, grid.LineWidth, scale.X);
        else if (Style == ImageStyle.Tiled)
            PaintTiled(canvas, shown, area, unit, scale.X);
        else
            PaintStretched(canvas, shown, area, isResizing ? Above(pixels, shown.Size) : pixels);
    }

    void PaintBackdrop(SKCanvas canvas, Vector2 size, float opacity)
    {
        var grid = new PixelGrid(canvas.TotalMatrix);
        if (!grid.IsAxisAligned) return;
        var area = grid.Snap(new SKRect(0, 0, size.X, size.Y), Node);
        canvas.ResetMatrix();
        if (CornerRadius != default)
            canvas.ClipRoundRect(CornerRadius.Cut(area, grid.Unit), antialias: true);
        var seen = SKRectI.Intersect(SKRectI.Round(area), canvas.DeviceClipBounds);
        // IsEmpty isn't enough: at the edge of the clip, only the width or only the height may be 0.
        if (seen.Width <= 0 || seen.Height <= 0) return;
        (backdrop ??= new BackdropBlur()).Paint(canvas, seen, Color * Tint, opacity);
        Painter.LastBlur = this;
    }

    /// <summary>
    /// Returns whether nothing behind the image has to be painted. This is the case if the image covers the whole frame with a
    /// blurred picture that can still be used.
    /// </summary>
    internal bool HidesAll(SKMatrix matrix, SKRectI picture)
    {
        var area = new PixelGrid(matrix).Snap(new SKRect(0, 0, Node.Box.Width, Node.Box.Height), Node);
        return Material?.Shader == BackdropBlur.Shader && CornerRadius == default && backdrop!.IsGoodFor(picture, 1)
            && area.Contains(picture);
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
        var maximum = 2f * Screen.Width * Screen.Height;
        pixels *= Math.Min(1, MathF.Sqrt(maximum / (pixels.X * pixels.Y)));
        var image = shown.ToRaster(Pixels(pixels.X), Pixels(pixels.Y)).Image;
        canvas.DrawImage(image, area, image.Width > pixels.X * 1.5f ? smoothWhenSmall : smooth, paint);
    }

    /// <summary>
    /// Paints a sliced sprite. A unit takes a whole number of pixels, so that lines in its borders are as sharp as others.
    /// </summary>
    static void PaintSliced(SKCanvas canvas, Sprite shown, SKRect area, float line, float scale)
    {
        var detail = shown.Texture == null ? Math.Max(1, MathF.Round(scale)) : 1;
        var image = shown.ToRaster(Pixels(shown.Size.X * detail), Pixels(shown.Size.Y * detail)).Image;
        var borders = shown.Borders;
        var (left, right) = Middle(image.Width, borders.Left * detail, borders.Right * detail);
        var (top, bottom) = Middle(image.Height, borders.Top * detail, borders.Bottom * detail);
        var room = MeasureIn(canvas, area, line / detail);
        canvas.DrawImageNinePatch(image, new SKRectI(left, top, right, bottom), room, SKFilterMode.Linear, paint);

        // Returns the part between two borders. It is at least one pixel wide, even if the borders cover the whole sprite.
        static (int, int) Middle(int size, float before, float after)
        {
            var start = Math.Min((int)before, size - 1);
            return (start, Math.Max(start + 1, size - (int)after));
        }
    }

    static void PaintTiled(SKCanvas canvas, Sprite shown, SKRect area, float unit, float scale)
    {
        var detail = shown.Texture == null ? scale : 1;
        var raster = shown.ToRaster(Pixels(shown.Size.X * detail), Pixels(shown.Size.Y * detail));
        var room = MeasureIn(canvas, area, unit / detail);
        paint.Shader = raster.Tiles;
        canvas.DrawRect(room, paint);
        paint.Shader = null;
    }

    /// <summary>
    /// Changes the coordinates of the canvas to pixels of a sprite, with (0, 0) at the upper-left corner of an area. Returns the
    /// area in these coordinates.
    /// </summary>
    static SKRect MeasureIn(SKCanvas canvas, SKRect area, float pixel)
    {
        canvas.Translate(area.Left, area.Top);
        canvas.Scale(pixel);
        return new SKRect(0, 0, area.Width / pixel, area.Height / pixel);
    }

    void ClipFilled(SKCanvas canvas, SKRect area)
    {
        var amount = Math.Clamp(FillAmount, 0, 1);
        if (FillDirection >= FillDirection.Clockwise)
        {
            if (amount == 1) return;
            var reach = area.Width + area.Height;
            sector.MoveTo(area.MidX, area.MidY);
            sector.ArcTo(
                SKRect.Create(area.MidX - reach, area.MidY - reach, reach * 2, reach * 2),
                -90, amount * (FillDirection == FillDirection.Clockwise ? 360 : -360), forceMoveTo: false);
            using var path = sector.Detach();
            canvas.ClipPath(path, antialias: true);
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

    static int Pixels(float size) => Math.Max(1, (int)MathF.Round(size));

    /// <summary>
    /// Returns whether the size has changed both in this frame and in the one before. Must be called once per frame.
    /// </summary>
    bool IsResizing(Vector2 pixels)
    {
        var hadChanged = hasChanged;
        hasChanged = lastPixels != default && Vector2.DistanceSquared(pixels, lastPixels) > 1e-4f;
        lastPixels = pixels;
        return hasChanged && hadChanged;
    }

    /// <summary>
    /// Rounds a size up to one of a few fixed sizes, so that a growing sprite doesn't have to be drawn again for every frame.
    /// </summary>
    static Vector2 Above(Vector2 pixels, Vector2 natural)
    {
        return new Vector2(Step(pixels.X / natural.X), Step(pixels.Y / natural.Y)) * natural;

        static float Step(float scale) => MathF.Pow(1.25f, MathF.Ceiling(MathF.Log(scale, 1.25f)));
    }
}
