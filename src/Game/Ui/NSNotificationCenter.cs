namespace Verdanova.Game;

/// <summary>How the model tells the screen in view that something has changed.</summary>
public static class NSNotificationCenter
{
    /// <summary>A name that concerns no screen in view does nothing.</summary>
    public static void postNotification(string notificationName) => Log.Debug($"Notification: {notificationName}");
}
