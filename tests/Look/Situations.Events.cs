using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Look;

public static partial class Situations
{
    /// <summary>Shows the invitation to the current limited-time event.</summary>
    public static void EventOffered(HeadlessHost host)
    {
        ExampleEvent.Offer(host);
        var world = AppDelegate.currentGame = new("Mars");
        world.SetupPlanetSpecifics();
        OpenHub(host, world);
        Ask(host, static hub => hub.OnLimitedTimeEventIconClicked());
    }

    /// <summary>Shows the hub of the event's world on the third day of the event.</summary>
    public static void EventRunning(HeadlessHost host) => OpenHub(host, ExampleEvent.InstallAndStartWorld(host));

    /// <summary>
    /// Shows three milestones of an event: one is completed, one has just been reached, and one is still ahead.
    /// </summary>
    public static void EventMilestones(HeadlessHost host)
    {
        var world = ExampleEvent.InstallAndStartWorld(host);
        ExampleEvent.ReachMilestones(world, 2);
        world.limitedTimeEvent!.milestones[0].rewardCollected = true;
        OpenHub(host, world);
        CloseNotices();
        Ask(host, static hub => hub.OnLimitedTimeEventIconClicked());
    }

    /// <summary>Shows the requirements and the reward of a milestone.</summary>
    public static void EventMilestone(HeadlessHost host)
    {
        EventRunning(host);
        Ask(host, static hub =>
            LimitedTimeEventViewController.ShowMilestoneDetails(hub.QVCurrentGame!.limitedTimeEvent!.milestones[0]));
    }

    /// <summary>Shows the notice that a milestone has been reached.</summary>
    public static void EventReached(HeadlessHost host)
    {
        var world = ExampleEvent.InstallAndStartWorld(host);
        OpenHub(host, world);
        ExampleEvent.ReachMilestones(world, 1);
        world.incrementResources(1, 1);
        host.Step(0.6);
    }

    /// <summary>Shows the notice after the last reward has been collected.</summary>
    public static void EventWon(HeadlessHost host)
    {
        EventRunning(host);
        Ask(host, static hub => hub.QVCurrentGame!.limitedTimeEvent!.ShowVictoryPopup());
    }

    /// <summary>Shows the event's world after the system clock has been set back to the day before the event.</summary>
    public static void EventBeforeStart(HeadlessHost host)
    {
        var world = ExampleEvent.InstallAndStartWorld(host);
        host.Clock.SetDate(QVLimitedTimeEvent.StartDate().AddDays(-1));
        OpenHub(host, world);
    }

    /// <summary>Shows the event's world after the event has ended.</summary>
    public static void EventOver(HeadlessHost host)
    {
        var world = ExampleEvent.InstallAndStartWorld(host);
        host.Clock.SetDate(QVLimitedTimeEvent.EndDate().AddMinutes(1));
        OpenHub(host, world);
    }
}
