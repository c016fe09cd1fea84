namespace Verdanova.World;

/// <summary>
/// What the maker's online services know this build by. All of it comes from the settings; as they are at first there is no
/// server to talk to.
/// </summary>
public sealed partial class AppInfo : Component
{
    static AppInfo? _instance;

    /// <summary>None in a scene that was opened without the application.</summary>
    public static AppInfo? Instance => _instance.Exists() ? _instance : null;

    /// <summary>The game's page there: "" when there is none.</summary>
    public static string StorePage => Device.Settings.GetString("Store page");
    public string androidURL => StorePage;

    protected override void OnCreate()
    {
        _instance = this;
        Node.SurvivesSceneChanges = true;
    }
}
