using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Look;

// The lights of settled worlds at night.
public static partial class Situations
{
    /// <summary>Shows the lights of cities of all sizes and of the roads between them.</summary>
    public static void Night(HeadlessHost host) => ShowNight(host, CreatePopulatedMars(), 1.6f);

    /// <summary>Shows the lights of the largest city from a low orbit.</summary>
    public static void NightZoomed(HeadlessHost host)
    {
        var world = CreatePopulatedMars();
        ShowNight(host, world, 0.35f);
        var city = world.cities.MaxBy(static city => city.population)!;
        var planet = Scenes.FindComponent<GameViewController>()!.worldSphere!.planetSphere!;
        planet.LocalAngles = new(0, (float)city.x * 360 - 90, 0);
        planet.Rotate(new System.Numerics.Vector3((float)(0.5 - city.y) * -180, 0, 0), aboutWorldAxes: true);
    }

    /// <summary>Shows the lights of three towns on a barren world.</summary>
    public static void NightEarly(HeadlessHost host)
    {
        var world = CreateFirstWorld();
        (double X, double Y, double People)[] towns = [(0.2, 0.45, 90_000), (0.26, 0.55, 4_000), (0.13, 0.38, 300)];
        foreach (var (x, y, people) in towns)
            world.cities.Add(new() { siteID = $"{x}", name = "Town", x = x, y = y, population = people });
        ShowNight(host, world, 1.6f);
    }

    /// <summary>Shows the hub after the sun has set on the visible side of the globe.</summary>
    public static void HubNight(HeadlessHost host)
    {
        OpenHub(host, CreatePopulatedMars());
        TurnToNight(host);
    }

    /// <param name="size">The size of the camera's view. A smaller view shows the globe larger.</param>
    static void ShowNight(HeadlessHost host, QVGame world, float size)
    {
        OpenHub(host, world);
        host.Tap(HeadlessHost.CenterOf(Scenes.FindComponent<GameViewController>()!.headerRightButtonObject!));
        host.Step(4);
        Camera.Main!.Size = size;
        TurnToNight(host);
    }

    static void TurnToNight(HeadlessHost host)
    {
        var hub = Scenes.FindComponent<GameViewController>()!;
        hub.pointLight!.WorldAngles = new(0, -110, 0);
        host.Step(); // moves the sun to where the light comes from
        hub.shouldRotateSun = false;
        hub.worldSphere!.RotationSpeed = 0;
        hub.worldSphere.planetSphere!.LocalAngles = new(0, 30, 0);
        WaitForNightLights();
        host.Step(0.1);
    }

    /// <summary>Waits until the lights of all cities and roads have been drawn.</summary>
    static void WaitForNightLights()
    {
        WaitForCityLights();
        HeadlessHost.StepUntil(static () => AppDelegate.currentWorldSphere!.surfaceMaterial.GetTexture("_Highways") != null
            || !QVGame.Current.cities.Exists(static city => city.tradeRoutes.Count > 0));
    }
}
