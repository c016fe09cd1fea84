using System.Numerics;
using Verdanova.Engine;
using Verdanova.Game;
using static Verdanova.World.QVFacilityType;

namespace Verdanova.Tests;

/// <summary>Tests opening the screens for cities and outposts, their headers, and their names.</summary>
public class CityScreenTests : CityScreenTest
{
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
    public void Screens_do_not_confuse_people_with_homes()
    {
        Open(city);
        Assert.Equal(("pop. 500 ", "hab. 100"), (Screen.subLabel.Text, Screen.secondSubLabel.Text));
        Assert.StartsWith("pop. 500 (", SitesListTableViewController.DescribePopulation(city));
        Assert.Equal("100", new PopulationPage().Current(world).Text);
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

        static IEnumerable<bool> GetHighlights()
        {
            var table = Screen.facilitiesTable.tableView;
            return Enumerable.Range(0, Screen.facilitiesTable.GetNumberOfRowsForTableView(table))
                .Select(row => ((QVBaseTableViewCell)table.GetCellAtRow(row)!).background.Color.A > 0);
        }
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

    /// <summary>
    /// Tests that the page of a mine says how long the mine really lasts: at high speed, and at normal speed after the machine
    /// has slept. The bar shows how much ore has been extracted, even if the world was paused for weeks.
    /// </summary>
    [Fact]
    public void The_countdown_of_a_mine_follows_the_game_speed()
    {
        var outpost = AddOutpost(QVMineResource.Carbon);
        const int HarvestPerHour = 18_000;
        outpost.modules[0].resourceQuantity = 20 * HarvestPerHour;
        outpost.modules[0].initialResourceQuantity = 25 * HarvestPerHour;
        outpost.modules[0].established = Time.Now.AddDays(-21);
        world.speedMultiplier = 10;
        Open(outpost);
        TapRow(0);
        Assert.Equal("Depletion in 2h 0m 0s", GetCountdown());
        Assert.Equal(0.2f, Scenes.Find("2552")!.GetInChildren<RKCountdownProgressBar>()!.progress, 0.001f);

        Clock.Advance(TimeSpan.FromHours(2));
        AppDelegate.incrementGame();
        Step(0.1);
        Assert.StartsWith("Depletion in 17h 59m", GetCountdown());

        static string GetCountdown() => Scenes.Find("2552")!.GetInChildren<RKCountdownLabel>()!.Text;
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

    /// <summary>
    /// Tests that the panel about a moon doesn't keep saying that nobody lives there when the first homes are finished.
    /// </summary>
    [Fact]
    public void The_panel_about_a_place_shows_what_has_happened_since_it_was_opened()
    {
        var moon = world.orbit.moons[0];
        Open(moon);
        Assert.True(IsShown("NO CITY ESTABLISHED"));

        moon.addFacilityOfLevel(Habitations1HabUnit, 1);
        moon.effects.AddEvent("Film Studio", Effect.Money, 2);
        CloseNotices();
        Step(2.5);
        Assert.Equal((false, true), (IsShown("NO CITY ESTABLISHED"), IsShown("+2,000 Credits/min")));

        static bool IsShown(string text) =>
            Scenes.Find("SafeArea/2552")!.GetAllInChildren<Label>().Exists(label => label.Text.Contains(text));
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

    [Theory]
    [InlineData(0.32, 0.52)]
    [InlineData(0.9, 0.2)]
    public void The_view_from_orbit_is_centered_on_the_place(double x, double y)
    {
        Open(AddCity("Kasei", x, y));
        Screen.viewFromOrbit();
        Step(0.5);
        var planet = AppDelegate.currentPlanetSphere!;
        var center = planet.Get<Sphere>()!.Intersect(new Ray(planet.Position - new Vector3(0, 0, 9), Vector3.UnitZ))!.Value;
        Assert.Equal((x, 1 - y), (center.X, center.Y), AreClose);

        Host.PressKey(Key.Escape);
        Step(0.1);
        Assert.Equal("Kasei", Screen.site.name);

        static bool AreClose((double X, double Y) a, (double X, double Y) b) => Math.Abs(a.X - b.X) + Math.Abs(a.Y - b.Y) < 0.01;
    }
}
