using System.Numerics;
using static Verdanova.Game.WideMath;

namespace Verdanova.Game;

// Paints the sea (water, lava, or ice) as if it stood still. The shaders of the vista set it in motion.
sealed partial class VistaPainter
{
    static readonly Vector3 shallowWater = new(0.07f, 0.21f, 0.20f), deepWater = new(0.006f, 0.035f, 0.06f);
    static readonly Vector3 distantForest = new(0.03f, 0.05f, 0.015f);
    static readonly Vector3 lavaCrust = new(0.020f, 0.017f, 0.017f);
    static readonly Vector3 redGlow = new(1.5f, 0.24f, 0.018f), yellowGlow = new(1.6f, 0.8f, 0.15f);
    static readonly Vector3 snowyIce = new(0.78f, 0.83f, 0.90f), bareIce = new(0.22f, 0.38f, 0.48f);
    static readonly Vector3 iceCrack = new(0.7f, 0.8f, 0.9f);

    Vector3Wide GetSeaColor(Vector3Wide direction, Lanes depth)
    {
        var minDetail = GetPixelSize(depth);
        var position = direction * depth + new Vector3(0, EyeHeight, 0);
        var color = GetSurfaceColor(position, direction.Unit, minDetail);
        return AddHaze(color, direction.Unit, depth * direction.Length);
    }

    Vector3Wide GetSurfaceColor(Vector3Wide position, Vector3Wide direction, float minDetail)
    {
        if (scenery.Lava > 0) return GetLavaColor(position, minDetail);
        if (scenery.Snow > 0) return GetIceColor(position, minDetail);

        var waterDepth = scenery.Sea - valley.GetHeight(position.X, position.Z, minDetail);
        return GetWaterColor(direction, position, waterDepth);
    }

    /// <summary>
    /// Returns the color of the water, which reflects the sky and the opposite shore. Near the shore, the ground shows through.
    /// </summary>
    Vector3Wide GetWaterColor(Vector3Wide direction, Vector3Wide position, Lanes waterDepth)
    {
        var sunlight = scenery.Sunlight;
        var skylight = scenery.Zenith;
        var underwaterColor = Vector3Wide.Mix(shallowWater, deepWater, SmoothStep(0, 9, waterDepth));
        underwaterColor *= sunlight * 0.25f + skylight;

        // The viewer sees the near sides of the waves. They reflect a higher part of the sky than smooth water would.
        var mirrored = (direction with { Y = 0.24f - direction.Y }).Unit;
        // Water reflects more of the sky the closer the viewer looks to the horizon.
        var shallowness = 1 + direction.Y;
        var reflectivity = 0.03f + SquareRepeatedly(shallowness, 2) * shallowness * 0.6f;
        var color = Vector3Wide.Mix(underwaterColor, GetReflection(position, mirrored), reflectivity);

        var foam = SmoothStep(0.7f, 0.1f, waterDepth) * 0.6f;
        return Vector3Wide.Mix(color, sunlight * 0.2f + skylight, foam);
    }

    /// <summary>Returns what is reflected at a point on the water: land if the ray hits any, or else the sky.</summary>
    Vector3Wide GetReflection(Vector3Wide position, Vector3Wide direction)
    {
        const int Steps = 16;
        var isLand = Lanes.Zero;
        var distance = 40f;
        for (var i = 0; i < Steps; i++)
        {
            var point = position + direction * distance;
            var heightOfLand = valley.GetHeight(point.X, point.Z, MathF.Max(7, distance / 20)) - point.Y;
            var softness = distance * 0.01f;
            isLand = Vector.Max(isLand, SmoothStep(-softness, softness, heightOfLand));
            distance *= 1.45f;
        }

        var landLight = scenery.Zenith * 1.5f + scenery.Sunlight * 0.15f;
        var landColor = Vector3.Lerp(scenery.Rock, distantForest, scenery.Green) * landLight;
        var hazyLand = Vector3Wide.Mix(GetHazeColor(direction), landColor, new(0.55f));
        return Vector3Wide.Mix(GetAirColor(direction), hazyLand, isLand);
    }

    /// <summary>Returns the color of the lava: plates of a dark crust, and glowing gaps between them.</summary>
    Vector3Wide GetLavaColor(Vector3Wide position, float minDetail)
    {
        var x = position.X;
        var z = position.Z;
        var heat = Clamp01(valley.GetNoise(x, z, size: 190, layer: 42, octaves: 4) * 1.1f + 0.12f);
        var gaps = GetLavaGaps(x, z, minDetail) * (heat * 0.8f + 0.22f);
        var openLava = SmoothStep(0.55f, 1, heat) * 0.5f * (1 + GetGrain(x, z, minDetail * 6));
        var glow = Clamp01(gaps + openLava);

        var crust = lavaCrust * (1 + GetGrain(x, z, minDetail) * 0.8f);
        var light = scenery.Sunlight + scenery.Horizon;
        return crust * light + redGlow * glow + yellowGlow * SquareRepeatedly(glow, 2); // only the hottest lava is yellow
    }

    /// <summary>
    /// Returns the brightness of the gaps between the plates of the crust. The largest plates have the brightest gaps, and are
    /// broken into smaller ones.
    /// </summary>
    Lanes GetLavaGaps(Lanes x, Lanes z, float minDetail)
    {
        const float LargestPlate = 46, SmallestPlate = 5;
        var bend = valley.GetNoise(x, z, size: 60, layer: 41, octaves: 3) * 14;
        var glow = Lanes.Zero;
        for (var plateSize = LargestPlate; plateSize > SmallestPlate; plateSize *= 0.4f)
        {
            var gap = CellularNoise.FindNearest((x + bend) * (1 / plateSize), (z - bend) * (1 / plateSize)).Gap;
            var gapWidth = MathF.Max(0.05f, minDetail * 4 / plateSize); // at least a few pixels
            var brightness = plateSize > 20 ? 1 : plateSize / LargestPlate;
            glow = Vector.Max(glow, SmoothStep(gapWidth * 2, gapWidth * 0.4f, gap) * brightness);
        }
        return glow;
    }

    /// <summary>Returns the color of the ice: white with snow, and dark where the wind has swept the snow away.</summary>
    Vector3Wide GetIceColor(Vector3Wide position, float minDetail)
    {
        const float FloeSize = 70;
        var x = position.X;
        var z = position.Z;
        var swept = SmoothStep(0.0f, 0.35f, valley.GetNoise(x, z * 2.2f, size: 260, layer: 43, octaves: 5));
        var cracks = SmoothStep(0.05f, 0.01f, CellularNoise.FindNearest(x * (1 / FloeSize), z * (1 / FloeSize)).Gap);

        var color = Vector3Wide.Mix(snowyIce, bareIce, swept * 0.8f);
        color = Vector3Wide.Mix(color, iceCrack, cracks * swept);
        color *= 1 + GetGrain(x, z, minDetail) * 0.1f;
        var light = scenery.Sunlight * (scenery.ToSun.Y + 0.05f) + scenery.Zenith * 1.6f + scenery.Horizon * 0.25f;
        return color * light;
    }
}
