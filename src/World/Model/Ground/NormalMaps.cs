using System.Numerics;

namespace Verdanova.World;

/// <summary>Creates normal maps, which describe the slopes of the ground for shaders.</summary>
public static class NormalMaps
{
    const float Steepness = 6, FullWidth = 2048;

    /// <summary>
    /// Returns the normal map of a gray height map. On a small map, the pixels are farther apart, so the same height difference
    /// is less steep.
    /// </summary>
    public static Texture Of(Texture heights) =>
        Of(Smooth(heights.GetGrayValues(), heights.Width), heights.Width, Steepness * FullWidth / heights.Width);

    /// <summary>
    /// Returns a normal map. Red and green are how much the ground faces right and up: 0.5 is level, and steep ground comes close
    /// to 0 or 1. The map continues at the opposite edges.
    /// </summary>
    /// <param name="steepness">
    /// The height difference between neighboring pixels at which red or green is halfway between level and its limit.
    /// </param>
    /// <param name="blue">Returns the blue value of a pixel. The default is 255.</param>
    public static Texture Of<T>(T[] heights, int width, float steepness, Func<int, byte>? blue = null) where T : INumber<T>
    {
        var height = heights.Length / width;
        var map = new Texture(width, height);
        map.FillRows((y, pixels) =>
        {
            var row = y * width;
            var below = (y + height - 1) % height * width;
            var above = (y + 1) % height * width;
            for (var x = 0; x < width; x++)
            {
                var right = At(row + (x + width - 1) % width) - At(row + (x + 1) % width);
                var up = At(below + x) - At(above + x);
                pixels[x] = new(ToSlopeByte(right), ToSlopeByte(up), blue?.Invoke(row + x) ?? 255);
            }
        });
        return map;

        float At(int index) => float.CreateTruncating(heights[index]);

        byte ToSlopeByte(float step) => (byte)(127.5f + 127.5f * step / (MathF.Abs(step) + 2 * steepness) + 0.5f);
    }

    /// <summary>
    /// Estimates the heights from which a gray map was made. Steps between gray levels become slopes, and no height changes by
    /// more than half a level.
    /// </summary>
    public static float[] Smooth(byte[] levels, int width)
    {
        var height = levels.Length / width;
        var heights = Array.ConvertAll(levels, level => (float)level);
        var blurredRows = new float[levels.Length];
        for (var distance = 64; distance > 0; distance /= 2)
        {
            Parallel.For(0, height, BlurRow);
            Parallel.For(0, height, BlurColumns);

            void BlurRow(int y)
            {
                var row = y * width;
                for (var x = 0; x < width; x++)
                {
                    var left = heights[row + (x + width - distance) % width];
                    var right = heights[row + (x + distance) % width];
                    blurredRows[row + x] = Limit(row + x, (left + 2 * heights[row + x] + right) / 4);
                }
            }

            void BlurColumns(int y)
            {
                var row = y * width;
                var below = Math.Max(0, y - distance) * width;
                var above = Math.Min(height - 1, y + distance) * width;
                for (var x = 0; x < width; x++)
                {
                    var average = (blurredRows[below + x] + 2 * blurredRows[row + x] + blurredRows[above + x]) / 4;
                    heights[row + x] = Limit(row + x, average);
                }
            }
        }
        return heights;

        float Limit(int index, float value) => Math.Clamp(value, levels[index] - 0.5f, levels[index] + 0.5f);
    }
}
