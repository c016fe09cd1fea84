using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Tests;

/// <summary>Tests the missions that defend a world against an asteroid.</summary>
public class DefenseTests : GameTest
{
    readonly QVGame world;

    public DefenseTests()
    {
        world = World();
        world.hasStarted = true;
        world.tutorialStep = TutorialStep.Infinity;
        world.money = 30_000;
        world.firstTimeInGame = false;
        QVArchiver.Save(true, QVConstants.QVHasGivenGDPRConsentUDKey);
        QVArchiver.LoadAll().op = 30;

        world.orbit.hasBuiltShield = true;
        world.worldkillerTimer = new(40000, world.WorldkillerImpact, false);
        world.worldkillerTimer.startCountdown();
    }

    static WorldkillersViewController Screen => Scenes.FindComponent<WorldkillersViewController>()!;

    void Open()
    {
        Host.Open(nameof(WorldkillersViewController));
        Step(0.6);
    }

    [Theory]
    [InlineData(0, 1, 1, 1, 0, 20000, 32400, 0.75)]
    [InlineData(1, 0, 0, 0, 0, 5625, 6075, 0.10546875)]
    [InlineData(2, 1, 1, 1, 1, 100000, 21600, 0.625)]
    [InlineData(0, 2, 2, 2, 2, 93750, 50625, 1)]
    public void The_choices_of_a_plan_determine_its_cost_duration_and_chance(int approach, int training, int equipment,
        int vehicle, int teams, float cost, float duration, float chance)
    {
        var plan = new DefensePlan(approach, training, equipment, vehicle, teams);
        Assert.Equal((cost, duration, chance), (plan.Cost, plan.Duration, plan.Chance));
    }

    [Fact]
    public void Players_who_leave_are_told_when_the_asteroid_will_hit() =>
        Assert.Contains("Incoming Asteroid! Impact in 11h 6m<", ForecastText.DescribeAbsence());

    [Theory]
    [InlineData(null, "and that takes 24h to build")]
    [InlineData(20, "and that takes 20h to build")]
    [InlineData(3, "Planetary Defense Network\nComplete in 3h")]
    public void Without_a_defense_network_the_player_learns_when_it_can_be_ready(int? hoursLeft, string text)
    {
        world.orbit.hasBuiltShield = false;
        if (hoursLeft != null)
        {
            world.orbit.StartConstruction(QVSatelliteType.PlanetaryDefenseNetwork);
            world.orbit.constructShield.iterations = (24 - hoursLeft.Value) * 1800;
        }
        Open();
        Assert.Contains(Scenes.FindComponents<Label>(), label => label.Text.Contains(text));
    }

    /// <summary>Uses only taps, from the warning on the hub until the player is back there.</summary>
    [Fact]
    public void A_mission_can_be_planned_launched_and_hurried_with_taps()
    {
        Host.Open(nameof(GameViewController));
        Step(3);
        TapText("ASTEROID INCOMING!");
        TapText("Launch"); // has no effect without a plan
        Assert.False(world.worldkillerRescueTimer.isActive());

        TapText("Change Its Course");
        TapText("Launch");
        Assert.Equal((10_000, 0.75f, 32400),
            (world.money, world.worldkillerRescueChance, world.worldkillerRescueTimer.timeInterval));

        world.worldkillerRescueChance = 1;
        TapText("Hurry");
        TapText("Confirm");
        // Hurrying costs one point per 1,200 seconds.
        Assert.Equal((1, false, 3), (world.worldkillersCompleted, world.worldkillerTimer.isActive(), QVArchiver.LoadAll().op));

        TapText("Ok");
        Step(1);
        Assert.Equal(nameof(GameViewController), Scenes.Active);
    }

    [Fact]
    public void A_mission_that_would_come_too_late_is_free()
    {
        Open();
        TapText("Vaporize It Entirely");
        TapText("Launch");
        Assert.Equal("Not Enough Money", Assert.Single(Notice.Open).Title);

        CloseNotices();
        Assert.False(world.worldkillerRescueTimer.isActive());

        world.worldkillerTimer.iterations = 15000;
        TapText("Launch");
        Assert.Equal("Not Enough Time", Assert.Single(Notice.Open).Title);

        Notice.Open[0].Choose(Notice.Open[0].Yes);
        Assert.Equal((true, 30_000), (world.worldkillerRescueTimer.isActive(), world.money));
    }

    /// <summary>The mission can end while the player is still being asked whether to hurry it.</summary>
    [Fact]
    public void A_mission_that_has_ended_can_no_longer_be_hurried()
    {
        world.SendRescueMission(new(0, 1, 1, 1, 0));
        Open();
        Screen.HurryMission();
        var hurry = Notice.Open[0];
        world.worldkillerRescueChance = 0;
        world.worldkillerRescueTimer.incrementWithCount(100_000);
        hurry.Choose(hurry.Yes);
        Assert.Equal((30, 0), (QVArchiver.LoadAll().op, world.worldkillersCompleted));

        CloseNotices();
        Step(1);
        Assert.False(Screen.CanLaunchMission()); // the player has to make a new plan

        world.WorldkillerAvoided(null);
        Step(1);
        Assert.Equal(nameof(WorldkillersViewController), Scenes.Active); // stays open until the notice is read

        CloseNotices();
        Step(1);
        Assert.Equal(nameof(GameViewController), Scenes.Active);
    }
}
