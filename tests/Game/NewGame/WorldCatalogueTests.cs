using Verdanova.Game;

namespace Verdanova.Tests;

public class WorldCatalogueTests : GameTest
{
    public WorldCatalogueTests() => SetPurchasedWorlds("Mars", "Mercury", "Moon");

    [Fact]
    public void Unpurchased_worlds_and_bundles_are_listed()
    {
        Assert.Equal(Enum.GetValues<QVWorldBundle>().SkipLast(1), AppDelegate.UnpurchasedBundles());
        SetPurchasedWorlds([.. AppDelegate.planetsInBundleAtIndex(QVWorldBundle.Terrestrial), "Triton"]);
        Assert.Equal((QVWorldBundle.Jupiter, 7), (AppDelegate.UnpurchasedBundles()[0], AppDelegate.UnpurchasedBundles().Count));
        var worlds = AppDelegate.UnpurchasedWorlds();
        Assert.Equal(("Io", "Boreas", 45 - 6 - 14), (worlds[0], worlds[^1], worlds.Count));
    }

    [Theory]
    [InlineData("SignalTower", "Random", true)]
    [InlineData("SignalTower", "Boreas", false)]
    public void The_catalogue_is_complete_without_the_generator(string extra, string missing, bool hasAll)
    {
        SetPurchasedWorlds([.. QVConstants.allPlanets.Where(world => world != missing), extra]);
        Assert.Equal(hasAll, AppDelegate.hasBoughtAllPlanets());
    }

    [Fact]
    public void Free_worlds_are_added_after_a_moment()
    {
        VNRemoteResources.Instance.IAP["free_planets"] = "Venus, Mars";
        AppDelegate.StartChildCoroutine(AppDelegate.CheckForFreeSwrvePlanets());
        Step(1.9);
        Assert.False(AppDelegate.HasPurchasedPlanet("Venus"));
        Step(0.2);
        Assert.Equal(["Mars", "Mercury", "Moon", "Venus"], QVArchiver.LoadList("QVAvailablePlanets"));
        Assert.Contains("Venus", Assert.Single(Notice.Open).Text); // only the first new world is announced
    }

    [Fact]
    public void Each_world_has_a_description_and_some_are_unlocked_by_a_victory()
    {
        Assert.All(StartingWorlds.All, world => Assert.NotEqual("", WorldGuide.Describe(world.Name)));
        Assert.Equal(("Mars", "Venus", null),
            (WorldGuide.UnlockedBy("Venus"), WorldGuide.UnlocksWorld("Mars"), WorldGuide.UnlocksWorld("Earth")));
    }

    [Fact]
    public void Descriptions_of_worlds_mention_natives()
    {
        Assert.All(StartingWorlds.All, static world =>
        {
            var game = World(world.Name);
            game.SetupPlanetSpecifics();
            Assert.Equal(game.natives.villages.Count > 0, WorldGuide.HasNatives(world.Name));
        });

        QVArchiver.Save(new QVGeneratedWorld { planetName = "Themis", natives = new() { originalVillageCount = 3 } }, "Themis");
        QVArchiver.Save(new QVGeneratedWorld { planetName = "Vulcan" }, "Vulcan");
        Assert.Equal(("Native Civilization Detected", ""), (WorldGuide.Describe("Themis"), WorldGuide.Describe("Vulcan")));
    }

    static void SetPurchasedWorlds(params List<string> worlds) => QVArchiver.Save(worlds, "QVAvailablePlanets");
}
