using System.Numerics;
using static Verdanova.Game.WideMath;

namespace Verdanova.Game;

// Paints everything on land: rock, sand, plants, snow, and buildings.
sealed partial class VistaPainter
{
    static readonly Vector3 lamplight = new(1.6f, 1.05f, 0.5f);
    static readonly Vector3 moss = new(0.085f, 0.085f, 0.06f), snow = new(0.80f, 0.84f, 0.90f);
    static readonly Vector3 freshGrass = new(0.065f, 0.095f, 0.022f), dryGrass = new(0.17f, 0.16f, 0.05f);
    static readonly Vector3 whiteFlower = new(0.55f, 0.50f, 0.42f), purpleFlower = new(0.40f, 0.16f, 0.45f);
    static readonly Vector3 darkLeaves = new(0.030f, 0.058f, 0.016f), lightLeaves = new(0.075f, 0.092f, 0.022f);
    static readonly Vector3 whiteWall = new(0.68f, 0.66f, 0.62f), window = new(0.04f, 0.07f, 0.10f);
    static readonly Vector3 roofGarden = new(0.08f, 0.11f, 0.035f);

    /// <summary>Returns the color of the land that is seen in a direction, in its light and behind the haze.</summary>
    Vector3Wide GetLandColor(Vector3Wide direction, Lanes depth)
    {
        var minDetail = GetPixelSize(depth);
        var position = direction * depth + new Vector3(0, EyeHeight, 0);
        var x = position.X;
        var z = position.Z;
        var height = valley.GetHeight(x, z, minDetail);
        var building = SmoothStep(0.05f, 0.3f, valley.Town.GetHeight(x, z));
        var hasBuildings = Vector.GreaterThanAny(building, Lanes.Zero);
        var normal = GetNormal(x, z, depth, minDetail, building, hasBuildings);
        var steepness = 1 - normal.Y;
        var lamps = valley.Town.GetLamplight(x, z);

        var (buildingColor, gloss) = GetBuildingColor(position, steepness, minDetail);
        var color = Vector3Wide.Mix(GetGroundColor(position, height, steepness, lamps, minDetail), buildingColor, building);
        color *= GetLight(position, height, normal, lamps, minDetail);
        if (hasBuildings)
            color = Vector3Wide.Mix(color, GetReflectedSky(direction.Unit, normal), gloss * building);
        return AddHaze(color, direction.Unit, depth * direction.Length);
    }

    /// <summary>Returns the direction that the ground or a building faces.</summary>
    Vector3Wide GetNormal(Lanes x, Lanes z, Lanes depth, float minDetail, Lanes building, bool hasBuildings)
    {
        // Walls are vertical, so the direction that they face only shows when heights are compared over a longer distance.
        var step = MathF.Max(minDetail, hasBuildings ? 0.5f + Min(depth) * 0.003f : 0);
        // The viewer sees the near side of a ridge, but the far side may be in the sun. Therefore, the slope is measured a little
        // in front of the point. For distant ridges, it is measured farther in front, because their distance is less accurate.
        var nearZ = z - (1 - building) * (step + Vector.Max(Lanes.Zero, depth - 1000) * LandStep);
        var slopeX = valley.GetHeight(x - step, z, minDetail) - valley.GetHeight(x + step, z, minDetail);
        var slopeZ = valley.GetHeight(x, nearZ - step, minDetail) - valley.GetHeight(x, nearZ + step, minDetail);
        return new Vector3Wide(slopeX, new(step * 2), slopeZ).Unit;
    }

    /// <summary>Returns the light that falls on a surface: that of the sun, the sky, and the lamps.</summary>
    Vector3Wide GetLight(Vector3Wide position, Lanes height, Vector3Wide normal, Lanes lamps, float minDetail)
    {
        var sun = Clamp01(Vector3Wide.Dot(normal, scenery.ToSun));
        if (Vector.GreaterThanAny(sun, Lanes.Zero))
            sun *= GetSunVisibility(position with { Y = Vector.Max(height, position.Y) }, minDetail);

        // The more a surface faces up, the more light it gets from the zenith and the lamps.
        var sunlight = scenery.Sunlight * sun;
        var lightFromZenith = scenery.Zenith * (normal.Y * 0.8f + 0.8f);
        var lightFromHorizon = scenery.Horizon * 0.25f + new Vector3(0.015f);
        var lightFromLamps = lamplight * (lamps * scenery.Lamps * (normal.Y * 0.5f + 0.3f));
        var light = sunlight + lightFromZenith + lightFromHorizon;
        light += lightFromLamps + Reflected;
        return light;
    }

    /// <summary>Returns the color of the ground, with the plants and the snow on it.</summary>
    Vector3Wide GetGroundColor(Vector3Wide position, Lanes height, Lanes steepness, Lanes lamps, float minDetail)
    {
        var x = position.X;
        var z = position.Z;
        var patches = valley.GetNoise(x, z, size: 90, layer: 11, octaves: 5);
        var grain = GetGrain(x, z, minDetail);
        var color = GetSoilColor(position, height, steepness, patches, grain);

        var plantCover = GetPlantCover(height - scenery.Sea, steepness, patches);
        color = Vector3Wide.Mix(color, GetPlantColor(x, z, patches, grain), plantCover);

        var trees = valley.GetTreeHeight(x, z, valley.GetGroundHeight(x, z, minDetail), minDetail);
        // Trees under a dome are also seen from the side.
        trees = Vector.Max(trees, (height - position.Y) * valley.Town.GetDomeMask(x, z));
        var treeCover = SmoothStep(0.1f, 0.4f, trees);
        color = Vector3Wide.Mix(color, GetTreeColor(position, height, trees, patches), treeCover);

        if (scenery.Town > 0)
            color *= GetTrackShade(x, z, minDetail);

        if (scenery.Snow > 0)
        {
            var isLevel = SmoothStep(0.62f, 0.3f, steepness + patches * 0.15f);
            var isOutsideDomes = SmoothStep(1, 0.95f, lamps);
            color = Vector3Wide.Mix(color, snow, isLevel * isOutsideDomes * scenery.Snow);
        }
        return color;
    }

    /// <summary>Returns the color of the bare ground: sand, and rock where it is steep.</summary>
    Vector3Wide GetSoilColor(Vector3Wide position, Lanes height, Lanes steepness, Lanes patches, Lanes grain)
    {
        var darkness = Clamp01(valley.GetNoise(position.X, position.Z, size: 420, layer: 14, octaves: 4) * 1.1f + 0.35f);
        var darkSand = Vector3.Lerp(scenery.Sand, scenery.Rock, 0.75f);
        var sand = Vector3Wide.Mix(scenery.Sand, darkSand, darkness) * (1 + patches * 0.35f + grain * 0.25f);

        // Rock consists of layers, which are much wider than they are high.
        var layers = valley.Noise.At(new(position.X * 0.0011f, height * 0.024f + patches * 0.35f, position.Z * 0.0011f));
        var mossyRock = Vector3.Lerp(scenery.Rock, moss, scenery.Green * 0.7f);
        var rock = mossyRock * (1 + layers * 0.5f + grain * 0.3f);

        var rockCover = SmoothStep(0.08f, 0.32f, steepness + patches * 0.08f);
        return Vector3Wide.Mix(sand, rock, rockCover);
    }

    /// <summary>
    /// Returns how much of the ground is covered with plants, from 0 to 1. They grow first where the ground is low and level.
    /// </summary>
    Lanes GetPlantCover(Lanes heightAboveSea, Lanes steepness, Lanes patches)
    {
        if (scenery.Green <= 0) return Lanes.Zero;

        // The greener the world, the less fertile the ground has to be.
        var fertility = patches * 0.8f + 0.35f - heightAboveSea * 0.0012f;
        var fertilityOfFirstPlants = 0.62f - scenery.Green * 1.3f;
        var fertilityOfFullCover = 0.95f - scenery.Green * 1.2f;

        var isFertile = SmoothStep(fertilityOfFirstPlants, fertilityOfFullCover, fertility);
        var isAboveBeach = SmoothStep(0.6f, 2.5f, heightAboveSea);
        var isLevel = SmoothStep(0.35f, 0.15f, steepness);
        return isFertile * isAboveBeach * isLevel;
    }

    /// <summary>Returns the color of the grass. On a green world, flowers grow in it.</summary>
    Vector3Wide GetPlantColor(Lanes x, Lanes z, Lanes patches, Lanes grain)
    {
        var dryness = Clamp01(valley.GetNoise(x, z, size: 37, layer: 13, octaves: 4) * 0.9f + 0.45f);
        var grass = Vector3Wide.Mix(freshGrass, dryGrass, dryness) * (1 + grain * 0.45f);
        if (scenery.Green < 0.6f) return grass;

        var flower = CellularNoise.FindNearest(x * 1.1f, z * 0.55f);
        var isPurple = SmoothStep(0.45f, 0.55f, flower.Chance);
        var flowerColor = Vector3Wide.Mix(whiteFlower, purpleFlower, isPurple);
        var isFlower = SmoothStep(0.045f, 0.015f, flower.Nearest);
        var isMeadow = SmoothStep(0.05f, 0.35f, patches);
        return Vector3Wide.Mix(grass, flowerColor, isFlower * isMeadow * 0.8f);
    }

    /// <summary>Returns the color of the trees. Lower parts are darker, because the treetops block the light.</summary>
    Vector3Wide GetTreeColor(Vector3Wide position, Lanes treetop, Lanes treeHeight, Lanes patches)
    {
        var light = Clamp01(1 - (treetop - position.Y) / Vector.Max(treeHeight, Lanes.One));
        var leaves = valley.Noise.Fractal(new(position.X * 0.6f, position.Y * 0.8f, position.Z * 0.6f), 2, roughness: 0.8f);
        var color = Vector3Wide.Mix(darkLeaves, lightLeaves, Clamp01(patches + 0.5f));
        return color * ((1 + leaves * 0.9f) * (light * 0.75f + 0.25f));
    }

    /// <summary>
    /// Returns the brightness of the road to the town: two dark wheel tracks, with dust beside them. 1 elsewhere.
    /// </summary>
    static Lanes GetTrackShade(Lanes x, Lanes z, float minDetail)
    {
        const float TrackDistance = 1.1f; // between a wheel track and the middle of the road
        var distance = Town.GetRoadDistance(x, z);
        var isVisible = SmoothStep(0.9f, 0.3f, new Lanes(minDetail));
        var wheelTracks = SmoothStep(0.5f, 0.25f, Vector.Abs(distance - TrackDistance)) * isVisible;
        var dust = SmoothStep(2.6f, 1.6f, distance) * 0.35f;
        return 1 - Clamp01(wheelTracks + dust) * 0.42f;
    }

    /// <summary>
    /// Returns the color of the buildings, and how much they reflect, from 0 to 1. They are white, with a row of windows on each
    /// floor and a garden on the roof. High floors are all glass. The mast has colored rings.
    /// </summary>
    static (Vector3Wide Color, Lanes Gloss) GetBuildingColor(Vector3Wide position, Lanes steepness, float minDetail)
    {
        const float FloorHeight = 3.6f;
        var height = position.Y - Town.Ground;
        var mast = Town.GetMastMask(position.X, position.Z);
        var solarPanel = SmoothStep(0.01f, 0.1f, Town.GetPanelMask(position.X, position.Z));

        var distanceFromFloor = DistanceToWhole(height * (1 / FloorHeight));
        var windows = SmoothStep(0.2f, 0.28f, distanceFromFloor) * 0.6f;
        var glassFloors = SmoothStep(0.06f, 0.12f, distanceFromFloor) * SmoothStep(14, 20, height);
        var isVisible = SmoothStep(1.6f, 0.8f, new Lanes(minDetail));
        var wall = SmoothStep(0.5f, 0.8f, steepness) * SmoothStep(1, 2, height) * isVisible;
        var glass = Vector.Max(windows, glassFloors) * wall * (1 - mast);
        var garden = SmoothStep(0.3f, 0.1f, steepness) * SmoothStep(5, 6, height);

        var color = Vector3Wide.Mix(whiteWall, window, glass);
        color = Vector3Wide.Mix(color, roofGarden, garden);
        color = Vector3Wide.Mix(color, GetMastColor(height), mast);
        color = Vector3Wide.Mix(color, GetSolarPanelColor(position.X), solarPanel);
        var gloss = Vector.Max(glass * 0.6f, solarPanel * 0.2f);
        return (color, gloss);
    }

    /// <summary>Returns the color of the mast, which is gray with red rings.</summary>
    static Vector3Wide GetMastColor(Lanes height)
    {
        const float RingSpacing = 14;
        var ring = SmoothStep(0.24f, 0.26f, DistanceToWhole(height * (1 / RingSpacing)));
        return Vector3Wide.Mix(new Vector3(0.7f), new Vector3(0.55f, 0.06f, 0.03f), ring);
    }

    /// <summary>Returns the color of the solar panels, which are dark blue with light frames.</summary>
    static Vector3Wide GetSolarPanelColor(Lanes x)
    {
        const float PanelWidth = 5;
        var frame = SmoothStep(0.05f, 0.02f, DistanceToWhole(x * (1 / PanelWidth)));
        return Vector3Wide.Mix(new Vector3(0.02f, 0.024f, 0.04f), new Vector3(0.45f), frame);
    }

    /// <summary>Returns noise whose patches are as small as can be seen, whatever the distance.</summary>
    Lanes GetGrain(Lanes x, Lanes z, float minDetail)
    {
        // The patches of each level are twice as large as those of the level before. Two levels are blended, so that there is no
        // visible border where the level changes.
        var level = MathF.Max(-1, MathF.Log2(minDetail * 3));
        var lowerLevel = MathF.Floor(level);
        return Mix(GetNoise(lowerLevel), GetNoise(lowerLevel + 1), new(level - lowerLevel));

        Lanes GetNoise(float level) =>
            valley.GetNoise(x, z, size: MathF.Pow(2, level), layer: 12 + level, octaves: 3, roughness: 0.7f);
    }

    /// <summary>Returns how much of the sun can be seen from a position, from 0 to 1.</summary>
    Lanes GetSunVisibility(Vector3Wide position, float minDetail)
    {
        // Moves toward the sun, and measures how far the line of sight is above the ground. The farther away the ground is, the
        // softer its shadow.
        var visibility = Lanes.One;
        var distance = MathF.Max(1.2f, minDetail * 3);
        while (distance < 7000 && Vector.GreaterThanAny(visibility, Lanes.Zero))
        {
            var point = position + scenery.ToSun * distance;
            var heightAboveGround = point.Y - valley.GetHeight(point.X, point.Z, MathF.Max(distance / 4, minDetail));
            visibility = Vector.Min(visibility, heightAboveGround * (14 / distance) + 0.5f);
            // Trees are thin, so only the steps close to the position are short enough to find them.
            distance *= distance < 24 ? 1.24f : 1.5f;
        }
        return Clamp01(visibility);
    }
}
