namespace Verdanova.Game;

/// <summary>Where the application comes to life. The player sees stars, and at the very first start the question for consent.</summary>
sealed class AppDelegateScene : GameScreen<AppDelegate>
{
    public override void Prepare() => Starfield.Prepare();

    public override void Build()
    {
        base.Build();
        Starfield.Fill(Scenes.Find("Canvas")!);
        if (AppDelegate.audioSource.Exists()) return; // the scene was open before, and all of it is still there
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
