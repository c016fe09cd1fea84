namespace Verdanova.Game;

/// <summary>Where the application comes to life. There is nothing to see: the player goes on to the first screen at once.</summary>
sealed class AppDelegateScene : Scene
{
    public override void Build()
    {
        var app = new Node(nameof(AppDelegate)).Add<AppDelegate>();
        if (app != AppDelegate.Instance) return; // the scene was open before, and all of it is still there
        new Node(nameof(AppInfo)).Add<AppInfo>();
        new Node(nameof(DataStorage)).Add<DataStorage>();
        app.Node.Add<PromptRecord>();
        AppDelegate.audioSource = app.Node.Add<SoundPlayer>();
        AppDelegate.audioSource.Finished += AppDelegate.playNextSong;
    }
}
