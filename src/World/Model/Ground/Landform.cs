using System.Numerics;
using System.Runtime.CompilerServices;

namespace Verdanova.World;

/// <summary>
/// A large feature of the ground, such as a continent, a mountain range, or a crater. Also describes the <see cref="Coats"/>,
/// which color the ground.
/// </summary>
/// <param name="Size">
/// The distance that the landform extends beyond its outline or, for a pattern, the length of its waves. The globe has a radius
/// of 1.
/// </param>
/// <param name="Height">In kilometers, and negative for a depth. Coats use this value in other ways.</param>
/// <param name="Place">The outline of the landform, or null if it is everywhere.</param>
public sealed partial record Landform(Landform.Kind Of, float Size, float Height, Outline? Place, SphereNoise Noise)
{
    const float MaxWander = 1.5f * MathF.PI / 180;

    /// <summary>The color of a coat.</summary>
    public Color Color { get; init; }

    /// <summary>
    /// Returns the part of the landform that can matter within a radius around a point, or null if it is out of reach.
    /// </summary>
    public Landform? GetPartNear(Vector3 point, float radius, float wander)
    {
        if (Place == null) return this;

        var displacement = Of.IsArea ? wander : Wander;
        var part = Place.GetPartNear(point, radius + displacement, Size * Of.Reach);
        return part == null ? null : this with { Place = part };
    }

    /// <summary>Returns the height of the ground with the landform.</summary>
    public Vector<float> Shape(Vector<float> ground, in Spot spot) => Shape(ground, ground, spot);

    /// <summary>Returns how much of the ground the color covers, from 0 to 1.</summary>
    public Vector<float> Cover(Vector<float> ground, in Spot spot) => Shape(ground, Vector<float>.Zero, spot) * Color.A;

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    Vector<float> Shape(Vector<float> ground, Vector<float> outOfReach, in Spot spot)
    {
        if (Place == null) return Of.Shape(this, ground, Vector<float>.Zero, spot.Grain);

        var distance = Place.DistanceFrom(Of.IsArea ? spot.InArea : spot.Place + spot.Displacement * Wander) * (1 / Size);
        // Checks each point on its own. Otherwise, the result would depend on how many points the machine calculates at once.
        var isInReach = Vector.LessThan(distance, new Vector<float>(Of.Reach));
        return isInReach == Vector<int>.Zero
            ? outOfReach
            : Vector.ConditionalSelect(isInReach, Of.Shape(this, ground, distance, spot.Grain), outOfReach);
    }

    // Landforms that aren't lines are distorted less, because craters are nearly round.
    float Wander => Math.Min(Size * (Of.Step > 0 ? 0.5f : 0.15f), MaxWander);
}
