using System.Numerics;
using static Verdanova.Game.WideMath;

namespace Verdanova.Game;

// Paints everything on land: rock, sand, plants, snow, and buildings.
sealed partial class VistaPainter
{
    static readonly Vector3 lamplight = new(1.6f, 1.05f, 0.5f);

    Vector3Wide Ground(Vector3Wide direction, Lanes depth)
    {
        var finest = MathF.Max(0.05f, Min(depth) / lens);
        var seen = direction * depth + new Vector3(0, Eye, 0);
        var (x, z) = (seen.X, seen.Z);
        var ground = valley.Height(x, z, finest);
        var built = SmoothStep(0.05f, 0.3f, valley.Town.Height(x, z));
        // Walls are vertical, so the direction that they face only shows when heights are compared over a longer distance.
        var step = MathF.Max(finest, Vector.GreaterThanAny(built, Lanes.Zero) ? 0.5f + Min(depth) * 0.003f : 0);
        // The viewer sees the near side of a ridge, but the far side may be in the sun. Therefore, the slope is measured a little
        // in front of the point. For distant ridges, it is measured farther in front, because their distance is less accurate.
        var near = z - (1 - built) * (step + Vector.Max(Lanes.Zero, depth - 1000) * LandStep);
        var normal = new Vector3Wide(
            valley.Height(x - step, z, finest) - valley.Height(x + step, z, finest), new(step * 2),
            valley.Height(x, near - step, finest) - valley.Height(x, near + step, finest)).Unit;

        var patches = valley.Noise.Fractal(Valley.At(x, z, 90, 11), 5);
        var fine = Grain(x, z, finest);
        var steep = 1 - normal.Y;
        var color = Soil(seen, ground, steep, patches, fine);
        color = Vector3Wide.Mix(color, Plants(x, z, ground, steep, patches, fine, out var green), green);
        var trees = valley.Trees(x, z, valley.GetGroundHeight(x, z, finest), finest);
        var glass = valley.Town.GetDomeMask(x, z);
        trees = Vector.Max(trees, (ground - seen.Y) * glass); // trees under a dome are also seen from the side
        color = Vector3Wide.Mix(color, Leaves(seen, ground, trees, patches), SmoothStep(0.1f, 0.4f, trees));
        if (scenery.Town > 0)
            color *= Tracks(x, z, finest);
        var lamps = valley.Town.Lamplight(x, z);
        if (scenery.Snow > 0)
            color = Vector3Wide.Mix(color, new Vector3(0.80f, 0.84f, 0.90f), SmoothStep(0.62f, 0.3f, steep + patches * 0.15f) * SmoothStep(1, 0.95f, lamps) * scenery.Snow);
        color = Vector3Wide.Mix(color, Walls(seen, steep, finest, out var gloss), built);

        var sun = Clamp01(Vector3Wide.Dot(normal, scenery.ToSun));
        if (Vector.GreaterThanAny(sun, Lanes.Zero))
            sun *= Open(seen with { Y = Vector.Max(ground, seen.Y) }, finest);
        var light = (Vector3Wide)scenery.Sunlight * sun + (Vector3Wide)scenery.Zenith * (normal.Y * 0.8f + 0.8f) + (scenery.Horizon * 0.25f + new Vector3(0.015f));
        light += (Vector3Wide)lamplight * (lamps * scenery.Lamps * (normal.Y * 0.5f + 0.3f)) + Reflected;
        color *= light;
        if (Vector.GreaterThanAny(built, Lanes.Zero))
        {
            var look = direction.Unit;
            var mirrored = look - normal * (Vector3Wide.Dot(look, normal) * 2);
            color = Vector3Wide.Mix(color, Air(mirrored with { Y = Vector.Abs(mirrored.Y) }), gloss * built);
        }
        return AddHaze(color, direction.Unit, depth * direction.Length);
    }

    Vector3Wide Soil(Vector3Wide seen, Lanes ground, Lanes steep, Lanes patches, Lanes fine)
    {
        var layers = valley.Noise.At(new(seen.X * 0.0011f, ground * 0.024f + patches * 0.35f, seen.Z * 0.0011f));
        var dust = Clamp01(valley.Noise.Fractal(Valley.At(seen.X, seen.Z, 420, 14), 4) * 1.1f + 0.35f);
        var sand = Vector3Wide.Mix(scenery.Sand, Vector3.Lerp(scenery.Sand, scenery.Rock, 0.75f), dust) * (1 + patches * 0.35f + fine * 0.25f);
        var rock = (Vector3Wide)Vector3.Lerp(scenery.Rock, new(0.085f, 0.085f, 0.06f), scenery.Green * 0.7f) * (1 + layers * 0.5f + fine * 0.3f);
        return Vector3Wide.Mix(sand, rock, SmoothStep(0.08f, 0.32f, steep + patches * 0.08f));
    }

    /// <summary>
    /// Returns the color of the plants, and how much of the ground they cover. They grow first where the ground is low and level.
    /// </summary>
    Vector3Wide Plants(Lanes x, Lanes z, Lanes ground, Lanes steep, Lanes patches, Lanes fine, out Lanes cover)
    {
        var above = ground - scenery.Sea;
        var likes = patches * 0.8f + 0.35f - above * 0.0012f;
        cover = scenery.Green > 0
            ? SmoothStep(0.62f - scenery.Green * 1.3f, 0.95f - scenery.Green * 1.2f, likes) * SmoothStep(0.6f, 2.5f, above) * SmoothStep(0.35f, 0.15f, steep)
            : Lanes.Zero;
        var dry = Clamp01(valley.Noise.Fractal(Valley.At(x, z, 37, 13), 4) * 0.9f + 0.45f);
        var grass = Vector3Wide.Mix(new Vector3(0.065f, 0.095f, 0.022f), new Vector3(0.17f, 0.16f, 0.05f), dry) * (1 + fine * 0.45f);
        if (scenery.Green < 0.6f) return grass;
        var flower = CellularNoise.FindNearest(x * 1.1f, z * 0.55f);
        var flowers = Vector3Wide.Mix(new Vector3(0.55f, 0.50f, 0.42f), new Vector3(0.40f, 0.16f, 0.45f), SmoothStep(0.45f, 0.55f, flower.Chance));
        return Vector3Wide.Mix(grass, flowers, SmoothStep(0.045f, 0.015f, flower.Nearest) * SmoothStep(0.05f, 0.35f, patches) * 0.8f);
    }

    /// <summary>Returns the color of the trees. Lower parts are darker, because the treetops block the light.</summary>
    Vector3Wide Leaves(Vector3Wide seen, Lanes top, Lanes height, Lanes patches)
    {
        var light = Clamp01(1 - (top - seen.Y) / Vector.Max(height, Lanes.One));
        var leaves = valley.Noise.Fractal(new(seen.X * 0.6f, seen.Y * 0.8f, seen.Z * 0.6f), 2, 0.8f);
        return Vector3Wide.Mix(new Vector3(0.030f, 0.058f, 0.016f), new Vector3(0.075f, 0.092f, 0.022f), Clamp01(patches + 0.5f))
            * ((1 + leaves * 0.9f) * (light * 0.75f + 0.25f));
    }

    /// <summary>
    /// Returns the brightness of the road to the town: two dark wheel tracks, with dust beside them. 1 elsewhere.
    /// </summary>
    static Lanes Tracks(Lanes x, Lanes z, float finest)
    {
        var road = Town.GetRoadDistance(x, z);
        var tracks = SmoothStep(0.5f, 0.25f, Vector.Abs(road - 1.1f)) * SmoothStep(0.9f, 0.3f, new Lanes(finest)) + SmoothStep(2.6f, 1.6f, road) * 0.35f;
        return 1 - Clamp01(tracks) * 0.42f;
    }

    /// <summary>
    /// Returns the color of the buildings. They are white, with a row of windows on each floor and a garden on the roof. High
    /// floors are all glass. The mast has colored rings.
    /// </summary>
    static Vector3Wide Walls(Vector3Wide seen, Lanes steep, float finest, out Lanes gloss)
    {
        var plates = SmoothStep(0.01f, 0.1f, Town.Panels(seen.X, seen.Z));
        var mast = Town.Mast(seen.X, seen.Z);
        var height = seen.Y - Town.Ground;
        var floors = FromWhole(height * (1 / 3.6f));
        var wall = SmoothStep(0.5f, 0.8f, steep) * SmoothStep(1, 2, height) * SmoothStep(1.6f, 0.8f, new Lanes(finest));
        var glass = Vector.Max(SmoothStep(0.2f, 0.28f, floors) * 0.6f, SmoothStep(0.06f, 0.12f, floors) * SmoothStep(14, 20, height)) * wall * (1 - mast);
        gloss = Vector.Max(glass * 0.6f, plates * 0.2f);
        var color = Vector3Wide.Mix(new Vector3(0.68f, 0.66f, 0.62f), new Vector3(0.04f, 0.07f, 0.10f), glass);
        color = Vector3Wide.Mix(color, new Vector3(0.08f, 0.11f, 0.035f), SmoothStep(0.3f, 0.1f, steep) * SmoothStep(5, 6, height));
        var rings = Vector3Wide.Mix(new Vector3(0.7f), new Vector3(0.55f, 0.06f, 0.03f), SmoothStep(0.24f, 0.26f, FromWhole(height * (1 / 14f))));
        var cells = Vector3Wide.Mix(new Vector3(0.02f, 0.024f, 0.04f), new Vector3(0.45f), SmoothStep(0.05f, 0.02f, FromWhole(seen.X * (1 / 5f))));
        return Vector3Wide.Mix(Vector3Wide.Mix(color, rings, mast), cells, plates);
    }

    /// <summary>Returns noise whose patches are as small as can be seen, whatever the distance.</summary>
    Lanes Grain(Lanes x, Lanes z, float finest)
    {
        var level = MathF.Max(-1, MathF.Log2(finest * 3));
        var whole = MathF.Floor(level);
        return Mix(At(whole), At(whole + 1), new(level - whole));

        Lanes At(float level) => valley.Noise.Fractal(Valley.At(x, z, MathF.Pow(2, level), 12 + level), 3, 0.7f);
    }

    /// <summary>Returns how much of the sun can be seen from a position, from 0 to 1.</summary>
    Lanes Open(Vector3Wide position, float finest)
    {
        var open = Lanes.One;
        // Trees are thin, so only the steps close to the position are short enough to find them.
        for (var reach = MathF.Max(1.2f, finest * 3); reach < 7000 && Vector.GreaterThanAny(open, Lanes.Zero); reach *= reach < 24 ? 1.24f : 1.5f)
        {
            var at = position + scenery.ToSun * reach;
            open = Vector.Min(open, (at.Y - valley.Height(at.X, at.Z, MathF.Max(reach / 4, finest))) * (14 / reach) + 0.5f);
        }
        return Clamp01(open);
    }
}
