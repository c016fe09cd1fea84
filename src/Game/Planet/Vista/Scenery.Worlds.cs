using System.Numerics;

namespace Verdanova.Game;

// Derives the scenery from the state of a world. Most factors have no physical meaning. They only make the landscape look right.
sealed partial record Scenery
{
    static readonly Vector3 blueZenith = new(0.035f, 0.13f, 0.40f), blueHorizon = new(0.50f, 0.61f, 0.72f);
    static readonly Vector3 grayDust = new(0.42f);

    /// <summary>The color of rock, relative to that of the soil.</summary>
    static readonly Vector3 rockTint = new(0.5f, 0.46f, 0.46f);

    /// <summary>Returns the scenery of a world in its current state.</summary>
    /// <param name="town">The value of <see cref="Town"/>.</param>
    public static Scenery Of(QVGame world, int town)
    {
        var soil = GetAverageColor(WorldSphere.DiffuseMap(world.planetName, world.gameID));
        var pressure = MathF.Max(0, (float)world.airPressureRatio()); // can be below 0 in the middle of a simulation step
        var seaSize = GetSeaSize((float)world.oceanTotalRatio());
        var hasSea = seaSize > 0;
        var scenery = new Scenery
        {
            Clouds = GetCloudCover(pressure, seaSize),
            Sand = soil,
            Rock = soil * rockTint,
            Sea = hasSea ? GetSeaHeight(seaSize) : NoSea,
            Snow = hasSea ? GetSnowCover((float)world.heat()) : 0,
            Green = Math.Clamp((float)world.biomassOpacity() * 1.5f, 0, 1),
            Town = town,
        };
        return scenery.WithAir(pressure, (float)world.oxygenRatio());
    }

    /// <summary>
    /// Adds the air. Even thin air carries dust, which has the color of the ground. Oxygen makes the sky blue, and the view
    /// clear.
    /// </summary>
    Scenery WithAir(float pressure, float oxygenRatio)
    {
        const float DustyVisibility = 14000, ClearVisibility = 26000; // in dense air, in meters
        const float ZenithBrightness = 0.28f; // relative to the horizon
        const float LampsByDay = 0.15f, MoreLampsInDarkness = 0.85f; // without air, the sky is dark

        var air = 1 - MathF.Exp(pressure * -250); // thin air already scatters a lot of light
        var blueness = Math.Clamp(oxygenRatio * 5, 0, 1); // completely blue with as much oxygen as on Earth
        var dust = Vector3.Lerp(Sand, grayDust, 0.35f) * 1.55f;
        var zenith = Vector3.Lerp(dust * ZenithBrightness, blueZenith, blueness);
        var horizon = Vector3.Lerp(dust, blueHorizon, blueness);
        var visibility = float.Lerp(DustyVisibility, ClearVisibility, blueness);
        return this with
        {
            Air = air,
            Zenith = zenith * air,
            Horizon = horizon * air,
            Visibility = visibility / MathF.Max(air, 0.01f),
            Lamps = LampsByDay + MoreLampsInDarkness * (1 - air),
        };
    }

    /// <summary>Returns the size of the sea, from 0 for no visible sea to 1 for one that fills the valley.</summary>
    /// <param name="oceanRatio">The sea level, as a share of the world's elevation range.</param>
    static float GetSeaSize(float oceanRatio)
    {
        const float LowestVisibleSea = 0.01f;
        return Math.Clamp((oceanRatio - LowestVisibleSea) * 5, 0, 1); // full as soon as the ratio has grown by a fifth
    }

    /// <summary>Returns the height of the sea in meters. At first, it rises quickly.</summary>
    static float GetSeaHeight(float seaSize)
    {
        const float SmallestSea = -42, FullSea = 0;
        return float.Lerp(SmallestSea, FullSea, MathF.Sqrt(seaSize));
    }

    /// <summary>Returns the cloud cover, from 0 to 1. Clouds need dense air. A large sea makes more of them.</summary>
    static float GetCloudCover(float pressure, float seaSize)
    {
        const float MinPressure = 0.1f, CoverWithoutSea = 0.2f, CoverFromSea = 0.3f;
        if (pressure <= MinPressure) return 0;

        var density = MathF.Min(pressure * 1.5f, 1);
        return density * (CoverWithoutSea + CoverFromSea * seaSize);
    }

    /// <summary>Returns how much of the ground is covered with snow, from 0 to 1.</summary>
    /// <param name="heat">The average temperature of the world, in thousandths of a kelvin.</param>
    static float GetSnowCover(float heat)
    {
        const float FirstSnow = 260000, FullCover = 220000; // salt water freezes below 0 °C
        return Math.Clamp((FirstSnow - heat) / (FirstSnow - FullCover), 0, 1);
    }

    /// <param name="brightness">The brightness of the sun, where 1 is that on the innermost world.</param>
    public Scenery WithSunlight(float brightness, Color tint) => this with
    {
        SunSize = 0.4f + 0.8f * brightness,
        Sunlight = Sunlight * new Vector3(tint.R, tint.G, tint.B) * (0.6f + 0.4f * brightness),
    };

    /// <summary>Returns the average color of a map as linear light, leaving out the areas around the poles.</summary>
    static Vector3 GetAverageColor(Texture map)
    {
        // A grid of samples between 45° south and 45° north.
        const int Columns = 32, Rows = 12;
        var sum = Vector3.Zero;
        for (var row = 0; row < Rows; row++)
        {
            for (var column = 0; column < Columns; column++)
            {
                var x = column * map.Width / Columns;
                var y = map.Height / 4 + row * map.Height / 2 / Rows;
                var pixel = map[x, y];
                var color = new Vector3(pixel.Red, pixel.Green, pixel.Blue) / 255;
                sum += color * color; // squaring converts the color to an amount of light
            }
        }
        return sum / (Columns * Rows);
    }
}
