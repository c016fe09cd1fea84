namespace Verdanova.World;

public static partial class RKConstants
{
    /// <summary>Returns a gray noise map. The higher the contrast, the darker the map, and the rarer its bright areas.</summary>
    public static Texture perlinMapOfSizeAndContrast(int width, int height, int contrast, bool addDetailing)
    {
        var (xOffset, yOffset) = (RKRand(99999), RKRand(99999));
        return GrayMap(width, height, contrast, (x, y) => addDetailing
            ? layeredPerlinValue(x, y, xOffset, yOffset)
            : Noise.At((double)x / width * 7 + xOffset, (double)y / height * 7 + yOffset));
    }

    /// <summary>
    /// Returns the sum of eight layers of noise. Each layer is twice as fine as the one before and, from the third layer on, half
    /// as strong. The sum can be outside the range of 0 to 1.
    /// </summary>
    public static double layeredPerlinValue(double x, double y, double xOffset, double yOffset)
    {
        var value = Noise.At(x / 100 + xOffset, y / 100 + yOffset);
        for (var fineness = 2; fineness <= 128; fineness *= 2)
            value += (2 * Noise.At(fineness * x / 100 + xOffset, fineness * y / 100 + yOffset) - 1) / fineness;
        return value;
    }

    /// <summary>
    /// Returns a gray noise map whose left and right edges match. From left to right, it changes from one landscape to another
    /// and back.
    /// </summary>
    public static Texture wrappedPerlinMapOfSizeAndContrast(int width, int height, int contrast, double xOffset1, double yOffset1,
        double xOffset2, double yOffset2) => GrayMap(width, height, contrast, (x, y) =>
    {
        var a = layeredPerlinValue(x, y, xOffset1, yOffset1);
        var b = layeredPerlinValue(x <= width * 0.5 ? x : x - width, y, xOffset2, yOffset2);
        return x < width * 0.5
            ? double.Lerp(b, a, Math.Clamp((double)x / width * 2, 0, 1))
            : double.Lerp(a, b, Math.Clamp((double)(x - width / 2) / width * 2, 0, 1));
    });

    static Texture GrayMap(int width, int height, int contrast, Func<int, int, double> valueAt)
    {
        var levels = new byte[width * height];
        Parallel.For(0, height, y =>
        {
            for (var x = 0; x < width; x++)
                levels[x + y * width] = (byte)Math.Round(Math.Clamp(Math.Pow(valueAt(x, y), contrast), 0, 1) * 255);
        });
        var map = new Texture(width, height, gray: true);
        map.SetGrayValues(levels);
        return map;
    }
}
