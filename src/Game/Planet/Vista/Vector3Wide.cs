global using Lanes = System.Numerics.Vector<float>;
using System.Numerics;

namespace Verdanova.Game;

/// <summary>Places, ways or colours of some pixels side by side, as many as the processor takes at once.</summary>
readonly record struct Vector3Wide(Lanes X, Lanes Y, Lanes Z)
{
    public static implicit operator Vector3Wide(Vector3 same) => new(new(same.X), new(same.Y), new(same.Z));

    public static Vector3Wide operator +(Vector3Wide a, Vector3Wide b) => new(a.X + b.X, a.Y + b.Y, a.Z + b.Z);
    public static Vector3Wide operator -(Vector3Wide a, Vector3Wide b) => new(a.X - b.X, a.Y - b.Y, a.Z - b.Z);
    public static Vector3Wide operator *(Vector3Wide a, Vector3Wide b) => new(a.X * b.X, a.Y * b.Y, a.Z * b.Z);
    public static Vector3Wide operator *(Vector3Wide a, Lanes b) => new(a.X * b, a.Y * b, a.Z * b);
    public static Vector3Wide operator *(Vector3Wide a, float b) => new(a.X * b, a.Y * b, a.Z * b);

    public static Lanes Dot(Vector3Wide a, Vector3Wide b) => a.X * b.X + a.Y * b.Y + a.Z * b.Z;
    public static Vector3Wide Mix(Vector3Wide a, Vector3Wide b, Lanes part) => a + (b - a) * part;

    /// <summary>The first where the mask is set, or else the second.</summary>
    public static Vector3Wide Where(Vector<int> mask, Vector3Wide a, Vector3Wide b) =>
        new(Vector.ConditionalSelect(mask, a.X, b.X), Vector.ConditionalSelect(mask, a.Y, b.Y), Vector.ConditionalSelect(mask, a.Z, b.Z));

    public Lanes Length => Vector.SquareRoot(Dot(this, this));
    public Vector3Wide Unit => this * (Lanes.One / Length);
}

/// <summary>What shapes and colours are made of, for some pixels side by side.</summary>
static class WideMath
{
    extension(Lanes)
    {
        public static Lanes operator +(Lanes a, float b) => a + new Lanes(b);
        public static Lanes operator +(float a, Lanes b) => new Lanes(a) + b;
        public static Lanes operator -(Lanes a, float b) => a - new Lanes(b);
        public static Lanes operator -(float a, Lanes b) => new Lanes(a) - b;
    }

    public static Lanes Clamp01(Lanes x) => Vector.Min(Lanes.One, Vector.Max(Lanes.Zero, x));

    public static Lanes Mix(Lanes a, Lanes b, Lanes part) => a + (b - a) * part;

    /// <summary>From 0 to 1 while x goes from one value to the other.</summary>
    public static Lanes SmoothStep(float from, float to, Lanes x)
    {
        var t = Clamp01((x - from) * (1 / (to - from)));
        return t * t * (3 - t * 2);
    }

    /// <summary>The same between -1 and 1 as a whole power of two would make it: sharp around 1.</summary>
    public static Lanes SquareRepeatedly(Lanes x, int squarings)
    {
        for (; squarings > 0; squarings--) x *= x;
        return x;
    }

    public static Lanes Distance(Lanes x, Lanes z, float toX, float toZ)
    {
        var (dx, dz) = (x - toX, z - toZ);
        return Vector.SquareRoot(dx * dx + dz * dz);
    }

    /// <summary>A soft hill of height 1.</summary>
    public static Lanes Bump(Lanes x, Lanes z, float middleX, float middleZ, float radius)
    {
        var away = Distance(x, z, middleX, middleZ) * (1 / radius);
        return Vector.Exp(away * -away);
    }

    /// <summary>How far a value is from the next whole number.</summary>
    public static Lanes FromWhole(Lanes x) => Vector.Abs(x - Vector.Floor(x + 0.5f));

    public static Lanes Numbers(int first)
    {
        Span<float> numbers = stackalloc float[Lanes.Count];
        for (var i = 0; i < numbers.Length; i++) numbers[i] = first + i;
        return new(numbers);
    }
}
