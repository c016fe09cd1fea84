using Verdanova.Game;

namespace Verdanova.Tests;

public class CampaignTests(TestNotes notes) : GameTest, IClassFixture<TestNotes>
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
    public void An_automatic_player_wins_on_Mars(QVFaction faction)
    {
        var player = new AutomaticPlayer(Clock, "Mars", faction);
        PlayUntil(() => AppDelegate.currentGame.canSupportFlora());

        var incrementsBefore = AppDelegate.currentGame.increments;
        player.StayAway(10);
        Assert.Equal(incrementsBefore + 18000, AppDelegate.currentGame.increments);
        Assert.Contains(Notice.Open, notice => notice.Title == "Welcome Back");

        PlayUntil(() => player.HasWon);
        Assert.NotEmpty(AppDelegate.currentGame.completedMissions);
        notes.WriteMessage($"A player on Mars ({faction}) reaches\n{string.Join('\n', player.Milestones)}");

        // Plays for four hours a day.
        void PlayUntil(Func<bool> isReached)
        {
            for (var day = 0; !isReached(); day++)
            {
                Assert.True(day < 30, string.Join('\n', player.Milestones));
                player.Play(4);
                if (!isReached())
                    player.StayAway(20);
            }
        }
    }

    [Fact]
    public void Designed_species_make_Mars_habitable_for_people()
    {
        var gardener = new BiospherePlayer(Clock);
        Assert.False(AppDelegate.currentGame.canSupportFauna());
        gardener.Play(6);

        var id = AppDelegate.currentGame.gameID;
        var statesBefore = GetSpecies().Select(GetState).ToList();
        AppDelegate.currentGame.SaveChange();
        Restart();
        AppDelegate.currentGame = QVArchiver.LoadGame(id)!.game;
        Assert.Equal(statesBefore, GetSpecies().Select(GetState));

        gardener.Play(6);
        notes.WriteMessage($"Species settle on Mars\n{string.Join('\n', gardener.Reports)}");
        Assert.Equal(60, GetSpecies().Count);
        Assert.All(GetSpecies(),
            species => Assert.True(species.currentHealth > 5
            && Math.Abs(species.currentHealth - species.totalProjectedHealth()) < 5,
            $"{species.name}: {species.currentHealth:0}% on the way to {species.totalProjectedHealth():0}%"));
        Assert.True(AppDelegate.currentGame.canSupportFauna());

        static List<QVOrganism> GetSpecies() => AppDelegate.currentGame.biosphere.allOrganisms();
        static object GetState(QVOrganism species) =>
            (species.name, species.fullGeneString(), species.currentHealth, species.waterTolerance, species.created);
    }
}
