using Verdanova.Engine;
using Verdanova.Game;
using static Verdanova.World.QVFacilityType;

namespace Verdanova.Tests;

public class ResearchTests : GameTest
{
    [Theory]
    [InlineData(HeatIncrease1HeatingCluster, QVGameDifficulty.Normal, 0, 3600, 1800)]
    [InlineData(HeatIncrease3OrbitalMirror, QVGameDifficulty.Expert, 0.6, 10080, 5040)]
    [InlineData(HeatIncrease2Borehole, QVGameDifficulty.Beginner, -1, 2700, 1350)]
    // Halves are rounded to the nearest even number.
    [InlineData(HeatIncrease1HeatingCluster, QVGameDifficulty.Normal, 1.4438888888888888, 1001, 500)]
    [InlineData(HeatIncrease1HeatingCluster, QVGameDifficulty.Normal, 1.4427777777777778, 1003, 502)]
    public void Research_time_depends_on_difficulty_and_culture(QVFacilityType type, QVGameDifficulty difficulty, double values,
        double seconds, int steps)
    {
        var world = World();
        world.difficulty = difficulty;
        world.values = values;
        world.money = 10000;
        Assert.Equal(seconds, world.researchTimeForType(type), 1e-6);

        world.beginResearchOfType(type);
        var project = world.research.projects.Single();
        Assert.Equal((type, steps, steps * 2), (project.type, project.incrementsTotal, project.SecondsRemaining()));
        Assert.Equal(10000 - QVFacility.infoForType(type)!["researchPrice"].doubleValue(), world.money);
        Assert.True(QVArchiver.Exists($"Research_{(int)type}"));
    }

    [Fact]
    public void Research_ends_after_its_duration()
    {
        var world = World();
        world.research.BeginResearch(PressureIncrease1ThermalDust, 5);
        world.research.BeginResearch(HeatIncrease2Borehole, 100);
        world.AddMission(new("RESEARCHHotDust", QVMissionType.ResearchrThermalDust, 0, 1));
        world.research.IncrementWithCount(4);
        Assert.False(world.hasResearchedType(PressureIncrease1ThermalDust));

        world.research.IncrementWithCount(95);
        Assert.Equal((true, false),
            (world.hasResearchedType(PressureIncrease1ThermalDust), world.research.IsResearching(PressureIncrease1ThermalDust)));
        Assert.Equal(1, world.research.projects.Single().incrementsRemaining);
        Assert.True(world.currentMissions.Single().ShouldComplete());
        Assert.StartsWith("Our scientists now know how to build this: Thermal Dust.\n\nTo begin", Notice.Open.Single().Text);
    }

    [Fact]
    public void Researching_everything_is_an_achievement()
    {
        var world = World();
        for (var type = Habitations1HabUnit; type > Empty; type--)
            world.finishResearchOfType(type);
        Assert.Equal(0, Device.Settings.GetInt("Achievement Research"));
        for (var type = Habitations1HabUnit; type < QVFacilityType.Count; type++)
            world.finishResearchOfType(type);
        Assert.Equal((36, 100), (world.researchLog.Count, Device.Settings.GetInt("Achievement Research")));
    }

    [Fact]
    public void An_extra_lab_can_be_hired_for_a_day()
    {
        var world = World();
        var research = AppDelegate.currentGame.research;
        Assert.Equal((1, 1), (research.AvailableLabs(), research.UnpurchasedLabs()));

        research.BeginResearch(HeatIncrease2Borehole, 9);
        research.AddSlot();
        Assert.Equal((1, 0), (research.AvailableLabs(), research.UnpurchasedLabs()));
        Assert.Equal("Extra Lab Hired", world.history.Single().ValueForKey("title"));

        research.BeginResearch(HeatIncrease3OrbitalMirror, 9);

        Clock.Advance(TimeSpan.FromDays(1));
        research.CullSlots();
        Assert.Equal(0, research.UnpurchasedLabs());

        Clock.Advance(TimeSpan.FromSeconds(1));
        research.CullSlots();
        Assert.Equal((0, 1, 2), (research.AvailableLabs(), research.UnpurchasedLabs(), research.projects.Count));
    }

    [Theory]
    [InlineData(QVGameDifficulty.Normal, 1800, 0, 3)]
    [InlineData(QVGameDifficulty.Normal, 1801, 0, 4)]
    [InlineData(QVGameDifficulty.Expert, 1800, 0, 4)]
    [InlineData(QVGameDifficulty.Normal, 1800, 1200, 2)]
    [InlineData(QVGameDifficulty.Normal, 300, 900, 0)] // the video saves more time than there is left
    public void The_price_of_hurrying_research_depends_on_the_time_left(QVGameDifficulty difficulty, int steps,
        int secondsByVideo, int cost)
    {
        var world = World();
        world.difficulty = difficulty;
        var project = BeginResearch(world, steps);
        project.Shorten(secondsByVideo);
        Assert.Equal(cost, project.HurryCost());

        QVArchiver.LoadAll().op = cost - 1;
        project.hurryResearch();
        Assert.False(world.hasResearchedType(HeatIncrease2Borehole) && cost > 0);

        QVArchiver.LoadAll().op = cost;
        project.hurryResearch();
        Assert.Equal((true, 0, 0),
            (world.hasResearchedType(HeatIncrease2Borehole), QVArchiver.LoadAll().op, world.research.projects.Count));
    }

    [Theory]
    [InlineData(1, 600, -1400)]
    [InlineData(10, 60, -140)]
    [InlineData(0, 600, -1400)]
    public void Research_dates_depend_on_the_game_speed(int speed, double secondsUntilEnd, double secondsUntilStart)
    {
        var world = World();
        var project = BeginResearch(world, 1000);
        world.research.IncrementWithCount(700);
        world.speedMultiplier = speed;
        Assert.Equal((secondsUntilEnd, secondsUntilStart),
            ((project.EndDate() - Time.Now).TotalSeconds, (project.StartDate() - Time.Now).TotalSeconds));
    }

    [Fact]
    public void A_video_shortens_the_research_for_which_it_was_watched_once()
    {
        var world = World();
        var first = BeginResearch(world, 1000);
        var second = BeginResearch(world, 1000);
        var videos = new Node("videos").Add<Data>();
        videos.project = second;
        videos.reduceSeconds = 900;
        Assert.Equal((2000, 2000), (first.SecondsRemaining(), second.SecondsRemaining()));

        videos.ShortenProject();
        videos.ShortenProject();
        Assert.Equal((2000, 1100), (first.SecondsRemaining(), second.SecondsRemaining()));
    }

    [Theory]
    [InlineData(120, 90, 500)]
    [InlineData(0, 0, 2000)] // too short to have made any progress
    [InlineData(120, 120, 0)] // finished while the player was deciding
    public void Canceling_research_refunds_the_unfinished_part(int steps, int stepsPassed, double refund)
    {
        var world = World();
        world.money = 0;
        var project = BeginResearch(world, steps);
        if (stepsPassed > 0)
            world.research.IncrementWithCount(stepsPassed);
        project.cancelResearch();
        Assert.Equal((refund, 0), (world.money, world.research.projects.Count));
        Assert.Equal(refund > 0 ? "Research Canceled" : "Research Complete", Notice.Open.Single().Title);
    }

    [Fact]
    public void Researching_a_resource_twice_costs_nothing_more()
    {
        var world = World();
        world.money = 10000;
        world.researchResourceType(QVMineResource.Silver);
        world.researchResourceType(QVMineResource.Silver);
        Assert.Equal(6000, world.money);
        Assert.Equal([QVMineResource.Carbon, QVMineResource.Silver], world.resourceLog);
    }

    static ResearchProject BeginResearch(QVGame world, int steps)
    {
        world.research.BeginResearch(HeatIncrease2Borehole, steps);
        return world.research.projects[^1];
    }
}
