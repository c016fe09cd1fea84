using System.Globalization;
using System.Text;

namespace Verdanova.Game;

/// <summary>Texts in the player's language. A text is asked for by its English wording, which is also what English shows.</summary>
public static class QVLocalization
{
    static readonly string[] placeholders = ["%@", "%d", "%f", "%.0f", "%.1f", "%.2f", "%lu"];

    static readonly Dictionary<string, string> cultures = new()
    {
        ["English"] = "en-US",
        ["ChineseSimplified"] = "zh-CN",
        ["ChineseTraditional"] = "zh-TW",
        ["Japanese"] = "ja-JP",
        ["Korean"] = "ko-KR",
        ["German"] = "de-DE",
        ["French"] = "fr-FR",
        ["Italian"] = "it-IT",
        ["Russian"] = "ru-RU",
        ["Spanish"] = "es-ES",
        ["Portuguese"] = "pt-BR",
        ["Turkish"] = "tr-TR",
    };

    /// <summary>How the shown language writes numbers and dates.</summary>
    public static CultureInfo Culture { get; } = CultureInfo.GetCultureInfo(cultures[CurrentLanguage()]);

    /// <summary>English, as long as no other language has its texts.</summary>
    public static string CurrentLanguage() => "English";

    /// <summary>
    /// The text with the values in the places of its placeholders: in order, or by number where it says "%1$@". Inserted values
    /// stay as they are, whatever they look like. In the text "%%" is a percent sign, a backslash with an n a new line.
    /// </summary>
    public static string stringForKey(string? key, params ReadOnlySpan<string?> values) =>
        string.IsNullOrEmpty(key) ? "" : Fill(key, values);

    /// <summary>Whether a stored text is this one, in whatever language it was stored: in English, as long as there is no other.</summary>
    public static bool IsInAnyLanguage(string? text, string key) => text == key;

    static string Fill(string template, ReadOnlySpan<string?> values)
    {
        var text = new StringBuilder(template.Length + 32);
        var byNumber = template.Contains("%1$");
        Span<bool> inserted = stackalloc bool[values.Length];
        var next = 0;
        for (var i = 0; i < template.Length;)
        {
            var rest = template.AsSpan(i);
            var (length, value) = byNumber ? NumberedPlaceholder(rest) : (PlaceholderLength(rest), next);
            if (length > 0 && value < values.Length && !inserted[value])
            {
                text.Append(values[value]);
                inserted[value] = true;
                next++;
                i += length;
            }
            else if (rest is ['%', '%', ..] or ['\\', 'n', ..])
            {
                text.Append(rest[0] == '%' ? '%' : '\n');
                i += 2;
            }
            else
            {
                text.Append(rest[0]);
                i++;
            }
        }
        if (!byNumber)
            for (; next < values.Length; next++) Log.Error($"Placeholder not found: {text}");
        return text.ToString();
    }

    static int PlaceholderLength(ReadOnlySpan<char> text)
    {
        if (text[0] != '%') return 0;
        foreach (var placeholder in placeholders)
            if (text.StartsWith(placeholder)) return placeholder.Length;
        return 0;
    }

    /// <summary>"%2$.1f" is a "%.1f" for the second value.</summary>
    static (int Length, int Value) NumberedPlaceholder(ReadOnlySpan<char> text)
    {
        var dollar = text.IndexOf('$');
        if (text[0] != '%' || dollar < 2 || !int.TryParse(text[1..dollar], NumberStyles.None, null, out var number)) return default;
        foreach (var placeholder in placeholders)
            if (number > 0 && text[(dollar + 1)..].StartsWith(placeholder.AsSpan(1))) return (dollar + placeholder.Length, number - 1);
        return default;
    }
}
