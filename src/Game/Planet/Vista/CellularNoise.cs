using System.Numerics;
using System.Runtime.CompilerServices;

namespace Verdanova.Game;

/// <summary>
/// Cellular noise on a plane, with one random point in each square of side length 1. It is used for trees, stones, and plates of
/// crust.
/// </summary>
static class CellularNoise
{
    /// <summary>The minimum distance between a point and the sides of its square.</summary>
    const float Margin = 0.1f;

    /// <summary>The length of the part of a side along which the point can be.</summary>
    const float Range = 0.8f;

    /// <summary>The points that are nearest to a position.</summary>
    /// <param name="Nearest">The squared distance to the nearest point.</param>
    /// <param name="Second">The squared distance to the second nearest point.</param>
    /// <param name="Chance">A random number from 0 to 1, which belongs to the nearest point.</param>
    /// <param name="X">The position of the nearest point, together with <paramref name="Z"/>.</param>
    public readonly record struct Neighbors(Lanes Nearest, Lanes Second, Lanes Chance, Lanes X, Lanes Z)
    {
        /// <summary>
        /// How much farther away the second nearest point is than the nearest. 0 on the border between their cells.
        /// </summary>
        public Lanes Gap => Vector.SquareRoot(Second) - Vector.SquareRoot(Nearest);
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public static Neighbors FindNearest(Lanes x, Lanes z)
    {
        var squareX = Vector.Floor(x);
        var squareZ = Vector.Floor(z);
        var column = Vector.ConvertToInt32Native(squareX);
        var row = Vector.ConvertToInt32Native(squareZ);
        var xInSquare = x - squareX;
        var zInSquare = z - squareZ;

        const float TooFar = 9; // more than the squared distance to any point in the nine squares
        var nearest = new Lanes(TooFar);
        var second = new Lanes(TooFar);
        var nearestHash = Vector<int>.Zero;
        var nearestX = Lanes.Zero;
        var nearestZ = Lanes.Zero;

        // The nearest point is in the same square or in one of the eight around it.
        for (var east = -1; east <= 1; east++)
        {
            for (var north = -1; north <= 1; north++)
            {
                var hash = Hash(column + new Vector<int>(east), row + new Vector<int>(north));
                var dx = new Lanes(east + Margin) + ToFraction(hash) * Range - xInSquare;
                var dz = new Lanes(north + Margin) + ToFraction(hash >>> 10) * Range - zInSquare;
                var distance = dx * dx + dz * dz;

                var isNearest = Vector.LessThan(distance, nearest);
                second = Vector.ConditionalSelect(isNearest, nearest, Vector.Min(second, distance));
                nearest = Vector.ConditionalSelect(isNearest, distance, nearest);
                nearestHash = Vector.ConditionalSelect(isNearest, hash, nearestHash);
                nearestX = Vector.ConditionalSelect(isNearest, dx, nearestX);
                nearestZ = Vector.ConditionalSelect(isNearest, dz, nearestZ);
            }
        }

        return new(nearest, second, ToFraction(nearestHash >>> 20), x + nearestX, z + nearestZ);
    }

    /// <summary>
    /// Returns 32 random bits that are always the same for a square. Multiplying by large odd numbers spreads every bit of the
    /// coordinates over the higher bits of the result, and shifting brings them back to the lower ones.
    /// </summary>
    public static Vector<int> Hash(Vector<int> column, Vector<int> row)
    {
        var hash = (column * 0x1B873593 ^ row * 0x19D699A5) * 0x2545F491;
        hash ^= hash >>> 15;
        hash *= 0x2C1B3C6D;
        hash ^= hash >>> 13;
        return hash;
    }

    /// <summary>Returns the lowest ten bits of a hash as a number from 0 to 1.</summary>
    public static Lanes ToFraction(Vector<int> hash) => Vector.ConvertToSingle(hash & new Vector<int>(1023)) * (1 / 1023f);
}
