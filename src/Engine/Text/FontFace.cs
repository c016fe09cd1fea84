using System.Buffers;
using System.Globalization;
using System.Runtime.InteropServices;
using System.Text;
using HarfBuzzSharp;
using SkiaSharp;
using Buffer = HarfBuzzSharp.Buffer;

namespace Verdanova.Engine;

/// <summary>
/// A font in one weight, either upright or italic. HarfBuzz converts text to glyphs and positions them, and Skia draws them.
/// </summary>
sealed class FontFace
{
    /// <summary>The skew that imitates italics in a font that has no italic style.</summary>
    const float SyntheticItalicSkew = -0.2f;

    static readonly Buffer buffer = new();

    // Ligatures are disabled, because they ignore letter spacing, and the caret can't be placed between their letters. "tnum"
    // gives all digits the same width, so that a number doesn't jitter while it counts up.
    static readonly Feature[] features =
        [Feature.Parse("liga=0"), Feature.Parse("clig=0"), Feature.Parse("calt=0"), Feature.Parse("tnum")];

    // Punctuation marks that exist in both Latin and Chinese fonts, but with different widths.
    static readonly SearchValues<char> sharedPunctuation = SearchValues.Create("“”‘’…—·");

    readonly SKTypeface typeface;
    readonly Font shaper;

    /// <summary>The number of font units that equal the text's font size. HarfBuzz measures all lengths in font units.</summary>
    readonly float unitsPerFontSize;

    /// <summary>The cached face for each character: this face, or a fallback if the font lacks the character.</summary>
    readonly Dictionary<int, FontFace> facesByCodePoint = [];
    Glyph? ellipsis;

    /// <summary>The Skia font that draws the glyphs. Its size must be set before each use.</summary>
    public SKFont SkiaFont { get; }

    /// <summary>The size at which the glyphs are drawn, as a multiple of the text's font size.</summary>
    public float Scale { get; }

    /// <summary>The requested weight. The font may not be available in this weight.</summary>
    public int Weight { get; }

    /// <summary>The actual weight of the font.</summary>
    public int DrawnWeight => typeface.FontWeight;

    public bool IsItalic { get; }

    /// <summary>The "…" glyph that marks the end of truncated text.</summary>
    public Glyph Ellipsis => ellipsis ??= ShapeFirstGlyph("…");

    public FontFace(SKTypeface typeface, int weight, bool italic, float scale = 1)
    {
        this.typeface = typeface;
        Weight = weight;
        IsItalic = italic;
        Scale = scale;
        unitsPerFontSize = typeface.UnitsPerEm / scale;
        SkiaFont = new SKFont(typeface)
        {
            Subpixel = true,
            LinearMetrics = true,
            Hinting = SKFontHinting.Slight,
            Embolden = weight >= Fonts.SemiBoldWeight && typeface.FontWeight < Fonts.SemiBoldWeight,
            SkewX = italic && typeface.FontSlant == SKFontStyleSlant.Upright ? SyntheticItalicSkew : 0,
        };

        using var face = new HarfBuzzSharp.Face((_, tag) => ReadTable(tag)) { UnitsPerEm = typeface.UnitsPerEm };
        shaper = new Font(face);
        shaper.SetScale(typeface.UnitsPerEm, typeface.UnitsPerEm);
        var variations = typeface.VariationDesignPosition
            .Select(static position => new Variation { Tag = (uint)position.Axis, Value = position.Value });
        shaper.SetVariations([.. variations]);
    }

    /// <summary>Returns whether the font has a glyph for a Unicode code point.</summary>
    public bool HasGlyph(int codePoint) => SkiaFont.ContainsGlyph(codePoint);

    /// <summary>
    /// Returns the face for the character at an index: this face, or a fallback if the font lacks the character. Spaces and
    /// combining marks use the face of the previous character.
    /// </summary>
    /// <param name="previousFace">The face of the previous character, or null to ignore that character.</param>
    public FontFace GetFaceFor(string text, int index, FontFace? previousFace)
    {
        var character = text[index];
        if (previousFace != null && KeepsPreviousFace(character)) return previousFace;
        if (char.IsAscii(character)) return this;

        if (sharedPunctuation.Contains(character))
        {
            var neighborFace = FindEastAsianNeighborFace(text, index, previousFace);
            if (neighborFace != null) return neighborFace;
        }

        if (!Rune.TryGetRuneAt(text, index, out var rune)) return this;

        if (!facesByCodePoint.TryGetValue(rune.Value, out var face))
        {
            face = HasGlyph(rune.Value) ? this : Fonts.GetFallback(this, rune.Value);
            facesByCodePoint[rune.Value] = face;
        }
        return face;
    }

    /// <summary>Converts part of the text to glyphs and adds them to the list.</summary>
    /// <param name="runIndex">The <see cref="Glyph.RunIndex"/> to assign to the glyphs.</param>
    public void Shape(string text, int start, int length, int runIndex, List<Glyph> glyphs)
    {
        buffer.ClearContents();
        buffer.AddUtf16(text, start, length);
        buffer.GuessSegmentProperties();
        buffer.Direction = Direction.LeftToRight;
        shaper.Shape(buffer, features);

        var infos = buffer.GetGlyphInfoSpan();
        var positions = buffer.GetGlyphPositionSpan();
        for (var i = 0; i < infos.Length; i++)
        {
            var characterIndex = (int)infos[i].Cluster; // glyphs of the same character have the same cluster
            var isFirstOfCharacter = i == 0 || infos[i - 1].Cluster != infos[i].Cluster;

            // Control characters have no width. Neither do incomplete surrogate pairs, which can occur while the player types.
            var isComplete = Rune.TryGetRuneAt(text, characterIndex, out var rune);
            var hasWidth = isComplete && (rune.Value == '\t' || !Rune.IsControl(rune));

            var isBlank = !hasWidth || Rune.IsWhiteSpace(rune);
            var kind = isBlank ? GlyphKind.Blank : GlyphKind.Letter;
            if (!isFirstOfCharacter)
                kind = GlyphKind.Continuation;

            glyphs.Add(new Glyph
            {
                Id = (ushort)infos[i].Codepoint,
                Kind = kind,
                CanBeginLine = isFirstOfCharacter && LineBreaks.CanBreakBefore(text, characterIndex),
                RunIndex = runIndex,
                CharacterIndex = characterIndex,
                Advance = hasWidth ? positions[i].XAdvance / unitsPerFontSize : 0,
                OffsetX = positions[i].XOffset / unitsPerFontSize,
                OffsetY = -positions[i].YOffset / unitsPerFontSize,
            });
        }
    }

    /// <summary>
    /// Returns whether a character uses the same face as the previous one. This applies to spaces, combining marks, format
    /// characters, and the second half of a surrogate pair.
    /// </summary>
    static bool KeepsPreviousFace(char c)
    {
        if (char.IsAscii(c)) return c == ' ';
        if (char.IsLowSurrogate(c)) return true;

        return CharUnicodeInfo.GetUnicodeCategory(c)
            is UnicodeCategory.NonSpacingMark
            or UnicodeCategory.EnclosingMark
            or UnicodeCategory.Format
            or UnicodeCategory.SpaceSeparator;
    }

    /// <summary>
    /// Returns the face of the Chinese or Japanese character next to a punctuation mark, or null if there is none. The mark must
    /// use the same face so that its width matches the characters.
    /// </summary>
    FontFace? FindEastAsianNeighborFace(string text, int index, FontFace? previousFace)
    {
        var isAfterOtherFont = previousFace != null && previousFace != this;
        if (isAfterOtherFont && previousFace!.HasGlyph(text[index])) return previousFace;

        var isBeforeIdeograph = index + 1 < text.Length && LineBreaks.IsIdeograph(text[index + 1]);
        return isBeforeIdeograph ? GetFaceFor(text, index + 1, previousFace: null) : null;
    }

    Glyph ShapeFirstGlyph(string text)
    {
        var glyphs = new List<Glyph>();
        Shape(text, 0, text.Length, runIndex: 0, glyphs);
        return glyphs[0];
    }

    /// <summary>
    /// Reads a table from the font file for HarfBuzz, which frees the memory when it no longer needs the table.
    /// </summary>
    Blob ReadTable(Tag tag)
    {
        var size = typeface.GetTableSize(tag);
        if (size == 0) return Blob.Empty;

        var data = Marshal.AllocCoTaskMem(size);
        typeface.TryGetTableData(tag, 0, size, data);
        return new Blob(data, size, MemoryMode.ReadOnly, () => Marshal.FreeCoTaskMem(data));
    }
}
