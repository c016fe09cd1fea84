using System.Numerics;
using static Verdanova.Game.WideMath;

namespace Verdanova.Game;

// Paints the sea (water, lava, or ice) as if it stood still. The shaders of the vista set it in motion.
sealed partial class VistaPainter
{
    Vector3Wide Sea(Vector3Wide direction, Lanes depth)
    {
        var finest = MathF.Max(0.05f, Min(depth) / lens);
        var position = direction * depth + new Vector3(0, Eye, 0);
        var distance = depth * direction.Length;
        var under = scenery.Sea - valley.Height(position.X, position.Z, finest);
        var color = scenery.Lava > 0 ? Lava(position, finest) : scenery.Snow > 0 ? Ice(position, finest) : Water(direction.Unit, position, under);
        return AddHaze(color, direction.Unit, distance);
    }

    /// <summary>
    /// Returns the color of the water, which reflects the sky and the opposite shore. Near the shore, the ground shows through.
    /// </summary>
    Vector3Wide Water(Vector3Wide direction, Vector3Wide position, Lanes under)
    {
        var glance = SquareRepeatedly(1 + direction.Y, 2) * (1 + direction.Y);
        // The viewer sees the near sides of the waves. They reflect a higher part of the sky than smooth water would.
        var mirrored = (direction with { Y = 0.24f - direction.Y }).Unit;
        var bottom = Vector3Wide.Mix(new Vector3(0.07f, 0.21f, 0.20f), new Vector3(0.006f, 0.035f, 0.06f), SmoothStep(0, 9, under));
        bottom *= (Vector3Wide)(scenery.Sunlight * 0.25f + scenery.Zenith);
        var color = Vector3Wide.Mix(bottom, Mirror(position, mirrored), 0.03f + glance * 0.6f);
        return Vector3Wide.Mix(color, scenery.Sunlight * 0.2f + scenery.Zenith, SmoothStep(0.7f, 0.1f, under) * 0.6f);
    }

    /// <summary>Returns what is reflected at a point on the water: land if the ray hits any, or else the sky.</summary>
    Vector3Wide Mirror(Vector3Wide position, Vector3Wide direction)
    {
        var met = Lanes.Zero;
        var reach = 40f;
        for (var i = 0; i < 16; i++, reach *= 1.45f)
        {
            var at = position + direction * reach;
            met = Vector.Max(met, SmoothStep(-reach * 0.01f, reach * 0.01f, valley.Height(at.X, at.Z, MathF.Max(7, reach / 20)) - at.Y));
        }
        var land = Vector3.Lerp(scenery.Rock, new(0.03f, 0.05f, 0.015f), scenery.Green) * (scenery.Zenith * 1.5f + scenery.Sunlight * 0.15f);
        return Vector3Wide.Mix(Air(direction), Vector3Wide.Mix(Haze(direction), land, new(0.55f)), met);
    }

    /// <summary>Returns the color of the lava: plates of a dark crust, and glowing gaps between them.</summary>
    Vector3Wide Lava(Vector3Wide position, float finest)
    {
        var (x, z) = (position.X, position.Z);
        var bend = valley.Noise.Fractal(Valley.At(x, z, 60, 41), 3) * 14;
        var fire = Lanes.Zero;
        for (var size = 46f; size > 5; size *= 0.4f)
        {
            var gap = CellularNoise.FindNearest((x + bend) * (1 / size), (z - bend) * (1 / size)).Gap;
            var wide = MathF.Max(0.05f, finest * 4 / size);
            fire = Vector.Max(fire, SmoothStep(wide * 2, wide * 0.4f, gap) * (size > 20 ? 1 : size / 46));
        }
        var hot = Clamp01(valley.Noise.Fractal(Valley.At(x, z, 190, 42), 4) * 1.1f + 0.12f);
        fire = Clamp01(fire * (hot * 0.8f + 0.22f) + SmoothStep(0.55f, 1, hot) * 0.5f * (1 + Grain(x, z, finest * 6)));
        var crust = (Vector3Wide)new Vector3(0.020f, 0.017f, 0.017f) * (1 + Grain(x, z, finest) * 0.8f) * (Vector3Wide)(scenery.Sunlight + scenery.Horizon);
        return crust + (Vector3Wide)new Vector3(1.5f, 0.24f, 0.018f) * fire + (Vector3Wide)new Vector3(1.6f, 0.8f, 0.15f) * SquareRepeatedly(fire, 2);
    }

    /// <summary>Returns the color of the ice: white with snow, and dark where the wind has swept the snow away.</summary>
    Vector3Wide Ice(Vector3Wide position, float finest)
    {
        var (x, z) = (position.X, position.Z);
        var swept = SmoothStep(0.0f, 0.35f, valley.Noise.Fractal(Valley.At(x, z * 2.2f, 260, 43), 5));
        var cracks = SmoothStep(0.05f, 0.01f, CellularNoise.FindNearest(x * (1 / 70f), z * (1 / 70f)).Gap);
        var color = Vector3Wide.Mix(new Vector3(0.78f, 0.83f, 0.90f), new Vector3(0.22f, 0.38f, 0.48f), swept * 0.8f);
        color = Vector3Wide.Mix(color, new Vector3(0.7f, 0.8f, 0.9f), cracks * swept) * (1 + Grain(x, z, finest) * 0.1f);
        return color * (Vector3Wide)(scenery.Sunlight * (scenery.ToSun.Y + 0.05f) + scenery.Zenith * 1.6f + scenery.Horizon * 0.25f);
    }
}
