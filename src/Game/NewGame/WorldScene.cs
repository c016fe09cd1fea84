namespace Verdanova.Game;

/// <summary>The scene of the screens that derive from <see cref="WorldScreen"/>: stars, and sunlight from the left.</summary>
sealed class WorldScene<T> : GameScreen<T> where T : Component, new()
{
    public override void Prepare() => Starfield.Prepare();

    public override void Build()
    {
        new Node("Main Camera").Add<Camera>().Size = 0.8f;
        Starfield.AddBackground(isDim: true);
        new Node("Main light") { LocalAngles = new(14, 42, 0) }.Add<Light>();
        base.Build();
        // The texts have to fit beside the globe. So their size depends neither on the player's interface size nor on the width
        // of the screen.
        Scenes.Find("Canvas")!.Get<Canvas>()!.Resolution = 405 * Screen.Width / Screen.StageHeight;
        AppDelegate.setSafeArea(Scenes.Find("SafeArea")!);
    }
}
