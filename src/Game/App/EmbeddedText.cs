namespace Verdanova.Game;

/// <summary>Reads the embedded files of this project that aren't tables.</summary>
static class EmbeddedText
{
    public static string Read(string file)
    {
        using var stream = typeof(EmbeddedText).Assembly.GetManifestResourceStream(file)
            ?? throw new ArgumentException($"There is no file '{file}'.");
        using var reader = new StreamReader(stream);
        return reader.ReadToEnd().ReplaceLineEndings("\n");
    }
}
