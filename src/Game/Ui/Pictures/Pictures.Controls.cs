using SkiaSharp;

namespace Verdanova.Game;

// Controls of dark glass with thin light-blue lines, and backgrounds of steel and stars.
public static partial class Pictures
{
    static readonly Color line = QVConstants.QVColorBlueGlow;

    static Sprite[] Controls() =>
    [
        Pane("Button_SquareBlue", Color.FromBytes(30, 58, 86), Color.FromBytes(10, 20, 34), line.WithAlpha(0.6f)),
        Pane("Button_SquareBlue_Highlighted", Color.FromBytes(64, 118, 162), Color.FromBytes(36, 76, 114), line),
        Pane("Button_SquareGray", Color.FromBytes(44, 48, 54), Color.FromBytes(28, 31, 36), Color.FromBytes(110, 116, 124, 150)),
        // Hollow, so that the frame doesn't shine through a panel that is fading.
        new(8, 8, static canvas => canvas.Fill("M0 0 H8 V8 H0 Z M1 1 V7 H7 V1 Z", Color.White))
        {
            Name = "Frame",
            Borders = 2,
            Rim = 1,
        },
        new(24, 24, static canvas => canvas.Line("M3 3 H21 V21 H3 Z", 1.6f, Color.White, glow: 4))
        {
            Name = "Frame_Light",
            Borders = 10,
        },
        new(16, 15, static canvas => canvas.Line("M3 7.5 H13", 4, line.WithAlpha(0.25f))) { Name = "Slider_Track", Borders = 7 },
        new(16, 15, static canvas => canvas.Line("M3 7.5 H13", 4, line)) { Name = "Slider_Fill", Borders = 7 },
        new(30, 30, SliderHandle) { Name = "Slider_Handle" },
        new(78, 90, static canvas => Hexagon(canvas, Color.FromBytes(28, 54, 80, 225), Color.FromBytes(8, 16, 28, 225),
            line)) { Name = "HexButton" },
        new(78, 90, static canvas => Hexagon(canvas, Color.FromBytes(74, 124, 166, 235), Color.FromBytes(38, 72, 104, 235), line))
        {
            Name = "HexButton_Selected",
        },
        new(78, 90, static canvas => Hexagon(canvas, Color.FromBytes(38, 42, 48, 225), Color.FromBytes(18, 20, 24, 225),
            Color.FromBytes(104, 112, 122)))
        {
            Name = "hexButton_gray",
        },
        // The four corners around a hexagon.
        new(78, 90, static canvas => canvas.Fill("M0 0 H78 V90 H0 Z M39 0 L0 22.5 V67.5 L39 90 L78 67.5 V22.5 Z",
            Color.White)) { Name = "HexButton_Corners" },
        new(12, 12, static canvas => canvas.Fill("M1.5 2.5 H10.5 L6 10.5 Z", Color.White)) { Name = "Bio_Indicator" },
        new(60, 60, Error) { Name = "Error" },
        new(60, 60, Error) { Name = "Warning" },
        new(240, 30, Steel) { Name = "Texture_Steel" },
        new(240, 180, Stars) { Name = "starfield" },
    ];

    /// <summary>Creates a pane of glass that can be stretched to any size, because its borders keep their width.</summary>
    static Sprite Pane(string name, Color top, Color bottom, Color edge)
    {
        return new(24, 24, Draw) { Name = name, Borders = 6 };

        void Draw(SKCanvas canvas)
        {
            const string Outline = "M4 0.5 H20 Q23.5 0.5 23.5 4 V20 Q23.5 23.5 20 23.5 H4 Q0.5 23.5 0.5 20 V4 Q0.5 0.5 4 0.5 Z";
            canvas.Fill(Outline, top, bottom);
            canvas.Line(Outline, 0.6f, edge);
        }
    }

    static void SliderHandle(SKCanvas canvas)
    {
        const string Circle = "M15 5 A10 10 0 1 1 14.99 5 Z";
        canvas.Fill(Circle, Color.FromBytes(28, 54, 80), Color.FromBytes(8, 16, 28));
        canvas.Line(Circle, 1.4f, line);
    }

    static void Hexagon(SKCanvas canvas, Color top, Color bottom, Color edge)
    {
        const string Outline = "M39 1.5 L76.5 23.2 L76.5 66.8 L39 88.5 L1.5 66.8 L1.5 23.2 Z";
        canvas.Fill(Outline, top, bottom);
        canvas.Line(Outline, 0.8f, edge, glow: 2.5f);
    }

    static void Error(SKCanvas canvas)
    {
        const string Triangle = "M30 9 Q32 9 33 11 L53 46 Q54.5 50 50 50 H10 Q5.5 50 7 46 L27 11 Q28 9 30 9 Z";
        var amber = Color.FromBytes(255, 190, 92);
        canvas.Fill(Triangle, amber.WithAlpha(0.3f), amber.WithAlpha(0.06f));
        canvas.Line(Triangle, 1.4f, amber, glow: 4);
        canvas.Line("M30 22 V35 M30 41.5 V42", 3, amber);
    }

    /// <summary>
    /// Draws brushed steel. The strokes are horizontal, so that the picture can be stretched in that direction.
    /// </summary>
    static void Steel(SKCanvas canvas)
    {
        canvas.Fill("M0 0 H240 V30 H0 Z", Color.FromBytes(74, 86, 100), Color.FromBytes(34, 41, 50));
        Brush(canvas, 240, 30, strokes: 160);
        canvas.Fill("M0 0 H240 V0.8 H0 Z", Color.FromBytes(150, 168, 186));
        canvas.Fill("M0 29 H240 V30 H0 Z", Color.FromBytes(10, 14, 20));
    }

    /// <summary>Draws fine horizontal strokes, alternately bright and dark.</summary>
    static void Brush(SKCanvas canvas, float width, float height, int strokes)
    {
        var chance = new Random(3);
        using var paint = new SKPaint { IsAntialias = true };
        for (var i = 0; i < strokes; i++)
        {
            paint.ColorF = (i % 2 == 0 ? Color.White : Color.Black).WithAlpha(0.02f + chance.NextSingle() * 0.05f);
            canvas.DrawRect(chance.NextSingle() * (width + 20) - 60, chance.NextSingle() * height, 40 + chance.NextSingle() * 120,
                0.4f, paint);
        }
    }

    /// <summary>Draws a starry sky that can be tiled. A star that extends past one edge continues at the opposite one.</summary>
    static void Stars(SKCanvas canvas)
    {
        canvas.Clear(new SKColor(7, 12, 22));
        var chance = new Random(11);
        using var paint = new SKPaint { IsAntialias = true };
        for (var i = 0; i < 110; i++)
        {
            var light = MathF.Pow(chance.NextSingle(), 5);
            var (x, y) = (chance.NextSingle() * 240, chance.NextSingle() * 180);
            paint.ColorF = Color.Lerp(line, Color.White, chance.NextSingle()).WithAlpha(0.08f + light * 0.22f);
            for (var tile = 0; tile < 4; tile++)
                canvas.DrawCircle(x - tile % 2 * 240, y - tile / 2 * 180, 0.3f + light * 0.5f, paint);
        }
    }
}
