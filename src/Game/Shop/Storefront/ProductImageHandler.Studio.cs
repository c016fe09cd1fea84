using System.Numerics;
using SkiaSharp;

namespace Verdanova.Game;

// What all pictures have in common: the room, the light from the upper left, the shadows, and the lettering.
sealed partial class ProductImageHandler
{
    /// <summary>The y coordinate at which things stand on the table. Y points down.</summary>
    const float Floor = 330;

    /// <summary>
    /// The lines of each letter, as SVG path data on a square of 10 units. The space between letters isn't included.
    /// </summary>
    static readonly Dictionary<char, string> letters = new()
    {
        ['A'] = "M0 10 L4.5 0 L9 10 M1.8 6.5 H7.2",
        ['E'] = "M7 0 H0 V10 H7 M0 5 H6",
        ['I'] = "M0 0 V10",
        ['L'] = "M0 0 V10 H6.5",
        ['M'] = "M0 10 V0 L5 7 L10 0 V10",
        ['N'] = "M0 10 V0 L8 10 V0",
        ['O'] = "M5 0 A5 5 0 1 1 4.9 0 Z",
        ['P'] = "M0 10 V0 H4 A2.9 2.9 0 0 1 4 5.8 H0",
        ['R'] = "M0 10 V0 H4 A2.9 2.9 0 0 1 4 5.8 H0 M3.4 5.8 L7.2 10",
        ['S'] = "M6.6 1.4 A3.2 2.5 0 0 0 3.6 0 A2.6 2.4 0 0 0 3.4 4.8 L4 5 A2.6 2.5 0 0 1 3.6 10 A3.6 2.8 0 0 1 0 8.4",
        ['T'] = "M0 0 H8 M4 0 V10",
        ['U'] = "M0 0 V6 A4 4 0 0 0 8 6 V0",
    };

    static Color Rgb(int value) => Color.FromBytes(value >> 16, value >> 8 & 255, value & 255);

    static Color Lit(Color color, float light) => Color.Lerp(color, light > 0 ? Color.White : Color.Black, Math.Abs(light));

    /// <summary>Draws a dark room with a lamp above the middle.</summary>
    /// <param name="table">The y coordinate of the table's far edge, or <see cref="Side"/> to draw only a wall.</param>
    static void Room(SKCanvas canvas, float table = 300)
    {
        Glow(canvas, new(200, 150), 330, Rgb(0x2C4560), Rgb(0x0A111C), SKRect.Create(Side, Side));
        var middle = new SKPoint(200, float.Lerp(table, Side, 0.45f));
        Glow(canvas, middle, 250, Rgb(0x3C566F), Rgb(0x0E1724), SKRect.Create(0, table, Side, Side - table));
    }

    static void Glow(SKCanvas canvas, SKPoint middle, float reach, Color inside, Color outside, SKRect area)
    {
        SKColor[] colors = [inside.ToSKColor(), outside.ToSKColor()];
        using var light = SKShader.CreateRadialGradient(middle, reach, colors, SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = light, IsDither = true };
        canvas.DrawRect(area, paint);
    }

    /// <summary>Draws the shadow of something that stands on the table.</summary>
    static void Shadow(SKCanvas canvas, float x, float y, float width, float height, float blur = 9, float strength = 0.7f)
    {
        using var soft = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, blur);
        using var paint = new SKPaint { IsAntialias = true, MaskFilter = soft, ColorF = Color.Black.WithAlpha(strength) };
        canvas.DrawOval(x, y, width / 2, height / 2, paint);
    }

    /// <summary>Draws the shadow of something flat on the surface behind it.</summary>
    static void DropShadow(SKCanvas canvas, string outline, float x, float y, float blur = 9)
    {
        using var path = SKPath.ParseSvgPathData(outline);
        using var soft = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, blur);
        using var paint = new SKPaint { IsAntialias = true, MaskFilter = soft, ColorF = Color.Black.WithAlpha(0.6f) };
        canvas.Save();
        canvas.Translate(x, y);
        canvas.DrawPath(path, paint);
        canvas.Restore();
    }

    /// <summary>Fills an outline with shading that makes it look like an upright cylinder, with light from the left.</summary>
    static void Round(SKCanvas canvas, string outline, Color color)
    {
        using var path = SKPath.ParseSvgPathData(outline);
        var bounds = path.TightBounds;
        using var shade = SKShader.CreateLinearGradient(new(bounds.Left, 0), new(bounds.Right, 0),
            [Lit(color, -0.45f).ToSKColor(), Lit(color, 0.22f).ToSKColor(), color.ToSKColor(), Lit(color, -0.62f).ToSKColor()],
            [0, 0.27f, 0.55f, 1], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { IsAntialias = true, IsDither = true, Shader = shade };
        canvas.DrawPath(path, paint);
    }

    /// <summary>Writes a text that is centered on a point.</summary>
    static void Write(SKCanvas canvas, string text, float x, float y, float size, float thickness, Color color)
    {
        const float Gap = 4, Blank = 5;
        var scale = size / 10;
        var left = x - (text.Sum(Width) + Gap * (text.Length - 1)) * scale / 2;
        foreach (var letter in text)
        {
            if (letters.TryGetValue(letter, out var lines))
            {
                canvas.Save();
                canvas.Translate(left, y - size / 2);
                canvas.Scale(scale);
                canvas.Line(lines, thickness / scale, color);
                canvas.Restore();
            }
            left += (Width(letter) + Gap) * scale;
        }

        static float Width(char letter)
        {
            if (!letters.TryGetValue(letter, out var lines)) return Blank;
            using var path = SKPath.ParseSvgPathData(lines);
            return path.TightBounds.Right;
        }
    }

    static void Clipped(SKCanvas canvas, string outline, Action draw)
    {
        using var path = SKPath.ParseSvgPathData(outline);
        canvas.Save();
        canvas.ClipPath(path, antialias: true);
        draw();
        canvas.Restore();
    }

    /// <summary>Draws a planet as a ball.</summary>
    /// <param name="turn">The rotation of the planet, in degrees. It determines which side is visible.</param>
    static void Ball(SKCanvas canvas, string planet, float x, float y, float radius, float turn, Vector3 light)
    {
        var size = (int)MathF.Ceiling(radius * 2 * canvas.TotalMatrix.ScaleX);
        var mapWidth = size > 128 ? 1024 : 256;
        var ground = Ground.Of(planet);
        var heights = Relief.Map(ground.Landscape, mapWidth);
        var colors = ground.Colors.Paint(heights).GetPixels();
        var levels = heights.GetGrayValues();
        var ball = new Texture(size, size);
        var tilt = Matrix4x4.CreateRotationZ(-0.42f);
        light = Vector3.Normalize(light);
        ball.FillRows((row, pixels) =>
        {
            for (var column = 0; column < size; column++)
            {
                var (dx, dy) = ((column + 0.5f) / size * 2 - 1, (row + 0.5f) / size * 2 - 1);
                var distance = MathF.Sqrt(dx * dx + dy * dy);
                var cover = Math.Clamp((1 - distance) * size / 2, 0, 1);
                if (cover == 0) continue;
                var normal = new Vector3(dx, dy, MathF.Sqrt(Math.Max(0, 1 - distance * distance)));
                var spot = Vector3.Transform(normal, tilt);
                var u = (MathF.Atan2(spot.X, spot.Z) + turn * MathF.PI / 180) / MathF.Tau * mapWidth;
                var v = (MathF.Asin(Math.Clamp(spot.Y, -1, 1)) / MathF.PI + 0.5f) * mapWidth / 2;
                // Slopes that face the lamp are brighter.
                var slope = Level(u + 1.5f, v - 1) - Level(u - 1.5f, v + 1);
                var bright = Math.Max(0, Vector3.Dot(normal, light) + slope * mapWidth * 1.2e-5f * normal.Z) * 1.15f + 0.05f;
                var color = Sample(u, v) * bright;
                pixels[column] = new(Byte(color.X), Byte(color.Y), Byte(color.Z), Byte(cover * 255));
            }
        });
        var area = SKRect.Create(x - radius, y - radius, radius * 2, radius * 2);
        canvas.DrawImage(ball.Image, area, new SKSamplingOptions(SKFilterMode.Linear));
        GC.KeepAlive(ball); // nothing else keeps the texture alive while it is drawn

        float Level(float u, float v) => levels[Index((int)MathF.Floor(u), (int)v)];

        Vector3 Sample(float u, float v)
        {
            var left = (int)MathF.Floor(u);
            var low = (int)v;
            return Vector3.Lerp(
                Vector3.Lerp(At(left, low), At(left + 1, low), u - left),
                Vector3.Lerp(At(left, low + 1), At(left + 1, low + 1), u - left), v - low);
        }

        Vector3 At(int column, int row)
        {
            var color = colors[Index(column, row)];
            return new(color.Red, color.Green, color.Blue);
        }

        int Index(int column, int row) => Math.Clamp(row, 0, mapWidth / 2 - 1) * mapWidth + (column & mapWidth - 1);

        static byte Byte(float level) => (byte)Math.Clamp(level, 0, 255);
    }
}
