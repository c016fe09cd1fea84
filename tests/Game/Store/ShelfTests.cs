using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Tests;

/// <summary>Tests products that each player can take only once, or once per period.</summary>
public sealed class ShelfTests : HubTest
{
    const string Prefix = "com.corvane.verdanova.";

    public ShelfTests()
    {
        var world = World();
        world.hasStarted = true;
        world.tutorialStep = TutorialStep.Infinity;
        QVArchiver.LoadAll().firstInstalled = FileTime.FromDate(Time.Now);
        QVArchiver.LoadAll().governorRoster.RefreshRotatingDeals();
    }

    /// <summary>Everything that the player owns and that another pack would change.</summary>
    static (int, double, int, int) Balance =>
        (QVArchiver.LoadAll().op, QVGame.Current.money, QVArchiver.LoadInt(QVConstants.QVFastForwardTokens),
            QVArchiver.LoadAll().governorRoster.roster.Sum(static governor => governor.shards));

    static string GetButtonText(StorePage page, string product) =>
        StorePageViewController.ContentArrayForIndex((int)page).Single(offer => offer.ValueForKey("productID") == product)
        .ValueForKey("button")!;

    [Theory]
    [InlineData(StorePage.OrvexPoints, Prefix + "orvexpoint.10", 0)]
    [InlineData(StorePage.FastForward, "pack.fastforward.20", 0)]
    [InlineData(StorePage.Featured, Prefix + "pack.starter.4", 0)]
    [InlineData(StorePage.Featured, Prefix + "pack.conspiracy.7", 0)]
    [InlineData(StorePage.Featured, Prefix + "dailyop.14", 1)]
    [InlineData(StorePage.Discount, Prefix + "pack.dailybenefits", 1)]
    [InlineData(StorePage.Discount, Prefix + "pack.threeyuan.1", 1)]
    [InlineData(StorePage.Governors, "", 7)]
    public void A_product_can_be_taken_once_per_period(StorePage page, string product, int days)
    {
        if (product == "")
            product = QVArchiver.LoadAll().governorRoster.USDDealSku();
        var balanceBefore = Balance;
        Assert.Equal("FREE", GetButtonText(page, product));

        Goods.DeliverIfAvailable(product);
        var balanceAfter = Balance;
        Assert.NotEqual(balanceBefore, balanceAfter);

        for (var day = 0; day < Math.Max(days, 1); day++)
        {
            Assert.Equal("Received", GetButtonText(page, product));
            Goods.DeliverIfAvailable(product); // as if tapped on an outdated card
            Assert.Equal(balanceAfter, Balance);
            QVArchiver.FinishWriting();
            QVArchiver.MarkDataCacheDirty(); // as if the game had been restarted
            Clock.Advance(TimeSpan.FromDays(1));
        }
        if (page == StorePage.Governors)
            product = StorePageViewController.ContentArrayForIndex((int)page)[^1].ValueForKey("productID")!;
        Assert.Equal(days > 0 ? "FREE" : "Received", GetButtonText(page, product));
    }

    [Fact]
    public void Products_with_similar_IDs_are_distinguished()
    {
        Goods.DeliverIfAvailable(Prefix + "orvexpoint.10");
        Assert.Equal(["FREE", "FREE", "Received", "FREE", "FREE", "FREE"],
            StorePageViewController.ContentArrayForIndex((int)StorePage.OrvexPoints)
            .Select(static offer => offer.ValueForKey("button")));
    }

    [Fact]
    public void The_button_of_a_received_product_is_disabled_until_the_next_day()
    {
        AppDelegate.showStore(StorePage.Discount);
        Step(1);
        TapText("FREE");
        CloseNotices();
        Step(1);
        Assert.Equal([true, true, true, false], GetButtonStates());

        Clock.Advance(TimeSpan.FromDays(1)); // the store stays open while the machine is asleep
        Step(3);
        Assert.Equal([true, true, true, true], GetButtonStates());

        static IEnumerable<bool> GetButtonStates() =>
            Scenes.FindComponent<StorePageViewController>()!.contentView.collectionView.Node.GetAllInChildren<RKButton>()
            .Select(static button => button.isEnabled);
    }

    [Fact]
    public void The_notice_about_daily_points_offers_them_if_available()
    {
        var daily = QVArchiver.DailyRewards();
        daily.ShowDailyRewardPopup(20, 0);
        var offer = Notice.Open.Single();
        offer.Choose(offer.No!);
        Assert.Equal("Received", GetButtonText(StorePage.Featured, Prefix + "dailyop.14"));

        var balanceBefore = Balance;
        daily.ShowDailyRewardPopup(20, 6);
        Assert.Equal(("Received", false), (Notice.Open[^1].No!.Title, Notice.Open[^1].No!.IsPossible));

        offer.No!.OnChosen!(); // as if tapped in an older popup
        Assert.Equal(balanceBefore, Balance);
    }

    /// <summary>
    /// The credits are saved with the world, and the purchase in the installation's record. If the game is killed, either both
    /// are saved or neither.
    /// </summary>
    [Fact]
    public void A_free_pack_and_its_record_are_saved_together()
    {
        var world = QVGame.Current;
        var pack = Prefix + "pack.dailybenefits";
        world.money = 0;
        world.SaveChange();
        CutPower(() => Goods.DeliverIfAvailable(pack),
            () => Assert.Equal(Goods.IsAvailable(pack) ? 0 : 1000, QVArchiver.LoadGame(world.gameID)!.game.money));
    }

    /// <summary>Merging the record of a device that was offline adds its purchases, and keeps those made here.</summary>
    [Fact]
    public void Products_taken_on_another_device_are_no_longer_available()
    {
        var localData = QVArchiver.LoadAll();
        var otherData = new QVData();
        otherData.Add(QVConstants.QVPurchaseHistoryUDKey, [Prefix + "orvexpoint.5"]);
        otherData.Add("QVStoreTimedPurchases", [$"{Prefix}pack.dailybenefits {Epoch.CurrentDateString()}"]);
        Goods.DeliverIfAvailable(Prefix + "pack.oneyuan.1");
        RecordMerger.Merge(localData, otherData);
        Assert.Equal([false, false, false, true],
            ((string[])["orvexpoint.5", "pack.dailybenefits", "pack.oneyuan.1", "pack.sixyuan.1"])
            .Select(static product => Goods.IsAvailable(Prefix + product)));
    }
}
