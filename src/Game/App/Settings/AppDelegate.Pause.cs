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
            ? QVLocalization.stringForKey("What a pause stops")
            : QVLocalization.stringForKey("What a pause stops, in an event", QVLocalization.stringForKey(limited.title));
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
            if (sender.Node.GetInChildren<Label>() != null) SetButtonTitle(sender, PauseTitle(isToggled));
            else sender.Node.Get<Image>()!.Sprite = PauseIcon(isToggled);
        }
        Scenes.FindComponent<GameViewController>()?.SetupPauseButton();
        NSNotificationCenter.postNotification(QVConstants.QVNotificationGamePaused);
    }

    public static void showPausedPopup() => currentGame.ShowPausedMessage();

    internal static Sprite? PauseIcon(bool isPaused) => Assets.Get<Sprite>(isPaused ? "Icon_Pause_On" : "Icon_Pause_Off");
    static string PauseTitle(bool isPaused) => isPaused ? "Paused: ON" : "Paused: OFF";
}
