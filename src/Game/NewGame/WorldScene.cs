namespace Verdanova.Game;

/// <summary>The stage of the screens on the way to a world: the stars, and a sun at the left.</summary>
sealed class WorldScene<T> : GameScreen<T> where T : Component, new()
{
    public override void Prepare() => Assets.Get<Sprite>("Background Image");

    public override void Build()
    {
        new Node("Main Camera").Add<Camera>().Size = 0.8f;
        var stars = new Node("Background Image") { LocalPosition = new(0, 0, 50), LocalScale = new(0.2f) };
        stars.Add<Picture>().Sprite = Assets.Get<Sprite>(stars.Name);
        new Node("Main light") { LocalAngles = new(14, 42, 0) }.Add<Light>();
        base.Build();
        // Texts and globe are one picture: it is the same however large the player has the interface of his games.
        Scenes.Find("Canvas")!.Get<Canvas>()!.Resolution = 720;
        AppDelegate.setSafeArea(Scenes.Find("SafeArea")!);
    }
}
