namespace Verdanova.Game;

public sealed partial class LanguageSelectionTable
{
    public static LanguageSelectionTable instanc => Instanc;

    /// <summary>The language in use, or the one that the player is asked about.</summary>
    public string language => question.Exists() ? asked : QVLocalization.CurrentLanguage();
}
