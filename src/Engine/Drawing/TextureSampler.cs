using System.Numerics;
using SkiaSharp;

namespace Verdanova.Engine;

/// <summary>
/// Creates a shader that reads an image by coordinates from (0, 0) in the lower-left corner to (1, 1). The shader is kept until
/// something changes.
/// </summary>
sealed class TextureSampler
{
    SKShader? shader;
    SKImage? image;
    Vector2 offset, scale;

    public SKShader GetShader(SKImage source, Vector2 newOffset, Vector2 newScale)
    {
        if (shader != null && source == image && newOffset == offset && newScale == scale) return shader;

        image = source;
        offset = newOffset;
        scale = newScale;

        // Offsets that differ by a whole number look the same. The matrix converts pixels of the image to the new coordinates.
        var shift = new Vector2(offset.X - MathF.Floor(offset.X), offset.Y - MathF.Floor(offset.Y));
        var transform = new SKMatrix(
            1 / (source.Width * scale.X), 0, -shift.X / scale.X,
            0, -1 / (source.Height * scale.Y), (1 - shift.Y) / scale.Y,
            0, 0, 1);

        // A texture that covers a sphere once must not repeat vertically, because the colors of the two poles would mix.
        var repeatsVertically = shift.Y != 0 || scale.Y != 1;
        var verticalMode = repeatsVertically ? SKShaderTileMode.Repeat : SKShaderTileMode.Clamp;

        shader?.Dispose();
        shader = source.ToRawShader(SKShaderTileMode.Repeat, verticalMode, new SKSamplingOptions(SKFilterMode.Linear), transform);
        return shader;
    }

    public void ReleaseResources()
    {
        shader?.Dispose();
        shader = null;
        image = null;
    }
}
