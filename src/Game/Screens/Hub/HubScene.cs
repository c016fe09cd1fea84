using System.Numerics;

namespace Verdanova.Game;

/// <summary>
/// The 3D scene behind the controls of the main screen: the stars, the camera, the light, and the sun or planet in the world's
/// sky. Also contains the objects for the flight to a new world, which the hub removes if there is no flight.
/// </summary>
sealed class HubScene : GameScreen<GameViewController>
{
    /// <summary>
    /// The positions of the pivots for the sun and giant planets, relative to the globe. The sun revolves far behind it: it rises
    /// over the globe's edge, and sets when the light comes from the front. Giant planets stay beside the edge.
    /// </summary>
    public static readonly Vector3 SunPivot = new(0, 0.34f, 14), GiantPivot = new(-1.62f, 0.26f, 14);

    /// <summary>The positions of the sun and of giant planets, relative to their pivots.</summary>
    public static readonly Vector3 SunPlace = new(0, 0, 1.24f), GiantPlace = new(0, 0, 0.3f);

    /// <summary>
    /// The position of a companion, relative to its pivot: beside the globe's edge. It doesn't move, as it is on the axis around
    /// which the sky turns. Two bodies that always show each other the same side stand still in each other's sky.
    /// </summary>
    public static readonly Vector3 CompanionPlace = new(0, -0.24f, 0);

    /// <summary>
    /// The angles of the light when the hub opens. With a giant planet it is daylight, which falls on both; with a sun it is
    /// sunrise, and the light comes over the globe's edge.
    /// </summary>
    public static readonly Vector3 Daylight = new(0, 76, 0), Sunrise = new(0, 108, 0);

    public override void Prepare()
    {
        Starfield.Prepare();
        if (GameViewController.WillPlayOpening) Assets.Get<Engine.Material>(Starfield.SkyboxMaterial);
    }

    public override void Build()
    {
        base.Build();
        var hub = Scenes.FindComponent<GameViewController>()!;
        (hub.screenCanvas, hub.mainCanvas) = (UIKit.GetCanvas(), UIKit.GetCanvas("SafeArea"));

        hub.AddSpeedButton();
        new Node(nameof(Data)).Add<Data>();
        new Node(nameof(MonthlyCardTime)).Add<MonthlyCardTime>();
        new Node(nameof(ContinuousLogin)).Add<ContinuousLogin>();

        var eye = new Node("Main Camera").Add<Camera>();
        eye.Size = 0.8f;
        eye.Layers.UnionWith(["Default", "BlueMars"]);
        Starfield.AddBackground();
        AddFlight();
        hub.pointLight = new Node("Main light") { LocalAngles = Daylight }.Add<Light>().Node;
        AddSky(hub);
    }

    static void AddSky(GameViewController hub)
    {
        Scenes.Find("parentPlane")?.DestroyNow(); // the victory screen may have kept the old one
        hub.parentPlane = new Node("parentPlane") { LocalAngles = new(-13, 0, 0), LocalScale = new(1.3f) };
        hub.parentPlanet = new Node("parentPlanet", hub.parentPlane) { LocalPosition = GiantPlace, LocalAngles = new(0, 0, 14) };
        hub.parentPlanet.Add<Sphere>().Material = new Engine.Material("Giant");
        hub.saturnRings = Assets.Instantiate("saturnRings", hub.parentPlanet);
        hub.saturnRings.Active = false;
    }

    /// <summary>
    /// Adds a camera with perspective, a sun and waypoints for ships. A ship to a new world follows the waypoints past the camera
    /// and towards the globe. Ships that only fly past start at the "waypoints" object itself and go to the second point.
    /// </summary>
    static void AddFlight()
    {
        var eye = new Node("TransmissionCam").Add<Camera>();
        (eye.FieldOfView, eye.Order, eye.Background) = (53.13f, 1, null);
        eye.Layers.Add("Ship");
        var sun = new Node("FirstTimeSun") { Layer = "Ship", LocalPosition = new(16, 14, -60), LocalAngles = new(32, -34, 0) };
        sun.Add<Light>().Layers.Add("Ship");
        new Node("waypoints") { LocalPosition = new(8.5f, 0.6f, -1) }.Add<PathScript>()
            .SetPoints(new(-16, -2, 6), new(-13, -1.4f, 4), new(-1.6f, -0.6f, -4), new(31, 3, 80));
    }
}
