namespace Verdanova.Game;

/// <summary>The languages to choose from. There is no list on the screen yet, so the choice is the language in use.</summary>
public sealed class LanguageSelectionTable
{
    public static LanguageSelectionTable Instanc { get; } = new();
    public static LanguageSelectionTable instanc => Instanc;

    public string language => QVLocalization.CurrentLanguage();
}
