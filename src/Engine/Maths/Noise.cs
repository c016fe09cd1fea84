namespace Verdanova.Engine;

/// <summary>
/// Gradient noise on an infinite plane. It forms smooth hills and valleys with heights from 0 to 1, about one per unit of
/// distance. At whole coordinates, the value is always 0.5. The noise is the same on every machine and in every release.
/// </summary>
public static class Noise
{
    // The possible slopes at a grid point. None of the eight directions is parallel to the grid, because that would make the grid
    // lines visible.
    const float Flat = 0.41421356f; // the tangent of 22.5°
    static readonly (float X, float Y)[] slopes =
        [(1, Flat), (Flat, 1), (-Flat, 1), (-1, Flat), (-1, -Flat), (-Flat, -1), (Flat, -1), (1, -Flat)];

    public static float At(double x, double y)
    {
        var left = Math.Floor(x);
        var bottom = Math.Floor(y);
        var column = double.ConvertToIntegerNative<int>(left);
        var row = double.ConvertToIntegerNative<int>(bottom);

        // The calculation uses doubles up to this point, because floats aren't precise enough for small steps far from the
        // origin.
        var dx = (float)(x - left);
        var dy = (float)(y - bottom);

        // Blends the heights that the slopes at the four surrounding grid points have here.
        var lowerLeft = GetHeight(column, row, dx, dy);
        var lowerRight = GetHeight(column + 1, row, dx - 1, dy);
        var upperLeft = GetHeight(column, row + 1, dx, dy - 1);
        var upperRight = GetHeight(column + 1, row + 1, dx - 1, dy - 1);
        var weightX = Ease(dx);
        var lower = Mix(lowerLeft, lowerRight, weightX);
        var upper = Mix(upperLeft, upperRight, weightX);
        return 0.5f + 0.69f * Mix(lower, upper, Ease(dy));
    }

    /// <summary>Returns the height of the slope that passes through a grid point, at an offset from that point.</summary>
    static float GetHeight(int column, int row, float dx, float dy)
    {
        var hash = (uint)column * 0x9E3779B1 ^ (uint)row * 0x85EBCA77;
        hash = (hash ^ (hash >> 15)) * 0xC2B2AE3D;
        hash = (hash ^ (hash >> 13)) * 0x27D4EB2F;
        var (x, y) = slopes[hash >> 29];
        return x * dx + y * dy;
    }

    // The framework has a method for this, but its rounding depends on the processor.
    static float Mix(float a, float b, float fraction) => a + (b - a) * fraction;

    /// <summary>Converts linear progress from 0 to 1 into progress that starts and ends very smoothly.</summary>
    static float Ease(float t) => t * t * t * (t * (t * 6 - 15) + 10);
}
