using Verdanova.Game;
using Verdanova.Look;

namespace Verdanova.Tests;

public class CampaignTests(Notes notes) : GameTest, IClassFixture<Notes>
{
    /// <summary>All rules together. Says when what was reached: a change of balance shows there.</summary>
    [Theory]
    [InlineData(QVFaction.Gaians)]
    [InlineData(QVFaction.Sons)]
    [InlineData(QVFaction.UNSA)]
    [InlineData(QVFaction.Horizon)]
    [InlineData(QVFaction.FFI)]
    public void A_dead_Mars_comes_to_life_and_declares_its_independence(QVFaction faction)
    {
        var settler = new Settler(Clock, "Mars", faction);
        LiveUntil(() => AppDelegate.currentGame.canSupportFlora());

        var before = AppDelegate.currentGame.increments;
        settler.StayAway(10);
        Assert.Equal(before + 18000, AppDelegate.currentGame.increments);
        Assert.Contains(Notice.Open, notice => notice.Title == "Welcome Back");

        LiveUntil(() => settler.HasWon);
        Assert.NotEmpty(AppDelegate.currentGame.completedMissions);
        notes.Say($"A player on Mars ({faction}) reaches\n{string.Join('\n', settler.Diary)}");

        // Four hours a day.
        void LiveUntil(Func<bool> isReached)
        {
            for (var day = 0; !isReached(); day++)
            {
                Assert.True(day < 30, string.Join('\n', settler.Diary));
                settler.Play(4);
                if (!isReached()) settler.StayAway(20);
            }
        }
    }
}
