using System.Numerics;

namespace Verdanova.Game;

/// <summary>
/// The hub's stage: the stars behind everything, the eye, the light, and the star or giant in the world's sky. What only the
/// flight to a new world needs is there, too, until the hub sends it away. The screen is before all that.
/// </summary>
sealed class HubScene : GameScreen<GameViewController>
{
    /// <summary>
    /// Seen from the world. A sun goes around far behind it: it rises over the world's edge while that turns to the light, and
    /// sets when the light comes from the front. Giants stay beside the edge.
    /// </summary>
    public static readonly Vector3 SunPivot = new(0, 0.34f, 14), GiantPivot = new(-1.62f, 0.26f, 14);

    /// <summary>Seen from their pivots.</summary>
    public static readonly Vector3 SunPlace = new(0, 0, 1.24f), GiantPlace = new(0, 0, 0.3f);

    /// <summary>
    /// On the axis around which the sky turns: two bodies that always show each other the same side hang still in each other's sky,
    /// here beside the edge of the world that is shown.
    /// </summary>
    public static readonly Vector3 CompanionPlace = new(0, -0.24f, 0);

    /// <summary>The light when the hub opens: beside a giant it falls on both, with a sun it comes over the world's edge.</summary>
    public static readonly Vector3 Daylight = new(0, 76, 0), Sunrise = new(0, 108, 0);

    public override void Prepare()
    {
        Starfield.Prepare();
        if (GameViewController.WillPlayOpening) Assets.Get<Engine.Material>(Starfield.AllAround);
    }

    public override void Build()
    {
        base.Build();
        var hub = Scenes.First<GameViewController>()!;
        (hub.screenCanvas, hub.mainCanvas) = (UIKit.GetCanvas(), UIKit.GetCanvas("SafeArea"));

        hub.AddSpeedButton();
        new Node(nameof(Data)).Add<Data>();
        new Node(nameof(MonthlyCardTime)).Add<MonthlyCardTime>();
        new Node(nameof(ContinuousLogin)).Add<ContinuousLogin>();

        var eye = new Node("Main Camera").Add<Camera>();
        eye.Size = 0.8f;
        eye.Layers.UnionWith(["Default", "BlueMars"]);
        Starfield.Hang();
        AddFlight();
        hub.pointLight = new Node("Main light") { LocalAngles = Daylight }.Add<Light>().Node;
        AddSky(hub);
    }

    static void AddSky(GameViewController hub)
    {
        Scenes.Find("parentPlane")?.DestroyNow(); // a victory takes it along to its own screen
        hub.parentPlane = new Node("parentPlane") { LocalAngles = new(-13, 0, 0), LocalScale = new(1.3f) };
        hub.parentPlanet = new Node("parentPlanet", hub.parentPlane) { LocalPosition = GiantPlace, LocalAngles = new(0, 0, 14) };
        hub.parentPlanet.Add<Sphere>().Material = new Engine.Material("Giant");
        hub.saturnRings = Assets.Copy("saturnRings", hub.parentPlanet);
        hub.saturnRings.Active = false;
    }

    /// <summary>
    /// An eye with perspective for the ship to a new world, its sun, and its way: past the eye and towards the world. The way of
    /// ships that only pass begins at the object itself and leads to the second point.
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
