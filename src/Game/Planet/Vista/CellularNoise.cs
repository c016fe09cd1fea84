using System.Numerics;
using System.Runtime.CompilerServices;

namespace Verdanova.Game;

/// <summary>
/// Cellular noise on a plane, with one random point in each square of side length 1. It is used for trees, stones, and plates of
/// crust.
/// </summary>
static class CellularNoise
{
    /// <param name="Nearest">The squared distance to the nearest point.</param>
    /// <param name="Second">The squared distance to the second nearest point.</param>
    /// <param name="Chance">A random number from 0 to 1, which belongs to the nearest point.</param>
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
        var left = Vector.Floor(x);
        var front = Vector.Floor(z);
        var column = Vector.ConvertToInt32Native(left);
        var row = Vector.ConvertToInt32Native(front);
        var xInSquare = x - left;
        var zInSquare = z - front;

        var nearest = new Lanes(9);
        var second = new Lanes(9);
        var nearestHash = Vector<int>.Zero;
        var nearestX = Lanes.Zero;
        var nearestZ = Lanes.Zero;

        for (var i = -1; i <= 1; i++)
        {
            for (var j = -1; j <= 1; j++)
            {
                var hash = Hash(column + new Vector<int>(i), row + new Vector<int>(j));
                var dx = new Lanes(i + 0.1f) + ToFraction(hash) * 0.8f - xInSquare;
                var dz = new Lanes(j + 0.1f) + ToFraction(hash >>> 10) * 0.8f - zInSquare;
                var distance = dx * dx + dz * dz;
                var isNearer = Vector.LessThan(distance, nearest);
                second = Vector.ConditionalSelect(isNearer, nearest, Vector.Min(second, distance));
                nearest = Vector.ConditionalSelect(isNearer, distance, nearest);
                nearestHash = Vector.ConditionalSelect(isNearer, hash, nearestHash);
                nearestX = Vector.ConditionalSelect(isNearer, dx, nearestX);
                nearestZ = Vector.ConditionalSelect(isNearer, dz, nearestZ);
            }
        }

        return new(nearest, second, ToFraction(nearestHash >>> 20), x + nearestX, z + nearestZ);
    }

    public static Vector<int> Hash(Vector<int> column, Vector<int> row)
    {
        var hash = (column * 0x1B873593 ^ row * 0x19D699A5) * 0x2545F491;
        hash ^= hash >>> 15;
        hash *= 0x2C1B3C6D;
        return hash ^ (hash >>> 13);
    }

    /// <summary>Returns the lowest ten bits of a hash as a number from 0 to 1.</summary>
    public static Lanes ToFraction(Vector<int> hash) => Vector.ConvertToSingle(hash & new Vector<int>(1023)) * (1 / 1023f);
}
