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
                pixels[x] = new(Lean(right), Lean(up), blue?.Invoke(row + x) ?? 255);
            }
        });
        return map;

        float At(int index) => float.CreateTruncating(heights[index]);

        byte Lean(float step) => (byte)(127.5f + 127.5f * step / (MathF.Abs(step) + 2 * steepness) + 0.5f);
    }

    /// <summary>
    /// Estimates the heights from which a gray map was made. Steps between gray levels become slopes, and no height changes by
    /// more than half a level.
    /// </summary>
    public static float[] Smooth(byte[] levels, int width)
    {
        var height = levels.Length / width;
        var now = Array.ConvertAll(levels, level => (float)level);
        var next = new float[levels.Length];
        for (var reach = 64; reach > 0; reach /= 2)
        {
            Parallel.For(0, height, y =>
            {
                var row = y * width;
                for (var x = 0; x < width; x++)
                    next[row + x] = Near(row + x,
                        (now[row + (x + width - reach) % width] + 2 * now[row + x] + now[row + (x + reach) % width]) / 4);
            });
            Parallel.For(0, height, y =>
            {
                var row = y * width;
                var below = Math.Max(0, y - reach) * width;
                var above = Math.Min(height - 1, y + reach) * width;
                for (var x = 0; x < width; x++)
                    now[row + x] = Near(row + x, (next[below + x] + 2 * next[row + x] + next[above + x]) / 4);
            });
        }
        return now;

        float Near(int index, float value) => Math.Clamp(value, levels[index] - 0.5f, levels[index] + 0.5f);
    }
}
