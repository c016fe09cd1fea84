using System.Collections;

namespace Verdanova.Game;

/// <summary>The opening: a world comes to life, and then the game's title appears in front of it.</summary>
public sealed class WaitTimePullLogin : Component, IKeyHandler
{
    const string Seen = "OpeningSeen";

    public WorldSphere Earth = null!;
    public Light Light = null!;
    public Label logoA = null!;

    /// <summary>
    /// The state of the opening: "none" while it is playing, "check" when it has ended, and "checked" when the
    /// next scene is being loaded.
    /// </summary>
    public string checkLogin = "none";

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
        canSkip = Device.Settings.GetInt(Seen) > 0;
        Device.Settings.Set(Seen, 1);
    }

    protected override void OnFrame()
    {
        if (checkLogin == "check")
        {
            checkLogin = "checked";
            Scenes.Load("SplashScreen");
        }
        if (canSkip && (Input.WasPressed(MouseButton.Left) || !Input.Touches.IsEmpty))
            Skip();

        pastTime += Time.Step * 1000;
        var fraction = MathF.Min(1, pastTime / allTime);
        if (fraction == 1 && !titleMove)
        {
            titleMove = true;
            StartCoroutine(ShowLogo());
        }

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
        if (checkLogin == "none")
            checkLogin = "check";
    }

    void Skip()
    {
        if (checkLogin != "none") return;

        checkLogin = "checked";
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
        var opening = Scenes.FindComponent<WaitTimePullLogin>()!;
        new Node("Camera").Add<Camera>().Size = 0.8f;

        opening.Earth = new() { isAwakening = true, RotationSpeed = 1 };
        new Node("Earth").Add(opening.Earth);
        opening.Earth.Populate(MainMenu.World, 0, 0, 0, 0, 0, 0, 0, 0, [], [], false, false, null);
        opening.Earth.Resize(1.5f);
        opening.Earth.planetSphere!.LocalAngles = new(0, 60, -18);
        opening.Light = new Node("Light") { LocalAngles = new(24, 62, 0) }.Add<Light>();
        opening.Light.Color = new(1.4f, 1.37f, 1.33f); // bright, because the light is dimmed to less than half
        new Node("Sun") { LocalPosition = new(-0.66f, 0.44f, 40) }.Add<Flare>().Tint = new(1, 0.93f, 0.82f);

        var canvas = Scenes.Find("Canvas")!;
        opening.logoA = UIKit.addLabel(0, canvas.height() / 2 - 50, canvas.width(), 100, canvas);
        MainMenu.StyleTitle(opening.logoA);
        opening.logoA.LetterSpacing = MainMenu.FinalSpacing;
        opening.logoA.Color = Color.White.WithAlpha(0);
        opening.StartCoroutine(WaitTimePullLogin.ShowStars(Starfield.AddBackground()));
    }
}
