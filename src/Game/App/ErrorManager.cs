namespace Verdanova.Game;

public static class ErrorManager
{
    /// <summary>Tells the player that something has failed, with a code for the support.</summary>
    public static Notice ShowErrorPopup(string? summary, int errorCode, Action? dismissAction)
    {
        Ashgrove.Log($"Showing error popup with error code: {errorCode}");
        var text = string.IsNullOrEmpty(summary) ? "" : QVLocalization.stringForKey(summary) + "\n";
        return new Notice(QVLocalization.stringForKey("Error"),
            $"{text}Error code: {errorCode}\nFirebaseID: {CloudSaveManager.instance.firebaseLabel}")
        {
            Icon = "Error",
            IsDismissable = false,
            Yes = new(QVLocalization.stringForKey("Ok"), dismissAction),
        }.Show();
    }
}
