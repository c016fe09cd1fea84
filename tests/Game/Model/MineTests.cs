using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Tests;

public class MineTests : GameTest
{
    static QVOutpost AddOutpost(string name = "Ridge")
    {
        var outpost = new QVOutpost { siteID = GraphicExtensions.RandomStringOfLength(32), name = name, x = 0.3, y = 0.4 };
        AppDelegate.currentGame.outposts.Add(outpost);
        return outpost;
    }

    static QVMine AddMine(QVOutpost outpost, QVMineResource resource = QVMineResource.Carbon, int level = 1,
        double quantity = 1e6, double scarcity = 1)
    {
        outpost.modules.Add(new()
        {
            outpostID = outpost.siteID,
            resourceID = resource,
            level = level,
            resourceQuantity = quantity,
            Richness = scarcity,
        });
        return outpost.modules[^1];
    }

    [Fact]
    public void A_mine_extracts_ore_and_sells_it()
    {
        var world = World();
        var mine = AddMine(AddOutpost(), scarcity: 0.5);
        var moneyBefore = world.money;
        world.outposts[0].incrementWithCount(3);
        Assert.Equal(1000000 - 15, mine.resourceQuantity);
        Assert.Equal(3 * 5 * 0.04 / 30, world.money - moneyBefore, 1e-6);
        Assert.Equal(30 * 5 * 0.04 / 30, world.outposts[0].outpostRevenue(), 1e-6);
    }

    [Theory]
    // The price per kilogram depends on the resource, the boost, and the difficulty.
    [InlineData(QVMineResource.Carbon, QVGameDifficulty.Normal, 0, 0.04 / 30)]
    [InlineData(QVMineResource.Rhodium, QVGameDifficulty.Expert, 0, 0.75 / 30)]
    [InlineData(QVMineResource.Silver, QVGameDifficulty.Beginner, 0, 0.66 / 30)]
    [InlineData(QVMineResource.Iron, QVGameDifficulty.Normal, 1, 0.16 / 30)]
    [InlineData(QVMineResource.Count, QVGameDifficulty.Normal, 0, 0)]
    public void The_price_depends_on_resource_boost_and_difficulty(QVMineResource resource, QVGameDifficulty difficulty,
        int boost, double price)
    {
        var world = World();
        world.difficulty = difficulty;
        world.mineBoostSecondsRemaining = boost;
        Assert.Equal(price, QVMine.priceForResource(resource), 1e-8);
    }

    [Fact]
    public void The_yield_is_cached_for_half_a_minute_or_until_an_upgrade()
    {
        var world = World();
        var mine = AddMine(AddOutpost());
        var yieldBefore = mine.harvestReturnWithCount(1);
        world.politics = 1;
        world.values = 0.5;
        Clock.Advance(TimeSpan.FromSeconds(30));
        Assert.Equal(yieldBefore, mine.harvestReturnWithCount(1));

        Clock.Advance(TimeSpan.FromSeconds(1));
        Assert.Equal(yieldBefore * 1.5 * 0.75, mine.harvestReturnWithCount(1), 1e-9);
        mine.upgrade();
        Assert.Equal(yieldBefore * 1.5 * 1.5 * 0.75, mine.harvestReturnWithCount(1), 1e-9);
    }

    [Theory]
    [InlineData(3, 0, true)]
    [InlineData(2.7, 0, true)] // rounded up in single precision
    [InlineData(10.5, 0.5, true)]
    [InlineData(11.4, 1.4, false)]
    public void An_empty_mine_is_depleted_and_announced_once(double quantity, double quantityLeft, bool isDepleted)
    {
        var world = World();
        var mine = AddMine(AddOutpost(), quantity: quantity);
        mine.incrementWithCount(1);
        Assert.Equal((quantityLeft, isDepleted), (Math.Round(mine.resourceQuantity, 5), mine.isDepleted));
        Assert.False(mine.resourceQuantity < 0);

        mine.incrementWithCount(1); // empties a mine that had a little left, and doesn't announce it twice
        Assert.Equal("The Alpha mine at Ridge has been depleted, and will no longer continue to generate revenue.",
            Assert.Single(world.notificationHistory).ValueForKey("message"));
        Assert.Equal(0, world.totalMines(QVMineResource.Count));
        Assert.Null(world.randomMine());
    }

    [Fact]
    public void The_name_of_a_depleted_mine_is_translated()
    {
        QVLocalization.currentLanguage = "Russian";
        var world = World();
        AddMine(AddOutpost(), quantity: 3).incrementWithCount(1);
        Assert.Contains("Альфа", Assert.Single(world.notificationHistory).ValueForKey("message"));
    }

    [Theory]
    [InlineData(1, "2d 7h 33m")]
    [InlineData(2, "1d 13h 2m")]
    [InlineData(5, "18h 31m")]
    public void The_time_left_depends_on_the_level(int level, string time)
    {
        World();
        var mine = AddMine(AddOutpost(), quantity: 700_000, scarcity: 0.7);
        Assert.Equal(time, mine.FormatTimeLeft(level));
        mine.isDepleted = true;
        Assert.Equal("0s", mine.FormatTimeLeft(level));
    }

    [Fact]
    public void Mines_are_named_by_their_position_in_the_outpost()
    {
        World();
        var outpost = AddOutpost();
        for (var i = 0; i < 49; i++)
            AddMine(outpost);
        int[] places = [0, 23, 24, 47, 48];
        Assert.Equal(["Alpha", "Omega", "Alpha Alpha", "Alpha Omega", "Beta Alpha"],
            places.Select(i => outpost.modules[i].name()));
        Assert.Equal("Ridge Gamma", outpost.modules[2].fullName());

        var second = outpost.modules[1];
        outpost.modules.RemoveAt(0);
        Assert.Equal("Alpha", second.name());
    }

    [Fact]
    public void Prices_depend_on_level_and_resource()
    {
        World();
        var outpost = AddOutpost();
        Assert.Equal(50, outpost.newModulePrice());
        var silver = AddMine(outpost, QVMineResource.Silver, 2);
        AddMine(outpost);
        Assert.Equal((150, 507, 30), (outpost.newModulePrice(), outpost.demolishPrice(), outpost.mapLightCount()));
        Assert.Equal((20 * 3, 6), (silver.upgradePrice(), silver.demolishPrice()));
        Assert.Equal(150, new QVMine { level = 4, resourceID = QVMineResource.Rhodium }.upgradePrice());
    }

    [Fact]
    public void A_deleted_resource_map_is_generated_again_with_the_same_content()
    {
        World();
        var outpost = AddOutpost();
        var carbon = outpost.distributionMapForResource(0).GetGrayValues();

        File.Delete(TextureFiles.Folder + QVOutpost.ResourceMapFilename(0, outpost.siteID));
        SeededRandom.Shared.Seed(5);
        Assert.Equal(carbon, outpost.distributionMapForResource(0).GetGrayValues());
        Assert.NotEqual(carbon, AddOutpost().distributionMapForResource(0).GetGrayValues());
        // Rhodium is much rarer than carbon.
        Assert.InRange(outpost.distributionMapForResource(4).GetGrayValues().Average(level => level), 0,
            carbon.Average(level => level) / 4);
    }

    /// <summary>Tests that an ID from another device can't make the game store an outpost's map outside of its folder.</summary>
    [Fact]
    public void Resource_maps_are_never_stored_outside_of_their_folder()
    {
        World();
        var outpost = AddOutpost();
        outpost.siteID = "../../Ridge";
        outpost.distributionMapForResource(0);
        Assert.Single(Directory.GetFiles(TextureFiles.Folder, "ResourceDist_*Ridge_0_*"));
    }
}
