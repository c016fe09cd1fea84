namespace Verdanova.World;

/// <summary>Tells the player about errors.</summary>
public static partial class ErrorManager
{
    /// <summary>The <see cref="AccountId"/> while the player isn't signed in.</summary>
    public const string NotSignedIn = "NOT SIGNED IN";

    /// <summary>The ID of the player's cloud account, which customer support needs to find the player.</summary>
    public static string AccountId { get; set; } = NotSignedIn;

    /// <summary>
    /// Tells the player that something has failed. The notice shows an error code and the account ID for customer support.
    /// </summary>
    public static Notice ShowErrorPopup(string? summary, int errorCode, Action? dismissAction)
    {
        Ashgrove.Log($"Showing error popup with error code: {errorCode}");
        var firstLine = string.IsNullOrEmpty(summary) ? "" : QVLocalization.stringForKey(summary) + "\n";
        var text = $"{firstLine}Error code: {errorCode}\nFirebaseID: {AccountId}";
        return new Notice(QVLocalization.stringForKey("Error"), text)
        {
            Name = "ErrorPopup",
            Icon = "Error",
            IsMessage = true,
            IsDismissable = false,
            Yes = new("", dismissAction),
        }.Show();
    }
}
