using System.Globalization;

namespace Verdanova.World;

/// <summary>
/// A small text file in the save folder with one value per line. The file is read once. It is written together with everything
/// else that is saved at the same time, so that a gift and the note that it has been given reach the disk together. A missing or
/// damaged line has its initial value, so that no file can keep the game from starting.
/// </summary>
public sealed class LineFile(string name, params LineFile.Kind[] kinds)
{
    /// <summary>The type of a line: its initial value, and whether a text is valid for it.</summary>
    public readonly record struct Kind(Func<string> First, Func<string, bool> IsReadable)
    {
        public static Kind Flag(bool first) => new(() => ToInvariantString(first), static text => text is "true" or "false");

        public static Kind Number(int first, int min = int.MinValue, int max = int.MaxValue) => new(() => Numbers.ToInvariantString(first),
            text => int.TryParse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var value) && value >= min && value <= max);

        /// <summary>Returns the type of a line that contains one of several words. The first word is the initial value.</summary>
        public static Kind OneOf(params string[] words) => new(() => words[0], words.Contains);

        /// <summary>The type of a line that contains a date and time. The initial value is the current time.</summary>
        public static Kind Date => new(static () => ToInvariantString(Time.Now), static text => DateIn(text) != null);

        /// <summary>Returns this type several times, for several lines.</summary>
        public Kind[] Times(int count) => [.. Enumerable.Repeat(this, count)];
    }

    /// <summary>
    /// The number of calls to <see cref="MarkDirty"/>. If this number has changed, the file must be read again.
    /// </summary>
    static int replacements;

    /// <summary>The value of <see cref="replacements"/> when this file was last read.</summary>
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

    /// <summary>The value of a line. Setting it writes the whole file, unless the file already contains this value.</summary>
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

    /// <summary>
    /// Parses a date, or returns null if the text isn't a date. Older files may contain dates in the format of the current
    /// culture.
    /// </summary>
    public static DateTime? DateIn(string text) =>
        DateTime.TryParse(text, CultureInfo.InvariantCulture, out var date) || DateTime.TryParse(text, CultureInfo.CurrentCulture, out date) ? date : null;

    /// <summary>
    /// Causes all files to be read again when they are next used. Call this method after replacing files in the save folder.
    /// </summary>
    internal static void MarkDirty() => replacements++;

    /// <summary>Changes several lines at once.</summary>
    public void Write(params ReadOnlySpan<(int Line, string Value)> changes)
    {
        _ = Lines;
        foreach (var (line, value) in changes) lines![line] = value;
        QVArchiver.SaveTextFile(name, string.Concat(lines!.Select(static line => line + "\n")));
    }

    /// <summary>Resets all lines to their initial values.</summary>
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
            else if (written[i].ToLowerInvariant() is var small && kinds[i].IsReadable(small)) values[i] = small; // e.g. "False"
        return values;
    }
}
