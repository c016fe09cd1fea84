using SkiaSharp;

namespace Verdanova.Game;

// Objects that float past a world for a while. They are white and gray, so that screens can tint them. The light comes from the
// upper left.
public static partial class Pictures
{
    static readonly Color litColor = Color.White, shadedColor = new(0.42f, 0.45f, 0.5f), unlitColor = new(0.16f, 0.18f, 0.21f);

    static IEnumerable<Sprite> CreatePassingObjects() =>
    [
        new(100, 100, DrawAirship) { Name = "airship" },
        new(100, 100, DrawMeteorite) { Name = "meteorite" },
        new(100, 100, DrawSatellite) { Name = "satellite" },
        new(20, 20, static canvas =>
        {
            const string Disc = "M10 1 A9 9 0 1 1 9.99 1 Z", ExclamationMark = "M10 5 V11 M10 14.6 V14.7";
            canvas.Fill(Disc, Color.FromBytes(255, 92, 96), Color.FromBytes(214, 38, 50));
            canvas.Line(ExclamationMark, 2.4f, Color.White);
        }) { Name = "ExclamatoryMark" },
    ];

    /// <summary>Draws an airship that has no visible engine.</summary>
    static void DrawAirship(SKCanvas canvas)
    {
        const string Hull = "M6 45 C10 30 32 22 56 22 C80 22 95 33 96 44 C95 56 80 66 56 66 C32 66 10 59 6 45 Z";
        const string SeamsOnHull = "M9 41 C30 34 80 34 94.5 40 M9 49 C30 55 80 55 94.5 48 " +
            "M32 25.6 C26 36 26 54 32 62.6 M54 22 C50 34 50 54 54 66 M76 25.4 C79 36 79 54 76 62.6";
        const string LightOnHull = "M20 32 C34 25 54 24 72 27";
        const string Fins = "M6 45 L1 24 L17 32 Z M6 45 L2 66 L18 58 Z";
        const string Cabin = "M40 63 H72 L67 77 Q56 81 45 77 Z";
        const string Windows = "M47 71 h0.1 M53 71.6 h0.1 M59 71.6 h0.1 M65 71 h0.1";

        canvas.Fill(Fins, litColor, shadedColor);
        canvas.Fill(Cabin, shadedColor, unlitColor);
        canvas.Line(Windows, 3, litColor, glow: 3);
        canvas.Fill(Hull, litColor, shadedColor);
        canvas.Line(SeamsOnHull, 0.8f, unlitColor.WithAlpha(0.6f));
        canvas.Line(LightOnHull, 1.6f, litColor, glow: 2);
    }

    /// <summary>Draws a meteorite with a glowing vein.</summary>
    static void DrawMeteorite(SKCanvas canvas)
    {
        const string Rock = "M22 30 L38 15 L60 12 L80 24 L90 46 L84 70 L66 88 L42 88 L20 74 L11 52 Z";
        const string LitFace = "M38 15 L60 12 L52 34 L30 42 L22 30 Z";
        const string DarkFaces = "M90 46 L84 70 L66 88 L62 66 L72 50 Z M66 88 L42 88 L44 72 L62 66 Z";
        const string Edges = "M52 34 L72 50 L62 66 L44 72 L30 42 M72 50 L80 24 M44 72 L20 74";
        const string Vein = "M41 22 L46 32 L42 43 L50 54 L47 66 L55 78 M50 54 L63 58 L68 69";

        canvas.Fill(Rock, litColor, unlitColor);
        canvas.Fill(LitFace, litColor.WithAlpha(0.8f));
        canvas.Fill(DarkFaces, unlitColor.WithAlpha(0.7f));
        canvas.Line(Edges, 0.8f, unlitColor.WithAlpha(0.7f));
        canvas.Line(Vein, 1.8f, litColor, glow: 5);
        foreach (var (x, y, size) in new[] { (66f, 30f, 5.5f), (27f, 52f, 6f), (34f, 72f, 3.5f), (79f, 48f, 3f) })
        {
            using var hollow = new SKPaint { IsAntialias = true, ColorF = unlitColor.WithAlpha(0.75f) };
            canvas.DrawOval(x, y, size, size * 0.72f, hollow);
        }
    }

    /// <summary>Draws an old satellite that is out of service. Part of a solar panel is missing.</summary>
    static void DrawSatellite(SKCanvas canvas)
    {
        const string Boom = "M4 50 H96";
        const string SolarPanels = "M2 38 H34 V62 H2 Z M66 38 H86 V62 H66 Z";
        const string SolarCells = "M2 38 H34 V62 H2 Z M10 38 V62 M18 38 V62 M26 38 V62 M2 50 H34 " +
            "M66 38 H86 L82 46 L87 54 L84 62 H66 Z M74 38 V62 M66 50 H84";
        const string Body = "M40 32 H60 V68 H40 Z";
        const string SeamsOnBody = "M40 44 H60 M40 56 H60";
        const string Dish = "M34 16 Q50 32 66 16 Q50 22 34 16 Z";
        const string Antenna = "M50 24 V32 M50 22 V11";
        const string Lamp = "M50 10 h0.1";

        canvas.RotateDegrees(-24, 50, 50);
        canvas.Line(Boom, 1.6f, shadedColor);
        canvas.Fill(SolarPanels, shadedColor, unlitColor);
        canvas.Line(SolarCells, 0.8f, litColor);
        canvas.Fill(Body, litColor, shadedColor);
        canvas.Line(SeamsOnBody, 0.8f, unlitColor);
        canvas.Fill(Dish, litColor, shadedColor);
        canvas.Line(Antenna, 1.2f, litColor);
        canvas.Line(Lamp, 3, litColor, glow: 5);
    }
}
