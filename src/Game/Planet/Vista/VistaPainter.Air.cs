using System.Numerics;
using static Verdanova.Game.WideMath;

namespace Verdanova.Game;

// Paints the sky, and the haze in front of distant objects. Most factors have no physical meaning. They only make the sky look
// right.
sealed partial class VistaPainter
{
    /// <summary>The height of the clouds, in meters.</summary>
    const float CloudHeight = 1700;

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
        return color + scenery.Sunlight * GetSunDisk(direction);
    }

    /// <summary>Returns the brightness of the sun itself in a direction, or 0 beside the sun. Clouds dim the sun.</summary>
    Lanes GetSunDisk(Vector3Wide direction)
    {
        // The cosine of the angle between two directions is 1 if they are the same, and smaller the more they differ.
        var cosineAtEdge = MathF.Cos(ToAngularRadius(scenery.SunSize));
        var cosine = Vector3Wide.Dot(direction, scenery.ToSun);
        var disk = SmoothStep(cosineAtEdge - 0.00003f, cosineAtEdge, cosine);

        var clearness = 1 - scenery.Clouds;
        var brightness = 12 * clearness * clearness + 0.3f;
        return disk * brightness;
    }

    static Vector3Wide GetStarlight(Vector3Wide direction)
    {
        const float Density = 55;
        var star = CellularNoise.FindNearest(direction.X / direction.Z * Density, direction.Y / direction.Z * Density);
        var disk = SmoothStep(0.0032f, 0.0004f, star.Nearest);
        var brightness = SquareRepeatedly(star.Chance, 3); // most stars are faint
        return new Vector3(0.9f, 0.95f, 1) * (disk * brightness * 1.2f);
    }

    /// <summary>
    /// Adds the giant planet to the sky. Half of it is in sunlight, and the air of the world lies in front of it.
    /// </summary>
    Vector3Wide AddGiant(Vector3Wide direction, Vector3Wide sky, Texture surface)
    {
        // The position on the visible half of the planet, whose radius is 1. z points toward the viewer.
        var center = Vector3.Normalize(new(0.13f, 0.21f, 1));
        var right = Vector3.Normalize(Vector3.Cross(Vector3.UnitY, center));
        var up = Vector3.Cross(center, right);
        var radius = MathF.Sin(ToAngularRadius(scenery.GiantSize));
        var x = Vector3Wide.Dot(direction, right) * (1 / radius);
        var y = Vector3Wide.Dot(direction, up) * (1 / radius);
        var zSquared = 1 - x * x - y * y;
        if (!Vector.GreaterThanAny(zSquared, Lanes.Zero)) return sky;

        var z = Vector.SquareRoot(Vector.Max(Lanes.Zero, zSquared));
        var ground = ReadGiantSurface(surface, new(x, y, z));
        var sunlight = Clamp01(x * -0.72f + y * 0.1f + z * 0.62f);
        var giant = sky * scenery.Air + ground * (sunlight * (0.9f - 0.45f * scenery.Air));
        var opacity = Clamp01(zSquared * (radius * focalLength * 0.5f)); // softens the edge
        return Vector3Wide.Mix(sky, giant, opacity);
    }

    /// <summary>Returns the color of the giant planet at points on a sphere of radius 1. Its axis is slightly tilted.</summary>
    static Vector3Wide ReadGiantSurface(Texture surface, Vector3Wide position)
    {
        const float CosineOfTilt = 0.97f, SineOfTilt = 0.24f;
        Span<float> red = stackalloc float[Lanes.Count], green = stackalloc float[Lanes.Count],
            blue = stackalloc float[Lanes.Count];
        for (var i = 0; i < Lanes.Count; i++)
        {
            var x = position.X[i] * CosineOfTilt + position.Y[i] * SineOfTilt;
            var y = Math.Clamp(position.Y[i] * CosineOfTilt - position.X[i] * SineOfTilt, -1, 1);

            // The longitude and latitude as fractions of the texture's size.
            var longitude = MathF.Atan2(x, position.Z[i]) / MathF.Tau + 0.5f;
            var latitude = MathF.Asin(y) / MathF.PI + 0.5f;
            var color = surface[(int)(longitude * surface.Width), (int)(latitude * surface.Height)];
            red[i] = ToLight(color.Red);
            green[i] = ToLight(color.Green);
            blue[i] = ToLight(color.Blue);
        }
        return new(new(red), new(green), new(blue));

        static float ToLight(byte channel) => channel / 255f * (channel / 255f);
    }

    /// <summary>Converts the diameter of an object in the sky, in degrees, to its radius in radians.</summary>
    static float ToAngularRadius(float diameter) => diameter * MathF.PI / 360;

    /// <summary>
    /// Returns the color of the sky without the sun itself. Surfaces reflect this color, because none of them is perfectly
    /// smooth.
    /// </summary>
    Vector3Wide GetAirColor(Vector3Wide direction)
    {
        var towardHorizon = Vector.Exp(Clamp01(direction.Y) * -5.5f);
        var color = Vector3Wide.Mix(scenery.Zenith, scenery.Horizon, towardHorizon);

        // Squaring the nearness to the sun more often makes a glow smaller.
        var nearSun = GetNearnessToSun(direction);
        var innerGlow = SquareRepeatedly(nearSun, 8) * (0.22f * scenery.Air);
        var glare = SquareRepeatedly(nearSun, 11) * 0.15f;
        return color + scenery.Sunlight * (GetGlow(nearSun) + innerGlow + glare);
    }

    /// <summary>Returns the color of the sky that a mirror shows to the viewer.</summary>
    /// <param name="normal">The direction that the mirror faces, with a length of 1.</param>
    Vector3Wide GetReflectedSky(Vector3Wide lookDirection, Vector3Wide normal)
    {
        var direction = Vector3Wide.Reflect(lookDirection, normal);
        return GetAirColor(direction with { Y = Vector.Abs(direction.Y) }); // never below the horizon
    }

    /// <summary>Returns 1 in the direction of the sun, and 0 at a right angle to it.</summary>
    Lanes GetNearnessToSun(Vector3Wide direction) => Clamp01(Vector3Wide.Dot(direction, scenery.ToSun));

    /// <summary>Returns how much sunlight the air scatters close to the sun.</summary>
    Lanes GetGlow(Lanes nearSun) => (SquareRepeatedly(nearSun, 3) * 0.03f + SquareRepeatedly(nearSun, 5) * 0.05f) * scenery.Air;

    /// <summary>Returns the color of the haze that hides distant objects.</summary>
    Vector3Wide GetHazeColor(Vector3Wide direction) =>
        scenery.Horizon + scenery.Sunlight * GetGlow(GetNearnessToSun(direction));

    /// <param name="density">The density of the haze, relative to the haze near the ground.</param>
    Vector3Wide AddHaze(Vector3Wide color, Vector3Wide direction, Lanes distance, float density = 1)
    {
        var clearness = Vector.Exp(distance * (-density / scenery.Visibility));
        return Vector3Wide.Mix(GetHazeColor(direction), color, clearness);
    }

    /// <summary>Returns the color of the clouds, and how much of the sky they cover, from 0 to 1.</summary>
    (Vector3Wide Color, Lanes Cover) GetClouds(Vector3Wide direction)
    {
        // The point where the line of sight meets the layer of clouds. At the horizon, it would be infinitely far away.
        var distance = new Lanes(CloudHeight) / Vector.Max(direction.Y, new Lanes(0.004f));
        var x = direction.X * distance;
        var z = direction.Z * distance;
        var density = GetCloudDensity(x, z, octaves: 8);

        // The fewer clouds there are, the denser the air has to be to form one.
        var minDensity = 0.62f - scenery.Clouds * 1.1f;
        var cover = SmoothStep(minDensity, minDensity + 0.5f, density);

        // A cloud is bright where there is less of it between this point and the sun, and dark in the middle.
        const float DistanceTowardSun = 600;
        var sunnierX = x + (scenery.ToSun.X * DistanceTowardSun);
        var sunnierZ = z + (scenery.ToSun.Z * DistanceTowardSun);
        var densityTowardSun = GetCloudDensity(sunnierX, sunnierZ, octaves: 6);
        var brightness = Clamp01(0.55f + (density - densityTowardSun) * 1.3f - cover * 0.3f);
        var brightColor = scenery.Sunlight * 0.32f + scenery.Horizon * 0.25f;
        var color = Vector3Wide.Mix(scenery.CloudShade, brightColor, brightness);

        // Sunlight shines through thin clouds in front of the sun.
        var shineThrough = SquareRepeatedly(GetNearnessToSun(direction), 3) * (1 - cover * 0.85f) * 0.35f;
        color += scenery.Sunlight * shineThrough;

        var fadeAtHorizon = SmoothStep(0.006f, 0.05f, direction.Y);
        return (AddHaze(color, direction, distance, density: 0.35f), cover * fadeAtHorizon);
    }

    Lanes GetCloudDensity(Lanes x, Lanes z, int octaves) =>
        valley.GetNoise(x, z, size: 3400, layer: 31, octaves, roughness: 0.55f);
}
