using System.Numerics;
using Verdanova.Engine;
using Verdanova.Game;
using static Verdanova.World.QVFacilityType;

namespace Verdanova.Tests;

/// <summary>Tests the screens for cities, outposts, and what is built there, mostly with taps.</summary>
public class CityScreenTests : GameTest
{
    readonly QVGame world;
    readonly QVCity city;

    public CityScreenTests()
    {
        world = World();
        world.hasStarted = true;
        world.tutorialStep = TutorialStep.Infinity;
        world.money = 100_000;
        world.researchLog = [HeatIncrease1HeatingCluster, HeatIncrease2Borehole, Habitations1HabUnit];
        city = Found("Aurora", 0.4, 0.4);
        city.addFacilityOfLevel(Habitations1HabUnit, 1);
        city.population = 500;
        CloseNotices();
    }

    static ExamineCityViewController Screen => Scenes.FindComponent<ExamineCityViewController>()!;

    QVCity Found(string name, double x, double y)
    {
        RandomPlanetName.Instanc.notAutomaticCreation = true;
        var founded = new QVCity(name, x, y);
        world.cities.Add(founded);
        return founded;
    }

    QVOutpost FoundOutpost(params QVMineResource[] resources)
    {
        RandomPlanetName.Instanc.notAutomaticCreation = true;
        var outpost = new QVOutpost("Ridge", 0.2, 0.6);
        world.outposts.Add(outpost);
        foreach (var resource in resources)
        {
            outpost.modules.Add(new(outpost, 0.5, -0.5)
            {
                resourceID = resource,
                resourceQuantity = 1000,
                initialResourceQuantity = 1000,
                resourceScarcity = 1,
            });
        }
        return outpost;
    }

    void Open(QVSite site)
    {
        AppDelegate.segueObjectValues["ExamineCityViewController.site"] = site;
        Host.Open(nameof(ExamineCityViewController));
        Step(0.5);
    }

    void TapRow(int row)
    {
        Host.Tap(HeadlessHost.CenterOf(Screen.facilitiesTable.tableView.GetCellAtRow(row)!.Node));
        Step(0.5);
    }

    /// <summary>Tests founding a city and building a facility there with taps alone, starting and ending in the hub.</summary>
    [Fact]
    public void A_new_city_gets_a_heating_cluster_and_the_world_becomes_warmer_for_good()
    {
        QVArchiver.Save(true, QVConstants.QVHasGivenGDPRConsentUDKey);
        world.firstTimeInGame = false;
        Host.Open(nameof(GameViewController));
        Step(3);
        Host.Tap(HeadlessHost.CenterOf(Scenes.FindComponent<GameViewController>()!.mainCanvas!.Node.Find("centerButton")!));
        Step(1.6);
        TapText("+ Found New City");
        TapText("Confirm");
        var map = Scenes.FindComponent<NewCityPlacementViewController>()!.mapView.Node;
        Host.Tap(map.Box.ToScreen(map.Box.Size * new Vector2(0.7f, 0.6f)));
        Step(1);
        TapText("Build");
        Assert.Equal("hab. 100", Screen.secondSubLabel.Text);
        CloseNotices();
        Step(0.5);

        var founded = world.cities[1];
        var rate = world.heatGrowthStatus();
        var money = world.money;
        TapRow(1);
        TapText("Temperature");
        TapText("Heating Cluster");
        TapText("Build");
        Assert.Equal((nameof(ExamineCityViewController), HeatIncrease1HeatingCluster, money - 250),
            (Scenes.Active, founded.facilities.Single(f => f.isBuilding()).constructionType, world.money));
        Assert.StartsWith("(Under Construction) Heating Cluster",
            ((QVBaseTableViewCell)Screen.facilitiesTable.tableView.GetCellAtRow(0)!).title.Text);

        TapText("X");
        Assert.Equal(nameof(GameViewController), Scenes.Active);
        Clock.Advance(TimeSpan.FromHours(1));
        AppDelegate.incrementGame();
        Clock.Advance(TimeSpan.FromSeconds(10));
        Assert.Equal(rate + 4, world.heatGrowthStatus(), 0.5);

        Loop.Quit();
        Restart();
        AppDelegate.currentGame = new();
        Host.Open(nameof(AppDelegate));
        Step(1);
        var again = AppDelegate.currentGame.cities[1];
        Assert.Equal(founded.name, again.name);
        Assert.Equal([HeatIncrease1HeatingCluster, Habitations1HabUnit], again.facilities.ConvertAll(f => f.type).Order());
    }

    [Theory]
    [InlineData(0.5, 0.5, 100, "0°N 0°E, 100 cm above sea level")]
    [InlineData(0.25, 0.75, 150, "45°S 90°W, 2 m above sea level")]
    [InlineData(1, 0, 250_000, "90°N 180°E, 2 km above sea level")]
    [InlineData(0.6, 0.4, -350, "18°N 36°E, -350 cm above sea level")]
    public void The_header_says_where_the_place_is(double x, double y, double height, string text)
    {
        city.x = x;
        city.y = y;
        city.elevation = (height + world.seaLevel()) / world.elevationRange;
        Open(city);
        Assert.Equal(text, Screen.thirdSubLabel.Text);
    }

    [Fact]
    public void Buttons_lead_around_all_places_and_know_when_one_is_gone()
    {
        Open(city);
        Assert.Null(Screen.nextSiteButton);
        var second = Found("Borealis", 0.7, 0.4);
        FoundOutpost();
        Screen.UpdateSwitchButtons();
        Step();
        TapText("<< RIDGE");
        Assert.Equal(("RIDGE", "AURORA >>"), (Screen.nameLabel.Text, Screen.nextSiteButton!.Get<Label>()!.Text));
        second.Remove();
        Assert.Null(Screen.previousSiteButton);
        TapText("AURORA >>");
        Assert.Equal("AURORA", Screen.nameLabel.Text);
    }

    [Fact]
    public void The_world_behind_a_city_is_where_it_was_after_a_look_from_orbit()
    {
        Open(city);
        var before = Place();
        TapText("View from Orbit");
        Assert.NotEqual(before, Place());
        TapText("X");
        Assert.Equal((nameof(ExamineCityViewController), before), (Scenes.Active, Place()));

        static (Vector3, Vector3) Place() => (WorldSphere.ShownPlanet!.Position, WorldSphere.ShownPlanet.LocalScale);
    }

    [Fact]
    public void Who_looks_at_a_city_that_perishes_reads_about_it_and_is_back_on_the_world()
    {
        Found("Borealis", 0.7, 0.4);
        Open(city);
        city.Remove();
        new Notice("Asteroid Impact", "").Show();
        Step(1);
        Assert.Equal(nameof(ExamineCityViewController), Scenes.Active);
        TapText("Ok");
        Assert.Equal(nameof(GameViewController), Scenes.Active);
    }

    QVFacility Build(QVFacilityType type)
    {
        var facility = new QVFacility(city);
        city.facilities.Add(facility);
        facility.beginConstructionOfType(type);
        return facility;
    }

    /// <summary>Tests that the row of the selected facility stays highlighted when the list is sorted again.</summary>
    [Fact]
    public void The_row_of_what_is_looked_at_stays_marked_wherever_it_moves()
    {
        Open(city);
        TapRow(0);
        Assert.Equal([true, false], Marks());
        city.addFacilityOfLevel(HeatIncrease1HeatingCluster, 1); // sorted above homes
        Screen.refreshFacilities();
        Assert.Equal([false, true, false], Marks());
        Screen.addCityStatsInfoPanel();
        Assert.Equal([false, false, false], Marks());

        static IEnumerable<bool> Marks() =>
            Enumerable.Range(0, Screen.facilitiesTable.GetNumberOfRowsForTableView(Screen.facilitiesTable.tableView))
            .Select(static row => ((QVBaseTableViewCell)Screen.facilitiesTable.tableView.GetCellAtRow(row)!).background.Color.A > 0);
    }

    /// <summary>
    /// Tests that the page of a facility is updated when its construction is finished. At that moment, the screen sorts the
    /// city's facilities while the world's step is still going through them.
    /// </summary>
    [Fact]
    public void What_is_finished_while_it_is_looked_at_says_so()
    {
        Build(HeatIncrease2Borehole);
        Build(HeatIncrease1HeatingCluster);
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
    public void An_answer_that_comes_after_the_work_has_ended_changes_nothing(string button)
    {
        var facility = Build(HeatIncrease1HeatingCluster);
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
    public void Work_whose_time_is_up_is_not_too_expensive_to_hurry()
    {
        var timer = Build(HeatIncrease1HeatingCluster).constructionTimer;
        QVArchiver.LoadAll().op = 0;
        Open(city);
        TapRow(0);
        timer.iterations = timer.iterationThreshold;
        TapText("Hurry");
        Assert.Empty(Notice.Open);
        Assert.DoesNotContain(Scenes.Find("SafeArea/2552")!.GetAllInChildren<Label>(), label => label.Text == "Hurry");
    }

    [Fact]
    public void An_upgrade_leads_to_the_level_after_the_highest_whatever_the_facility_works_at()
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
    public void All_of_a_city_is_upgraded_and_hurried_with_one_answer()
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
    public void The_page_of_a_mine_follows_a_boost()
    {
        world.mineBoostSecondsRemaining = 7200;
        Open(FoundOutpost(QVMineResource.Carbon));
        TapRow(0);
        Assert.Equal("Carbon\n300.00 kg/min (+800 Credits)\nBoost left: 2h 0m 0s", Income());
        world.mineBoostSecondsRemaining = 0;
        world.clearMineValueCaches();
        Step(2.1);
        Assert.Equal("Carbon\n300.00 kg/min (+400 Credits)", Income());

        static string Income() =>
            Scenes.Find("2552")!.GetAllInChildren<Label>().Single(static label => label.Text.Contains("kg/min")).Text;
    }

    [Fact]
    public void All_mines_are_upgraded_for_the_sum_that_was_named_but_no_empty_one()
    {
        var outpost = FoundOutpost(QVMineResource.Iron, QVMineResource.Carbon, QVMineResource.Rhodium);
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
    public void Nothing_is_paid_for_a_mine_that_runs_out_meanwhile()
    {
        var mine = FoundOutpost(QVMineResource.Iron).modules.Single();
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
    public void Nothing_is_done_when_the_money_has_gone_before_the_answer(bool isOutpost, string action)
    {
        var outpost = FoundOutpost(QVMineResource.Iron);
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
    public void Nothing_is_paid_for_a_place_that_has_gone(string through)
    {
        Open(city);
        TapRow(0);
        var money = world.money;
        if (through == "the sea")
            city.Remove();
        else
            AppDelegate.Open(QVArchiver.LoadGame(world.gameID)!.game);
        TapText("Upgrade");
        Assert.Equal((nameof(GameViewController), money, 0), (Scenes.Active, AppDelegate.currentGame.money, Notice.Open.Count));
    }

    /// <summary>
    /// Tests that a player who buys a slot for a facility but builds nothing gets the premium points back only once, even if two
    /// ways to leave the screen are used at the same time. Every save contains either the points or the slot, no matter when the
    /// game ends.
    /// </summary>
    [Fact]
    public void Who_builds_nothing_gets_the_points_for_the_room_back_once()
    {
        city.population = 1; // enough for one facility
        var points = QVArchiver.LoadAll().op;
        Open(city);
        TapRow(1);
        TapText("Confirm");
        Assert.Equal((nameof(NewFacilityViewController), points - 1, 1),
            (Scenes.Active, QVArchiver.LoadAll().op, city.purchasedFacilities));
        Assert.Equal(1, SavedRoom());
        var screen = Scenes.FindComponent<NewFacilityViewController>()!;
        screen.goBack();
        screen.goBack();
        Assert.Equal((points, 0, 0), (QVArchiver.LoadAll().op, city.purchasedFacilities, SavedRoom()));

        int SavedRoom() => QVArchiver.LoadGame(world.gameID)!.game.cities[0].purchasedFacilities;
    }

    /// <summary>
    /// Tests that the player can only build as many facilities at once as they can afford. The money is just short of the price
    /// of three.
    /// </summary>
    [Fact]
    public void Several_are_built_at_once_as_far_as_the_money_goes()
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
    public void Several_are_built_only_where_there_still_is_room()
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
    public void A_zone_that_is_tapped_at_once_stays_in_the_middle()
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
    public void What_is_found_out_meanwhile_can_be_built_at_once()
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

    /// <summary>Tests that a place can only be given a name that isn't in use. Its own name counts as in use, too.</summary>
    [Theory]
    [InlineData("", "Name Required")]
    [InlineData("  ", "Name Required")]
    [InlineData("Ridge", "Name Already Taken")]
    [InlineData("Ridge ", "Name Already Taken")]
    [InlineData("Aurora", "Name Already Taken")]
    [InlineData("aurora", null)]
    public void A_place_gets_another_name_that_is_free(string name, string? refusal)
    {
        FoundOutpost();
        var partner = Found("Borealis", 0.7, 0.4);
        partner.effects.AddEvent("Trade Route with Aurora", Effect.Money, 1);
        Open(city);
        TapText("Rename");
        Scenes.FindComponent<InputField>()!.Text = name;
        TapText("Rename");
        Assert.Equal(refusal, Notice.Open.SingleOrDefault()?.Title);
        var now = refusal == null ? name : "Aurora";
        Assert.Equal((now, $"Trade Route with {now}"), (city.name, partner.effects.effects[0].ValueForKey("name")));
    }

    [Fact]
    public void A_mine_that_is_torn_down_leaves_dark_ground_also_at_the_edge()
    {
        var outpost = FoundOutpost(QVMineResource.Iron, QVMineResource.Iron);
        var before = outpost.distributionMapForResource(1).GetGrayValues();
        var mine = outpost.modules[0];
        mine.x = 1;
        mine.y = 0;
        mine.resourceQuantity = 0;
        Open(outpost);
        TapRow(0);
        Step(1);
        TapText("Demolish");
        TapText("Confirm");
        var after = outpost.distributionMapForResource(1).GetGrayValues();
        Assert.Equal((1, 100_000 - 2.0), (outpost.modules.Count, world.money));
        Assert.Equal(0, after[463 * 500 + 499]);
        Assert.Equal(before[463 * 500 + 425], after[463 * 500 + 425]);
    }

    [Fact]
    public void What_a_facility_costs_stands_where_it_is_switched_off()
    {
        city.addFacilityOfLevel(HeatIncrease1HeatingCluster, 3);
        CloseNotices();
        Open(city);
        TapRow(0);
        Assert.Equal((true, false), (TellsCost(), IsDisabled()));
        TapText("Disable");
        Step(1);
        Assert.Equal((false, true), (TellsCost(), IsDisabled()));

        bool TellsCost() =>
            Scenes.Find("SafeArea/2552")!.GetAllInChildren<Label>()
            .Any(label => label.Text.EndsWith("\nMaintenance: 1,500 Credits/min"));
        bool IsDisabled() => city.facilities[0].isDisabled;
    }

    [Fact]
    public void Homes_are_switched_off_only_after_a_question_and_all_else_at_once()
    {
        var cluster = city.addFacilityOfLevel(HeatIncrease1HeatingCluster, 3);
        CloseNotices();
        Open(city);
        TapRow(1);
        TapText("Disable");
        Assert.Equal(("Disable Hab", false), (Notice.Open.Single().Title, city.facilities[1].isDisabled));
        Assert.Contains("\n\nPeople who would be lost: 500\n\n", Notice.Open.Single().Text);
        TapText("Cancel");
        TapRow(0);
        TapText("Disable");
        Assert.True(cluster.isDisabled);
        Step(1);
        TapText("Demolish");
        TapText("Confirm");
        Assert.Equal((1, 100_000 - 300.0), (city.facilities.Count, world.money));
    }

    /// <summary>
    /// Tests that the player has to confirm a change after which people outside won't survive the next day. A Kelp Farm produces
    /// 172,800 ppm of oxygen a day at level 1. A leak removes as much as the farm produces at level 3.
    /// </summary>
    [Fact]
    public void What_would_go_wrong_tomorrow_is_asked_about()
    {
        world.airPressure = 100_000;
        world.oxygenContent = 210_000;
        world.orbit.hasBuiltSkyFarm = true;
        world.baseHeat = 287_000 - world.naturalHeatFromPressure();
        world.effects.AddEvent("Leak", Effect.Oxygen, -240);
        var farm = city.addFacilityOfLevel(OxygenIncrease3KelpFarm, 3);
        CloseNotices();
        Open(city);
        TapRow(0);
        Ask("Disable", "Cancel", "0 ppm (people need 180,000)");
        Assert.False(farm.isDisabled);
        var slider = Scenes.FindComponent<Slider>()!;
        var handle = HeadlessHost.CenterOf(slider.Handle!);
        var track = slider.Handle!.Parent!;
        Host.Drag(handle, track.Box.ToScreen(new(0, track.Box.Height / 2)));
        Step(0.8);
        Assert.Equal((3, 3), (farm.level, slider.Value));
        Ask("", "Cancel", "37,200 ppm (people need 180,000)");
        Ask("Disable", "Confirm", "0 ppm (people need 180,000)");
        Assert.True(farm.isDisabled);
        TapText("Enable"); // asks nothing, because this ends the danger
        Assert.Equal((false, 0), (farm.isDisabled, Notice.Open.Count));
        world.effects.AddEvent("Another Leak", Effect.Oxygen, -240);
        TapText("Disable"); // asks nothing, because there will be too little either way
        Assert.Equal((true, 0), (farm.isDisabled, Notice.Open.Count));

        void Ask(string button, string answer, string message)
        {
            if (button != "")
                TapText(button);
            var notice = Notice.Open.Single();
            Assert.Equal("Think of Tomorrow", notice.Title);
            Assert.Contains($"Tomorrow: {message}", notice.Text);
            TapText(answer);
            Step(1);
        }
    }

    /// <summary>
    /// Tests that "Demolish" ignores taps if it has appeared under a resting mouse, until the mouse moves away. Some of the
    /// buttons that open this page are in the same place.
    /// </summary>
    [Fact]
    public void What_comes_up_under_a_resting_mouse_is_not_torn_down()
    {
        Open(city);
        var demolish = HeadlessHost.CenterOf(Scenes.FindComponents<Label>().Find(static label => label.Text == "Demolish")!.Node);
        Host.MoveTo(demolish);
        Open(city);
        Step(5);
        Host.Tap(demolish + new Vector2(1)); // a hand is never quite still
        Assert.Empty(Notice.Open);
        Host.MoveTo(demolish + new Vector2(20));
        Host.Tap(demolish);
        Assert.Equal("Demolish City", Notice.Open.Single().Title);
    }

    /// <summary>
    /// Tests that a quick second tap doesn't demolish a facility. After "Disable", the "Demolish" button is where "Upgrade" was.
    /// </summary>
    [Fact]
    public void A_fast_second_tap_tears_nothing_down()
    {
        city.addFacilityOfLevel(HeatIncrease1HeatingCluster, 1);
        CloseNotices();
        Open(city);
        TapRow(0);
        var upgrade = PlaceOf("Upgrade");
        var disable = PlaceOf("Disable");
        Host.Tap(disable);
        Step(0.5);
        Assert.Equal(upgrade, PlaceOf("Demolish"));
        Host.Tap(upgrade);
        Assert.Empty(Notice.Open);
        Step(1);
        Host.Tap(upgrade);
        Assert.Equal("Demolish Facility", Notice.Open.Single().Title);

        static Vector2 PlaceOf(string button) =>
            HeadlessHost.CenterOf(Scenes.FindComponents<Label>().Last(label => label.Text == button).Node);
    }

    [Fact]
    public void A_slider_takes_homes_only_after_a_question()
    {
        var hab = city.facilities[0];
        hab.changeLevelMax(5);
        city.IncrementPopulationValues(0);
        city.population = city.habitations * 0.8;
        Open(city);
        TapRow(0);
        var slider = Scenes.FindComponent<Slider>()!;
        PullTo(4);
        Assert.Equal((4, 0), (hab.level, Notice.Open.Count));
        PullTo(1);
        Assert.Equal((4, 4, "Too Few Homes"), (hab.level, slider.Value, Notice.Open.Single().Title));
        TapText("Cancel");
        Assert.Equal(4, hab.level);
        PullTo(1);
        TapText("Confirm");
        Assert.Equal((1, 1), (hab.level, slider.Value));

        void PullTo(int level)
        {
            var handle = HeadlessHost.CenterOf(slider.Handle!);
            var track = slider.Handle!.Parent!;
            Host.Drag(handle, track.Box.ToScreen(new(track.Box.Width * (level - 1) / 4, track.Box.Height / 2)));
            Step(0.8);
        }
    }

    [Fact]
    public void A_facility_stays_in_sight_while_its_level_moves_it_down_the_list()
    {
        for (var i = 0; i < 20; i++)
            city.addFacilityOfLevel(HeatIncrease1HeatingCluster, 3);
        CloseNotices();
        Open(city);
        TapRow(0);
        var cluster = city.facilities[0];
        var slider = Scenes.FindComponent<Slider>()!;
        var table = Scenes.FindComponent<ExamineCityViewController>()!.facilitiesTable.tableView;
        foreach (var level in new[] { 1, 3 })
        {
            slider.Value = level;
            Step(0.5);
            Assert.Equal(level, cluster.level);
            Assert.InRange(city.facilities.IndexOf(cluster), table.visibleRowRange.First, table.visibleRowRange.Last);
        }
    }

    [Fact]
    public void Who_is_to_govern_a_lost_city_is_asked_no_more()
    {
        Open(city);
        Scenes.FindComponent<QVSegmentedControl>()!.ControlChanged(1);
        Step(0.5);
        TapText("Assign");
        Assert.NotNull(Scenes.FindComponent<GovernorsSectionViewController>());
        city.Remove();
        Step(1);
        Assert.Null(Scenes.FindComponent<GovernorsSectionViewController>());
        Assert.Equal(nameof(GameViewController), Scenes.Active);
    }
}
