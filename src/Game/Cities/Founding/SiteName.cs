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
        if (name == "")
        {
            Refuse("Name Required", isCity ? "Please provide a name for the new city." : "Outpost without a name");
            return false;
        }
        if (AppDelegate.currentGame.cityExistsWithName(name))
        {
            Refuse("Name Already Taken", "Name of another site");
            return false;
        }
        if (ShieldingThesaurus.instanc.IsSensitiveWords(name))
        {
            Refuse("prompt", "Sensitive words included, please re-enter the name!");
            return false;
        }
        return true;
    }

    static void Refuse(string title, string text) =>
        Notice.ShowMessage(title, QVLocalization.stringForKey(text), AppDelegate.currentGame.factionIcon());
}
