using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Look;

public static partial class Situations
{
    /// <summary>Shows a flat map of a living world and a section of that map.</summary>
    public static void PlanetMap(HeadlessHost host)
    {
        var area = AddSafeArea();
        var world = AppDelegate.currentGame = CreatePopulatedMars();
        world.PrepareSharedGlobe();
        CityLightsRenderer.Refresh();
        WaitForCityLights();
        var all = UIKit.addImage(20, 20, 560, 280, area);
        var part = UIKit.addImage(590, 20, 120, 120, area);
        WorldSphere.CreateMap("Mars", 0.8, 1, world.oceanTotalRatio(), 0.85, 0, 0, 0, 0, "", [], all, []);
        WorldSphere.CreateMiniMap("Mars", "", [], part, 0.8, 1, 0.35, 0.85, 0, 0, 0, 0, new(600, 400, 250, 250));
    }

    /// <summary>Shows the map of a world that has been played for months, with all its places.</summary>
    public static void Map(HeadlessHost host)
    {
        OpenHub(host, CreatePopulatedMars());
        WaitForNightLights();
        Scenes.FindComponent<GameViewController>()!.mapPopup();
        host.Step(1);
    }

    /// <summary>Shows the map without the markers, so that the lights are visible.</summary>
    public static void MapNight(HeadlessHost host)
    {
        Map(host);
        foreach (var button in Scenes.FindComponent<QVPopup>()!.titleBar.Children.Where(static view => view.Name == "IconButton"))
            host.Tap(HeadlessHost.CenterOf(button));
        host.Step(1);
    }
}
