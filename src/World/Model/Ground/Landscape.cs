using System.Numerics;

namespace Verdanova.World;

/// <summary>The landforms of a world, in the order in which they were formed.</summary>
/// <param name="Lowest">The height that is 0 on the height map, in kilometers.</param>
/// <param name="Range">The difference between the heights that are 0 and 1 on the height map, in kilometers.</param>
/// <param name="Wander">How far the edges of areas are randomly displaced. The globe has a radius of 1.</param>
public sealed record Landscape(List<Landform> Landforms, float Lowest, float Range, float Wander)
{
    public const float Degree = MathF.PI / 180;

    sealed record Row(string World, Landform.Kind Form, float Size, float Height, Placement? Where = null, string Name = "");

    static readonly ILookup<string, Row> rows = Table.Read<Row>("Landforms.txt").ToLookup(row => row.World);

    public static Landscape Of(string planetName) =>
        Ground.Known.TryGetValue(planetName, out var figures) ? Read(figures) : Generate(planetName);

    static Landscape Read(Ground.Figures figures)
    {
        var world = figures.Like ?? figures.World;
        var chance = new SeededRandom(world.ConvertToSeed());
        return new([.. rows[world].SelectMany(row => Make(row.Form, row.Size, row.Height, row.Where, chance))], figures.Lowest,
            (float)(StartingWorlds.Find(figures.World)!.ElevationRange / 100000), figures.Wander * Degree);
    }

    /// <param name="degrees">The size of the landform, or of the largest one if there are several.</param>
    public static IEnumerable<Landform> Make(Landform.Kind of, float degrees, float height, Placement? where, SeededRandom chance)
    {
        var size = degrees * Degree;
        return where switch
        {
            null => [At(null)],
            { Count: > 0 } =>
                Scatter(of, where.Count, of == Landform.Kinds["crater"] ? 0.35f * Degree : size / 2, size, height, chance),
            { Radius: > 0 } => [At(new(where.Places, radius: where.Radius))],
            _ => [At(new(where.Places, of.IsArea))],
        };

        Landform At(Outline? outline) => new(of, size, height, outline, Noise(chance));
    }

    /// <summary>
    /// Generates the landscape of a planet that isn't in the tables, from the first letters of its name. Sizes are in pixels of a
    /// map with a random size. On a small map, everything is large.
    /// </summary>
    static Landscape Generate(string planetName)
    {
        var chance = Ground.ReseedFor(planetName);
        var size = 1 << RKConstants.RKRandBetween(7, 10);
        Ashgrove.Log($"RANDOM SIZE: {Numbers.ToInvariantString(size)}");

        var pixel = MathF.PI / size;
        var landforms = new List<Landform> { new(Landform.Kinds["hills"], 100 * pixel, 0.5f, null, Noise(chance)) };
        landforms.AddRange(Scatter(Landform.Kinds["crater"], chance.Integer(50, 200), 2.5f * pixel, 11 * pixel, 0.1f, chance));
        for (var i = 0; i < 2; i++)
            landforms.AddRange(Scatter(Landform.Kinds["range"], chance.Integer(8, 20), 3 * pixel, 6 * pixel, 0.3f, chance));
        return new(landforms, -0.5f, 1, 0);
    }

    /// <summary>
    /// Returns landforms of one kind at random positions all over the world, from the largest to the smallest. Most are small.
    /// </summary>
    static IEnumerable<Landform> Scatter(Landform.Kind of, int count, float smallest, float largest, float height,
        SeededRandom chance)
    {
        var sizes = new float[count];
        for (var i = 0; i < count; i++)
            sizes[i] = Math.Min(smallest / MathF.Sqrt(1 - chance.Unit()), largest);
        foreach (var size in sizes.OrderDescending())
            yield return new(of, size, height * MathF.Sqrt(size / largest), new(RandomWay(of.Step * Degree, chance)),
                Noise(chance));
    }

    /// <summary>
    /// Returns the points of a random line with one to five steps. If the steps have no length, returns only the first point.
    /// </summary>
    static Vector3[] RandomWay(float step, SeededRandom chance)
    {
        var up = chance.Float(-1, 1);
        var around = MathF.Sqrt(1 - up * up);
        var place = Direction(chance.Float(0, 360));
        var places = new List<Vector3> { new(place.X * around, up, place.Y * around) };
        if (step == 0) return [.. places];

        var direction = new Vector3(chance.Float(-1, 1), chance.Float(-1, 1), chance.Float(-1, 1));
        for (var steps = chance.Integer(1, 6); steps > 0; steps--)
        {
            direction = Vector3.Normalize(direction - places[^1] * Vector3.Dot(direction, places[^1]));
            direction += Vector3.Cross(places[^1], direction) * chance.Float(-0.25f, 0.25f);
            places.Add(Vector3.Normalize(places[^1] + direction * step));
        }
        return [.. places];
    }

    static SphereNoise Noise(SeededRandom chance) => new(chance.Integer(0, int.MaxValue));

    /// <summary>
    /// Returns the cosine and sine of an angle. They are calculated in double precision, so that the last digit, which differs
    /// between machines, is lost when they are rounded to floats.
    /// </summary>
    public static (float X, float Y) Direction(double degrees)
    {
        var (sine, cosine) = Math.SinCos(degrees / 180 * Math.PI);
        return ((float)cosine, (float)sine);
    }
}
