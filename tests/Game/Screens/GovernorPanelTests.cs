using Verdanova.Engine;
using Verdanova.Game;
using static Verdanova.World.QVGovernorType;

namespace Verdanova.Tests;

/// <summary>Tests the hub's governor panel, from the first cards to the governor of a city.</summary>
public sealed class GovernorPanelTests : HubTest
{
    readonly QVGame world;
    readonly QVCity city;

    public GovernorPanelTests()
    {
        world = World();
        world.hasStarted = true;
        world.cities.Add(city = new(null, 0.5, 0.5, 0.6) { name = "Here", population = 1000 });
    }

    static GovernorsSectionViewController Cards => Scenes.FindComponent<GovernorsSectionViewController>()!;
    static QVGovernorRoster Roster => QVArchiver.LoadAll().governorRoster;

    void OpenPanel(TutorialStep step = TutorialStep.Infinity)
    {
        Host.Tap(HeadlessHost.CenterOf(OpenHub(world, step).hexField!.Find("bottomFarRightButton")!));
        Step(2);
    }

    [Fact]
    public void A_governor_can_be_received_unlocked_and_assigned_with_taps()
    {
        OpenPanel();
        TapText("Get Governors");
        TapText("FREE");
        TapText("Receive"); // without watching a video, which would double the cards
        Assert.Equal((3, false, 20),
            (Roster.roster.Sum(governor => governor.shards), Roster.CanBuyFreePack(), QVArchiver.LoadAll().op));

        TapText("Ok"); // closes the notice about the new cards
        TapText("X");
        TapText("Ready to Unlock!");
        TapText("Unlock");
        var governor = Roster.roster.Single(governor => governor.level == 1);
        TapText("Assign");
        TapText("Here");
        Assert.Equal(governor.type, city.governorID);

        TapText("Unassign");
        Assert.Equal(Unknown, city.governorID);
    }

    [Fact]
    public void The_price_of_the_daily_deal_rises_with_each_purchase()
    {
        QVArchiver.LoadAll().op = 12;
        OpenPanel();
        TapText("Get Governors");
        TapText("75 OP");
        Assert.Equal("Not Enough Orvex Points", Notice.Open.Single().Title);

        Notice.Open[0].Close();
        Step(1);
        var price = Roster.opPerCard;
        TapText($"{price} OP");
        Notice.Open[0].Choose(Notice.Open[0].Yes);
        Step(1);
        Assert.Equal((12 - price, price + 1, 1), (QVArchiver.LoadAll().op, Roster.opPerCard, Roster.DailyDealGovernor().shards));
    }

    [Fact]
    public void All_governors_can_be_upgraded_and_activated_at_once()
    {
        SetCards((Common1, 20, 1), (Common2, 20, 0), (Common8, 1, 1));
        QVGovernor.GovernorForType(Common8).AssignToCity(city); // this governor has no power to activate
        OpenPanel();
        TapText("Upgrade All");
        Assert.Equal([2, 0], new[] { Common1, Common2 }.Select(type => QVGovernor.GovernorForType(type).level));
        Assert.StartsWith("Raised by one level: 1\n", Notice.Open.Single().Text);

        Notice.Open[0].Close();
        Step(1);

        TapText("Activate All");
        Assert.Equal("No Boostable Governors", Notice.Open.Single().Title);

        Notice.Open[0].Close();
        QVGovernor.GovernorForType(Common1).AssignToCity(city);
        Step(1);
        TapText("Activate All");
        Assert.EndsWith("\nPower boosts: 1", Notice.Open.Single().Text);

        Notice.Open[0].Close();
        Step(1);
        TapText("Activate All"); // the only boost is still active
        Assert.Equal("No Boostable Governors", Notice.Open.Single().Title);
    }

    [Theory]
    [InlineData("Activate All")]
    [InlineData("Here", "Power Boost")] // the governor's card, and the button in the popup that it opens
    public void A_dangerous_power_boost_has_to_be_confirmed(params string[] taps)
    {
        SetCards((Common4, 400, 10));
        var governor = QVGovernor.GovernorForType(Common4);
        governor.AssignToCity(city);
        OpenPanel();
        GovernorTests.MakePowerBoostDangerous(world, city);
        Step(3);
        CloseNotices(); // about the living world
        Array.ForEach(taps, TapText);
        Assert.Equal("Think of Tomorrow", Notice.Open[^1].Title);
        Assert.False(governor.IsPowerActive());

        // The question disappears if the governor can no longer begin a power boost, for example because the city is lost.
        governor.Unassign();
        Notice.CloseOutdated();
        Assert.Empty(Notice.Open);

        governor.AssignToCity(city);
        Step(1);
        TapText(taps[^1]);
        Notice.Open[^1].Choose(Notice.Open[^1].Yes);
        Assert.True(governor.IsPowerActive());
    }

    [Fact]
    public void Governors_ready_to_unlock_come_first_in_every_order()
    {
        SetCards((Common5, 1, 0), (Common4, 1, 1), (Rare1, 60, 5), (Epic1, 1, 1));
        QVGovernor.GovernorForType(Epic1).AssignToCity(city);
        OpenPanel();
        Assert.Equal([Common5, Common4, Rare1], GetFirst(3)); // governors with cards come first

        TapText("Sort by Unlocked");
        Assert.Equal([Common5, Rare1, Common4], GetFirst(3));
        TapText("Sort by Level");
        Assert.Equal([Common5, Epic1, Common1], GetFirst(3));

        TapText("Sort by Assigned");
        Assert.Equal([Common5, Common1, Common2], GetFirst(3));
        Assert.Equal(0, QVArchiver.LoadInt(QVConstants.QVGovernorsSortStyle));

        static IEnumerable<QVGovernorType> GetFirst(int count) => Cards.governors.Take(count).Select(governor => governor.type);
    }

    [Fact]
    public void A_reused_card_shows_only_its_new_governor()
    {
        SetCards((Common1, 20, 1));
        QVGovernor.GovernorForType(Common1).AssignToCity(city);
        OpenPanel();
        Assert.Equal(["Here", "I", "Olivia Stein", "Ready to Upgrade!"], GetTexts());

        SetCards((Common1, 0, 0), (Epic9, 400, 10));
        QVGovernor.GovernorForType(Common1).Unassign();
        Assert.Equal(["Keahi Malae", "X"], GetTexts());

        static IEnumerable<string> GetTexts() =>
            Scenes.FindComponents<GovernorCard>()[0].Node.GetAllInChildren<Label>().Select(label => label.Text)
            .Where(text => text != "").Order();
    }

    [Fact]
    public void The_color_of_a_card_shows_when_the_power_is_ready()
    {
        SetCards((Common1, 20, 1));
        var governor = QVGovernor.GovernorForType(Common1);
        governor.AssignToCity(city);
        OpenPanel();
        Assert.Equal(QVConstants.QVParadiseGreen, GetPowerColor());

        governor.ActivatePower(shouldShowPopup: false);
        Assert.Equal(QVConstants.QVColorBlueGlow, GetPowerColor());

        Clock.Advance(TimeSpan.FromSeconds(governor.PowerBoostDuration()));
        Assert.Equal(QVConstants.QVBarrenRed, GetPowerColor());

        static Color GetPowerColor()
        {
            var card = Scenes.FindComponents<GovernorCard>()[0];
            card.Refresh();
            return card.Node.GetAllInChildren<Image>().Single(static image => image.Sprite?.Name == "Icon_Hurry").Color;
        }
    }

    [Fact]
    public void A_governor_cannot_be_assigned_to_an_abandoned_city()
    {
        city.population = 0.4;
        SetCards((Common1, 1, 1));
        OpenPanel();
        Cards.governors[0].ShowDetailPopup();
        Step(1);
        TapText("Assign");
        TapText("Here");
        Assert.Equal(("City Abandoned", Unknown), (Notice.Open.Single().Title, city.governorID));
    }

    [Fact]
    public void Enter_closes_the_details_of_a_governor()
    {
        SetCards((Common1, 100, 1));
        OpenPanel();
        Cards.governors[0].ShowDetailPopup();
        Step(1);
        Host.PressKey(Key.Enter);
        Step(0.5);
        Assert.Equal((null, 1), (Scenes.FindComponent<TitledPopup>(), QVGovernor.GovernorForType(Common1).level));
    }

    /// <summary>The first city is lost while the player is choosing a city for another governor.</summary>
    [Fact]
    public void A_lost_city_disappears_from_the_list_and_the_cards()
    {
        world.cities.Add(new(null, 0.2, 0.2, 0.6) { name = "There", population = 1000 });
        SetCards((Common1, 1, 1), (Common2, 1, 1));
        var assigned = QVGovernor.GovernorForType(Common1);
        var unassigned = QVGovernor.GovernorForType(Common2);
        assigned.AssignToCity(city);

        OpenPanel();
        unassigned.ShowDetailPopup();
        Step(1);
        TapText("Assign");

        city.Remove();
        Step(0.1);
        Assert.DoesNotContain(Scenes.Roots.SelectMany(static root => root.GetAllInChildren<Label>()),
            label => label.Text == "Here");

        TapText("There");
        Assert.Equal((null, "There"), (assigned.AssignedCity(), unassigned.AssignedCity()?.name));
    }

    static void SetCards(params (QVGovernorType Type, int Shards, int Level)[] cards)
    {
        foreach (var (type, shards, level) in cards)
        {
            var governor = QVGovernor.GovernorForType(type);
            governor.shards = shards;
            governor.level = level;
        }
    }
}
