using System.Reflection;

namespace Verdanova.World;

/// <summary>
/// Tables are text files, each in the same project as the record for its rows. The first line names the columns, each a field of
/// the record that a row becomes; two or more blanks stand between them. "-" stands for a field's default, as does what is missing at the end of a row.
/// An indented line goes on with the row: after a comma with the list, otherwise with the next cell, such as a long text.
/// A line that begins with # says something to the reader; \n is a line break, \s a blank at an end or next to another.
/// </summary>
public static partial class Table
{
    public static List<TRow> Read<TRow>(string file) =>
        [.. Bind<TRow>(file, Open(file, typeof(TRow).Assembly)).Select(static row => row.Record)];

    /// <summary>The rows by their first field.</summary>
    public static Dictionary<TKey, TRow> Read<TKey, TRow>(string file) where TKey : notnull =>
        Read<TKey, TRow>(file, Open(file, typeof(TRow).Assembly));

    /// <summary>
    /// The cells alone, below the names of the columns, for the thousands of rows of a language. The file must be in this project.
    /// </summary>
    public static IEnumerable<string[]> Cells(string file) => Cells(Open(file, typeof(Table).Assembly));

    public static IEnumerable<string[]> Cells(TextReader text) => Rows(text).Skip(1).Select(static row => row.Cells);

    /// <summary>The files of this project whose names end so.</summary>
    public static IEnumerable<string> Files(string end) =>
        typeof(Table).Assembly.GetManifestResourceNames().Where(file => file.EndsWith(end, StringComparison.Ordinal));

    internal static Dictionary<TKey, TRow> Read<TKey, TRow>(string file, TextReader text) where TKey : notnull
    {
        var table = new Dictionary<TKey, TRow>();
        foreach (var (line, key, row) in Bind<TRow>(file, text))
            if (!table.TryAdd((TKey)key!, row)) throw new FormatException($"{file}, line {line}: there is a row for '{key}' above.");
        return table;
    }

    /// <summary>
    /// Returns the unparsed cells of all rows, including the names of the columns. Each row comes with the number of its first
    /// line.
    /// </summary>
    static IEnumerable<(int Line, string[] Cells)> Rows(TextReader text)
    {
        using var _ = text;
        var (row, start) = ("", 0);
        for (var number = 1; text.ReadLine() is { } line; number++)
            if (line == "" || line[0] == '#') continue;
            else if (line[0] == ' ') row += (row[^1] == ',' ? " " : "  ") + line.TrimStart();
            else
            {
                if (row != "") yield return (start, Split(row, 0, 0));
                (row, start) = (line, number);
            }
        if (row != "") yield return (start, Split(row, 0, 0));
    }

    // Splits a row into its cells. This is several times as fast as a regular expression, which matters for thousands of long
    // rows.
    static string[] Split(string row, int start, int column)
    {
        var end = row.IndexOf("  ", start, StringComparison.Ordinal);
        if (end < 0) end = row.Length;
        var next = end;
        while (next < row.Length && row[next] == ' ') next++;
        var cells = next < row.Length ? Split(row, next, column + 1) : new string[column + 1];
        cells[column] = row[start..end].Replace(@"\n", "\n").Replace(@"\s", " ");
        return cells;
    }

    static StreamReader Open(string file, Assembly project) => new(project.GetManifestResourceStream(file)
        ?? throw new ArgumentException($"There is no file '{file}'."));

    static IEnumerable<(int Line, object? Key, TRow Record)> Bind<TRow>(string file, TextReader text)
    {
        var constructor = typeof(TRow).GetConstructors()[0];
        var fields = constructor.GetParameters();
        var defaults = Array.ConvertAll(fields, static field =>
            field.ParameterType.GetElementType() is { } part ? Array.CreateInstance(part, 0) : field.DefaultValue);
        int[]? columns = null; // the column of each field
        foreach (var (line, cells) in Rows(text))
        {
            var isFirst = columns == null;
            columns ??= Array.ConvertAll(fields, field => Array.FindIndex(cells, name => IsNamed(name, field.Name!)));
            if (cells.Length > fields.Length || columns.Contains(-1))
                throw new FormatException($"{file}, line {line}: expected {Names(fields)}, not {string.Join(", ", cells)}.");
            if (isFirst) continue;

            var values = new object?[fields.Length];
            for (var i = 0; i < values.Length; i++)
                try
                {
                    var cell = columns[i] < cells.Length ? cells[columns[i]] : "-";
                    values[i] = cell != "-" ? Parse(cell, fields[i].ParameterType)
                        : defaults[i] is not DBNull ? defaults[i] : throw Expected("a value", cell);
                }
                catch (Exception fault)
                {
                    throw new FormatException($"{file}, line {line}, column '{fields[i].Name}': {fault.Message}", fault);
                }
            yield return (line, values[0], (TRow)constructor.Invoke(values));
        }
    }
}
