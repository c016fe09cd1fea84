namespace Verdanova.Game;

// What the player is told outside of any screen.
public sealed partial class AppDelegate
{
    /// <summary>A reminder for the time when the game is not in view. This machine shows none: it is only noted.</summary>
    public static void ScheduleLocalNotificationWithID(string identifier, string title, string message, int seconds) =>
        QVArchiver.Save(0, identifier);

    public static void RemoveLocalNotificationWithID(string identifier)
    {
        if (QVArchiver.Exists(identifier)) QVArchiver.Delete(identifier);
    }

    public static void ClearAndScheduleLocalNotification(string identifier, string title, string message, int seconds)
    {
        RemoveLocalNotificationWithID(identifier);
        ScheduleLocalNotificationWithID(identifier, title, message, seconds);
    }

    /// <summary>A day after the last start it is time to come back.</summary>
    public static void ResetLocalNotifications() => ClearAndScheduleLocalNotification("dailyGovernorPack",
        QVLocalization.stringForKey("Verdanova"),
        QVLocalization.stringForKey("Be sure to grab the free daily Governor pack before it's gone!"), 86400);

    /// <summary>The archive asks for it: what is played from now on may be lost.</summary>
    public static void showSaveFailedPopup() => ErrorManager.ShowErrorPopup(
        "Your game could not be saved. Please make sure that there is free space on your device. It will be saved as soon as that is possible.",
        125, null);

    /// <summary>Why the world cannot be changed now.</summary>
    public static void showPausedPopup()
    {
        var isOver = currentGame.isLTE && currentGame.limitedTimeEvent?.IsActive(false) != true;
        var (title, text) = isOver
            ? ("Limited Time Event Over",
                "This is a limited time event game but the event has officially ended, so no more changes can be made.\n\nYou still have rewards to collect, though, so go grab them now!")
            : ("Game Paused",
                "This is not possible while the game is paused. To unpause the game, tap the top bar to open the Control Panel, and then toggle the 'Paused Mode' button.");
        new Notice(QVLocalization.stringForKey(title), QVLocalization.stringForKey(text)) { Icon = currentGame.factionIcon(), IsMessage = true }.Show();
    }
}
