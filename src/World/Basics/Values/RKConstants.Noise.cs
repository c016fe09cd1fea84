namespace Verdanova.World;

public static partial class RKConstants
{
    /// <summary>The highest random offset. Maps with different offsets show different parts of the same noise.</summary>
    const int MaximumNoiseOffset = 99999;

    /// <summary>Returns a gray noise map. The higher the contrast, the darker the map, and the rarer its bright areas.</summary>
    /// <param name="addDetailing">Whether to add finer layers of noise.</param>
    public static Texture perlinMapOfSizeAndContrast(int width, int height, int contrast, bool addDetailing)
    {
        var xOffset = RKRand(MaximumNoiseOffset);
        var yOffset = RKRand(MaximumNoiseOffset);
        return CreateGrayMap(width, height, contrast, addDetailing ? GetDetailedValue : GetSmoothValue);

        double GetDetailedValue(int x, int y) => layeredPerlinValue(x, y, xOffset, yOffset);

        double GetSmoothValue(int x, int y)
        {
            const int NoiseSize = 7; // the size of the part of the noise that fills the map
            return Noise.At((double)x / width * NoiseSize + xOffset, (double)y / height * NoiseSize + yOffset);
        }
    }

    /// <summary>
    /// Returns the sum of eight layers of noise. Each layer is twice as fine as the one before and, from the third layer on, half
    /// as strong. The sum can be outside the range of 0 to 1.
    /// </summary>
    public static double layeredPerlinValue(double x, double y, double xOffset, double yOffset)
    {
        var value = Noise.At(x / 100 + xOffset, y / 100 + yOffset);
        for (var fineness = 2; fineness <= 128; fineness *= 2)
        {
            var layer = Noise.At(fineness * x / 100 + xOffset, fineness * y / 100 + yOffset);
            value += (2 * layer - 1) / fineness;
        }
        return value;
    }

    /// <summary>
    /// Returns a gray noise map whose left and right edges match. From left to right, it changes from one landscape to another
    /// and back.
    /// </summary>
    public static Texture wrappedPerlinMapOfSizeAndContrast(int width, int height, int contrast, double xOffset1, double yOffset1,
        double xOffset2, double yOffset2)
    {
        return CreateGrayMap(width, height, contrast, GetValue);

        double GetValue(int x, int y)
        {
            var middle = width * 0.5;
            var innerValue = layeredPerlinValue(x, y, xOffset1, yOffset1);

            // At both edges, the map shows the second landscape around X = 0, so that the edges match.
            var outerX = x <= middle ? x : x - width;
            var outerValue = layeredPerlinValue(outerX, y, xOffset2, yOffset2);

            if (x < middle)
            {
                var innerShare = Math.Clamp((double)x / width * 2, 0, 1);
                return double.Lerp(outerValue, innerValue, innerShare);
            }
            var outerShare = Math.Clamp((double)(x - width / 2) / width * 2, 0, 1);
            return double.Lerp(innerValue, outerValue, outerShare);
        }
    }

    /// <param name="getValue">Returns the brightness of a pixel, from 0 to 1. Called on several threads at once.</param>
    static Texture CreateGrayMap(int width, int height, int contrast, Func<int, int, double> getValue)
    {
        var levels = new byte[width * height];
        Parallel.For(0, height, y =>
        {
            for (var x = 0; x < width; x++)
            {
                var brightness = Math.Clamp(Math.Pow(getValue(x, y), contrast), 0, 1);
                levels[x + y * width] = (byte)Math.Round(brightness * 255);
            }
        });

        var map = new Texture(width, height, gray: true);
        map.SetGrayValues(levels);
        return map;
    }
}
