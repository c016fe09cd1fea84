using System.Numerics;
using System.Runtime.CompilerServices;
using static Verdanova.Game.WideMath;

namespace Verdanova.Game;

/// <summary>The buildings above the shore. Each stage adds to those of the previous one, and stage 0 has none.</summary>
sealed class Town(int stage)
{
    /// <summary>The height of the ground that the town is built on, and the height of the mast above it, in meters.</summary>
    public const float Ground = 9, MastHeight = 58;

    const float DomeWallHeight = 2.4f, SolarPanelHeight = 1.5f, TowerRadius = 10;

    /// <param name="Since">The first stage of the town in which the dome exists.</param>
    public readonly record struct Dome(float X, float Z, float Radius, int Since);

    /// <summary>A long hall with a round roof, from one point to another.</summary>
    readonly record struct Hall(float X, float Z, float ToX, float ToZ, float Radius, int Since);

    readonly record struct Tower(float X, float Z, float Height);

    static readonly Vector2 mast = new(38, 236);

    public static Vector3 MastTop => new(mast.X, Ground + MastHeight, mast.Y);

    static readonly Dome[] allDomes =
    [
        new(72, 292, 42, 1), new(150, 262, 25, 1), new(6, 256, 19, 1), new(214, 318, 30, 2), new(146, 376, 34, 2),
        new(-42, 312, 22, 2),
    ];

    static readonly Hall[] allHalls =
    [
        new(72, 292, 150, 262, 2.6f, 1), new(72, 292, 6, 256, 2.6f, 1), new(62, 216, 102, 212, 5, 1),
        new(66, 202, 106, 198, 5, 1), new(118, 204, 122, 234, 4, 1), new(150, 262, 214, 318, 2.6f, 2),
        new(72, 292, 146, 376, 2.6f, 2), new(6, 256, -42, 312, 2.6f, 2),
    ];

    static readonly Tower[] towers =
        [new(-8, 452, 118), new(36, 520, 150), new(210, 470, 104), new(268, 560, 172), new(-52, 560, 86)];

    readonly Hall[] halls = Array.FindAll(allHalls, hall => hall.Since <= stage);

    public Dome[] Domes { get; } = Array.FindAll(allDomes, dome => dome.Since <= stage);

    /// <summary>Returns the height of the buildings above the ground, without the glass of the domes.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public Lanes GetHeight(Lanes x, Lanes z)
    {
        if (!IsNear(x, z)) return Lanes.Zero;

        // Domes stand on low walls, and nothing else is built inside them.
        var walls = Lanes.Zero;
        var outsideDomes = Lanes.One;
        foreach (var dome in Domes)
        {
            var distanceFromWall = Distance(x, z, dome.X, dome.Z) - dome.Radius;
            var wall = SmoothStep(1.6f, 1.1f, Vector.Abs(distanceFromWall));
            walls = Vector.Max(walls, wall * DomeWallHeight);
            outsideDomes *= SmoothStep(-0.1f, 0.1f, distanceFromWall);
        }

        var roofs = Vector.Max(GetPanelMask(x, z) * SolarPanelHeight, GetMastMask(x, z) * MastHeight);
        foreach (var hall in halls)
            roofs = Vector.Max(roofs, GetHallHeight(hall, x, z));
        if (stage > 2)
        {
            roofs = Vector.Max(roofs, GetHouseHeight(x, z));
            foreach (var tower in towers)
                roofs = Vector.Max(roofs, GetTowerHeight(tower, x, z));
        }
        return Vector.Max(walls, roofs * outsideDomes);
    }

    static Lanes GetHallHeight(Hall hall, Lanes x, Lanes z)
    {
        // Finds the nearest point on the line along the middle of the hall.
        var lengthX = hall.ToX - hall.X;
        var lengthZ = hall.ToZ - hall.Z;
        var lengthSquared = lengthX * lengthX + lengthZ * lengthZ;
        var dx = x - hall.X;
        var dz = z - hall.Z;
        var fraction = Clamp01((dx * lengthX + dz * lengthZ) * (1 / lengthSquared));
        var fromMiddleX = dx - fraction * lengthX;
        var fromMiddleZ = dz - fraction * lengthZ;

        // The cross section of the hall is a half circle.
        var heightSquared = (hall.Radius * hall.Radius) - fromMiddleX * fromMiddleX - fromMiddleZ * fromMiddleZ;
        return Vector.SquareRoot(Vector.Max(Lanes.Zero, heightSquared));
    }

    public static Lanes GetMastMask(Lanes x, Lanes z) => SmoothStep(0.8f, 0.6f, Distance(x, z, mast.X, mast.Y));

    /// <summary>
    /// Returns the profile of the solar panels, which stand in slanting rows: from 0 (the lower edge, or no panel) to 1 (the
    /// upper edge).
    /// </summary>
    public static Lanes GetPanelMask(Lanes x, Lanes z)
    {
        const float CenterX = -26, CenterZ = 206, Front = 186, RowSpacing = 13;
        var field = SmoothStep(26.1f, 25.9f, Vector.Abs(x - CenterX)) * SmoothStep(20.1f, 19.9f, Vector.Abs(z - CenterZ));
        var row = (z - Front) * (1 / RowSpacing);
        var positionInRow = row - Vector.Floor(row);
        var slope = SmoothStep(0, 0.34f, positionInRow);
        var isOnPanel = SmoothStep(0.36f, 0.35f, positionInRow); // the rest of the row is a gap
        return field * slope * isOnPanel;
    }

    /// <summary>Returns the height of the low houses along the shore.</summary>
    static Lanes GetHouseHeight(Lanes x, Lanes z)
    {
        // The streets form a grid, which is rotated against the axes.
        const float BlockSize = 31, Cosine = 0.94f, Sine = 0.34f;
        var u = (x * Cosine + z * Sine) * (1 / BlockSize);
        var v = (z * Cosine - x * Sine) * (1 / BlockSize);
        var column = Vector.Floor(u);
        var row = Vector.Floor(v);
        var distanceFromCenter = Vector.Max(Vector.Abs(u - column - 0.5f), Vector.Abs(v - row - 0.5f));

        var hash = CellularNoise.Hash(Vector.ConvertToInt32Native(column), Vector.ConvertToInt32Native(row));
        var chance = CellularNoise.ToFraction(hash);
        var size = CellularNoise.ToFraction(hash >>> 10);
        var hasHouse = SmoothStep(0.45f, 0.46f, chance);
        var isInsideHouse = SmoothStep(0.21f, 0.2f, distanceFromCenter - size * 0.14f);

        // A house is either completely inside the town or not there at all, so only the position of its block counts.
        var blockX = (column * Cosine - row * Sine) * BlockSize;
        var blockZ = (row * Cosine + column * Sine) * BlockSize;
        var isInTown = SmoothStep(404, 405, blockZ) * SmoothStep(621, 620, blockZ)
            * SmoothStep(-61, -60, blockX) * SmoothStep(481, 480, blockX);

        return isInsideHouse * hasHouse * (7 + size * 12) * isInTown;
    }

    static Lanes GetTowerHeight(Tower tower, Lanes x, Lanes z)
    {
        var distance = Distance(x, z, tower.X, tower.Z) * (1 / TowerRadius);
        return (1 - distance * distance * distance) * tower.Height; // a rounded top with steep sides
    }

    /// <summary>Returns the distance to the middle of the road between the town and the viewer's hill.</summary>
    public static Lanes GetRoadDistance(Lanes x, Lanes z)
    {
        var largeBends = Vector.Sin(z * (1 / 47f)) * 17;
        var smallBends = Vector.Sin(z * (1 / 19f)) * 3;
        var isPastEnd = SmoothStep(196, 206, z);
        return Vector.Abs(x - 58 - largeBends - smallBends) + isPastEnd * 50;
    }

    /// <summary>Returns how much the ground has been leveled, from 0 (not at all) to 1 (completely).</summary>
    public Lanes GetLevelingMask(Lanes x, Lanes z)
    {
        if (!IsNear(x, z)) return Lanes.Zero;

        // The leveled area is an ellipse.
        const float CenterX = 90, CenterZ = 292, RadiusX = 190, RadiusZ = 130;
        var distance = Distance((x - CenterX) * (1 / RadiusX), (z - CenterZ) * (1 / RadiusZ), 0, 0);
        return SmoothStep(1.2f, 0.8f, distance);
    }

    /// <summary>Returns 1 under a dome, and 0 elsewhere.</summary>
    public Lanes GetDomeMask(Lanes x, Lanes z)
    {
        var mask = Lanes.Zero;
        if (!IsNear(x, z)) return mask;

        foreach (var dome in Domes)
        {
            var distance = Distance(x, z, dome.X, dome.Z);
            mask = Vector.Max(mask, SmoothStep(dome.Radius * 0.93f, dome.Radius * 0.88f, distance));
        }
        return mask;
    }

    /// <summary>Returns the brightness of the light from the domes: 1 inside, and less and less around them.</summary>
    public Lanes GetLamplight(Lanes x, Lanes z)
    {
        var light = Lanes.Zero;
        if (!IsNear(x, z)) return light;

        foreach (var dome in Domes)
        {
            var distanceInside = dome.Radius - Distance(x, z, dome.X, dome.Z);
            light = Vector.Max(light, Vector.Exp(Vector.Min(Lanes.Zero, distanceInside * (1 / 9f))));
        }
        return light;
    }

    /// <summary>Returns whether any of the points may be in or near the town. Elsewhere, nothing has to be calculated.</summary>
    bool IsNear(Lanes x, Lanes z) => stage > 0 && IsWithin(x, -145, 540) && IsWithin(z, 120, 710);

    static bool IsWithin(Lanes x, float from, float to) =>
        Vector.GreaterThanAny(x, new Lanes(from)) && Vector.LessThanAny(x, new Lanes(to));
}
