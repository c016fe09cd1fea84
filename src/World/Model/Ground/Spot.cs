using System.Numerics;
using System.Runtime.CompilerServices;
using Points = Verdanova.Engine.SphereNoise.Points;

namespace Verdanova.World;

/// <summary>
/// A group of neighboring points on the ground. They are randomly displaced by a small distance, so that landforms have irregular
/// edges.
/// </summary>
public readonly struct Spot
{
    static readonly SphereNoise noise = new(1);

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public Spot(Points position, float wander)
    {
        Place = position;
        var direction = new Points(Draw(position), Draw(position + new Vector3(1.4f, 0.6f, 1)),
            Draw(position + new Vector3(0.6f, 2.2f, 1.4f)));
        var up = Dot(direction, position);
        Displacement = new(direction.X - position.X * up, direction.Y - position.Y * up, direction.Z - position.Z * up);
        var inArea = position + Displacement * wander;
        var length = Vector.SquareRoot(Dot(inArea, inArea));
        InArea = new(inArea.X / length, inArea.Y / length, inArea.Z / length);
    }

    public Points Place { get; }

    /// <summary>The random displacement of the points along the ground.</summary>
    public Points Displacement { get; }

    /// <summary>The points as displaced for areas, whose edges are the most irregular.</summary>
    public Points InArea { get; }

    /// <summary>The points as displaced for patterns in the ground.</summary>
    public Points Grain => Place + Displacement * 0.04f;

    static Vector<float> Draw(Points p) => noise.Fractal(p * 5, 5, 0.45f);

    static Vector<float> Dot(Points a, Points b) => a.X * b.X + a.Y * b.Y + a.Z * b.Z;
}
