using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Tests;

/// <summary>Tests the delivery of products, and the store's list of purchases.</summary>
public sealed class GoodsTests : GameTest
{
    const string Prefix = "com.corvane.verdanova.";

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
    static List<string> PurchaseHistory => QVArchiver.LoadList(QVConstants.QVPurchaseHistoryUDKey) ?? [];

    (int Points, double Credits, int Hours) Balance =>
        (QVArchiver.LoadAll().op, world.money, QVArchiver.LoadInt(QVConstants.QVFastForwardTokens));

    [Theory]
    [InlineData("OP.50,op.1500", 1550, 0, 0)]
    [InlineData("credits.1500,credits.999", 0, 1, 0)] // credits are delivered in whole thousands
    [InlineData("fastforward.5, OP.5", 5, 0, 5)]
    [InlineData("orvexpoint.2", 0, 0, 0)] // currently not sold
    [InlineData(Prefix + "orvexpoint.10", 200, 0, 0)]
    [InlineData(Prefix + "pack.fastforward.5", 10, 0, 24)]
    [InlineData("pack.fastforward.20", 50, 0, 168)]
    [InlineData(Prefix + "pack.fastforward.20", 0, 0, 0)] // this product exists only without the prefix
    [InlineData("pack.starter.1", 50, 5000, 0)]
    [InlineData(Prefix + "pack.conspiracy.7", 60, 4000, 0)]
    [InlineData("pack.limitedtimeevent.5", 700, 2000, 0)]
    [InlineData(Prefix + "pack.oneyuan.1", 10, 0, 10)]
    [InlineData(Prefix + "pack.threeyuan.1", 25, 0, 15)]
    [InlineData(Prefix + "pack.sixyuan.1", 50, 0, 30)]
    [InlineData(Prefix + "pack.sixyuan.2", 0, 0, 0)]
    [InlineData(Prefix + "pack.dailybenefits", 0, 1000, 0)]
    public void Each_product_delivers_its_contents(string product, int points, double credits, int hours)
    {
        AppDelegate.deliverProduct(product, false);
        Assert.Equal((points, credits, hours), Balance);
    }

    [Theory]
    [InlineData(1, "&value fast-forward hour is yours.")]
    [InlineData(2, "&value fast-forward hours are yours.")]
    public void The_message_about_hours_uses_the_right_number(int hours, string text)
    {
        Goods.DeliverHours(hours, showPopup: true);
        Assert.Equal(text, Notice.Open.Single().Text);
    }

    [Theory]
    [InlineData("English", "10 OP, 5 Culture Points,\n& 3 Fast-Forward Hours")]
    [InlineData("Japanese", "10 OP、文化ポイント5、\n早送り3時間")]
    [InlineData("Korean", "10 OP, 문화 포인트 5점\n및 가속 시간 3시간")]
    public void A_list_of_goods_is_wrapped_after_two_items(string language, string text)
    {
        QVLocalization.currentLanguage = language;
        Assert.Equal(text, Goods.FormatList("OP.10,culturepoints.5,fastforward.3", isLong: true));
    }

    [Fact]
    public void Points_and_credits_are_announced_separately()
    {
        AppDelegate.deliverProduct("pack.conspiracy.7", false);
        Assert.Equal(["Credits Obtained", "Orvex Points Obtained"],
            Notice.Open.Where(static notice => notice.CountTo > 0).Select(static notice => notice.Title).Order());
    }

    [Fact]
    public void Purchases_are_recorded()
    {
        AppDelegate.deliverProduct("pack.starter.1", false);
        Assert.Equal(["Planets.Pluto", "OP.50", "credits.5000000"], PurchaseHistory);
        AppDelegate.deliverProduct("OP.5,Planets.AllAccess", true);
        AppDelegate.deliverProduct("OP.5", false);
        Assert.Equal(["OP.5", Prefix + "Planets.All"], PurchaseHistory[3..]);
        Assert.Equal((60, 55), (Balance.Points, world.orvexPointsPurchased));
    }

    [Fact]
    public void The_first_pack_of_points_is_worth_twice_as_much()
    {
        AppDelegate.deliverProduct(Prefix + "orvexpoint.5", false);
        Assert.Equal((50, false), (Balance.Points, StorePageViewController.HasEverBoughtOPYet()));
        AppDelegate.deliverProduct(Prefix + "orvexpoint.5", true);
        AppDelegate.deliverProduct(Prefix + "orvexpoint.5", true);
        Assert.Equal((50 + 100 + 50, 150), (Balance.Points, world.orvexPointsPurchased));
    }

    [Fact]
    public void The_first_daily_points_are_delivered_at_once()
    {
        AppDelegate.deliverProduct(Prefix + "dailyop.14", true);
        Assert.Equal((50 + 20, 6), (Balance.Points, QVArchiver.DailyRewards().upcomingDeliveries.Count));
    }

    [Fact]
    public void Each_pack_is_discounted_once_per_sale()
    {
        var points = VNRemoteResources.Instance.OrvexPoints;
        Assert.False(StorePageViewController.IsEligibleForOPSaleDiscount(1));
        points["op_promotion_id"] = "spring";
        Assert.True(StorePageViewController.IsEligibleForOPSaleDiscount(1));

        AppDelegate.isPurchasingDiscountedOP = true;
        AppDelegate.deliverProduct(Prefix + "orvexpoint.1", false);
        Assert.Equal((20, false, false),
            (Balance.Points, AppDelegate.isPurchasingDiscountedOP, StorePageViewController.IsEligibleForOPSaleDiscount(1)));
        Assert.True(StorePageViewController.IsEligibleForOPSaleDiscount(2));

        points["op_promotion_id"] = "summer";
        Assert.True(StorePageViewController.IsEligibleForOPSaleDiscount(1));
    }

    [Fact]
    public void Worlds_are_sold_separately_in_bundles_or_together()
    {
        AppDelegate.deliverProduct("Planets.Pluto,planets.Nowhere,Planets.Mars," + Prefix + "Bundle.VenusEarth", false);
        Assert.Equal(["Mars", "Pluto", "Mercury", "Venus", "Earth", "Moon"], Worlds);
        AppDelegate.deliverProduct(Prefix + "Planets.SignalTower", false);
        AppDelegate.deliverProduct(Prefix + "Planets.All", false);
        Assert.Equal([.. QVConstants.allPlanets, "SignalTower"], Worlds);
        Assert.True(AppDelegate.hasBoughtAllPlanets());
    }

    [Fact]
    public void Each_product_has_a_name_and_an_icon()
    {
        string[] products = [.. VNProductManager.Products, Prefix + "pack.sixyuan.1", Prefix + "pack.dailybenefits"];
        Assert.Equal((149, 149), (products.Length, products.Distinct().Count()));
        Assert.All(products,
            static product => Assert.True(Goods.NameOf(product) != "" && Assets.Has<Sprite>(Goods.IconOf(product)),
                $"{product}: '{Goods.NameOf(product)}', {Goods.IconOf(product)}"));
    }

    /// <summary>If the game is killed during a delivery, either all of it has been saved or nothing.</summary>
    [Fact]
    public void Each_product_is_saved_in_one_write()
    {
        world.SaveChange();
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
        Assert.Equal((world.money, VNProductManager.Products.Last()),
            (QVArchiver.LoadGame(world.gameID)!.game.money, PurchaseHistory[^1]));

        var balanceBefore = Balance;
        Restart();
        Assert.Equal(balanceBefore, Balance);
    }
}
