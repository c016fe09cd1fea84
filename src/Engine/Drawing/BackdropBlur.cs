using SkiaSharp;

namespace Verdanova.Engine;

/// <summary>
/// What lies behind a view, blurred, under a colour: how an <see cref="Image"/> with the material "Blur" looks. It is taken when
/// the view appears and then every second, and each goes over into the next; only while the view fades, in every frame.
/// </summary>
sealed class BackdropBlur
{
    public const string Shader = "Blur";

    /// <summary>In frames. What is behind a new view may still be on its way.</summary>
    const int FirstPause = 8, Pause = 60, Step = 4;

    static readonly SKPaint paint = new();
    static readonly SKSamplingOptions smooth = new(SKFilterMode.Linear);

    SKImage? last, blurred, covered;
    Color cover;
    SKRectI place;
    int taken, due, shown;
    float opacity;

    /// <param name="area">In pixels, as the canvas has to measure them.</param>
    public void Paint(SKCanvas canvas, SKRectI area, Color color, float opacity)
    {
        if (canvas.Surface is not { } surface) return;
        if (!IsGoodFor(area, opacity))
        {
            var isRenewed = blurred != null && area == place && opacity == this.opacity;
            last?.Dispose();
            last = isRenewed ? blurred : null;
            if (!isRenewed) blurred?.Dispose();
            blurred = Take(surface, area);
            (place, this.opacity, taken) = (area, opacity, Time.Frame);
            due = taken + (isRenewed ? Pause : FirstPause);
            Cover(color);
        }
        else if (color != cover || (last != null && Time.Frame >= shown + Step)) Cover(color);
        paint.ColorF = Color.White.WithAlpha(opacity);
        paint.BlendMode = opacity < 1 ? SKBlendMode.SrcOver : SKBlendMode.Src;
        canvas.DrawImage(covered, area, smooth, paint);
    }

    /// <summary>Whether it can be painted there without being taken anew.</summary>
    public bool IsGoodFor(SKRectI area, float opacity) =>
        blurred != null && area == place && opacity == this.opacity && Time.Frame < due;

    void Cover(Color color)
    {
        (cover, shown) = (color, Time.Frame);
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
        // A blur has no details: it is made, and kept, at a quarter of the size or less.
        var halvings = Math.Max(0, (int)MathF.Round(MathF.Log2(Screen.Width / 320f)));
        var image = surface.Snapshot(area);
        for (var i = 0; i < halvings; i++) image = Copy(image, surface, 0.5f, null);
        var radius = Screen.Width / 80f / (1 << halvings);
        using var filter = SKImageFilter.CreateBlur(radius, radius, SKShaderTileMode.Clamp);
        using var blur = new SKPaint { ImageFilter = filter };
        var blurred = Copy(image, surface, 1, blur);
        // In memory it outlives the graphics processor's context, and whoever drops it need not care.
        var kept = blurred.ToRasterImage();
        if (kept != blurred) blurred.Dispose();
        return kept;
    }

    /// <summary>Takes the image's place.</summary>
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
