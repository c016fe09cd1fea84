using SkiaSharp;

namespace Verdanova.Engine;

/// <summary>
/// The installed fonts that are used for the font names in the game, such as "Montserrat-Light" and "FiraCode-Regular".
/// </summary>
public static class Fonts
{
    /// <summary>The name of the default font, which is available on every system.</summary>
    public const string BuiltIn = "Arial.ttf";

    // Font families in order of preference. The first one that is installed is used.
    static readonly string[] plain = ["Montserrat", "Lato", "Segoe UI", "Helvetica Neue", "Noto Sans", "Open Sans", "Ubuntu", "DejaVu Sans"];

    static readonly Dictionary<string, string[]> families = new()
    {
        [BuiltIn] = plain,
        ["Montserrat"] = plain,
        ["FiraCode"] = ["Fira Code", "Cascadia Mono", "Consolas", "Menlo", "Noto Sans Mono", "DejaVu Sans Mono"],
    };

    static readonly Dictionary<string, int> weights = new()
    {
        ["Thin"] = 200,
        ["ExtraLight"] = 200,
        ["Light"] = 300,
        ["Regular"] = 400,
        ["Medium"] = 500,
        ["SemiBold"] = 600,
        ["Bold"] = 700,
    };

    // Chinese, Japanese and Korean characters fill the whole em square. At the size of the Latin letters beside them, they would
    // look too large, and their lines too close together.
    const float EasternScale = 0.92f;

    // These languages share most of their characters, but each draws them in its own way, so each has its own fonts.
    static readonly (string Language, string[] Families)[] eastern =
    [
        ("zh-Hans", ["Noto Sans CJK SC", "Noto Sans SC", "Source Han Sans SC", "PingFang SC", "Microsoft YaHei UI", "WenQuanYi Micro Hei"]),
        ("zh-Hant", ["Noto Sans CJK TC", "Noto Sans TC", "Source Han Sans TC", "PingFang TC", "Microsoft JhengHei UI"]),
        ("ja", ["Noto Sans CJK JP", "Noto Sans JP", "Source Han Sans", "Hiragino Sans", "Yu Gothic UI", "Meiryo"]),
        ("ko", ["Noto Sans CJK KR", "Noto Sans KR", "Source Han Sans K", "Apple SD Gothic Neo", "Malgun Gothic"]),
    ];

    static readonly Dictionary<(string Name, bool Bold, bool Italic), FontFace> named = [];
    static readonly Dictionary<(string Family, int Weight, bool Italic), FontFace?> opened = [];

    /// <summary>
    /// The language of the texts, such as "de" or "zh-Hant". It decides in which regional form Chinese characters are drawn.
    /// </summary>
    public static string Language
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            named.Clear();
            opened.Clear();
            Generation++;
        }
    } = "en";

    /// <summary>A number that changes whenever all faces returned so far become outdated.</summary>
    internal static int Generation { get; private set; }

    internal static FontFace Get(string name, bool bold, bool italic)
    {
        if (!named.TryGetValue((name, bold, italic), out var face)) named[(name, bold, italic)] = face = Find(name, bold, italic);
        return face;
    }

    /// <summary>
    /// Returns a face for a character that <paramref name="face"/> lacks, or <paramref name="face"/> itself if no font has it.
    /// </summary>
    internal static FontFace GetFallback(FontFace face, int character)
    {
        foreach (var family in plain)
            if (Open(family, face.Weight, face.IsItalic) is { } own && own.Has(character)) return own;
        foreach (var family in eastern.OrderBy(static e => !IsSpoken(e.Language)).SelectMany(static e => e.Families))
            if (Open(family, face.Weight, face.IsItalic, EasternScale) is { } own && own.Has(character)) return own;
        using var found = SKFontManager.Default.MatchCharacter(null, SKFontStyle.Normal, [Language], character);
        return (found == null ? null : Open(found.FamilyName, face.Weight, face.IsItalic)) ?? face;
    }

    static bool IsSpoken(string language) => Language.StartsWith(language, StringComparison.OrdinalIgnoreCase);

    static FontFace Find(string name, bool bold, bool italic)
    {
        var dash = name.LastIndexOf('-');
        if (dash < 0 || !weights.TryGetValue(name[(dash + 1)..], out var weight)) (dash, weight) = (name.Length, 400);
        if (bold) weight = Math.Max(weight + 300, 600);
        // Few systems have thin Chinese, Japanese or Korean fonts. If the language needs one of them, Latin letters get at least
        // the same weight, so that they don't look thinner.
        var local = eastern.FirstOrDefault(static e => IsSpoken(e.Language)).Families ?? [];
        weight = Math.Max(weight, OpenFirst(local, weight, italic, EasternScale)?.DrawnWeight ?? 0);

        var family = name[..dash];
        if (OpenFirst(families.GetValueOrDefault(family) ?? [family], weight, italic) is { } face) return face;
        Log.Warning($"There is no font '{name}'.");
        return name == BuiltIn ? new FontFace(SKTypeface.Default, weight, italic) : Get(BuiltIn, bold, italic);
    }

    static FontFace? OpenFirst(string[] names, int weight, bool italic, float scale = 1)
    {
        foreach (var name in names)
            if (Open(name, weight, italic, scale) is { } face) return face;
        return null;
    }

    /// <summary>Returns a face of a font family, or null if the family isn't installed. The result is cached.</summary>
    static FontFace? Open(string family, int weight, bool italic, float scale = 1)
    {
        if (opened.TryGetValue((family, weight, italic), out var face)) return face;
        var style = new SKFontStyle(weight, (int)SKFontStyleWidth.Normal, italic ? SKFontStyleSlant.Italic : SKFontStyleSlant.Upright);
        var typeface = SKFontManager.Default.MatchFamily(family, style);
        return opened[(family, weight, italic)] = typeface == null ? null : new FontFace(typeface, weight, italic, scale);
    }
}
