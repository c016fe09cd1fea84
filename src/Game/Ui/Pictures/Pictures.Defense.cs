extern alias Icons;

using Icons::Material.Icons;
using SkiaSharp;

namespace Verdanova.Game;

// An asteroid, its path, and the rocket that is sent to meet it.
public static partial class Pictures
{
    static IEnumerable<Sprite> CreateDefensePictures() =>
    [
        new(60, 60, DrawAsteroid) { Name = "Icon_Meteor" },
        new(24, 24, static canvas =>
        {
            canvas.RotateDegrees(-90, 12, 12); // the rocket flies to the left
            canvas.Fill(MaterialIconDataProvider.GetData(MaterialIconKind.Rocket), Color.White);
        }) { Name = "Icon_Rocket" },
        new(12, 4, static canvas => canvas.Fill("M4 1 H8 V3 H4 Z", Color.White)) { Name = "Way_Ahead" },
        new(100, 5, static canvas =>
        {
            using var light = SKShader.CreateLinearGradient(
                new(0, 0), new(100, 0), [Color.White.WithAlpha(0).ToSKColor(), Color.White.ToSKColor()], SKShaderTileMode.Clamp);
            using var paint = new SKPaint { Shader = light, IsDither = true };
            canvas.DrawRect(0, 1.5f, 100, 2, paint);
        }) { Name = "Way_Behind" },
    ];

    /// <summary>Draws a dark asteroid with many craters. The light comes from the upper left.</summary>
    static void DrawAsteroid(SKCanvas canvas)
    {
        const string Outline =
            "M17 9 Q25 3 34 6 Q40 5 46 11 Q56 15 56 27 Q54 33 55 39 Q50 50 40 50 Q33 57 22 54 Q12 53 9 43 Q2 35 6 26 Q8 14 17 9 Z";
        (float X, float Y, float Size)[] craters =
        [
            (22, 17, 5), (37, 29, 7.5f), (18, 35, 4), (31, 46, 4.5f), (45, 17, 3), (12, 27, 2.2f), (47, 39, 3), (30, 12, 2),
        ];

        using var path = SKPath.ParseSvgPathData(Outline);
        canvas.ClipPath(path, antialias: true);
        using var light = SKShader.CreateRadialGradient(new(16, 13), 52,
            [new SKColor(196, 176, 158), new SKColor(118, 101, 90), new SKColor(38, 33, 34)], [0, 0.45f, 1],
            SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = light, IsDither = true, IsAntialias = true };
        canvas.DrawPath(path, paint);

        paint.Shader = null;
        foreach (var (x, y, size) in craters)
            DrawCrater(canvas, paint, x, y, size);
    }

    /// <summary>Draws a dark hole with a bright rim on the lower right, and a lit patch inside.</summary>
    static void DrawCrater(SKCanvas canvas, SKPaint paint, float x, float y, float size)
    {
        paint.ColorF = Color.White.WithAlpha(0.2f);
        canvas.DrawOval(x + size * 0.14f, y + size * 0.16f, size, size * 0.86f, paint);
        paint.ColorF = Color.FromBytes(30, 25, 26).WithAlpha(0.78f);
        canvas.DrawOval(x, y, size, size * 0.86f, paint);
        paint.ColorF = Color.FromBytes(120, 103, 92).WithAlpha(0.6f);
        canvas.DrawOval(x + size * 0.24f, y + size * 0.24f, size * 0.7f, size * 0.58f, paint);
    }
}
