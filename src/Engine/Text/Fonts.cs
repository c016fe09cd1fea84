using SkiaSharp;

namespace Verdanova.Engine;

/// <summary>
/// Finds an installed font for each font name that the game uses, such as "Montserrat-Light" or "FiraCode-Regular".
/// </summary>
public static class Fonts
{
    /// <summary>The name of the default font, which always resolves to an installed font.</summary>
    public const string BuiltIn = "Arial.ttf";

    /// <summary>The weight from which on a font counts as bold.</summary>
    internal const int SemiBoldWeight = 600;

    const int RegularWeight = 400;

    /// <summary>The amount that bold text adds to the weight in the font name.</summary>
    const int BoldWeightIncrease = 300;

    // Font families in order of preference. The first one that is installed is used.
    static readonly string[] sansSerifFamilies =
        ["Montserrat", "Lato", "Segoe UI", "Helvetica Neue", "Noto Sans", "Open Sans", "Ubuntu", "DejaVu Sans"];

    static readonly Dictionary<string, string[]> familyPreferences = new()
    {
        [BuiltIn] = sansSerifFamilies,
        ["Montserrat"] = sansSerifFamilies,
        ["FiraCode"] = ["Fira Code", "Cascadia Mono", "Consolas", "Menlo", "Noto Sans Mono", "DejaVu Sans Mono"],
    };

    static readonly Dictionary<string, int> weights = new()
    {
        ["Thin"] = 200,
        ["ExtraLight"] = 200,
        ["Light"] = 300,
        ["Regular"] = RegularWeight,
        ["Medium"] = 500,
        ["SemiBold"] = SemiBoldWeight,
        ["Bold"] = 700,
    };

    // Chinese, Japanese, and Korean characters fill the whole em square. If they had the same font size as the Latin letters next
    // to them, they would look too large, and their lines would look too close together.
    const float EastAsianScale = 0.92f;

    // Chinese, Japanese, and Korean share many characters but write them differently, so each language has its own fonts.
    static readonly (string Language, string[] Families)[] eastAsianFonts =
    [
        ("zh-Hans",
        [
            "Noto Sans CJK SC", "Noto Sans SC", "Source Han Sans SC", "PingFang SC", "Microsoft YaHei UI", "WenQuanYi Micro Hei",
        ]),
        ("zh-Hant", ["Noto Sans CJK TC", "Noto Sans TC", "Source Han Sans TC", "PingFang TC", "Microsoft JhengHei UI"]),
        ("ja", ["Noto Sans CJK JP", "Noto Sans JP", "Source Han Sans", "Hiragino Sans", "Yu Gothic UI", "Meiryo"]),
        ("ko", ["Noto Sans CJK KR", "Noto Sans KR", "Source Han Sans K", "Apple SD Gothic Neo", "Malgun Gothic"]),
    ];

    static readonly Dictionary<(string Name, bool Bold, bool Italic), FontFace> facesByName = [];

    /// <summary>A cache of all faces that have been looked up. A face is null if its font family isn't installed.</summary>
    static readonly Dictionary<(string Family, int Weight, bool Italic), FontFace?> openedFaces = [];

    /// <summary>
    /// The current language, such as "de" or "zh-Hant". It determines which regional forms of Chinese characters are used.
    /// </summary>
    public static string Language
    {
        get;
        set
        {
            if (field == value) return;

            field = value;
            facesByName.Clear();
            openedFaces.Clear();
            Generation++;
        }
    } = "en";

    /// <summary>
    /// A counter that increases when <see cref="Language"/> changes, which makes all previously returned faces outdated.
    /// </summary>
    internal static int Generation { get; private set; }

    /// <summary>
    /// Returns the face for a font name, such as "Montserrat-Light". If no suitable font is installed, returns the default font.
    /// </summary>
    internal static FontFace GetFace(string name, bool bold, bool italic)
    {
        if (!facesByName.TryGetValue((name, bold, italic), out var face))
        {
            face = FindFace(name, bold, italic);
            facesByName[(name, bold, italic)] = face;
        }
        return face;
    }

    /// <summary>
    /// Finds a fallback for a character that <paramref name="face"/> lacks. Returns <paramref name="face"/> itself if no
    /// installed font has the character.
    /// </summary>
    internal static FontFace GetFallback(FontFace face, int codePoint)
    {
        var currentLanguageFirst = eastAsianFonts.OrderBy(static fonts => IsCurrentLanguage(fonts.Language) ? 0 : 1);
        var eastAsianFamilies = currentLanguageFirst.SelectMany(static fonts => fonts.Families);
        return FindFallback(face, codePoint, sansSerifFamilies, scale: 1)
            ?? FindFallback(face, codePoint, eastAsianFamilies, EastAsianScale)
            ?? FindSystemFallback(face, codePoint)
            ?? face;
    }

    /// <summary>
    /// Returns a face from the first font family that has the character, or null if none of the families has it.
    /// </summary>
    static FontFace? FindFallback(FontFace face, int codePoint, IEnumerable<string> families, float scale)
    {
        foreach (var family in families)
        {
            var fallback = OpenFace(family, face.Weight, face.IsItalic, scale);
            if (fallback != null && fallback.HasGlyph(codePoint)) return fallback;
        }
        return null;
    }

    /// <summary>
    /// Returns a face of the font that the system suggests for a character, or null if no installed font has it.
    /// </summary>
    static FontFace? FindSystemFallback(FontFace face, int codePoint)
    {
        using var match = SKFontManager.Default.MatchCharacter(null, SKFontStyle.Normal, [Language], codePoint);
        return match == null ? null : OpenFace(match.FamilyName, face.Weight, face.IsItalic);
    }

    static bool IsCurrentLanguage(string language) => Language.StartsWith(language, StringComparison.OrdinalIgnoreCase);

    static FontFace FindFace(string name, bool bold, bool italic)
    {
        var (family, weight) = ParseName(name);
        if (bold)
            weight = Math.Max(weight + BoldWeightIncrease, SemiBoldWeight);
        weight = MatchEastAsianWeight(weight, italic);

        var families = familyPreferences.GetValueOrDefault(family) ?? [family];
        var face = OpenFirstInstalled(families, weight, italic);
        if (face != null) return face;

        Log.Warning($"There is no font '{name}'.");
        if (name == BuiltIn) return new FontFace(SKTypeface.Default, weight, italic);
        return GetFace(BuiltIn, bold, italic);
    }

    /// <summary>
    /// Increases the weight of Latin letters if they would otherwise look lighter than the Chinese, Japanese, or Korean
    /// characters next to them. Few systems have thin fonts for these languages.
    /// </summary>
    static int MatchEastAsianWeight(int weight, bool italic)
    {
        foreach (var (language, families) in eastAsianFonts)
        {
            if (!IsCurrentLanguage(language)) continue;

            var face = OpenFirstInstalled(families, weight, italic, EastAsianScale);
            return face == null ? weight : Math.Max(weight, face.DrawnWeight);
        }
        return weight;
    }

    /// <summary>
    /// Splits a font name, such as "Montserrat-Light", into its family and its weight. If the name doesn't specify a weight,
    /// returns the regular weight.
    /// </summary>
    static (string Family, int Weight) ParseName(string name)
    {
        var dash = name.LastIndexOf('-');
        var hasWeight = weights.TryGetValue(name[(dash + 1)..], out var weight);
        return dash >= 0 && hasWeight ? (name[..dash], weight) : (name, RegularWeight);
    }

    static FontFace? OpenFirstInstalled(string[] families, int weight, bool italic, float scale = 1)
    {
        foreach (var family in families)
        {
            if (OpenFace(family, weight, italic, scale) is { } face) return face;
        }
        return null;
    }

    /// <summary>Returns a face of a font family, or null if the family isn't installed. The result is cached.</summary>
    static FontFace? OpenFace(string family, int weight, bool italic, float scale = 1)
    {
        var key = (family, weight, italic);
        if (openedFaces.TryGetValue(key, out var openedFace)) return openedFace;

        var slant = italic ? SKFontStyleSlant.Italic : SKFontStyleSlant.Upright;
        var style = new SKFontStyle(weight, (int)SKFontStyleWidth.Normal, slant);
        var typeface = SKFontManager.Default.MatchFamily(family, style);
        var face = typeface == null ? null : new FontFace(typeface, weight, italic, scale);
        openedFaces[key] = face;
        return face;
    }
}
