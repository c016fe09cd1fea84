using System.Globalization;
using System.Reflection;

namespace Verdanova.Game;

/// <summary>
/// Tables are text files of the project. The first line names the columns, each a field of the record that a row becomes; two or
/// more blanks stand between them. "-" stands for a field's default, as does what is missing at the end of a row. In a cell, ", "
/// stands between the parts of a list, and "heat -4" is a small record; \n is a line break, \s a blank at an end or next to another.
/// An indented line goes on with the row: after a comma with the list, otherwise with the next cell, such as a long text.
/// A line that begins with # says something to the reader.
/// </summary>
public static class Table
{
    public static List<TRow> Read<TRow>(string file) => [.. Bind<TRow>(file, Open(file)).Select(static row => row.Record)];

    /// <summary>The rows by their first field.</summary>
    public static Dictionary<TKey, TRow> Read<TKey, TRow>(string file) where TKey : notnull => Read<TKey, TRow>(file, Open(file));

    internal static Dictionary<TKey, TRow> Read<TKey, TRow>(string file, TextReader text) where TKey : notnull
    {
        var table = new Dictionary<TKey, TRow>();
        foreach (var (line, key, row) in Bind<TRow>(file, text))
            if (!table.TryAdd((TKey)key!, row)) throw new FormatException($"{file}, line {line}: there is a row for '{key}' above.");
        return table;
    }

    /// <summary>The cells as they stand there, with the number of their line. The first row names the columns.</summary>
    static IEnumerable<(int Line, string[] Cells)> Rows(TextReader text)
    {
        using var _ = text;
        var (row, start) = ("", 0);
        for (var number = 1; text.ReadLine() is { } line; number++)
            if (line == "" || line[0] == '#') continue;
            else if (line[0] == ' ') row += (row[^1] == ',' ? " " : "  ") + line.TrimStart();
            else
            {
                if (row != "") yield return (start, Cells(row, 0, 0));
                (row, start) = (line, number);
            }
        if (row != "") yield return (start, Cells(row, 0, 0));
    }

    // Several times as fast as splitting by a pattern, and there are thousands of long rows.
    static string[] Cells(string row, int start, int column)
    {
        var end = row.IndexOf("  ", start, StringComparison.Ordinal);
        if (end < 0) end = row.Length;
        var next = end;
        while (next < row.Length && row[next] == ' ') next++;
        var cells = next < row.Length ? Cells(row, next, column + 1) : new string[column + 1];
        cells[column] = row[start..end].Replace(@"\n", "\n").Replace(@"\s", " ");
        return cells;
    }

    static StreamReader Open(string file) => new(typeof(Table).Assembly.GetManifestResourceStream(file)
        ?? throw new ArgumentException($"There is no file '{file}'."));

    static IEnumerable<(int Line, object? Key, TRow Record)> Bind<TRow>(string file, TextReader text)
    {
        var constructor = typeof(TRow).GetConstructors()[0];
        var fields = constructor.GetParameters();
        int[]? columns = null;
        foreach (var (line, cells) in Rows(text))
        {
            if (columns == null)
            {
                columns = Array.ConvertAll(fields, field => Array.FindIndex(cells, name => IsNamed(name, field.Name!)));
                if (columns.Contains(-1) || cells.Length > fields.Length)
                    throw new FormatException($"{file}, line {line}: expected the columns {Names(fields)}, not {string.Join(", ", cells)}.");
                continue;
            }
            if (cells.Length > fields.Length)
                throw new FormatException($"{file}, line {line}: expected {fields.Length} columns, but there is '{cells[^1]}', too.");
            var values = fields.Select((field, i) => Value(field, cells.ElementAtOrDefault(columns[i]) ?? "-", $"{file}, line {line}"));
            object?[] record = [.. values];
            yield return (line, record[0], (TRow)constructor.Invoke(record));
        }
    }

    static object? Value(ParameterInfo field, string cell, string place)
    {
        if (cell == "-" && field.HasDefaultValue) return field.DefaultValue;
        try
        {
            return cell == "-" ? throw Expected("a value", cell) : Parse(cell, field.ParameterType);
        }
        catch (Exception fault) when (fault is FormatException or OverflowException)
        {
            throw new FormatException($"{place}, column '{field.Name}': {fault.Message}", fault);
        }
    }

    static object Parse(string text, Type type)
    {
        type = Nullable.GetUnderlyingType(type) ?? type;
        if (type == typeof(string)) return text;
        if (type == typeof(bool)) return text == "yes" || (text == "no" ? false : throw Expected("yes or no", text));
        if (type.IsEnum)
        {
            var names = Enum.GetNames(type);
            return Enum.Parse(type, Array.Find(names, name => IsNamed(text, name)) ?? throw Expected(string.Join(", ", names), text));
        }
        if (type.IsPrimitive)
        {
            var (what, style) = type == typeof(int) ? ("a whole number", NumberStyles.None) : ("a number", NumberStyles.AllowDecimalPoint);
            return double.TryParse(text, style | NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var number)
                ? Convert.ChangeType(number, type) : throw Expected(what, text);
        }
        if (type.GetElementType() is { } part)
        {
            var values = Array.ConvertAll(text.Split(", "), word => Parse(word, part));
            var list = Array.CreateInstance(part, values.Length);
            values.CopyTo(list, 0);
            return list;
        }
        // A small record. Its first field may have several words.
        var constructor = type.GetConstructors()[0];
        var fields = constructor.GetParameters();
        var words = text.Split(' ');
        if (words.Length < fields.Length) throw Expected(Names(fields), text);
        var rest = ^(fields.Length - 1);
        string[] cells = [string.Join(' ', words[..rest]), .. words[rest..]];
        return constructor.Invoke([.. fields.Zip(cells, (field, cell) => Parse(cell, field.ParameterType))]);
    }

    static bool IsNamed(string words, string name) => words.Replace(" ", "").Equals(name, StringComparison.OrdinalIgnoreCase);

    static string Names(ParameterInfo[] fields) => string.Join(", ", fields.Select(field => field.Name));

    static FormatException Expected(string what, string text) => new($"expected {what}, not '{text}'.");
}
