namespace Verdanova.Game;

public static class ErrorManager
{
    /// <summary>Tells the player that something has failed, with a code for the support.</summary>
    public static void ShowErrorPopup(string? summary, int errorCode, Action? dismissAction)
    {
        Ashgrove.Log($"Showing error popup with error code: {errorCode}");
        var text = string.IsNullOrEmpty(summary) ? "" : QVLocalization.stringForKey(summary) + "\n";
        new Notice(QVLocalization.stringForKey("Error"), $"{text}Error code: {errorCode}")
        {
            Icon = "Error",
            IsDismissable = false,
            Yes = new(QVLocalization.stringForKey("Ok"), dismissAction),
        }.Show();
    }
}
