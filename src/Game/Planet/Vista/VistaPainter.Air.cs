using System.Numerics;
using static Verdanova.Game.WideMath;

namespace Verdanova.Game;

// Paints the sky, and the haze in front of distant objects.
sealed partial class VistaPainter
{
    /// <summary>
    /// The sunlight that the ground reflects. It fades as the amount of air increases, because nobody would notice it next to the
    /// light of the sky.
    /// </summary>
    Vector3 Reflected => scenery.Sunlight * scenery.Sand * (0.06f * (1 - scenery.Air));

    Vector3Wide GetSkyColor(Vector3Wide direction)
    {
        var color = GetAirColor(direction) + GetStarlight(direction) * (1 - scenery.Air);
        if (scenery.Giant != null)
            color = AddGiant(direction, color, scenery.Giant);

        var edge = MathF.Cos(scenery.SunSize * MathF.PI / 360);
        var sun = SmoothStep(edge - 0.00003f, edge, Vector3Wide.Dot(direction, scenery.ToSun));
        var clearness = 1 - scenery.Clouds;
        return color + (Vector3Wide)scenery.Sunlight * (sun * (12 * clearness * clearness + 0.3f));
    }

    static Vector3Wide GetStarlight(Vector3Wide direction)
    {
        var star = CellularNoise.FindNearest(direction.X / direction.Z * 55, direction.Y / direction.Z * 55);
        var brightness = SmoothStep(0.0032f, 0.0004f, star.Nearest) * SquareRepeatedly(star.Chance, 3) * 1.2f;
        return (Vector3Wide)new Vector3(0.9f, 0.95f, 1) * brightness;
    }

    /// <summary>
    /// Adds the giant planet to the sky. Half of it is in sunlight, and the air of the world lies in front of it.
    /// </summary>
    Vector3Wide AddGiant(Vector3Wide direction, Vector3Wide sky, Texture surface)
    {
        // The position on the visible half of the planet, whose radius is 1.
        var center = Vector3.Normalize(new(0.13f, 0.21f, 1));
        var right = Vector3.Normalize(Vector3.Cross(Vector3.UnitY, center));
        var up = Vector3.Cross(center, right);
        var radius = MathF.Sin(scenery.GiantSize * MathF.PI / 360);
        var x = Vector3Wide.Dot(direction, right) * (1 / radius);
        var y = Vector3Wide.Dot(direction, up) * (1 / radius);
        var zSquared = 1 - x * x - y * y;
        if (!Vector.GreaterThanAny(zSquared, Lanes.Zero)) return sky;

        var z = Vector.SquareRoot(Vector.Max(Lanes.Zero, zSquared));

        Span<float> red = stackalloc float[Lanes.Count], green = stackalloc float[Lanes.Count],
            blue = stackalloc float[Lanes.Count];
        for (var i = 0; i < red.Length; i++)
        {
            if (zSquared[i] <= 0) continue;

            // The axis of the planet is slightly tilted.
            var along = x[i] * 0.97f + y[i] * 0.24f;
            var across = Math.Clamp(y[i] * 0.97f - x[i] * 0.24f, -1, 1);
            var east = MathF.Atan2(along, z[i]) / MathF.Tau + 0.5f;
            var north = MathF.Asin(across) / MathF.PI + 0.5f;
            var color = surface[(int)(east * surface.Width), (int)(north * surface.Height)];
            red[i] = ToLight(color.Red);
            green[i] = ToLight(color.Green);
            blue[i] = ToLight(color.Blue);
        }

        var ground = new Vector3Wide(new(red), new(green), new(blue));
        var sunlight = Clamp01(x * -0.72f + y * 0.1f + z * 0.62f);
        var giant = sky * scenery.Air + ground * (sunlight * (0.9f - 0.45f * scenery.Air));
        var opacity = Clamp01(zSquared * (radius * lens * 0.5f)); // softens the edge
        return Vector3Wide.Mix(sky, giant, opacity);

        static float ToLight(byte channel) => channel / 255f * (channel / 255f);
    }

    /// <summary>
    /// Returns the color of the sky without the sun itself. Surfaces reflect this color, because none of them is perfectly
    /// smooth.
    /// </summary>
    Vector3Wide GetAirColor(Vector3Wide direction)
    {
        var color = Vector3Wide.Mix(scenery.Zenith, scenery.Horizon, Vector.Exp(Clamp01(direction.Y) * -5.5f));
        var nearSun = Clamp01(Vector3Wide.Dot(direction, scenery.ToSun));
        var glow = GetGlow(nearSun) + SquareRepeatedly(nearSun, 8) * (0.22f * scenery.Air)
            + SquareRepeatedly(nearSun, 11) * 0.15f;
        return color + (Vector3Wide)scenery.Sunlight * glow;
    }

    /// <summary>Returns how much sunlight the air scatters close to the sun.</summary>
    /// <param name="nearSun">1 in the direction of the sun, and 0 at a right angle to it.</param>
    Lanes GetGlow(Lanes nearSun) => (SquareRepeatedly(nearSun, 3) * 0.03f + SquareRepeatedly(nearSun, 5) * 0.05f) * scenery.Air;

    /// <summary>Returns the color of the haze that hides distant objects.</summary>
    Vector3Wide GetHazeColor(Vector3Wide direction)
    {
        var nearSun = Clamp01(Vector3Wide.Dot(direction, scenery.ToSun));
        return (Vector3Wide)scenery.Horizon + (Vector3Wide)scenery.Sunlight * GetGlow(nearSun);
    }

    Vector3Wide AddHaze(Vector3Wide color, Vector3Wide direction, Lanes distance)
    {
        var clearness = Vector.Exp(distance * (-1 / scenery.Visibility));
        return Vector3Wide.Mix(GetHazeColor(direction), color, clearness);
    }

    /// <summary>Returns the color of the clouds, and how much of the sky they cover.</summary>
    (Vector3Wide Color, Lanes Cover) GetClouds(Vector3Wide direction)
    {
        const float Height = 1700;
        var distance = new Lanes(Height) / Vector.Max(direction.Y, new Lanes(0.004f));
        var x = direction.X * distance;
        var z = direction.Z * distance;
        var density = GetDensity(x, z, octaves: 8);
        var densityTowardSun = GetDensity(x + (scenery.ToSun.X * 600), z + (scenery.ToSun.Z * 600), octaves: 6);

        var minDensity = 0.62f - scenery.Clouds * 1.1f;
        var cover = SmoothStep(minDensity, minDensity + 0.5f, density);
        var light = Clamp01(0.55f + (density - densityTowardSun) * 1.3f - cover * 0.3f);
        var color = Vector3Wide.Mix(scenery.CloudShade, (Vector3Wide)scenery.Sunlight * 0.32f + scenery.Horizon * 0.25f, light);
        var nearSun = Clamp01(Vector3Wide.Dot(direction, scenery.ToSun));
        color += (Vector3Wide)scenery.Sunlight * (SquareRepeatedly(nearSun, 3) * (1 - cover * 0.85f) * 0.35f);

        var clearness = Vector.Exp(distance * (-0.35f / scenery.Visibility));
        return (Vector3Wide.Mix(GetHazeColor(direction), color, clearness), cover * SmoothStep(0.006f, 0.05f, direction.Y));

        Lanes GetDensity(Lanes x, Lanes z, int octaves) =>
            valley.Noise.Fractal(Valley.ToNoisePoint(x, z, 3400, 31), octaves, 0.55f);
    }
}
