using SkiaSharp;

namespace Verdanova.Engine;

/// <summary>
/// Extension methods for drawing sprites. Shapes are given by their outlines, in the syntax of SVG paths: "M0 0 L10 0 L5 8 Z".
/// </summary>
public static class Shapes
{
    public static void Fill(this SKCanvas canvas, string outline, Color color) => canvas.Fill(outline, color, color);

    /// <summary>Fills a shape with a gradient from top to bottom, for things like glass, steel, and sky.</summary>
    public static void Fill(this SKCanvas canvas, string outline, Color top, Color bottom)
    {
        using var path = SKPath.ParseSvgPathData(outline);
        var bounds = path.TightBounds;
        using var shade = SKShader.CreateLinearGradient(
            new(0, bounds.Top), new(0, bounds.Bottom), [top.ToSKColor(), bottom.ToSKColor()], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { IsAntialias = true, IsDither = true, Shader = shade };
        canvas.DrawPath(path, paint);
    }

    /// <param name="glow">How far a soft glow extends around the line.</param>
    public static void Line(this SKCanvas canvas, string outline, float width, Color color, float glow = 0)
    {
        using var path = SKPath.ParseSvgPathData(outline);
        using var paint = Pen(width, color);
        if (glow > 0)
        {
            using var light = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, glow / 2);
            paint.MaskFilter = light;
            canvas.DrawPath(path, paint);
            paint.MaskFilter = null;
        }
        canvas.DrawPath(path, paint);
    }

    /// <summary>Returns a paint for lines with round ends and corners.</summary>
    public static SKPaint Pen(float width, Color color) => new()
    {
        IsAntialias = true,
        IsStroke = true,
        StrokeWidth = width,
        ColorF = color,
        StrokeCap = SKStrokeCap.Round,
        StrokeJoin = SKStrokeJoin.Round,
    };
}
