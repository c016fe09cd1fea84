namespace Verdanova.Game;

// Pauses the current world. Other worlds aren't affected.
public sealed partial class AppDelegate
{
    /// <summary>Pauses the current world after asking the player, or resumes it without asking.</summary>
    /// <param name="sender">The button that was tapped. It is updated to show whether the world is paused.</param>
    public static void togglePausedMode(RKButton sender)
    {
        var world = currentGame;
        if (world.planetName == "") return;

        if (world.paused)
        {
            world.paused = false;
            togglePauseView(sender, isToggled: false);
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
            togglePauseView(sender, isToggled: true);
        }
    }

    /// <summary>
    /// Updates everything that shows whether the world is paused. The sender shows it with a text or, like the
    /// hub's button, with an icon.
    /// </summary>
    public static void togglePauseView(RKButton sender, bool isToggled)
    {
        if (sender.Exists())
        {
            if (sender.Node.GetInChildren<Label>() != null)
                SetButtonTitle(sender, PauseTitle(isToggled));
            else
                sender.Node.Get<Image>()!.Sprite = PauseIcon(isToggled);
        }
        Scenes.FindComponent<GameViewController>()?.SetupPauseButton();
        NSNotificationCenter.postNotification(QVConstants.QVNotificationGamePaused);
    }

    public static void showPausedPopup() => currentGame.ShowPausedMessage();

    internal static Sprite? PauseIcon(bool isPaused) => Assets.Get<Sprite>(isPaused ? "Icon_Pause_On" : "Icon_Pause_Off");
    static string PauseTitle(bool isPaused) => isPaused ? "Paused: ON" : "Paused: OFF";
}
