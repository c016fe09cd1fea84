namespace Verdanova.Game;

public sealed partial class LanguageSelectionTable
{
    public static LanguageSelectionTable instanc => Instanc;

    /// <summary>The current language or, while the player is asked to confirm another one, that language.</summary>
    public string language => question.Exists() ? chosenLanguage : QVLocalization.CurrentLanguage();
}
