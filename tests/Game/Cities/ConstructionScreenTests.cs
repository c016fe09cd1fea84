using Verdanova.Engine;
using Verdanova.Game;
using static Verdanova.World.QVFacilityType;

namespace Verdanova.Tests;

/// <summary>Tests building, upgrading, and hurrying facilities and mines.</summary>
public class ConstructionScreenTests : CityScreenTest
{
    /// <summary>
    /// Tests that the page of a facility is updated when its construction is finished. At that moment, the screen sorts the
    /// city's facilities while the world's step is still going through them.
    /// </summary>
    [Fact]
    public void The_page_of_a_facility_is_updated_when_construction_ends()
    {
        StartConstruction(HeatIncrease2Borehole);
        StartConstruction(HeatIncrease1HeatingCluster);
        Open(city);
        TapRow(0);

        Clock.Advance(TimeSpan.FromHours(3));
        AppDelegate.incrementGame();
        CloseNotices();
        Step(0.5);
        Assert.Equal([HeatIncrease1HeatingCluster, HeatIncrease2Borehole, Habitations1HabUnit],
            city.facilities.ConvertAll(f => f.type));
        Assert.Contains(Scenes.Find("SafeArea/2552")!.GetAllInChildren<Label>(), label => label.Text == "Disable");
    }

    [Theory]
    [InlineData("Cancel")]
    [InlineData("Hurry")]
    public void Confirming_after_construction_has_ended_changes_nothing(string button)
    {
        var facility = StartConstruction(HeatIncrease1HeatingCluster);
        Open(city);
        TapRow(0);
        TapText(button);

        facility.finishConstruction();
        foreach (var notice in Notice.Open.Skip(1).ToArray())
            notice.Close();
        Step(0.5);

        var money = world.money;
        var points = QVArchiver.LoadAll().op;
        TapText("Confirm");
        Assert.Equal((money, points), (world.money, QVArchiver.LoadAll().op));
        Assert.Contains(facility, city.facilities);
    }

    /// <summary>
    /// Tests that hurrying costs nothing when the time is up, but the next step of the world hasn't finished the work yet.
    /// </summary>
    [Fact]
    public void Hurrying_construction_whose_time_is_up_is_free()
    {
        var timer = StartConstruction(HeatIncrease1HeatingCluster).constructionTimer;
        QVArchiver.LoadAll().op = 0;
        Open(city);
        TapRow(0);
        timer.iterations = timer.iterationThreshold;
        TapText("Hurry");
        Assert.Empty(Notice.Open);
        Assert.DoesNotContain(Scenes.Find("SafeArea/2552")!.GetAllInChildren<Label>(), label => label.Text == "Hurry");
    }

    [Fact]
    public void An_upgrade_starts_from_the_highest_level_reached()
    {
        var cluster = city.addFacilityOfLevel(HeatIncrease1HeatingCluster, 4);
        cluster.level = 1;
        cluster.beginUpgrade();
        CloseNotices();
        Open(city);
        TapRow(0);
        TapText("Cancel");
        Assert.Contains("the Level 5 upgrade", Notice.Open.Single().Text);
    }

    [Fact]
    public void All_facilities_can_be_upgraded_and_hurried_at_once()
    {
        var cluster = city.addFacilityOfLevel(HeatIncrease1HeatingCluster, 2);
        CloseNotices();
        QVArchiver.LoadAll().op = 50;
        var price = city.facilities.Sum(f => f.upgradePrice());

        Open(city);
        TapRow(0);
        TapText("Upgrade");
        TapText("Upgrade All");
        TapText("Confirm");
        Assert.Equal((2, 100_000.0 - price), (city.HurryableFacilities().Count, world.money));

        var points = city.facilities.Sum(f => f.hurryUpgradeCost());
        TapText("Hurry");
        TapText("Hurry All");
        TapText("Confirm");
        Assert.Equal((3, 0, 50 - points), (cluster.levelMax, city.HurryableFacilities().Count, QVArchiver.LoadAll().op));
    }

    [Fact]
    public void Upgrading_all_mines_skips_depleted_ones()
    {
        var outpost = AddOutpost(QVMineResource.Iron, QVMineResource.Carbon, QVMineResource.Rhodium);
        outpost.modules[2].isDepleted = true;
        Open(outpost);
        TapRow(0);
        TapText("Upgrade");
        TapText("Upgrade All");
        Assert.Contains("a total of 45,000 Credits.", Notice.Open.Single().Text);

        outpost.modules[2].isDepleted = false; // wasn't part of the offer, because it was empty
        TapText("Confirm");
        Assert.Equal([2, 2, 1], outpost.modules.ConvertAll(static mine => mine.level));
        Assert.Equal(100_000 - 45.0, world.money);
    }

    [Fact]
    public void A_mine_that_runs_out_before_the_confirmation_is_not_upgraded()
    {
        var mine = AddOutpost(QVMineResource.Iron).modules.Single();
        Open(world.outposts.Single());
        TapRow(0);
        TapText("Upgrade");
        mine.isDepleted = true;
        TapText("Confirm");
        Step(1);
        Assert.Equal((1, 100_000.0), (mine.level, world.money));
        Assert.Contains(Scenes.Find("2552")!.GetAllInChildren<Label>(), static label => label.Text == "Depleted");
    }

    [Theory]
    [InlineData(false, "Upgrade")]
    [InlineData(true, "Upgrade")]
    [InlineData(true, "Demolish")]
    public void An_action_that_has_become_unaffordable_is_refused(bool isOutpost, string action)
    {
        var outpost = AddOutpost(QVMineResource.Iron);
        Open(isOutpost ? outpost : city);
        TapRow(0);
        Step(1);
        TapText(action);
        world.money = 1;
        TapText("Confirm");
        Assert.Equal(("Not Enough Credits", 1.0), (Notice.Open.Single().Title, world.money));
        Assert.Equal((1, 1, 0), (outpost.modules.Single().level, city.facilities.Count, city.HurryableFacilities().Count));
    }

    [Theory]
    [InlineData("the sea")]
    [InlineData("a newer copy from the cloud")]
    public void Nothing_is_paid_for_a_lost_city(string cause)
    {
        Open(city);
        TapRow(0);
        var money = world.money;
        if (cause == "the sea")
            city.Remove();
        else
            AppDelegate.Open(QVArchiver.LoadGame(world.gameID)!.game);
        TapText("Upgrade");
        Assert.Equal((nameof(GameViewController), money, 0), (Scenes.Active, AppDelegate.currentGame.money, Notice.Open.Count));
    }

    [Theory]
    [InlineData(500, 6, "Next Facility at pop. 1,000", "or spend 3 Orvex Points now")]
    [InlineData(2e12, 34, "(All Spaces Filled)", "or spend 17 Orvex Points now")] // a larger city has no room for more
    public void A_full_city_says_what_makes_room_for_another_facility(double population, int facilityCount, string title,
        string subtitle)
    {
        city.population = population;
        while (city.facilities.Count < facilityCount)
            city.addFacilityOfLevel(HeatIncrease1HeatingCluster, 1);
        CloseNotices();
        Open(city);
        var table = Screen.facilitiesTable.tableView;
        table.scrollY = 10_000;
        Step(0.5);
        var lastRow = (QVBaseTableViewCell)table.GetCellAtRow(facilityCount)!;
        Assert.Equal((title, subtitle), (lastRow.title.Text, lastRow.subtitle.Text));
    }

    /// <summary>
    /// Tests that a player who buys a slot for a facility but builds nothing gets the premium points back only once, even if two
    /// ways to leave the screen are used at the same time. Every save contains either the points or the slot, no matter when the
    /// game ends.
    /// </summary>
    [Fact]
    public void The_points_for_an_unused_slot_are_refunded_once()
    {
        city.population = 1; // enough for one facility
        var pointsBefore = QVArchiver.LoadAll().op;
        Open(city);
        TapRow(1);
        TapText("Confirm");
        Assert.Equal((nameof(NewFacilityViewController), pointsBefore - 1, 1),
            (Scenes.Active, QVArchiver.LoadAll().op, city.purchasedFacilities));
        Assert.Equal(1, LoadPurchasedSlots());

        var screen = Scenes.FindComponent<NewFacilityViewController>()!;
        screen.goBack();
        screen.goBack();
        Assert.Equal((pointsBefore, 0, 0), (QVArchiver.LoadAll().op, city.purchasedFacilities, LoadPurchasedSlots()));

        int LoadPurchasedSlots() => QVArchiver.LoadGame(world.gameID)!.game.cities[0].purchasedFacilities;
    }

    /// <summary>
    /// Tests that the player can only build as many facilities at once as they can afford. The money is just short of the price
    /// of three.
    /// </summary>
    [Fact]
    public void Only_affordable_facilities_are_built_at_once()
    {
        world.money = 750 - 1e-9;

        Open(city);
        TapRow(1);
        TapText("Temperature");
        TapText("Heating Cluster");
        TapText("Build Multiple");
        Scenes.FindComponent<Slider>()!.Value = 5;
        var message = Scenes.FindComponent<QVPermissionPopup>()!.summaryLabel.Text;
        TapText("Build 2");
        Assert.Contains($"Tomorrow: {QVFacilityZone.Heat.Format(world.ForecastValue(QVGame.MinutesPerDay, QVFacilityZone.Heat))}",
            message);

        var saved = QVArchiver.LoadGame(world.gameID)!.game;
        Assert.Equal((2, 250), (saved.cities[0].HurryableFacilities().Count, Math.Round(saved.money)));
    }

    [Fact]
    public void The_question_before_construction_includes_what_the_governor_adds()
    {
        var governor = QVGovernor.GovernorForType(QVGovernorType.Common8); // makes room in homes
        governor.level = 5;
        governor.AssignToCity(city);
        Open(city);
        TapRow(1);
        TapText("Population");
        TapText("Hab Unit");
        var question = Notice.Open.Single().Text;

        TapText("Build");
        var home = city.HurryableFacilities().Single();
        home.finishConstruction();
        Assert.Equal(160, home.habitations(), 0.001);
        Assert.Contains("+160 habitations", question);
    }

    [Fact]
    public void Only_as_many_facilities_are_built_as_there_are_slots()
    {
        Open(city);
        TapRow(1);
        TapText("Temperature");
        TapText("Heating Cluster");
        TapText("Build Multiple");
        Scenes.FindComponent<Slider>()!.Value = 3;

        city.population = 1;
        var money = world.money; // enough for one facility
        TapText("Build 3");
        Assert.Equal((1, money - 250), (city.HurryableFacilities().Count, world.money));
    }

    /// <summary>
    /// Tests that a zone's button moves to the center of the screen even if the player taps it at once, while it is still moving
    /// away from there.
    /// </summary>
    [Fact]
    public void A_zone_tapped_during_the_animation_moves_to_the_center()
    {
        AppDelegate.segueObjectValues["NewFacilityViewController.city"] = city;
        Host.Open(nameof(NewFacilityViewController));
        var screen = Scenes.FindComponent<NewFacilityViewController>()!;
        var zone = Scenes.Find("SafeArea/5")!;
        screen.zoneTapped(zone);
        Step(1);
        Assert.Equal((screen.centerButton.frame(), 1, 1), (zone.frame(), zone.LocalScale.X, zone.Get<CanvasGroup>()!.Alpha));
    }

    [Fact]
    public void A_facility_researched_while_the_list_is_open_can_be_built()
    {
        Open(city);
        TapRow(1);
        TapText("Temperature");
        Step(1);
        world.finishResearchOfType(QVFacilityType.HeatIncrease3OrbitalMirror);
        while (Notice.Open.Count > 0)
            TapText("Ok");
        TapText("Orbital Mirror");
        Assert.Equal("Orbital Mirror", Notice.Open.SingleOrDefault()?.Title);
    }
}
