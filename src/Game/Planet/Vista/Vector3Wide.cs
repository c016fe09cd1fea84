global using Lanes = System.Numerics.Vector<float>;
using System.Numerics;

namespace Verdanova.Game;

/// <summary>
/// Positions, directions, or colors of several neighboring pixels: as many as the processor can handle at once.
/// </summary>
readonly record struct Vector3Wide(Lanes X, Lanes Y, Lanes Z)
{
    public static implicit operator Vector3Wide(Vector3 same) => new(new(same.X), new(same.Y), new(same.Z));

    public static Vector3Wide operator +(Vector3Wide a, Vector3Wide b) => new(a.X + b.X, a.Y + b.Y, a.Z + b.Z);
    public static Vector3Wide operator -(Vector3Wide a, Vector3Wide b) => new(a.X - b.X, a.Y - b.Y, a.Z - b.Z);
    public static Vector3Wide operator *(Vector3Wide a, Vector3Wide b) => new(a.X * b.X, a.Y * b.Y, a.Z * b.Z);
    public static Vector3Wide operator *(Vector3Wide a, Lanes b) => new(a.X * b, a.Y * b, a.Z * b);
    public static Vector3Wide operator *(Vector3Wide a, float b) => new(a.X * b, a.Y * b, a.Z * b);

    public static Lanes Dot(Vector3Wide a, Vector3Wide b) => a.X * b.X + a.Y * b.Y + a.Z * b.Z;
    public static Vector3Wide Mix(Vector3Wide a, Vector3Wide b, Lanes fraction) => a + (b - a) * fraction;

    /// <summary>Returns the direction in which a mirror reflects a ray.</summary>
    /// <param name="normal">The direction that the mirror faces, with a length of 1.</param>
    public static Vector3Wide Reflect(Vector3Wide ray, Vector3Wide normal) => ray - normal * (Dot(ray, normal) * 2);

    /// <summary>Returns the first vector for pixels where the mask is set, and the second for all others.</summary>
    public static Vector3Wide Select(Vector<int> mask, Vector3Wide a, Vector3Wide b)
    {
        var x = Vector.ConditionalSelect(mask, a.X, b.X);
        var y = Vector.ConditionalSelect(mask, a.Y, b.Y);
        var z = Vector.ConditionalSelect(mask, a.Z, b.Z);
        return new(x, y, z);
    }

    public Lanes Length => Vector.SquareRoot(Dot(this, this));
    public Vector3Wide Unit => this * (Lanes.One / Length);
}

/// <summary>Math functions that work on several neighboring pixels at once.</summary>
static class WideMath
{
    extension(Lanes)
    {
        public static Lanes operator +(Lanes a, float b) => a + new Lanes(b);
        public static Lanes operator +(float a, Lanes b) => new Lanes(a) + b;
        public static Lanes operator -(Lanes a, float b) => a - new Lanes(b);
        public static Lanes operator -(float a, Lanes b) => new Lanes(a) - b;
    }

    extension(Vector3)
    {
        public static Vector3Wide operator *(Vector3 color, Lanes brightness) => (Vector3Wide)color * brightness;
    }

    /// <summary>Returns whether a comparison is true for any of the pixels.</summary>
    public static bool IsAnySet(Vector<int> mask) => mask != Vector<int>.Zero;

    public static Lanes Clamp01(Lanes x) => Vector.Min(Lanes.One, Vector.Max(Lanes.Zero, x));

    public static Lanes Mix(Lanes a, Lanes b, Lanes fraction) => a + (b - a) * fraction;

    /// <summary>
    /// Returns a value that rises smoothly from 0 to 1 while x goes from <paramref name="from"/> to <paramref name="to"/>.
    /// </summary>
    public static Lanes SmoothStep(float from, float to, Lanes x)
    {
        var t = Clamp01((x - from) * (1 / (to - from)));
        return t * t * (3 - t * 2);
    }

    /// <summary>Squares a number several times. Of the numbers from 0 to 1, only those close to 1 stay well above 0.</summary>
    public static Lanes SquareRepeatedly(Lanes x, int squarings)
    {
        for (; squarings > 0; squarings--)
            x *= x;
        return x;
    }

    public static Lanes Distance(Lanes x, Lanes z, float toX, float toZ)
    {
        var dx = x - toX;
        var dz = z - toZ;
        return Vector.SquareRoot(dx * dx + dz * dz);
    }

    /// <summary>Returns the distance to the nearest whole number.</summary>
    public static Lanes DistanceToWhole(Lanes x) => Vector.Abs(x - Vector.Floor(x + 0.5f));

    /// <summary>Returns consecutive numbers, one in each lane.</summary>
    public static Lanes CountFrom(int first)
    {
        Span<float> numbers = stackalloc float[Lanes.Count];
        for (var i = 0; i < numbers.Length; i++)
            numbers[i] = first + i;
        return new(numbers);
    }
}
