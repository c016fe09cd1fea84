namespace Verdanova.Game;

/// <summary>
/// The scene in which the player designs a species. The strand of genes rotates in front of dim stars, between two lists.
/// </summary>
sealed class OrganismCreationScene : GameScreen<OrganismCreationViewController>
{
    public override void Prepare() => Starfield.Prepare();

    public override void Build()
    {
        base.Build();
        var skyCamera = new Node("Sky Camera").Add<Camera>();
        skyCamera.Size = 0.8f;
        skyCamera.CacheScale = 0.5f;
        skyCamera.Layers.Add("Sky");
        Starfield.AddBackground("Sky", isDim: true);
        var camera = new Node("Main Camera").Add<Camera>();
        camera.Order = 1;
        camera.Background = null;
        camera.Layers.Add("Default");
        new Node("Main light") { LocalAngles = new(30, 30, 0) }.Add<Light>();
    }
}
