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
        var random = new SeededRandom(world.ConvertToSeed());
        var landforms = rows[world].SelectMany(row => Make(row.Form, row.Size, row.Height, row.Where, random)).ToList();
        var range = (float)(StartingWorlds.Find(figures.World)!.ElevationRange / 100000);
        return new(landforms, figures.Lowest, range, figures.Wander * Degree);
    }

    /// <param name="degrees">The size of the landform, or of the largest one if there are several.</param>
    public static IEnumerable<Landform> Make(Landform.Kind kind, float degrees, float height, Placement? placement,
        SeededRandom random)
    {
        var size = degrees * Degree;
        if (placement is { Count: > 0 })
        {
            var minSize = kind == Landform.Kinds["crater"] ? 0.35f * Degree : size / 2;
            return Scatter(kind, placement.Count, minSize, size, height, random);
        }

        var outline = placement switch
        {
            null => null,
            { Radius: > 0 } => new Outline(placement.Places, radius: placement.Radius),
            _ => new Outline(placement.Places, kind.IsArea),
        };
        return [new(kind, size, height, outline, CreateNoise(random))];
    }

    /// <summary>
    /// Generates the landscape of a planet that isn't in the tables, from the first letters of its name. Sizes are in pixels of a
    /// map with a random size. On a small map, everything is large.
    /// </summary>
    static Landscape Generate(string planetName)
    {
        var random = Ground.ReseedFor(planetName);
        var size = 1 << RKConstants.RKRandBetween(7, 10);
        Ashgrove.Log($"RANDOM SIZE: {Numbers.ToInvariantString(size)}");

        var pixel = MathF.PI / size;
        var landforms = new List<Landform> { new(Landform.Kinds["hills"], 100 * pixel, 0.5f, null, CreateNoise(random)) };
        landforms.AddRange(Scatter(Landform.Kinds["crater"], random.Integer(50, 200), 2.5f * pixel, 11 * pixel, 0.1f, random));
        for (var i = 0; i < 2; i++)
            landforms.AddRange(Scatter(Landform.Kinds["range"], random.Integer(8, 20), 3 * pixel, 6 * pixel, 0.3f, random));
        return new(landforms, -0.5f, 1, 0);
    }

    /// <summary>
    /// Returns landforms of one kind at random positions all over the world, from the largest to the smallest. Most are small.
    /// </summary>
    static IEnumerable<Landform> Scatter(Landform.Kind kind, int count, float minSize, float maxSize, float height,
        SeededRandom random)
    {
        var sizes = new float[count];
        for (var i = 0; i < count; i++)
            sizes[i] = Math.Min(minSize / MathF.Sqrt(1 - random.Unit()), maxSize);
        foreach (var size in sizes.OrderDescending())
        {
            var outline = new Outline(DrawLine(kind.Step * Degree, random));
            yield return new(kind, size, height * MathF.Sqrt(size / maxSize), outline, CreateNoise(random));
        }
    }

    /// <summary>
    /// Returns the points of a random line with one to five steps. If the steps have no length, returns only the first point.
    /// </summary>
    static Vector3[] DrawLine(float stepLength, SeededRandom random)
    {
        var up = random.Float(-1, 1);
        var radius = MathF.Sqrt(1 - up * up);
        var longitude = Direction(random.Float(0, 360));
        var points = new List<Vector3> { new(longitude.X * radius, up, longitude.Y * radius) };
        if (stepLength == 0) return [.. points];

        var direction = new Vector3(random.Float(-1, 1), random.Float(-1, 1), random.Float(-1, 1));
        var steps = random.Integer(1, 6);
        for (var i = 0; i < steps; i++)
        {
            // Keep the direction parallel to the ground, and change it a little.
            var point = points[^1];
            direction = Vector3.Normalize(direction - point * Vector3.Dot(direction, point));
            direction += Vector3.Cross(point, direction) * random.Float(-0.25f, 0.25f);
            points.Add(Vector3.Normalize(point + direction * stepLength));
        }
        return [.. points];
    }

    static SphereNoise CreateNoise(SeededRandom random) => new(random.Integer(0, int.MaxValue));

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
