using System.Collections;

namespace Verdanova.Game;

/// <summary>The opening: a world comes to life, and then the game's title appears in front of it.</summary>
public sealed class WaitTimePullLogin : Component, IKeyHandler
{
    /// <summary>The settings key for whether the player has seen the opening before.</summary>
    const string SeenKey = "OpeningSeen";

    /// <summary>The values of <see cref="checkLogin"/>.</summary>
    const string Playing = "none", Ended = "check", Leaving = "checked";

    public WorldSphere Earth = null!;
    public Light Light = null!;
    public Label logoA = null!;

    /// <summary>Whether the opening is playing, has ended, or is being left because the next scene is being loaded.</summary>
    public string checkLogin = Playing;

    /// <summary>
    /// How long it takes until the world has come to life, and how much of that time has passed, in milliseconds.
    /// </summary>
    public float allTime = 2500, pastTime;

    public bool titleMove;

    /// <summary>Whether a click or a key skips the opening. This is not possible the first time.</summary>
    bool canSkip;

    bool IKeyHandler.KeyPressed(Key key)
    {
        if (canSkip)
            Skip();
        return canSkip;
    }

    protected override void OnStart()
    {
        canSkip = Device.Settings.GetInt(SeenKey) > 0;
        Device.Settings.Set(SeenKey, 1);
    }

    protected override void OnFrame()
    {
        if (checkLogin == Ended)
        {
            checkLogin = Leaving;
            Scenes.Load("SplashScreen");
        }

        var isPressed = Input.WasPressed(MouseButton.Left) || !Input.Touches.IsEmpty;
        if (canSkip && isPressed)
            Skip();

        pastTime += Time.Step * 1000;
        var fraction = MathF.Min(1, pastTime / allTime);
        ShowWorld(fraction);
        if (fraction == 1 && !titleMove)
        {
            titleMove = true;
            StartCoroutine(ShowLogo());
        }
    }

    /// <summary>Shows the world as it comes to life, while the sunlight gets weaker.</summary>
    /// <param name="fraction">How far the world has come to life, from 0 to 1.</param>
    void ShowWorld(float fraction)
    {
        Earth.SetLevels(
            water: 0.613f * fraction - 0.38f,
            bio: 0.77f * fraction + 0.23f,
            spread: 0.58f * fraction + 0.42f,
            ice: 0.98f - 0.25f * fraction,
            lava: 0,
            clouds: 0.75f * fraction + 0.25f,
            oxygen: 0.15f * fraction + 0.05f);
        Light.Strength = 1 - 0.55f * fraction;
    }

    /// <summary>
    /// Fades in the stars. They are drawn in the background first, so that the opening doesn't have to wait for them.
    /// </summary>
    internal static IEnumerator ShowStars(StageSprite stars)
    {
        stars.Color = Color.Clear;
        yield return BackgroundTasks.FirstFrameShown;
        yield return BackgroundTasks.Run(Starfield.Prepare);
        while (stars.Color.A < 1)
        {
            stars.Color = Color.White.WithAlpha(stars.Color.A + 0.02f);
            yield return null;
        }
    }

    IEnumerator ShowLogo()
    {
        while (logoA.Color.A < 1)
        {
            logoA.Color = logoA.Color.WithAlpha(MathF.Min(1, logoA.Color.A + 0.01f));
            yield return null;
        }
        yield return Wait.Seconds(1);
        if (checkLogin == Playing)
            checkLogin = Ended;
    }

    void Skip()
    {
        if (checkLogin != Playing) return;

        checkLogin = Leaving;
        Scenes.LoadInBackground(nameof(AppDelegate)).MayStart = true;
    }
}

sealed class OpeningScene : GameScreen<WaitTimePullLogin>
{
    /// <summary>
    /// Does slow work while the window is opening: draws a rough globe, loads the texts, and reads an empty record. This makes
    /// the JSON reader learn the record's fields, which takes longer than reading them.
    /// </summary>
    public override void Prepare() => Parallel.Invoke(
        static () => GlobeTextures.Sketch(Ground.Of(MainMenu.World)),
        static () => Records.Read<QVData>("{}"u8),
        static () => QVLocalization.stringForKeyAndLanguage("Verdanova", "English"));

    public override void Build()
    {
        base.Build();
        new Node(nameof(PluginZephra)).Add<PluginZephra>();
        new Node("Camera").Add<Camera>().Size = 0.8f;

        var opening = Scenes.FindComponent<WaitTimePullLogin>()!;
        opening.Earth = AddWorld();
        opening.Light = AddSun();
        opening.logoA = AddLogo();
        opening.StartCoroutine(WaitTimePullLogin.ShowStars(Starfield.AddBackground()));
    }

    static WorldSphere AddWorld()
    {
        var world = new WorldSphere { isAwakening = true, RotationSpeed = 1 };
        new Node("Earth").Add(world);
        world.Create(new(MainMenu.World, GameId: null) { BiomassSpread = 0 }); // barren until the opening begins
        world.Resize(1.5f);
        world.planetSphere!.LocalAngles = new(0, 60, -18);
        return world;
    }

    /// <summary>Adds the sun to the sky. Returns its light.</summary>
    static Light AddSun()
    {
        var light = new Node("Light") { LocalAngles = new(24, 62, 0) }.Add<Light>();
        light.Color = new(1.4f, 1.37f, 1.33f); // bright, because the light is dimmed to less than half
        var sun = new Node("Sun") { LocalPosition = new(-0.66f, 0.44f, 40) };
        sun.Add<Flare>().Tint = new(1, 0.93f, 0.82f);
        return light;
    }

    /// <summary>Adds the game's title, which is still invisible.</summary>
    static Label AddLogo()
    {
        const float Height = 100;
        var canvas = Scenes.Find("Canvas")!;
        var logo = UIKit.addLabel(0, (canvas.height() - Height) / 2, canvas.width(), Height, canvas);
        MainMenu.StyleTitle(logo);
        logo.LetterSpacing = MainMenu.FinalSpacing;
        logo.Color = Color.White.WithAlpha(0);
        return logo;
    }
}
