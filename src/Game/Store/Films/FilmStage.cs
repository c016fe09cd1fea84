using System.Numerics;

namespace Verdanova.Game;

/// <summary>The 3D scene of a film. It is drawn in front of everything else on the stage.</summary>
sealed class FilmStage : Component
{
    const string Layer = "Film";

    /// <summary>
    /// The points that define the ship's path: its start behind the viewer, a point that the path bends toward, and its end near
    /// the world.
    /// </summary>
    static readonly Vector3 shipStart = new(-7.5f, -0.6f, -4), shipBend = new(2.5f, 0.4f, -1), shipEnd = new(10.5f, 1.8f, 34);

    Film film = null!;
    WorldSphere world = null!;
    Node light = null!, sun = null!;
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
        var x = float.Lerp(film.From.X, film.To.X, fraction);
        var y = float.Lerp(film.From.Y, film.To.Y, fraction);
        world.Resize(float.Lerp(film.From.Size, film.To.Size, fraction));
        world.Move(x, y, 0);
        PlaceSun(x, y, angle: float.Lerp(film.Sun.From, film.Sun.To, fraction));

        if (film.Awakes)
            Awaken(fraction);
        if (ship != null)
            Fly(ship, fraction);
        if (speaker != null)
            speaker.Position = speaker.Position with { X = 0.78f - 0.05f * fraction }; // drifts slowly to the left
    }

    /// <summary>
    /// Turns the sunlight, and places the sun to the left of the world accordingly. The sun is only visible while it is farther
    /// away than the world.
    /// </summary>
    /// <param name="angle">
    /// The direction of the sun, in degrees: 0 is behind the viewer, 90 on the left, and 180 behind the world.
    /// </param>
    void PlaceSun(float worldX, float worldY, float angle)
    {
        const float Elevation = 14, LargestDistance = 1.7f, DistanceAboveWorld = 0.38f, Depth = 14;
        light.LocalAngles = new(Elevation, angle, 0);

        var distanceFromWorld = MathF.Sin(angle * MathF.PI / 180) * LargestDistance;
        sun.Position = new(worldX - distanceFromWorld, worldY + DistanceAboveWorld, Depth);
        sun.Active = angle > 90;
    }

    void AddSky()
    {
        var camera = new Node("Eye", Node).Add<Camera>();
        camera.Size = 0.8f;
        camera.Order = 10;
        camera.Layers.Add(Layer);
        Starfield.AddBackground(Layer).Node.SetParent(Node);
        light = new Node("Light", Node);
        light.Add<Light>().Layers.Add(Layer);
        sun = new Node("Sun", Node) { Layer = Layer };
        sun.Add<Flare>().Tint = new(1, 0.93f, 0.82f);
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
        rings.Get<Rings>()!.Light = light;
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

    /// <summary>
    /// Brings the world to life. This starts shortly after the beginning of the film, and is complete shortly before its end.
    /// </summary>
    /// <param name="filmFraction">The part of the film that has been played, from 0 to 1.</param>
    void Awaken(float filmFraction)
    {
        var progress = Curve.SmoothStep(Math.Clamp(filmFraction * 1.25f - 0.1f, 0, 1));
        world.SetLevels(
            water: 0.2 * progress,
            bio: progress,
            spread: 1,
            ice: 1 - 0.2 * progress,
            lava: 0,
            clouds: progress,
            oxygen: 0.2 * progress);
    }

    /// <summary>Moves the ship past the viewer and then toward the world.</summary>
    static void Fly(Node ship, float fraction)
    {
        // The path is a quadratic Bezier curve. The line between these two points is its tangent at the ship's position.
        var tangentStart = Vector3.Lerp(shipStart, shipBend, fraction);
        var tangentEnd = Vector3.Lerp(shipBend, shipEnd, fraction);
        ship.Position = Vector3.Lerp(tangentStart, tangentEnd, fraction);
        ship.Rotation = Flight.GetLookRotation(tangentEnd - tangentStart);
    }
}
