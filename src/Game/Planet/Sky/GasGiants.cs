using System.Numerics;
using System.Runtime.CompilerServices;
using Points = Verdanova.Engine.SphereNoise.Points;

namespace Verdanova.Game;

/// <summary>Paints the giant planets that moons orbit. Each has its own pattern of cloud bands, which winds distort.</summary>
static class GasGiants
{
    const int Width = 2048;

    /// <summary>
    /// The latitude of the middle of a cloud band in degrees, and its color. Colors blend from one band to the next.
    /// </summary>
    readonly record struct Band(float Latitude, uint Color);

    /// <summary>
    /// The center and the semi-axes of an oval storm in degrees, and its color. Longitude 0 is the side that initially faces the
    /// viewer.
    /// </summary>
    readonly record struct Storm(float Longitude, float Latitude, float Width, float Height, uint Color);

    /// <param name="Unrest">The maximum distance by which winds push a band to the north or south, in degrees.</param>
    /// <param name="Streaks">
    /// The contrast of the streaks in the bands. A value of 0.1 makes them up to 10% lighter or darker.
    /// </param>
    sealed record GasGiant(string Name, int Seed, float Unrest, float Streaks, Band[] Bands, Storm[] Storms)
    {
        public Texture Clouds => field ??= Paint(this);
    }

    static readonly GasGiant[] all =
    [
        new("Jupiter", 3, 3.4f, 0.26f,
            [
                new(-90, 0x6B6F7C), new(-66, 0x84807F), new(-54, 0xA8998A), new(-47, 0x8C7868), new(-41, 0xC4B29A),
                new(-36, 0xA88C72), new(-31, 0xDCCBB0), new(-25, 0xEADFC9), new(-21, 0xC4A587), new(-17, 0x94694F),
                new(-12, 0xAB7D61), new(-8, 0x9C7157), new(-5.5f, 0xE3CFAE), new(-1, 0xF4EBD9), new(4, 0xEFE0C4),
                new(7, 0xBF9672), new(10, 0x96684C), new(16, 0x8A5F48), new(19, 0xD8C3A0), new(24, 0xE6D8BF), new(28, 0xB59877),
                new(32, 0xD9C8AD), new(39, 0xA58C76), new(46, 0xBBA993), new(55, 0x978A80), new(68, 0x7B7A7F), new(90, 0x62687A),
            ],
            [
                new(-42, -22, 13, 7.2f, 0xB5745A), new(96, -33, 4, 2.6f, 0xF2E9DA), new(112, -33, 3.6f, 2.4f, 0xF2E9DA),
                new(131, -33.5f, 3.4f, 2.3f, 0xEFE4D2), new(-40, -33, 3.8f, 2.5f, 0xF2E9DA), new(-75, 20, 5, 2, 0x744C38),
                new(20, 42, 4, 2.2f, 0xEADFCC), new(150, 14, 7, 1.8f, 0x6B4634),
            ]),
        new("Saturn", 8, 1.1f, 0.10f,
            [
                new(-90, 0x9A8F78), new(-70, 0xB7A683), new(-50, 0xCDB98F), new(-38, 0xC2AA7E), new(-28, 0xDDC89B),
                new(-16, 0xCDB384), new(-8, 0xEAD8AE), new(0, 0xF4E6C2), new(8, 0xE9D5A9), new(15, 0xC9AD7C), new(24, 0xDCC596),
                new(34, 0xBFA67B), new(46, 0xCCB78E), new(60, 0xA89B7F), new(74, 0x8E9088), new(82, 0x707F88), new(90, 0x5C6E7C),
            ],
            [new(30, 35, 4, 1.5f, 0xF0E4C6)]),
        new("Uranus", 15, 0.8f, 0.045f,
            [
                new(-90, 0xC6ECEC), new(-62, 0xBCE7E8), new(-45, 0xA3DADF), new(-20, 0x93D0D9), new(0, 0x8ECBD6),
                new(25, 0x88C5D2), new(45, 0x96D0DA), new(70, 0x86C0CE), new(90, 0x7DB6C6),
            ],
            [new(48, 30, 5, 1.2f, 0xD8F2F2)]),
        new("Neptune", 22, 2.2f, 0.20f,
            [
                new(-90, 0x35508F), new(-68, 0x4B72B6), new(-50, 0x4265AC), new(-36, 0x5580C4), new(-22, 0x3F64B0),
                new(-5, 0x4F7AC6), new(10, 0x4671BF), new(25, 0x5D8CD0), new(38, 0x4268B0), new(55, 0x5079BE), new(75, 0x375598),
                new(90, 0x304A86),
            ],
            [
                new(-40, -20, 12, 6, 0x1B2F74), new(-36, -28.5f, 9, 1.3f, 0xC4D6F4), new(110, -42, 3.2f, 1.8f, 0xB9CDF0),
                new(18, 24, 11, 0.9f, 0xB8D0F4), new(84, 31, 8, 0.8f, 0xCADCF8), new(-60, -45, 9, 1, 0xB8D0F4),
                new(130, 12, 7, 0.7f, 0xA9C4F0),
            ]),
    ];

    /// <summary>
    /// Draws the clouds of a giant planet. Sunlight shines through them even at the planet's edge, and fades softly from day to
    /// night.
    /// </summary>
    const string Shader = """
        uniform shader Texture;

        half4 paint(Surface s) {
            float sun = dot(s.normal, toLight);
            float day = smoothstep(-0.10, 0.55, sun);
            float edge = 1 - s.facing;

            // Colors are more saturated where the light has passed through more of the clouds.
            float saturation = 1 + 0.6 * smoothstep(0.5, 0, sun) + 0.35 * edge;
            float3 color = pow(float3(Texture.eval(s.uv).rgb), float3(saturation));

            float brightness = day * mix(1.0, 0.72, edge * edge);
            float3 stars = float3(0.006, 0.008, 0.014); // keeps the night side from being black
            return half4(half3(color * brightness * lightColor + stars), 1);
        }
        """;

    public static void AddAll()
    {
        Shaders.Add("Giant", Shader);
        foreach (var giant in all)
            Assets.Add("Planet_Background_" + giant.Name, () => giant.Clouds);
    }

    static Texture Paint(GasGiant giant)
    {
        const int Height = Width / 2;
        var noise = new SphereNoise(giant.Seed);
        var windMap = SphereNoise.Map(Width, points => ToLevel(GetWind(noise, points)));
        var streakMap = SphereNoise.Map(Width, points => ToLevel(GetStreaks(noise, points)));

        var texture = new Texture(Width, Height);
        texture.FillRows((y, pixels) =>
        {
            for (var x = 0; x < Width; x++)
            {
                var index = y * Width + x;
                var longitude = (x + 0.5f) / Width * 360 - 90;
                var latitude = (y + 0.5f) / Height * 180 - 90;
                var wind = ToNoise(windMap[index]);
                var streak = ToNoise(streakMap[index]);
                pixels[x] = GetColor(giant, longitude, latitude, wind, streak).ToSKColor();
            }
        });

        return texture;
    }

    // Maps store levels from 0 to 1 as bytes, so noise from -1 to 1 is converted to a level, and back when the map is read.
    static Lanes ToLevel(Lanes noise) => noise * 0.5f + 0.5f;
    static float ToNoise(byte level) => level / 127.5f - 1;

    // Winds blow along the bands, so the patterns of the wind and the streaks are stretched from west to east. Eddies twist them.
    // The numbers have no physical meaning. They only make the clouds look right.
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    static Lanes GetWind(SphereNoise noise, Points points)
    {
        var eddies = noise.Fractal(points * new Vector3(5, 9, 5), 3);
        var twisted = Twist(points, eddies, alongBands: 0.10f, acrossBands: 0.05f);
        var stretched = twisted * new Vector3(5.5f, 15, 5.5f) + new Vector3(9, 2, 5);
        return noise.Fractal(stretched, 7, roughness: 0.56f);
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    static Lanes GetStreaks(SphereNoise noise, Points points)
    {
        var eddies = noise.Fractal(points * new Vector3(7, 16, 7) + new Vector3(1, 8, 3), 5);
        var twisted = Twist(points, eddies, alongBands: 0.05f, acrossBands: 0.035f);
        var stretched = twisted * new Vector3(3.5f, 46, 3.5f);
        return noise.Fractal(stretched, 6, roughness: 0.62f);
    }

    /// <summary>Moves points by the strength of the eddies there, multiplied by a distance for each direction.</summary>
    static Points Twist(Points points, Lanes eddies, float alongBands, float acrossBands) =>
        new(points.X + eddies * alongBands, points.Y + eddies * acrossBands, points.Z - eddies * alongBands);

    /// <param name="wind">How far the wind pushes the bands at this point, from -1 (to the south) to 1 (to the north).</param>
    /// <param name="streak">The brightness of the streaks at this point, from -1 (dark) to 1 (bright).</param>
    static Color GetColor(GasGiant giant, float longitude, float latitude, float wind, float streak)
    {
        // The winds die down toward the poles.
        var windStrength = MathF.Cos(latitude * MathF.PI / 180);
        var bandLatitude = latitude + wind * giant.Unrest * windStrength;

        // Where storms overlap, the one that covers more of this point is visible.
        var stormOpacity = 0f;
        var stormColor = Color.White;
        foreach (var storm in giant.Storms)
        {
            // The position relative to the storm, whose edge is at a distance of 1.
            var x = MathF.IEEERemainder(longitude - storm.Longitude, 360) / storm.Width;
            var y = (latitude - storm.Latitude) / storm.Height;
            var distance = MathF.Sqrt(x * x + y * y);
            if (distance > 2.2f) continue;

            // The bands bend around a storm, most of all above and below its center.
            var nearnessToEdge = MathF.Max(0, 1 - MathF.Abs(distance - 1) / 1.2f);
            var bend = storm.Height * 0.55f * nearnessToEdge * MathF.Exp(-x * x * 0.5f);
            bandLatitude += MathF.Sign(y) * bend;

            var opacity = Math.Clamp((1.06f + wind * 0.22f - distance) * 4, 0, 1);
            if (opacity <= stormOpacity) continue;

            // The storm has streaks of its own in the shape of a spiral, and is brighter in the middle.
            var spiral = MathF.Sin(distance * 15 + MathF.Atan2(y, x) * 2 + wind * 2.5f);
            var brightness = 1 + spiral * 0.07f + (0.6f - distance) * 0.12f;
            stormOpacity = opacity;
            stormColor = Shade(ToColor(storm.Color), brightness);
        }
        var bandColor = Shade(GetBandColor(giant.Bands, bandLatitude), 1 + streak * giant.Streaks);
        return Color.Lerp(bandColor, stormColor, stormOpacity * 0.92f);
    }

    static Color GetBandColor(Band[] bands, float latitude)
    {
        var next = 1;
        while (next < bands.Length - 1 && bands[next].Latitude < latitude)
            next++;
        var south = bands[next - 1];
        var north = bands[next];
        var fraction = Math.Clamp((latitude - south.Latitude) / (north.Latitude - south.Latitude), 0, 1);
        return Color.Lerp(ToColor(south.Color), ToColor(north.Color), Curve.SmoothStep(fraction));
    }

    static Color ToColor(uint rgb) => Color.FromBytes((int)(rgb >> 16), (int)(rgb >> 8 & 255), (int)(rgb & 255));

    static Color Shade(Color color, float brightness) =>
        new(color.R * brightness, color.G * brightness, color.B * brightness);
}
