namespace Verdanova.Game;

// The frames, gifts, and marks of the days in a calendar.
public static partial class Pictures
{
    const string DayOutline = "M4 1 H20 Q23 1 23 4 V20 Q23 23 20 23 H4 Q1 23 1 20 V4 Q1 1 4 1 Z";

    static IEnumerable<Sprite> CreateCalendarIcons() =>
    [
        new(24, 24, static canvas => canvas.Line(DayOutline, 1.4f, lineColor, glow: 3))
        {
            Name = "StarterPack_WindowSingIn",
            Borders = 9,
        },
        new(24, 24, static canvas => canvas.Fill(DayOutline, lineColor.WithAlpha(0.28f), lineColor.WithAlpha(0.1f)))
        {
            Name = "MaskAtmosphere",
            Borders = 5,
        },
        new(90, 90, static canvas => DrawCardPack(canvas, 0)) { Name = "governorsUI" },
        CreateCoins("Energy gift package One", 2, Points, Credits),
        CreateCoins("Fast forward gift package One", 3, Hours, Points, Hours),
        CreateCalendarIcon("StarterPack_WindowSingInTrue", lineColor, "M7.5 12.5 L11 16 L17 8.5"),
        CreateCalendarIcon(
            "StarterPack_WindowSingInGray", Color.FromBytes(150, 158, 168), "M8.5 8.5 L15.5 15.5 M15.5 8.5 L8.5 15.5"),
        CreateCalendarIcon("Supplementary signature", gold, "M10 8 L16 12 L10 16 Z"),
    ];

    static Sprite CreateCalendarIcon(string name, Color color, string icon) => new(24, 24, canvas =>
    {
        const string Ring = "M12 2 A10 10 0 1 1 11.99 2 Z";
        canvas.Fill(Ring, darkColor.WithAlpha(0.85f));
        canvas.Line(Ring, 1.2f, color);
        canvas.Line(icon, 2, color);
    })
    { Name = name };
}
