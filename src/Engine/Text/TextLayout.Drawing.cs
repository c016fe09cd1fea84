using System.Numerics;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Verdanova.Engine;

partial class TextLayout
{
    static readonly SKPaint paint = new() { IsAntialias = true };
    static readonly SKTextBlobBuilder builder = new();
    static readonly List<ushort> ids = [];
    static readonly List<SKPoint> points = [];

    /// <summary>
    /// The approximate number of glyphs in each piece of a long text. Long texts are split because pieces that are out of view
    /// cost nothing to draw.
    /// </summary>
    const int PieceLength = 1000;

    // The glyphs to draw, split wherever the colour changes. Skia caches these pieces, so drawing them again is fast.
    readonly List<(SKTextBlob Glyphs, Color? Color)> pieces = [];
    bool isDrawn;

    public void Draw(SKCanvas canvas, Color color, Shadow? shadow)
    {
        if (!isDrawn) Build();
        if (shadow is { } behind)
        {
            if (behind.Edge > 0) (paint.Style, paint.StrokeWidth, paint.StrokeJoin) = (SKPaintStyle.StrokeAndFill, 2 * behind.Edge, SKStrokeJoin.Round);
            foreach (var (glyphs, _) in pieces)
                Draw(canvas, glyphs, behind.Offset, behind.Color.WithAlpha(behind.Color.A * color.A));
            paint.Style = SKPaintStyle.Fill;
        }
        foreach (var (glyphs, own) in pieces)
            Draw(canvas, glyphs, Vector2.Zero, own is { } marked ? marked.WithAlpha(marked.A * color.A) : color);
    }

    static void Draw(SKCanvas canvas, SKTextBlob glyphs, Vector2 offset, Color color)
    {
        paint.ColorF = color;
        canvas.DrawText(glyphs, offset.X, -offset.Y, paint);
    }

    void Build()
    {
        foreach (var (old, _) in pieces) old.Dispose();
        pieces.Clear();
        isDrawn = true;

        var (face, size, color, begun) = ((FontFace?)null, 0f, (Color?)null, 0);
        foreach (ref var line in CollectionsMarshal.AsSpan(lines))
        {
            var (x, foot) = (line.Left, line.Top + line.Size * BaselineOffset);
            for (var i = line.From; i < line.To; i++)
            {
                var glyph = glyphs[i];
                var run = runs[glyph.Run];
                var own = SizeOf(glyph, Size);
                x += Step(glyph, own, i == line.From);
                if (glyph.Kind != GlyphKind.Blank) Add(glyph, run.Face, own, run.Style.Color, x - own * glyph.Advance, foot);
            }
            if (line.IsCut) Add(Dots.Ellipsis, Dots, line.Size, color, line.Left + line.Width - line.Size * Dots.Ellipsis.Advance, foot);
            if (line.To - begun > PieceLength)
            {
                EndPiece();
                begun = line.To;
            }
        }
        EndPiece();

        void Add(in Glyph glyph, FontFace newFace, float newSize, Color? newColor, float x, float foot)
        {
            if (color != newColor) EndPiece();
            else if (face != newFace || size != newSize) EndRun();
            (face, size, color) = (newFace, newSize, newColor);
            ids.Add(glyph.Id);
            points.Add(new SKPoint(x + size * glyph.X, foot + size * glyph.Y));
        }

        void EndRun()
        {
            if (ids.Count == 0) return;
            face!.SkiaFont.Size = size * face.Scale;
            builder.AddPositionedRun(CollectionsMarshal.AsSpan(ids), face.SkiaFont, CollectionsMarshal.AsSpan(points));
            ids.Clear();
            points.Clear();
        }

        void EndPiece()
        {
            EndRun();
            if (builder.Build() is { } piece) pieces.Add((piece, color));
        }
    }
}
