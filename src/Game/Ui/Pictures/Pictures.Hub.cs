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
    const string MilestoneOutline = "M8 1.5 L14 5 V13 L8 16.5 L2 13 V5 Z";

    static IEnumerable<Sprite> CreateHubPictures() =>
    [
        new(16, 18, static canvas => canvas.Line(MilestoneOutline, 0.8f, Color.White)) { Name = "Road_Step" },
        new(16, 18, static canvas => canvas.Fill(MilestoneOutline, Color.White,
            Color.White.WithAlpha(0.75f))) { Name = "Road_Step_Done" },
        .. CreateHexIconButton("Button_Progress", MaterialIconKind.ChartLine),
        .. CreateHexIconButton("Button_World", MaterialIconKind.Earth),
        .. CreateHexIconButton("Button_Close", MaterialIconKind.Close),
        .. CreateHexIconButton("Button_Circle", null),
        .. Enumerable.Range(0, 4).Select(CreateTransmissionIcon),
        .. CreateCalendarIcons(),
        new(24, 24, static canvas => canvas.Fill("M12 2 A10 10 0 1 1 11.99 2 Z", Color.White)) { Name = "Circle" },
        new(8, 8, static canvas => canvas.Fill("M0 0 H8 V8 H0 Z", Color.White)) { Name = "white" },
        new(60, 60, static canvas => canvas.Line("M30 4 A26 26 0 1 1 29.9 4", 4, Color.White)) { Name = "Sprites/progressRing" },
        .. roundButtons.Select(button => CreateRoundButton(button.Name, button.IsBlue ? lineColor : Color.White, canvas =>
        {
            canvas.Translate(12.2f, 12.2f);
            canvas.Scale(0.82f);
            canvas.Fill(MaterialIconDataProvider.GetData(button.Kind), button.IsBlue ? lineColor : Color.White);
        })),
        CreateSpeedButton("Icon_Pause_Off", PauseIcon),
        CreateRoundButton("Icon_Pause_On", Color.White, static canvas =>
        {
            canvas.Fill("M22 8 A14 14 0 1 1 21.99 8 Z", Color.White);
            canvas.Line(PauseIcon, 2.6f, Color.FromBytes(8, 16, 28));
        }),
        // A flat world, seen almost from the side.
        CreateRoundButton("Button_FlatPlanet", Color.White, static canvas => canvas.Line(
            "M12.5 21 A9.5 3.6 0 1 1 31.5 21 A9.5 3.6 0 1 1 12.5 21 Z M12.5 21 V23 A9.5 3.6 0 0 0 31.5 23 V21", 1.4f,
            Color.White)),
    ];

    /// <summary>Creates a small hexagonal button of glass, and a brighter version for when it is pressed.</summary>
    static IEnumerable<Sprite> CreateHexIconButton(string name, MaterialIconKind? icon) =>
    [
        new(44, 44, canvas => DrawHexIconButton(canvas, icon, brightness: 0)) { Name = name },
        new(44, 44, canvas => DrawHexIconButton(canvas, icon, brightness: 0.55f)) { Name = name + "_Highlighted" },
    ];

    static void DrawHexIconButton(SKCanvas canvas, MaterialIconKind? icon, float brightness)
    {
        const string Outline = "M22 3 L38.5 12.5 V31.5 L22 41 L5.5 31.5 V12.5 Z";
        var top = Color.Lerp(Color.FromBytes(30, 58, 86, 235), lineColor, brightness);
        var bottom = Color.Lerp(Color.FromBytes(8, 16, 28, 235), lineColor, brightness * 0.6f);
        canvas.Fill(Outline, top, bottom);
        canvas.Line(Outline, 0.8f, lineColor, glow: 2.5f);
        if (icon == null) return;

        canvas.Translate(12.4f, 12.4f);
        canvas.Scale(0.8f);
        var iconBottom = Color.Lerp(lineColor, Color.White, 0.3f + brightness);
        canvas.Fill(MaterialIconDataProvider.GetData(icon.Value), Color.White, iconBottom);
    }

    /// <summary>
    /// Creates a picture of the transmission icon: a dot with three radio waves, of which <paramref name="waves"/> are bright.
    /// </summary>
    static Sprite CreateTransmissionIcon(int waves) => new(24, 24, canvas =>
    {
        canvas.Fill("M6 16 A2 2 0 1 1 5.99 16 Z", Color.White);
        for (var i = 0; i < 3; i++)
        {
            var radius = 5 + i * 4.5f;
            canvas.Line(FormattableString.Invariant($"M6 {18 - radius} A{radius} {radius} 0 0 1 {6 + radius} 18"), 1.6f,
                Color.White.WithAlpha(i < waves ? 1 : 0.2f));
        }
    })
    { Name = $"Icon_IncomingTransmission_{waves}" };

    static IEnumerable<Sprite> CreateSpeedButtons()
    {
        return
        [
            CreateSpeedButton("Speed_Pause", PauseIcon),
            CreateSpeedButton("Speed_Play", Arrow(17.5f)),
            CreateSpeedButton("Speed_Fast", Arrow(13) + Arrow(22)),
            CreateSpeedButton("Speed_Fastest", Arrow(10) + Arrow(17.5f) + Arrow(25)),
            CreateSpeedButton("Speed_Hint", "M17.6 18.4 A4.6 4.6 0 1 1 24.4 22.4 C22.6 23.4 22 24.2 22 26 M22 30.4 V30.5"),
            new(300, 300, DrawSpeedWheel) { Name = "Speed_Circle" },
        ];

        static string Arrow(float x) => FormattableString.Invariant($"M{x} 15 L{x + 8.5f} 22 L{x} 29 ");
    }

    static Sprite CreateSpeedButton(string name, string icon) =>
        CreateRoundButton(name, Color.White, canvas => canvas.Line(icon, 2.6f, Color.White));

    static Sprite CreateRoundButton(string name, Color color, Action<SKCanvas> drawSign) => new(44, 44, canvas =>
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
    static void DrawSpeedWheel(SKCanvas canvas)
    {
        const string Rim = "M150 3 A147 147 0 1 1 149.9 3 Z", Hole = "M150 58 A92 92 0 1 0 150.1 58 Z";
        canvas.Fill(Rim + Hole, Color.FromBytes(30, 66, 102, 240), Color.FromBytes(8, 16, 28, 240));
        canvas.Line(Rim, 1, lineColor, glow: 4);
        canvas.Line(Hole, 0.6f, lineColor.WithAlpha(0.5f));
    }
}
