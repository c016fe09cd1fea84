namespace Verdanova.Engine;

/// <summary>
/// Gradient noise over a plane without end: smooth hills and valleys between 0 and 1, about one to every unit, 0.5 at whole
/// coordinates. The same on every machine and in every release.
/// </summary>
public static class Noise
{
    // Where the ground rises to at a grid point: eight directions, none along the grid, whose lines would show.
    const float Flat = 0.41421356f;
    static readonly (float X, float Y)[] slopes = [(1, Flat), (Flat, 1), (-Flat, 1), (-1, Flat), (-1, -Flat), (-Flat, -1), (Flat, -1), (1, -Flat)];

    public static float At(double x, double y)
    {
        var (left, bottom) = (Math.Floor(x), Math.Floor(y));
        var (column, row) = (double.ConvertToIntegerNative<int>(left), double.ConvertToIntegerNative<int>(bottom));
        // Doubles up to here: far from the origin a float has too few places for a fine step.
        var (dx, dy) = ((float)(x - left), (float)(y - bottom));
        var right = Ease(dx);
        var below = Mix(Rise(column, row, dx, dy), Rise(column + 1, row, dx - 1, dy), right);
        var above = Mix(Rise(column, row + 1, dx, dy - 1), Rise(column + 1, row + 1, dx - 1, dy - 1), right);
        return 0.5f + 0.69f * Mix(below, above, Ease(dy));
    }

    /// <summary>How high the slope at a grid point is at a distance from it.</summary>
    static float Rise(int column, int row, float dx, float dy)
    {
        var hash = (uint)column * 0x9E3779B1 ^ (uint)row * 0x85EBCA77;
        hash = (hash ^ (hash >> 15)) * 0xC2B2AE3D;
        hash = (hash ^ (hash >> 13)) * 0x27D4EB2F;
        var (x, y) = slopes[hash >> 29];
        return x * dx + y * dy;
    }

    // The framework's own rounds differently from one processor to the next.
    static float Mix(float a, float b, float share) => a + (b - a) * share;

    static float Ease(float t) => t * t * t * (t * (t * 6 - 15) + 10);
}
