namespace Verdanova.World;

public static partial class ErrorManager
{
    /// <summary>
    /// Shows a notice that covers the screen while the game is busy. The player can't close it, so the caller has to.
    /// </summary>
    public static Notice ShowLoadingPopup(string title, string summary, string? icon) =>
        new Notice(QVLocalization.stringForKey(title), QVLocalization.stringForKey(summary))
        {
            Name = "LoadingPopup",
            Icon = icon ?? "",
            IsBusy = true,
        }.Show();
}
