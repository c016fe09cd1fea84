namespace Verdanova.Game;

/// <summary>The screens of a place, before the world that it is on: that stays where the hub has it, but at dusk.</summary>
sealed class CityScene<T> : GameScreen<T> where T : Component, new()
{
    public override void Prepare() => Assets.Get<Sprite>("Background Image");

    public override void Build()
    {
        base.Build();
        AddEye("Main Camera", order: 0, "Sky");
        var stars = new Node("Background Image") { Layer = "Sky", LocalPosition = new(0, 0, 50), LocalScale = new(0.2f) };
        stars.Add<Picture>().Sprite = Assets.Get<Sprite>(stars.Name);
        var eye = AddEye("World Camera", order: 1, "Default", "BlueMars");
        (eye.Background, eye.Still) = (null, 0.5f);
        new Node("Main light") { LocalAngles = HubScene.Daylight }.Add<Light>().Strength = 0.35f;
        new Node("World").Add<Dusk>();
    }

    static Camera AddEye(string name, int order, params string[] layers)
    {
        var eye = new Node(name).Add<Camera>();
        (eye.Size, eye.Order) = (0.8f, order);
        eye.Layers.UnionWith(layers);
        return eye;
    }

    /// <summary>Brings the globe back, which only the hub keeps by itself.</summary>
    sealed class Dusk : Component
    {
        protected override void OnStart()
        {
            var globe = AppDelegate.currentGame.planetNodeInScene();
            globe.Node.Active = globe.planetSphere!.Active = true;
            globe.RestorePlanetScale();
            globe.Move(1.5f, 0, 0);
            globe.RotationSpeed = 1;
        }
    }
}
