namespace Verdanova.Game;

// Reminders for players who are away from the game, and the message about a missing Internet connection.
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

    /// <summary>
    /// Schedules a reminder for 24 hours from now, about the free governor pack. Called whenever the game starts.
    /// </summary>
    public static void ResetLocalNotifications()
    {
        const int SecondsPerDay = 86400;
        var title = QVLocalization.stringForKey("Verdanova");
        var message = QVLocalization.stringForKey("Free Governor pack today");
        ClearAndScheduleLocalNotification("dailyGovernorPack", title, message, SecondsPerDay);
    }

    public static void NoInternetPopup() =>
        Notice.ShowMessage("No Internet Connection", QVLocalization.stringForKey("No connection"), "");
}
