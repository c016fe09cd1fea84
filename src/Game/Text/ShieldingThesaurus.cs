namespace Verdanova.Game;

/// <summary>Names that players may not give, and what is said and handed out along with gifts.</summary>
/// <param name="wordFile">The words, with nothing but commas between them: a blank would belong to its word.</param>
public sealed class ShieldingThesaurus(string wordFile)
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

    /// <param name="title">In the player's language, as the content.</param>
    public void ChangeContentsPackage(string title, string content) =>
        new Notice(title, content) { Icon = QVGame.Current.factionIcon(), IsMessage = true }.Show();

    /// <summary>Hands out goods of a kind; unknown ones are nothing.</summary>
    public void Type(string type, int number)
    {
        switch (type)
        {
            case "Currency_Credits":
                Goods.DeliverCredits(number / 1000, showPopup: false);
                break;
            case "Currency_OP":
                Goods.DeliverPoints(number);
                break;
            case "Currency_FastForward":
                Goods.DeliverHours(number, showPopup: true);
                break;
        }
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
