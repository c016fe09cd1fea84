using System.Buffers;
using System.Globalization;
using System.Runtime.InteropServices;
using System.Text;
using HarfBuzzSharp;
using SkiaSharp;
using Buffer = HarfBuzzSharp.Buffer;

namespace Verdanova.Engine;

enum GlyphKind : byte { Letter, Blank, Joined, Newline }

/// <summary>One glyph, with the index of the character it belongs to. Measures are parts of the text's size, y downwards.</summary>
struct Glyph
{
    public ushort Id;
    public GlyphKind Kind;
    public bool MayBeginLine;
    public int Run, At;
    public float Advance, X, Y;
}

/// <summary>One font in one weight: knows its characters and sets them beside one another.</summary>
sealed class Face
{
    static readonly Buffer buffer = new();

    // Ligatures would take the letters' spacing away, and tie them together for the caret. Figures of one width keep
    // numbers still while they count.
    static readonly Feature[] features = [Feature.Parse("liga=0"), Feature.Parse("clig=0"), Feature.Parse("calt=0"), Feature.Parse("tnum")];

    static readonly SearchValues<char> shared = SearchValues.Create("“”‘’…—·");

    readonly SKTypeface typeface;
    readonly Font shaper;
    readonly float em;
    readonly Dictionary<int, Face> faces = [];

    public Face(SKTypeface typeface, int weight, bool italic, float scale = 1)
    {
        this.typeface = typeface;
        (Weight, IsItalic, Scale, em) = (weight, italic, scale, typeface.UnitsPerEm / scale);
        Pen = new SKFont(typeface)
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

    /// <summary>Draws the face, at whatever size it is set to.</summary>
    public SKFont Pen { get; }

    /// <summary>How large the letters are drawn in a text of size 1.</summary>
    public float Scale { get; }

    /// <summary>The weight that was asked for.</summary>
    public int Weight { get; }

    /// <summary>The weight that the font has.</summary>
    public int DrawnWeight => typeface.FontWeight;

    public bool IsItalic { get; }

    public bool Has(int character) => Pen.ContainsGlyph(character);

    /// <summary>The ellipsis that ends a text which is too long.</summary>
    public Glyph Ellipsis => field.Id != 0 ? field : field = Shape("…");

    /// <summary>
    /// The face that draws the character at an index: this one, or one that has it. <paramref name="last"/> is the face of
    /// the character before, which goes on where nothing new begins.
    /// </summary>
    public Face For(string text, int at, Face? last)
    {
        var c = text[at];
        if (last != null && (c == ' ' || c > 127 && Follows(c))) return last;
        if (c < 128) return this;
        // Quotation marks, dashes and dots are as wide as Chinese characters when they stand among them.
        if (shared.Contains(c))
        {
            if (last != null && last != this && last.Has(c)) return last;
            if (at + 1 < text.Length && LineBreaks.IsIdeograph(text[at + 1])) return For(text, at + 1, null);
        }
        if (!Rune.TryGetRuneAt(text, at, out var rune)) return this;
        if (!faces.TryGetValue(rune.Value, out var face))
            faces[rune.Value] = face = Has(rune.Value) ? this : Fonts.Substitute(this, rune.Value);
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

    /// <summary>Adds the glyphs of a part of a text.</summary>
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
            // Half a character, while a text is being typed, is none yet.
            var isSilent = !Rune.TryGetRuneAt(text, at, out var rune) || Rune.IsControl(rune) && rune.Value != '\t';
            into.Add(new Glyph
            {
                Id = (ushort)infos[i].Codepoint,
                Run = run,
                At = at,
                Kind = !isFirst ? GlyphKind.Joined : isSilent || Rune.IsWhiteSpace(rune) ? GlyphKind.Blank : GlyphKind.Letter,
                MayBeginLine = isFirst && LineBreaks.Allowed(text, at),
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
