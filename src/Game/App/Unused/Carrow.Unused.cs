namespace Verdanova.Game;

public static partial class Carrow
{
    /// <summary>Tracks which answer in the FAQ the player has opened. For the support screen, which doesn't exist yet.</summary>
    public static void VisitFAQEntry(string title) =>
        AppDelegate.LogCustom("FAQ Entry Visited", new() { ["Entry"] = title, ["Language"] = QVLocalization.SystemLanguage() });
}
