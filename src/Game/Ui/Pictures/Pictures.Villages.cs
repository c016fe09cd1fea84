using SkiaSharp;

namespace Verdanova.Game;

// Settlements of natives at dusk, seen from a distance. They range from tents to factories.
public static partial class Pictures
{
    public const float VillageWidth = 360, VillageHeight = 100;

    const float Street = 82;

    static readonly Color darkColor = Color.FromBytes(5, 8, 14), lampColor = Color.FromBytes(255, 196, 112);

    /// <summary>A type of building. Its outline and its lamps are measured from the middle of its base.</summary>
    readonly record struct Building(string Outline, (float X, float Y)[] Lamps, (float X, float Size)[] Positions);

    /// <summary>The buildings of a settlement for each technology level.</summary>
    static readonly Building[][] settlements =
    [
        [],
        [
            new("M-14 0 L-1.6 -22 L-3 -25 M-14 0 L-1 -21 L-3.4 -25.6 L0 -22 L3.4 -25.6 L1 -21 L14 0 Z", [(0, -4)],
                [(96, 0.8f), (126, 1.1f), (205, 1.25f), (243, 0.9f), (272, 1.05f)]),
            new("M-4 0 L-3 -17 L2 -18 L4 0 Z", [], [(56, 0.9f), (68, 1.1f), (80, 0.8f), (304, 1)]),
            new("M-5 0 L0 -3 L5 0 Z", [(0, -5), (-1.5f, -3), (1.5f, -3)], [(165, 1.3f)]),
        ],
        [
            new("M-13 0 V-9 H-17 L0 -25 L17 -9 H13 V0 Z", [(0, -4), (-7, -5)],
                [(92, 0.9f), (128, 1.1f), (238, 1.15f), (274, 0.85f)]),
            new("M-30 0 L-26 -9 H-20 L-17 -18 H-11 L-8 -27 H8 L11 -18 H17 L20 -9 H26 L30 0 Z", [(0, -22), (0, -4)],
                [(182, 1.15f)]),
            new("M-1.5 0 V-9 L0 -11 L1.5 -9 V0 Z", [],
                [(54, 1), (58, 1), (62, 1.1f), (66, 1), (70, 1), (296, 1), (300, 1.1f), (304, 1), (308, 1)]),
        ],
        [
            new("M-12 0 V-12 L0 -21 L12 -12 V0 Z", [(-5, -6), (4, -6)],
                [(112, 0.8f), (134, 1), (152, 0.85f), (226, 0.95f), (248, 0.8f)]),
            new("M-20 0 V-30 H-23 V-38 H-18 V-35 H-13 V-38 H-8 V-35 H-3 V-38 H2 V-30 H0 V-20 H20 V0 Z",
                [(-10, -24), (-10, -14), (8, -10)], [(192, 1.25f)]),
            new("M-7 0 V-24 H-9 V-30 H-6 V-28 H-2 V-30 H2 V-28 H6 V-30 H9 V-24 H7 V0 Z", [(0, -17)], [(66, 1), (294, 1)]),
            new("M-22 0 V-10 H-19 V-12 H-14 V-10 H-9 V-12 H-4 V-10 H1 V-12 H6 V-10 H11 V-12 H16 V-10 H22 V0 Z", [],
                [(92, 1), (136, 1), (180, 1), (224, 1), (268, 1)]),
        ],
        [
            new("M-13 0 V-13 L-7 -22 H7 L13 -13 V0 Z M6 -20 V-27 H9 V-17 Z", [(-6, -7), (0, -7), (6, -7)],
                [(84, 0.9f), (108, 1.1f), (160, 0.95f), (214, 1), (238, 0.85f), (290, 1)]),
            new("M-6 0 L-4 -26 Q0 -31 4 -26 L6 0 Z M0 -25 L-17 -40 L-14 -42 Z " +
                "M0 -25 L16 -41 L18 -38 Z M0 -25 L17 -9 L14 -7 Z M0 -25 L-16 -8 L-18 -11 Z",
                [(0, -8)], [(58, 1), (266, 1.15f)]),
            new("M-7 0 V-30 L0 -54 L7 -30 V-20 H16 L24 -14 V0 Z", [(0, -26), (13, -8)], [(184, 1.1f)]),
        ],
        [
            new("M-24 0 V-16 L-24 -24 L-12 -16 V-24 L0 -16 V-24 L12 -16 V-24 L24 -16 V0 Z",
                [(-18, -8), (-6, -8), (6, -8), (18, -8)], [(112, 1.1f), (250, 1)]),
            new("M-4 0 L-2.6 -44 H2.6 L4 0 Z", [(0, -43)], [(82, 0.9f), (144, 1.2f), (282, 1.05f)]),
            new("M-9 0 V-34 H-2 V-40 H9 V0 Z", [(-5, -28), (1, -28), (5, -34), (-5, -20), (5, -20), (1, -12), (-5, -6), (5, -6)],
                [(172, 1), (194, 1.25f), (216, 0.85f), (58, 0.7f), (304, 0.75f)]),
            new("M-12 0 V-14 Q0 -26 12 -14 V0 Z", [], [(232, 0.8f)]),
        ],
    ];

    /// <summary>
    /// Creates the pictures of settlements for each technology level, and of the landscape around them. Level 0 is for a
    /// settlement that nobody has seen up close.
    /// </summary>
    static IEnumerable<Sprite> CreateVillages() =>
    [
        .. settlements.Select(static (_, level) => new Sprite(VillageWidth, VillageHeight,
            canvas => DrawSettlement(canvas, level)) { Name = $"Village_{level}" }),
        new(VillageWidth, VillageHeight,
            static canvas => canvas.Fill("M0 0 H360 V100 H0 Z", Color.White.WithAlpha(0.04f),
                Color.White)) { Name = "Village_Sky" },
        new(VillageWidth, VillageHeight, static canvas =>
        {
            const string DistantHills = "M0 66 Q70 44 150 58 Q230 40 300 56 Q330 50 360 56 V100 H0 Z";
            const string NearHills = "M0 72 Q60 56 130 67 Q190 52 250 65 Q310 56 360 70 V100 H0 Z";
            canvas.Fill(DistantHills, Color.White.WithAlpha(0.55f));
            canvas.Fill(NearHills, Color.White, Color.White.WithAlpha(0.8f));
        }) { Name = "Village_Hills" },
        new(VillageWidth, VillageHeight, static canvas =>
        {
            const string Shell = "M34 84 C50 -8 310 -8 326 84";
            const string Ribs = "M100 84 C108 12 150 15 180 15 M260 84 C252 12 210 15 180 15 M180 15 V84 M55 45 Q180 30 305 45";
            canvas.Fill(Shell + " Z", lineColor.WithAlpha(0.24f), lineColor.WithAlpha(0.04f));
            canvas.Line(Shell, 1, lineColor, glow: 3);
            canvas.Line(Ribs, 0.5f, lineColor.WithAlpha(0.4f));
        }) { Name = "Village_Dome" },
    ];

    static void DrawSettlement(SKCanvas canvas, int level)
    {
        foreach (var building in settlements[level])
        {
            foreach (var (x, size) in building.Positions)
                DrawBuilding(canvas, building, x, size);
        }

        const string Ground = "M0 84 Q90 78 180 82 Q270 78 360 85 V100 H0 Z";
        canvas.Fill(Ground, Color.FromBytes(9, 13, 21), darkColor);
        if (level > 0) return;

        var distantLamps = CreateLampPath([(148, 79), (156, 77), (163, 79), (177, 76), (184, 78), (196, 79), (207, 77)]);
        canvas.Line(distantLamps, 1.2f, lampColor, glow: 4);
    }

    static void DrawBuilding(SKCanvas canvas, Building building, float x, float size)
    {
        canvas.Save();
        canvas.Translate(x, Street + 1);
        canvas.Scale(size);
        canvas.Fill(building.Outline, Color.FromBytes(20, 27, 40), darkColor);
        if (building.Lamps.Length > 0)
            canvas.Line(CreateLampPath(building.Lamps), 1.5f, lampColor, glow: 3);
        canvas.Restore();
    }

    /// <summary>Returns a path with a dot for each lamp.</summary>
    static string CreateLampPath((float X, float Y)[] lamps) =>
        string.Concat(lamps.Select(static lamp => FormattableString.Invariant($"M{lamp.X} {lamp.Y} h0.01 ")));
}
