using SkiaSharp;

namespace Verdanova.Engine;

/// <summary>Changes the picture of the camera on the same node before it is shown.</summary>
public abstract class CameraEffect : Component
{
    static readonly SKPaint paint = new();

    /// <summary>
    /// Returns the material that changes the picture, or null to show it unchanged. Called for every frame. The material's shader
    /// reads the original picture as "_MainTex".
    /// </summary>
    protected abstract Material? Prepare();

    internal void Show(SKCanvas canvas, SKImage seen)
    {
        if (Prepare() is not { } material || Shaders.ForRectangle(material.Shader) is not { } shader)
        {
            canvas.DrawImage(seen, 0, 0, SKSamplingOptions.Default);
            return;
        }
        using var picture = seen.ToRawShader(SKShaderTileMode.Clamp, SKShaderTileMode.Clamp,
            new SKSamplingOptions(SKFilterMode.Linear),
            new SKMatrix(1f / seen.Width, 0, 0, 0, -1f / seen.Height, 1, 0, 0, 1));
        material.ApplyTo(shader, seen.Width, null).Set("_MainTex", picture);
        paint.Shader = shader.CreateShader(new SKMatrix(seen.Width, 0, 0, 0, -seen.Height, seen.Height, 0, 0, 1));
        canvas.DrawRect(0, 0, seen.Width, seen.Height, paint);
        paint.Shader.Dispose();
        paint.Shader = null;
    }
}
