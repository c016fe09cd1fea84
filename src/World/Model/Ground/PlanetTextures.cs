using System.Numerics;
using System.Runtime.CompilerServices;
using SkiaSharp;
using Points = Verdanova.Engine.SphereNoise.Points;

namespace Verdanova.World;

/// <summary>Textures that don't depend on the ground of a planet, such as clouds, ice, humidity, and fine grain.</summary>
public static class PlanetTextures
{
    public const int SketchWidth = 512;

    /// <summary>The name of the default texture for clouds that hide a planet.</summary>
    public const string Overcast = "Clouds_Max";

    const MethodImplOptions Optimized = MethodImplOptions.AggressiveOptimization;

    static readonly Vector<float> one = Vector<float>.One;
    static readonly SphereNoise first = new(11), second = new(12);
    static readonly Vector3 away = new(7, 3, 5);

    static readonly LruCache<Texture> made = new(30);

    /// <summary>The method that makes each texture, and its full width in pixels.</summary>
    static readonly Dictionary<string, (int Width, Func<int, Texture> Make)> table = new()
    {
        ["Clouds_Hires"] = (4096, CreateSky),
        [Overcast] = (1024, width => CreateTinted(width, GetSwirls, new(150, 118, 84), new(238, 222, 196))),
        ["Planet_Venus_Clouds"] = (1024, width => CreateTinted(width, GetSwirls, new(196, 150, 84), new(250, 236, 200))),
        ["Planet_Titan_Clouds"] = (1024, width => CreateTinted(width, GetHaze, new(176, 108, 36), new(232, 168, 78))),
        ["Planet_Aja_Clouds"] = (1024, width => CreateTinted(width, GetStorms, new(112, 118, 70), new(226, 220, 168))),
        ["Planet_Ostara_Clouds"] = (1024, width => CreateTinted(width, GetBands, new(138, 84, 128), new(246, 206, 214))),
        ["Planet_Dania_Clouds"] = (1024, width => CreateTinted(width, GetStorms, new(120, 134, 156), new(240, 244, 250))),
        ["Planet_Ragnarok_Clouds"] = (1024, width => CreateTinted(width, GetStorms, new(58, 26, 22), new(196, 120, 78))),
        ["oceans_normal"] = (1024, width => CreateGray(width, GetWaves)),
        ["ice_base"] = (2048, width => CreateGray(width, GetIce)),
        ["HumidityMap"] = (1024, width => CreateGray(width, GetHumidity)),
        ["CityLights"] = (2048, CityLights.Map),
        ["Grain_Rocks"] = (1024, width => CreateGrain(width, craters: 0)),
        ["Grain_Craters"] = (1024, width => CreateGrain(width, craters: 5000)),
    };

    public static void AddAll()
    {
        foreach (var name in table.Keys)
            Assets.Add(name, () => Get(name));
    }

    public static bool Has(string name) => table.ContainsKey(name);

    /// <summary>Returns a texture in its full size. The first call for a texture makes it, which takes a while.</summary>
    public static Texture Get(string name) => made.Get(name, () => table[name].Make(table[name].Width));

    /// <summary>Returns a small version of a texture, which is quick to make.</summary>
    public static Texture GetSketch(string name) => made.Get(name + " in small", () => table[name].Make(SketchWidth));

    static Texture CreateGray(int width, Func<Points, Vector<float>> level)
    {
        var map = new Texture(width, width / 2, gray: true);
        map.SetGrayValues(SphereNoise.Map(width, level));
        return map;
    }

    /// <summary>
    /// Returns the texture of the clouds. Blue is their thickness, and red and green are the slope of their surface.
    /// </summary>
    static Texture CreateSky(int width)
    {
        var thickness = SphereNoise.Map(width, GetCloudCover);
        return NormalMaps.Of(thickness, width, 20f * 4096 / width, index => thickness[index]);
    }

    static Texture CreateTinted(int width, Func<Points, Vector<float>> getLevel, SKColor dark, SKColor bright)
    {
        var map = new Texture(width, width / 2);
        map.SetPixels(Array.ConvertAll(SphereNoise.Map(width, getLevel), GetColor));
        return map;

        SKColor GetColor(byte level) =>
            new(Mix(dark.Red, bright.Red, level), Mix(dark.Green, bright.Green, level), Mix(dark.Blue, bright.Blue, level));

        static byte Mix(byte a, byte b, byte level) => (byte)(a + (b - a) * level / 255);
    }

    /// <summary>
    /// Returns the thickness of the clouds. They are thick where air rises, at the equator and in the zones of the west winds,
    /// and thinnest in between.
    /// </summary>
    [MethodImpl(Optimized)]
    static Vector<float> GetCloudCover(Points p)
    {
        var up = Vector.Abs(p.Y - one * 0.06f);
        var dry = Vector.Max(Vector<float>.Zero, one - Vector.Abs(up - one * 0.36f) * 4.5f);
        var stirred = Stir(p) * new Vector3(1.6f, 2.6f, 1.6f);
        var cover = first.Fractal(stirred * 1.3f + GetBend(stirred) * new Vector3(0.9f, 0.4f, 0.9f) + away, 6, 0.62f);
        cover += second.Fractal(p * 46 + GetBend(p * 9) * 2, 6, 0.66f) * 0.15f; // small clouds aren't stretched by the wind
        var dense = Vector.Max(Vector<float>.Zero, cover * 2.6f + one * 0.36f - dry * 0.36f);
        return dense * dense * 1.12f / (dense * dense + dense * 0.35f + one * 0.36f);
    }

    /// <summary>
    /// Twists the clouds around the centers of storms. The closer a point is to a center, the farther it is rotated.
    /// </summary>
    [MethodImpl(Optimized)]
    static Points Stir(Points p)
    {
        foreach (var (center, size) in storms)
        {
            var cosineToCenter = p.X * center.X + p.Y * center.Y + p.Z * center.Z;
            var strength = (cosineToCenter - one * (1 - size)) * (1 / size);
            if (Vector.LessThanAll(strength, Vector<float>.Zero)) continue;

            strength = Vector.Max(strength, Vector<float>.Zero);

            // Rotates the points around the axis through the center. Storms turn the other way in the north.
            var (sine, cosine) = Vector.SinCos(strength * strength * (center.Y > 0 ? -1.3f : 1.3f));
            var alongAxis = cosineToCenter * (one - cosine);
            p = new(
                p.X * cosine + (p.Z * center.Y - p.Y * center.Z) * sine + alongAxis * center.X,
                p.Y * cosine + (p.X * center.Z - p.Z * center.X) * sine + alongAxis * center.Y,
                p.Z * cosine + (p.Y * center.X - p.X * center.Y) * sine + alongAxis * center.Z);
        }
        return p;
    }

    static readonly (Vector3 Center, float Size)[] storms = [.. CreateStorms()];

    static IEnumerable<(Vector3, float)> CreateStorms()
    {
        const int Count = 16;
        var random = new SeededRandom(5);
        for (var i = 0; i < Count; i++)
        {
            var isNorthern = i % 2 == 1;
            var longitude = Landscape.Direction(i * 137.5);
            var latitude = Landscape.Direction(random.Float(14, 58) * (isNorthern ? 1 : -1));
            var center = new Vector3(latitude.X * longitude.X, latitude.Y, latitude.X * longitude.Y);
            yield return (center, random.Float(0.015f, 0.06f));
        }
    }

    [MethodImpl(Optimized)]
    static Vector<float> GetSwirls(Points p)
    {
        var flow = p * new Vector3(1.1f, 4.2f, 1.1f) + GetBend(p * 1.2f) * new Vector3(1.1f, 1.3f, 1.1f);
        return one * 0.55f + first.Fractal(flow, 7, 0.55f) * 0.5f;
    }

    [MethodImpl(Optimized)]
    static Vector<float> GetStorms(Points p)
    {
        var flow = Stir(Stir(p)) * new Vector3(1.6f, 2.6f, 1.6f);
        return one * 0.55f + second.Fractal(flow + GetBend(flow) * 0.8f, 8, 0.62f) * 0.6f;
    }

    [MethodImpl(Optimized)]
    static Vector<float> GetBands(Points p)
    {
        var flow = p * new Vector3(0.8f, 7, 0.8f) + GetBend(p * 2.4f) * new Vector3(0.6f, 0.9f, 0.6f);
        return one * 0.5f + second.Fractal(flow, 7, 0.58f) * 0.55f;
    }

    [MethodImpl(Optimized)]
    static Vector<float> GetHaze(Points p) =>
        one * 0.5f + p.Y * 0.22f + first.Fractal(p * new Vector3(0.7f, 6, 0.7f), 4, 0.5f) * 0.14f;

    /// <summary>Returns how much sunlight the sea reflects, which is less where wind has made it rough.</summary>
    [MethodImpl(Optimized)]
    static Vector<float> GetWaves(Points p)
    {
        var wind = p * new Vector3(5, 11, 5);
        return one * 0.5f + first.Fractal(wind + GetBend(wind * 0.4f) * 1.4f, 6, 0.6f) * 0.7f;
    }

    /// <summary>Returns when a point freezes, as the share of the world that is covered with ice by then.</summary>
    [MethodImpl(Optimized)]
    static Vector<float> GetIce(Points p) =>
        one - Vector.Abs(p.Y) + first.Fractal(p * 3.2f + GetBend(p * 2) * 0.3f, 7, 0.6f) * 0.13f;

    /// <summary>Returns the humidity of the ground, which is lowest at about 25 degrees north and south.</summary>
    [MethodImpl(Optimized)]
    static Vector<float> GetHumidity(Points p)
    {
        var up = Vector.Abs(p.Y);
        var dry = Vector.Max(Vector<float>.Zero, one - Vector.Abs(up - one * 0.42f) * 5);
        return one * 0.6f - dry * 0.22f + second.Fractal(p * 2.2f + away, 7, 0.58f) * 0.42f;
    }

    [MethodImpl(Optimized)]
    static Points GetBend(Points p) =>
        new(second.Fractal(p, 2), second.Fractal(p + away, 2), second.Fractal(p + new Vector3(5, 11, 3), 2));

    /// <summary>Returns a tile of rocky ground with a number of craters.</summary>
    static Texture CreateGrain(int width, int craters)
    {
        var heights = new float[width * width];
        var columns = Array.ConvertAll([.. Enumerable.Range(0, width)], x => x / (float)width);
        Parallel.For(0, width, y => AddRocks(heights, columns, y));

        var random = new SeededRandom(3);
        for (var i = 0; i < craters; i++)
        {
            var column = random.Integer(0, width);
            var row = random.Integer(0, width);
            var radius = 2.2f / MathF.Sqrt(1.004f - random.Unit()) * width / 1024;
            AddCrater(heights, width, column, row, radius);
        }
        return NormalMaps.Of(heights, width, 82f / width, index => (byte)Math.Clamp(127.5f + heights[index] * 127, 0, 255));
    }

    /// <summary>Fills a row of the tile with rocks.</summary>
    /// <param name="columns">The horizontal position of each column, from 0 to 1.</param>
    [MethodImpl(Optimized)]
    static void AddRocks(float[] heights, float[] columns, int y)
    {
        var width = columns.Length;
        for (var x = 0; x < width; x += Vector<float>.Count)
        {
            var u = new Vector<float>(columns, x);
            var v = columns[y];
            // Blends four patterns of rock into each other, so that the opposite edges of the tile match.
            var sum = Vector<float>.Zero;
            var weights = Vector<float>.Zero;
            for (var pattern = 0; pattern < 4; pattern++)
            {
                var column = pattern % 2;
                var row = pattern / 2;
                var weight = (column == 0 ? one - u : u) * (row == 0 ? 1 - v : v);
                var position = new Points((u - one * column) * 14, one * (v - row) * 14, one * 3.3f);
                sum += (first.Ridges(position, 6) - one * 0.5f + first.Fractal(position * 2.3f, 6, 0.6f) * 0.25f) * weight;
                weights += weight * weight;
            }
            (sum / Vector.SquareRoot(weights)).CopyTo(heights, y * width + x);
        }
    }

    static void AddCrater(float[] heights, int width, int column, int row, float radius)
    {
        const float RimEnd = 1.7f;
        var reach = (int)(radius * RimEnd);
        for (var y = -reach; y <= reach; y++)
        {
            for (var x = -reach; x <= reach; x++)
            {
                var distance = MathF.Sqrt(x * x + y * y) / radius;
                if (distance >= RimEnd) continue;

                var isInside = distance < 1;
                var shape = isInside ? distance * distance * distance * 1.4f - 1 : (RimEnd - distance) * 0.57f;
                var index = (row + y + width) % width * width + (column + x + width) % width;
                heights[index] += shape * radius * 36 / width;
            }
        }
    }
}
