using SkiaSharp;

namespace Verdanova.Game;

// Products that stand on the table or hang on the wall. Their shapes are SVG path data, in the units of PictureSize.
sealed partial class ProductImageHandler
{
    static readonly Color steel = FromRgb(0x5D6B7A), paper = FromRgb(0xE9E2D2), ink = FromRgb(0x14202E);

    static void DrawGlobe(SKCanvas canvas, string planet, float turn)
    {
        const float X = 200, Y = 178, Radius = 118, RingRadius = 128;
        const string FootSide = "M134 340 A66 13 0 0 0 266 340 V332 A66 13 0 0 0 134 332 Z";
        const string FootTop = "M134 332 A66 13 0 0 0 266 332 A66 13 0 0 0 134 332 Z";
        const string Column = "M193 300 H207 L212 333 A12 3 0 0 1 188 333 Z";
        var halfRing = $"M0 {-RingRadius} A{RingRadius} {RingRadius} 0 0 1 0 {RingRadius}";
        var pinsAtPoles = $"M0 {-RingRadius - 6} V{-Radius + 4} M0 {RingRadius + 6} V{Radius - 4}";

        DrawRoom(canvas);
        DrawShadow(canvas, x: 214, y: StandingHeight + 18, width: 190, height: 26);
        FillRounded(canvas, FootSide, steel);
        canvas.Fill(FootTop, Shade(steel, 0.25f), Shade(steel, -0.2f));
        FillRounded(canvas, Column, steel);

        // Half a ring holds the globe at its poles. The axis is tilted like that of a planet.
        canvas.Save();
        canvas.Translate(X, Y);
        canvas.RotateDegrees(24);
        canvas.Line(halfRing, 8, Shade(steel, -0.35f));
        canvas.Line(halfRing, 3, Shade(steel, 0.35f)); // the light on the ring
        canvas.Line(pinsAtPoles, 5, Shade(steel, 0.1f));
        canvas.Restore();
        DrawPlanet(canvas, planet, X, Y, Radius, turn, new(-0.5f, 0.62f, 0.75f));
    }

    static void DrawMug(SKCanvas canvas, Color glaze, Color mountain)
    {
        const string Handle = "M262 176 C330 160 330 290 256 276";
        const string LightOnHandle = "M262 174 C326 160 326 286 256 272";
        const string Body = "M118 124 L126 318 A70 17 0 0 0 258 318 L266 124 Z";
        const string Ridge = "M110 262 C140 262 158 240 180 236 H198 C222 240 238 262 274 262";
        const string LightOnBody = "M140 130 L146 322";
        const string Rim = "M118 124 A74 18 0 0 0 266 124 A74 18 0 0 0 118 124 Z";
        const string Coffee = "M124 124 A68 14 0 0 0 260 124 A68 14 0 0 0 124 124 Z";
        const string Steam = "M176 104 C160 84 190 72 176 48 M206 100 C192 82 220 66 206 40";

        DrawRoom(canvas);
        DrawShadow(canvas, x: 208, y: StandingHeight + 4, width: 220, height: 30);
        canvas.Line(Handle, 22, Shade(glaze, -0.55f));
        canvas.Line(LightOnHandle, 13, Shade(glaze, -0.25f));
        FillRounded(canvas, Body, glaze);
        DrawClipped(canvas, Body, () =>
        {
            FillRounded(canvas, $"{Ridge} V345 H110 Z", mountain); // from the ridge down to the bottom of the mug
            canvas.Line(Ridge, 1.6f, Shade(glaze, 0.45f));
            canvas.Line(LightOnBody, 9, Color.White.WithAlpha(0.16f), glow: 9);
        });
        canvas.Fill(Rim, Shade(glaze, 0.12f), Shade(glaze, 0.38f));
        canvas.Fill(Coffee, Shade(glaze, -0.75f), Shade(glaze, -0.35f));
        canvas.Line(Steam, 7, Color.White.WithAlpha(0.10f), glow: 12);
    }

    static void DrawHourglass(SKCanvas canvas)
    {
        const string Glass =
            "M142 78 C142 150 192 168 192 196 C192 224 142 242 142 314 H258 C258 242 208 224 208 196 C208 168 258 150 258 78 Z";
        const string UpperSand = "M140 128 C170 138 230 138 260 128 V190 H208 L200 200 L192 190 H140 Z";
        const string LowerSand = "M136 320 V300 C168 296 186 270 200 262 C214 270 232 296 264 300 V320 Z";
        const string FallingSand = "M200 196 V268";
        const string LightOnGlass = "M156 88 C158 128 176 150 188 168 M156 306 C158 276 170 256 180 246";
        const string Posts = "M128 70 V320 M272 70 V320";
        const string LightOnPosts = "M126 70 V320 M270 70 V320";
        var sand = FromRgb(0xC4663A);

        DrawRoom(canvas);
        DrawShadow(canvas, x: 212, y: StandingHeight + 6, width: 210, height: 28);
        canvas.Line(Posts, 7, Shade(steel, -0.3f));
        canvas.Line(LightOnPosts, 2, Shade(steel, 0.4f));
        canvas.Fill(Glass, FromRgb(0x8FB8D6).WithAlpha(0.20f), FromRgb(0x8FB8D6).WithAlpha(0.10f));
        DrawClipped(canvas, Glass, () =>
        {
            FillRounded(canvas, UpperSand, sand);
            FillRounded(canvas, LowerSand, sand);
            canvas.Line(FallingSand, 2.4f, Shade(sand, 0.2f));
        });

        canvas.Line(Glass, 2, FromRgb(0xBFE0F5).WithAlpha(0.75f));
        canvas.Line(LightOnGlass, 4, Color.White.WithAlpha(0.35f), glow: 4);

        // The round plates above and below the glass.
        foreach (var y in new[] { 60, 314 })
        {
            var side = $"M112 {y} V{y + 12} A88 12 0 0 0 288 {y + 12} V{y} Z";
            var top = $"M112 {y} A88 12 0 0 0 288 {y} A88 12 0 0 0 112 {y} Z";
            FillRounded(canvas, side, steel);
            canvas.Fill(top, Shade(steel, 0.3f), Shade(steel, -0.15f));
        }
    }

    static void DrawNotebook(SKCanvas canvas, Color cover)
    {
        const string Board = "M112 52 Q112 44 120 44 H284 Q292 44 292 52 V340 Q292 348 284 348 H120 Q112 348 112 340 Z";
        const string Pages = "M118 50 H298 V354 H118 Z";
        const string Spine = "M112 52 Q112 44 120 44 H136 V348 H120 Q112 348 112 340 Z";
        const string Label = "M170 120 H262 V170 H170 Z";
        const string LinesOnLabel = "M182 138 H250 M182 152 H232";
        const string ElasticBand = "M274 44 V348";

        DrawRoom(canvas, NoTable);
        canvas.RotateDegrees(-7, 200, 200);
        DrawDropShadow(canvas, Board, x: 14, y: 16, blur: 12);
        canvas.Fill(Pages, Shade(paper, -0.05f), Shade(paper, -0.35f));
        canvas.Fill(Board, Shade(cover, 0.08f), Shade(cover, -0.3f));
        canvas.Fill(Spine, Shade(cover, -0.25f), Shade(cover, -0.5f));
        DrawClipped(canvas, Board, () => DrawHoneycomb(canvas, Shade(cover, 0.5f).WithAlpha(0.35f)));
        canvas.Fill(Label, paper, Shade(paper, -0.12f));
        canvas.Line(LinesOnLabel, 1.6f, ink.WithAlpha(0.55f));
        canvas.Line(ElasticBand, 5, Shade(cover, -0.6f));
        DrawPencil(canvas);
    }

    /// <summary>Draws the pattern of hexagons on the cover of a notebook.</summary>
    static void DrawHoneycomb(SKCanvas canvas, Color color)
    {
        const string Hexagon = "M0 -15 L13 -7.5 V7.5 L0 15 L-13 7.5 V-7.5 Z";
        for (var row = 0; row < 12; row++)
        {
            var firstX = row % 2 == 0 ? 150 : 163; // every other row is shifted by half a hexagon
            for (var column = 0; column < 7; column++)
            {
                canvas.Save();
                canvas.Translate(firstX + column * 26, 56 + row * 22.5f);
                canvas.Line(Hexagon, 0.8f, color);
                canvas.Restore();
            }
        }
    }

    /// <summary>Draws the pencil to the right of a notebook.</summary>
    static void DrawPencil(SKCanvas canvas)
    {
        const string Outline = "M318 70 H330 V320 L324 340 L318 320 Z";
        const string Shaft = "M318 70 H330 V318 H318 Z";
        const string SharpenedWood = "M318 318 H330 L324 342 Z";
        const string Lead = "M322 334 H326 L324 342 Z";

        DrawDropShadow(canvas, Outline, x: 8, y: 8, blur: 6);
        FillRounded(canvas, Shaft, FromRgb(0xE0B65C));
        canvas.Fill(SharpenedWood, FromRgb(0xE8D2A8));
        canvas.Fill(Lead, ink);
    }

    static void DrawSeedTin(SKCanvas canvas)
    {
        const string Body = "M110 150 V312 A90 19 0 0 0 290 312 V150 Z";
        const string LidSide = "M104 122 V152 A96 20 0 0 0 296 152 V122 Z";
        const string LidTop = "M104 122 A96 20 0 0 0 296 122 A96 20 0 0 0 104 122 Z";
        const string GrooveInLid = "M118 123 A82 15 0 0 0 282 123 A82 15 0 0 0 118 123 Z";
        var tin = FromRgb(0x3F6B52);
        var leaf = FromRgb(0xCFE3B4);

        DrawRoom(canvas);
        DrawShadow(canvas, x: 212, y: StandingHeight + 2, width: 240, height: 32);
        FillRounded(canvas, Body, tin);
        DrawClipped(canvas, Body, () => DrawPlants(canvas, leaf));
        FillRounded(canvas, LidSide, Shade(tin, -0.12f));
        canvas.Fill(LidTop, Shade(tin, 0.34f), Shade(tin, 0.05f));
        canvas.Line(GrooveInLid, 1.5f, Shade(tin, 0.5f).WithAlpha(0.6f));
    }

    /// <summary>Draws plants from moss to a pine, in the order in which they take over new land.</summary>
    static void DrawPlants(SKCanvas canvas, Color color)
    {
        const string Ground = "M104 284 C150 300 250 300 296 284";
        const string MossAndGrass = "M126 286 V280 M132 288 V279 M138 289 V281 M150 291 V270 M157 292 V264 M164 293 V272";
        const string Stem = "M188 295 V232";
        const string Leaf = "M188 206 C204 220 206 246 188 262 C170 246 172 220 188 206 Z";
        const string Trunk = "M236 293 V276";
        const string Pine = "M236 180 L250 212 H243 L256 244 H248 L262 278 H210 L224 244 H216 L229 212 H222 Z";

        canvas.Line(Ground, 2.4f, color);
        canvas.Line(MossAndGrass, 2.2f, color);
        canvas.Line(Stem, 2.6f, color);
        canvas.Fill(Leaf, color);
        canvas.Line(Trunk, 3.2f, color);
        canvas.Fill(Pine, color);
    }

    static void DrawDoormat(SKCanvas canvas)
    {
        const string Mat = "M70 150 H330 L372 300 H28 Z";
        const string FrontEdge = "M28 300 H372 V310 H28 Z";
        const string FrameAroundLettering = "M14 14 H286 V166 H14 Z";
        var fiber = FromRgb(0x9A7446);

        DrawRoom(canvas, tableTop: 110);
        DrawDropShadow(canvas, Mat, x: 0, y: 12);
        canvas.Fill(FrontEdge, Shade(fiber, -0.6f));
        canvas.Fill(Mat, Shade(fiber, -0.18f), fiber);
        DrawClipped(canvas, Mat, () => DrawFibers(canvas, fiber));

        // The lettering is drawn in the same perspective as the mat: the matrix maps the corners of a sheet of 300 by 180 units
        // to those of the mat.
        canvas.Save();
        canvas.Concat(new SKMatrix(0.8667f, -0.2713f, 70, 0, 0.4264f, 150, 0, -0.001357f, 1));
        canvas.Line(FrameAroundLettering, 4, ink.WithAlpha(0.8f));
        WriteText(canvas, "ONE SMALL", x: 150, y: 62, size: 24, thickness: 5.5f, ink.WithAlpha(0.85f));
        WriteText(canvas, "STEP", x: 150, y: 116, size: 24, thickness: 5.5f, ink.WithAlpha(0.85f));
        canvas.Restore();
    }

    /// <summary>Draws the fibers of a mat as short lines at random positions.</summary>
    static void DrawFibers(SKCanvas canvas, Color color)
    {
        const int Count = 2600;
        const float Left = 28, Width = 344, Top = 150, Height = 150; // of the mat
        var random = new Random(1);
        for (var i = 0; i < Count; i++)
        {
            var x = Left + random.NextSingle() * Width;
            var y = Top + random.NextSingle() * Height;
            var slant = random.NextSingle() * 5 - 2.5f;
            var rise = -2 - random.NextSingle() * 3;
            var brightness = random.NextSingle() * 0.7f - 0.4f;

            var fiber = FormattableString.Invariant($"M{x} {y} l{slant} {rise}");
            canvas.Line(fiber, 1, Shade(color, brightness).WithAlpha(0.55f));
        }
    }

    /// <summary>Draws patches with the emblems of the game's factions.</summary>
    static void DrawPatches(SKCanvas canvas)
    {
        DrawRoom(canvas, NoTable);
        (float X, float Y)[] positions = [(92, 152), (200, 152), (308, 152), (146, 248), (254, 248)];
        foreach (var (faction, (x, y)) in positions.Index())
        {
            canvas.Save();
            canvas.Translate(x, y);
            canvas.RotateDegrees(faction - 4); // each one differently, as if they had been put down by hand
            DrawPatch(canvas, (QVFaction)faction);
            canvas.Restore();
        }
    }

    static void DrawPatch(SKCanvas canvas, QVFaction faction)
    {
        const string Hexagon = "M0 -60 L52 -30 V30 L0 60 L-52 30 V-30 Z",
            Fabric = "M0 -53 L46 -26.5 V26.5 L0 53 L-46 26.5 V-26.5 Z";
        var (emblem, color) = Pictures.EmblemOf(faction);

        DrawDropShadow(canvas, Hexagon, x: 5, y: 7, blur: 6);
        canvas.Fill(Hexagon, color, Shade(color, -0.3f));
        canvas.Fill(Fabric, Shade(color, -0.78f), Shade(color, -0.86f));
        for (var y = -50; y < 50; y += 3)
            canvas.Line($"M-44 {y} H44", 0.5f, Color.White.WithAlpha(0.04f)); // a thread of the fabric
        DrawSeam(canvas, Hexagon, Shade(color, 0.55f));

        canvas.Scale(2.5f);
        canvas.Translate(-12, -12);
        canvas.Fill(emblem, Shade(color, 0.25f), color);
    }

    /// <summary>Draws stitches just inside an outline.</summary>
    static void DrawSeam(SKCanvas canvas, string outline, Color color)
    {
        const float Scale = 0.94f;
        using var stitches = SKPathEffect.CreateDash([4, 2.6f], 0);
        using var path = SKPath.ParseSvgPathData(outline);
        using var paint = new SKPaint { IsAntialias = true, IsStroke = true, StrokeWidth = 2, PathEffect = stitches };
        paint.ColorF = color;
        canvas.Scale(Scale);
        canvas.DrawPath(path, paint);
        canvas.Scale(1 / Scale);
    }
}
