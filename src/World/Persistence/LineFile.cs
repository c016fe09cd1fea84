using System.Globalization;

namespace Verdanova.World;

/// <summary>
/// A small text file in the save folder with one value per line. The file is read once. It is written together with everything
/// else that is saved at the same time, so that a gift and the record that it has been given reach the disk together. A missing
/// or damaged line has its initial value, so that no file can keep the game from starting.
/// </summary>
/// <param name="kinds">The type of each line.</param>
public sealed class LineFile(string name, params LineFile.LineType[] kinds)
{
    /// <summary>The type of a line.</summary>
    /// <param name="GetInitialValue">Returns the value of a line that is missing or damaged.</param>
    /// <param name="IsValid">Returns whether a text is valid for this type.</param>
    public readonly record struct LineType(Func<string> GetInitialValue, Func<string, bool> IsValid)
    {
        /// <summary>The type of a line that contains a date and time. The initial value is the current time.</summary>
        public static LineType Date => new(static () => ToInvariantString(Time.Now), static text => ParseDate(text) != null);

        public static LineType Flag(bool initialValue) =>
            new(() => ToInvariantString(initialValue), static text => text is "true" or "false");

        /// <summary>Returns the type of a line that contains a whole number in a range, including both ends.</summary>
        public static LineType Number(int initialValue, int min = int.MinValue, int max = int.MaxValue)
        {
            return new(() => Numbers.ToInvariantString(initialValue), IsInRange);

            bool IsInRange(string text)
            {
                var isNumber = int.TryParse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var value);
                return isNumber && value >= min && value <= max;
            }
        }

        /// <summary>Returns the type of a line that contains one of several words. The first word is the initial value.</summary>
        public static LineType OneOf(params string[] words) => new(() => words[0], words.Contains);

        /// <summary>Returns this type several times, for several lines.</summary>
        public LineType[] Times(int count) => [.. Enumerable.Repeat(this, count)];
    }

    /// <summary>
    /// The number of calls to <see cref="MarkDirty"/>. If this number has changed, the file must be read again.
    /// </summary>
    static int replacementCount;

    /// <summary>The value of <see cref="replacementCount"/> when this file was last read.</summary>
    int knownReplacementCount;

    /// <summary>The values of all lines. Null until the file has been read.</summary>
    string[]? lines;

    public bool Exists => QVArchiver.HasTextFile(name);

    public IReadOnlyList<string> Lines => LoadLines();

    /// <summary>The value of a line. Setting it writes the whole file, unless the file already contains this value.</summary>
    public string this[int line]
    {
        get => Lines[line];
        set
        {
            var isSaved = Lines[line] == value && Exists;
            if (!isSaved)
                Write((line, value));
        }
    }

    public static string ToInvariantString(bool flag) => flag ? "true" : "false";
    public static string ToInvariantString(DateTime date) => date.ToString(CultureInfo.InvariantCulture);

    /// <summary>
    /// Parses a date, or returns null if the text isn't a date. Older files may contain dates in the format of the current
    /// culture.
    /// </summary>
    public static DateTime? ParseDate(string text)
    {
        if (DateTime.TryParse(text, CultureInfo.InvariantCulture, out var date)) return date;
        if (DateTime.TryParse(text, CultureInfo.CurrentCulture, out date)) return date;
        return null;
    }

    /// <summary>
    /// Causes all files to be read again when they are next used. Call this method after replacing files in the save folder.
    /// </summary>
    internal static void MarkDirty() => replacementCount++;

    /// <summary>Changes several lines at once. Does nothing in a <see cref="Sandbox"/>.</summary>
    public void Write(params ReadOnlySpan<(int Line, string Value)> changes)
    {
        if (Sandbox.IsActive) return;

        var values = LoadLines();
        foreach (var (line, value) in changes)
            values[line] = value;
        Save(values);
    }

    /// <summary>Resets all lines to their initial values.</summary>
    public void Reset()
    {
        lines = GetInitialValues();
        knownReplacementCount = replacementCount;
        Save(lines);
    }

    public void Delete()
    {
        lines = null;
        QVArchiver.DeleteTextFile(name);
    }

    /// <summary>Returns the values of all lines. Reads the file the first time, and after it has been replaced.</summary>
    string[] LoadLines()
    {
        if (knownReplacementCount != replacementCount)
        {
            lines = null;
            knownReplacementCount = replacementCount;
        }
        return lines ??= ReadFile();
    }

    string[] ReadFile()
    {
        var values = GetInitialValues();
        var text = QVArchiver.LoadTextFile(name);
        if (text == null) return values;

        var savedValues = text.Split('\n', StringSplitOptions.TrimEntries);
        var lineCount = Math.Min(values.Length, savedValues.Length);
        for (var i = 0; i < lineCount; i++)
        {
            var savedValue = savedValues[i];
            var lowercaseValue = savedValue.ToLowerInvariant(); // older files may contain "False"
            if (kinds[i].IsValid(savedValue))
                values[i] = savedValue;
            else if (kinds[i].IsValid(lowercaseValue))
                values[i] = lowercaseValue;
        }
        return values;
    }

    string[] GetInitialValues() => [.. kinds.Select(static kind => kind.GetInitialValue())];

    void Save(string[] values) => QVArchiver.SaveTextFile(name, string.Concat(values.Select(static value => value + "\n")));
}
