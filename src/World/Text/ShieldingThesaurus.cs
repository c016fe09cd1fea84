namespace Verdanova.World;

/// <summary>Checks whether the player may use a name.</summary>
/// <param name="words">
/// The forbidden words. They are separated by commas without spaces, because a space would count as a part of the word.
/// </param>
public sealed partial class ShieldingThesaurus(string words)
{
    public static ShieldingThesaurus Instanc { get; } = new(EmbeddedText.Read<ShieldingThesaurus>("sensitiveword"));
    public static ShieldingThesaurus instanc => Instanc;

    /// <summary>The forbidden words.</summary>
    public string[] SentiWords { get; } = words.Split(',');

    /// <summary>Returns whether a name is a forbidden word. A longer name that contains the word is allowed.</summary>
    public bool IsSensitiveWords(string name)
    {
        var isForbidden = SentiWords.Contains(name);
        if (isForbidden)
            Log.Error($"{name}包含敏感词:{name}--"); // "contains the forbidden word"
        return isForbidden;
    }
}
