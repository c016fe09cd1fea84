using System.Numerics;
using System.Runtime.CompilerServices;
using Points = Verdanova.Engine.SphereNoise.Points;

namespace Verdanova.Game;

/// <summary>Some neighbouring points of a world's ground. Chance leads them a little astray, so that nothing is drawn with a ruler.</summary>
readonly struct Spot
{
    static readonly SphereNoise noise = new(1);

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public Spot(Points place, float wander)
    {
        Place = place;
        var way = new Points(noise.Fractal(place * 5, 5, 0.45f), noise.Fractal(place * 5 + new Vector3(7, 3, 5), 5, 0.45f), noise.Fractal(place * 5 + new Vector3(3, 11, 7), 5, 0.45f));
        var up = Dot(way, place);
        Astray = new(way.X - place.X * up, way.Y - place.Y * up, way.Z - place.Z * up);
        var inArea = place + Astray * wander;
        var length = Vector.SquareRoot(Dot(inArea, inArea));
        InArea = new(inArea.X / length, inArea.Y / length, inArea.Z / length);
    }

    public Points Place { get; }

    /// <summary>Along the ground.</summary>
    public Points Astray { get; }

    /// <summary>Where the points are for areas, whose edges wander most.</summary>
    public Points InArea { get; }

    /// <summary>Where they are for the grain of the ground.</summary>
    public Points Grain => Place + Astray * 0.04f;

    static Vector<float> Dot(Points a, Points b) => a.X * b.X + a.Y * b.Y + a.Z * b.Z;
}
