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

    Vector3Wide Sky(Vector3Wide direction)
    {
        var edge = MathF.Cos(scenery.SunSize * MathF.PI / 360);
        var clear = 1 - scenery.Clouds;
        var color = Air(direction) + Stars(direction) * (1 - scenery.Air);
        if (scenery.Giant != null)
            color = WithGiant(direction, color, scenery.Giant);
        return color + (Vector3Wide)scenery.Sunlight * (SmoothStep(edge - 0.00003f, edge, Vector3Wide.Dot(direction, scenery.ToSun)) * (12 * clear * clear + 0.3f));
    }

    static Vector3Wide Stars(Vector3Wide direction)
    {
        var star = CellularNoise.Around(direction.X / direction.Z * 55, direction.Y / direction.Z * 55);
        return (Vector3Wide)new Vector3(0.9f, 0.95f, 1) * (SmoothStep(0.0032f, 0.0004f, star.Nearest) * SquareRepeatedly(star.Chance, 3) * 1.2f);
    }

    /// <summary>
    /// Adds the giant planet to the sky. Half of it is in sunlight, and the air of the world lies in front of it.
    /// </summary>
    Vector3Wide WithGiant(Vector3Wide direction, Vector3Wide sky, Texture surface)
    {
        var ahead = Vector3.Normalize(new(0.13f, 0.21f, 1));
        var right = Vector3.Normalize(Vector3.Cross(Vector3.UnitY, ahead));
        var up = Vector3.Cross(ahead, right);
        var radius = MathF.Sin(scenery.GiantSize * MathF.PI / 360);
        var x = Vector3Wide.Dot(direction, right) * (1 / radius);
        var y = Vector3Wide.Dot(direction, up) * (1 / radius);
        var inside = 1 - x * x - y * y;
        if (!Vector.GreaterThanAny(inside, Lanes.Zero)) return sky;

        var z = Vector.SquareRoot(Vector.Max(Lanes.Zero, inside));
        Span<float> red = stackalloc float[Lanes.Count], green = stackalloc float[Lanes.Count], blue = stackalloc float[Lanes.Count];
        for (var i = 0; i < red.Length; i++)
        {
            if (inside[i] <= 0) continue;
            // The axis of the planet is slightly tilted.
            var along = x[i] * 0.97f + y[i] * 0.24f;
            var across = Math.Clamp(y[i] * 0.97f - x[i] * 0.24f, -1, 1);
            var east = MathF.Atan2(along, z[i]) / MathF.Tau + 0.5f;
            var north = MathF.Asin(across) / MathF.PI + 0.5f;
            var color = surface[(int)(east * surface.Width), (int)(north * surface.Height)];
            red[i] = Light(color.Red);
            green[i] = Light(color.Green);
            blue[i] = Light(color.Blue);
        }
        var lit = Clamp01(x * -0.72f + y * 0.1f + z * 0.62f);
        var cover = Clamp01(inside * (radius * lens * 0.5f));
        return Vector3Wide.Mix(sky, sky * scenery.Air + new Vector3Wide(new(red), new(green), new(blue)) * (lit * (0.9f - 0.45f * scenery.Air)), cover);

        static float Light(byte part) => part / 255f * (part / 255f);
    }

    /// <summary>
    /// Returns the color of the sky without the sun itself. Surfaces reflect this color, because none of them is perfectly
    /// smooth.
    /// </summary>
    Vector3Wide Air(Vector3Wide direction)
    {
        var color = Vector3Wide.Mix(scenery.Zenith, scenery.Horizon, Vector.Exp(Clamp01(direction.Y) * -5.5f));
        var near = Clamp01(Vector3Wide.Dot(direction, scenery.ToSun));
        return color + (Vector3Wide)scenery.Sunlight * (Glow(near) + SquareRepeatedly(near, 8) * (0.22f * scenery.Air) + SquareRepeatedly(near, 11) * 0.15f);
    }

    /// <summary>Returns how much sunlight the air scatters close to the sun.</summary>
    Lanes Glow(Lanes near) => (SquareRepeatedly(near, 3) * 0.03f + SquareRepeatedly(near, 5) * 0.05f) * scenery.Air;

    /// <summary>Returns the color of the haze that hides distant objects.</summary>
    Vector3Wide Haze(Vector3Wide direction) => (Vector3Wide)scenery.Horizon + (Vector3Wide)scenery.Sunlight * Glow(Clamp01(Vector3Wide.Dot(direction, scenery.ToSun)));

    Vector3Wide ThroughAir(Vector3Wide color, Vector3Wide direction, Lanes distance) => Vector3Wide.Mix(Haze(direction), color, Vector.Exp(distance * (-1 / scenery.Visibility)));

    /// <summary>Returns the color of the clouds, and how much of the sky they cover.</summary>
    (Vector3Wide Color, Lanes Cover) Clouds(Vector3Wide direction)
    {
        const float Height = 1700;
        var distance = new Lanes(Height) / Vector.Max(direction.Y, new Lanes(0.004f));
        var (x, z) = (direction.X * distance, direction.Z * distance);
        var thick = At(x, z, 8);
        var towardsSun = At(x + (scenery.ToSun.X * 600), z + (scenery.ToSun.Z * 600), 6);
        var bar = 0.62f - scenery.Clouds * 1.1f;
        var cover = SmoothStep(bar, bar + 0.5f, thick);
        var light = Clamp01(0.55f + (thick - towardsSun) * 1.3f - cover * 0.3f);
        var color = Vector3Wide.Mix(scenery.CloudShade, (Vector3Wide)scenery.Sunlight * 0.32f + scenery.Horizon * 0.25f, light);
        color += (Vector3Wide)scenery.Sunlight * (SquareRepeatedly(Clamp01(Vector3Wide.Dot(direction, scenery.ToSun)), 3) * (1 - cover * 0.85f) * 0.35f);
        return (Vector3Wide.Mix(Haze(direction), color, Vector.Exp(distance * (-0.35f / scenery.Visibility))), cover * SmoothStep(0.006f, 0.05f, direction.Y));

        Lanes At(Lanes x, Lanes z, int octaves) => valley.Noise.Fractal(Valley.At(x, z, 3400, 31), octaves, 0.55f);
    }
}
