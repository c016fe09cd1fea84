using System.Numerics;

namespace Verdanova.World;

/// <summary>How the ground slopes, so that light can fall on it.</summary>
public static class NormalMaps
{
    const float Steepness = 6, FullWidth = 2048;

    /// <summary>Of a map of heights as levels of grey. The smaller it is, the farther the steps are apart.</summary>
    public static Texture Of(Texture heights) =>
        Of(Smooth(heights.GetGrayValues(), heights.Width), heights.Width, Steepness * FullWidth / heights.Width);

    /// <summary>
    /// Red and green say how far the ground leans to the right and up: a half is level, steep places come ever closer to the ends.
    /// It goes on at the opposite edges.
    /// </summary>
    /// <param name="steepness">The step from one pixel to the next that is half way to the end.</param>
    /// <param name="blue">What else there is to say of each pixel.</param>
    public static Texture Of<T>(T[] heights, int width, float steepness, Func<int, byte>? blue = null) where T : INumber<T>
    {
        var height = heights.Length / width;
        var map = new Texture(width, height);
        map.FillRows((y, pixels) =>
        {
            var (row, below, above) = (y * width, (y + height - 1) % height * width, (y + 1) % height * width);
            for (var x = 0; x < width; x++)
            {
                var right = At(row + (x + width - 1) % width) - At(row + (x + 1) % width);
                var up = At(below + x) - At(above + x);
                pixels[x] = new(Lean(right), Lean(up), blue?.Invoke(row + x) ?? 255);
            }
        });
        return map;

        float At(int place) => float.CreateTruncating(heights[place]);

        byte Lean(float step) => (byte)(127.5f + 127.5f * step / (MathF.Abs(step) + 2 * steepness) + 0.5f);
    }

    /// <summary>
    /// The heights that a grey map was made of, as far as one can tell: its steps become slopes, and nothing moves by more than
    /// half a level.
    /// </summary>
    public static float[] Smooth(byte[] levels, int width)
    {
        var height = levels.Length / width;
        var (now, next) = (Array.ConvertAll(levels, level => (float)level), new float[levels.Length]);
        for (var reach = 64; reach > 0; reach /= 2)
        {
            Parallel.For(0, height, y =>
            {
                var row = y * width;
                for (var x = 0; x < width; x++)
                    next[row + x] = Near(row + x, (now[row + (x + width - reach) % width] + 2 * now[row + x] + now[row + (x + reach) % width]) / 4);
            });
            Parallel.For(0, height, y =>
            {
                var (row, below, above) = (y * width, Math.Max(0, y - reach) * width, Math.Min(height - 1, y + reach) * width);
                for (var x = 0; x < width; x++)
                    now[row + x] = Near(row + x, (next[below + x] + 2 * next[row + x] + next[above + x]) / 4);
            });
        }
        return now;

        float Near(int place, float value) => Math.Clamp(value, levels[place] - 0.5f, levels[place] + 0.5f);
    }
}
