using System.Collections;
using System.Numerics;

namespace Verdanova.Game;

/// <summary>The first that the player sees: a world comes to life, and then the game's name over it.</summary>
public sealed class WaitTimePullLogin : Component
{
    /// <summary>What the surface has at first, and how much more at the end.</summary>
    static readonly Dictionary<string, (float Start, float Change)> levels = new()
    {
        ["Sea"] = (0.2f, 0.3f),
        ["Ice"] = (0.55f, -0.2f),
        ["Life"] = (0, 1),
        ["Cities"] = (0, 1),
        ["Air"] = (0.1f, 0.9f),
    };

    public Node Earth = null!;
    public Light Light = null!;
    public Label logoA = null!;

    /// <summary>"none", "check" when all has been seen, "checked" once the next scene is on its way.</summary>
    public string checkLogin = "none";

    /// <summary>How long the world takes, in milliseconds, and how long it has had.</summary>
    public float allTime = 2500, pastTime;

    public Engine.Material mat = null!;
    public bool titleMove;

    Engine.Material air = null!;

    protected override void OnStart()
    {
        mat = Earth.Get<Sphere>()!.Material!;
        air = Earth.Find("glow")!.Get<Sphere>()!.Material!;
    }

    protected override void OnFrame()
    {
        Earth.Turn(new Vector3(0, -Time.Step, 0));
        if (checkLogin == "check")
        {
            checkLogin = "checked";
            Scenes.Load("SplashScreen");
        }

        pastTime += Time.Step * 1000;
        var part = MathF.Min(1, pastTime / allTime);
        if (part == 1 && !titleMove)
        {
            titleMove = true;
            StartRoutine(ShowLogo());
        }
        foreach (var (name, (start, change)) in levels) mat.Set(name, start + change * part);
        air.Set("Air", mat.GetNumber("Air"));
        Light.Strength = 1 - 0.55f * part;
    }

    IEnumerator ShowLogo()
    {
        while (logoA.Color.A < 1)
        {
            logoA.Color = logoA.Color.WithAlpha(MathF.Min(1, logoA.Color.A + 0.01f));
            yield return null;
        }
        yield return Wait.Seconds(1);
        checkLogin = "check";
    }
}

sealed class OpeningScene : GameScreen<WaitTimePullLogin>
{
    Texture stars = null!;
    Engine.Material world = null!;

    // The main menu shows the same sky and the same world.
    public override void Prepare() => Parallel.Invoke(
        () => stars = Stars.Paint(1280, 720, MainMenuScene.Sky),
        () => world = Engine.Planet.Make(MainMenu.World, isChanging: true));

    public override void Build()
    {
        base.Build();
        new Node(nameof(PluginZephra)).Add<PluginZephra>();
        var opening = Scenes.First<WaitTimePullLogin>()!;
        new Node("Camera").Add<Camera>().Size = 0.8f;
        var sky = new Node("Stars") { LocalPosition = new(0, 0, 20), LocalScale = new Vector3(1.6f / 7.2f) };
        sky.Add<Picture>().Sprite = new(stars);

        opening.Earth = new Node("Earth") { LocalScale = new(1.1f), LocalAngles = new(0, 60, -18) };
        Engine.Planet.Add(opening.Earth, world);
        opening.Light = new Node("Light") { LocalAngles = new(20, 35, 0) }.Add<Light>();

        var canvas = Scenes.Find("Canvas")!;
        opening.logoA = UIKit.addLabel(0, canvas.height() / 2 - 50, canvas.width(), 100, canvas);
        MainMenu.FurnishTitle(opening.logoA);
        opening.logoA.LetterSpacing = MainMenu.FinalSpacing;
        opening.logoA.Color = Color.White.WithAlpha(0);
    }
}
