using System.Numerics;
using System.Runtime.CompilerServices;
using static Verdanova.Game.WideMath;

namespace Verdanova.Game;

/// <summary>
/// The landscape in front of the viewer, who stands on a hill at (0, 0) and looks along the z axis. All distances are in meters.
/// </summary>
sealed class Valley(Scenery scenery)
{
    const float TreeSpacing = 7.5f, TwigSpacing = 1.9f;
    const float LargestBoulder = 9, SmallestBoulder = 0.6f;

    /// <summary>A smooth hill.</summary>
    readonly record struct Hill(float X, float Z, float Radius, float Height);

    static readonly Hill viewpoint = new(-14, -12, 60, 31), headland = new(-105, 150, 50, 22);

    public SphereNoise Noise { get; } = new(4);
    public Town Town { get; } = new(scenery.Town);

    /// <summary>Returns the height of the ground, including buildings, stones, and trees.</summary>
    /// <param name="minDetail">The size below which details don't matter.</param>
    public Lanes GetHeight(Lanes x, Lanes z, float minDetail)
    {
        var ground = GetGroundHeight(x, z, minDetail);
        var buildings = Town.GetHeight(x, z);
        var boulders = minDetail < 2 ? GetBoulderHeight(x, z, minDetail) : Lanes.Zero;
        var trees = minDetail < 6 ? GetTreeHeight(x, z, ground, minDetail) : Lanes.Zero;
        var hasBuilding = Vector.GreaterThan(buildings, Lanes.Zero);
        return ground + Vector.ConditionalSelect(hasBuilding, buildings, Vector.Max(boulders, trees));
    }

    /// <summary>Returns the height of the bare ground: hills around a bay, and mountains behind it.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public Lanes GetGroundHeight(Lanes x, Lanes z, float minDetail)
    {
        // The bay lies behind a winding coast, which is closer on the left.
        var coast = GetNoise(x, z, size: 1300, layer: 3, octaves: 4) * 240;
        var distanceFromCoast = z - 520 - x * 0.8f + coast;
        var bay = SmoothStep(-90, 620, distanceFromCoast) * SmoothStep(11000, 4200, z + coast * 4);

        var hills = GetNoise(x, z, size: 420, layer: 1, octaves: CountOctaves(420, minDetail));
        var height = 11 - bay * 48 + hills * (bay * 6 + 7);
        height += (GetHillHeight(viewpoint, x, z) + GetHillHeight(headland, x, z)) * scenery.Relief;

        // A table mountain on the other side of the bay, and a mountain range behind everything else.
        var table = SmoothStep(1500, 900, Distance(x, z, 2350, 4300) + coast * 1.6f);
        height += table * (430 + hills * 60) * scenery.Relief;
        var range = SmoothStep(3600, 12500, z + Vector.Abs(x) * 0.55f + coast * 2) * scenery.Relief;
        if (Vector.GreaterThanAny(range, Lanes.Zero))
            height += range * Noise.Ridges(ToNoisePoint(x, z, 5200, 7), CountOctaves(5200, minDetail)) * 2300;

        return Mix(height, new Lanes(Town.Ground), Town.GetLevelingMask(x, z));
    }

    static Lanes GetHillHeight(Hill hill, Lanes x, Lanes z)
    {
        var distance = Distance(x, z, hill.X, hill.Z) * (1 / hill.Radius);
        return Vector.Exp(distance * -distance) * hill.Height; // a bell curve
    }

    /// <summary>
    /// Returns the height of the boulders. They lie in fields with smaller ones around them, but not right in front of the
    /// viewer.
    /// </summary>
    Lanes GetBoulderHeight(Lanes x, Lanes z, float minDetail)
    {
        var fields = SmoothStep(0.02f, 0.45f, GetNoise(x, z, size: 55, layer: 9, octaves: 3));
        var isOutsideTown = 1 - Town.GetLevelingMask(x, z);
        var isFarEnough = SmoothStep(46, 56, z);
        var density = fields * isOutsideTown * isFarEnough;
        if (!Vector.GreaterThanAny(density, Lanes.Zero)) return Lanes.Zero;

        var roughness = minDetail < 0.5f ? GetNoise(x, z, size: 1.7f, layer: 10, octaves: 2) : Lanes.Zero;
        var height = Lanes.Zero;
        for (var size = LargestBoulder; size > MathF.Max(SmallestBoulder, minDetail * 4); size *= 0.4f)
        {
            // A boulder is a dome with a flat top. Its shape is calculated for a size of 1.
            var boulder = CellularNoise.FindNearest(x * (1 / size), z * (1 / size));
            var radiusSquared = boulder.Chance * boulder.Chance * boulder.Chance * density * 0.13f;
            var dome = Vector.SquareRoot(Vector.Max(Lanes.Zero, radiusSquared * (1 + roughness) - boulder.Nearest));
            var flatTop = Vector.SquareRoot(radiusSquared) * (0.72f + roughness * 0.5f);
            height = Vector.Max(height, Vector.Min(dome * 0.9f, flatTop) * size);
        }
        return height;
    }

    /// <summary>Returns the height of the trees above the ground, or 0 where there are none.</summary>
    /// <param name="ground">The height of the ground at the given points.</param>
    public Lanes GetTreeHeight(Lanes x, Lanes z, Lanes ground, float minDetail)
    {
        // Nothing grows where the density is 0, so there is no need to search for the nearest tree.
        if (!Vector.GreaterThanAny(GetTreeDensity(x, z, ground), Lanes.Zero)) return Lanes.Zero;

        // The crown is a dome with a radius of 5 m. Its shape is calculated for a height of 1.
        var tree = CellularNoise.FindNearest(x * (1 / TreeSpacing), z * (1 / TreeSpacing));
        var crown = Vector.Max(Lanes.Zero, 1 - tree.Nearest * 2.2f);
        if (minDetail < TwigSpacing)
        {
            var twig = CellularNoise.FindNearest(x * (1 / TwigSpacing), z * (1 / TwigSpacing));
            crown *= 1.15f - twig.Nearest * 0.9f;
        }

        // A tree is either completely there or not at all, so only the density at its center counts. The ground there is
        // almost as high as here, because crowns only reach 5 m.
        var density = GetTreeDensity(tree.X * TreeSpacing, tree.Z * TreeSpacing, ground);

        // The higher the density, the more trees are there: all of them from 0.58 on, and one in fifty if only single trees grow.
        var isThere = Vector.GreaterThan(density + tree.Chance * 0.5f, new Lanes(0.58f));
        var fullHeight = tree.Chance * 7 + 5; // 5 to 12 m
        return Vector.ConditionalSelect(isThere, crown * fullHeight, Lanes.Zero);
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
        const float SingleTrees = 0.09f;
        var onLeft = Clamp01(x * -0.008f);
        var woods = SmoothStep(-0.16f, 0.10f, GetNoise(x, z, size: 230, layer: 5, octaves: 3) + onLeft * 0.5f);
        var isAboveBeach = SmoothStep(2, 5, ground - scenery.Sea);
        var isBelowTreeLine = SmoothStep(900, 500, ground);
        var isOutsideTown = 1 - Town.GetLevelingMask(x, z);
        var isFarEnough = SmoothStep(95, 125, Distance(x, z, 40, 0));
        var outside = Vector.Max(new(SingleTrees), woods) * isAboveBeach * isBelowTreeLine;
        outside *= isOutsideTown * isFarEnough;
        return Vector.Max(underDomes, outside);
    }

    /// <summary>Returns the number of layers of noise that are needed to show all details that matter.</summary>
    static int CountOctaves(float size, float minDetail) => Math.Clamp((int)MathF.Log2(size / minDetail), 2, 14);

    /// <summary>Returns random heights from about -1 to 1, which resemble hills.</summary>
    /// <param name="size">The size of the largest hills.</param>
    /// <param name="layer">A number that selects the pattern. Every kind of object has its own.</param>
    /// <param name="octaves">How many times smaller hills are added, which are half as large each time.</param>
    public Lanes GetNoise(Lanes x, Lanes z, float size, float layer, int octaves, float roughness = 0.5f) =>
        Noise.Fractal(ToNoisePoint(x, z, size, layer), octaves, roughness);

    static SphereNoise.Points ToNoisePoint(Lanes x, Lanes z, float size, float layer) =>
        new(x * (1 / size), new Lanes(layer * 7.3f), z * (1 / size));
}
