using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Tests;

/// <summary>Tests the delivery of products, and the store's list of purchases.</summary>
public sealed class GoodsTests : GameTest
{
    const string Maker = "com.corvane.verdanova.";

    readonly QVGame world;

    public GoodsTests()
    {
        world = World();
        world.hasStarted = true;
        world.tutorialStep = TutorialStep.Infinity;
        world.money = 0;
        QVArchiver.LoadAll().op = 0;
        QVArchiver.Save(["Mars"], QVConstants.QVAvailablePlanets);
        QVArchiver.Save(0, QVConstants.QVFastForwardTokens);
    }

    static List<string> Worlds => QVArchiver.LoadList(QVConstants.QVAvailablePlanets)!;
    static List<string> Sold => QVArchiver.LoadList(QVConstants.QVPurchaseHistoryUDKey) ?? [];

    (int Points, double Credits, int Hours) Has =>
        (QVArchiver.LoadAll().op, world.money, QVArchiver.LoadInt(QVConstants.QVFastForwardTokens));

    [Theory]
    [InlineData("OP.50,op.1500", 1550, 0, 0)]
    [InlineData("credits.1500,credits.999", 0, 1, 0)] // credits are delivered in whole thousands
    [InlineData("fastforward.5, OP.5", 5, 0, 5)]
    [InlineData("orvexpoint.2", 0, 0, 0)] // currently not sold
    [InlineData(Maker + "orvexpoint.10", 200, 0, 0)]
    [InlineData(Maker + "pack.fastforward.5", 10, 0, 24)]
    [InlineData("pack.fastforward.20", 50, 0, 168)]
    [InlineData(Maker + "pack.fastforward.20", 0, 0, 0)] // this product exists only without the prefix
    [InlineData("pack.starter.1", 50, 5000, 0)]
    [InlineData(Maker + "pack.conspiracy.7", 60, 4000, 0)]
    [InlineData("pack.limitedtimeevent.5", 700, 2000, 0)]
    [InlineData(Maker + "pack.oneyuan.1", 10, 0, 10)]
    [InlineData(Maker + "pack.threeyuan.1", 25, 0, 15)]
    [InlineData(Maker + "pack.sixyuan.1", 50, 0, 30)]
    [InlineData(Maker + "pack.sixyuan.2", 0, 0, 0)]
    [InlineData(Maker + "pack.dailybenefits", 0, 1000, 0)]
    public void Each_product_brings_what_it_says(string product, int points, double credits, int hours)
    {
        AppDelegate.deliverProduct(product, false);
        Assert.Equal((points, credits, hours), Has);
    }

    [Theory]
    [InlineData("English", "10 OP, 5 Culture Points,\n& 3 Fast-Forward Hours")]
    [InlineData("Japanese", "10 OP、文化ポイント5、\n早送り3時間")]
    [InlineData("Korean", "10 OP, 문화 포인트 5점\n및 가속 시간 3시간")]
    public void A_list_of_goods_has_two_of_them_in_its_first_line(string language, string text)
    {
        QVLocalization.currentLanguage = language;
        Assert.Equal(text, Goods.FormatList("OP.10,culturepoints.5,fastforward.3", isLong: true));
    }

    [Fact]
    public void Whoever_gets_points_and_credits_hears_of_both()
    {
        AppDelegate.deliverProduct("pack.conspiracy.7", false);
        Assert.Equal(["Credits Obtained", "Orvex Points Obtained"],
            Notice.Open.Where(static notice => notice.CountTo > 0).Select(static notice => notice.Title).Order());
    }

    [Fact]
    public void The_store_remembers_what_it_has_sold()
    {
        AppDelegate.deliverProduct("pack.starter.1", false);
        Assert.Equal(["Planets.Pluto", "OP.50", "credits.5000000"], Sold);
        AppDelegate.deliverProduct("OP.5,Planets.AllAccess", true);
        AppDelegate.deliverProduct("OP.5", false);
        Assert.Equal(["OP.5", Maker + "Planets.All"], Sold[3..]);
        Assert.Equal((60, 55), (Has.Points, world.orvexPointsPurchased));
    }

    [Fact]
    public void The_first_pack_of_points_is_worth_twice_as_much()
    {
        AppDelegate.deliverProduct(Maker + "orvexpoint.5", false);
        Assert.Equal((50, false), (Has.Points, StorePageViewController.HasEverBoughtOPYet()));
        AppDelegate.deliverProduct(Maker + "orvexpoint.5", true);
        AppDelegate.deliverProduct(Maker + "orvexpoint.5", true);
        Assert.Equal((50 + 100 + 50, 150), (Has.Points, world.orvexPointsPurchased));
    }

    [Fact]
    public void Daily_points_begin_at_once()
    {
        AppDelegate.deliverProduct(Maker + "dailyop.14", true);
        Assert.Equal((50 + 20, 6), (Has.Points, QVArchiver.DailyRewards().upcomingDeliveries.Count));
    }

    [Fact]
    public void A_sale_ends_for_a_pack_when_it_has_been_sold_so_often()
    {
        var points = VNRemoteResources.Instance.OrvexPoints!;
        Assert.False(StorePageViewController.IsEligibleForOPSaleDiscount(1));
        points["op_promotion_id"] = "spring";
        Assert.True(StorePageViewController.IsEligibleForOPSaleDiscount(1));
        AppDelegate.isPurchasingDiscountedOP = true;
        AppDelegate.deliverProduct(Maker + "orvexpoint.1", false);
        Assert.Equal((20, false, false),
            (Has.Points, AppDelegate.isPurchasingDiscountedOP, StorePageViewController.IsEligibleForOPSaleDiscount(1)));
        Assert.True(StorePageViewController.IsEligibleForOPSaleDiscount(2));
        points["op_promotion_id"] = "summer";
        Assert.True(StorePageViewController.IsEligibleForOPSaleDiscount(1));
    }

    [Fact]
    public void Worlds_come_alone_in_bundles_and_all_at_once()
    {
        AppDelegate.deliverProduct("Planets.Pluto,planets.Nowhere,Planets.Mars," + Maker + "Bundle.VenusEarth", false);
        Assert.Equal(["Mars", "Pluto", "Mercury", "Venus", "Earth", "Moon"], Worlds);
        AppDelegate.deliverProduct(Maker + "Planets.SignalTower", false);
        AppDelegate.deliverProduct(Maker + "Planets.All", false);
        Assert.Equal([.. QVConstants.allPlanets, "SignalTower"], Worlds);
        Assert.True(AppDelegate.hasBoughtAllPlanets());
    }

    [Fact]
    public void Every_product_has_a_name_and_a_picture()
    {
        string[] products = [.. VNProductManager.Products, Maker + "pack.sixyuan.1", Maker + "pack.dailybenefits"];
        Assert.Equal((149, 149), (products.Length, products.Distinct().Count()));
        Assert.All(products,
            static product => Assert.True(Goods.NameOf(product) != "" && Assets.Has<Sprite>(Goods.IconOf(product)),
            $"{product}: '{Goods.NameOf(product)}', {Goods.IconOf(product)}"));
    }

    /// <summary>If the game is killed during a delivery, either all of it has been saved or nothing.</summary>
    [Fact]
    public void Every_product_comes_in_one_write()
    {
        world.saveGame(false);
        foreach (var product in VNProductManager.Products)
        {
            QVArchiver.FinishWriting();
            List<string> written = [];
            Disk.BeforeStep = (step, path) =>
            {
                if (step == DiskStep.Write)
                    written.Add(Path.GetFileName(path));
            };
            AppDelegate.deliverProduct(product, true);
            QVArchiver.FinishWriting();
            Disk.BeforeStep = null;
            Assert.True(written.Count > 0 && written.Distinct().Count() == written.Count,
                $"{product}: {string.Join(", ", written)}");
        }
        Assert.Equal((world.money, VNProductManager.Products.Last()), (QVArchiver.LoadGame(world.gameID)!.game.money, Sold[^1]));
        var has = Has;
        Restart();
        Assert.Equal(has, Has);
    }
}
