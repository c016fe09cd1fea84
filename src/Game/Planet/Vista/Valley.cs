using System.Numerics;
using System.Runtime.CompilerServices;
using static Verdanova.Game.WideMath;

namespace Verdanova.Game;

/// <summary>
/// The landscape in front of the viewer, who stands on a hill at (0, 0) and looks along the z axis. All distances are in meters.
/// </summary>
sealed class Valley(Scenery scenery)
{
    public SphereNoise Noise { get; } = new(4);
    public Town Town { get; } = new(scenery.Town);

    /// <summary>Returns the height of the ground, including buildings, stones, and trees.</summary>
    /// <param name="finest">The size below which details don't matter.</param>
    public Lanes GetHeight(Lanes x, Lanes z, float finest)
    {
        var ground = GetGroundHeight(x, z, finest);
        var buildings = Town.GetHeight(x, z);
        var stones = finest < 2 ? GetBoulderHeight(x, z, finest) : Lanes.Zero;
        var trees = finest < 6 ? GetTreeHeight(x, z, ground, finest) : Lanes.Zero;
        var hasBuilding = Vector.GreaterThan(buildings, Lanes.Zero);
        return ground + Vector.ConditionalSelect(hasBuilding, buildings, Vector.Max(stones, trees));
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public Lanes GetGroundHeight(Lanes x, Lanes z, float finest)
    {
        var coast = Noise.Fractal(ToNoisePoint(x, z, 1300, 3), 4) * 240;
        var outwards = z - 520 - x * 0.8f + coast;
        var basin = SmoothStep(-90, 620, outwards) * SmoothStep(11000, 4200, z + coast * 4);

        var ground = Noise.Fractal(ToNoisePoint(x, z, 420, 1), CountOctaves(420, finest));
        var height = 11 - basin * 48 + ground * (basin * 6 + 7);
        height += (GetHillHeight(x, z, -14, -12, 60) * 31 + GetHillHeight(x, z, -105, 150, 50) * 22) * scenery.Relief;

        // A table mountain on the other side of the bay, and a mountain range behind everything else.
        var table = SmoothStep(1500, 900, Distance(x, z, 2350, 4300) + coast * 1.6f);
        height += table * (430 + ground * 60) * scenery.Relief;
        var range = SmoothStep(3600, 12500, z + Vector.Abs(x) * 0.55f + coast * 2) * scenery.Relief;
        if (Vector.GreaterThanAny(range, Lanes.Zero))
            height += range * Noise.Ridges(ToNoisePoint(x, z, 5200, 7), CountOctaves(5200, finest)) * 2300;

        return Mix(height, new Lanes(Town.Ground), Town.GetLevelingMask(x, z));
    }

    /// <summary>
    /// Returns the height of the boulders. They lie in fields with smaller ones around them, but not right in front of the
    /// viewer.
    /// </summary>
    Lanes GetBoulderHeight(Lanes x, Lanes z, float finest)
    {
        var stones = Lanes.Zero;
        var field = SmoothStep(0.02f, 0.45f, Noise.Fractal(ToNoisePoint(x, z, 55, 9), 3))
            * (1 - Town.GetLevelingMask(x, z)) * SmoothStep(46, 56, z);
        if (!Vector.GreaterThanAny(field, Lanes.Zero)) return stones;

        var roughness = finest < 0.5f ? Noise.Fractal(ToNoisePoint(x, z, 1.7f, 10), 2) : Lanes.Zero;
        for (var size = 9f; size > MathF.Max(0.6f, finest * 4); size *= 0.4f)
        {
            var stone = CellularNoise.FindNearest(x * (1 / size), z * (1 / size));
            var radius = SquareRepeatedly(stone.Chance, 1) * stone.Chance * field * 0.13f;
            var dome = Vector.SquareRoot(Vector.Max(Lanes.Zero, radius * (1 + roughness) - stone.Nearest));
            var flatTop = Vector.SquareRoot(radius) * (0.72f + roughness * 0.5f);
            stones = Vector.Max(stones, Vector.Min(dome * 0.9f, flatTop) * size);
        }
        return stones;
    }

    /// <summary>Returns the height of the trees, or 0 where there are none.</summary>
    public Lanes GetTreeHeight(Lanes x, Lanes z, Lanes ground, float finest)
    {
        const float TreeSpacing = 7.5f, TwigSpacing = 1.9f;
        if (!Vector.GreaterThanAny(GetTreeDensity(x, z, ground), Lanes.Zero)) return Lanes.Zero;

        var tree = CellularNoise.FindNearest(x * (1 / TreeSpacing), z * (1 / TreeSpacing));
        var crown = Vector.Max(Lanes.Zero, 1 - tree.Nearest * 2.2f);
        if (finest < TwigSpacing)
            crown *= 1.15f - CellularNoise.FindNearest(x * (1 / TwigSpacing), z * (1 / TwigSpacing)).Nearest * 0.9f;

        // A tree is either completely there or not at all, so only the density at its center counts.
        var density = GetTreeDensity(tree.X * TreeSpacing, tree.Z * TreeSpacing, ground);
        var isThere = Vector.GreaterThan(density + tree.Chance * 0.5f, new Lanes(0.58f));
        return Vector.ConditionalSelect(isThere, crown * (tree.Chance * 7 + 5), Lanes.Zero);
    }

    /// <summary>
    /// Returns how densely trees grow, from 0 to 1. They always grow under domes, but outside only if the world is green enough.
    /// </summary>
    Lanes GetTreeDensity(Lanes x, Lanes z, Lanes ground)
    {
        var underDomes = Town.GetDomeMask(x, z);
        if (scenery.Green < 0.6f) return underDomes;

        // There are dense woods on the left, and single trees everywhere else except high up, on the beach, and right in front of
        // the viewer.
        var woods = SmoothStep(-0.16f, 0.10f, Noise.Fractal(ToNoisePoint(x, z, 230, 5), 3) + Clamp01(x * -0.008f) * 0.5f);
        var outside = Vector.Max(new(0.09f), woods) * SmoothStep(2, 5, ground - scenery.Sea) * SmoothStep(900, 500, ground);
        outside *= (1 - Town.GetLevelingMask(x, z)) * SmoothStep(95, 125, Distance(x, z, 40, 0));
        return Vector.Max(underDomes, outside);
    }

    static int CountOctaves(float longest, float finest) => Math.Clamp((int)MathF.Log2(longest / finest), 2, 14);

    public static SphereNoise.Points ToNoisePoint(Lanes x, Lanes z, float size, float layer) =>
        new(x * (1 / size), new Lanes(layer * 7.3f), z * (1 / size));
}
