using SkiaSharp;

namespace Verdanova.Engine;

/// <summary>
/// Paints a blurred picture of what is behind a view, covered with a color. An <see cref="Image"/> is painted like this if its
/// material has the shader "Blur". A new picture is taken once a second, and the old one fades into it. While the view moves or
/// fades, a new picture is taken for every frame.
/// </summary>
sealed class BackdropBlur
{
    public const string Shader = "Blur";

    /// <summary>
    /// The lifetime of the first picture, the lifetime of later pictures, and the time between the steps of a cross-fade, in
    /// ticks. The first picture is replaced early, because what is behind a new view may still be moving.
    /// </summary>
    const int FirstPause = 8, Pause = 60, Step = 4;

    static readonly SKPaint paint = new();
    static readonly SKSamplingOptions smooth = new(SKFilterMode.Linear);

    SKImage? last, blurred, covered;
    Color cover;
    SKRectI place;
    int taken, due, shown;
    float opacity;

    /// <param name="area">The area to paint, in pixels. The canvas must use pixels as its unit.</param>
    public void Paint(SKCanvas canvas, SKRectI area, Color color, float opacity)
    {
        if (canvas.Surface is not { } surface) return;
        if (!IsGoodFor(area, opacity))
        {
            var isRenewed = blurred != null && area == place && opacity == this.opacity;
            last?.Dispose();
            last = isRenewed ? blurred : null;
            if (!isRenewed)
                blurred?.Dispose();
            blurred = Take(surface, area);
            place = area;
            this.opacity = opacity;
            taken = Time.Frame;
            due = taken + (isRenewed ? Pause : FirstPause);
            Cover(color);
        }
        else if (color != cover || (last != null && Time.Frame >= shown + Step))
        {
            Cover(color);
        }
        paint.ColorF = Color.White.WithAlpha(opacity);
        paint.BlendMode = opacity < 1 ? SKBlendMode.SrcOver : SKBlendMode.Src;
        canvas.DrawImage(covered, area, smooth, paint);
    }

    /// <summary>Returns whether the last picture can still be used for an area and an opacity.</summary>
    public bool IsGoodFor(SKRectI area, float opacity) =>
        blurred != null && area == place && opacity == this.opacity && Time.Frame < due;

    void Cover(Color color)
    {
        cover = color;
        shown = Time.Frame;
        covered?.Dispose();
        using var surface = SKSurface.Create(blurred!.Info);
        surface.Canvas.DrawImage(blurred, 0, 0, smooth);
        if (last != null)
        {
            using var rest = new SKPaint { ColorF = Color.White.WithAlpha((due - shown) / (float)(due - taken)) };
            surface.Canvas.DrawImage(last, 0, 0, smooth, rest);
        }
        surface.Canvas.DrawColor((SKColorF)color, SKBlendMode.SrcOver);
        covered = surface.Snapshot();
    }

    static SKImage Take(SKSurface surface, SKRectI area)
    {
        // A blur has no details, so the picture is scaled down before it is blurred. At this scale, the whole screen is about 320
        // pixels wide.
        var halvings = Math.Max(0, (int)MathF.Round(MathF.Log2(Screen.Width / 320f)));
        var image = surface.Snapshot(area);
        for (var i = 0; i < halvings; i++)
            image = Copy(image, surface, 0.5f, null);
        var radius = Screen.Width / 80f / (1 << halvings);
        using var filter = SKImageFilter.CreateBlur(radius, radius, SKShaderTileMode.Clamp);
        using var blur = new SKPaint { ImageFilter = filter };
        var blurred = Copy(image, surface, 1, blur);
        // A copy in main memory survives the loss of the GPU context, and doesn't have to be disposed when the view is gone.
        var kept = blurred.ToRasterImage();
        if (kept != blurred)
            blurred.Dispose();
        return kept;
    }

    /// <summary>Returns a scaled copy of an image, and disposes the original.</summary>
    static SKImage Copy(SKImage source, SKSurface like, float scale, SKPaint? paint)
    {
        var info = new SKImageInfo(Size(source.Width), Size(source.Height), SKColorType.Rgba8888, SKAlphaType.Premul);
        using var surface = like.Context is { } context ? SKSurface.Create(context, true, info) : SKSurface.Create(info);
        surface.Canvas.DrawImage(source, new SKRect(0, 0, info.Width, info.Height), smooth, paint);
        source.Dispose();
        return surface.Snapshot();

        int Size(int pixels) => Math.Max(1, (int)MathF.Ceiling(pixels * scale));
    }
}
