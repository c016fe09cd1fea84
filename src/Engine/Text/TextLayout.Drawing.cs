using System.Numerics;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Verdanova.Engine;

partial class TextLayout
{
    /// <summary>
    /// The approximate number of glyphs per piece. Long text is split into pieces, because those that are out of view cost
    /// nothing to draw.
    /// </summary>
    const int PieceLength = 1000;

    static readonly SKPaint paint = new() { IsAntialias = true };
    static readonly TextPieceBuilder pieceBuilder = new();

    /// <summary>The glyphs to draw, combined into pieces. Skia caches each piece, which makes it fast to draw again.</summary>
    readonly List<TextPiece> pieces = [];

    /// <summary>Whether <see cref="pieces"/> is up to date.</summary>
    bool hasPieces;

    public void Draw(SKCanvas canvas, Color color, Shadow? shadow)
    {
        if (!hasPieces)
        {
            BuildPieces();
            hasPieces = true;
        }

        var opacity = color.A;
        if (shadow != null)
            DrawShadow(canvas, shadow.Value, opacity);
        foreach (var piece in pieces)
        {
            var pieceColor = piece.Color is { } taggedColor ? taggedColor.WithAlpha(taggedColor.A * opacity) : color;
            DrawPiece(canvas, piece, Vector2.Zero, pieceColor);
        }
    }

    void DrawShadow(SKCanvas canvas, Shadow shadow, float opacity)
    {
        if (shadow.Edge > 0)
        {
            paint.Style = SKPaintStyle.StrokeAndFill;
            paint.StrokeWidth = 2 * shadow.Edge; // half of the stroke is inside the letters
            paint.StrokeJoin = SKStrokeJoin.Round;
        }
        var color = shadow.Color.WithAlpha(shadow.Color.A * opacity);
        foreach (var piece in pieces)
            DrawPiece(canvas, piece, shadow.Offset, color);
        paint.Style = SKPaintStyle.Fill;
    }

    static void DrawPiece(SKCanvas canvas, TextPiece piece, Vector2 offset, Color color)
    {
        paint.ColorF = color;
        canvas.DrawText(piece.Glyphs, offset.X, -offset.Y, paint);
    }

    void BuildPieces()
    {
        foreach (var piece in pieces)
            piece.Glyphs.Dispose();
        pieces.Clear();

        pieceBuilder.BeginText(pieces);
        var pieceStart = 0;
        foreach (ref var line in CollectionsMarshal.AsSpan(lines))
        {
            AddLine(line);
            if (line.EndGlyph - pieceStart > PieceLength)
            {
                pieceBuilder.EndPiece();
                pieceStart = line.EndGlyph;
            }
        }
        pieceBuilder.EndText();
    }

    void AddLine(in Line line)
    {
        var baseline = line.Top + line.FontSize * BaselineOffset;
        var glyphRight = line.Left;
        for (var i = line.StartGlyph; i < line.EndGlyph; i++)
        {
            var glyph = glyphs[i];
            glyphRight += GetAdvance(line, i);
            if (glyph.Kind == GlyphKind.Blank) continue;

            // The advance includes the letter spacing before the glyph, so the left edge is calculated from the right edge.
            var glyphSize = GetFontSize(glyph, FontSize); // can be smaller than the largest font size on the line
            var glyphLeft = glyphRight - glyphSize * glyph.Advance;
            var run = runs[glyph.RunIndex];
            pieceBuilder.SetColor(run.Style.Color);
            pieceBuilder.Add(glyph, run.Face, glyphSize, glyphLeft, baseline);
        }
        if (line.IsCut)
            AddEllipsis(line, baseline);
    }

    /// <summary>Adds the ellipsis at the end of a line, in the color of the text before it.</summary>
    void AddEllipsis(in Line line, float baseline)
    {
        var face = GetEllipsisFace();
        var ellipsis = face.Ellipsis;
        var lineRight = line.Left + line.Width;
        var ellipsisLeft = lineRight - line.FontSize * ellipsis.Advance;
        pieceBuilder.Add(ellipsis, face, line.FontSize, ellipsisLeft, baseline);
    }
}
