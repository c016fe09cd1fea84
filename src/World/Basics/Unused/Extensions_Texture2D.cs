using SkiaSharp;

namespace Verdanova.World;

public static class Extensions_Texture2D
{
    public static Texture CropAtRect(this Texture texture, Rect rect) => texture.cropAtRect(rect);

    /// <summary>
    /// Returns the average color, with each channel rounded down. Elevations are read from maps in the same way.
    /// </summary>
    public static SKColor AverageColorFromTexture(this Texture tex) => tex.Average();
}
