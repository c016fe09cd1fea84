using System.Numerics;
using System.Runtime.CompilerServices;
using Points = Verdanova.Engine.SphereNoise.Points;

namespace Verdanova.Game;

/// <summary>The ground of worlds, built up from their landforms one after the other.</summary>
public static class Relief
{
    const int MapWidth = 2048;

    // The map is made in squares, each of which leaves out all that is far from it.
    const int Side = 32;

    /// <summary>
    /// A map twice as wide as it is high, with heights from 0 to 1, row by row from the bottom; the same on every machine. Its
    /// width is a power of two, from 64 on: a small map is there at once.
    /// </summary>
    public static float[] Heights(string planetName, int width = MapWidth)
    {
        var landscape = Landscape.Of(planetName);
        var map = new float[width * width / 2];
        var (meridians, parallels) = (Directions(width, 2), Directions(width / 2, 1));
        Parallel.For(0, map.Length / (Side * Side), square => Fill(square * Side % width, square * Side / width * Side));
        return map;

        [MethodImpl(MethodImplOptions.AggressiveOptimization)]
        void Fill(int left, int bottom)
        {
            var middle = PointAt(left + Side / 2, bottom + Side / 2);
            // Towards the equator the square is wider.
            var radius = Math.Max(Vector3.Distance(middle, PointAt(left, bottom)), Vector3.Distance(middle, PointAt(left, bottom + Side - 1)));
            var near = new List<Landform>();
            foreach (var landform in landscape.Landforms)
                if (landform.Around(middle, radius, landscape.Wander) is { } part) near.Add(part);

            for (var i = 0; i < Side * Side; i += Vector<float>.Count)
            {
                var (column, row) = (left + i % Side, bottom + i / Side);
                var (around, up) = (parallels.X[row], parallels.Y[row]);
                var (x, y) = (new Vector<float>(meridians.X, column) * around, new Vector<float>(meridians.Y, column) * around);
                var spot = new Spot(new Points(x, new Vector<float>(up), y), landscape.Wander);
                var ground = Vector<float>.Zero;
                foreach (var landform in near) ground = landform.Shape(ground, spot);
                ground = (ground - new Vector<float>(landscape.Lowest)) * (1 / landscape.Range);
                (Vector<float>.One - Bounded(Vector<float>.One - Bounded(ground))).CopyTo(map, row * width + column);
            }
        }

        Vector3 PointAt(int column, int row) =>
            new(meridians.X[column] * parallels.X[row], parallels.Y[row], meridians.Y[column] * parallels.X[row]);
    }

    /// <summary>What would fall below 0 comes the closer to it the deeper it is.</summary>
    static Vector<float> Bounded(Vector<float> height)
    {
        var low = new Vector<float>(0.08f);
        return Vector.ConditionalSelect(Vector.LessThan(height, low), low * low / (low * 2 - height), height);
    }

    /// <summary>As levels of grey.</summary>
    public static Texture Map(string planetName, int width = MapWidth)
    {
        var map = new Texture(width, width / 2, gray: true);
        map.SetLevels(Array.ConvertAll(Heights(planetName, width), height => (byte)(height * 255 + 0.5f)));
        return map;
    }

    /// <summary>Those of the pixels' middles, over so many half circles.</summary>
    static (float[] X, float[] Y) Directions(int count, int halves)
    {
        var (x, y) = (new float[count], new float[count]);
        for (var i = 0; i < count; i++) (x[i], y[i]) = Landscape.Direction(((i + 0.5) / count - 0.5) * halves * 180);
        return (x, y);
    }
}
