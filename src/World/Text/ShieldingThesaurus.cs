namespace Verdanova.World;

/// <summary>Checks whether the player may use a name.</summary>
/// <param name="wordFile">
/// A text file with the forbidden words. They are separated by commas without spaces, because a space would count as a part of
/// the word.
/// </param>
public sealed partial class ShieldingThesaurus(string wordFile)
{
    bool isMissingKnown;

    public static ShieldingThesaurus Instanc { get; } = new(Path.Combine(AppContext.BaseDirectory, "sensitiveword.txt"));
    public static ShieldingThesaurus instanc => Instanc;

    /// <summary>The forbidden words. Null while the file can't be read. All names are allowed in that case.</summary>
    public string[]? SentiWords { get; private set; }

    /// <summary>Returns whether a name is a forbidden word. A longer name that contains the word is allowed.</summary>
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
