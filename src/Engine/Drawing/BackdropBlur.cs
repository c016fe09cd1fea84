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
    const int FirstLifetime = 8, Lifetime = 60, FadeInterval = 4;

    static readonly SKPaint paint = new();
    static readonly SKSamplingOptions smooth = new(SKFilterMode.Linear);

    SKImage? previousBlurred, blurred, tinted;
    Color tint;
    SKRectI blurredArea;
    int takenFrame, expiryFrame, tintedFrame;
    float opacity;

    /// <param name="area">The area to paint, in pixels. The canvas must use pixels as its unit.</param>
    public void Paint(SKCanvas canvas, SKRectI area, Color color, float opacity)
    {
        if (canvas.Surface is not { } surface) return;

        if (!CanReuseFor(area, opacity))
        {
            TakeNewPicture(surface, area, opacity);
            ApplyTint(color);
        }
        else
        {
            var isFading = previousBlurred != null;
            var isFadeStepDue = isFading && Time.Frame >= tintedFrame + FadeInterval;
            if (color != tint || isFadeStepDue)
                ApplyTint(color);
        }

        paint.ColorF = Color.White.WithAlpha(opacity);
        paint.BlendMode = opacity < 1 ? SKBlendMode.SrcOver : SKBlendMode.Src;
        canvas.DrawImage(tinted, area, smooth, paint);
    }

    /// <summary>Returns whether the last picture can still be used for an area and an opacity.</summary>
    public bool CanReuseFor(SKRectI area, float opacity) =>
        blurred != null && area == blurredArea && opacity == this.opacity && Time.Frame < expiryFrame;

    /// <summary>
    /// Replaces the blurred picture. If the view hasn't moved or faded since the last one, the new picture fades in.
    /// </summary>
    void TakeNewPicture(SKSurface surface, SKRectI area, float opacity)
    {
        var fadesIn = blurred != null && area == blurredArea && opacity == this.opacity;

        previousBlurred?.Dispose();
        if (fadesIn)
        {
            previousBlurred = blurred;
        }
        else
        {
            previousBlurred = null;
            blurred?.Dispose();
        }

        blurred = TakeBlurredPicture(surface, area);
        blurredArea = area;
        this.opacity = opacity;
        takenFrame = Time.Frame;
        expiryFrame = takenFrame + (fadesIn ? Lifetime : FirstLifetime);
    }

    /// <summary>Covers the blurred picture with a color. During a cross-fade, the previous picture still shows through.</summary>
    void ApplyTint(Color color)
    {
        tint = color;
        tintedFrame = Time.Frame;
        tinted?.Dispose();

        using var surface = SKSurface.Create(blurred!.Info);
        surface.Canvas.DrawImage(blurred, 0, 0, smooth);
        if (previousBlurred != null)
        {
            var remaining = (expiryFrame - tintedFrame) / (float)(expiryFrame - takenFrame);
            using var fadingOut = new SKPaint { ColorF = Color.White.WithAlpha(remaining) };
            surface.Canvas.DrawImage(previousBlurred, 0, 0, smooth, fadingOut);
        }

        surface.Canvas.DrawColor((SKColorF)color, SKBlendMode.SrcOver);
        tinted = surface.Snapshot();
    }

    static SKImage TakeBlurredPicture(SKSurface surface, SKRectI area)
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
        var inMainMemory = blurred.ToRasterImage();
        if (inMainMemory != blurred)
            blurred.Dispose();
        return inMainMemory;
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
