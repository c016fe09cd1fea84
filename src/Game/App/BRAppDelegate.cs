namespace Verdanova.Game;

/// <summary>What the application object hands from one screen to the next, and the little that it asks of the device for them.</summary>
public abstract class BRAppDelegate : Component
{
    /// <summary>
    /// Arguments for screens, under the scene's name, a point and the parameter's: "ExamineCityViewController.site". They stay:
    /// a screen that is opened without new ones finds the last ones.
    /// </summary>
    public static Dictionary<string, object?> segueObjectValues { get; } = [];

    /// <summary>The scene that was left last.</summary>
    public static string previousScene { get; private set; } = "";

    protected override void OnCreate()
    {
        Node.SurvivesSceneChanges = true;
        Scenes.Unloaded += SceneChanged;
    }

    protected virtual void SceneChanged(string oldScene) => previousScene = oldScene;

    /// <summary>Where no server is known, this machine answers for it.</summary>
    public static bool HasInternetConnection() => !WebServer.IsKnown || Device.IsOnline;

    /// <summary>Begins a letter in the player's own program.</summary>
    public static void Email(string address, string subject, string body)
    {
        if (address.Any(char.IsControl)) Log.Warning("A letter was not begun: its address has more than one line.");
        else Device.OpenUrl($"mailto:{address.EscapeURL().Replace("%40", "@")}?subject={subject.EscapeURL()}&body={body.EscapeURL()}");
    }
}
