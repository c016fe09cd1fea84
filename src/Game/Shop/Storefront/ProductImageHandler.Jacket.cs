using SkiaSharp;

namespace Verdanova.Game;

// The front and the back of the jacket.
sealed partial class ProductImageHandler
{
    const string Torso = "M152 83 H248 L268 94 L270 200 L274 326 Q200 340 126 326 L130 200 L132 94 Z",
        LeftSleeve = "M150 84 C106 92 92 132 82 196 L62 298 Q76 312 100 306 L122 214 L140 150 Z",
        RightSleeve = "M250 84 C294 92 308 132 318 196 L338 298 Q324 312 300 306 L278 214 L260 150 Z";

    static readonly Color cloth = FromRgb(0x35506B), lining = FromRgb(0xD98A3D);

    static void DrawJacketFront(SKCanvas canvas)
    {
        const string Neck = "M166 74 Q200 96 234 74 L228 92 Q200 112 172 92 Z";
        const string LeftCollar = "M150 84 L168 62 L186 74 L199 112 L176 124 Z";
        const string RightCollar = "M250 84 L232 62 L214 74 L201 112 L224 124 Z";
        const string Placket = "M200 112 V331";
        const string Zipper = "M200 114 V330";

        DrawJacket(canvas);
        canvas.Fill(Neck, lining, Shade(lining, -0.5f));
        canvas.Fill(LeftCollar, Shade(cloth, 0.12f), Shade(cloth, -0.2f));
        canvas.Fill(RightCollar, Shade(cloth, 0.02f), Shade(cloth, -0.35f));
        canvas.Line(Placket, 4, Shade(cloth, -0.65f));
        canvas.Line(Zipper, 1.4f, FromRgb(0xB8C4D0));

        (int X, int Y)[] pockets = [(148, 152), (216, 152), (144, 244), (218, 244)];
        foreach (var (x, y) in pockets)
            DrawPocket(canvas, x, y);
    }

    static void DrawPocket(SKCanvas canvas, int x, int y)
    {
        var pocket = $"M{x} {y} h38 v46 q-19 6 -38 0 Z";
        var flap = $"M{x - 2} {y - 3} h42 v13 l-21 6 l-21 -6 Z";
        var button = $"M{x + 16} {y + 5} h6 v5 h-6 Z";
        canvas.Fill(pocket, Shade(cloth, -0.12f), Shade(cloth, -0.3f));
        canvas.Fill(flap, Shade(cloth, 0.16f), Shade(cloth, -0.05f));
        canvas.Fill(button, lining);
    }

    static void DrawJacketBack(SKCanvas canvas)
    {
        const string Collar = "M158 84 Q164 60 200 58 Q236 60 242 84 Q200 98 158 84 Z";
        const string ShoulderSeam = "M128 128 Q200 144 272 128";
        const string Hexagon = "M200 158 L241 181.5 V228.5 L200 252 L159 228.5 V181.5 Z";
        const string DeadHalf = "M198.5 177 A28 28 0 0 0 198.5 233 A10 28 0 0 0 198.5 177 Z";
        const string LivingHalf = "M201.5 177 A28 28 0 0 1 201.5 233 A10 28 0 0 0 201.5 177 Z";

        DrawJacket(canvas);
        canvas.Fill(Collar, Shade(cloth, 0.14f), Shade(cloth, -0.3f));
        canvas.Line(ShoulderSeam, 1.4f, Shade(cloth, -0.5f));

        // The game's emblem: a world in a hexagon, half dead and half alive.
        canvas.Line(Hexagon, 3, paper);
        canvas.Fill(DeadHalf, lining);
        canvas.Fill(LivingHalf, paper);
        WriteText(canvas, "MARS", x: 200, y: 278, size: 15, thickness: 2.6f, paper);
    }

    /// <summary>Draws the jacket on a wall, without the details that differ between the front and the back.</summary>
    static void DrawJacket(SKCanvas canvas)
    {
        const string Hanger = "M200 60 V44 A9 9 0 1 1 209 35";
        const string SleeveSeams = "M132 94 L130 200 M268 94 L270 200";
        const string CuffAndHemSeams = "M64 288 Q80 300 102 294 M336 288 Q320 300 298 294 M127 310 Q200 324 273 310";
        const string Armbands = "M84 190 L104 196 M316 190 L296 196";

        DrawRoom(canvas, NoTable);
        foreach (var part in new[] { LeftSleeve, RightSleeve, Torso })
            DrawDropShadow(canvas, part, x: 10, y: 14, blur: 10);
        canvas.Line(Hanger, 3, Shade(steel, 0.2f));
        FillRounded(canvas, LeftSleeve, Shade(cloth, -0.08f));
        FillRounded(canvas, RightSleeve, Shade(cloth, -0.2f));
        FillRounded(canvas, Torso, cloth);
        canvas.Line(SleeveSeams, 1.5f, Shade(cloth, -0.6f));
        canvas.Line(CuffAndHemSeams, 1.5f, Shade(cloth, -0.5f));
        canvas.Line(Armbands, 7, lining);
    }
}
