using System.Numerics;

namespace Verdanova.Engine;

/// <summary>
/// Gradient noise over a plane without end: smooth hills and valleys between 0 and 1, about one to every unit, 0.5 at whole
/// coordinates. The same on every machine and in every release.
/// </summary>
public static class Noise
{
    public static float At(double x, double y)
    {
        Span<float> value = [0];
        Row(value, x, y, 0);
        return value[0];
    }

    /// <summary>The values at (x, y), (x + step, y), (x + 2 step, y) and so on: many times faster than one by one.</summary>
    public static void Row(Span<float> values, double x, double y, double step)
    {
        var (left, bottom) = (Math.Floor(x), Math.Floor(y));
        var (firstColumn, row) = (new Vector<int>((int)left), (int)bottom);
        var dy = (float)(y - bottom);
        var (start, up) = (x - left, new Vector<float>(Ease(dy)));
        Span<float> block = stackalloc float[Vector<float>.Count];

        for (var i = 0; i < values.Length; i += block.Length)
        {
            // Doubles, because far from the origin a float has too few places for a fine step.
            var near = new Vector<double>(start + i * step) + Vector<double>.Indices * step;
            var far = near + new Vector<double>(Vector<double>.Count * step);
            var (nearCell, farCell) = (Vector.Floor(near), Vector.Floor(far));
            var column = firstColumn + Vector.ConvertToInt32(Vector.Narrow(nearCell, farCell));
            var dx = Vector.Narrow(near - nearCell, far - farCell);

            var right = Ease(dx);
            var below = Mix(Slope(column, row, dx, dy), Slope(column + Vector<int>.One, row, dx - Vector<float>.One, dy), right);
            var above = Mix(Slope(column, row + 1, dx, dy - 1), Slope(column + Vector<int>.One, row + 1, dx - Vector<float>.One, dy - 1), right);
            var value = new Vector<float>(0.5f) + Mix(below, above, up) * 0.69f;

            if (values.Length - i >= block.Length) value.CopyTo(values[i..]);
            else
            {
                value.CopyTo(block);
                block[..(values.Length - i)].CopyTo(values[i..]);
            }
        }
    }

    /// <summary>
    /// How high a plane through the grid point is at a distance from it. Each point has one of eight directions of ascent,
    /// none along the grid, chosen by a hash of its place.
    /// </summary>
    static Vector<float> Slope(Vector<int> column, int row, Vector<float> dx, float dy)
    {
        var hash = column * unchecked((int)0x9E3779B1) ^ new Vector<int>(row * unchecked((int)0x85EBCA77));
        hash = (hash ^ (hash >>> 15)) * unchecked((int)0xC2B2AE3D);
        hash = (hash ^ (hash >>> 13)) * 0x27D4EB2F;

        var (sign, steeper) = (new Vector<int>(int.MinValue), Vector.LessThan(hash << 2, Vector<int>.Zero));
        var along = Vector.ConditionalSelect(steeper, dx, new Vector<float>(dy));
        var across = Vector.ConditionalSelect(steeper, new Vector<float>(dy), dx) * 0.41421356f;
        return Vector.AsVectorSingle(Vector.AsVectorInt32(along) ^ (hash & sign)) +
            Vector.AsVectorSingle(Vector.AsVectorInt32(across) ^ ((hash << 1) & sign));
    }

    static Vector<float> Mix(Vector<float> a, Vector<float> b, Vector<float> share) => a + (b - a) * share;

    static Vector<float> Ease(Vector<float> t) => t * t * t * (t * (t * 6 - new Vector<float>(15)) + new Vector<float>(10));

    static float Ease(float t) => t * t * t * (t * (t * 6 - 15) + 10);
}
