using System.Reflection;

namespace Verdanova.World;

/// <summary>Reads text files that are embedded in the program.</summary>
public static class EmbeddedText
{
    /// <typeparam name="T">Any type in the project that contains the file.</typeparam>
    public static string Read<T>(string file)
    {
        using var reader = Open(file, typeof(T).Assembly);
        return reader.ReadToEnd().ReplaceLineEndings("\n");
    }

    internal static StreamReader Open(string file, Assembly project)
    {
        var stream = project.GetManifestResourceStream(file) ?? throw new ArgumentException($"There is no file '{file}'.");
        return new(stream);
    }
}
