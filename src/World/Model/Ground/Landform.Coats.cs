using System.Numerics;
using Points = Verdanova.Engine.SphereNoise.Points;

namespace Verdanova.World;

// The kinds of coats, which color the ground. Each returns how much of the ground it covers, from 0 to 1. The height of the
// ground is also given as a number from 0 to 1, as on the height map.
public sealed partial record Landform
{
    public static readonly IReadOnlyDictionary<string, Kind> Coats = new Dictionary<string, Kind>
    {
        ["all"] = new((_, _, _, _) => one),

        // Coats that depend on the height of the ground. The first one increases evenly with it. The others have a ragged edge.
        ["rise"] = new((_, ground, _, _) => ground),
        ["high"] = new((form, ground, _, p) => Rise((ground - one * form.Height + Rough(form, p) * 0.06f) * 5 + one * 0.5f)),
        ["low"] = new((form, ground, _, p) => Rise((one * form.Height - ground + Rough(form, p) * 0.06f) * 5 + one * 0.5f)),

        // Irregular coats, everywhere or in an area. Their Height is how much of the ground they cover.
        ["patches"] = new((form, _, t, p) => Rise(Rough(form, p) * 1.5f + one * (form.Height + 0.5f)) * Inside(t), IsArea: true),
        ["veins"] = new((form, _, t, p) =>
            Rise(one - Vector.Abs(form.Noise.Fractal(p * (1 / form.Size), 4, 0.55f)) * (12 / form.Height)) * Inside(t),
            IsArea: true),

        ["stripes"] = new((form, _, t, p) => Rise(Furrows(form, p)) * Inside(t), IsArea: true),

        ["area"] = new((form, _, t, p) => Inside(t + form.Noise.Fractal(p * 7, 7, 0.62f) * 1.3f), IsArea: true, Reach: 2.4f),
        ["line"] = new((form, _, t, p) => Bell(t) * Rise(form.Noise.At(p * 9) + one * 0.8f), Step: 16),
        ["ring"] = new((form, _, t, p) => Bell(t * 4 - one * 2.6f) * Rise(Rough(form, p) + one * 0.9f)),

        // Material that an impact has thrown out, in all directions but not evenly.
        ["rays"] = new((form, _, t, p) =>
        {
            var away = p + -form.Place!.Middle;
            var length = Vector.SquareRoot(away.X * away.X + away.Y * away.Y + away.Z * away.Z) + one * 1e-4f;
            var direction = new Points(away.X / length, away.Y / length, away.Z / length);
            var ray = Rise((form.Noise.At(direction * 5) + form.Noise.At(direction * 13) * 0.7f) * 2.2f)
                * Rise(form.Noise.Fractal(p * 30, 3) + one);
            var end = Vector.Max(one - t, Vector<float>.Zero);
            return Vector.Min(one, Bell(t * 5) + ray * end + end * end * end * end * 0.7f);
        }),

        // A belt along a parallel. Its Height is the distance of the parallel from the plane of the equator, for a globe of
        // radius 1.
        ["belt"] = new((form, _, _, p) =>
        {
            var whirl = form.Noise.Fractal(p * new Vector3(7, 22, 7), 6, 0.62f);
            return Inside(Vector.Abs(p.Y - one * form.Height + whirl * form.Size * 0.35f) * (2 / form.Size) - one * 0.4f);
        }),
    };

    static Vector<float> Rough(Landform form, Points p) => form.Noise.Fractal(p * (1 / form.Size), 7, 0.6f);
}
