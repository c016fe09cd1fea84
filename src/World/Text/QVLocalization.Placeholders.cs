using System.Globalization;
using System.Text;

namespace Verdanova.World;

// Replaces placeholders with values.
public static partial class QVLocalization
{
    /// <param name="Length">The number of characters of the placeholder. 0 if there is none.</param>
    /// <param name="ValueIndex">The index of the value that replaces the placeholder.</param>
    readonly record struct Placeholder(int Length, int ValueIndex);

    static readonly string[] placeholders = ["%@", "%d", "%f", "%.0f", "%.1f", "%.2f", "%lu"];

    /// <summary>The buffer in which <see cref="Fill"/> builds its text. It is reused to avoid memory allocations.</summary>
    static readonly StringBuilder fillBuffer = new();

    /// <summary>
    /// Replaces the placeholders of a text with values: in order or, if the text contains "%1$", by number. Values are escaped,
    /// because the player may have typed them. The text itself can contain markup, "%%" for a percent sign, and "\n" for a line
    /// break.
    /// </summary>
    internal static string Fill(string template, ReadOnlySpan<string?> values)
    {
        var isPlainText = !template.AsSpan().ContainsAny('%', '\\');
        if (isPlainText && values.IsEmpty) return template;

        var output = fillBuffer.Clear();
        var isNumbered = template.Contains("%1$");
        Span<bool> isInserted = stackalloc bool[values.Length];
        var insertedCount = 0;
        var position = 0;
        while (position < template.Length)
        {
            var rest = template.AsSpan(position);
            var plainLength = GetPlainLength(rest);
            if (plainLength > 0)
            {
                output.Append(rest[..plainLength]);
                position += plainLength;
                continue;
            }

            var placeholder = isNumbered ? ParseNumberedPlaceholder(rest) : new(GetPlaceholderLength(rest), insertedCount);
            var index = placeholder.ValueIndex;
            var hasValue = placeholder.Length > 0 && index < values.Length && !isInserted[index];
            if (!hasValue)
            {
                position += AppendPercentOrBackslash(output, rest);
                continue;
            }

            var value = Label.Escape(values[index] ?? "");
            position += placeholder.Length;
            position += AppendValue(output, value, template.AsSpan(position));
            isInserted[index] = true;
            insertedCount++;
        }

        var text = KoreanParticles.Resolve(output.ToString());
        if (!isNumbered)
            LogSurplusValues(text, values.Length - insertedCount);
        return text;
    }

    /// <summary>Returns the number of characters before the next one that can have a special meaning.</summary>
    static int GetPlainLength(ReadOnlySpan<char> text)
    {
        var length = text.IndexOfAny('%', '\\');
        return length < 0 ? text.Length : length;
    }

    static int GetPlaceholderLength(ReadOnlySpan<char> text)
    {
        foreach (var placeholder in placeholders)
        {
            if (text.StartsWith(placeholder)) return placeholder.Length;
        }
        return 0;
    }

    /// <summary>Parses a numbered placeholder. For example, "%2$.1f" stands for "%.1f" with the second value.</summary>
    static Placeholder ParseNumberedPlaceholder(ReadOnlySpan<char> text)
    {
        if (text[0] != '%') return default;

        var dollarIndex = text.IndexOf('$');
        if (dollarIndex < 2) return default;

        var isNumber = int.TryParse(text[1..dollarIndex], NumberStyles.None, provider: null, out var number);
        if (!isNumber || number == 0) return default;

        var format = text[(dollarIndex + 1)..];
        foreach (var placeholder in placeholders)
        {
            if (format.StartsWith(placeholder.AsSpan(1))) return new(dollarIndex + placeholder.Length, ValueIndex: number - 1);
        }
        return default;
    }

    /// <summary>Appends a percent sign for "%%", a line break for "\n", and otherwise the first character as it is.</summary>
    /// <returns>The number of characters that were used from <paramref name="text"/>.</returns>
    static int AppendPercentOrBackslash(StringBuilder output, ReadOnlySpan<char> text)
    {
        switch (text)
        {
            case ['%', '%', ..]:
                output.Append('%');
                return 2;
            case ['\\', 'n', ..]:
                output.Append('\n');
                return 2;
            default:
                output.Append(text[0]);
                return 1;
        }
    }

    static void LogSurplusValues(string text, int count)
    {
        for (var i = 0; i < count; i++)
            Log.Error($"Placeholder not found: {text}");
    }
}
