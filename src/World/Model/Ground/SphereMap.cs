using System.Numerics;
using System.Runtime.CompilerServices;
using Points = Verdanova.Engine.SphereNoise.Points;

namespace Verdanova.World;

/// <summary>
/// Goes over a map of a ball, twice as wide as it is high, row by row from the bottom. That happens on all processors and in
/// squares, each of which leaves out all that is far from it.
/// </summary>
static class SphereMap
{
    const int Side = 32;

    /// <summary>Works out some neighbouring pixels, the first of which is at <paramref name="place"/>.</summary>
    /// <param name="near">What may matter there.</param>
    public delegate void Worker(int place, in Spot spot, List<Landform> near);

    public static void ForEach(int width, IReadOnlyList<Landform> landforms, float wander, Worker work)
    {
        var (meridians, parallels) = (Directions(width, 2), Directions(width / 2, 1));
        Parallel.For(0, width * width / 2 / (Side * Side), square => Fill(square * Side % width, square * Side / width * Side));

        [MethodImpl(MethodImplOptions.AggressiveOptimization)]
        void Fill(int left, int bottom)
        {
            var middle = PointAt(left + Side / 2, bottom + Side / 2);
            // Towards the equator the square is wider.
            var radius = Math.Max(Vector3.Distance(middle, PointAt(left, bottom)), Vector3.Distance(middle, PointAt(left, bottom + Side - 1)));
            var near = new List<Landform>();
            foreach (var landform in landforms)
                if (landform.Around(middle, radius, wander) is { } part) near.Add(part);

            for (var i = 0; i < Side * Side; i += Vector<float>.Count)
            {
                var (column, row) = (left + i % Side, bottom + i / Side);
                var (around, up) = (parallels.X[row], parallels.Y[row]);
                var (x, y) = (new Vector<float>(meridians.X, column) * around, new Vector<float>(meridians.Y, column) * around);
                work(row * width + column, new Spot(new Points(x, new Vector<float>(up), y), wander), near);
            }
        }

        Vector3 PointAt(int column, int row) =>
            new(meridians.X[column] * parallels.X[row], parallels.Y[row], meridians.Y[column] * parallels.X[row]);
    }

    /// <summary>Those of the pixels' middles, over so many half circles.</summary>
    static (float[] X, float[] Y) Directions(int count, int halves)
    {
        var (x, y) = (new float[count], new float[count]);
        for (var i = 0; i < count; i++) (x[i], y[i]) = Landscape.Direction(((i + 0.5) / count - 0.5) * halves * 180);
        return (x, y);
    }
}
