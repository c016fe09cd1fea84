using static Verdanova.World.QVGovernorType;

namespace Verdanova.Tests;

/// <summary>Tests which governor cards the player gets, and which ones are for sale.</summary>
public class GovernorCardTests : GameTest
{
    static QVGovernorRoster Roster => QVArchiver.LoadAll().governorRoster;

    static Dictionary<string, object> Settings => VNRemoteResources.Instance.Governors;

    [Fact]
    public void Goods_can_contain_governor_cards()
    {
        Assert.Equal(["5 cards for Elle De León", "1 card for Steve", "1 Epic Governor Card", "2 Rare Governor Cards",
            "Silver Governor Pack", ""],
            new[] { "governor.2.5", "governor.32.1", "governorcards.epic.1", "governorcards.rare.2", "pack.governor.2",
                "governor.44.1" }.Select(Goods.NameOf));
        Goods.Deliver("governor.2.5,governor.44.1,governor.2.1,governorcards.epic.1");
        Assert.Equal([(Common3, 6, 6), (Roster.roster.Find(g => g.tier == QVGovernorTier.Epic && g.shards == 1)!.type, 1, 1)],
            Roster.RecentReceipts().Select(receipt => (receipt.governor.type, receipt.cards, receipt.governor.shards)));
    }

    [Fact]
    public void A_card_pack_contains_what_it_promises()
    {
        new CardPack(3).OpenFor(Roster);
        var cards = Roster.roster.ToLookup(governor => governor.tier, governor => governor.shards);
        Assert.Equal(200, cards.Sum(tier => tier.Sum()));
        Assert.True(cards[QVGovernorTier.Rare].Sum() >= 5 && cards[QVGovernorTier.Epic].Sum() >= 2);
    }

    [Theory]
    [InlineData("35,36, 37,38,39,40,41,42", Epic9)]
    [InlineData("35,36,37,38,39,40,41,42,many", Epic9)] // entries that can't be read are ignored
    public void Excluded_governors_are_not_in_packs(string excluded, QVGovernorType remainingType)
    {
        Settings["exclude_governors_from_packs"] = excluded;
        Roster.AwardShards(QVGovernorTier.Epic, 20);
        Assert.Equal(20, QVGovernor.GovernorForType(remainingType).shards);
    }

    [Fact]
    public void Excluding_a_whole_tier_has_no_effect()
    {
        Settings["exclude_governors_from_packs"] = string.Join(',', Enumerable.Range(35, 9));
        Roster.AwardShards(QVGovernorTier.Epic, 20);
        Assert.Equal(20, Roster.roster.Where(governor => governor.tier == QVGovernorTier.Epic).Sum(governor => governor.shards));
    }

    [Fact]
    public void The_daily_deal_changes_its_governor_and_resets_its_price()
    {
        var types = new List<QVGovernorType> { Roster.dailyDealGovernorType };
        for (var day = 0; day < 60; day++)
        {
            var governor = Roster.DailyDealGovernor();
            Assert.NotEqual(types[^1], governor.type);
            Assert.Equal(governor.tier == QVGovernorTier.Rare ? 30 : 5, Roster.DailyDealPrice);
            Roster.BuyDailyDealCard();
            Assert.Equal((governor, governor.tier == QVGovernorTier.Rare ? 35 : 6),
                (Roster.DailyDealGovernor(), Roster.DailyDealPrice));
            types.Add(governor.type);
            Clock.Advance(TimeSpan.FromDays(1));
        }
        Assert.DoesNotContain(types, type => type >= Epic1);
    }

    [Fact]
    public void The_daily_deal_keeps_its_governor_if_there_is_no_other()
    {
        Roster.dailyDealGovernorType = Epic9;
        Roster.opPerCard = 70;
        Settings["exclude_governors_from_packs"] = "35,36,37,38,39,40,41,42";
        Settings["daily_ratio_common"] = 0;
        Settings["daily_ratio_rare"] = 0;
        Settings["daily_ratio_epic"] = 1;
        Assert.Equal((Epic9, 50), (Roster.DailyDealGovernor().type, Roster.DailyDealPrice));
    }

    [Fact]
    public void The_weekly_deal_changes_at_midnight_after_a_week()
    {
        var governor = Roster.USDDealGovernor();
        Assert.Equal((Engine.Time.Now.Date.AddDays(7), "com.corvane.verdanova.pack.usdgovernor.20.v1"),
            (Roster.usdNextRotation.value, Roster.USDDealSku()));

        Clock.Advance(TimeSpan.FromDays(6));
        Assert.Equal(governor, Roster.USDDealGovernor());

        QVArchiver.LoadAll().Save(false);
        Restart();
        Assert.Equal(governor.type, QVArchiver.LoadAll().governorRoster.USDDealGovernor().type);

        Clock.Advance(TimeSpan.FromDays(1));
        Assert.NotEqual(governor.type, QVArchiver.LoadAll().governorRoster.USDDealGovernor().type);
    }

    [Fact]
    public void Missing_governors_are_added_to_the_end_of_the_roster()
    {
        Roster.roster = [new(Common4), new(Common2)];
        QVArchiver.LoadAll().Save(false);
        Restart();
        var types = QVArchiver.LoadAll().governorRoster.roster.ConvertAll(governor => governor.type);
        Assert.Equal([Common4, Common2, Common1, Common3, Common5], types[..5]);
        Assert.Equal(44, types.Distinct().Count());
    }
}
