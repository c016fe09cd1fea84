using System.Reflection;

namespace Verdanova.World;

/// <summary>
/// Reads tables, which are text files in the same project as the record for their rows. The first line contains the names of the
/// columns. Each of them is the name of a field in the record. Cells are separated by two or more spaces. "-" stands for the
/// default value of a field, and so do missing cells at the end of a row.
/// <para>
/// An indented line continues the row above. After a comma, it continues the list there. Otherwise, it contains more cells, such
/// as a long text. In a cell, "\n" is a line break, and "\s" is a space that would be lost otherwise. Lines that start with "#"
/// are comments.
/// </para>
/// </summary>
public static partial class Table
{
    /// <summary>The cells of a row, which aren't parsed yet.</summary>
    /// <param name="Line">The number of the row's first line in the file, for error messages.</param>
    readonly record struct Row(int Line, string[] Cells);

    const string CellSeparator = "  ";

    /// <summary>Reads all rows of a table in the order of the file.</summary>
    public static List<TRow> Read<TRow>(string file)
    {
        var text = EmbeddedText.Open(file, typeof(TRow).Assembly);
        return [.. ReadRecords<TRow>(file, text).Select(static row => row.Record)];
    }

    /// <summary>Reads all rows of a table. Their first field is the key, and must be different in each row.</summary>
    public static Dictionary<TKey, TRow> Read<TKey, TRow>(string file) where TKey : notnull =>
        Read<TKey, TRow>(file, EmbeddedText.Open(file, typeof(TRow).Assembly));

    /// <summary>
    /// Reads the cells of a table as texts, without the names of the columns. For the thousands of rows of a language, this is
    /// faster than creating records. The file must be in this project.
    /// </summary>
    public static IEnumerable<string[]> Cells(string file) => Cells(EmbeddedText.Open(file, typeof(Table).Assembly));

    /// <inheritdoc cref="Cells(string)"/>
    public static IEnumerable<string[]> Cells(TextReader text) => ReadRows(text).Skip(1).Select(static row => row.Cells);

    /// <summary>Returns the files of this project whose names have a certain end.</summary>
    public static IEnumerable<string> FindFiles(string end) =>
        typeof(Table).Assembly.GetManifestResourceNames().Where(file => file.EndsWith(end, StringComparison.Ordinal));

    internal static Dictionary<TKey, TRow> Read<TKey, TRow>(string file, TextReader text) where TKey : notnull
    {
        var table = new Dictionary<TKey, TRow>();
        foreach (var (line, key, record) in ReadRecords<TRow>(file, text))
        {
            var isNew = table.TryAdd((TKey)key!, record);
            if (!isNew) throw new FormatException($"{file}, line {line}: there is a row for '{key}' above.");
        }
        return table;
    }

    /// <summary>Creates a record for each row. The key is the value of the first field.</summary>
    static IEnumerable<(int Line, object? Key, TRow Record)> ReadRecords<TRow>(string file, TextReader text)
    {
        RowParser? parser = null;
        foreach (var row in ReadRows(text))
        {
            if (parser == null)
            {
                parser = new(file, typeof(TRow), columnNames: row);
                continue;
            }

            var values = parser.ParseFields(row);
            yield return (row.Line, Key: values[0], (TRow)parser.CreateRecord(values));
        }
    }

    /// <summary>Reads all rows. The first one contains the names of the columns.</summary>
    static IEnumerable<Row> ReadRows(TextReader text)
    {
        using var reader = text;
        var row = "";
        var firstLine = 0;
        var lineNumber = 0;
        while (reader.ReadLine() is { } line)
        {
            lineNumber++;
            var isBlankOrComment = string.IsNullOrWhiteSpace(line) || line[0] == '#';
            if (isBlankOrComment) continue;

            var continuesRow = line[0] == ' ';
            if (continuesRow)
            {
                var continuesList = row.EndsWith(',');
                row += (continuesList ? " " : CellSeparator) + line.TrimStart();
                continue;
            }

            if (row != "")
                yield return new(firstLine, SplitCells(row));
            row = line;
            firstLine = lineNumber;
        }
        if (row != "")
            yield return new(firstLine, SplitCells(row));
    }

    /// <summary>
    /// Splits a row into its cells. This is several times as fast as a regular expression, which matters for thousands of long
    /// rows.
    /// </summary>
    static string[] SplitCells(string row)
    {
        var cells = new List<string>();
        var start = 0;
        while (start < row.Length)
        {
            var end = row.IndexOf(CellSeparator, start, StringComparison.Ordinal);
            if (end < 0)
                end = row.Length;
            cells.Add(row[start..end].Replace(@"\n", "\n").Replace(@"\s", " "));

            start = end;
            while (start < row.Length && row[start] == ' ')
                start++;
        }
        return [.. cells];
    }

    /// <summary>Returns whether a text is the name of a field or an enum member, ignoring case and spaces.</summary>
    static bool IsName(string text, string name) => text.Replace(" ", "").Equals(name, StringComparison.OrdinalIgnoreCase);

    static string JoinNames(ParameterInfo[] fields) => string.Join(", ", fields.Select(static field => field.Name));

    static FormatException CreateError(string expected, string text) => new($"expected {expected}, not '{text}'.");
}
