using System.Numerics;
using Points = Verdanova.Engine.SphereNoise.Points;

namespace Verdanova.World;

// The kinds of landforms, and their shapes.
public sealed partial record Landform
{
    /// <summary>
    /// Returns the height of the ground with the landform, or for a coat, how much of the ground it covers. The distance is 0 at
    /// the outline, negative inside an area, and 1 where the landform ends.
    /// </summary>
    public delegate Vector<float> Shaping(Landform form, Vector<float> ground, Vector<float> distance, Points p);

    /// <param name="IsArea">Whether the landform is an area instead of a point or a line.</param>
    /// <param name="Step">
    /// The length of the steps of a randomly drawn line, in degrees. 0 for landforms that aren't lines.
    /// </param>
    /// <param name="Reach">The distance up to which the landform matters, as a multiple of its size.</param>
    public sealed record Kind(Shaping Shape, bool IsArea = false, float Step = 0, float Reach = 1)
    {
        /// <summary>Returns the kind with a name from the tables.</summary>
        public static Kind Parse(string name) => Kinds.GetValueOrDefault(name) ?? Coats.GetValueOrDefault(name)
            ?? throw new FormatException($"expected {string.Join(", ", Kinds.Keys.Concat(Coats.Keys))}, not '{name}'.");
    }

    static readonly Vector<float> one = Vector<float>.One;

    public static readonly IReadOnlyDictionary<string, Kind> Kinds = new Dictionary<string, Kind>
    {
        // Patterns that make the ground uneven.
        ["hills"] = new((form, ground, t, p) =>
            ground + form.Noise.Fractal(p * (1 / form.Size), 9, 0.55f) * Inside(t) * form.Height, IsArea: true),
        ["crests"] = new((form, ground, t, p) =>
            ground + form.Noise.Ridges(p * (1 / form.Size), 8) * Inside(t) * form.Height, IsArea: true),
        ["dimples"] = new((form, ground, t, p) =>
            ground + (Vector.Abs(form.Noise.Fractal(p * (1 / form.Size), 2, 0.3f)) * 2 - one) * Inside(t) * form.Height,
            IsArea: true),
        ["grooves"] = new((form, ground, t, p) => ground + Furrows(form, p) * Inside(t) * form.Height, IsArea: true),
        ["weather"] = new(Erode, IsArea: true),

        // Ground that was raised as a whole, or filled up to a level.
        ["plateau"] = new((form, ground, t, _) => ground + Inside(t) * form.Height, IsArea: true),
        ["plain"] = new((form, ground, t, _) => Mix(ground, one * form.Height, Inside(t)), IsArea: true),
        ["land"] = new(Land, IsArea: true, Reach: 4),

        ["swell"] = new((form, ground, t, _) => ground + Bell(t) * form.Height, Step: 6),
        ["range"] = new((form, ground, t, p) =>
            ground + Bell(t + form.Noise.Fractal(p * 12, 4, 0.6f) * 0.5f) * (form.Noise.Ridges(p * 16, 7) + one * 0.25f)
                * form.Height,
            Step: 3, Reach: 1.6f),
        ["canyon"] = new((form, ground, t, p) =>
            ground + Inside((t + form.Noise.Fractal(p * 25, 4) * 0.3f) * 2 - one) * form.Height, Step: 4, Reach: 1.6f),
        ["ridge"] = new((form, ground, t, _) => ground + (Bell(t * 2 - one) - Bell(t * 2.5f) * 0.4f) * form.Height, Step: 12),

        // Parallel furrows, which replace most of the existing ground.
        ["lane"] = new((form, ground, t, _) =>
            Mix(ground, ground * 0.4f + (Wave(t * 4) - one) * 0.6f * form.Height, Inside(t * 4 - one * 3)), Step: 20),

        ["crater"] = new(Crater, Reach: 2),
        ["rings"] = new((form, ground, t, _) => ground + Wave(t * 9) * Bell(t) * form.Height),
        ["volcano"] = new((form, ground, t, _) => ground + ((one - t) * (one + t * 0.5f) - Bell(t * 5) * 0.2f) * form.Height),
    };

    /// <summary>Erodes the ground above sea level, most of all where it is high.</summary>
    static Vector<float> Erode(Landform form, Vector<float> ground, Vector<float> t, Points p)
    {
        if (Vector.LessThanOrEqualAll(ground, Vector<float>.Zero)) return ground;

        var height = Vector.Max(ground, Vector<float>.Zero);
        return ground
            + height * height / (height + one) * (form.Noise.Ridges(p * (1 / form.Size), 8) - one * 0.45f) * form.Height;
    }

    /// <summary>
    /// Adds land, with beaches and plains on one side of the coast, and a shelf and the slope to the deep sea on the other.
    /// </summary>
    static Vector<float> Land(Landform form, Vector<float> ground, Vector<float> t, Points p)
    {
        if (Vector.LessThanAny(Vector.Abs(t), one))
            t += form.Noise.Fractal(p * 30, 5, 0.6f) * Bell(t) * 0.8f;
        var inland = one * 0.1f + Rise(t * -0.2f) * form.Height;
        var sea = Mix(ground, t * -0.15f, Inside((t - one) * 0.33f));
        return Vector.Max(ground, Vector.ConditionalSelect(Vector.LessThan(t, Vector<float>.Zero), inland, sea));
    }

    static Vector<float> Crater(Landform form, Vector<float> ground, Vector<float> t, Points p)
    {
        var square = t * t;
        var bowl = Vector.Min(square * square, one) * 1.3f - one;
        // Craters of medium size have a peak in the middle, where the ground has sprung back.
        if (form.Size is > 0.025f and < 0.14f)
            bowl += Bell(t * 5) * 0.35f;
        var rim = Bell(t - one) * 0.3f;
        return ground + Vector.ConditionalSelect(Vector.LessThan(t, one), bowl, rim) * form.Height;
    }

    /// <summary>Returns a value that is 1 up to a distance of 0, and falls smoothly to 0 at a distance of 1.</summary>
    static Vector<float> Inside(Vector<float> t) => one - Rise(t);

    /// <summary>Returns a bell curve, which is 1 at a distance of 0, and 0 from a distance of 1.</summary>
    static Vector<float> Bell(Vector<float> t)
    {
        var rest = Vector.Max(one - t * t, Vector<float>.Zero);
        return rest * rest;
    }

    /// <summary>Returns a value that rises smoothly from 0 to 1 between a distance of 0 and 1.</summary>
    static Vector<float> Rise(Vector<float> t)
    {
        t = Vector.Min(one, Vector.Max(Vector<float>.Zero, t));
        return t * t * (one * 3 - t * 2);
    }

    /// <summary>Returns a wave that goes from 1 to -1 and back in each unit of distance.</summary>
    static Vector<float> Wave(Vector<float> t) => Rise(Vector.Abs(t - Vector.Floor(t) - one * 0.5f) * 2) * 2 - one;

    /// <summary>Returns a wave from 1 to -1 that covers a whole area with nearly parallel lines.</summary>
    static Vector<float> Furrows(Landform form, Points p) =>
        Wave((p.X * 0.5f + p.Y * 0.8f) * (1 / form.Size) + form.Noise.Fractal(p * 4, 3));

    static Vector<float> Mix(Vector<float> a, Vector<float> b, Vector<float> t) => a + (b - a) * t;
}
