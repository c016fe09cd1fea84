using System.Numerics;

namespace Verdanova.Game;

// Derives the scenery from the state of a world.
sealed partial record Scenery
{
    static readonly Vector3 blueZenith = new(0.035f, 0.13f, 0.40f), blueHorizon = new(0.50f, 0.61f, 0.72f);

    /// <summary>Returns the scenery of a world in its current state.</summary>
    public static Scenery Of(QVGame world, int town)
    {
        var soil = GetAverageColor(WorldSphere.DiffuseMap(world.planetName, world.gameID));

        // Even thin air carries dust, which has the color of the ground. Oxygen makes the sky blue.
        var pressure = MathF.Max(0, (float)world.airPressureRatio()); // can be below 0 in the middle of a simulation step
        var air = 1 - MathF.Exp(pressure * -250);
        var blue = Math.Clamp((float)world.oxygenRatio() * 5, 0, 1);
        var dust = Vector3.Lerp(soil, new(0.42f), 0.35f) * 1.55f;
        var sea = Math.Clamp(((float)world.oceanTotalRatio() - 0.01f) * 5, 0, 1);

        return new()
        {
            Zenith = Vector3.Lerp(dust * 0.28f, blueZenith, blue) * air,
            Horizon = Vector3.Lerp(dust, blueHorizon, blue) * air,
            Air = air,
            Visibility = float.Lerp(14000, 26000, blue) / MathF.Max(air, 0.01f),
            Clouds = pressure > 0.1f ? MathF.Min(pressure * 1.5f, 1) * (0.2f + 0.3f * sea) : 0,
            Sand = soil,
            Rock = soil * new Vector3(0.5f, 0.46f, 0.46f),
            Sea = sea > 0 ? float.Lerp(-42, 0, MathF.Sqrt(sea)) : -1000,
            Snow = sea > 0 ? Math.Clamp((260000 - (float)world.heat()) / 40000, 0, 1) : 0, // salt water freezes below 0 °C
            Green = Math.Clamp((float)world.biomassOpacity() * 1.5f, 0, 1),
            Town = town,
            Lamps = 0.15f + 0.85f * (1 - air),
        };
    }

    /// <param name="brightness">The brightness of the sun, where 1 is that on the innermost world.</param>
    public Scenery WithSunlight(float brightness, Color tint) => this with
    {
        SunSize = 0.4f + 0.8f * brightness,
        Sunlight = Sunlight * new Vector3(tint.R, tint.G, tint.B) * (0.6f + 0.4f * brightness),
    };

    /// <summary>Returns the average color of a map, leaving out the areas around the poles.</summary>
    static Vector3 GetAverageColor(Texture map)
    {
        const int Columns = 32, Rows = 12;
        var sum = Vector3.Zero;
        for (var row = 0; row < Rows; row++)
        {
            for (var column = 0; column < Columns; column++)
            {
                var x = column * map.Width / Columns;
                var y = map.Height / 4 + row * map.Height / 2 / Rows;
                var color = map[x, y];
                var light = new Vector3(color.Red, color.Green, color.Blue) / 255;
                sum += light * light;
            }
        }
        return sum / (Columns * Rows);
    }
}
