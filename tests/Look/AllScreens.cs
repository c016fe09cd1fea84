using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Look;

/// <summary>All screens that a player comes to in a world, for whoever goes through them.</summary>
public static class AllScreens
{
    /// <summary>Gives the world in play what they show, and says which they are.</summary>
    public static string[] Prepare()
    {
        var world = QVGame.Current;
        foreach (var place in new[] { "ExamineCityViewController.site", "FromOrbitViewController.site", "NewFacilityViewController.city" })
            AppDelegate.segueObjectValues[place] = world.cities[0];
        AppDelegate.segueObjectValues["MinePlacementViewController.outpost"] = world.outposts[0];
        world.natives.AddVillage(world);
        foreach (var place in new[] { "VillageViewController.site", "NewNativeMissionViewController.site" })
            AppDelegate.segueObjectValues[place] = world.natives.villages[0];
        world.StartWorldkiller();
        return [.. Scenes.Names.Except([GameScenes.First, "SplashScreen", nameof(AppDelegate)])];
    }
}
