using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Verdanova.Desktop;

/// <summary>The program's sign: a green world in the light of its sun.</summary>
static unsafe class Icon
{
    const int Size = 128;

    public static void Set(SDL_Window* window)
    {
        using var bitmap = new SKBitmap(new SKImageInfo(Size, Size, SKColorType.Rgba8888, SKAlphaType.Unpremul));
        using (var canvas = new SKCanvas(bitmap)) Draw(canvas);
        var surface = SDL_CreateSurfaceFrom(Size, Size, SDL_PIXELFORMAT_RGBA32, bitmap.GetPixels(), bitmap.RowBytes);
        SDL_SetWindowIcon(window, surface);
        SDL_DestroySurface(surface);
    }

    static void Draw(SKCanvas canvas)
    {
        canvas.Clear(SKColors.Transparent);
        using var paint = new SKPaint { IsAntialias = true };
        paint.Shader = SKShader.CreateRadialGradient(new SKPoint(64, 64), 64, [new(0xff7cc8ff), new(0x007cc8ff)], [0.8f, 1], SKShaderTileMode.Clamp);
        canvas.DrawCircle(64, 64, 64, paint);
        paint.Shader = SKShader.CreateRadialGradient(new SKPoint(44, 40), 80, [new(0xffb8f0c0), new(0xff2f9c72), new(0xff06202e)], [0, 0.45f, 1], SKShaderTileMode.Clamp);
        canvas.DrawCircle(64, 64, 54, paint);
    }
}
