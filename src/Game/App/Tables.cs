using System.Text.RegularExpressions;

namespace Verdanova.Game;

/// <summary>
/// Tables that are part of the program: text files of the project, a row a line, with two or more blanks between the columns.
/// A line that begins with # says something to the reader; \n is a line break.
/// </summary>
public static partial class Tables
{
    public static IEnumerable<string[]> Read(string name)
    {
        using var file = typeof(Tables).Assembly.GetManifestResourceStream(name)
            ?? throw new ArgumentException($"There is no table '{name}'.");
        using var reader = new StreamReader(file);
        while (reader.ReadLine() is { } line)
            if (line != "" && line[0] != '#') yield return Gap().Split(line.Replace(@"\n", "\n"));
    }

    [GeneratedRegex("  +")]
    private static partial Regex Gap();
}
