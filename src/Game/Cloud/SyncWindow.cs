namespace Verdanova.Game;

/// <summary>Shows a notice that keeps the player from playing while the saves are being transferred.</summary>
public sealed class SyncWindow
{
    Notice? loadingPopup;

    public void Toggle(bool on, string overrideTitle = "Cloud Copy in Progress", string? overrideSummary = null)
    {
        loadingPopup?.Close();
        if (!on) return;

        var summary = overrideSummary == null ? GetDefaultSummary() : QVLocalization.stringForKey(overrideSummary);
        loadingPopup = new(QVLocalization.stringForKey(overrideTitle), summary) { Name = "SyncPopup", IsBusy = true };
        loadingPopup.Show();
    }

    static string GetDefaultSummary()
    {
        var text = QVLocalization.stringForKey("Please wait, and keep the game open until this is done.");
        return $"{text}\n\nFirebaseID: {CloudSaveManager.instance.firebaseLabel}";
    }
}
