using System.Numerics;

namespace Verdanova.World;

/// <summary>
/// Draws a map of the lamps that there would be if people lived everywhere. The first towns are at random positions. Each later
/// town is close to an earlier one, connected to it by a road, and smaller.
/// </summary>
static class CityLights
{
    const int TownCount = 40_000, FirstTowns = 5000;

    public static Texture Map(int width) => new LampMap(width).Draw();

    sealed class LampMap(int width)
    {
        readonly int height = width / 2;
        readonly SeededRandom random = new(9);
        readonly byte[] levels = new byte[width * width / 2];

        public Texture Draw()
        {
            for (var i = 0; i < levels.Length; i++)
                levels[i] = (byte)random.Integer(10, 24); // the countryside isn't completely dark

            var towns = new Vector2[TownCount];
            for (var i = 0; i < TownCount; i++)
            {
                var size = MathF.Sqrt(FirstTowns / (i + 1f));
                towns[i] = i < FirstTowns ? PickPosition() : AddRoad(towns[random.Integer(0, i)], size);
                AddTown(towns[i], size);
            }
            var map = new Texture(width, height, gray: true);
            map.SetGrayValues(levels);
            return map;
        }

        /// <summary>Returns a random position. All parts of the globe have the same chance.</summary>
        Vector2 PickPosition()
        {
            var x = random.Unit() * width;
            var latitude = MathF.Asin(random.Float(-0.99f, 0.99f));
            return new(x, (0.5f + latitude / MathF.PI) * height);
        }

        void AddTown(Vector2 position, float size)
        {
            var radius = MathF.Min(6, 0.5f + size);
            for (var lamps = 2 * radius * radius; lamps > 0; lamps--)
            {
                var lamp = PickPositionNear(position, radius * random.Unit() * random.Unit());
                AddLamp(lamp, random.Float(0.1f, 0.6f));
            }
        }

        /// <summary>Adds a curved road that begins at a town. Returns its end.</summary>
        Vector2 AddRoad(Vector2 start, float size)
        {
            var length = random.Float(0.3f, 1.2f) * size * width * 0.0075f;
            var end = PickPositionNear(start, length);
            var bend = PickPositionNear(start, length * 0.25f) - start;

            for (var fraction = 0f; fraction < 1; fraction += 0.8f / length)
            {
                var point = Vector2.Lerp(start, end, fraction) + bend * MathF.Sin(fraction * MathF.PI);
                AddLamp(PickPositionNear(point, 0.4f), random.Float(0.05f, 0.25f));
            }
            return end;
        }

        Vector2 PickPositionNear(Vector2 position, float distance)
        {
            var (sine, cosine) = MathF.SinCos(random.Float(0, MathF.Tau));
            // The map is stretched horizontally toward the poles.
            var stretch = 1 / MathF.Max(0.1f, MathF.Cos((position.Y / height - 0.5f) * MathF.PI));
            return position + new Vector2(cosine * stretch, sine) * distance;
        }

        /// <summary>Adds a lamp at a position between the centers of four pixels, and distributes its light among them.</summary>
        void AddLamp(Vector2 position, float brightness)
        {
            var left = (int)MathF.Floor(position.X);
            var bottom = (int)MathF.Floor(position.Y);
            var right = position.X - left;
            var up = position.Y - bottom;

            AddLight(left, bottom, (1 - right) * (1 - up), brightness);
            AddLight(left + 1, bottom, right * (1 - up), brightness);
            AddLight(left, bottom + 1, (1 - right) * up, brightness);
            AddLight(left + 1, bottom + 1, right * up, brightness);
        }

        void AddLight(int column, int row, float share, float brightness)
        {
            column = (column % width + width) % width;
            row = Math.Clamp(row, 0, height - 1);
            ref var level = ref levels[row * width + column];
            level = (byte)Math.Min(255, level + brightness * share * 255);
        }
    }
}
