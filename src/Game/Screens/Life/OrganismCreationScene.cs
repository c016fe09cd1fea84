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
        AddSky();
        AddStrandCamera();
        new Node("Main light") { LocalAngles = new(30, 30, 0) }.Add<Light>();
    }

    /// <summary>Adds the stars, with a camera of their own.</summary>
    static void AddSky()
    {
        const string SkyLayer = "Sky";
        var camera = new Node("Sky Camera").Add<Camera>();
        camera.Size = 0.8f;
        camera.CacheScale = 0.5f;
        camera.Layers.Add(SkyLayer);
        Starfield.AddBackground(SkyLayer, isDim: true);
    }

    /// <summary>Adds the camera for the strand, which is drawn in front of the stars.</summary>
    static void AddStrandCamera()
    {
        var camera = new Node("Main Camera").Add<Camera>();
        camera.Order = 1;
        camera.Background = null;
        camera.Layers.Add("Default");
    }
}
