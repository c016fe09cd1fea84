namespace Verdanova.Engine;

enum GlyphKind : byte
{
    Letter,

    /// <summary>A space or another invisible character.</summary>
    Blank,

    /// <summary>
    /// Another glyph of the same character as the one before it, such as an accent. No line break or caret can be between them.
    /// </summary>
    Continuation,

    Newline,
}

/// <summary>The shape of a character, or of a part of one, in a font. All lengths are fractions of the font size.</summary>
struct Glyph
{
    /// <summary>The number of the glyph in its font.</summary>
    public ushort Id;

    public GlyphKind Kind;

    /// <summary>Whether the text may be broken into lines before this glyph.</summary>
    public bool CanBeginLine;

    /// <summary>The index of the run of glyphs that have the same font and style.</summary>
    public int RunIndex;

    /// <summary>The index of the character in the text.</summary>
    public int CharacterIndex;

    /// <summary>The distance to the next glyph, without letter spacing.</summary>
    public float Advance;

    /// <summary>How far the glyph is drawn to the right of its position (x) and below it (y).</summary>
    public float OffsetX;
    public float OffsetY;
}
