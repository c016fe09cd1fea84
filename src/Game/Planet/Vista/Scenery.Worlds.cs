using System.Numerics;

namespace Verdanova.Game;

// Derives the scenery from the state of a world. Most factors have no physical meaning. They only make the landscape look right.
sealed partial record Scenery
{
    static readonly Vector3 blueZenith = new(0.035f, 0.13f, 0.40f), blueHorizon = new(0.50f, 0.61f, 0.72f);
    static readonly Vector3 grayDust = new(0.42f);

    /// <summary>Returns the scenery of a world in its current state.</summary>
    /// <param name="town">The value of <see cref="Town"/>.</param>
    public static Scenery Of(QVGame world, int town)
    {
        var soil = GetAverageColor(WorldSphere.DiffuseMap(world.planetName, world.gameID));
        var pressure = MathF.Max(0, (float)world.airPressureRatio()); // can be below 0 in the middle of a simulation step

        // From 0 for no visible sea to 1 for one that fills the bay.
        var seaSize = Math.Clamp(((float)world.oceanTotalRatio() - 0.01f) * 5, 0, 1);
        var hasSea = seaSize > 0;

        // Even thin air carries dust, which has the color of the ground. Oxygen makes the sky blue, and the view clear.
        var air = 1 - MathF.Exp(pressure * -250);
        var blueness = Math.Clamp((float)world.oxygenRatio() * 5, 0, 1); // completely blue with as much oxygen as on Earth
        var dust = Vector3.Lerp(soil, grayDust, 0.35f) * 1.55f;
        var zenith = Vector3.Lerp(dust * 0.28f, blueZenith, blueness);
        var horizon = Vector3.Lerp(dust, blueHorizon, blueness);
        var visibilityInDenseAir = float.Lerp(14000, 26000, blueness); // in meters

        // Clouds need dense air. A large sea makes more of them.
        var cloudDensity = pressure > 0.1f ? MathF.Min(pressure * 1.5f, 1) : 0;
        var clouds = cloudDensity * (0.2f + 0.3f * seaSize);

        return new()
        {
            Zenith = zenith * air,
            Horizon = horizon * air,
            Air = air,
            Visibility = visibilityInDenseAir / MathF.Max(air, 0.01f),
            Clouds = clouds,
            Sand = soil,
            Rock = soil * new Vector3(0.5f, 0.46f, 0.46f),
            Sea = hasSea ? float.Lerp(-42, 0, MathF.Sqrt(seaSize)) : NoSea, // in meters
            Snow = hasSea ? GetSnowCover((float)world.heat()) : 0,
            Green = Math.Clamp((float)world.biomassOpacity() * 1.5f, 0, 1),
            Town = town,
            Lamps = 0.15f + 0.85f * (1 - air), // brighter in thin air, because the sky is darker
        };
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
