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

    /// <summary>Starts the tool that the program's arguments ask for.</summary>
    /// <returns>The scene of the tool, which the program opens first, or null if the game starts as usual.</returns>
    public static string? StartTool(string[] arguments)
    {
        if (!AreEnabled || arguments.Length == 0) return null;

        switch (arguments)
        {
            case ["globes"]:
                Scenes.Add(nameof(Utility_ScreenshotRenderer), static () => new GameScreen<Utility_ScreenshotRenderer>());
                return nameof(Utility_ScreenshotRenderer);

            case ["plugin"]:
                Scenes.Add(DemoButtonClick.PortraitScene, static () => new GameScreen<DemoButtonClick>());
                Scenes.Add(DemoButtonClick.LandscapeScene, static () => new GameScreen<DemoButtonClick>());
                return DemoButtonClick.LandscapeScene;

            case ["recording", var length] when TimeSpan.TryParseExact(length, @"m\:ss", null, out var duration):
                StartRecording(duration);
                return null;

            case ["tester"]:
                AppDelegate.isTesterDevice = true;
                return null;

            default:
                Log.Warning("The tools are 'globes', 'recording 1:30', 'plugin', and 'tester'.");
                return null;
        }
    }

    static void StartRecording(TimeSpan duration)
    {
        var recording = new Node(nameof(ScreensaverMode)).Add<ScreensaverMode>();
        recording.animationLength = (duration.Minutes, duration.Seconds);
        recording.Node.Active = true;
    }
}
