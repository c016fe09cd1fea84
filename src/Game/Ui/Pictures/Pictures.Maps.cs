using SkiaSharp;

namespace Verdanova.Game;

// Pictures for maps and their controls.
public static partial class Pictures
{
    static IEnumerable<Sprite> CreateMapTools() =>
    [
        // The center of the crosshairs, whose lines cross the whole screen. It has to be visible on both ice and lava.
        new(44, 44, static canvas =>
        {
            const string Ring = "M22 8 A14 14 0 1 1 21.99 8 Z";
            const string Ticks = "M22 3 V11 M22 33 V41 M3 22 H11 M33 22 H41";
            const string Center = "M22 21 A1 1 0 1 1 21.99 21 Z";
            canvas.Line(Ring, 2.6f, Color.Black.WithAlpha(0.35f));
            canvas.Line(Ring, 1.2f, lineColor, glow: 2.5f);
            canvas.Line(Ticks, 1.6f, Color.White);
            canvas.Fill(Center, Color.White);
        }) { Name = "Crosshairs" },
        new(10, 100, static canvas => canvas.Fill("M0 0 H10 V100 H0 Z", Color.White, Color.Black)) { Name = "Scale_Elevation" },
        // When this frame is stretched, its corners keep their size, and the lines between them their width.
        new(40, 40, static canvas =>
        {
            const string Frame = "M1.5 1.5 H38.5 V38.5 H1.5 Z",
                Corners = "M1.5 9 V1.5 H9 M31 1.5 H38.5 V9 M38.5 31 V38.5 H31 M9 38.5 H1.5 V31";
            canvas.Fill(Frame, lineColor.WithAlpha(0.14f));
            canvas.Line(Frame, 0.7f, lineColor);
            canvas.Line(Corners, 3, Color.Black.WithAlpha(0.4f));
            canvas.Line(Corners, 1.8f, Color.White);
        }) { Name = "Scanner_Target", Borders = 12 },
        new(135, 135, static canvas =>
        {
            const string Rim = "M67.5 2 A65.5 65.5 0 1 1 67.49 2 Z";
            const string Well = "M67.5 36 A31.5 31.5 0 1 1 67.49 36 Z";
            const string Arrows = "M59 21 L67.5 13 L76 21 M59 114 L67.5 122 L76 114 " +
                "M21 59 L13 67.5 L21 76 M114 59 L122 67.5 L114 76";
            canvas.Fill(Rim, Color.FromBytes(30, 58, 86, 225), Color.FromBytes(8, 16, 28, 225));
            canvas.Line(Rim, 1, lineColor);
            canvas.Fill(Well, Color.Black.WithAlpha(0.45f), Color.Black.WithAlpha(0.15f));
            canvas.Line(Well, 0.7f, lineColor.WithAlpha(0.5f));
            canvas.Line(Arrows, 2.2f, lineColor);
        }) { Name = "Joystick" },
        new(45, 45, static canvas =>
        {
            const string Cap = "M22.5 3 A19.5 19.5 0 1 1 22.49 3 Z", LightOnCap = "M22.5 9 A13.5 13.5 0 0 1 36 22.5";
            canvas.Fill(Cap, Color.FromBytes(96, 158, 204), Color.FromBytes(28, 62, 94));
            canvas.Line(Cap, 1.2f, lineColor, glow: 2);
            canvas.Line(LightOnCap, 1, Color.White.WithAlpha(0.5f));
        }) { Name = "Joystick_Stick" },
        CreateGauge("Scanner_Results_Empty", isLit: false),
        CreateGauge("Scanner_Results_Full", isLit: true),
        new(148, 351, DrawSteelPlate) { Name = "Texture_Steel_Light" },
        new(60, 260, static canvas =>
        {
            for (var i = 0; i <= 20; i++)
            {
                var y = 12 + i * 11.8f;
                var length = i % 5 == 0 ? 11 : 6;
                canvas.Line(FormattableString.Invariant($"M{19 - length} {y} H19 M41 {y} H{41 + length}"), 1,
                    Color.Black.WithAlpha(0.6f));
            }
        }) { Name = "Slider_Scale" },
        new(10, 20, static canvas =>
        {
            const string Slot = "M5 0.5 Q9.5 0.5 9.5 5 V15 Q9.5 19.5 5 19.5 Q0.5 19.5 0.5 15 V5 Q0.5 0.5 5 0.5 Z";
            canvas.Fill(Slot, Color.FromBytes(4, 7, 12), Color.FromBytes(14, 20, 28));
            canvas.Line(Slot, 0.8f, Color.White.WithAlpha(0.25f));
        }) { Name = "Slider_Slot", Borders = new(4, 6, 4, 6) },
        new(44, 26, static canvas =>
        {
            const string Knob = "M5 1 H39 Q43 1 43 5 V21 Q43 25 39 25 H5 Q1 25 1 21 V5 Q1 1 5 1 Z";
            canvas.Fill(Knob, Color.FromBytes(58, 104, 142), Color.FromBytes(16, 34, 54));
            canvas.Line(Knob, 1, lineColor);
            canvas.Line("M9 9 H35 M9 17 H35", 0.8f, lineColor.WithAlpha(0.45f));
            canvas.Line("M7 13 H37", 1.6f, Color.White);
        }) { Name = "Slider_Knob" },
    ];

    /// <summary>
    /// Creates a gauge with bars that rise from left to right. Their colors range from blue for low values to white for high
    /// ones.
    /// </summary>
    static Sprite CreateGauge(string name, bool isLit) => new(120, 90, canvas =>
    {
        const int Count = 16;
        if (!isLit)
            canvas.Fill("M0 0 H120 V90 H0 Z", Color.FromBytes(14, 26, 40, 235), Color.FromBytes(5, 10, 18, 235));

        for (var i = 0; i < Count; i++)
        {
            var fraction = i / (Count - 1f);
            var x = 6 + i * 6.85f;
            var top = 74 - fraction * fraction * 62;
            var bar = FormattableString.Invariant($"M{x} {top} h4.9 V83 h-4.9 Z");
            var light = Color.Lerp(Color.FromBytes(52, 124, 196), Color.FromBytes(190, 240, 255), fraction);

            if (isLit)
                canvas.Fill(bar, light, Color.Lerp(light, Color.Black, 0.35f));
            else
                canvas.Fill(bar, lineColor.WithAlpha(0.13f));
        }
    })
    { Name = name };

    /// <summary>Draws a plate of brushed steel with a screw in each corner.</summary>
    static void DrawSteelPlate(SKCanvas canvas)
    {
        const float Width = 148, Height = 351;
        canvas.Fill("M0 0 H148 V351 H0 Z", Color.FromBytes(142, 158, 174), Color.FromBytes(84, 97, 112));
        DrawBrushStrokes(canvas, Width, Height, strokes: 1500);
        canvas.Line("M0.5 0.5 H147.5 V350.5 H0.5 Z", 1, Color.White.WithAlpha(0.35f));
        foreach (var (x, y) in new[] { (10f, 10f), (Width - 10, 10f), (10f, Height - 10), (Width - 10, Height - 10) })
        {
            var screw = FormattableString.Invariant($"M{x} {y - 4} a4 4 0 1 1 -0.01 0 Z");
            canvas.Fill(screw, Color.FromBytes(70, 82, 95), Color.FromBytes(150, 164, 178));
            canvas.Line(FormattableString.Invariant($"M{x - 2.5f} {y - 1.5f} l5 3"), 0.9f, Color.Black.WithAlpha(0.6f));
        }
    }
}
