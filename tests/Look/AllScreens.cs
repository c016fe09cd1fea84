using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Look;

/// <summary>The screens that the player can open in a world. Tests and benchmarks go through all of them.</summary>
public static class AllScreens
{
    /// <summary>Adds everything that the screens need to the current world and returns the names of the screens.</summary>
    public static string[] Prepare()
    {
        var world = QVGame.Current;
        foreach (var key in new[]
        {
            "ExamineCityViewController.site", "FromOrbitViewController.site", "NewFacilityViewController.city",
        })
            AppDelegate.segueObjectValues[key] = world.cities[0];
        AppDelegate.segueObjectValues["MinePlacementViewController.outpost"] = world.outposts[0];
        world.natives.AddVillage(world);
        foreach (var key in new[] { "VillageViewController.site", "NewNativeMissionViewController.site" })
            AppDelegate.segueObjectValues[key] = world.natives.villages[0];
        world.StartWorldkiller();
        return [.. Scenes.Names.Except([GameScenes.First, "SplashScreen", nameof(AppDelegate)])];
    }
}
