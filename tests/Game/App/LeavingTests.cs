using System.Text.RegularExpressions;
using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Tests;

/// <summary>Tests closing the game with the Escape key or the window's close button.</summary>
public sealed class LeavingTests : GameTest
{
    readonly QVGame world;

    public LeavingTests()
    {
        new Node("Canvas").Add<Canvas>();
        world = World();
        world.hasStarted = true;
        world.tutorialStep = TutorialStep.Infinity;
        world.money = 100;
        AppDelegate.startFinished = true;
    }

    [Fact]
    public void The_exit_question_lists_dangers_within_a_day()
    {
        world.baseHeat = 295400;
        world.airPressure = 100000;
        world.oxygenContent = 210000;
        world.baseSeaLevel = 600000;
        world.biomass = 300000;
        world.cities.Add(new(null, 0.5, 0.5, 0.6) { population = 10_000_000 });
        world.HoldSteady(Effect.Heat);
        var usualQuestion = AskToExit();
        Assert.Equal("Are you sure you want to exit Verdanova?", usualQuestion);

        world.effects.AddEvent("Forests", Effect.Oxygen, 40);
        LoseMoney();
        world.effects.AddEvent("Rain", Effect.Water, 1000);
        world.RefreshValueCaches();
        var warnings = "<.*within a day nobody will be able to live outside.*: Oxygen ↑ .*a city drowns at " +
            ".*you will lose 755 Credits a minute";
        Assert.Matches($"(?s)^{Regex.Escape(usualQuestion)}\n\n{warnings}", AskToExit());

        world.paused = true;
        Assert.Equal(usualQuestion, AskToExit());

        static string AskToExit()
        {
            CloseNotices();
            PluginZephra.ExitGame();
            return Notice.Open.Single().Text;
        }
    }

    [Theory]
    [InlineData(false, "noButton", false, false)]
    [InlineData(false, "cancelButton", true, true)]
    [InlineData(true, "cancelButton", true, true)]
    [InlineData(true, "yesButton", true, false)]
    public void The_player_can_pause_the_world_when_exiting(bool usesWindow, string answer, bool hasQuit, bool isPaused)
    {
        LoseMoney();
        if (!usesWindow)
            PluginZephra.ExitGame();
        else
            Assert.False(AppDelegate.TryQuit());
        Step(1);
        Host.Tap($"ExitPopup/popupView/{answer}");
        Assert.Equal(hasQuit, Device.Platform.HasQuit);

        if (hasQuit)
            Assert.True(AppDelegate.TryQuit()); // doesn't ask again
        Restart();
        Assert.Equal(isPaused, QVArchiver.AllGames().Any(static saved => saved.isPaused));
    }

    /// <summary>The tutorial's dream ends on the title screen, although the world is still in play.</summary>
    [Fact]
    public void Only_opening_another_world_asks_whether_to_leave_this_one()
    {
        var otherWorld = new QVGame("Venus") { hasStarted = true, gameID = "Venus-1" };
        otherWorld.SaveChange();
        LoseMoney();
        world.SaveChange();
        AppDelegate.Open(world.gameID);
        Assert.Empty(Notice.Open);
        AppDelegate.Open(otherWorld.gameID);
        Assert.Equal("ExitPopup", Notice.Open.Single().Name);
    }

    /// <summary>
    /// Tests that closing the window while the game asks whether to exit counts as a "yes". It doesn't matter whether the
    /// question came from the close button or the Escape key, and news must not cover it.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Closing_the_window_again_confirms_the_exit_question(bool usedKey)
    {
        LoseMoney();
        new Notice("News", "") { StaysOnTop = true, Kind = NoticeKind.Unexpected }.Show();
        if (usedKey)
            PluginZephra.ExitGame();
        Assert.False(AppDelegate.TryQuit());

        Clock.Advance(TimeSpan.FromSeconds(2)); // as on a slow machine that hasn't drawn the question yet
        Assert.False(AppDelegate.TryQuit());

        Step(2);
        Assert.Equal("ExitPopup", Scenes.FindComponents<RKPopupView>()[^1].Node.Name);
        Assert.True(AppDelegate.TryQuit());
        Assert.False(world.paused);
    }

    [Fact]
    public void The_game_stays_open_if_the_pause_cannot_be_saved()
    {
        LoseMoney();
        Disk.BeforeStep = static (_, _) => throw new IOException("No space left on device");
        Assert.False(AppDelegate.TryQuit());

        var question = Notice.Open.Single();
        question.Choose(question.Cancel!);
        Assert.False(AppDelegate.TryQuit());
        Assert.Contains("could not be saved", Notice.Open.Single().Text);

        Disk.BeforeStep = null;
        CloseNotices();
        Assert.True(AppDelegate.TryQuit());

        Restart();
        Assert.True(QVArchiver.AllGames().Single().isPaused);
    }

    void LoseMoney() => world.effects.AddEvent("Costs", Effect.Money, -0.755);
}
