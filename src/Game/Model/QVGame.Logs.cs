namespace Verdanova.Game;

// What the world remembers, and what it tells the player.
public sealed partial class QVGame
{
    public void AddHistoryEntry(string title, string message) => throw new NotImplementedException();
    public void AddEventEntry(string title, string message) => throw new NotImplementedException();

    public void AddNotificationPopup(string title, string message, string iconName, bool shouldShowFlare, bool shouldTintIcon,
        bool shouldShowPopup) => throw new NotImplementedException();

    public void CheckForUpdate(double moneyDiff) => throw new NotImplementedException();
}
