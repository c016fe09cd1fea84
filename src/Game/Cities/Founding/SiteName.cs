namespace Verdanova.Game;

/// <summary>Asks the player for the name of a city or outpost, and checks it.</summary>
static class SiteName
{
    /// <inheritdoc cref="NameQuestion.Create"/>
    public static NameQuestion Ask(bool isCity, string? name, float top, float height) => isCity
        ? NameQuestion.Create("City Name", "Input City Name:", name, top, height)
        : NameQuestion.Create("Outpost Name", "Input Outpost Name:", name, top, height);

    /// <summary>Returns whether a name can be used. If not, tells the player why.</summary>
    public static bool Check(string name, bool isCity)
    {
        var world = AppDelegate.currentGame;
        (string Title, string Text)? refusal =
            name == "" ? ("Name Required", isCity ? "Please provide a name for the new city." : "Outpost without a name")
            : world.cityExistsWithName(name) ? ("Name Already Taken", "Name of another site")
            : ShieldingThesaurus.instanc.IsSensitiveWords(name) ? ("prompt", "Sensitive words included, please re-enter the name!")
            : null;
        if (refusal is not var (title, text)) return true;
        Notice.ShowMessage(title, QVLocalization.stringForKey(text), world.factionIcon());
        return false;
    }
}
