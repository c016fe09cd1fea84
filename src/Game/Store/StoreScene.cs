namespace Verdanova.Game;

/// <summary>The scene of the store, with stars in the background.</summary>
sealed class StoreScene : GameScreen<StorePageViewController>
{
    public override void Prepare() => Starfield.Prepare();

    public override void Build()
    {
        new Node("Main Camera").Add<Camera>().Size = 0.8f;
        Starfield.AddBackground(isDim: true);
        base.Build();
    }
}
