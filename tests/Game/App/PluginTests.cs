using Verdanova.Engine;
using Verdanova.Game;
using Pending = Verdanova.Game.DailyCheck.signInAndDailyReward;

namespace Verdanova.Tests;

/// <summary>Tests the code that replaces the publisher's plugin.</summary>
public sealed class PluginTests : GameTest
{
    public PluginTests() => new Node("Canvas").Add<Canvas>();

    [Theory]
    [InlineData("", 600)]
    [InlineData("Enter", 600)]
    [InlineData("Escape", 0)]
    [InlineData("Stop", 0)]
    public void Research_is_only_shortened_by_a_video_watched_to_its_end(string interruption, int seconds)
    {
        var world = World();
        world.beginResearchOfType((QVFacilityType)1);
        var videos = new Node("videos").Add<Data>();
        Step();
        videos.project = world.research.projects[0];
        videos.reduceSeconds = 600;
        var before = videos.project.SecondsRemaining();
        DailyCheck.signInReward = Pending.research;

        PluginZephra.ActiveRewardVideo();
        Until(static () => Scenes.FindComponent<FilmStage>() != null);
        if (interruption == "Stop")
            Host.Tap("RewardVideo/Stop");
        else if (interruption != "")
            Host.PressKey(Enum.Parse<Key>(interruption));
        Step(30);
        Assert.Equal(before - seconds, videos.project.SecondsRemaining());
        Assert.Equal(Pending.none, DailyCheck.signInReward);
        Assert.Null(Scenes.Find("RewardVideo"));
    }

    [Theory]
    [InlineData(Pending.signIn)] // no gift was promised
    [InlineData(Pending.transmittingInformation)] // no reward was chosen
    public void A_reward_that_fails_is_not_repeated(Pending reward)
    {
        DailyCheck.signInReward = reward;
        _ = Record.Exception(() => PluginZephra.AdShowSuccessCallBack(""));
        Assert.Equal(Pending.none, DailyCheck.signInReward);
    }

    [Fact]
    public void Escape_asks_before_exiting_even_in_the_tutorial()
    {
        World().activateTutorial();
        new Node("plugin").Add<PluginZephra>();
        new Node("another").Add<PluginZephra>();
        Step();
        Assert.Single(Scenes.FindComponents<PluginZephra>());

        Host.PressKey(Key.Escape);
        Host.PressKey(Key.Escape);
        Assert.Single(Scenes.FindComponents<QVPermissionPopup>());

        Step(1);
        Host.Tap("ExitPopup/popupView/noButton");
        Step(1);
        Assert.Empty(Scenes.FindComponents<QVPermissionPopup>());
    }
}
