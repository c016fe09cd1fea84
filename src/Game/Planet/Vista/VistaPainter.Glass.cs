using System.Numerics;
using static Verdanova.Game.WideMath;

namespace Verdanova.Game;

// Paints the domes, which are transparent, over everything behind them.
sealed partial class VistaPainter
{
    /// <summary>The number of beams in the frame of a dome: ribs that go up from the base, and horizontal rings.</summary>
    const int Ribs = 20, Rings = 5;

    /// <summary>The width of a beam, in meters.</summary>
    const float BeamWidth = 0.4f;

    /// <summary>The height of a dome's base above the ground, in meters.</summary>
    const float DomeBase = 1.5f;

    static readonly Vector3 metal = new(0.62f, 0.63f, 0.66f), glassTint = new(0.88f, 0.95f, 0.95f);

    /// <summary>Adds the domes to the color of what is behind them.</summary>
    /// <param name="depth">The distance of what is behind the domes, measured forward along the z axis.</param>
    /// <returns>The new color, and how much of what is behind the domes is still visible, from 0 to 1.</returns>
    (Vector3Wide Color, Lanes Transmittance) AddDomes(Vector3Wide direction, Lanes depth, Vector3Wide color)
    {
        var transmittance = Lanes.One;
        var lengthSquared = Vector3Wide.Dot(direction, direction);
        foreach (var dome in valley.Town.Domes)
        {
            // A line of sight enters and leaves the dome at the same distance from the point that is nearest to the center.
            var center = new Vector3(dome.X, Town.Ground + DomeBase - EyeHeight, dome.Z);
            var nearestDepth = Vector3Wide.Dot(direction, center) / lengthSquared;
            var fromCenter = center - direction * nearestDepth;
            var halfChordSquared = (dome.Radius * dome.Radius) - Vector3Wide.Dot(fromCenter, fromCenter);
            var isHit = Vector.GreaterThan(halfChordSquared, Lanes.Zero);
            if (!IsAnySet(isHit)) continue;

            var halfChord = Vector.SquareRoot(Vector.Max(Lanes.Zero, halfChordSquared) / lengthSquared);

            // The far side is added first, because it is seen through the near side.
            foreach (var isNearSide in (ReadOnlySpan<bool>)[false, true])
            {
                var glassDepth = isNearSide ? nearestDepth - halfChord : nearestDepth + halfChord;
                var normal = (direction * glassDepth - center) * (1 / dome.Radius);
                var isAboveBase = Vector.GreaterThan(normal.Y, Lanes.Zero);
                var isVisible = isHit & isAboveBase & Vector.LessThan(glassDepth, depth);
                if (!IsAnySet(isVisible)) continue;

                var frame = GetFrameCoverage(normal, dome.Radius, pixelSize: glassDepth * (1 / focalLength));
                var (newColor, newTransmittance) = AddGlass(color, transmittance, direction.Unit, normal, frame, isNearSide);
                color = Vector3Wide.Select(isVisible, newColor, color);
                transmittance = Vector.ConditionalSelect(isVisible, newTransmittance, transmittance);
            }
        }
        return (color, transmittance);
    }

    /// <summary>Adds one side of a dome to the color of what is behind it, and reduces the transmittance accordingly.</summary>
    /// <param name="normal">The direction from the center of the dome to the glass, with a length of 1.</param>
    /// <param name="frame">How much of the glass is covered by the frame, from 0 to 1.</param>
    (Vector3Wide Color, Lanes Transmittance) AddGlass(
        Vector3Wide color, Lanes transmittance, Vector3Wide lookDirection, Vector3Wide normal, Lanes frame, bool isNearSide)
    {
        // Only the near side reflects the sky: little where it faces the viewer, and a lot where it is seen at a shallow angle.
        var towardViewer = isNearSide ? normal : normal * -1;
        var shallowness = Clamp01(1 + Vector3Wide.Dot(lookDirection, towardViewer));
        var reflectivity = isNearSide ? 0.04f + SquareRepeatedly(shallowness, 2) * 0.7f : Lanes.Zero;

        var glass = Vector3Wide.Mix(color * glassTint, GetReflectedSky(lookDirection, towardViewer), reflectivity);
        glass += lamplight * (scenery.Lamps * 0.014f);

        var frameOpacity = frame * (isNearSide ? 0.9f : 0.35f);
        var newColor = Vector3Wide.Mix(glass, GetBeamColor(towardViewer), frameOpacity);
        var newTransmittance = transmittance * (1 - reflectivity) * (1 - frameOpacity) * 0.94f;
        return (newColor, newTransmittance);
    }

    Vector3Wide GetBeamColor(Vector3Wide normal)
    {
        var sunlight = scenery.Sunlight * (Clamp01(Vector3Wide.Dot(normal, scenery.ToSun)) * 0.8f + 0.08f);
        var lamps = lamplight * (scenery.Lamps * (1 - scenery.Air) * 0.12f);
        var otherLight = scenery.Zenith + Reflected + lamps;
        return metal * (sunlight + otherLight);
    }

    /// <summary>Returns how much of the glass is covered by its frame, from 0 to 1.</summary>
    static Lanes GetFrameCoverage(Vector3Wide normal, float domeRadius, Lanes pixelSize)
    {
        // The position on the dome, measured in ribs and rings. The middle of each beam is at a whole number.
        Span<float> ribPositions = stackalloc float[Lanes.Count], ringPositions = stackalloc float[Lanes.Count];
        for (var i = 0; i < Lanes.Count; i++)
        {
            ribPositions[i] = MathF.Atan2(normal.Z[i], normal.X[i]) / MathF.Tau * Ribs;
            ringPositions[i] = MathF.Asin(Math.Clamp(normal.Y[i], 0, 1)) / MathF.PI * 2 * Rings;
        }

        // The ribs meet at the top of the dome.
        var horizontalRadius = Vector.SquareRoot(Clamp01(1 - normal.Y * normal.Y));
        var ribSpacing = horizontalRadius * (MathF.Tau / Ribs * domeRadius);
        var ringSpacing = new Lanes(MathF.PI / 2 / Rings * domeRadius);

        var ribs = GetBeamCoverage(new(ribPositions), ribSpacing, pixelSize);
        var rings = GetBeamCoverage(new(ringPositions), ringSpacing, pixelSize);
        return Vector.Max(ribs, rings);
    }

    /// <summary>
    /// Returns how much of a pixel is covered by the nearest beam, from 0 to 1. The edges of the beam are as sharp as the pixels
    /// allow. A beam that is thinner than a pixel is partly transparent.
    /// </summary>
    /// <param name="position">The position among the beams, which are at whole numbers.</param>
    /// <param name="spacing">The distance between two beams, in meters like <paramref name="pixelSize"/>.</param>
    static Lanes GetBeamCoverage(Lanes position, Lanes spacing, Lanes pixelSize)
    {
        var distanceFromMiddle = DistanceToWhole(position) * spacing;
        var coverage = Clamp01((BeamWidth / 2 - distanceFromMiddle) / pixelSize + 0.5f);
        var maxCoverage = Vector.Min(Lanes.One, new Lanes(BeamWidth) / pixelSize + 0.25f);
        return coverage * maxCoverage;
    }
}
