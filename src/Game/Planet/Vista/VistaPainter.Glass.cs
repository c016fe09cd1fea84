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
    (Vector3Wide Color, Lanes Clear) AddGlass(Vector3Wide direction, Lanes depth, Vector3Wide color)
    {
        var transmittance = Lanes.One;
        var lengthSquared = Vector3Wide.Dot(direction, direction);
        foreach (var dome in valley.Town.Domes)
        {
            // The ray enters and leaves the dome at the same distance from the point that is nearest to its center.
            var center = new Vector3(dome.X, Town.Ground + 1.5f - Eye, dome.Z);
            var nearestDepth = Vector3Wide.Dot(direction, center) / lengthSquared;
            var fromCenter = (Vector3Wide)center - direction * nearestDepth;
            var inside = (dome.Radius * dome.Radius) - Vector3Wide.Dot(fromCenter, fromCenter);
            if (!Vector.GreaterThanAny(inside, Lanes.Zero)) continue;

            var halfLength = Vector.SquareRoot(Vector.Max(Lanes.Zero, inside) / lengthSquared);

            var isHit = Vector.GreaterThan(inside, Lanes.Zero);
            AddSide(ref color, ref transmittance, nearestDepth + halfLength, isFront: false);
            AddSide(ref color, ref transmittance, nearestDepth - halfLength, isFront: true);

            void AddSide(ref Vector3Wide color, ref Lanes transmittance, Lanes glassDepth, bool isFront)
            {
                var normal = (direction * glassDepth - center) * (1 / dome.Radius);
                var isVisible = isHit & Vector.LessThan(glassDepth, depth) & Vector.GreaterThan(normal.Y, Lanes.Zero);
                if (!Vector.LessThanAny(isVisible, Vector<int>.Zero)) return;

                var lookDirection = direction.Unit;
                var outward = isFront ? normal : normal * -1;
                var facing = Vector3Wide.Dot(lookDirection, outward);
                var mirrored = lookDirection - outward * (facing * 2);
                var shine = isFront ? 0.04f + SquareRepeatedly(Clamp01(1 + facing), 2) * 0.7f : Lanes.Zero;
                var pane = Vector3Wide.Mix(color * new Vector3(0.88f, 0.95f, 0.95f),
                    GetAirColor(mirrored with { Y = Vector.Abs(mirrored.Y) }), shine);
                pane += lamplight * (scenery.Lamps * 0.014f);

                var frame = GetFrameCoverage(normal, dome.Radius, glassDepth * (1 / lens)) * (isFront ? 0.9f : 0.35f);
                color = Vector3Wide.Where(isVisible, Vector3Wide.Mix(pane, GetBeamColor(outward), frame), color);
                transmittance = Vector.ConditionalSelect(isVisible, transmittance * (1 - shine) * (1 - frame) * 0.94f,
                    transmittance);
            }
        }
        return (color, transmittance);
    }

    Vector3Wide GetBeamColor(Vector3Wide normal)
    {
        var sunlight = (Vector3Wide)scenery.Sunlight * (Clamp01(Vector3Wide.Dot(normal, scenery.ToSun)) * 0.8f + 0.08f);
        var otherLight = scenery.Zenith + Reflected + lamplight * (scenery.Lamps * (1 - scenery.Air) * 0.12f);
        return (Vector3Wide)metal * (sunlight + otherLight);
    }

    /// <summary>
    /// Returns how much of the glass is covered by the frame: ribs that go up from the base, and horizontal rings.
    /// </summary>
    static Lanes GetFrameCoverage(Vector3Wide normal, float radius, Lanes pixelSize)
    {
        Span<float> longitudes = stackalloc float[Lanes.Count], latitudes = stackalloc float[Lanes.Count];
        for (var i = 0; i < longitudes.Length; i++)
        {
            longitudes[i] = MathF.Atan2(normal.Z[i], normal.X[i]) / MathF.Tau * Ribs;
            latitudes[i] = MathF.Asin(Math.Clamp(normal.Y[i], 0, 1)) / MathF.PI * 2 * Rings;
        }
        var circumference = Vector.SquareRoot(Clamp01(1 - normal.Y * normal.Y));
        var ribs = GetBeams(new(longitudes), circumference * (MathF.Tau / Ribs * radius));
        var rings = GetBeams(new(latitudes), new(MathF.PI / 2 / Rings * radius));
        return Vector.Max(ribs, rings);

        // There is a beam at each whole number. Its edges are as sharp as the pixels allow.
        Lanes GetBeams(Lanes position, Lanes spacing)
        {
            var coverage = Clamp01((Beam / 2 - FromWhole(position) * spacing) / pixelSize + 0.5f);
            var maxCoverage = Vector.Min(Lanes.One, new Lanes(Beam) / pixelSize + 0.25f);
            return coverage * maxCoverage;
        }
    }
}
