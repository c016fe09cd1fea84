using System.Globalization;
using System.Text;

namespace Verdanova.World;

// Replaces placeholders with values.
public static partial class QVLocalization
{
    static readonly string[] placeholders = ["%@", "%d", "%f", "%.0f", "%.1f", "%.2f", "%lu"];
    static readonly StringBuilder filled = new();

    /// <summary>
    /// Replaces the placeholders of a text with values: in order or, if the text contains "%1$", by number. Values are escaped,
    /// because the player may have typed them. The text itself can contain markup, "%%" for a percent sign, and "\n" for a line
    /// break.
    /// </summary>
    internal static string Fill(string template, ReadOnlySpan<string?> values)
    {
        if (values.IsEmpty && !template.AsSpan().ContainsAny('%', '\\')) return template;
        filled.Clear();
        var byNumber = template.Contains("%1$");
        Span<bool> inserted = stackalloc bool[values.Length];
        var next = 0;
        for (var i = 0; i < template.Length;)
        {
            var rest = template.AsSpan(i);
            var plain = rest.IndexOfAny('%', '\\');
            if (plain != 0)
            {
                if (plain > 0) rest = rest[..plain];
                filled.Append(rest);
                i += rest.Length;
                continue;
            }
            var (length, value) = byNumber ? NumberedPlaceholder(rest) : (PlaceholderLength(rest), next);
            if (length > 0 && value < values.Length && !inserted[value])
            {
                i += length;
                i += Join(Label.Escape(values[value] ?? ""), template.AsSpan(i));
                inserted[value] = true;
                next++;
            }
            else if (rest is ['%', '%', ..] or ['\\', 'n', ..])
            {
                filled.Append(rest[0] == '%' ? '%' : '\n');
                i += 2;
            }
            else
            {
                filled.Append(rest[0]);
                i++;
            }
        }
        var text = KoreanParticles.Resolve(filled.ToString());
        if (!byNumber)
            for (; next < values.Length; next++) Log.Error($"Placeholder not found: {text}");
        return text;
    }

    static int PlaceholderLength(ReadOnlySpan<char> text)
    {
        if (text[0] != '%') return 0;
        foreach (var placeholder in placeholders)
            if (text.StartsWith(placeholder)) return placeholder.Length;
        return 0;
    }

    /// <summary>Parses a numbered placeholder. For example, "%2$.1f" stands for "%.1f" with the second value.</summary>
    static (int Length, int Value) NumberedPlaceholder(ReadOnlySpan<char> text)
    {
        if (text[0] != '%') return default;
        var dollar = text.IndexOf('$');
        if (dollar < 2 || !int.TryParse(text[1..dollar], NumberStyles.None, null, out var number)) return default;
        foreach (var placeholder in placeholders)
            if (number > 0 && text[(dollar + 1)..].StartsWith(placeholder.AsSpan(1)))
                return (dollar + placeholder.Length, number - 1);
        return default;
    }
}
