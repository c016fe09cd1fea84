using SkiaSharp;

namespace Verdanova.World;

public static class Extensions_Texture2D
{
    public static Texture CropAtRect(this Texture texture, Rect rect) => texture.cropAtRect(rect);

    /// <summary>The mean of each byte, cut to a whole number: elevations are read with it.</summary>
    public static SKColor AverageColorFromTexture(this Texture tex) => tex.Average();
}
