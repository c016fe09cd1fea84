using System.Numerics;
using static Verdanova.Game.WideMath;

namespace Verdanova.Game;

// Paints the domes, which are transparent, over everything behind them.
sealed partial class VistaPainter
{
    const int Ribs = 20, Rings = 5;

    /// <summary>The thickness of a beam, in meters.</summary>
    const float Beam = 0.4f;

    static readonly Vector3 metal = new(0.62f, 0.63f, 0.66f);

    /// <returns>The color including the domes, and how much of what is behind them is still visible, from 0 to 1.</returns>
    (Vector3Wide Color, Lanes Clear) Glass(Vector3Wide direction, Lanes depth, Vector3Wide color)
    {
        var clear = Lanes.One;
        var squared = Vector3Wide.Dot(direction, direction);
        foreach (var dome in valley.Town.Domes)
        {
            var middle = new Vector3(dome.X, Town.Ground + 1.5f - Eye, dome.Z);
            var along = Vector3Wide.Dot(direction, middle) / squared;
            var nearest = (Vector3Wide)middle - direction * along;
            var inside = (dome.Radius * dome.Radius) - Vector3Wide.Dot(nearest, nearest);
            if (!Vector.GreaterThanAny(inside, Lanes.Zero)) continue;
            var half = Vector.SquareRoot(Vector.Max(Lanes.Zero, inside) / squared);
            AddPane(along + half, isFront: false);
            AddPane(along - half, isFront: true);

            void AddPane(Lanes at, bool isFront)
            {
                var normal = (direction * at - middle) * (1 / dome.Radius);
                var isSeen = Vector.GreaterThan(inside, Lanes.Zero) & Vector.LessThan(at, depth) & Vector.GreaterThan(normal.Y, Lanes.Zero);
                if (!Vector.LessThanAny(isSeen, Vector<int>.Zero)) return;
                var look = direction.Unit;
                var outwards = isFront ? normal : normal * -1;
                var facing = Vector3Wide.Dot(look, outwards);
                var mirrored = look - outwards * (facing * 2);
                var shine = isFront ? 0.04f + SquareRepeatedly(Clamp01(1 + facing), 2) * 0.7f : Lanes.Zero;
                var frame = Frame(normal, dome.Radius, at * (1 / lens)) * (isFront ? 0.9f : 0.35f);
                var beams = (Vector3Wide)metal * ((Vector3Wide)scenery.Sunlight * (Clamp01(Vector3Wide.Dot(outwards, scenery.ToSun)) * 0.8f + 0.08f) + (scenery.Zenith + Reflected + lamplight * (scenery.Lamps * (1 - scenery.Air) * 0.12f)));
                var pane = Vector3Wide.Mix(color * new Vector3(0.88f, 0.95f, 0.95f), Air(mirrored with { Y = Vector.Abs(mirrored.Y) }), shine);
                pane += lamplight * (scenery.Lamps * 0.014f);
                color = Vector3Wide.Where(isSeen, Vector3Wide.Mix(pane, beams, frame), color);
                clear = Vector.ConditionalSelect(isSeen, clear * (1 - shine) * (1 - frame) * 0.94f, clear);
            }
        }
        return (color, clear);
    }

    /// <summary>
    /// Returns how much of the glass is covered by the frame: ribs that go up from the base, and horizontal rings.
    /// </summary>
    static Lanes Frame(Vector3Wide normal, float radius, Lanes pixel)
    {
        Span<float> turns = stackalloc float[Lanes.Count], heights = stackalloc float[Lanes.Count];
        for (var i = 0; i < turns.Length; i++)
        {
            turns[i] = MathF.Atan2(normal.Z[i], normal.X[i]) / MathF.Tau * Ribs;
            heights[i] = MathF.Asin(Math.Clamp(normal.Y[i], 0, 1)) / MathF.PI * 2 * Rings;
        }
        var around = Vector.SquareRoot(Clamp01(1 - normal.Y * normal.Y));
        return Vector.Max(Beams(new(turns), around * (MathF.Tau / Ribs * radius)), Beams(new(heights), new(MathF.PI / 2 / Rings * radius)));

        // There is a beam at each whole number. Its edges are as sharp as the pixels allow.
        Lanes Beams(Lanes place, Lanes apart) =>
            Clamp01((Beam / 2 - FromWhole(place) * apart) / pixel + 0.5f) * Vector.Min(Lanes.One, new Lanes(Beam) / pixel + 0.25f);
    }
}
