using Verdanova.Game;

namespace Verdanova.Tests;

public class CampaignTests(Notes notes) : GameTest, IClassFixture<Notes>
{
    /// <summary>
    /// Plays a whole game with all of its rules. The test run reports when each stage was reached, which shows changes in the
    /// game's balance.
    /// </summary>
    [Theory]
    [InlineData(QVFaction.Gaians)]
    [InlineData(QVFaction.Sons)]
    [InlineData(QVFaction.UNSA)]
    [InlineData(QVFaction.Horizon)]
    [InlineData(QVFaction.FFI)]
    public void A_dead_Mars_comes_to_life_and_declares_its_independence(QVFaction faction)
    {
        var player = new AutomaticPlayer(Clock, "Mars", faction);
        LiveUntil(() => AppDelegate.currentGame.canSupportFlora());

        var before = AppDelegate.currentGame.increments;
        player.StayAway(10);
        Assert.Equal(before + 18000, AppDelegate.currentGame.increments);
        Assert.Contains(Notice.Open, notice => notice.Title == "Welcome Back");

        LiveUntil(() => player.HasWon);
        Assert.NotEmpty(AppDelegate.currentGame.completedMissions);
        notes.Say($"A player on Mars ({faction}) reaches\n{string.Join('\n', player.Diary)}");

        // Plays for four hours a day.
        void LiveUntil(Func<bool> isReached)
        {
            for (var day = 0; !isReached(); day++)
            {
                Assert.True(day < 30, string.Join('\n', player.Diary));
                player.Play(4);
                if (!isReached())
                    player.StayAway(20);
            }
        }
    }

    [Fact]
    public void Designed_species_settle_on_a_habitable_Mars_until_people_can_live_there_too()
    {
        var gardener = new Gardener(Clock);
        Assert.False(AppDelegate.currentGame.canSupportFauna());
        gardener.Play(6);

        var id = AppDelegate.currentGame.gameID;
        var before = Species().Select(State).ToList();
        AppDelegate.currentGame.saveGame(false);
        Restart();
        AppDelegate.currentGame = QVArchiver.LoadGame(id)!.game;
        Assert.Equal(before, Species().Select(State));

        gardener.Play(6);
        notes.Say($"Species settle on Mars\n{string.Join('\n', gardener.Diary)}");
        Assert.Equal(60, Species().Count);
        Assert.All(Species(),
            species => Assert.True(species.currentHealth > 5
            && Math.Abs(species.currentHealth - species.totalProjectedHealth()) < 5,
            $"{species.name}: {species.currentHealth:0}% on the way to {species.totalProjectedHealth():0}%"));
        Assert.True(AppDelegate.currentGame.canSupportFauna());

        static List<QVOrganism> Species() => AppDelegate.currentGame.biosphere.allOrganisms();
        static object State(QVOrganism species) =>
            (species.name, species.fullGeneString(), species.currentHealth, species.waterTolerance, species.created);
    }
}
