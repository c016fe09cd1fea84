using Verdanova.Game;
using static Verdanova.World.QVGovernorType;

namespace Verdanova.Tests;

/// <summary>Tests which governor cards the player gets, and which ones are for sale.</summary>
public class GovernorCardTests : GameTest
{
    static QVGovernorRoster Roster => QVArchiver.LoadAll().governorRoster;

    static Dictionary<string, object> Settings => VNRemoteResources.Instance.Governors!;

    [Fact]
    public void Goods_bring_cards()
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
    public void A_pack_keeps_its_promise()
    {
        new CardPack(3).OpenFor(Roster);
        var cards = Roster.roster.ToLookup(governor => governor.tier, governor => governor.shards);
        Assert.Equal(200, cards.Sum(tier => tier.Sum()));
        Assert.True(cards[QVGovernorTier.Rare].Sum() >= 5 && cards[QVGovernorTier.Epic].Sum() >= 2);
    }

    [Theory]
    [InlineData("35,36, 37,38,39,40,41,42", Epic9)]
    [InlineData("35,36,37,38,39,40,41,42,many", Epic9)] // entries that can't be read are ignored
    public void Some_are_kept_out_of_packs(string excluded, QVGovernorType left)
    {
        Settings["exclude_governors_from_packs"] = excluded;
        Roster.AwardShards(QVGovernorTier.Epic, 20);
        Assert.Equal(20, QVGovernor.GovernorForType(left).shards);
    }

    [Fact]
    public void A_tier_that_is_kept_out_as_a_whole_is_drawn_all_the_same()
    {
        Settings["exclude_governors_from_packs"] = string.Join(',', Enumerable.Range(35, 9));
        Roster.AwardShards(QVGovernorTier.Epic, 20);
        Assert.Equal(20, Roster.roster.Where(governor => governor.tier == QVGovernorTier.Epic).Sum(governor => governor.shards));
    }

    [Fact]
    public void Each_day_has_another_face_at_its_first_price()
    {
        var faces = new List<QVGovernorType> { Roster.dailyDealGovernorType };
        for (var day = 0; day < 60; day++)
        {
            var governor = Roster.DailyDealGovernor();
            Assert.NotEqual(faces[^1], governor.type);
            Assert.Equal(governor.tier == QVGovernorTier.Rare ? 30 : 5, Roster.DailyDealPrice);
            Roster.BuyDailyDealCard();
            Assert.Equal((governor, governor.tier == QVGovernorTier.Rare ? 35 : 6),
                (Roster.DailyDealGovernor(), Roster.DailyDealPrice));
            faces.Add(governor.type);
            Clock.Advance(TimeSpan.FromDays(1));
        }
        Assert.DoesNotContain(faces, type => type >= Epic1);
    }

    [Fact]
    public void A_deal_without_anybody_else_keeps_its_face()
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
    public void The_pack_for_money_changes_at_a_midnight_a_week_away()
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
    public void A_roster_is_filled_up_behind_those_who_are_there()
    {
        Roster.roster = [new(Common4), new(Common2)];
        QVArchiver.LoadAll().Save(false);
        Restart();
        var types = QVArchiver.LoadAll().governorRoster.roster.ConvertAll(governor => governor.type);
        Assert.Equal([Common4, Common2, Common1, Common3, Common5], types[..5]);
        Assert.Equal(44, types.Distinct().Count());
    }
}
