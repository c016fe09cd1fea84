namespace Verdanova.Game;

// What the player is told outside of any screen.
public sealed partial class AppDelegate
{
    public static void ScheduleLocalNotificationWithID(string identifier, string title, string message, int seconds) =>
        Reminders.Schedule(identifier, title, message, seconds);

    public static void RemoveLocalNotificationWithID(string identifier) => Reminders.Remove(identifier);

    public static void ClearAndScheduleLocalNotification(string identifier, string title, string message, int seconds)
    {
        RemoveLocalNotificationWithID(identifier);
        ScheduleLocalNotificationWithID(identifier, title, message, seconds);
    }

    /// <summary>A day after the last start it is time to come back.</summary>
    public static void ResetLocalNotifications() => ClearAndScheduleLocalNotification("dailyGovernorPack",
        QVLocalization.stringForKey("Verdanova"),
        QVLocalization.stringForKey("Free Governor pack today"), 86400);

    public static void NoInternetPopup() =>
        Notice.ShowMessage("No Internet Connection", QVLocalization.stringForKey("No connection"), "");
}
