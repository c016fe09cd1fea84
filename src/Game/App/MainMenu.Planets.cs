using System.Numerics;

namespace Verdanova.Game;

// The same world twice, before and after: dead at the left, living at the right.
public sealed partial class MainMenu
{
    internal const int World = 7;

    readonly List<Light> lights = [];

    void AddPlanets()
    {
        var isFlat = QVArchiver.LoadBool(QVConstants.QVFlatEarthEnabled);
        AddPlanet("Barren", isFlat ? 0 : -0.05f, 90, new() { ["Sea"] = 0, ["Ice"] = 0.3f, ["Life"] = 0, ["Cities"] = 0, ["Air"] = 0.12f });
        AddPlanet("Terraformed", isFlat ? 0.01f : 0.05f, -90, new() { ["Sea"] = 0.5f, ["Ice"] = 0.35f, ["Life"] = 1, ["Cities"] = 1, ["Air"] = 1 });
    }

    void AddPlanet(string name, float x, float yaw, Dictionary<string, float> levels)
    {
        var material = Engine.Planet.Make(World);
        foreach (var (level, value) in levels) material.Set(level, value);
        var planet = new Node(name, Node) { Layer = name, LocalScale = new(1.5f), LocalAngles = new(0, 0, -18) };
        planet.Position = new(x, 0, 0);
        Engine.Planet.Add(planet, material);
        var glow = planet.Find("glow")!;
        glow.Layer = name;
        glow.Get<Sphere>()!.Material!.Set("Air", levels["Air"]);
        planet.Add<Rotation>();
        var light = new Node($"{name} Light", Node) { LocalAngles = new(15, yaw, 0) }.Add<Light>();
        light.Layers.Add(name);
        lights.Add(light);
    }

    /// <summary>The worlds step back while there is something to read before them.</summary>
    void DimPlanets()
    {
        var strength = HasListOpen ? 0.25f : 1;
        foreach (var light in lights) light.Strength += (strength - light.Strength) * 8 * Time.Step;
    }

    sealed class Rotation : Component
    {
        const float Speed = 3;

        protected override void OnFrame() => Node.Turn(new Vector3(0, -Speed * Time.Step, 0));
    }
}

/// <summary>With an eye for each world, which sees it where there is room for it, and the stars behind both.</summary>
sealed class MainMenuScene : GameScreen<MainMenu>
{
    internal const int Sky = 11;

    Texture stars = null!;

    public override void Prepare() => Parallel.Invoke(() => stars = Stars.Paint(1280, 720, Sky), () => Engine.Planet.Make(MainMenu.World));

    public override void Build()
    {
        AddEye("Sky", 0, 0).Background = Color.Black;
        var sky = new Node("Stars") { Layer = "Sky", LocalScale = new Vector3(1.6f / 7.2f) };
        sky.Add<Picture>().Sprite = new(stars);
        AddEye("Barren", 1, 0.55f);
        AddEye("Terraformed", 2, -0.55f);
        base.Build();
    }

    static Camera AddEye(string layer, int order, float x)
    {
        var eye = new Node($"{layer} Camera") { LocalPosition = new(x, 0, -10) }.Add<Camera>();
        (eye.Size, eye.Order, eye.Background) = (0.8f, order, null);
        eye.Layers.Add(layer);
        return eye;
    }
}
