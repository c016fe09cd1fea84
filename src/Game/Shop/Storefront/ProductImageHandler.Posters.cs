using SkiaSharp;

namespace Verdanova.Game;

// Posters of other worlds, in flat colors. They show what people would really see there. Shapes are SVG path data, in units of
// the sheet.
sealed partial class ProductImageHandler
{
    const float SheetWidth = 200, SheetHeight = 280;
    const string WholeSheet = "M0 0 H200 V280 H0 Z";

    /// <summary>A person with wings on their arms.</summary>
    const string Flyer = "M0 -14 A5.5 5.5 0 1 1 -0.1 -14 Z "
        + "M-4 -2 C-26 -26 -52 -24 -72 -8 C-54 -12 -46 -6 -42 2 C-32 -4 -24 0 -20 8 C-14 2 -8 4 -4 8 L-3 34 L-8 46 "
        + "L0 38 L8 46 L3 34 L4 8 C8 4 14 2 20 8 C24 0 32 -4 42 2 C46 -6 54 -12 72 -8 C52 -24 26 -26 4 -2 Z";

    /// <summary>Draws a sunset on Mars. It is blue because of the dust in the air.</summary>
    static void DrawPosterOfMars(SKCanvas canvas) => DrawPoster(canvas, "MARS", paper, () =>
    {
        const string Sun = "M132 111 A9 9 0 1 1 131.9 111 Z";
        const string Mesas = "M0 150 L26 150 L34 138 H72 L82 152 H118 L126 146 H150 L158 156 H200 V280 H0 Z";
        const string FarDunes = "M0 178 Q50 160 104 176 T200 172 V280 H0 Z";
        const string NearDunes = "M0 206 Q70 184 130 204 T200 200 V280 H0 Z";
        const string TallPerson =
            "M70 190 V176 Q70 172 73.5 172 Q77 172 77 176 V190 Z M73.5 164.5 A3.5 3.5 0 1 1 73.4 164.5 Z";
        const string SmallPerson =
            "M81 191 V180 Q81 176.5 84 176.5 Q87 176.5 87 180 V191 Z M84 169.5 A3.2 3.2 0 1 1 83.9 169.5 Z";

        canvas.Fill(WholeSheet, FromRgb(0x5E4034), FromRgb(0xD3A27C));
        DrawGlow(canvas, new(132, 120), 96, FromRgb(0x9CC9E8), FromRgb(0x9CC9E8).WithAlpha(0),
            SKRect.Create(SheetWidth, SheetHeight));
        canvas.Fill(Sun, Color.White);
        canvas.Fill(Mesas, FromRgb(0x9C5D42));
        canvas.Fill(FarDunes, FromRgb(0x7A3D2C));
        canvas.Fill(NearDunes, FromRgb(0x4C231C));

        // Two people are watching the sunset.
        var silhouette = FromRgb(0x2A1210);
        canvas.Fill(TallPerson, silhouette);
        canvas.Fill(SmallPerson, silhouette);
    });

    /// <summary>
    /// Draws Jupiter above the ice of Europa. Jupiter never sets there, and the ice has cracks as long as continents.
    /// </summary>
    static void DrawPosterOfEuropa(SKCanvas canvas) => DrawPoster(canvas, "EUROPA", FromRgb(0x17324A), () =>
    {
        const string Stars = "M20 30 h0.1 M34 92 h0.1 M16 132 h0.1 M186 22 h0.1 M180 140 h0.1 M48 14 h0.1 M190 92 h0.1";
        const string Ice = "M0 172 L30 164 L52 170 L90 160 L122 169 L160 161 L200 170 V280 H0 Z";
        const string Cracks =
            "M0 200 Q80 182 200 218 M26 166 Q66 192 62 232 M118 168 Q126 206 186 236 M0 228 Q40 214 92 232";
        const string LandedShip = "M146 184 Q146 176 154 176 Q162 176 162 184 L165 192 H143 Z";
        const string LegsAndAntenna = "M145 192 L140 200 M163 192 L168 200 M154 176 V168";

        canvas.Fill(WholeSheet, FromRgb(0x0B1524), FromRgb(0x24445E));
        DrawJupiter(canvas);
        canvas.Line(Stars, 1.8f, Color.White);
        canvas.Fill(Ice, FromRgb(0xDCEAF2), FromRgb(0x9DBDD0));
        canvas.Line(Cracks, 2.2f, FromRgb(0xA5654A).WithAlpha(0.75f));
        canvas.Fill(LandedShip, FromRgb(0x17324A));
        canvas.Line(LegsAndAntenna, 1.6f, FromRgb(0x17324A));
    });

    static void DrawJupiter(SKCanvas canvas)
    {
        const string Planet = "M104 24 A66 66 0 1 1 103.900 24 Z";
        const string RedSpot = "M124 98 A13 7 0 1 1 123.900 98 Z";
        const string NightSide = "M104 24 A66 66 0 0 1 104 156 A92 92 0 0 0 104 24 Z";
        (float Y, float Height, int Color)[] cloudBands =
        [
            (24, 16, 0xB98A68), (46, 8, 0xC99F7A), (62, 15, 0xA86E4E), (84, 5, 0xF0DCBE),
            (96, 16, 0xB47A56), (120, 7, 0xC99F7A), (134, 24, 0xA9866C),
        ];

        canvas.Fill(Planet, FromRgb(0xE3C39C));
        DrawClipped(canvas, Planet, () =>
        {
            foreach (var (y, height, color) in cloudBands)
            {
                var band = FormattableString.Invariant($"M30 {y} q37 5 74 0 t74 0 v{height} q-37 4 -74 0 t-74 0 Z");
                canvas.Fill(band, FromRgb(color));
            }
            canvas.Fill(RedSpot, FromRgb(0xC4553A));
            canvas.Fill(NightSide, FromRgb(0x0B1524).WithAlpha(0.75f));
        });
    }

    /// <summary>
    /// Draws people who are flying on Titan, with wings on their arms. The dense air and the low gravity make that possible.
    /// </summary>
    static void DrawPosterOfTitan(SKCanvas canvas) => DrawPoster(canvas, "TITAN", FromRgb(0xF6DFAE), () =>
    {
        const string Mountains = "M0 168 Q24 140 52 160 Q84 130 112 158 Q150 134 200 164 V210 H0 Z";
        const string Hills = "M0 186 Q40 166 84 182 T200 180 V280 H0 Z";
        const string MethaneSea = "M0 280 V232 Q50 204 110 210 T200 200 V280 Z";
        const string Waves = "M84 214 H136 M118 221 H184 M56 228 H96";

        canvas.Fill(WholeSheet, FromRgb(0xB8651F), FromRgb(0xF0BC62));
        canvas.Fill(Mountains, FromRgb(0xB06A2A));
        canvas.Fill(Hills, FromRgb(0x7A431C));
        canvas.Fill(MethaneSea, FromRgb(0x2F2A2C));
        canvas.Line(Waves, 1.4f, FromRgb(0xD98F3C).WithAlpha(0.8f));

        (float X, float Y, float Size, float Turn)[] flyers = [(112, 84, 1, -12), (52, 124, 0.5f, 8), (160, 134, 0.36f, -4)];
        foreach (var (x, y, size, turn) in flyers)
        {
            canvas.Save();
            canvas.Translate(x, y);
            canvas.RotateDegrees(turn);
            canvas.Scale(size);
            canvas.Fill(Flyer, FromRgb(0x3A1D12));
            canvas.Restore();
        }
    });

    static void DrawPoster(SKCanvas canvas, string name, Color letters, Action draw)
    {
        const string Sheet = "M92 42 H308 V338 H92 Z";
        const string Pins = "M97 47 h0.1 M303 47 h0.1 M97 333 h0.1 M303 333 h0.1";
        DrawRoom(canvas, NoTable);
        DrawDropShadow(canvas, Sheet, x: 8, y: 12, blur: 10);
        canvas.Fill(Sheet, paper, Shade(paper, -0.1f));
        canvas.Save();
        canvas.Translate(100, 50);
        canvas.ClipRect(SKRect.Create(SheetWidth, SheetHeight));
        draw();
        WriteText(canvas, name, x: SheetWidth / 2, y: 254, size: 22, thickness: 3.4f, letters);
        canvas.Restore();

        // The light of the lamp in the room.
        DrawGlow(canvas, new(150, 60), 300, Color.White.WithAlpha(0.08f), Color.Black.WithAlpha(0.3f),
            SKRect.Create(92, 42, 216, 296));
        canvas.Line(Pins, 4.5f, Shade(steel, 0.4f));
    }
}
