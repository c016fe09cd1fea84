namespace Verdanova.World;

/// <summary>Checks whether the player may use a name.</summary>
/// <param name="wordFile">
/// A text file with the forbidden words. They are separated by commas without spaces, because a space would count as a part of
/// the word.
/// </param>
public sealed partial class ShieldingThesaurus(string wordFile)
{
    /// <summary>Whether the log already says that the file can't be read.</summary>
    bool wasErrorLogged;

    public static ShieldingThesaurus Instanc { get; } = new(Path.Combine(AppContext.BaseDirectory, "sensitiveword.txt"));
    public static ShieldingThesaurus instanc => Instanc;

    /// <summary>The forbidden words. Null while the file can't be read. All names are allowed in that case.</summary>
    public string[]? SentiWords { get; private set; }

    /// <summary>Returns whether a name is a forbidden word. A longer name that contains the word is allowed.</summary>
    public bool IsSensitiveWords(string name)
    {
        SentiWords ??= LoadWords();
        var isForbidden = SentiWords != null && SentiWords.Contains(name);
        if (isForbidden) Log.Error($"{name}包含敏感词:{name}--"); // "contains the forbidden word"
        return isForbidden;
    }

    string[]? LoadWords()
    {
        try
        {
            return File.ReadAllText(wordFile).Split(',');
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            if (!wasErrorLogged) Log.Warning($"No name is refused: {error.Message}");
            wasErrorLogged = true;
            return null;
        }
    }
}
