namespace Verdanova.Game;

public static partial class Carrow
{
    /// <summary>For the desk's screen, which comes with its server: the player reads an answer.</summary>
    public static void VisitFAQEntry(string title) =>
        AppDelegate.LogCustom("FAQ Entry Visited", new() { ["Entry"] = title, ["Language"] = QVLocalization.SystemLanguage() });
}
