using System.Numerics;
using SkiaSharp;

namespace Verdanova.Game;

// What all pictures have in common: the room, the light from the upper left, the shadows, and the lettering.
sealed partial class ProductImageHandler
{
    /// <summary>The y coordinate at which things stand on the table. Y points down.</summary>
    const float StandingHeight = 330;

    /// <summary>The y coordinate of the table's far edge if only a wall is visible.</summary>
    const float NoTable = PictureSize;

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

    /// <param name="value">The color as a hexadecimal number, such as 0xFF8000 for orange.</param>
    static Color FromRgb(int value) => Color.FromBytes(value >> 16, value >> 8 & 255, value & 255);

    /// <summary>Makes a color lighter or darker.</summary>
    /// <param name="light">From -1 for black to 1 for white.</param>
    static Color Shade(Color color, float light) => Color.Lerp(color, light > 0 ? Color.White : Color.Black, Math.Abs(light));

    /// <summary>Draws a dark room with a lamp above the middle.</summary>
    /// <param name="tableTop">The y coordinate of the table's far edge, or <see cref="NoTable"/> to draw only a wall.</param>
    static void DrawRoom(SKCanvas canvas, float tableTop = 300)
    {
        const float Center = PictureSize / 2;
        var wall = SKRect.Create(PictureSize, PictureSize);
        DrawGlow(canvas, new(Center, 150), radius: 330, FromRgb(0x2C4560), FromRgb(0x0A111C), wall);

        var table = SKRect.Create(0, tableTop, PictureSize, PictureSize - tableTop);
        var brightestPoint = new SKPoint(Center, float.Lerp(tableTop, PictureSize, 0.45f));
        DrawGlow(canvas, brightestPoint, radius: 250, FromRgb(0x3C566F), FromRgb(0x0E1724), table);
    }

    /// <summary>Fills an area with a color that changes with the distance from a point.</summary>
    static void DrawGlow(SKCanvas canvas, SKPoint center, float radius, Color inside, Color outside, SKRect area)
    {
        SKColor[] colors = [inside.ToSKColor(), outside.ToSKColor()];
        using var light = SKShader.CreateRadialGradient(center, radius, colors, SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = light, IsDither = true };
        canvas.DrawRect(area, paint);
    }

    /// <summary>Draws the shadow of something that stands on the table.</summary>
    static void DrawShadow(SKCanvas canvas, float x, float y, float width, float height, float blur = 9, float strength = 0.7f)
    {
        using var soft = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, blur);
        using var paint = new SKPaint { IsAntialias = true, MaskFilter = soft, ColorF = Color.Black.WithAlpha(strength) };
        canvas.DrawOval(x, y, width / 2, height / 2, paint);
    }

    /// <summary>Draws the shadow of something flat on the surface behind it.</summary>
    static void DrawDropShadow(SKCanvas canvas, string outline, float x, float y, float blur = 9)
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
    static void FillRounded(SKCanvas canvas, string outline, Color color)
    {
        using var path = SKPath.ParseSvgPathData(outline);
        var bounds = path.TightBounds;
        Color[] shades = [Shade(color, -0.45f), Shade(color, 0.22f), color, Shade(color, -0.62f)];
        float[] positions = [0, 0.27f, 0.55f, 1];
        using var gradient = SKShader.CreateLinearGradient(new(bounds.Left, 0), new(bounds.Right, 0),
            Array.ConvertAll(shades, static shade => shade.ToSKColor()), positions, SKShaderTileMode.Clamp);
        using var paint = new SKPaint { IsAntialias = true, IsDither = true, Shader = gradient };
        canvas.DrawPath(path, paint);
    }

    /// <summary>Writes a text that is centered on a point.</summary>
    static void WriteText(SKCanvas canvas, string text, float x, float y, float size, float thickness, Color color)
    {
        const float LetterHeight = 10, LetterGap = 4, SpaceWidth = 5;
        var scale = size / LetterHeight;
        var width = (text.Sum(MeasureLetter) + LetterGap * (text.Length - 1)) * scale;
        var left = x - width / 2;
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
            left += (MeasureLetter(letter) + LetterGap) * scale;
        }

        static float MeasureLetter(char letter)
        {
            if (!letters.TryGetValue(letter, out var lines)) return SpaceWidth;

            using var path = SKPath.ParseSvgPathData(lines);
            return path.TightBounds.Right;
        }
    }

    static void DrawClipped(SKCanvas canvas, string outline, Action draw)
    {
        using var path = SKPath.ParseSvgPathData(outline);
        canvas.Save();
        canvas.ClipPath(path, antialias: true);
        draw();
        canvas.Restore();
    }

    /// <summary>Draws a planet as a ball.</summary>
    /// <param name="turn">The rotation of the planet, in degrees. It determines which side is visible.</param>
    /// <param name="light">The direction of the light. Y points up, and z points toward the viewer.</param>
    static void DrawPlanet(SKCanvas canvas, string planet, float x, float y, float radius, float turn, Vector3 light)
    {
        var size = (int)MathF.Ceiling(radius * 2 * canvas.TotalMatrix.ScaleX);
        var map = new SurfaceMap(planet, width: size > 128 ? 1024 : 256);
        var ball = new Texture(size, size);
        var tilt = Matrix4x4.CreateRotationZ(0.42f);
        light = Vector3.Normalize(light);
        ball.FillRows(DrawRow);

        var area = SKRect.Create(x - radius, y - radius, radius * 2, radius * 2);
        canvas.DrawImage(ball.Image, area, new SKSamplingOptions(SKFilterMode.Linear));
        GC.KeepAlive(ball); // nothing else keeps the texture alive while it is drawn

        void DrawRow(int row, Span<SKColor> pixels)
        {
            for (var column = 0; column < size; column++)
            {
                // The position relative to the center. The radius is 1.
                var dx = (column + 0.5f) / size * 2 - 1;
                var dy = (row + 0.5f) / size * 2 - 1;
                var distance = MathF.Sqrt(dx * dx + dy * dy);
                var opacity = Math.Clamp((1 - distance) * size / 2, 0, 1); // the edge is soft
                if (opacity == 0) continue;

                var normal = new Vector3(dx, dy, MathF.Sqrt(Math.Max(0, 1 - distance * distance)));
                var (mapX, mapY) = map.FindPosition(Vector3.Transform(normal, tilt), turn);

                // Slopes that face the lamp are brighter.
                var relief = map.GetSlope(mapX, mapY) * map.Width * 1.2e-5f * normal.Z;
                var brightness = Math.Max(0, Vector3.Dot(normal, light) + relief) * 1.15f + 0.05f;
                var color = map.GetColor(mapX, mapY) * brightness;
                pixels[column] = new(ToByte(color.X), ToByte(color.Y), ToByte(color.Z), ToByte(opacity * 255));
            }
        }

        static byte ToByte(float level) => (byte)Math.Clamp(level, 0, 255);
    }

    /// <summary>
    /// The heights and colors of a planet's surface. Positions are in pixels from the lower-left corner of the map, which repeats
    /// horizontally.
    /// </summary>
    sealed class SurfaceMap
    {
        readonly byte[] heights;
        readonly SKColor[] colors;

        /// <param name="width">The width of the map in pixels, which must be a power of 2.</param>
        public SurfaceMap(string planet, int width)
        {
            var ground = Ground.Of(planet);
            var relief = Relief.CreateMap(ground.Landscape, width);
            Width = width;
            heights = relief.GetGrayValues();
            colors = ground.Colors.Paint(relief).GetPixels();
        }

        public int Width { get; }

        /// <summary>Returns where a point of the planet is on the map. The map is an equirectangular projection.</summary>
        /// <param name="point">The point on a ball with a radius of 1.</param>
        /// <param name="turn">The rotation of the planet, in degrees.</param>
        public (float X, float Y) FindPosition(Vector3 point, float turn)
        {
            var longitude = MathF.Atan2(point.X, point.Z) + turn * MathF.PI / 180;
            var latitude = MathF.Asin(Math.Clamp(point.Y, -1, 1));
            var x = longitude / MathF.Tau * Width;
            var y = (latitude / MathF.PI + 0.5f) * Width / 2;
            return (x, y);
        }

        /// <summary>Returns how much the ground rises toward the lower right, and faces the lamp in the upper left.</summary>
        public float GetSlope(float x, float y) => GetHeight(x + 1.5f, y - 1) - GetHeight(x - 1.5f, y + 1);

        float GetHeight(float x, float y) => heights[GetIndex((int)MathF.Floor(x), (int)y)];

        /// <summary>Returns the color at a position, interpolated between the four nearest pixels.</summary>
        public Vector3 GetColor(float x, float y)
        {
            var left = (int)MathF.Floor(x);
            var bottom = (int)y;
            var lower = Vector3.Lerp(GetPixel(left, bottom), GetPixel(left + 1, bottom), x - left);
            var upper = Vector3.Lerp(GetPixel(left, bottom + 1), GetPixel(left + 1, bottom + 1), x - left);
            return Vector3.Lerp(lower, upper, y - bottom);
        }

        Vector3 GetPixel(int column, int row)
        {
            var color = colors[GetIndex(column, row)];
            return new(color.Red, color.Green, color.Blue);
        }

        int GetIndex(int column, int row) => Math.Clamp(row, 0, Width / 2 - 1) * Width + (column & Width - 1);
    }
}
