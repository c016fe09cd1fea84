using System.Runtime.InteropServices;
using SkiaSharp;

namespace Verdanova.Engine;

/// <summary>Glyphs of a text that are drawn with one call. The color is null unless markup sets it.</summary>
readonly record struct TextPiece(SKTextBlob Glyphs, Color? Color);

/// <summary>
/// Combines the glyphs of a text into pieces. All glyphs of a piece have the same color, but their fonts and sizes may differ.
/// </summary>
sealed class TextPieceBuilder
{
    readonly SKTextBlobBuilder blobBuilder = new();

    // The glyphs that were added since the font or its size last changed.
    readonly List<ushort> glyphIds = [];
    readonly List<SKPoint> positions = [];
    FontFace? face;
    float fontSize;

    /// <summary>The color of the current piece.</summary>
    Color? color;

    /// <summary>The list that the pieces of the current text are added to.</summary>
    List<TextPiece>? pieces;

    /// <summary>Starts a new text, whose pieces are added to a list. Call <see cref="EndText"/> after its last glyph.</summary>
    public void BeginText(List<TextPiece> textPieces)
    {
        pieces = textPieces;
        color = null;
    }

    public void EndText()
    {
        EndPiece();
        pieces = null;
    }

    /// <summary>Sets the color of the glyphs that are added next. Null stands for the color of the whole text.</summary>
    public void SetColor(Color? newColor)
    {
        if (color == newColor) return;
        EndPiece();
        color = newColor;
    }

    /// <summary>Adds a glyph, given its left edge and the height of its baseline.</summary>
    public void Add(in Glyph glyph, FontFace glyphFace, float glyphSize, float x, float baseline)
    {
        var hasNewFont = face != glyphFace || fontSize != glyphSize;
        if (hasNewFont)
        {
            AddGlyphsToPiece();
            face = glyphFace;
            fontSize = glyphSize;
        }
        glyphIds.Add(glyph.Id);
        positions.Add(new SKPoint(x + glyphSize * glyph.OffsetX, baseline + glyphSize * glyph.OffsetY));
    }

    /// <summary>Ends the current piece. The next glyph starts a new one.</summary>
    public void EndPiece()
    {
        AddGlyphsToPiece();
        if (blobBuilder.Build() is { } glyphs)
            pieces!.Add(new TextPiece(glyphs, color));
    }

    /// <summary>Adds the glyphs that have the current font and size to the current piece.</summary>
    void AddGlyphsToPiece()
    {
        if (glyphIds.Count == 0) return;
        var font = face!.SkiaFont;
        font.Size = fontSize * face.Scale;
        blobBuilder.AddPositionedRun(CollectionsMarshal.AsSpan(glyphIds), font, CollectionsMarshal.AsSpan(positions));
        glyphIds.Clear();
        positions.Clear();
    }
}
