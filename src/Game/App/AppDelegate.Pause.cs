namespace Verdanova.Game;

// The player stops the world in play. Other worlds go on.
public sealed partial class AppDelegate
{
    /// <summary>Pauses when the player has confirmed it; a paused world goes on at once.</summary>
    /// <param name="sender">Shows whether the world is paused.</param>
    public static void togglePausedMode(RKButton sender)
    {
        var world = currentGame;
        if (world.planetName == "") return;
        if (world.paused)
        {
            world.paused = false;
            togglePauseView(sender, false);
            Scenes.Load(nameof(GameViewController));
            return;
        }
        var limited = world.isLTE ? world.limitedTimeEvent : null;
        var text = limited == null
            ? QVLocalization.stringForKey("Pausing a game will stop all activity, including terraforming and mining efforts, population growth, and random events. A game can be unpaused at any time, but effects will not make up for lost time.\n\nAre you sure you want to pause the game?")
            : QVLocalization.stringForKey("Pausing a game will stop all activity, including terraforming and mining efforts, population growth, and random events. A game can be unpaused at any time, but effects will not make up for lost time.\n\nNOTE: This will not stop the countdown timer for the current limited-time event, %@.\n\nAre you sure you want to pause the game?",
                QVLocalization.stringForKey(limited.title));
        Notice.Ask("Pause Game", text, limited?.Host() ?? world.factionIcon(), Pause);

        void Pause()
        {
            currentGame.paused = true;
            togglePauseView(sender, true);
        }
    }

    /// <summary>The sender has either a picture for the state, as the hub's button, or a text.</summary>
    public static void togglePauseView(RKButton sender, bool isToggled)
    {
        if (sender.Exists())
        {
            var image = sender.Node.Get<Image>()!;
            if (image.Sprite == PauseIcon(!isToggled)) image.Sprite = PauseIcon(isToggled);
            else SetButtonTitle(sender, PauseTitle(isToggled));
        }
        Scenes.First<GameViewController>()?.SetupPauseButton();
        NSNotificationCenter.postNotification(QVConstants.QVNotificationGamePaused);
    }

    /// <summary>Why the world cannot be changed now.</summary>
    public static void showPausedPopup()
    {
        var isOver = currentGame.isLTE && currentGame.limitedTimeEvent?.IsActive(false) != true;
        var (title, text) = isOver
            ? ("Limited Time Event Over",
                "This is a limited time event game but the event has officially ended, so no more changes can be made.\n\nYou still have rewards to collect, though, so go grab them now!")
            : ("Game Paused",
                "This is not possible while the game is paused. To unpause the game, tap the top bar to open the Control Panel, and then toggle the 'Paused Mode' button.");
        Notice.Say(title, QVLocalization.stringForKey(text), currentGame.factionIcon());
    }

    internal static Sprite? PauseIcon(bool isPaused) => Assets.Get<Sprite>(isPaused ? "Icon_Pause_On" : "Icon_Pause_Off");
    static string PauseTitle(bool isPaused) => isPaused ? "Paused: ON" : "Paused: OFF";
}
