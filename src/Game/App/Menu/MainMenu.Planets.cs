namespace Verdanova.Game;

// Shows the same world twice: barren on the left, and terraformed on the right.
public sealed partial class MainMenu
{
    internal const string World = "Mars";

    readonly List<Light> lights = [];

    void AddPlanets()
    {
        var isFlat = QVArchiver.LoadBool(QVConstants.QVFlatEarthEnabled);
        var barrenState = new GlobeState(World, GameId: null) { Ice = 1 };
        var livingState = new GlobeState(World, GameId: null) { Biomass = 1, Water = 0.2, Ice = 0.8, Clouds = 1, Oxygen = 0.2 };
        AddPlanet("Barren", x: isFlat ? 0 : -0.05f, sunFrom: 90, barrenState);
        var living = AddPlanet("Terraformed", x: isFlat ? 0.01f : 0.05f, sunFrom: -90, livingState);
        living.surfaceMaterial.Set("_RimPower", 10);
        living.surfaceMaterial.Set("_AtmosFalloff", 16);
        living.outerGlowMaterial.Set("_GlowIntensity", 1.25f);
    }

    /// <param name="layer">The name of the layer, which has a sun of its own.</param>
    /// <param name="sunFrom">The direction of the sunlight in degrees.</param>
    WorldSphere AddPlanet(string layer, float x, float sunFrom, GlobeState state)
    {
        var planet = Node.Add<WorldSphere>();
        planet.Create(state);
        planet.planetSphere!.Position = new(x, 0, 0);
        planet.Resize(1.5f);
        planet.RotationSpeed = 3;
        planet.planetSphere.Layer = layer;
        planet.outerGlow!.Layer = layer;

        var light = new Node($"{layer} Light", Node) { LocalAngles = new(15, sunFrom, 0) }.Add<Light>();
        light.Layers.Add(layer);
        lights.Add(light);
        return planet;
    }

    /// <summary>Dims the worlds while the archives or the links are open in front of them.</summary>
    void DimPlanets()
    {
        var strength = HasListOpen ? 0.25f : 1;
        foreach (var light in lights)
            light.Strength += (strength - light.Strength) * 8 * Time.Step;
    }
}

/// <summary>
/// The scene of the main menu. Each world has a camera of its own, which shows it on its side of the screen. Another camera
/// shows the stars behind them.
/// </summary>
sealed class MainMenuScene : GameScreen<MainMenu>
{
    public override void Prepare() => Starfield.Prepare();

    public override void Build()
    {
        AddCamera("Sky", 0, 0).Background = Color.Black;
        Starfield.AddBackground("Sky");
        AddCamera("Barren", 1, 0.55f);
        AddCamera("Terraformed", 2, -0.55f);
        base.Build();
    }

    static Camera AddCamera(string layer, int order, float x)
    {
        var camera = new Node($"{layer} Camera") { LocalPosition = new(x, 0, -10) }.Add<Camera>();
        camera.Size = 0.8f;
        camera.Order = order;
        camera.Background = null;
        camera.Layers.Add(layer);
        return camera;
    }
}
