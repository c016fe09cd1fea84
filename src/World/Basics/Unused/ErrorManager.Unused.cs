namespace Verdanova.World;

public static partial class ErrorManager
{
    /// <summary>Covers the screen while the game is at work. Whoever has asked for it closes it.</summary>
    public static Notice ShowLoadingPopup(string title, string summary, string? icon) =>
        new Notice(QVLocalization.stringForKey(title), QVLocalization.stringForKey(summary))
        {
            Name = "LoadingPopup",
            Icon = icon ?? "",
            IsBusy = true,
        }.Show();
}
