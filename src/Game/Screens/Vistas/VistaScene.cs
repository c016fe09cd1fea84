namespace Verdanova.Game;

/// <summary>A screen that shows the view from the ground, with the same sky as in the hub.</summary>
sealed class VistaScene<T> : GameScreen<T> where T : Component, new()
{
    /// <summary>The maximum height of the painted view, in pixels. A larger one would take too long to paint.</summary>
    const int MaxHeight = 1080;

    readonly Scenery scenery;
    readonly int height = Math.Min((int)Screen.StageHeight, MaxHeight);

    VistaPicture picture = null!;

    public VistaScene(int town) : this(Scenery.Of(QVGame.Current, town)) { }

    public VistaScene(Scenery scenery) => this.scenery = QVGame.Current.WithCurrentSky(scenery);

    public override void Prepare() => picture = VistaPainter.Paint(scenery, height);

    public override void Build()
    {
        base.Build();
        var camera = new Node("Main Camera").Add<Camera>();
        var halfFieldOfView = MathF.Atan(0.5f / VistaPainter.FocalLength); // in radians
        camera.FieldOfView = halfFieldOfView * 360 / MathF.PI;

        // The sun is behind the ships, so the side that the player sees would be dark. This light imitates the light that the
        // ground reflects onto them.
        new Node("Main light") { Rotation = Flight.GetLookRotation(new(0.5f, -0.5f, 0.6f)) }.Add<Light>()
            .Color = new(0.9f, 0.86f, 0.8f);

        new Node("Vista").Add<Vista>().Show(picture);
        if (scenery.Snow > 0)
            new Node("Snow").Add<WaterLavaAdnIce.Snow>();
        if (scenery.Lava > 0)
            new Node("Embers").Add<Embers>();
        else
            new Node("Mast lamp").Add<MastLamp>();
    }
}
