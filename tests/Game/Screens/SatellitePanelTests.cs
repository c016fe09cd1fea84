using Verdanova.Engine;
using Verdanova.Game;
using static Verdanova.World.QVSatelliteType;

namespace Verdanova.Tests;

/// <summary>Tests the hub's satellite panel.</summary>
public sealed class SatellitePanelTests : HubTest
{
    readonly QVGame world;
    readonly QVCity city;
    readonly GameViewController hub;

    public SatellitePanelTests()
    {
        world = World();
        world.money = 200_000;
        city = new(null, 0.25, 0.7, 0.9) { population = 100 };
        city.facilities.Add(new(city) { type = QVFacilityType.Population3Spaceport });
        world.cities.Add(city);
        world.SaveChange();
        hub = OpenHub(world);
    }

    Node? Details => hub.mainCanvas!.Node.Find("8765");

    [Theory]
    [InlineData("Mars", QVGameDifficulty.Normal, 3, 6)]
    [InlineData("Mars", QVGameDifficulty.Expert, 3, 7)]
    [InlineData("Cretacea", QVGameDifficulty.Normal, 2, 7)]
    [InlineData("Damu", QVGameDifficulty.Normal, 2, 6, 6)]
    [InlineData("Venus", QVGameDifficulty.Normal, 2, 6)]
    public void The_list_of_satellites_depends_on_the_world(string planet, QVGameDifficulty difficulty, params int[] rows)
    {
        QVArchiver.VictoryHistory().Add(new() { planetName = "Huanca" });
        World(planet).difficulty = difficulty;
        var list = new Node("List").Add<SatellitesListTableViewController>();
        Assert.Equal(rows, Enumerable.Range(0, list.GetNumberOfSectionsForTableView(null!))
            .Select(section => list.GetNumberOfRowsForTableViewInSection(null!, section)));
    }

    [Fact]
    public void Construction_of_a_satellite_can_be_started_canceled_and_hurried()
    {
        Open(SkyFarm);
        Answer("Begin Construction", "Construct Satellite");
        Assert.True(world.orbit.constructSkyFarm.isActive());
        Assert.Equal(150_000, world.money);

        world.orbit.constructSkyFarm.iterations = world.orbit.constructSkyFarm.iterationThreshold / 2;
        Answer("Cancel", "Cancel Satellite Construction");
        Assert.Equal((false, 175_000), (world.orbit.constructSkyFarm.isActive(), world.money));

        Answer("Begin Construction", "Construct Satellite");
        var data = QVArchiver.LoadAll();
        data.op = 71;
        Tap("Hurry");
        Close("Not Enough Orvex Points");

        data.op = 100;
        data.opChange = BRDateTime.MinValue;
        Answer("Hurry", "Hurry Construction");
        Assert.Equal((true, 28), (world.orbit.hasBuiltSkyFarm, QVArchiver.LoadAll().op));
        Assert.NotEqual(BRDateTime.MinValue, QVArchiver.LoadAll().opChange); // or an old cloud copy would restore the points
    }

    /// <summary>Tests that the player can look after people on a moon who have survived the loss of all cities.</summary>
    [Fact]
    public void A_spaceport_on_a_moon_gives_access_to_the_orbit()
    {
        world.cities.Clear();
        Assert.False(hub.canAccessSatellites());

        world.orbit.moons[0].addFacilityOfLevel(QVFacilityType.Population3Spaceport, 1);
        Assert.True(hub.canAccessSatellites());
    }

    [Fact]
    public void The_list_and_the_details_of_a_moon_show_when_settlers_arrive()
    {
        Host.Tap(HeadlessHost.CenterOf(hub.mainCanvas!.Node.Find("bottomLeftButton")!));
        Step(1.6);
        SelectRow(SatellitesListTableViewController.Moons, 1);
        world.orbit.moons[0].addFacilityOfLevel(QVFacilityType.Habitations1HabUnit, 1); // 100 people move in at once
        CloseNotices();
        Step(2.5);

        var list = Scenes.FindComponent<SatellitesListTableViewController>()!.tableView;
        Assert.Equal("pop. 100", ((QVBaseTableViewCell)list.GetCellAtRow(1)!).subtitle.Text);
        Assert.Contains(Details!.GetAllInChildren<Label>(), static label => label.Text.StartsWith("pop. 100 ("));
    }

    [Fact]
    public void A_moon_shows_how_many_people_and_homes_it_has()
    {
        var moon = world.orbit.moons[0];
        moon.population = 500;
        moon.habitations = 200;
        hub.activateSatelliteView();
        Step(1.2);
        SelectRow(SatellitesListTableViewController.Moons, 1);
        Assert.Contains(Details!.GetAllInChildren<Label>(),
            static label => label.Text.StartsWith("pop. 500 (") && label.Text.EndsWith("hab. 200"));
    }

    /// <summary>Tests that the alien ship can't add water that would flood the world at the ideal temperature.</summary>
    [Theory]
    [InlineData(200_000, 1.2, false)] // ice
    [InlineData(390_000, 1.2, false)] // vapor
    [InlineData(200_000, 1, true)]
    [InlineData(287_000, 1.1, true)]
    [InlineData(300_000, 1.2, true)] // lowers the sea
    public void The_sea_level_module_can_be_activated_unless_ice_or_vapor_is_enough(double heat, double water, bool canActivate)
    {
        world.airPressure = 100_000;
        world.SetHeat(heat);
        world.baseSeaLevel = world.idealSeaLevel * water;
        world.seaLevel(forceRefresh: true);
        world.isZorazovodReady = true;
        hub.refreshZorazovodInfoPanel(QVZorazovodModuleType.Sailor);
        Assert.Equal(canActivate, Details!.GetAllInChildren<Label>().Any(static label => label.Text == "Activate"));
    }

    /// <summary>Tests that the player doesn't discharge the alien ship for nothing.</summary>
    [Theory]
    [InlineData(QVZorazovodModuleType.Warrior, 0.95, "Activate")]
    [InlineData(QVZorazovodModuleType.Warrior, 1, "The artifact no longer strikes.")]
    [InlineData(QVZorazovodModuleType.Teacher, 1, "Nothing is being researched.")]
    [InlineData(QVZorazovodModuleType.Healer, 1, "Activate")]
    public void A_module_can_only_be_activated_if_it_has_something_to_do(QVZorazovodModuleType module, double decryption,
        string text)
    {
        world.independence = decryption;
        world.isZorazovodReady = true;
        hub.refreshZorazovodInfoPanel(module);
        Assert.Contains(Details!.GetAllInChildren<Label>(), label => label.Text == text);
    }

    [Fact]
    public void Escape_closes_the_details_and_then_the_panel()
    {
        Host.Tap("Canvas/SafeArea/HexField/bottomLeftButton");
        Step(2);
        SelectRow(SatellitesListTableViewController.Structures, 1);
        Assert.NotNull(Details);

        Host.PressKey(Key.Escape);
        Step(0.5);
        Assert.Equal((true, true), (Details == null, hub.buttonsOntopRow));

        Host.PressKey(Key.Escape);
        Assert.False(hub.buttonsOntopRow);
    }

    [Fact]
    public void Confirmed_construction_is_checked_again()
    {
        Open(SkyFarm);
        Tap("Begin Construction");
        var question = Notice.Open.Single();
        world.money = 10;
        question.Choose(question.Yes);
        Close("Not Enough Credits");

        world.paused = true;
        hub.beginSatelliteConstruction(SkyFarm);
        Close("Game Paused");
        Assert.Equal((false, 10), (world.orbit.constructSkyFarm.isActive(), world.money));
    }

    [Fact]
    public void The_space_elevator_requires_a_city_on_the_equator()
    {
        Open(SpaceElevator);
        Tap("Begin Construction");
        var refusal = Notice.Open.Single();
        Assert.Equal("No Socket Site Available", refusal.Title);

        refusal.Close();

        city.y = 0.5;
        Answer("Begin Construction", "Construct Satellite");
        Assert.Equal((true, city.siteID), (world.orbit.constructSpaceElevator.isActive(), world.orbit.elevatorBase));
    }

    /// <summary>
    /// Places on a small world must be far apart. The popup says which of them to demolish: as few as possible, and uninhabited
    /// ones first.
    /// </summary>
    [Fact]
    public void The_player_is_told_which_places_block_the_equator()
    {
        world.planetSize = QVPlanetSize.Tiny;
        world.airPressure = 0;
        city.y = 0.45;
        foreach (var x in new[] { 0, 0.75 })
            world.cities.Add(new(null, x, 0.45, 0.9) { population = 1000 });
        world.outposts.Add(new() { name = "Pit", x = 0.5, y = 0.55, elevation = 0.9 });
        Assert.EndsWith("you would have to demolish: Pit", GetRefusal(canChooseSite: false));

        world.outposts[0].Remove();
        GetRefusal(canChooseSite: true);
        world.airPressure = 100_000;
        world.baseHeat = 295400;
        world.baseSeaLevel = 2 * world.elevationRange;
        world.seaLevel(forceRefresh: true);
        Assert.Contains("water, lava or villages are in the way", GetRefusal(canChooseSite: false));

        string GetRefusal(bool canChooseSite)
        {
            CloseNotices();
            hub.beginSatelliteConstruction(SpaceElevator);
            var refusal = Notice.Open.Single();
            Assert.Equal(("No Socket Site Available", canChooseSite), (refusal.Title, refusal.No != null));
            return refusal.Text;
        }
    }

    [Fact]
    public void The_goal_of_the_soletta_can_be_changed_while_the_world_runs()
    {
        var orbit = world.orbit;
        orbit.hasBuiltSoletta = true;
        orbit.solettaGoal = 287000;
        Open(Soletta);
        var slider = Details!.GetInChildren<Slider>()!;
        var field = orbit.solettaGoalLabel!;
        Tap("Disable");
        Assert.Equal((0, "Disabled", 0), (orbit.solettaGoal, field.Text, slider.Value));

        Tap("Enable");
        Assert.Equal((287000, "287,000"), (orbit.solettaGoal, field.Text));

        DragSlider(slider, 1.1f);
        Assert.Equal((387000, "387,000"), (orbit.solettaGoal, field.Text));

        world.paused = true;
        slider.Value = 0.2f;
        Close("Game Paused");
        slider.Value = 0.4f; // the player has already been told
        Assert.Empty(Notice.Open);
        Assert.Equal((387000, 1), (orbit.solettaGoal, slider.Value));
    }

    [Theory]
    [InlineData(110000, "Disable")] // below the slider's minimum
    [InlineData(287000, "slide")]
    [InlineData(287000, "type")]
    public void Enabling_the_soletta_restores_its_previous_goal(double goal, string howToDisable)
    {
        var orbit = world.orbit;
        orbit.hasBuiltSoletta = true;
        orbit.solettaGoal = goal;
        Open(Soletta);
        var slider = Details!.GetInChildren<Slider>()!;
        var field = orbit.solettaGoalLabel!;

        if (howToDisable == "Disable")
        {
            Tap(howToDisable);
        }
        else if (howToDisable == "slide")
        {
            DragSlider(slider, 0);
        }
        else
        {
            TypeGoal(field, "0");
            Close("Number Required");
        }
        Assert.Equal((0, "Disabled"), (orbit.solettaGoal, field.Text));

        Tap("Enable");
        Assert.Equal((goal, Numbers.Format(goal)), (orbit.solettaGoal, field.Text));
        Tap("Disable");
        Assert.Equal(0, orbit.solettaGoal);
    }

    /// <summary>At 336 K, a third of the water is vapor, which becomes sea when the world cools down.</summary>
    [Theory]
    [InlineData("slide")]
    [InlineData("type")]
    [InlineData("Enable")]
    public void A_soletta_goal_that_would_drown_a_city_must_be_confirmed(string method)
    {
        var orbit = world.orbit;
        var oldGoal = method == "Enable" ? 0 : 336000;
        world.airPressure = 100_000;
        world.baseSeaLevel = city.heightAboveNadir() * 1.2;
        world.SetHeat(336000);
        orbit.hasBuiltSoletta = true;
        orbit.solettaGoal = oldGoal;
        orbit.lastSolettaGoal = 297000;

        Open(Soletta);
        var slider = Details!.GetInChildren<Slider>()!;
        var field = orbit.solettaGoalLabel!;
        var sliderValue = slider.Value;
        var textBefore = field.Text;

        Choose("Cancel");
        Assert.Equal((oldGoal, sliderValue, textBefore), (orbit.solettaGoal, slider.Value, field.Text));

        Choose("Confirm");
        Assert.Equal((297000, 0.55f, "297,000"), (orbit.solettaGoal, slider.Value, field.Text));
        Assert.Contains(Details!.GetAllInChildren<Label>(), static label => label.Text == "Disable");

        void Choose(string answer)
        {
            if (method == "Enable")
                Tap(method);
            else if (method == "type")
                TypeGoal(field, "297,000");
            else
                DragSlider(slider, 0.55f,
                    beforeRelease: () => Assert.Equal((oldGoal, "297,000", 0),
                        (orbit.solettaGoal, field.Text, Notice.Open.Count)));
            var question = Notice.Open.Single();
            Assert.Equal(("Think of Tomorrow", oldGoal), (question.Title, orbit.solettaGoal));
            Assert.Contains("a city drowns at", question.Text);
            question.Choose(answer == "Confirm" ? question.Yes : question.No!);
        }
    }

    /// <summary>Drags the slider's handle to a point on its track, and holds it there for three seconds.</summary>
    /// <param name="position">The point on the track, from 0 at the left end to 1 at the right end.</param>
    /// <param name="beforeRelease">Called before the handle is released.</param>
    void DragSlider(Slider slider, float position, Action? beforeRelease = null)
    {
        var track = slider.Handle!.Parent!;
        Host.PressMouse(HeadlessHost.CenterOf(slider.Handle!));
        Host.MoveTo(track.Box.ToScreen(new(track.Box.Width * position, track.Box.Height / 2)));
        Step(3);
        beforeRelease?.Invoke();
        Host.ReleaseMouse();
    }

    static void TypeGoal(InputField field, string text)
    {
        Keyboard.Focus = field;
        field.Text = text;
        Keyboard.Focus = null;
    }

    void Open(QVSatelliteType type)
    {
        hub.activateSatelliteView();
        Step(1.2);
        SelectRow(SatellitesListTableViewController.Structures, 1 + (int)type);
    }

    void SelectRow(int section, int row)
    {
        var list = Scenes.FindComponent<SatellitesListTableViewController>()!;
        list.didSelectRowInTableViewAtIndexPath(list.tableView, new(section, row));
        Step(0.5);
    }

    void Tap(string button)
    {
        Step(0.4);
        var label = Details!.GetAllInChildren<Label>().Single(label => label.Text == button);
        Host.Tap(HeadlessHost.CenterOf(label.Node));
    }

    void Answer(string button, string title)
    {
        Tap(button);
        var question = Notice.Open.Single();
        Assert.Equal(title, question.Title);
        question.Choose(question.Yes);
        CloseNotices();
    }

    static void Close(string title)
    {
        Assert.Equal(title, Notice.Open.Single().Title);
        Notice.Open.Single().Close();
    }
}
