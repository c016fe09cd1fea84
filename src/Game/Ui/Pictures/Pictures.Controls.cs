using SkiaSharp;

namespace Verdanova.Game;

// Controls of dark glass with thin light-blue lines, and backgrounds of steel and stars.
public static partial class Pictures
{
    static readonly Color lineColor = QVConstants.QVColorBlueGlow;

    static Sprite[] CreateControls() =>
    [
        CreatePane("Button_SquareBlue",
            Color.FromBytes(30, 58, 86), Color.FromBytes(10, 20, 34), lineColor.WithAlpha(0.6f)),
        CreatePane("Button_SquareBlue_Highlighted",
            Color.FromBytes(64, 118, 162), Color.FromBytes(36, 76, 114), lineColor),
        CreatePane("Button_SquareGray",
            Color.FromBytes(44, 48, 54), Color.FromBytes(28, 31, 36), Color.FromBytes(110, 116, 124, 150)),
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
        new(16, 15, static canvas => canvas.Line("M3 7.5 H13", 4, lineColor.WithAlpha(0.25f)))
        {
            Name = "Slider_Track",
            Borders = 7,
        },
        new(16, 15, static canvas => canvas.Line("M3 7.5 H13", 4, lineColor)) { Name = "Slider_Fill", Borders = 7 },
        new(30, 30, DrawSliderHandle) { Name = "Slider_Handle" },
        CreateHexButton("HexButton",
            Color.FromBytes(28, 54, 80, 225), Color.FromBytes(8, 16, 28, 225), lineColor),
        CreateHexButton("HexButton_Selected",
            Color.FromBytes(74, 124, 166, 235), Color.FromBytes(38, 72, 104, 235), lineColor),
        CreateHexButton("hexButton_gray",
            Color.FromBytes(38, 42, 48, 225), Color.FromBytes(18, 20, 24, 225), Color.FromBytes(104, 112, 122)),
        // The four corners around a hexagon.
        new(78, 90, static canvas => canvas.Fill("M0 0 H78 V90 H0 Z M39 0 L0 22.5 V67.5 L39 90 L78 67.5 V22.5 Z", Color.White))
        {
            Name = "HexButton_Corners",
        },
        new(12, 12, static canvas => canvas.Fill("M1.5 2.5 H10.5 L6 10.5 Z", Color.White)) { Name = "Bio_Indicator" },
        new(60, 60, DrawWarning) { Name = "Error" },
        new(60, 60, DrawWarning) { Name = "Warning" },
        new(240, 30, DrawSteel) { Name = "Texture_Steel" },
        new(240, 180, DrawStars) { Name = "starfield" },
    ];

    static Sprite CreateHexButton(string name, Color top, Color bottom, Color edge) =>
        new(78, 90, canvas => DrawHexagon(canvas, top, bottom, edge)) { Name = name };

    /// <summary>Creates a pane of glass that can be stretched to any size, because its borders keep their width.</summary>
    static Sprite CreatePane(string name, Color top, Color bottom, Color edge)
    {
        return new(24, 24, Draw) { Name = name, Borders = 6 };

        void Draw(SKCanvas canvas)
        {
            const string Outline = "M4 0.5 H20 Q23.5 0.5 23.5 4 V20 Q23.5 23.5 20 23.5 H4 Q0.5 23.5 0.5 20 V4 Q0.5 0.5 4 0.5 Z";
            canvas.Fill(Outline, top, bottom);
            canvas.Line(Outline, 0.6f, edge);
        }
    }

    static void DrawSliderHandle(SKCanvas canvas)
    {
        const string Circle = "M15 5 A10 10 0 1 1 14.99 5 Z";
        canvas.Fill(Circle, Color.FromBytes(28, 54, 80), Color.FromBytes(8, 16, 28));
        canvas.Line(Circle, 1.4f, lineColor);
    }

    static void DrawHexagon(SKCanvas canvas, Color top, Color bottom, Color edge)
    {
        const string Outline = "M39 1.5 L76.5 23.2 L76.5 66.8 L39 88.5 L1.5 66.8 L1.5 23.2 Z";
        canvas.Fill(Outline, top, bottom);
        canvas.Line(Outline, 0.8f, edge, glow: 2.5f);
    }

    static void DrawWarning(SKCanvas canvas)
    {
        const string Triangle = "M30 9 Q32 9 33 11 L53 46 Q54.5 50 50 50 H10 Q5.5 50 7 46 L27 11 Q28 9 30 9 Z";
        const string ExclamationMark = "M30 22 V35 M30 41.5 V42";
        var amber = Color.FromBytes(255, 190, 92);
        canvas.Fill(Triangle, amber.WithAlpha(0.3f), amber.WithAlpha(0.06f));
        canvas.Line(Triangle, 1.4f, amber, glow: 4);
        canvas.Line(ExclamationMark, 3, amber);
    }

    /// <summary>
    /// Draws brushed steel. The strokes are horizontal, so that the picture can be stretched in that direction.
    /// </summary>
    static void DrawSteel(SKCanvas canvas)
    {
        canvas.Fill("M0 0 H240 V30 H0 Z", Color.FromBytes(74, 86, 100), Color.FromBytes(34, 41, 50));
        DrawBrushStrokes(canvas, 240, 30, strokes: 160);

        // A bright upper edge, and a dark lower one.
        canvas.Fill("M0 0 H240 V0.8 H0 Z", Color.FromBytes(150, 168, 186));
        canvas.Fill("M0 29 H240 V30 H0 Z", Color.FromBytes(10, 14, 20));
    }

    /// <summary>Draws fine horizontal strokes, alternately bright and dark.</summary>
    static void DrawBrushStrokes(SKCanvas canvas, float width, float height, int strokes)
    {
        var random = new Random(3);
        using var paint = new SKPaint { IsAntialias = true };
        for (var i = 0; i < strokes; i++)
        {
            var color = i % 2 == 0 ? Color.White : Color.Black;
            paint.ColorF = color.WithAlpha(0.02f + random.NextSingle() * 0.05f);
            var x = random.NextSingle() * (width + 20) - 60;
            var y = random.NextSingle() * height;
            var length = 40 + random.NextSingle() * 120;
            canvas.DrawRect(x, y, length, 0.4f, paint);
        }
    }

    /// <summary>Draws a starry sky that can be tiled. A star that extends past one edge continues at the opposite one.</summary>
    static void DrawStars(SKCanvas canvas)
    {
        const int Width = 240, Height = 180, Count = 110;
        canvas.Clear(new SKColor(7, 12, 22));
        var random = new Random(11);
        using var paint = new SKPaint { IsAntialias = true };

        for (var i = 0; i < Count; i++)
        {
            var brightness = MathF.Pow(random.NextSingle(), 5);
            var x = random.NextSingle() * Width;
            var y = random.NextSingle() * Height;
            var color = Color.Lerp(lineColor, Color.White, random.NextSingle());
            var radius = 0.3f + brightness * 0.5f;
            paint.ColorF = color.WithAlpha(0.08f + brightness * 0.22f);

            canvas.DrawCircle(x, y, radius, paint);
            canvas.DrawCircle(x - Width, y, radius, paint);
            canvas.DrawCircle(x, y - Height, radius, paint);
            canvas.DrawCircle(x - Width, y - Height, radius, paint);
        }
    }
}
