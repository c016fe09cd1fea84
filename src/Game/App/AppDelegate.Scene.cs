namespace Verdanova.Game;

/// <summary>
/// The scene in which the application starts. It shows only stars and, at the very first start, the terms to agree to.
/// </summary>
sealed class AppDelegateScene : GameScreen<AppDelegate>
{
    public override void Prepare() => Starfield.Prepare();

    public override void Build()
    {
        base.Build();
        Starfield.Fill(Scenes.Find("Canvas")!);
        if (AppDelegate.audioSource.Exists()) return; // the scene was opened again, and everything below still exists

        new Node(nameof(PluginZephra)).Add<PluginZephra>();
        new Node(nameof(AppInfo)).Add<AppInfo>();
        new Node(nameof(DataStorage)).Add<DataStorage>();
        var app = AppDelegate.Instance.Node;
        app.Add<PromptRecord>();
        app.Add<SpecialAdvertisement>();
        AppDelegate.audioSource = app.Add<SoundPlayer>();
        AppDelegate.audioSource.Finished += AppDelegate.playNextSong;
    }
}
