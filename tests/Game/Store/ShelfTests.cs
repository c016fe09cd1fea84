using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Tests;

/// <summary>Tests products that each player can take only once, or once per period.</summary>
public sealed class ShelfTests : HubTest
{
    const string Maker = "com.corvane.verdanova.";

    public ShelfTests()
    {
        var world = World();
        world.hasStarted = true;
        world.tutorialStep = TutorialStep.Infinity;
        QVArchiver.LoadAll().firstInstalled = FileTime.FromDate(Time.Now);
        QVArchiver.LoadAll().governorRoster.RefreshRotatingDeals();
    }

    /// <summary>Everything that the player owns and that another pack would change.</summary>
    static (int, double, int, int) Owned =>
        (QVArchiver.LoadAll().op, QVGame.Current.money, QVArchiver.LoadInt(QVConstants.QVFastForwardTokens),
        QVArchiver.LoadAll().governorRoster.roster.Sum(static governor => governor.shards));

    static string ButtonOf(StorePage page, string product) =>
        StorePageViewController.ContentArrayForIndex((int)page).Single(offer => offer.ValueForKey("productID") == product)
        .ValueForKey("button")!;

    [Theory]
    [InlineData(StorePage.OrvexPoints, Maker + "orvexpoint.10", 0)]
    [InlineData(StorePage.FastForward, "pack.fastforward.20", 0)]
    [InlineData(StorePage.Featured, Maker + "pack.starter.4", 0)]
    [InlineData(StorePage.Featured, Maker + "pack.conspiracy.7", 0)]
    [InlineData(StorePage.Featured, Maker + "dailyop.14", 1)]
    [InlineData(StorePage.Discount, Maker + "pack.dailybenefits", 1)]
    [InlineData(StorePage.Discount, Maker + "pack.threeyuan.1", 1)]
    [InlineData(StorePage.Governors, "", 7)]
    public void What_has_been_taken_is_there_again_only_in_its_next_time(StorePage page, string product, int days)
    {
        if (product == "")
            product = QVArchiver.LoadAll().governorRoster.USDDealSku();
        var before = Owned;
        Assert.Equal("FREE", ButtonOf(page, product));
        Goods.DeliverIfAvailable(product);
        var owned = Owned;
        Assert.NotEqual(before, owned);
        for (var day = 0; day < Math.Max(days, 1); day++)
        {
            Assert.Equal("Received", ButtonOf(page, product));
            Goods.DeliverIfAvailable(product); // as if tapped on an outdated card
            Assert.Equal(owned, Owned);
            QVArchiver.FinishWriting();
            QVArchiver.MarkDataCacheDirty(); // as if the game had been restarted
            Clock.Advance(TimeSpan.FromDays(1));
        }
        if (page == StorePage.Governors)
            product = StorePageViewController.ContentArrayForIndex((int)page)[^1].ValueForKey("productID")!;
        Assert.Equal(days > 0 ? "FREE" : "Received", ButtonOf(page, product));
    }

    [Fact]
    public void One_pack_is_not_another_whose_id_begins_like_it()
    {
        Goods.DeliverIfAvailable(Maker + "orvexpoint.10");
        Assert.Equal(["FREE", "FREE", "Received", "FREE", "FREE", "FREE"],
            StorePageViewController.ContentArrayForIndex((int)StorePage.OrvexPoints)
            .Select(static offer => offer.ValueForKey("button")));
    }

    [Fact]
    public void A_card_stays_and_its_button_is_off()
    {
        AppDelegate.showStore(StorePage.Discount);
        Step(1);
        TapText("FREE");
        CloseNotices();
        Step(1);
        var buttons =
            Scenes.FindComponent<StorePageViewController>()!.contentView.collectionView.Node.GetAllInChildren<RKButton>();
        Assert.Equal([true, true, true, false], buttons.Select(static button => button.isEnabled));
    }

    [Fact]
    public void The_news_of_the_daily_points_offers_what_the_store_has()
    {
        var daily = QVArchiver.DailyRewards();
        daily.ShowDailyRewardPopup(20, 0);
        var offer = Notice.Open.Single();
        offer.Choose(offer.No!);
        Assert.Equal("Received", ButtonOf(StorePage.Featured, Maker + "dailyop.14"));
        var owned = Owned;
        daily.ShowDailyRewardPopup(20, 6);
        Assert.Equal(("Received", false), (Notice.Open[^1].No!.Title, Notice.Open[^1].No!.IsPossible));
        offer.No!.OnChosen!(); // as if tapped in an older popup
        Assert.Equal(owned, Owned);
    }

    /// <summary>
    /// The credits are saved with the world, and the purchase in the installation's record. If the game is killed, either both
    /// are saved or neither.
    /// </summary>
    [Fact]
    public void Whoever_closes_the_game_at_once_has_the_pack_or_can_still_take_it()
    {
        var world = QVGame.Current;
        var pack = Maker + "pack.dailybenefits";
        world.money = 0;
        world.saveGame(false);
        CutPower(() => Goods.DeliverIfAvailable(pack),
            () => Assert.Equal(Goods.IsAvailable(pack) ? 0 : 1000, QVArchiver.LoadGame(world.gameID)!.game.money));
    }

    /// <summary>Merging the record of a device that was offline adds its purchases, and keeps those made here.</summary>
    [Fact]
    public void What_was_taken_on_another_device_has_been_received_here()
    {
        var here = QVArchiver.LoadAll();
        var there = new QVData();
        there.Add(QVConstants.QVPurchaseHistoryUDKey, [Maker + "orvexpoint.5"]);
        there.Add("QVStoreTimedPurchases", [$"{Maker}pack.dailybenefits {Epoch.CurrentDateString()}"]);
        Goods.DeliverIfAvailable(Maker + "pack.oneyuan.1");
        RecordMerger.Merge(here, there);
        Assert.Equal([false, false, false, true],
            ((string[])["orvexpoint.5", "pack.dailybenefits", "pack.oneyuan.1", "pack.sixyuan.1"])
            .Select(static product => Goods.IsAvailable(Maker + product)));
    }
}
