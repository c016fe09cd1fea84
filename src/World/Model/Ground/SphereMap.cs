using System.Numerics;
using System.Runtime.CompilerServices;
using Points = Verdanova.Engine.SphereNoise.Points;

namespace Verdanova.World;

/// <summary>
/// Calculates maps of a sphere. A map is twice as wide as it is high, and its first row is at the bottom. It is split into
/// squares, which are calculated on all processors. Each square ignores landforms that are too far away to matter.
/// </summary>
static class SphereMap
{
    const int Side = 32;

    /// <summary>Calculates several neighboring pixels, starting with the one at the index <paramref name="index"/>.</summary>
    /// <param name="near">The landforms that may matter for these pixels.</param>
    public delegate void Worker(int index, in Spot spot, List<Landform> near);

    public static void ForEach(int width, IReadOnlyList<Landform> landforms, float wander, Worker work)
    {
        var meridians = Directions(width, 2);
        var parallels = Directions(width / 2, 1);
        var squareCount = width * width / 2 / (Side * Side);
        Parallel.For(0, squareCount, square =>
        {
            var left = square * Side % width;
            var bottom = square * Side / width * Side;
            Fill(left, bottom);
        });

        [MethodImpl(MethodImplOptions.AggressiveOptimization)]
        void Fill(int left, int bottom)
        {
            var nearLandforms = FindNearLandforms(left, bottom);
            for (var i = 0; i < Side * Side; i += Vector<float>.Count)
            {
                var column = left + i % Side;
                var row = bottom + i / Side;

                // A row is a circle around the axis of the sphere.
                var circleRadius = parallels.X[row];
                var circleHeight = parallels.Y[row];
                var x = new Vector<float>(meridians.X, column) * circleRadius;
                var z = new Vector<float>(meridians.Y, column) * circleRadius;
                var points = new Points(x, new Vector<float>(circleHeight), z);
                work(row * width + column, new Spot(points, wander), nearLandforms);
            }
        }

        List<Landform> FindNearLandforms(int left, int bottom)
        {
            var middle = GetPoint(left + Side / 2, bottom + Side / 2);
            // The square is wider on the side that is closer to the equator, so both sides are measured.
            var radius = Math.Max(Vector3.Distance(middle, GetPoint(left, bottom)),
                Vector3.Distance(middle, GetPoint(left, bottom + Side - 1)));
            var nearLandforms = new List<Landform>();
            foreach (var landform in landforms)
            {
                if (landform.GetPartNear(middle, radius, wander) is { } part)
                    nearLandforms.Add(part);
            }
            return nearLandforms;
        }

        Vector3 GetPoint(int column, int row) =>
            new(meridians.X[column] * parallels.X[row], parallels.Y[row], meridians.Y[column] * parallels.X[row]);
    }

    /// <summary>Returns the directions to the centers of the pixels, which are spread over a number of half circles.</summary>
    static (float[] X, float[] Y) Directions(int count, int halfCircles)
    {
        var x = new float[count];
        var y = new float[count];
        for (var i = 0; i < count; i++)
            (x[i], y[i]) = Landscape.Direction(((i + 0.5) / count - 0.5) * halfCircles * 180);
        return (x, y);
    }
}
