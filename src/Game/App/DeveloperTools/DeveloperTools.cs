namespace Verdanova.Game;

/// <summary>
/// Tools for the developers of the game. They open when the program is started with their name as an argument. They are
/// disabled in release builds.
/// </summary>
public static class DeveloperTools
{
    public static bool AreEnabled { get; set; } =
#if DEBUG
        true;
#else
        false;
#endif

    /// <returns>The scene that the program opens first, or null for the usual one.</returns>
    public static string? Open(string[] arguments)
    {
        if (!AreEnabled || arguments.Length == 0) return null;

        switch (arguments)
        {
            case ["globes"]:
                Scenes.Add(nameof(Utility_ScreenshotRenderer), static () => new GameScreen<Utility_ScreenshotRenderer>());
                return nameof(Utility_ScreenshotRenderer);
            case ["recording", var length] when TimeSpan.TryParseExact(length, @"m\:ss", null, out var time):
                var recording = new Node(nameof(ScreensaverMode)).Add<ScreensaverMode>();
                recording.animationLength = (time.Minutes, time.Seconds);
                recording.Node.Active = true;
                break;
            case ["plugin"]:
                Scenes.Add(DemoButtonClick.PortraitScene, static () => new GameScreen<DemoButtonClick>());
                Scenes.Add(DemoButtonClick.LandscapeScene, static () => new GameScreen<DemoButtonClick>());
                return DemoButtonClick.LandscapeScene;
            case ["tester"]:
                AppDelegate.isTesterDevice = true;
                break;
            default:
                Log.Warning("The tools are 'globes', 'recording 1:30', 'plugin', and 'tester'.");
                break;
        }
        return null;
    }
}
