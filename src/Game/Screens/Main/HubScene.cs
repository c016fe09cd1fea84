namespace Verdanova.Game;

/// <summary>The hub's stage: a camera, a light, the stars behind everything; and the screen before them.</summary>
sealed class HubScene : GameScreen<GameViewController>
{
    public override void Prepare() => Assets.Get<Sprite>("Background Image");

    public override void Build()
    {
        base.Build();
        var hub = Scenes.First<GameViewController>()!;
        hub.screenCanvas = Scenes.Find("Canvas")!.Get<Canvas>();
        hub.mainCanvas = Scenes.Find("SafeArea")!.Get<Canvas>();

        hub.AddSpeedButton();

        new Node("Main Camera").Add<Camera>().Size = 0.8f;
        var stars = new Node("Background Image") { LocalPosition = new(0, 0, 50), LocalScale = new(0.2f) };
        stars.Add<Picture>().Sprite = Assets.Get<Sprite>(stars.Name);
        hub.pointLight = new Node("Main light") { LocalAngles = new(12, 42, 0) }.Add<Light>().Node;
    }
}
