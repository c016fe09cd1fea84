namespace Verdanova.Game;

// Reacts when the player switches to another window or comes back to the game.
public sealed partial class AppDelegate
{
    /// <summary>How long before the end of a boost the player is reminded of it.</summary>
    const int ReminderSecondsBeforeEnd = 600;

    /// <summary>
    /// Whether the player was only watching a video, which doesn't count as an absence. Reset when the window loses focus. The
    /// game sets this value, but never reads it.
    /// </summary>
    public static bool shouldHideWelcomePopup;

    protected override void OnWindowFocusChanged(bool focused)
    {
        if (focused)
            OnFocusGained();
        else
            OnFocusLost();
    }

    static void OnFocusGained()
    {
        if (startFinished)
        {
            Epoch.Validate();
            CloudSaveManager.instance.ResyncIfIdle();
        }
        currentGame.checkForCompletedConstruction();
    }

    static void OnFocusLost()
    {
        shouldHideWelcomePopup = false;
        var world = currentGame;
        if (world.planetName == "") return;

        Remind("notificationCultureBoost10Remaining", world.cultureBoostSecondsRemaining, "Culture boost ends soon");
        Remind("notificationMineBoost10Remaining", world.mineBoostSecondsRemaining, "Mining boost ends soon");
        Remind("notificationBirthrateBoost10Remaining", world.birthrateBoostSecondsRemaining, "Birthrate boost ends soon");

        void Remind(string identifier, int secondsLeft, string messageKey)
        {
            var secondsUntilReminder = secondsLeft - ReminderSecondsBeforeEnd;
            if (secondsUntilReminder <= 0) return;

            var title = QVLocalization.stringForKey("Boost Ending Soon");
            var message = QVLocalization.stringForKey(messageKey, world.WorldNameInSentence());
            ClearAndScheduleLocalNotification(identifier, title, message, secondsUntilReminder);
        }
    }
}
