extern alias Icons;

using Icons::Material.Icons;
using SkiaSharp;

namespace Verdanova.Game;

// Pictures for the hub, such as its round buttons and the speed wheel.
public static partial class Pictures
{
    const string PauseIcon = "M18 15.5 V28.5 M26 15.5 V28.5";

    /// <summary>
    /// Round buttons of glass. The blue ones are shown as they are, and the white ones are tinted by the screen.
    /// </summary>
    static readonly (string Name, MaterialIconKind Kind, bool IsBlue)[] roundButtons =
    [
        ("AchievementIcon", MaterialIconKind.TrophyOutline, false),
        ("Button_History", MaterialIconKind.ScriptTextOutline, false),
        ("Button_Share", MaterialIconKind.CameraOutline, true),
        ("Button_Touch_Off", MaterialIconKind.HandFrontRightOutline, true),
        ("Button_Touch_On", MaterialIconKind.HandFrontRight, true),
        ("Focus on us", MaterialIconKind.HeartPlusOutline, false),
        ("Icon_Camera", MaterialIconKind.CameraOutline, true),
        ("Icon_FastForward", MaterialIconKind.FastForwardOutline, false),
        ("Icon_Gear", MaterialIconKind.CogOutline, true),
        ("Icon_Map", MaterialIconKind.MapOutline, true),
        ("Icon_Radio", MaterialIconKind.RadioTower, false),
        ("Icon_StarterPack", MaterialIconKind.GiftOutline, false),
        ("Icon_StarterPack_SingIn", MaterialIconKind.CalendarCheckOutline, false),
        ("Icon_Store", MaterialIconKind.StorefrontOutline, false),
        ("ThirtyDay", MaterialIconKind.CalendarMonthOutline, false),
        ("VIP-on2", MaterialIconKind.NewspaperVariantOutline, true),
        ("visualization_ui", MaterialIconKind.ImageFilterHdrOutline, false),
    ];

    static readonly Color gold = Color.FromBytes(255, 214, 120), violet = Color.FromBytes(196, 170, 255);

    /// <summary>The outline of a step on the road to independence.</summary>
    const string Milestone = "M8 1.5 L14 5 V13 L8 16.5 L2 13 V5 Z";

    static IEnumerable<Sprite> Hub() =>
    [
        new(16, 18, static canvas => canvas.Line(Milestone, 0.8f, Color.White)) { Name = "Road_Step" },
        new(16, 18, static canvas => canvas.Fill(Milestone, Color.White,
            Color.White.WithAlpha(0.75f))) { Name = "Road_Step_Done" },
        .. HexIconButton("Button_Progress", MaterialIconKind.ChartLine),
        .. HexIconButton("Button_World", MaterialIconKind.Earth),
        .. HexIconButton("Button_Close", MaterialIconKind.Close),
        .. HexIconButton("Button_Circle", null),
        .. Enumerable.Range(0, 4).Select(Transmission),
        .. CalendarIcons(),
        new(24, 24, static canvas => canvas.Fill("M12 2 A10 10 0 1 1 11.99 2 Z", Color.White)) { Name = "Circle" },
        new(8, 8, static canvas => canvas.Fill("M0 0 H8 V8 H0 Z", Color.White)) { Name = "white" },
        new(60, 60, static canvas => canvas.Line("M30 4 A26 26 0 1 1 29.9 4", 4, Color.White)) { Name = "Sprites/progressRing" },
        .. roundButtons.Select(button => RoundButton(button.Name, button.IsBlue ? line : Color.White, canvas =>
        {
            canvas.Translate(12.2f, 12.2f);
            canvas.Scale(0.82f);
            canvas.Fill(MaterialIconDataProvider.GetData(button.Kind), button.IsBlue ? line : Color.White);
        })),
        Speed("Icon_Pause_Off", PauseIcon),
        RoundButton("Icon_Pause_On", Color.White, static canvas =>
        {
            canvas.Fill("M22 8 A14 14 0 1 1 21.99 8 Z", Color.White);
            canvas.Line(PauseIcon, 2.6f, Color.FromBytes(8, 16, 28));
        }),
        // A flat world, seen almost from the side.
        RoundButton("Button_FlatPlanet", Color.White, static canvas => canvas.Line(
            "M12.5 21 A9.5 3.6 0 1 1 31.5 21 A9.5 3.6 0 1 1 12.5 21 Z M12.5 21 V23 A9.5 3.6 0 0 0 31.5 23 V21", 1.4f,
            Color.White)),
    ];

    /// <summary>Creates a small hexagonal button of glass, and a brighter version for when it is pressed.</summary>
    static IEnumerable<Sprite> HexIconButton(string name, MaterialIconKind? kind)
    {
        return [new(44, 44, canvas => Draw(canvas, 0)) { Name = name },
            new(44, 44, canvas => Draw(canvas, 0.55f)) { Name = name + "_Highlighted" }];

        void Draw(SKCanvas canvas, float light)
        {
            const string Outline = "M22 3 L38.5 12.5 V31.5 L22 41 L5.5 31.5 V12.5 Z";
            canvas.Fill(Outline, Color.Lerp(Color.FromBytes(30, 58, 86, 235), line, light),
                Color.Lerp(Color.FromBytes(8, 16, 28, 235), line, light * 0.6f));
            canvas.Line(Outline, 0.8f, line, glow: 2.5f);
            if (kind is not { } sign) return;
            canvas.Translate(12.4f, 12.4f);
            canvas.Scale(0.8f);
            canvas.Fill(MaterialIconDataProvider.GetData(sign), Color.White, Color.Lerp(line, Color.White, 0.3f + light));
        }
    }

    /// <summary>
    /// Creates a picture of the transmission icon: a dot with three radio waves, of which <paramref name="waves"/> are bright.
    /// </summary>
    static Sprite Transmission(int waves) => new(24, 24, canvas =>
    {
        canvas.Fill("M6 16 A2 2 0 1 1 5.99 16 Z", Color.White);
        for (var i = 0; i < 3; i++)
        {
            var reach = 5 + i * 4.5f;
            canvas.Line(FormattableString.Invariant($"M6 {18 - reach} A{reach} {reach} 0 0 1 {6 + reach} 18"), 1.6f,
                Color.White.WithAlpha(i < waves ? 1 : 0.2f));
        }
    })
    { Name = $"Icon_IncomingTransmission_{waves}" };

    static IEnumerable<Sprite> Speeds()
    {
        return
        [
            Speed("Speed_Pause", PauseIcon),
            Speed("Speed_Play", Arrow(17.5f)),
            Speed("Speed_Fast", Arrow(13) + Arrow(22)),
            Speed("Speed_Fastest", Arrow(10) + Arrow(17.5f) + Arrow(25)),
            Speed("Speed_Hint", "M17.6 18.4 A4.6 4.6 0 1 1 24.4 22.4 C22.6 23.4 22 24.2 22 26 M22 30.4 V30.5"),
            new(300, 300, Wheel) { Name = "Speed_Circle" },
        ];

        static string Arrow(float x) => FormattableString.Invariant($"M{x} 15 L{x + 8.5f} 22 L{x} 29 ");
    }

    static Sprite Speed(string name, string sign) =>
        RoundButton(name, Color.White, canvas => canvas.Line(sign, 2.6f, Color.White));

    static Sprite RoundButton(string name, Color color, Action<SKCanvas> drawSign) => new(44, 44, canvas =>
    {
        const string Ring = "M22 5 A17 17 0 1 1 21.99 5 Z";
        canvas.Fill(Ring, Color.FromBytes(8, 16, 28, 150)); // for contrast with clouds and ice
        canvas.Fill(Ring, color.WithAlpha(0.22f), color.WithAlpha(0.06f));
        canvas.Line(Ring, 1, color.WithAlpha(0.8f));
        drawSign(canvas);
    })
    { Name = name };

    /// <summary>
    /// Draws the speed wheel. Its center is in a corner of the screen, so only a quarter of it is visible. The button in that
    /// corner shows through the hole in the middle.
    /// </summary>
    static void Wheel(SKCanvas canvas)
    {
        const string Rim = "M150 3 A147 147 0 1 1 149.9 3 Z", Hole = "M150 58 A92 92 0 1 0 150.1 58 Z";
        canvas.Fill(Rim + Hole, Color.FromBytes(30, 66, 102, 240), Color.FromBytes(8, 16, 28, 240));
        canvas.Line(Rim, 1, line, glow: 4);
        canvas.Line(Hole, 0.6f, line.WithAlpha(0.5f));
    }
}
