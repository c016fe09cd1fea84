namespace Verdanova.Game;

/// <summary>The stage of the screens on the way to a world: the stars, and a sun at the left.</summary>
sealed class WorldScene<T> : GameScreen<T> where T : Component, new()
{
    public override void Prepare() => Starfield.Prepare();

    public override void Build()
    {
        new Node("Main Camera").Add<Camera>().Size = 0.8f;
        Starfield.AddBackground(isDim: true);
        new Node("Main light") { LocalAngles = new(14, 42, 0) }.Add<Light>();
        base.Build();
        // Texts and globe are one picture: it is the same however large the player has the interface of his games, and however
        // wide the screen is.
        Scenes.Find("Canvas")!.Get<Canvas>()!.Resolution = 405 * Screen.Width / Screen.StageHeight;
        AppDelegate.setSafeArea(Scenes.Find("SafeArea")!);
    }
}
