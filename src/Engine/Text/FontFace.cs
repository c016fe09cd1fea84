using System.Buffers;
using System.Globalization;
using System.Runtime.InteropServices;
using System.Text;
using HarfBuzzSharp;
using SkiaSharp;
using Buffer = HarfBuzzSharp.Buffer;

namespace Verdanova.Engine;

enum GlyphKind : byte { Letter, Blank, Joined, Newline }

/// <summary>
/// A glyph and the index of the character that it belongs to. Its advance and offsets are fractions of the font size, with y
/// pointing down.
/// </summary>
struct Glyph
{
    public ushort Id;
    public GlyphKind Kind;
    public bool MayBeginLine;
    public int Run, At;
    public float Advance, X, Y;
}

/// <summary>A font in one weight, upright or italic. It knows which characters it has, and converts text into glyphs.</summary>
sealed class FontFace
{
    static readonly Buffer buffer = new();

    // Ligatures are off: they ignore letter spacing, and the caret can't be placed between their letters. All digits have the
    // same width ("tnum"), so that a number doesn't jitter while it counts up.
    static readonly Feature[] features = [Feature.Parse("liga=0"), Feature.Parse("clig=0"), Feature.Parse("calt=0"), Feature.Parse("tnum")];

    static readonly SearchValues<char> shared = SearchValues.Create("“”‘’…—·");

    readonly SKTypeface typeface;
    readonly Font shaper;
    readonly float em;
    readonly Dictionary<int, FontFace> faces = [];

    public FontFace(SKTypeface typeface, int weight, bool italic, float scale = 1)
    {
        this.typeface = typeface;
        (Weight, IsItalic, Scale, em) = (weight, italic, scale, typeface.UnitsPerEm / scale);
        SkiaFont = new SKFont(typeface)
        {
            Subpixel = true,
            LinearMetrics = true,
            Hinting = SKFontHinting.Slight,
            Embolden = weight >= 600 && typeface.FontWeight < 600,
            SkewX = italic && typeface.FontSlant == SKFontStyleSlant.Upright ? -0.2f : 0,
        };
        using var face = new HarfBuzzSharp.Face((_, tag) => Table(tag)) { UnitsPerEm = typeface.UnitsPerEm };
        shaper = new Font(face);
        shaper.SetScale(typeface.UnitsPerEm, typeface.UnitsPerEm);
        shaper.SetVariations([.. typeface.VariationDesignPosition.Select(v => new Variation { Tag = (uint)v.Axis, Value = v.Value })]);
    }

    /// <summary>The Skia font that draws this face. Its size has to be set each time before it draws.</summary>
    public SKFont SkiaFont { get; }

    /// <summary>The size at which the letters are drawn, as a multiple of the text's font size.</summary>
    public float Scale { get; }

    /// <summary>The requested weight, which the font may not have.</summary>
    public int Weight { get; }

    /// <summary>The weight that the font actually has.</summary>
    public int DrawnWeight => typeface.FontWeight;

    public bool IsItalic { get; }

    public bool Has(int character) => SkiaFont.ContainsGlyph(character);

    /// <summary>The "…" glyph for the end of a text that was cut off.</summary>
    public Glyph Ellipsis => field.Id != 0 ? field : field = Shape("…");

    /// <summary>
    /// Returns the face for the character at an index: this one, or a substitute if it lacks the character. Spaces and combining
    /// marks keep the face of the previous character, <paramref name="last"/>, unless that is null.
    /// </summary>
    public FontFace GetFaceFor(string text, int at, FontFace? last)
    {
        var c = text[at];
        if (last != null && (c == ' ' || c > 127 && Follows(c))) return last;
        if (c < 128) return this;
        // Next to Chinese characters, quotation marks, dashes and dots have to be just as wide, so they come from the same font.
        if (shared.Contains(c))
        {
            if (last != null && last != this && last.Has(c)) return last;
            if (at + 1 < text.Length && LineBreaks.IsIdeograph(text[at + 1])) return GetFaceFor(text, at + 1, null);
        }
        if (!Rune.TryGetRuneAt(text, at, out var rune)) return this;
        if (!faces.TryGetValue(rune.Value, out var face))
            faces[rune.Value] = face = Has(rune.Value) ? this : Fonts.GetFallback(this, rune.Value);
        return face;
    }

    static bool Follows(char c) => char.IsLowSurrogate(c) || CharUnicodeInfo.GetUnicodeCategory(c) is
        UnicodeCategory.NonSpacingMark or UnicodeCategory.EnclosingMark or UnicodeCategory.Format or UnicodeCategory.SpaceSeparator;

    Glyph Shape(string text)
    {
        var glyphs = new List<Glyph>();
        Shape(text, 0, text.Length, 0, glyphs);
        return glyphs[0];
    }

    /// <summary>Converts a part of a text to glyphs, and adds them to a list.</summary>
    public void Shape(string text, int start, int length, int run, List<Glyph> into)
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
            var at = (int)infos[i].Cluster;
            var isFirst = i == 0 || infos[i - 1].Cluster != infos[i].Cluster;
            // Control characters have no width. Neither does half a surrogate pair, which can occur while a text is being typed.
            var isSilent = !Rune.TryGetRuneAt(text, at, out var rune) || Rune.IsControl(rune) && rune.Value != '\t';
            into.Add(new Glyph
            {
                Id = (ushort)infos[i].Codepoint,
                Run = run,
                At = at,
                Kind = !isFirst ? GlyphKind.Joined : isSilent || Rune.IsWhiteSpace(rune) ? GlyphKind.Blank : GlyphKind.Letter,
                MayBeginLine = isFirst && LineBreaks.CanBreakBefore(text, at),
                Advance = isSilent ? 0 : positions[i].XAdvance / em,
                X = positions[i].XOffset / em,
                Y = -positions[i].YOffset / em,
            });
        }
    }

    Blob Table(Tag tag)
    {
        var size = typeface.GetTableSize(tag);
        if (size == 0) return Blob.Empty;
        var data = Marshal.AllocCoTaskMem(size);
        typeface.TryGetTableData(tag, 0, size, data);
        return new Blob(data, size, MemoryMode.ReadOnly, () => Marshal.FreeCoTaskMem(data));
    }
}
