using System.Numerics;

namespace Verdanova.Game;

/// <summary>
/// The 3D scene behind the controls of the main screen: the stars, the camera, the light, and the sun or planet in the world's
/// sky. Also contains the objects for the flight to a new world, which the hub removes when there is no flight.
/// </summary>
sealed class HubScene : GameScreen<GameViewController>
{
    // The names used to find objects in the scene.
    public const string MainCamera = "Main Camera", Background = "Background Image";
    public const string FlightCamera = "TransmissionCam", FlightSun = "FirstTimeSun", Waypoints = "waypoints";

    /// <summary>The size of the main camera's view. A smaller size makes the globe look larger.</summary>
    public const float CameraSize = 0.8f;

    /// <summary>
    /// The pivot positions of the sun and of giant planets, relative to the globe. The sun revolves around a point far behind the
    /// globe: it rises over the globe's edge and sets when the light comes from the front. Giant planets stay next to the edge.
    /// </summary>
    public static readonly Vector3 SunPivot = new(0, 0.34f, 14), GiantPivot = new(-1.62f, 0.26f, 14);

    /// <summary>The positions of the sun and of giant planets, relative to their pivots.</summary>
    public static readonly Vector3 SunPosition = new(0, 0, 1.24f), GiantPosition = new(0, 0, 0.3f);

    /// <summary>
    /// The position of a companion relative to its pivot, next to the edge of the globe. The world is tidally locked to its
    /// companion, which therefore stays fixed in the sky, on the axis that the sky rotates around.
    /// </summary>
    public static readonly Vector3 CompanionPosition = new(0, -0.24f, 0);

    /// <summary>
    /// The angles of the light when the hub opens. With a giant planet in the sky, it's daytime, and the light falls on the globe
    /// and the planet. With a sun in the sky, it's sunrise, and the light comes over the edge of the globe.
    /// </summary>
    public static readonly Vector3 Daylight = new(0, 76, 0), Sunrise = new(0, 108, 0);

    public override void Prepare()
    {
        Starfield.Prepare();
        if (GameViewController.WillPlayOpening)
            Assets.Get<Engine.Material>(Starfield.SkyboxMaterial); // loads the skybox into the cache
    }

    public override void Build()
    {
        base.Build();
        var hub = Scenes.FindComponent<GameViewController>()!;
        hub.screenCanvas = UIKit.GetCanvas()!;
        hub.mainCanvas = UIKit.GetCanvas("SafeArea")!;
        hub.AddSpeedButton();
        new Node(nameof(Data)).Add<Data>();
        new Node(nameof(MonthlyCardTime)).Add<MonthlyCardTime>();
        new Node(nameof(ContinuousLogin)).Add<ContinuousLogin>();

        AddMainCamera();
        Starfield.AddBackground();
        AddFlight();
        hub.mainLight = new Node("Main light") { LocalAngles = Daylight }.Add<Light>().Node;
        AddSky(hub);
    }

    static void AddMainCamera()
    {
        var camera = new Node(MainCamera).Add<Camera>();
        camera.Size = CameraSize;
        camera.Layers.UnionWith(["Default", "BlueMars"]);
    }

    /// <summary>Adds the body in the world's sky, initially a giant planet, and the pivot that it moves around.</summary>
    static void AddSky(GameViewController hub)
    {
        Scenes.Find("parentPlane")?.DestroyNow(); // may have been kept for the victory screen
        hub.skyPivot = new Node("parentPlane") { LocalAngles = new(-13, 0, 0), LocalScale = new(1.3f) };
        hub.skyBody = new Node("parentPlanet", hub.skyPivot)
        {
            LocalPosition = GiantPosition,
            LocalAngles = new(0, 0, 14),
        };
        hub.skyBody.Add<Sphere>().Material = new Engine.Material("Giant");
        hub.saturnRings = Assets.Instantiate("saturnRings", hub.skyBody);
        hub.saturnRings.Active = false;
    }

    /// <summary>
    /// Adds a perspective camera, a sun, and waypoints for ships. A ship bound for a new world follows the waypoints past the
    /// camera and toward the globe. Other ships bound for the globe fly from the "waypoints" node itself to the second waypoint.
    /// </summary>
    static void AddFlight()
    {
        const string ShipLayer = "Ship";
        var camera = new Node(FlightCamera).Add<Camera>();
        camera.FieldOfView = 53.13f;
        camera.Order = 1;
        camera.Background = null;
        camera.Layers.Add(ShipLayer);

        var sun = new Node(FlightSun) { Layer = ShipLayer, LocalPosition = new(16, 14, -60), LocalAngles = new(32, -34, 0) };
        sun.Add<Light>().Layers.Add(ShipLayer);

        var waypoints = new Node(Waypoints) { LocalPosition = new(8.5f, 0.6f, -1) }.Add<PathScript>();
        waypoints.SetPoints(new(-16, -2, 6), new(-13, -1.4f, 4), new(-1.6f, -0.6f, -4), new(31, 3, 80));
    }
}
