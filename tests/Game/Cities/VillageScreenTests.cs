using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Tests;

/// <summary>Tests the screens for villages and their missions, mostly with taps.</summary>
public class VillageScreenTests : GameTest
{
    readonly QVGame world;
    readonly QVVillage village;

    public VillageScreenTests()
    {
        world = World("Chibania");
        world.hasStarted = true;
        world.tutorialStep = TutorialStep.Infinity;
        world.money = 1000;
        world.SetupPlanetSpecifics();
        RandomPlanetName.Instanc.notAutomaticCreation = true;
        world.cities.Add(new("Aurora", 0.4, 0.4) { population = 500 });
        village = world.natives.villages[0];
        QVArchiver.LoadAll().op = 5;
    }

    static VillageViewController Screen => Scenes.FindComponent<VillageViewController>()!;

    void Open()
    {
        AppDelegate.segueObjectValues["VillageViewController.site"] = village;
        Host.Open(nameof(VillageViewController));
        Step(0.5);
    }

    static bool IsShown(string text) => Scenes.FindComponents<Label>().Any(label => label.Text == text);

    /// <summary>Tests the first contact with taps alone, starting from the hub.</summary>
    [Fact]
    public void First_contact_can_be_made_and_hurried_with_taps()
    {
        QVArchiver.Save(true, QVConstants.QVHasGivenGDPRConsentUDKey);
        world.firstTimeInGame = false;
        Host.Open(nameof(GameViewController));
        Step(3);
        Host.Tap(HeadlessHost.CenterOf(Scenes.FindComponent<GameViewController>()!.mainCanvas!.Node.Find("centerButton")!));
        Step(1.6);

        var places = Scenes.FindComponent<TableView>()!;
        places.scrollY = places.scrollableHeight;
        Step(0.1);
        TapText(village.name);
        TapText($"Examine {village.name}");

        TapText("+ Make First Contact");
        TapText("We Come in Peace");
        TapText("Begin Mission");
        Assert.Equal((nameof(VillageViewController), 950), (Scenes.Active, world.money));

        TapText("We Come in Peace");
        // While the mission is running, its page doesn't reveal the outcome.
        Assert.Contains(Scenes.FindComponents<Label>(), static label => label.Text.Contains("Nobody knows how they will answer"));
        Assert.False(IsShown("100% chance of success"));

        TapText("Hurry");
        TapText("Confirm");
        Assert.Equal((true, 3, null), (village.hasBeenContacted, QVArchiver.LoadAll().op, village.RunningMission));

        CloseNotices();
        Step(1);
        Assert.True(IsShown("+ Begin New Mission") && IsShown("Succeeded") && !IsShown("Hurry"));
    }

    [Fact]
    public void Only_a_climate_that_hurts_the_natives_lowers_their_happiness()
    {
        Open();
        TapText("Health");
        Assert.True(IsShown("0% Happiness Penalty"));

        world.airPressure = 0;
        Step(3);
        Assert.True(IsShown("100% Happiness Penalty"));
    }

    [Fact]
    public void Canceling_a_mission_refunds_the_unfinished_part()
    {
        var mission = QVNativeMission.GetMissionsFor(village)[1];
        mission.Start();
        mission.missionTimer.iterations = 450;
        Open();
        TapText("We Come in Peace");
        TapText("Cancel");
        TapText("Confirm");
        Assert.Equal((1025, null, 0), (world.money, village.RunningMission, village.missions.Count));

        CloseNotices();
        Screen.cancelMissionTapped(mission);
        Screen.hurryMissionTapped(mission);
        Assert.Empty(Notice.Open);
        Assert.False(IsShown("Cancel"));
    }

    /// <summary>Tests that the countdown of a mission is right at each game speed, because missions follow it.</summary>
    [Theory]
    [InlineData(1, 30)]
    [InlineData(10, 3)]
    public void The_countdown_of_a_mission_follows_the_game_speed(int speed, int minutes)
    {
        world.speedMultiplier = speed;
        QVNativeMission.GetMissionsFor(village)[1].Start();
        Open();
        TapText("We Come in Peace");
        Assert.True(IsShown($"Completion in {minutes}m 0s"));

        AdvanceMinutes(minutes - 1);
        Assert.NotNull(village.RunningMission);
        AdvanceMinutes(1);
        Assert.Null(village.RunningMission);

        void AdvanceMinutes(int count)
        {
            var increments = count * QVMine.IncrementsPerMinute;
            world.incrementResources(increments * speed, increments);
        }
    }

    /// <summary>Tests that a mission costs nothing if it has become impossible while the player was reading about it.</summary>
    [Theory]
    [InlineData("paused")]
    [InlineData("left")]
    [InlineData("busy")]
    [InlineData("poor")]
    public void A_mission_that_has_become_impossible_costs_nothing(string change)
    {
        AppDelegate.segueObjectValues["NewNativeMissionViewController.site"] = village;
        Host.Open(nameof(NewNativeMissionViewController));
        Step(0.5);
        TapText("A Show of Strength");

        if (change == "paused")
            world.isPaused = true;
        else if (change == "left")
            village.Remove();
        else if (change == "busy")
            QVNativeMission.GetMissionsFor(village)[0].Start();
        else
            world.money = 49.9;

        var money = world.money;
        TapText("Begin Mission");
        Assert.Equal(money, world.money);
        Assert.NotEqual("A Show of Strength", village.RunningMission?.title);
        Assert.Equal(change switch
        {
            "poor" => nameof(NewNativeMissionViewController),
            "left" => nameof(GameViewController),
            _ => nameof(VillageViewController),
        }, Scenes.Active);
    }

    /// <summary>Tests the list of missions after the first contact, where they are grouped by type under headers.</summary>
    [Fact]
    public void Every_possible_mission_is_listed()
    {
        village.hasBeenContacted = true;
        AppDelegate.segueObjectValues["NewNativeMissionViewController.site"] = village;
        Host.Open(nameof(NewNativeMissionViewController));
        Step(0.5);
        var list = Scenes.FindComponent<NewNativeMissionViewController>()!.missionTable;
        var rows = Enumerable.Range(0, list.tableView.RowCount)
            .Select(row => list.MissionAt(list.GetIndexPathInTableViewForRow(list.tableView, row)));
        Assert.Equal(list.availableMissions.OrderBy(static mission => mission.type), rows.OfType<QVNativeMission>());
    }

    [Theory]
    [InlineData(1280, 58)]
    [InlineData(1680, 44)]
    public void The_row_of_a_mission_fits_its_text(int width, float height)
    {
        Verdanova.Engine.Screen.Resize(width, 720);
        village.hasBeenContacted = true;
        AppDelegate.segueObjectValues["NewNativeMissionViewController.site"] = village;
        Host.Open(nameof(NewNativeMissionViewController));
        Step(0.5);
        var cell = Scenes.FindComponents<QVBaseTableViewCell>().Single(static cell => cell.title.Text == "Alien Abduction");
        Assert.Equal(height, cell.Node.height());
    }

    [Fact]
    public void First_contact_requires_people_and_natives()
    {
        Open();
        world.cities[0].population = 0;
        TapText("+ Make First Contact");
        Assert.Equal("Boots on the Ground", Assert.Single(Notice.Open).Title);

        CloseNotices();

        world.cities[0].population = 500;
        Step(3); // the population is cached for two seconds
        village.Remove();
        TapText("+ Make First Contact");
        var news = Assert.Single(Notice.Open);
        Assert.Equal(("Village Abandoned", false), (news.Title, news.Text.Contains('%')));

        TapText("Ok");
        Step(1);
        Assert.Equal(nameof(GameViewController), Scenes.Active);
    }
}
