namespace Verdanova.Engine;

enum GlyphKind : byte
{
    Letter,

    /// <summary>A space or another invisible character.</summary>
    Blank,

    /// <summary>
    /// Another glyph for the same character as the previous glyph, such as an accent. There can't be a line break or a caret
    /// between the two.
    /// </summary>
    Continuation,

    Newline,
}

/// <summary>The shape of a character in a font, or of part of a character. All lengths are fractions of the font size.</summary>
struct Glyph
{
    /// <summary>The index of the glyph in its font.</summary>
    public ushort Id;

    public GlyphKind Kind;

    /// <summary>Whether a line break is allowed before the glyph.</summary>
    public bool CanBeginLine;

    /// <summary>The index of the run that the glyph belongs to. All glyphs in a run have the same font and style.</summary>
    public int RunIndex;

    /// <summary>The index of the glyph's character in the text.</summary>
    public int CharacterIndex;

    /// <summary>The distance to the next glyph, without letter spacing.</summary>
    public float Advance;

    /// <summary>How far the glyph is drawn to the right of its position (x) and below it (y).</summary>
    public float OffsetX;
    public float OffsetY;
}
