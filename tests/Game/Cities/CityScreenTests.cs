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
        city = AddCity("Aurora", 0.4, 0.4);
        city.addFacilityOfLevel(Habitations1HabUnit, 1);
        city.population = 500;
        CloseNotices();
    }

    static ExamineCityViewController Screen => Scenes.FindComponent<ExamineCityViewController>()!;

    QVCity AddCity(string name, double x, double y)
    {
        RandomPlanetName.Instanc.notAutomaticCreation = true;
        var founded = new QVCity(name, x, y);
        world.cities.Add(founded);
        return founded;
    }

    QVOutpost AddOutpost(params QVMineResource[] resources)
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
    public void A_city_and_a_facility_can_be_built_with_taps_and_are_saved()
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

        var newCity = world.cities[1];
        var heatGrowthBefore = world.heatGrowthStatus();
        var moneyBefore = world.money;

        TapRow(1);
        TapText("Temperature");
        TapText("Heating Cluster");
        TapText("Build");
        Assert.Equal((nameof(ExamineCityViewController), HeatIncrease1HeatingCluster, moneyBefore - 250),
            (Scenes.Active, newCity.facilities.Single(f => f.isBuilding()).constructionType, world.money));
        Assert.StartsWith("(Under Construction) Heating Cluster",
            ((QVBaseTableViewCell)Screen.facilitiesTable.tableView.GetCellAtRow(0)!).title.Text);

        TapText("X");
        Assert.Equal(nameof(GameViewController), Scenes.Active);

        Clock.Advance(TimeSpan.FromHours(1));
        AppDelegate.incrementGame();
        Clock.Advance(TimeSpan.FromSeconds(10));
        Assert.Equal(heatGrowthBefore + 4, world.heatGrowthStatus(), 0.5);

        Loop.Quit();
        Restart();
        AppDelegate.currentGame = new();
        Host.Open(nameof(AppDelegate));
        Step(1);
        var loadedCity = AppDelegate.currentGame.cities[1];
        Assert.Equal(newCity.name, loadedCity.name);
        Assert.Equal([HeatIncrease1HeatingCluster, Habitations1HabUnit], loadedCity.facilities.ConvertAll(f => f.type).Order());
    }

    [Theory]
    [InlineData(0.5, 0.5, 100, "0°N 0°E, 100 cm above sea level")]
    [InlineData(0.25, 0.75, 150, "45°S 90°W, 2 m above sea level")]
    [InlineData(1, 0, 250_000, "90°N 180°E, 2 km above sea level")]
    [InlineData(0.6, 0.4, -350, "18°N 36°E, -350 cm above sea level")]
    public void The_header_shows_coordinates_and_elevation(double x, double y, double height, string text)
    {
        city.x = x;
        city.y = y;
        city.elevation = (height + world.seaLevel()) / world.elevationRange;
        Open(city);
        Assert.Equal(text, Screen.thirdSubLabel.Text);
    }

    [Fact]
    public void The_player_can_switch_between_existing_places()
    {
        Open(city);
        Assert.Null(Screen.nextSiteButton);

        var second = AddCity("Borealis", 0.7, 0.4);
        AddOutpost();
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
    public void The_globe_returns_to_its_position_after_the_view_from_orbit()
    {
        Open(city);
        var placementBefore = GetGlobePlacement();
        TapText("View from Orbit");
        Assert.NotEqual(placementBefore, GetGlobePlacement());
        TapText("X");
        Assert.Equal((nameof(ExamineCityViewController), placementBefore), (Scenes.Active, GetGlobePlacement()));

        static (Vector3, Vector3) GetGlobePlacement() => (WorldSphere.ShownPlanet!.Position, WorldSphere.ShownPlanet.LocalScale);
    }

    [Fact]
    public void The_screen_of_a_lost_city_closes_after_the_news()
    {
        AddCity("Borealis", 0.7, 0.4);
        Open(city);
        city.Remove();
        new Notice("Asteroid Impact", "").Show();
        Step(1);
        Assert.Equal(nameof(ExamineCityViewController), Scenes.Active);
        TapText("Ok");
        Assert.Equal(nameof(GameViewController), Scenes.Active);
    }

    QVFacility StartConstruction(QVFacilityType type)
    {
        var facility = new QVFacility(city);
        city.facilities.Add(facility);
        facility.beginConstructionOfType(type);
        return facility;
    }

    /// <summary>Tests that the row of the selected facility stays highlighted when the list is sorted again.</summary>
    [Fact]
    public void The_selected_facility_stays_highlighted_when_the_list_is_sorted()
    {
        Open(city);
        TapRow(0);
        Assert.Equal([true, false], GetHighlights());

        city.addFacilityOfLevel(HeatIncrease1HeatingCluster, 1); // sorted above homes
        Screen.refreshFacilities();
        Assert.Equal([false, true, false], GetHighlights());

        Screen.addCityStatsInfoPanel();
        Assert.Equal([false, false, false], GetHighlights());

        static IEnumerable<bool> GetHighlights() =>
            Enumerable.Range(0, Screen.facilitiesTable.GetNumberOfRowsForTableView(Screen.facilitiesTable.tableView))
            .Select(static row => ((QVBaseTableViewCell)Screen.facilitiesTable.tableView.GetCellAtRow(row)!).background.Color.A > 0);
    }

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
    public void The_page_of_a_mine_is_updated_when_a_boost_ends()
    {
        world.mineBoostSecondsRemaining = 7200;
        Open(AddOutpost(QVMineResource.Carbon));
        TapRow(0);
        Assert.Equal("Carbon\n300.00 kg/min (+800 Credits)\nBoost left: 2h 0m 0s", GetIncomeText());

        world.mineBoostSecondsRemaining = 0;
        world.clearMineValueCaches();
        Step(2.1);
        Assert.Equal("Carbon\n300.00 kg/min (+400 Credits)", GetIncomeText());

        static string GetIncomeText() =>
            Scenes.Find("2552")!.GetAllInChildren<Label>().Single(static label => label.Text.Contains("kg/min")).Text;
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

    /// <summary>Tests that a place can only be given a name that isn't in use. Its own name counts as in use, too.</summary>
    [Theory]
    [InlineData("", "Name Required")]
    [InlineData("  ", "Name Required")]
    [InlineData("Ridge", "Name Already Taken")]
    [InlineData("Ridge ", "Name Already Taken")]
    [InlineData("Aurora", "Name Already Taken")]
    [InlineData("aurora", null)]
    public void A_place_can_be_renamed_to_an_unused_name(string name, string? refusal)
    {
        AddOutpost();
        var partner = AddCity("Borealis", 0.7, 0.4);
        partner.effects.AddEvent("Trade Route with Aurora", Effect.Money, 1);
        Open(city);
        TapText("Rename");
        Scenes.FindComponent<InputField>()!.Text = name;
        TapText("Rename");
        Assert.Equal(refusal, Notice.Open.SingleOrDefault()?.Title);

        var expectedName = refusal == null ? name : "Aurora";
        Assert.Equal((expectedName, $"Trade Route with {expectedName}"),
            (city.name, partner.effects.effects[0].ValueForKey("name")));
    }

    [Fact]
    public void Demolishing_a_mine_depletes_the_ground_around_it()
    {
        var outpost = AddOutpost(QVMineResource.Iron, QVMineResource.Iron);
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
    public void The_maintenance_of_a_facility_is_shown_while_it_is_enabled()
    {
        city.addFacilityOfLevel(HeatIncrease1HeatingCluster, 3);
        CloseNotices();
        Open(city);
        TapRow(0);
        Assert.Equal((true, false), (ShowsMaintenance(), IsDisabled()));

        TapText("Disable");
        Step(1);
        Assert.Equal((false, true), (ShowsMaintenance(), IsDisabled()));

        bool ShowsMaintenance() =>
            Scenes.Find("SafeArea/2552")!.GetAllInChildren<Label>()
            .Any(label => label.Text.EndsWith("\nMaintenance: 1,500 Credits/min"));
        bool IsDisabled() => city.facilities[0].isDisabled;
    }

    [Fact]
    public void Only_disabling_homes_must_be_confirmed()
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
    public void A_change_that_will_kill_people_within_a_day_must_be_confirmed()
    {
        world.airPressure = 100_000;
        world.oxygenContent = 210_000;
        world.orbit.hasBuiltSkyFarm = true;
        world.SetHeat(287_000);
        world.effects.AddEvent("Leak", Effect.Oxygen, -240);
        var farm = city.addFacilityOfLevel(OxygenIncrease3KelpFarm, 3);
        CloseNotices();

        Open(city);
        TapRow(0);
        AnswerWarning("Disable", "Cancel", "0 ppm (people need 180,000)");
        Assert.False(farm.isDisabled);

        var slider = Scenes.FindComponent<Slider>()!;
        var handle = HeadlessHost.CenterOf(slider.Handle!);
        var track = slider.Handle!.Parent!;
        Host.Drag(handle, track.Box.ToScreen(new(0, track.Box.Height / 2)));
        Step(0.8);
        Assert.Equal((3, 3), (farm.level, slider.Value));

        AnswerWarning("", "Cancel", "37,200 ppm (people need 180,000)");
        AnswerWarning("Disable", "Confirm", "0 ppm (people need 180,000)");
        Assert.True(farm.isDisabled);

        TapText("Enable"); // asks nothing, because this ends the danger
        Assert.Equal((false, 0), (farm.isDisabled, Notice.Open.Count));

        world.effects.AddEvent("Another Leak", Effect.Oxygen, -240);
        TapText("Disable"); // asks nothing, because there will be too little either way
        Assert.Equal((true, 0), (farm.isDisabled, Notice.Open.Count));

        void AnswerWarning(string button, string answer, string message)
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
    public void Demolish_ignores_taps_if_it_appeared_under_a_resting_mouse()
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
    public void A_quick_second_tap_does_not_demolish_anything()
    {
        city.addFacilityOfLevel(HeatIncrease1HeatingCluster, 1);
        CloseNotices();
        Open(city);
        TapRow(0);
        var upgrade = FindButtonPosition("Upgrade");
        var disable = FindButtonPosition("Disable");
        Host.Tap(disable);
        Step(0.5);
        Assert.Equal(upgrade, FindButtonPosition("Demolish"));

        Host.Tap(upgrade);
        Assert.Empty(Notice.Open);

        Step(1);
        Host.Tap(upgrade);
        Assert.Equal("Demolish Facility", Notice.Open.Single().Title);

        static Vector2 FindButtonPosition(string button) =>
            HeadlessHost.CenterOf(Scenes.FindComponents<Label>().Last(label => label.Text == button).Node);
    }

    [Fact]
    public void Lowering_the_level_of_homes_must_be_confirmed()
    {
        var hab = city.facilities[0];
        hab.changeLevelMax(5);
        city.IncrementPopulationValues(0);
        city.population = city.habitations * 0.8;
        Open(city);
        TapRow(0);
        var slider = Scenes.FindComponent<Slider>()!;
        DragSliderTo(4);
        Assert.Equal((4, 0), (hab.level, Notice.Open.Count));

        DragSliderTo(1);
        Assert.Equal((4, 4, "Too Few Homes"), (hab.level, slider.Value, Notice.Open.Single().Title));
        TapText("Cancel");
        Assert.Equal(4, hab.level);

        DragSliderTo(1);
        TapText("Confirm");
        Assert.Equal((1, 1), (hab.level, slider.Value));

        void DragSliderTo(int level)
        {
            var handle = HeadlessHost.CenterOf(slider.Handle!);
            var track = slider.Handle!.Parent!;
            Host.Drag(handle, track.Box.ToScreen(new(track.Box.Width * (level - 1) / 4, track.Box.Height / 2)));
            Step(0.8);
        }
    }

    [Fact]
    public void The_list_scrolls_to_a_facility_that_moves_because_of_its_level()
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
    public void The_list_of_governors_closes_when_the_city_is_lost()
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
