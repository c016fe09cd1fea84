namespace Verdanova.World;

/// <summary>
/// Information about this build for the developer's online services. All of it comes from the settings, which don't name any
/// server by default.
/// </summary>
public sealed partial class AppInfo : Component
{
    static AppInfo? _instance;

    /// <summary>The instance of the running application. Null in a scene that was opened without the application.</summary>
    public static AppInfo? Instance => _instance.Exists() ? _instance : null;

    /// <summary>The address of the game's page in the store. Empty if there is no such page.</summary>
    public static string StorePage => Device.Settings.GetString("Store page");
    public string androidURL => StorePage;

    protected override void OnCreate()
    {
        _instance = this;
        Node.SurvivesSceneChanges = true;
    }
}
