using System.Globalization;

namespace Verdanova.World;

/// <summary>
/// A small file beside the saves, with a value in each line. It is read once, and written with the change that it is about: a gift
/// and that it has been given get on the disk together. What is missing or damaged in it has its first value, so that no file can
/// keep the game from starting.
/// </summary>
public sealed class LineFile(string name, params LineFile.Kind[] kinds)
{
    /// <summary>What stands in a line at first, and whether a text can be what it says.</summary>
    public readonly record struct Kind(Func<string> First, Func<string, bool> IsReadable)
    {
        public static Kind Flag(bool first) => new(() => ToInvariantString(first), static text => text is "true" or "false");

        public static Kind Number(int first, int min = int.MinValue, int max = int.MaxValue) => new(() => Numbers.ToInvariantString(first),
            text => int.TryParse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var value) && value >= min && value <= max);

        /// <summary>One of these words, the first at first.</summary>
        public static Kind OneOf(params string[] words) => new(() => words[0], words.Contains);

        /// <summary>A day and its hour: now, at first.</summary>
        public static Kind Date => new(static () => ToInvariantString(Time.Now), static text => DateIn(text) != null);

        /// <summary>So many of this kind.</summary>
        public Kind[] Times(int count) => [.. Enumerable.Repeat(this, count)];
    }

    /// <summary>How often others have replaced the files of the save folder, and how often they had when this one was read.</summary>
    static int replacements;
    int known;

    string[]? lines;

    public bool Exists => QVArchiver.HasTextFile(name);

    public IReadOnlyList<string> Lines
    {
        get
        {
            if (known != replacements) (lines, known) = (null, replacements);
            return lines ??= Read();
        }
    }

    /// <summary>Writes the file whole, unless it says so already.</summary>
    public string this[int line]
    {
        get => Lines[line];
        set
        {
            if (Lines[line] == value && Exists) return;
            lines![line] = value;
            Write();
        }
    }

    public static string ToInvariantString(bool flag) => flag ? "true" : "false";
    public static string ToInvariantString(DateTime date) => date.ToString(CultureInfo.InvariantCulture);

    /// <summary>Older files have dates as the player's language writes them.</summary>
    public static DateTime? DateIn(string text) =>
        DateTime.TryParse(text, CultureInfo.InvariantCulture, out var date) || DateTime.TryParse(text, CultureInfo.CurrentCulture, out date) ? date : null;

    /// <summary>For whoever replaces the files: the next access reads them again.</summary>
    internal static void MarkDirty() => replacements++;

    /// <summary>Several lines that change together.</summary>
    public void Write(params ReadOnlySpan<(int Line, string Value)> changes)
    {
        _ = Lines;
        foreach (var (line, value) in changes) lines![line] = value;
        QVArchiver.SaveTextFile(name, string.Concat(lines!.Select(static line => line + "\n")));
    }

    /// <summary>All lines have their first values again.</summary>
    public void Reset()
    {
        (lines, known) = (First(), replacements);
        Write();
    }

    public void Delete()
    {
        lines = null;
        QVArchiver.DeleteTextFile(name);
    }

    string[] First() => [.. kinds.Select(static kind => kind.First())];

    string[] Read()
    {
        var values = First();
        if (QVArchiver.LoadTextFile(name) is not { } text) return values;
        var written = text.Split('\n', StringSplitOptions.TrimEntries);
        for (var i = 0; i < values.Length && i < written.Length; i++)
            if (kinds[i].IsReadable(written[i])) values[i] = written[i];
            else if (written[i].ToLowerInvariant() is var small && kinds[i].IsReadable(small)) values[i] = small; // "False"
        return values;
    }
}
