using System.Numerics;
using System.Runtime.CompilerServices;

namespace Verdanova.Engine;

/// <summary>
/// Smooth 3D noise for generated surfaces. On a sphere, it has neither seams nor distorted poles. Calculates as many points at
/// once as the processor supports.
/// </summary>
public readonly struct SphereNoise(int seed)
{
    /// <summary>The maximum of each component of a random slope, which has ten bits including the sign.</summary>
    const float MaxSlope = 512;

    /// <summary>A group of points in space that are processed at once.</summary>
    public readonly record struct Points(Vector<float> X, Vector<float> Y, Vector<float> Z)
    {
        public static Points operator *(Points p, float factor) => new(p.X * factor, p.Y * factor, p.Z * factor);
        public static Points operator *(Points p, Vector3 factors) => new(p.X * factors.X, p.Y * factors.Y, p.Z * factors.Z);
        public static Points operator +(Points a, Points b) => new(a.X + b.X, a.Y + b.Y, a.Z + b.Z);
        public static Points operator +(Points p, Vector3 direction) =>
            new(p.X + new Vector<float>(direction.X), p.Y + new Vector<float>(direction.Y), p.Z + new Vector<float>(direction.Z));
    }

    /// <summary>
    /// Calculates a map of a sphere, using all processor cores. The map is twice as wide as it is high, and its rows are stored
    /// from bottom to top. <paramref name="getLevel"/> receives points on a sphere of radius 1, and returns values from 0 to 1.
    /// </summary>
    public static byte[] Map(int width, Func<Points, Vector<float>> getLevel)
    {
        var height = width / 2;
        var pixelsAtOnce = Vector<float>.Count;
        var map = new byte[width * height];

        // The sine and cosine of each column's longitude. Vectors are read from these arrays, and the last one of a row may
        // extend past the last column.
        var cosines = new float[width + pixelsAtOnce];
        var sines = new float[width + pixelsAtOnce];
        for (var x = 0; x < width; x++)
            (sines[x], cosines[x]) = MathF.SinCos((x + 0.5f) / width * MathF.Tau - MathF.PI);

        Parallel.For(0, height, FillRow);
        return map;

        [MethodImpl(MethodImplOptions.AggressiveOptimization)]
        void FillRow(int y)
        {
            Span<float> levels = stackalloc float[pixelsAtOnce];
            // A row is a circle around the axis of the sphere.
            var latitude = ((y + 0.5f) / height - 0.5f) * MathF.PI;
            var (circleY, circleRadius) = MathF.SinCos(latitude);
            for (var x = 0; x < width; x += pixelsAtOnce)
            {
                var pointX = new Vector<float>(cosines, x) * circleRadius;
                var pointZ = new Vector<float>(sines, x) * circleRadius;
                var points = new Points(pointX, new Vector<float>(circleY), pointZ);
                var level = getLevel(points) * 255 + new Vector<float>(0.5f); // rounded when it is converted to a byte
                var validLevel = Vector.Min(new Vector<float>(255), Vector.Max(Vector<float>.Zero, level));
                validLevel.CopyTo(levels);
                for (var i = 0; i < pixelsAtOnce && x + i < width; i++)
                    map[y * width + x + i] = (byte)levels[i];
            }
        }
    }

    /// <summary>Returns noise from about -1 to 1, with waves that are about one unit long.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public Vector<float> At(Points p)
    {
        // Each point lies in a cube of a grid. The number 0 stands for the side of that cube with the smaller coordinate, and 1
        // for the opposite side.
        var cubeX = Vector.Floor(p.X);
        var cubeY = Vector.Floor(p.Y);
        var cubeZ = Vector.Floor(p.Z);

        // The distances from the sides.
        var x0 = p.X - cubeX;
        var y0 = p.Y - cubeY;
        var z0 = p.Z - cubeZ;
        var x1 = x0 - Vector<float>.One;
        var y1 = y0 - Vector<float>.One;
        var z1 = z0 - Vector<float>.One;

        // The hash codes of the sides. Together, three of them identify a corner.
        var hashX0 = Vector.ConvertToInt32Native(cubeX) * 0x1B873593;
        var hashY0 = Vector.ConvertToInt32Native(cubeY) * 0x19D699A5;
        var hashZ0 = Vector.ConvertToInt32Native(cubeZ) * 0x2C1B3C6D;
        var hashX1 = hashX0 + new Vector<int>(0x1B873593);
        var hashY1 = hashY0 + new Vector<int>(0x19D699A5);
        var hashZ1 = hashZ0 + new Vector<int>(0x2C1B3C6D);

        // Each corner has a random slope. The heights that these eight slopes have at the point are blended: first those at both
        // ends of an edge of the cube, then those of two edges, and then those of two sides.
        var weightX = Ease(x0);
        var weightY = Ease(y0);
        var weightZ = Ease(z0);
        var edgeY0Z0 = Mix(
            GetHeight(hashX0 ^ hashY0 ^ hashZ0, x0, y0, z0), GetHeight(hashX1 ^ hashY0 ^ hashZ0, x1, y0, z0), weightX);
        var edgeY1Z0 = Mix(
            GetHeight(hashX0 ^ hashY1 ^ hashZ0, x0, y1, z0), GetHeight(hashX1 ^ hashY1 ^ hashZ0, x1, y1, z0), weightX);
        var sideZ0 = Mix(edgeY0Z0, edgeY1Z0, weightY);
        var edgeY0Z1 = Mix(
            GetHeight(hashX0 ^ hashY0 ^ hashZ1, x0, y0, z1), GetHeight(hashX1 ^ hashY0 ^ hashZ1, x1, y0, z1), weightX);
        var edgeY1Z1 = Mix(
            GetHeight(hashX0 ^ hashY1 ^ hashZ1, x0, y1, z1), GetHeight(hashX1 ^ hashY1 ^ hashZ1, x1, y1, z1), weightX);
        var sideZ1 = Mix(edgeY0Z1, edgeY1Z1, weightY);
        return Mix(sideZ0, sideZ1, weightZ) * (1.7f / MaxSlope);
    }

    /// <summary>
    /// Returns the sum of several layers of noise, which resembles clouds or hills. The waves of each layer are half as long as
    /// those of the previous one, and their height is multiplied by <paramref name="roughness"/>.
    /// </summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public Vector<float> Fractal(Points p, int octaves, float roughness = 0.5f)
    {
        var sum = Vector<float>.Zero;
        var strength = 1f;
        for (var i = 0; i < octaves; i++, strength *= roughness)
        {
            sum += At(p) * strength;
            p = ToNextLayer(p);
        }
        return sum;
    }

    /// <summary>
    /// Returns noise with sharp ridges, which resembles mountains. The values range from 0 to about 1. Smaller ridges are on the
    /// sides of larger ones.
    /// </summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public Vector<float> Ridges(Points p, int octaves)
    {
        var sum = Vector<float>.Zero;
        var weight = Vector<float>.One;
        var strength = 0.5f;
        for (var i = 0; i < octaves; i++, strength *= 0.5f)
        {
            var crest = Vector<float>.One - Vector.Abs(At(p)) * 1.6f;
            crest *= crest * weight;
            sum += crest * strength;
            weight = Vector.Min(Vector<float>.One, Vector.Max(Vector<float>.Zero, crest * 1.8f));
            p = ToNextLayer(p);
        }
        return sum;
    }

    /// <summary>
    /// Returns the points for the next layer of noise, which is twice as fine. The points are also rotated, so that no direction
    /// stands out.
    /// </summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    static Points ToNextLayer(Points p) => new(
        p.Y * 1.6f + p.Z * 1.2f + new Vector<float>(17.3f),
        p.X * -1.6f + p.Y * 0.72f + p.Z * -0.96f,
        p.X * -1.2f + p.Y * -0.96f + p.Z * 1.28f);

    /// <summary>Returns the height of the slope that passes through a corner, at an offset from that corner.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    Vector<float> GetHeight(Vector<int> corner, Vector<float> x, Vector<float> y, Vector<float> z)
    {
        var hash = (corner ^ new Vector<int>(seed * 0x27D4EB2F)) * 0x2545F491;
        hash ^= Vector.ShiftRightLogical(hash, 15);
        hash *= 0x9E3779B;

        // Three groups of ten bits are the components of the slope.
        var slopeX = ReadHighestBits(hash);
        var slopeY = ReadHighestBits(Vector.ShiftLeft(hash, 10));
        var slopeZ = ReadHighestBits(Vector.ShiftLeft(hash, 20));
        return slopeX * x + slopeY * y + slopeZ * z;
    }

    /// <summary>Returns the highest ten bits as a number from -512 to 511.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    static Vector<float> ReadHighestBits(Vector<int> bits) => Vector.ConvertToSingle(Vector.ShiftRightArithmetic(bits, 22));

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    static Vector<float> Ease(Vector<float> t) => t * t * t * (t * (t * 6 - new Vector<float>(15)) + new Vector<float>(10));

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    static Vector<float> Mix(Vector<float> a, Vector<float> b, Vector<float> t) => a + (b - a) * t;
}
