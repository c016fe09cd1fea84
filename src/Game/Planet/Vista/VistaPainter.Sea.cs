using System.Numerics;
using static Verdanova.Game.WideMath;

namespace Verdanova.Game;

// Paints the sea (water, lava, or ice) as if it stood still. The shaders of the vista set it in motion.
sealed partial class VistaPainter
{
    Vector3Wide GetSeaColor(Vector3Wide direction, Lanes depth)
    {
        var finest = MathF.Max(0.05f, Min(depth) / lens);
        var position = direction * depth + new Vector3(0, Eye, 0);
        var color = GetSurfaceColor(position, direction.Unit, finest);
        return AddHaze(color, direction.Unit, depth * direction.Length);
    }

    Vector3Wide GetSurfaceColor(Vector3Wide position, Vector3Wide direction, float finest)
    {
        if (scenery.Lava > 0) return GetLavaColor(position, finest);
        if (scenery.Snow > 0) return GetIceColor(position, finest);

        var waterDepth = scenery.Sea - valley.GetHeight(position.X, position.Z, finest);
        return GetWaterColor(direction, position, waterDepth);
    }

    /// <summary>
    /// Returns the color of the water, which reflects the sky and the opposite shore. Near the shore, the ground shows through.
    /// </summary>
    Vector3Wide GetWaterColor(Vector3Wide direction, Vector3Wide position, Lanes waterDepth)
    {
        // The viewer sees the near sides of the waves. They reflect a higher part of the sky than smooth water would.
        var mirrored = (direction with { Y = 0.24f - direction.Y }).Unit;
        var reflectivity = SquareRepeatedly(1 + direction.Y, 2) * (1 + direction.Y);
        var bottom = Vector3Wide.Mix(new Vector3(0.07f, 0.21f, 0.20f), new Vector3(0.006f, 0.035f, 0.06f),
            SmoothStep(0, 9, waterDepth));
        bottom *= (Vector3Wide)(scenery.Sunlight * 0.25f + scenery.Zenith);
        var color = Vector3Wide.Mix(bottom, GetReflection(position, mirrored), 0.03f + reflectivity * 0.6f);
        var foam = SmoothStep(0.7f, 0.1f, waterDepth) * 0.6f;
        return Vector3Wide.Mix(color, scenery.Sunlight * 0.2f + scenery.Zenith, foam);
    }

    /// <summary>Returns what is reflected at a point on the water: land if the ray hits any, or else the sky.</summary>
    Vector3Wide GetReflection(Vector3Wide position, Vector3Wide direction)
    {
        var isLand = Lanes.Zero;
        var distance = 40f;

        for (var i = 0; i < 16; i++)
        {
            var point = position + direction * distance;
            var heightOfLand = valley.GetHeight(point.X, point.Z, MathF.Max(7, distance / 20)) - point.Y;
            isLand = Vector.Max(isLand, SmoothStep(-distance * 0.01f, distance * 0.01f, heightOfLand));
            distance *= 1.45f;
        }

        var landColor = Vector3.Lerp(scenery.Rock, new(0.03f, 0.05f, 0.015f), scenery.Green)
            * (scenery.Zenith * 1.5f + scenery.Sunlight * 0.15f);
        return Vector3Wide.Mix(GetAirColor(direction), Vector3Wide.Mix(GetHazeColor(direction), landColor, new(0.55f)), isLand);
    }

    /// <summary>Returns the color of the lava: plates of a dark crust, and glowing gaps between them.</summary>
    Vector3Wide GetLavaColor(Vector3Wide position, float finest)
    {
        const float LargestPlate = 46;
        var x = position.X;
        var z = position.Z;
        var bend = valley.Noise.Fractal(Valley.ToNoisePoint(x, z, 60, 41), 3) * 14;

        var glow = Lanes.Zero;
        for (var plateSize = LargestPlate; plateSize > 5; plateSize *= 0.4f)
        {
            var gap = CellularNoise.FindNearest((x + bend) * (1 / plateSize), (z - bend) * (1 / plateSize)).Gap;
            var gapWidth = MathF.Max(0.05f, finest * 4 / plateSize);
            var brightness = plateSize > 20 ? 1 : plateSize / LargestPlate;
            glow = Vector.Max(glow, SmoothStep(gapWidth * 2, gapWidth * 0.4f, gap) * brightness);
        }

        var heat = Clamp01(valley.Noise.Fractal(Valley.ToNoisePoint(x, z, 190, 42), 4) * 1.1f + 0.12f);
        var openLava = SmoothStep(0.55f, 1, heat) * 0.5f * (1 + GetGrain(x, z, finest * 6));
        glow = Clamp01(glow * (heat * 0.8f + 0.22f) + openLava);

        var crust = (Vector3Wide)new Vector3(0.020f, 0.017f, 0.017f) * (1 + GetGrain(x, z, finest) * 0.8f);
        var light = (Vector3Wide)(scenery.Sunlight + scenery.Horizon);
        var red = (Vector3Wide)new Vector3(1.5f, 0.24f, 0.018f) * glow;
        var yellow = (Vector3Wide)new Vector3(1.6f, 0.8f, 0.15f) * SquareRepeatedly(glow, 2);
        return crust * light + red + yellow;
    }

    /// <summary>Returns the color of the ice: white with snow, and dark where the wind has swept the snow away.</summary>
    Vector3Wide GetIceColor(Vector3Wide position, float finest)
    {
        var (x, z) = (position.X, position.Z);
        var swept = SmoothStep(0.0f, 0.35f, valley.Noise.Fractal(Valley.ToNoisePoint(x, z * 2.2f, 260, 43), 5));
        var cracks = SmoothStep(0.05f, 0.01f, CellularNoise.FindNearest(x * (1 / 70f), z * (1 / 70f)).Gap);
        var color = Vector3Wide.Mix(new Vector3(0.78f, 0.83f, 0.90f), new Vector3(0.22f, 0.38f, 0.48f), swept * 0.8f);
        color = Vector3Wide.Mix(color, new Vector3(0.7f, 0.8f, 0.9f), cracks * swept) * (1 + GetGrain(x, z, finest) * 0.1f);
        return color * (Vector3Wide)(scenery.Sunlight * (scenery.ToSun.Y + 0.05f) + scenery.Zenith * 1.6f
            + scenery.Horizon * 0.25f);
    }
}
