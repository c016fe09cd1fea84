namespace Verdanova.Game;

// The player goes to another window, comes back, or ends the game.
public sealed partial class AppDelegate
{
    /// <summary>Seconds before the end of a boost at which the player is reminded of it.</summary>
    const int BoostReminder = 600;

    /// <summary>What the player is shown elsewhere is no absence from the game. Counts until another window has the focus.</summary>
    public static bool shouldHideWelcomePopup;

    protected override void OnFocus(bool focused)
    {
        if (focused) Return();
        else Leave();
    }

    /// <summary>The question of <see cref="MayEnd"/>, since when it stands there, and whether the answer was yes.</summary>
    static Notice? farewell;
    static Stamp asked;
    static bool isLossAccepted;

    /// <summary>
    /// The window is to close. While a full disk has yet to take a part of the game, the player is asked first. Who closes the
    /// window again has answered, too, unless that was a double click. During the opening there is nothing to lose.
    /// </summary>
    public static bool MayEnd()
    {
        if (!startFinished || isLossAccepted || QVArchiver.FinishAll()) return true;
        if (farewell is { IsOpen: true }) return asked.Age > 1;
        asked = Stamp.Now;
        farewell = new Notice(QVLocalization.stringForKey("Verdanova"), QVLocalization.stringForKey("Exit without saving?"))
        {
            Icon = "Warning",
            IsDismissable = false,
            StaysInFront = true,
            IsFreeInTutorial = true,
            IsChoice = true,
            Yes = new(QVLocalization.stringForKey("Yes"), () =>
            {
                isLossAccepted = true;
                Device.Platform.Quit();
            }),
            No = new(QVLocalization.stringForKey("No")),
        }.Show();
        return false;
    }

    /// <summary>Whatever has happened up to now is saved, paused or not.</summary>
    protected override void OnQuit()
    {
        currentGame.saveGame(false);
        QVArchiver.LoadAll().Save(QVArchiver.prettyPrint);
        QVArchiver.FinishWriting();
        Ashgrove.Log("Application Quit");
    }

    static void Return()
    {
        if (startFinished)
        {
            Epoch.Validate();
            CloudSaveManager.instance.KeepInStep();
        }
        currentGame.checkForCompletedConstruction();
    }

    static void Leave()
    {
        shouldHideWelcomePopup = false;
        var world = currentGame;
        if (world.planetName == "") return;
        Remind("notificationCultureBoost10Remaining", world.cultureBoostSecondsRemaining, "Culture boost ends soon");
        Remind("notificationMineBoost10Remaining", world.mineBoostSecondsRemaining, "Mining boost ends soon");
        Remind("notificationBirthrateBoost10Remaining", world.birthrateBoostSecondsRemaining, "Birthrate boost ends soon");

        void Remind(string identifier, int secondsLeft, string message)
        {
            if (secondsLeft > BoostReminder)
                ClearAndScheduleLocalNotification(identifier, QVLocalization.stringForKey("Boost Ending Soon"),
                    QVLocalization.stringForKey(message, world.NameWithin()), secondsLeft - BoostReminder);
        }
    }
}
