using System.Numerics;
using SkiaSharp;

namespace Verdanova.World;

/// <summary>The colors of a world's ground, its humidity, or its glow. Each layer is painted over the previous ones.</summary>
/// <param name="Rocks">The strength of the fine grain, which makes the ground look rugged up close.</param>
/// <param name="Craters">The density of small craters. If it is high, they are part of the fine grain.</param>
public sealed record SurfaceLayers(List<Landform> Layers, float Rocks, float Craters)
{
    sealed record Row(string World, Landform.Kind Coat, float Size, float Level, SKColor Color, Placement? Where = null,
        string Name = "");

    static readonly ILookup<string, Row> ground = Table.Read<Row>("Coats.txt").ToLookup(row => row.World);
    static readonly ILookup<string, Row> humidity = Table.Read<Row>("Humidity.txt").ToLookup(row => row.World);
    static readonly ILookup<string, Row> glow = Table.Read<Row>("Glow.txt").ToLookup(row => row.World);

    // The colors of planets that aren't in the tables. Half of these planets have only the earth colors.
    static readonly Color[] earthColors =
    [
        Color.Black,
        new(0.333f, 0.333f, 0.333f),
        new(0.667f, 0.667f, 0.667f),
        Color.FromBytes(139, 69, 19),
        Color.FromBytes(255, 235, 178),
        Color.FromBytes(207, 154, 88),
        Color.FromBytes(247, 186, 79),
        Color.FromBytes(206, 119, 39),
        Color.FromBytes(159, 73, 24),
        Color.FromBytes(175, 104, 60),
    ];
    static readonly Color[] fireColors =
        [new(1, 0, 0), Color.FromBytes(255, 165, 0), Color.FromBytes(255, 235, 4), Color.FromBytes(138, 43, 226)];

    /// <summary>Returns the colors of a world, or null if it isn't in the tables.</summary>
    public static SurfaceLayers? Of(string planetName)
    {
        if (!Ground.Known.TryGetValue(planetName, out var settings)) return null;
        return Read(ground, settings.Like ?? planetName, settings.Rocks, settings.Craters);
    }

    public static SurfaceLayers? ForHumidity(string planetName) => Read(humidity, planetName);
    public static SurfaceLayers? ForGlow(string planetName) => Read(glow, planetName);

    static SurfaceLayers? Read(ILookup<string, Row> table, string planetName, float rocks = 0, float craters = 0)
    {
        if (!table.Contains(planetName)) return null;

        var random = new SeededRandom(planetName.ConvertToSeed());
        var layers = new List<Landform>();
        foreach (var row in table[planetName])
        {
            var color = Color.FromBytes(row.Color.Red, row.Color.Green, row.Color.Blue, row.Color.Alpha);
            foreach (var coat in Landscape.Make(row.Coat, row.Size, row.Level, row.Where, random))
                layers.Add(coat with { Color = color });
        }
        return new(layers, rocks, craters);
    }

    /// <summary>
    /// Generates the colors of a planet that isn't in the tables: from one color in the depths to another on the heights.
    /// </summary>
    public static SurfaceLayers Generate(string planetName)
    {
        Ground.ReseedFor(planetName);
        List<Color> palette = [.. earthColors];
        if (RKConstants.RKRandPercent(50))
            palette.AddRange(fireColors);
        Color[] colors = [DrawColor(), DrawColor(), DrawColor(), DrawColor()];
        var low = MixRandomly(colors[0], colors[1]);
        var high = MixRandomly(colors[2], colors[3]);

        // One of the two colors becomes darker.
        var steps = RKConstants.RKRand(3) + 2;
        if (RKConstants.RKRandPercent(50))
            low = Darken(low, steps);
        else
            high = Darken(high, steps);
        return new([CreateCoat("all", low), CreateCoat("rise", high)], Rocks: 0.8f, Craters: 0.5f);

        Color DrawColor() => palette[SeededRandom.Shared.Integer(0, palette.Count)];
    }

    static Color MixRandomly(Color a, Color b) => Color.Lerp(a, b, RKConstants.RKRand(100000) / 100000f);

    static Color Darken(Color color, int steps)
    {
        for (var i = 0; i < steps; i++)
            color = color.DarkerColor();
        return color;
    }

    static Landform CreateCoat(string kind, Color color) => new(Landform.Coats[kind], 1, 0, null, new(0)) { Color = color };

    public Texture Paint(Texture heights)
    {
        var levels = heights.GetGrayValues();
        var pixels = new SKColor[levels.Length];
        SphereMap.ForEach(heights.Width, Layers, 0.02f, (index, in spot, nearCoats) =>
        {
            // Calculates several neighboring pixels at once.
            var count = Vector<float>.Count;
            Span<float> numbers = stackalloc float[count * 3];
            for (var i = 0; i < count; i++)
                numbers[i] = levels[index + i] / 255f;
            var ground = new Vector<float>(numbers);

            var red = Vector<float>.Zero;
            var green = Vector<float>.Zero;
            var blue = Vector<float>.Zero;
            foreach (var coat in nearCoats)
            {
                var cover = coat.Cover(ground, spot);
                red += (new Vector<float>(coat.Color.R) - red) * cover;
                green += (new Vector<float>(coat.Color.G) - green) * cover;
                blue += (new Vector<float>(coat.Color.B) - blue) * cover;
            }

            red.CopyTo(numbers);
            green.CopyTo(numbers[count..]);
            blue.CopyTo(numbers[(count * 2)..]);
            for (var i = 0; i < count; i++)
                pixels[index + i] = new Color(numbers[i], numbers[i + count], numbers[i + count * 2]).ToSKColor();
        });

        var map = new Texture(heights.Width, heights.Height);
        map.SetPixels(pixels);
        return map;
    }
}
