using System.Numerics;
using static Verdanova.Game.WideMath;

namespace Verdanova.Game;

// Paints everything on land: rock, sand, plants, snow, and buildings.
sealed partial class VistaPainter
{
    static readonly Vector3 lamplight = new(1.6f, 1.05f, 0.5f);

    Vector3Wide GetGroundColor(Vector3Wide direction, Lanes depth)
    {
        var finest = MathF.Max(0.05f, Min(depth) / lens);
        var position = direction * depth + new Vector3(0, Eye, 0);
        var x = position.X;
        var z = position.Z;
        var height = valley.GetHeight(x, z, finest);
        var building = SmoothStep(0.05f, 0.3f, valley.Town.GetHeight(x, z));
        var hasBuildings = Vector.GreaterThanAny(building, Lanes.Zero);
        var normal = GetNormal(x, z, depth, finest, building, hasBuildings);

        var patches = valley.Noise.Fractal(Valley.ToNoisePoint(x, z, 90, 11), 5);
        var grain = GetGrain(x, z, finest);
        var steepness = 1 - normal.Y;
        var color = GetSoilColor(position, height, steepness, patches, grain);
        color = Vector3Wide.Mix(color, GetPlantColor(x, z, height, steepness, patches, grain, out var plantCover), plantCover);

        var trees = valley.GetTreeHeight(x, z, valley.GetGroundHeight(x, z, finest), finest);
        // Trees under a dome are also seen from the side.
        trees = Vector.Max(trees, (height - position.Y) * valley.Town.GetDomeMask(x, z));
        color = Vector3Wide.Mix(color, GetTreeColor(position, height, trees, patches), SmoothStep(0.1f, 0.4f, trees));

        if (scenery.Town > 0)
            color *= GetTrackShade(x, z, finest);
        var lamps = valley.Town.GetLamplight(x, z);
        if (scenery.Snow > 0)
        {
            var snowCover = SmoothStep(0.62f, 0.3f, steepness + patches * 0.15f) * SmoothStep(1, 0.95f, lamps) * scenery.Snow;
            color = Vector3Wide.Mix(color, new Vector3(0.80f, 0.84f, 0.90f), snowCover);
        }
        color = Vector3Wide.Mix(color, GetBuildingColor(position, steepness, finest, out var gloss), building);

        color *= GetLight(position, height, normal, lamps, finest);
        if (hasBuildings)
        {
            var lookDirection = direction.Unit;
            var mirrored = lookDirection - normal * (Vector3Wide.Dot(lookDirection, normal) * 2);
            color = Vector3Wide.Mix(color, GetAirColor(mirrored with { Y = Vector.Abs(mirrored.Y) }), gloss * building);
        }
        return AddHaze(color, direction.Unit, depth * direction.Length);
    }

    /// <summary>Returns the direction that the ground or a building faces.</summary>
    Vector3Wide GetNormal(Lanes x, Lanes z, Lanes depth, float finest, Lanes building, bool hasBuildings)
    {
        // Walls are vertical, so the direction that they face only shows when heights are compared over a longer distance.
        var step = MathF.Max(finest, hasBuildings ? 0.5f + Min(depth) * 0.003f : 0);
        // The viewer sees the near side of a ridge, but the far side may be in the sun. Therefore, the slope is measured a little
        // in front of the point. For distant ridges, it is measured farther in front, because their distance is less accurate.
        var nearZ = z - (1 - building) * (step + Vector.Max(Lanes.Zero, depth - 1000) * LandStep);
        var slopeX = valley.GetHeight(x - step, z, finest) - valley.GetHeight(x + step, z, finest);
        var slopeZ = valley.GetHeight(x, nearZ - step, finest) - valley.GetHeight(x, nearZ + step, finest);
        return new Vector3Wide(slopeX, new(step * 2), slopeZ).Unit;
    }

    /// <summary>Returns the light that falls on a surface: that of the sun, the sky, and the lamps.</summary>
    Vector3Wide GetLight(Vector3Wide position, Lanes height, Vector3Wide normal, Lanes lamps, float finest)
    {
        var sun = Clamp01(Vector3Wide.Dot(normal, scenery.ToSun));
        if (Vector.GreaterThanAny(sun, Lanes.Zero))
            sun *= GetSunVisibility(position with { Y = Vector.Max(height, position.Y) }, finest);
        var sunlight = (Vector3Wide)scenery.Sunlight * sun;
        var skylight = (Vector3Wide)scenery.Zenith * (normal.Y * 0.8f + 0.8f);
        var light = sunlight + skylight + (scenery.Horizon * 0.25f + new Vector3(0.015f));
        light += (Vector3Wide)lamplight * (lamps * scenery.Lamps * (normal.Y * 0.5f + 0.3f)) + Reflected;
        return light;
    }

    Vector3Wide GetSoilColor(Vector3Wide position, Lanes height, Lanes steepness, Lanes patches, Lanes grain)
    {
        var layers = valley.Noise.At(new(position.X * 0.0011f, height * 0.024f + patches * 0.35f, position.Z * 0.0011f));
        var dust = Clamp01(valley.Noise.Fractal(Valley.ToNoisePoint(position.X, position.Z, 420, 14), 4) * 1.1f + 0.35f);
        var darkSand = Vector3.Lerp(scenery.Sand, scenery.Rock, 0.75f);
        var sand = Vector3Wide.Mix(scenery.Sand, darkSand, dust) * (1 + patches * 0.35f + grain * 0.25f);
        var mossyRock = Vector3.Lerp(scenery.Rock, new(0.085f, 0.085f, 0.06f), scenery.Green * 0.7f);
        var rock = (Vector3Wide)mossyRock * (1 + layers * 0.5f + grain * 0.3f);
        return Vector3Wide.Mix(sand, rock, SmoothStep(0.08f, 0.32f, steepness + patches * 0.08f));
    }

    /// <summary>
    /// Returns the color of the plants, and how much of the ground they cover. They grow first where the ground is low and level.
    /// </summary>
    Vector3Wide GetPlantColor(Lanes x, Lanes z, Lanes height, Lanes steepness, Lanes patches, Lanes grain, out Lanes cover)
    {
        cover = GetPlantCover(height - scenery.Sea, steepness, patches);
        var dryness = Clamp01(valley.Noise.Fractal(Valley.ToNoisePoint(x, z, 37, 13), 4) * 0.9f + 0.45f);
        var grass = Vector3Wide.Mix(new Vector3(0.065f, 0.095f, 0.022f), new Vector3(0.17f, 0.16f, 0.05f), dryness)
            * (1 + grain * 0.45f);
        if (scenery.Green < 0.6f) return grass;

        var flower = CellularNoise.FindNearest(x * 1.1f, z * 0.55f);
        var isPurple = SmoothStep(0.45f, 0.55f, flower.Chance);
        var flowerColor = Vector3Wide.Mix(new Vector3(0.55f, 0.50f, 0.42f), new Vector3(0.40f, 0.16f, 0.45f), isPurple);
        var flowerCover = SmoothStep(0.045f, 0.015f, flower.Nearest) * SmoothStep(0.05f, 0.35f, patches) * 0.8f;
        return Vector3Wide.Mix(grass, flowerColor, flowerCover);
    }

    Lanes GetPlantCover(Lanes heightAboveSea, Lanes steepness, Lanes patches)
    {
        if (scenery.Green <= 0) return Lanes.Zero;

        var fertility = patches * 0.8f + 0.35f - heightAboveSea * 0.0012f;
        return SmoothStep(0.62f - scenery.Green * 1.3f, 0.95f - scenery.Green * 1.2f, fertility)
            * SmoothStep(0.6f, 2.5f, heightAboveSea) * SmoothStep(0.35f, 0.15f, steepness);
    }

    /// <summary>Returns the color of the trees. Lower parts are darker, because the treetops block the light.</summary>
    Vector3Wide GetTreeColor(Vector3Wide position, Lanes treetop, Lanes treeHeight, Lanes patches)
    {
        var light = Clamp01(1 - (treetop - position.Y) / Vector.Max(treeHeight, Lanes.One));
        var leaves = valley.Noise.Fractal(new(position.X * 0.6f, position.Y * 0.8f, position.Z * 0.6f), 2, 0.8f);
        var color = Vector3Wide.Mix(new Vector3(0.030f, 0.058f, 0.016f), new Vector3(0.075f, 0.092f, 0.022f),
            Clamp01(patches + 0.5f));
        return color * ((1 + leaves * 0.9f) * (light * 0.75f + 0.25f));
    }

    /// <summary>
    /// Returns the brightness of the road to the town: two dark wheel tracks, with dust beside them. 1 elsewhere.
    /// </summary>
    static Lanes GetTrackShade(Lanes x, Lanes z, float finest)
    {
        var distance = Town.GetRoadDistance(x, z);
        var wheelTracks = SmoothStep(0.5f, 0.25f, Vector.Abs(distance - 1.1f)) * SmoothStep(0.9f, 0.3f, new Lanes(finest));
        var dust = SmoothStep(2.6f, 1.6f, distance) * 0.35f;
        return 1 - Clamp01(wheelTracks + dust) * 0.42f;
    }

    /// <summary>
    /// Returns the color of the buildings. They are white, with a row of windows on each floor and a garden on the roof. High
    /// floors are all glass. The mast has colored rings.
    /// </summary>
    static Vector3Wide GetBuildingColor(Vector3Wide position, Lanes steepness, float finest, out Lanes gloss)
    {
        var solarPanel = SmoothStep(0.01f, 0.1f, Town.GetPanelMask(position.X, position.Z));
        var mast = Town.GetMastMask(position.X, position.Z);
        var height = position.Y - Town.Ground;

        var fromFloor = FromWhole(height * (1 / 3.6f));
        var wall = SmoothStep(0.5f, 0.8f, steepness) * SmoothStep(1, 2, height) * SmoothStep(1.6f, 0.8f, new Lanes(finest));
        var windows = SmoothStep(0.2f, 0.28f, fromFloor) * 0.6f;
        var glassFloors = SmoothStep(0.06f, 0.12f, fromFloor) * SmoothStep(14, 20, height);
        var glass = Vector.Max(windows, glassFloors) * wall * (1 - mast);
        gloss = Vector.Max(glass * 0.6f, solarPanel * 0.2f);

        var color = Vector3Wide.Mix(new Vector3(0.68f, 0.66f, 0.62f), new Vector3(0.04f, 0.07f, 0.10f), glass);
        var garden = SmoothStep(0.3f, 0.1f, steepness) * SmoothStep(5, 6, height);
        color = Vector3Wide.Mix(color, new Vector3(0.08f, 0.11f, 0.035f), garden);

        var ring = SmoothStep(0.24f, 0.26f, FromWhole(height * (1 / 14f)));
        var mastColor = Vector3Wide.Mix(new Vector3(0.7f), new Vector3(0.55f, 0.06f, 0.03f), ring);
        var panelFrame = SmoothStep(0.05f, 0.02f, FromWhole(position.X * (1 / 5f)));
        var panelColor = Vector3Wide.Mix(new Vector3(0.02f, 0.024f, 0.04f), new Vector3(0.45f), panelFrame);
        return Vector3Wide.Mix(Vector3Wide.Mix(color, mastColor, mast), panelColor, solarPanel);
    }

    /// <summary>Returns noise whose patches are as small as can be seen, whatever the distance.</summary>
    Lanes GetGrain(Lanes x, Lanes z, float finest)
    {
        var level = MathF.Max(-1, MathF.Log2(finest * 3));
        var lowerLevel = MathF.Floor(level);
        return Mix(GetNoise(lowerLevel), GetNoise(lowerLevel + 1), new(level - lowerLevel));

        Lanes GetNoise(float level) => valley.Noise.Fractal(Valley.ToNoisePoint(x, z, MathF.Pow(2, level), 12 + level), 3, 0.7f);
    }

    /// <summary>Returns how much of the sun can be seen from a position, from 0 to 1.</summary>
    Lanes GetSunVisibility(Vector3Wide position, float finest)
    {
        var visibility = Lanes.One;
        var distance = MathF.Max(1.2f, finest * 3);
        while (distance < 7000 && Vector.GreaterThanAny(visibility, Lanes.Zero))
        {
            var point = position + scenery.ToSun * distance;
            var heightAboveGround = point.Y - valley.GetHeight(point.X, point.Z, MathF.Max(distance / 4, finest));
            visibility = Vector.Min(visibility, heightAboveGround * (14 / distance) + 0.5f);
            // Trees are thin, so only the steps close to the position are short enough to find them.
            distance *= distance < 24 ? 1.24f : 1.5f;
        }
        return Clamp01(visibility);
    }
}
