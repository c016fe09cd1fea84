namespace Verdanova.Game;

/// <summary>
/// Tables that are part of the program: text files of the project, a row a line, with two or more blanks between the columns.
/// A line that begins with # says something to the reader. \n is a line break, \s a blank at an end or next to another.
/// </summary>
public static class Tables
{
    public static IEnumerable<string[]> Read(string name)
    {
        using var reader = Open(name);
        while (reader.ReadLine() is { } line)
            if (line != "" && line[0] != '#') yield return Columns(line, 0, 0);
    }

    /// <summary>A file that is no table, but a text to read.</summary>
    public static string Text(string name)
    {
        using var reader = Open(name);
        return reader.ReadToEnd();
    }

    static StreamReader Open(string name) => new(typeof(Tables).Assembly.GetManifestResourceStream($"{name}.txt")
        ?? throw new ArgumentException($"There is no file '{name}'."));

    // Several times as fast as splitting by a pattern, and there are thousands of long rows.
    static string[] Columns(string line, int start, int column)
    {
        var end = line.IndexOf("  ", start, StringComparison.Ordinal);
        if (end < 0) end = line.Length;
        var next = end;
        while (next < line.Length && line[next] == ' ') next++;
        var columns = next < line.Length ? Columns(line, next, column + 1) : new string[column + 1];
        columns[column] = line[start..end].Replace(@"\n", "\n").Replace(@"\s", " ");
        return columns;
    }
}
