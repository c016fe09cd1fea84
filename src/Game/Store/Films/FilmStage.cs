using System.Numerics;

namespace Verdanova.Game;

/// <summary>The 3D scene of a film. It is drawn in front of everything else on the stage.</summary>
sealed class FilmStage : Component
{
    const string Layer = "Film";

    static readonly Vector3 shipFrom = new(-7.5f, -0.6f, -4), shipBy = new(2.5f, 0.4f, -1), shipTo = new(10.5f, 1.8f, 34);

    Film film = null!;
    WorldSphere world = null!;
    Node sun = null!, flare = null!;
    Node? ship, speaker;

    /// <summary>Whether the globe is fully drawn. Until then, it is only a rough version.</summary>
    public bool IsFinished => world.IsFinished;

    public static FilmStage Create(Film film)
    {
        var stage = new Node(nameof(FilmStage)).Add<FilmStage>();
        stage.film = film;
        stage.AddSky();
        stage.AddWorld();
        if (film.Ship)
            stage.ship = Flight.Launch(stage.Node, order: 11);
        if (film.Speaker is { } speaker)
            stage.AddSpeaker(speaker);
        stage.Show(0);
        return stage;
    }

    /// <summary>Shows the film at a certain point.</summary>
    /// <param name="fraction">The part of the film that has been played, from 0 to 1.</param>
    public void Show(float fraction)
    {
        var from = film.From;
        var to = film.To;
        var x = float.Lerp(from.X, to.X, fraction);
        var y = float.Lerp(from.Y, to.Y, fraction);
        world.Resize(float.Lerp(from.Size, to.Size, fraction));
        world.Move(x, y, 0);

        var angle = float.Lerp(film.Sun.From, film.Sun.To, fraction);
        sun.LocalAngles = new(14, angle, 0);
        flare.Position = new(x - MathF.Sin(angle * MathF.PI / 180) * 1.7f, y + 0.38f, 14);
        flare.Active = angle > 90;

        if (film.Awakes)
            Awaken(Curve.SmoothStep(Math.Clamp(fraction * 1.25f - 0.1f, 0, 1)));
        if (ship != null)
            Fly(ship, fraction);
        if (speaker != null)
            speaker.Position = speaker.Position with { X = 0.78f - 0.05f * fraction };
    }

    void AddSky()
    {
        var camera = new Node("Eye", Node).Add<Camera>();
        camera.Size = 0.8f;
        camera.Order = 10;
        camera.Layers.Add(Layer);
        Starfield.AddBackground(Layer).Node.SetParent(Node);
        sun = new Node("Light", Node);
        sun.Add<Light>().Layers.Add(Layer);
        flare = new Node("Sun", Node) { Layer = Layer };
        flare.Add<Flare>().Tint = new(1, 0.93f, 0.82f);
        if (film.Giant != null)
            AddGiant(film.Giant);
    }

    void AddGiant(string name)
    {
        var giant = new Node(name, Node)
        {
            Layer = Layer,
            LocalPosition = new(-0.55f, 0.3f, 9),
            LocalAngles = new(0, 0, 14),
            LocalScale = new(0.42f),
        };
        var clouds = Assets.Get<Texture>($"Planet_Background_{name}");
        giant.Add<Sphere>().Material = new Engine.Material("Giant") { Texture = clouds };
        if (name != "Saturn") return;

        giant.LocalAngles = new(-12, 0, 14);
        var rings = Assets.Instantiate("saturnRings", giant);
        rings.Get<Rings>()!.Light = sun;
        rings.SetLayerRecursively(Layer);
    }

    void AddWorld()
    {
        world = new Node("World", Node).Add<WorldSphere>();
        world.isAwakening = film.Awakes;
        world.shouldUpdatePlanet = false;
        world.flatPlanetEnabled = false;
        world.PopulateWithDefaultValues(film.World);
        world.RotationSpeed = film.Awakes ? 6 : 3;
        world.planetSphere!.SetParent(Node);
        world.planetSphere.SetLayerRecursively(Layer);
    }

    void AddSpeaker(QVGovernorType type)
    {
        speaker = new Node("Speaker", Node) { Layer = Layer, LocalPosition = new(0, -0.04f, -2), LocalScale = new(0.76f) };
        speaker.Add<StageSprite>().Sprite = Assets.Get<Sprite>($"Governor_{(int)type}");
    }

    void Awaken(float fraction)
    {
        world.SetLevels(water: 0.2 * fraction, bio: fraction, spread: 1, ice: 1 - 0.2 * fraction, lava: 0, clouds: fraction,
            oxygen: 0.2 * fraction);
    }

    /// <summary>Moves the ship past the viewer and then toward the world.</summary>
    static void Fly(Node ship, float fraction)
    {
        // The path is a quadratic Bezier curve.
        var a = Vector3.Lerp(shipFrom, shipBy, fraction);
        var b = Vector3.Lerp(shipBy, shipTo, fraction);
        ship.Position = Vector3.Lerp(a, b, fraction);
        ship.Rotation = Flight.GetLookRotation(b - a);
    }
}
