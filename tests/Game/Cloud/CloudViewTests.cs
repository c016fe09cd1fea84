using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Tests;

/// <summary>While the player looks at a place, the game brings in a copy of its world that has been played on elsewhere.</summary>
public sealed class CloudViewTests : CloudTest
{
    public CloudViewTests()
    {
        AppDelegate.SaveDefaultValues();
        QVArchiver.Save(true, QVConstants.QVHasGivenGDPRConsentUDKey);
        KnowAllHints();
    }

    [Fact]
    public void What_the_player_pays_for_is_in_the_world_in_play()
    {
        var zip = Elsewhere(() => Played(100));
        var world = Played(1);
        QVArchiver.LoadAll().op = 1000;
        Open(nameof(GameViewController));
        AppDelegate.segueObjectValues["ExamineCityViewController.site"] = world.cities[0];
        Open(nameof(ExamineCityViewController));
        Merge(zip);
        Assert.NotSame(world, AppDelegate.currentGame);
        (Scenes.First<ExamineCityViewController>()?.site as QVCity)?.facilities[0].hurryConstruction();
        Restart();
        var isBuilt = QVArchiver.LoadGame("a")!.game.cities[0].facilities[0].type != QVFacilityType.Empty;
        Assert.Equal(isBuilt, QVArchiver.LoadAll().op < 1000);
    }

    static QVGame Played(long increments)
    {
        var world = Save("a", increments, money: 1e6);
        var city = new QVCity(null, 0.5, 0.5, 0.9) { name = "Here", population = 1000 };
        var site = new QVFacility(city);
        city.facilities.Add(site);
        world.cities.Add(city);
        site.beginConstructionOfType(QVFacilityType.HeatIncrease1HeatingCluster);
        world.firstTimeInGame = false;
        world.saveGame(false);
        return world;
    }

    void Open(string scene)
    {
        Scenes.Load(scene);
        Step(3);
    }

    void Merge(byte[] zip)
    {
        Put(zip);
        CloudMerger.CacheLocalSaveGameIncrements();
        Cloud.StartRoutine(Cloud.ResyncSaveDataWithCloud());
        Until(() => !Cloud.gameSyncRunning);
        Step(3);
    }
}
