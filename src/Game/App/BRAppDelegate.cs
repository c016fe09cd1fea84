namespace Verdanova.Game;

/// <summary>
/// The base class of <see cref="AppDelegate"/>, with the arguments for screens and a few services of the device.
/// </summary>
public abstract class BRAppDelegate : Component
{
    /// <summary>
    /// The arguments for screens. A key consists of the scene's name, a period, and the argument's name, such as
    /// "ExamineCityViewController.site". A screen that takes arguments has a method <c>Open</c>, which stores them here. They are
    /// kept after use, so that the screen can be reloaded.
    /// </summary>
    public static Dictionary<string, object?> segueObjectValues { get; } = [];

    /// <summary>The name of the scene that was open before the current one.</summary>
    public static string previousScene { get; private set; } = "";

    protected override void OnCreate()
    {
        Node.SurvivesSceneChanges = true;
        Scenes.Unloaded += SceneChanged;
    }

    protected virtual void SceneChanged(string oldScene) => previousScene = oldScene;

    /// <summary>
    /// Returns whether the device is online. Always true if no web server is configured, because the game
    /// then needs no connection.
    /// </summary>
    public static bool HasInternetConnection() => !WebServer.IsKnown || Device.IsOnline;

    /// <summary>Opens a new message in the player's email program.</summary>
    public static void Email(string address, string subject, string body)
    {
        if (address.Any(char.IsControl))
        {
            Log.Warning("An email was not created, because its address has more than one line.");
            return;
        }
        var recipient = address.EscapeURL().Replace("%40", "@");
        Device.OpenUrl($"mailto:{recipient}?subject={subject.EscapeURL()}&body={body.EscapeURL()}");
    }
}
