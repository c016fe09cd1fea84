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

    internal void Show(SKCanvas canvas, SKImage original)
    {
        if (Prepare() is not { } material || Shaders.ForRectangle(material.Shader) is not { } shader)
        {
            canvas.DrawImage(original, 0, 0, SKSamplingOptions.Default);
            return;
        }

        // Shaders use coordinates from 0 to 1, which begin at the lower-left corner of the picture.
        var width = original.Width;
        var height = original.Height;
        var fromPixels = new SKMatrix(1f / width, 0, 0, 0, -1f / height, 1, 0, 0, 1);
        var toPixels = new SKMatrix(width, 0, 0, 0, -height, height, 0, 0, 1);

        using var picture = original.ToRawShader(
            SKShaderTileMode.Clamp, SKShaderTileMode.Clamp, new SKSamplingOptions(SKFilterMode.Linear), fromPixels);
        material.ApplyTo(shader, width, null).Set("_MainTex", picture);

        paint.Shader = shader.CreateShader(toPixels);
        canvas.DrawRect(0, 0, width, height, paint);
        paint.Shader.Dispose();
        paint.Shader = null;
    }
}
