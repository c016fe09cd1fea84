using Verdanova.Engine;
using Verdanova.Game;
using static Verdanova.World.Achievement;

namespace Verdanova.Tests;

public sealed class AchievementTests : GameTest
{
    [Fact]
    public void An_achievement_is_collected_once_after_it_was_reached()
    {
        var world = World();
        world.hasStarted = true;
        world.tutorialStep = TutorialStep.Infinity;
        Achievement.IninAchievementState();
        var money = world.money;
        var points = QVArchiver.LoadAll().op;

        Achievement.Collect(Crime);
        Assert.Equal((money, points), (world.money, QVArchiver.LoadAll().op));

        Unlock(Crime);
        Achievement.Collect(Crime);
        Unlock(Crime);
        Achievement.Collect(Crime);
        Assert.Equal((money + 2000, points + 5), (world.money, QVArchiver.LoadAll().op));
        Assert.Equal([("Orvex Points Obtained", 5), ("Credits Obtained", 2_000_000)],
            Notice.Open.Select(static notice => (notice.Title, notice.CountTo)));

        Unlock(Rhodium);
        Restart();
        Achievement.IninAchievementState();
        Assert.Equal((ClaimStatus.Available, ClaimStatus.None, ClaimStatus.Received),
            (StatusOf(Rhodium), StatusOf(1), StatusOf(Crime)));
    }

    [Fact]
    public void The_medal_of_an_achievement_is_dim_until_it_is_reached()
    {
        var box = AchievementBox.Create(width: 600);
        Assert.InRange(GetMedalOpacity(), 0.1f, 0.5f);
        Unlock(Crime);
        Assert.Equal(1, GetMedalOpacity());

        float GetMedalOpacity()
        {
            box.Show(Crime);
            return box.Node.GetInChildren<Image>()!.Color.A;
        }
    }

    [Theory]
    [InlineData(Tutorial, 20, 1)]
    [InlineData(AbandonedCity, 50, 2)]
    public void Some_achievements_are_rewarded_with_governor_cards(int achievement, int points, int cards)
    {
        World().hasStarted = true;
        var before = QVArchiver.LoadAll().op;
        Unlock(achievement);
        Achievement.Collect(achievement);
        Assert.Equal((before + points, cards),
            (QVArchiver.LoadAll().op, QVArchiver.LoadAll().governorRoster.roster.Sum(static governor => governor.shards)));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Achievements_count_what_was_reached_in_older_versions(bool hasPlayed)
    {
        var world = World();
        world.hasStarted = hasPlayed;
        world.addResearch(QVFacilityType.Population3Spaceport);
        world.SaveChange();
        Achievement.IninAchievementState();
        Step(3);
        var expected = hasPlayed ? ClaimStatus.Available : ClaimStatus.None;
        Assert.Equal((expected, expected, ClaimStatus.None), (StatusOf(Spaceport), StatusOf(Tutorial), StatusOf(Rhodium)));
    }

    [Fact]
    public void Owning_all_worlds_is_an_achievement()
    {
        AppDelegate.deliverProduct("com.corvane.verdanova.Planets.All", true);
        Assert.Equal(ClaimStatus.Available, StatusOf(AllWorlds));
    }

    [Fact]
    public void Completing_the_tutorial_is_an_achievement()
    {
        Achievement.IninAchievementState();
        AppDelegate.currentGame.tutorialStep = TutorialStep.GoodLuck;
        AppDelegate.logTutorialStep(null, TutorialStep.GoodLuck); // has no effect without a world
        Assert.Equal(ClaimStatus.None, StatusOf(Tutorial));

        World().tutorialStep = TutorialStep.GoodLuck;
        AppDelegate.logTutorialStep(null, TutorialStep.GoodLuck);
        Assert.Equal(ClaimStatus.Available, StatusOf(Tutorial));
    }
}
