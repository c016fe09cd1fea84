using System.Numerics;

namespace Verdanova.World;

/// <summary>
/// Draws a map of the lamps that there would be if people lived everywhere. The first towns are at random positions. Each later
/// town is close to an earlier one, connected to it by a road, and smaller.
/// </summary>
static class CityLights
{
    const int Count = 40_000, First = 5000;

    public static Texture Map(int width)
    {
        var height = width / 2;
        var chance = new SeededRandom(9);
        var towns = new Vector2[Count];
        var levels = new byte[width * height];
        for (var i = 0; i < levels.Length; i++)
            levels[i] = (byte)chance.Integer(10, 24); // the countryside isn't completely dark
        for (var i = 0; i < Count; i++)
        {
            var size = MathF.Sqrt(First / (i + 1f));
            if (i < First)
            {
                towns[i] = new(chance.Unit() * width, (0.5f + MathF.Asin(chance.Float(-0.99f, 0.99f)) / MathF.PI) * height);
            }
            else
            {
                var home = towns[chance.Integer(0, i)];
                var way = chance.Float(0.3f, 1.2f) * size * width * 0.0075f;
                towns[i] = Near(home, way);
                var bend = Near(home, way * 0.25f) - home;
                for (var fraction = 0f; fraction < 1; fraction += 0.8f / way)
                    Light(Near(Vector2.Lerp(home, towns[i], fraction) + bend * MathF.Sin(fraction * MathF.PI), 0.4f),
                        chance.Float(0.05f, 0.25f));
            }
            var radius = MathF.Min(6, 0.5f + size);
            for (var lamps = 2 * radius * radius; lamps > 0; lamps--)
                Light(Near(towns[i], radius * chance.Unit() * chance.Unit()), chance.Float(0.1f, 0.6f));
        }
        var map = new Texture(width, height, gray: true);
        map.SetGrayValues(levels);
        return map;

        // The map is stretched horizontally toward the poles.
        float Stretch(float row) => 1 / MathF.Max(0.1f, MathF.Cos((row / height - 0.5f) * MathF.PI));

        Vector2 Near(Vector2 position, float distance)
        {
            var (sine, cosine) = MathF.SinCos(chance.Float(0, MathF.Tau));
            return position + new Vector2(cosine * Stretch(position.Y), sine) * distance;
        }

        void Light(Vector2 position, float brightness)
        {
            var left = MathF.Floor(position.X);
            var bottom = MathF.Floor(position.Y);
            var right = position.X - left;
            var up = position.Y - bottom;
            Add(0, 0, (1 - right) * (1 - up));
            Add(1, 0, right * (1 - up));
            Add(0, 1, (1 - right) * up);
            Add(1, 1, right * up);

            void Add(int east, int north, float fraction)
            {
                var row = Math.Clamp((int)bottom + north, 0, height - 1);
                ref var level = ref levels[row * width + (((int)left + east) % width + width) % width];
                level = (byte)Math.Min(255, level + brightness * fraction * 255);
            }
        }
    }
}
