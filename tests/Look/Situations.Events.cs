using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Look;

public static partial class Situations
{
    /// <summary>Somebody invites the player to the event of these days.</summary>
    public static void EventOffered(HeadlessHost host)
    {
        ExampleEvent.Offer(host);
        var world = AppDelegate.currentGame = new("Mars");
        world.SetupPlanetSpecifics();
        OpenHub(host, world);
        Ask(host, static hub => hub.OnLimitedTimeEventIconClicked());
    }

    /// <summary>On the event's world, some days after its beginning.</summary>
    public static void EventRunning(HeadlessHost host) => OpenHub(host, ExampleEvent.Begin(host));

    /// <summary>One milestone is done, one has just been reached, and one is to come.</summary>
    public static void EventMilestones(HeadlessHost host)
    {
        var world = ExampleEvent.Begin(host);
        ExampleEvent.Reach(world, 2);
        world.limitedTimeEvent!.milestones[0].rewardCollected = true;
        OpenHub(host, world);
        foreach (var notice in Notice.Open.ToArray()) notice.Close();
        Ask(host, static hub => hub.OnLimitedTimeEventIconClicked());
    }

    /// <summary>What a milestone asks for and brings.</summary>
    public static void EventMilestone(HeadlessHost host)
    {
        EventRunning(host);
        Ask(host, static hub => LimitedTimeEventViewController.ShowMilestoneDetails(hub.QVCurrentGame!.limitedTimeEvent!.milestones[0]));
    }

    /// <summary>A milestone has been reached.</summary>
    public static void EventReached(HeadlessHost host)
    {
        var world = ExampleEvent.Begin(host);
        OpenHub(host, world);
        ExampleEvent.Reach(world, 1);
        world.incrementResources(1, 1);
        host.Step(0.6);
    }

    /// <summary>The last reward has been collected.</summary>
    public static void EventWon(HeadlessHost host)
    {
        EventRunning(host);
        Ask(host, static hub => hub.QVCurrentGame!.limitedTimeEvent!.ShowVictoryPopup());
    }

    /// <summary>The clock has been set back, behind the first day.</summary>
    public static void EventWaits(HeadlessHost host)
    {
        var world = ExampleEvent.Begin(host);
        host.Clock.SetDate(QVLimitedTimeEvent.StartDate().AddDays(-1));
        OpenHub(host, world);
    }

    /// <summary>The last day has passed.</summary>
    public static void EventOver(HeadlessHost host)
    {
        var world = ExampleEvent.Begin(host);
        host.Clock.SetDate(QVLimitedTimeEvent.EndDate().AddMinutes(1));
        OpenHub(host, world);
    }
}
