using System.Runtime.InteropServices;
using SkiaSharp;

namespace Verdanova.Engine;

/// <summary>Glyphs that are drawn with a single call. The color is null unless a tag sets it.</summary>
readonly record struct TextPiece(SKTextBlob Glyphs, Color? Color);

/// <summary>
/// Combines glyphs into pieces. All glyphs in a piece have the same color, but their fonts and sizes can differ.
/// </summary>
sealed class TextPieceBuilder
{
    readonly SKTextBlobBuilder blobBuilder = new();

    // The glyphs that have been added since the font or its size last changed.
    readonly List<ushort> glyphIds = [];
    readonly List<SKPoint> positions = [];
    FontFace? face;
    float fontSize;

    /// <summary>The color of the current piece.</summary>
    Color? color;

    /// <summary>The list that receives the pieces of the current text, or null if there is none.</summary>
    List<TextPiece>? pieces;

    /// <summary>
    /// Starts building pieces, which are added to <paramref name="textPieces"/>. Call <see cref="EndText"/> after the last glyph.
    /// </summary>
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

    /// <summary>Sets the color of the glyphs that are added next. Null means the default color of the text.</summary>
    public void SetColor(Color? newColor)
    {
        if (color == newColor) return;

        EndPiece();
        color = newColor;
    }

    /// <summary>Adds a glyph, given the x position of its left edge and the y position of its baseline.</summary>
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

    /// <summary>Adds the collected glyphs, which all have the same font and size, to the current piece.</summary>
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
