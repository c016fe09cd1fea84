using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Tests;

public sealed class StoreTests : HubTest
{
    readonly QVGame world;

    public StoreTests()
    {
        world = World();
        world.hasStarted = true;
        world.tutorialStep = TutorialStep.Infinity;
    }

    static StorePageViewController Store => Scenes.FindComponent<StorePageViewController>()!;

    static int Points
    {
        get => QVArchiver.LoadAll().op;
        set => QVArchiver.LoadAll().op = value;
    }

    void Open(StorePage page)
    {
        AppDelegate.showStore(page);
        Step(1);
    }

    static List<QVDictionary> GetOffers(StorePage page) => StorePageViewController.ContentArrayForIndex((int)page);

    static string[] GetValues(StorePage page, string key) => [.. GetOffers(page).Select(offer => offer.ValueForKey(key) ?? "")];

    [Fact]
    public void Bundles_show_their_discount()
    {
        var bundles = GetOffers(StorePage.PlayableWorlds).Where(offer => offer.ValueForKey("productID")!.Contains("undle."))
            .Select(offer => (offer.ValueForKey("productID")!["com.corvane.verdanova.".Length..], offer.ValueForKey("badge")));
        Assert.Equal(
        [
            ("Bundle.VenusEarth", "50% Off!"), ("Bundle.Jupiter", "25% Off!"), ("Bundle.Saturn", "20% Off!"),
            ("Bundle.Uranus", "20% Off!"), ("Bundle.Dwarf", "17% Off!"), ("Bundle.Trappist", "14% Off!"),
            ("bundle.historicalearths", "14% Off!"), ("Bundle.Fictional", "20% Off!"),
        ], bundles);
    }

    [Fact]
    public void Owned_worlds_are_no_longer_offered()
    {
        Open(StorePage.PlayableWorlds);
        Assert.Contains("Pluto", GetValues(StorePage.PlayableWorlds, "title"));

        TapText("FREE"); // takes one of the offers
        CloseNotices();
        AppDelegate.deliverProduct("com.corvane.verdanova.Planets.All", true);
        Step(1);
        Assert.Empty(Store.contentView.contentArray);
        Assert.Equal("No Offers Available", Store.emptyLabel!.Text);
        Assert.DoesNotContain("com.corvane.verdanova.Planets.All", GetValues(StorePage.Featured, "productID"));
    }

    [Fact]
    public void The_first_pack_of_points_is_doubled()
    {
        var offer = GetOffers(StorePage.OrvexPoints)[1];
        var amount = offer.ValueForKey("opQuantity").intValue();
        Assert.Equal($"First Pack!\n+{amount} OP", offer.ValueForKey("badge"));
        var before = Points;
        AppDelegate.deliverProduct(offer.ValueForKey("productID")!, true);
        Assert.Equal(before + 2 * amount, Points);
        Assert.All(GetValues(StorePage.OrvexPoints, "badge"), static badge => Assert.Equal("", badge));
    }

    [Fact]
    public void Points_can_buy_credits_while_the_world_is_paused()
    {
        Points = 6;
        world.money = 0;
        world.paused = true;
        Open(StorePage.Credits);
        TapText("20 OP");
        Assert.Equal("Not Enough Orvex Points", Notice.Open.Single().Title);

        Notice.Open[0].Choose(Notice.Open[0].No!);
        Step(1);
        Assert.Equal((StorePage.OrvexPoints, 6), (Store.selectedIndex, Points));

        AppDelegate.showStore(StorePage.Credits);
        Step(1);
        TapText("5 OP");
        Assert.Equal("Would you like to exchange 5 OP for 1,000,000 Credits?", Notice.Open.Single().Text);

        Notice.Open[0].Choose(Notice.Open[0].Yes);
        Assert.Equal((1, 1000, "1 OP"), (Points, world.money, Store.opLabel.Text));
    }

    [Fact]
    public void The_free_daily_pack_is_delivered_once()
    {
        Open(StorePage.Governors);
        TakeFreePack();
        PluginZephra.AdShowFailedCallBack(""); // the player stops the video early
        Scenes.FindComponent<RewardVideo>()!.Node.DestroyNow();
        Step(1);
        Assert.Equal(3, CountCards());
        Assert.DoesNotContain("Free Daily Pack", GetValues(StorePage.Governors, "title"));

        OpenHub(world);
        Clock.Advance(TimeSpan.FromDays(1));
        for (var i = 0; i < 2; i++)
        {
            DailyCheck.signInReward = DailyCheck.signInAndDailyReward.dailyReward;
            PluginZephra.AdShowSuccessCallBack("");
        }
        Assert.Equal((3 + 6, 1), (CountCards(), DailyCheck.doublereward));

        // A video that ends after midnight still brings the previous day's pack, and the new day has its own.
        Clock.Advance(TimeSpan.FromDays(1));
        Open(StorePage.Governors);
        CloseNotices(); // one is about a gift that wasn't collected
        TakeFreePack();
        Clock.Advance(TimeSpan.FromDays(1));
        PluginZephra.AdShowSuccessCallBack("");
        Assert.Equal((3 + 6 + 6, true), (CountCards(), QVArchiver.LoadAll().governorRoster.CanBuyFreePack()));

        void TakeFreePack()
        {
            var firstCell = Store.contentView.collectionView.GetCellAtRow(0)!;
            Host.Tap(HeadlessHost.CenterOf(firstCell.Node.GetAllInChildren<RKButton>()[0].Node));
            Notice.Open[^1].Choose(Notice.Open[^1].No!);
        }

        static int CountCards() => QVArchiver.LoadAll().governorRoster.roster.Sum(governor => governor.shards);
    }

    /// <summary>If the day changes before the player answers, the page already shows the next governor.</summary>
    [Fact]
    public void The_player_gets_the_governor_from_the_question()
    {
        Open(StorePage.Governors);
        var roster = QVArchiver.LoadAll().governorRoster;
        var governor = roster.DailyDealGovernor();
        var price = roster.DailyDealPrice;
        Points = price;

        Store.contentView.didSelectRowInCollectionViewAtIndexPath(Store.contentView.collectionView,
            new(0, Store.contentView.contentArray.FindIndex(static offer => offer.ValueForKey("action") == "dailyDealGovernor")));

        Clock.Advance(TimeSpan.FromDays(1));
        Store.Refresh();
        var next = roster.DailyDealPrice;
        Notice.Open.Single().Choose(Notice.Open[0].Yes);
        Assert.Equal((1, 0, next), (governor.shards, Points, roster.DailyDealPrice));
    }

    [Fact]
    public void Purchases_apply_to_a_world_reloaded_from_the_cloud()
    {
        Points = 5;
        world.money = 0;
        world.SaveChange();
        Open(StorePage.Credits);
        AppDelegate.setCurrentGame(QVArchiver.LoadGame(world.gameID)!.game, false);
        TapText("5 OP");
        Notice.Open.Single().Choose(Notice.Open[0].Yes);
        Assert.Equal((0, 1000), (Points, QVGame.Current.money));
    }

    [Fact]
    public void Visiting_a_social_page_is_rewarded_once()
    {
        QVLocalization.currentLanguage = "German";
        VNRemoteResources.Instance.Store["social_media_op_reward"] = 1500;
        Device.Settings.Set("Verdanova on Discord", "https://verdanova.example/discord");
        Points = 0;
        Open(StorePage.Rewards);
        Assert.DoesNotContain(Store.segmentedControl, button => button.isToggled); // no button leads to this page

        Store.contentView.didSelectRowInCollectionViewAtIndexPath(Store.contentView.collectionView, new(0, 0));
        Assert.Equal(1500, Points);
        Assert.Empty(Store.contentView.contentArray);
    }
}
