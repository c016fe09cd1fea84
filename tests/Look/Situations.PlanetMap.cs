using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Look;

public static partial class Situations
{
    /// <summary>A living world as a flat map, and a part of it.</summary>
    public static void PlanetMap(HeadlessHost host)
    {
        var area = SafeArea();
        var world = AppDelegate.currentGame = PeopledMars();
        world.planetNodeInScene();
        CityLightsRenderer.Refresh();
        WaitForLights();
        var (all, part) = (UIKit.addImage(20, 20, 560, 280, area), UIKit.addImage(590, 20, 120, 120, area));
        WorldSphere.CreateMap("Mars", 0.8, 1, world.oceanTotalRatio(), 0.85, 0, 0, 0, 0, "", [], all, []);
        WorldSphere.CreateMiniMap("Mars", "", [], part, 0.8, 1, 0.35, 0.85, 0, 0, 0, 0, new(600, 400, 250, 250));
    }

    /// <summary>A late world with all its places.</summary>
    public static void Map(HeadlessHost host)
    {
        OpenHub(host, PeopledMars());
        WaitForNight();
        Scenes.FindComponent<GameViewController>()!.mapPopup();
        host.Step(1);
    }

    /// <summary>Without the signs one sees the lights.</summary>
    public static void MapNight(HeadlessHost host)
    {
        Map(host);
        foreach (var button in Scenes.FindComponent<QVPopup>()!.titleBar.Children.Where(static view => view.Name == "IconButton"))
            host.Tap(HeadlessHost.CenterOf(button));
        host.Step(1);
    }
}
