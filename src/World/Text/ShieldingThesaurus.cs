namespace Verdanova.World;

/// <summary>Names that players may not give.</summary>
/// <param name="wordFile">The words, with nothing but commas between them: a blank would belong to its word.</param>
public sealed partial class ShieldingThesaurus(string wordFile)
{
    bool isMissingKnown;

    public static ShieldingThesaurus Instanc { get; } = new(Path.Combine(AppContext.BaseDirectory, "sensitiveword.txt"));
    public static ShieldingThesaurus instanc => Instanc;

    /// <summary>None as long as the file cannot be read; then no name is refused.</summary>
    public string[]? SentiWords { get; private set; }

    /// <summary>Only the very word counts, not what contains it.</summary>
    public bool IsSensitiveWords(string t)
    {
        SentiWords ??= Load();
        if (SentiWords?.Contains(t) != true) return false;
        Log.Error($"{t}包含敏感词:{t}--");
        return true;
    }

    string[]? Load()
    {
        try
        {
            return File.ReadAllText(wordFile).Split(',');
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            if (!isMissingKnown) Log.Warning($"No name is refused: {error.Message}");
            isMissingKnown = true;
            return null;
        }
    }
}
