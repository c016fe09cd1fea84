using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Look;

public static partial class Situations
{
    /// <summary>Shows an event in which the player has to choose. It has the longest question of all.</summary>
    public static void Event(HeadlessHost host) => Draw(host, "chooseMeteorImpact");

    /// <summary>Shows an event in which even the free answer has a price, because it changes the culture.</summary>
    public static void EventProtest(HeadlessHost host) => Draw(host, "factionGaianAvoidSilenceAProtestor", QVFaction.Gaians);

    /// <summary>Shows a disaster about which the player can do nothing.</summary>
    public static void EventDisaster(HeadlessHost host) => Draw(host, "disasterFacilityDowngraded");

    /// <summary>Shows an event whose effect is described below its story.</summary>
    public static void EventBoon(HeadlessHost host) => Draw(host, "boonAttractionBuilt");

    /// <summary>Shows an event with three answers, two of which cost something.</summary>
    public static void EventWithThreeAnswers(HeadlessHost host) => Draw(host, "factionHorizonChooseCompanyAcquisition");

    /// <summary>Shows an event with an icon for the kind of species that it is about.</summary>
    public static void EventSpecies(HeadlessHost host) => Draw(host, "biosphereNewInfluence");

    /// <summary>Shows the holiday event with the longest story, which is the sixth event on its day.</summary>
    public static void EventHoliday(HeadlessHost host)
    {
        host.Clock.SetDate(new(2026, 1, 25, 20, 0, 0, DateTimeKind.Utc));
        OpenHub(host, PeopledMars());
        for (var i = 0; i < 6; i++)
        {
            foreach (var notice in Notice.Open.ToArray())
                notice.Close();
            QVGame.Current.eris.eventOccurence();
        }
        host.Step(0.6);
    }

    /// <summary>Shows an event on the world of a limited-time event, whose settings determine what can happen.</summary>
    public static void EventLosses(HeadlessHost host)
    {
        var world = ExampleEvent.Begin(host);
        ExampleEvent.Reach(world, 1);
        world.cities[0].facilities = [.. Enumerable.Repeat(0, 6).Select(_ => new QVFacility(world.cities[0])
        {
            type = QVFacilityType.Population3Spaceport,
            level = 3,
        })];
        world.limitedTimeEvent!.randomEvents =
            [new("lteFacilityDestroyed/100/6/6/The ground has given way below the northern wall. Nobody was there that night.")];
        OpenHub(host, world);
        foreach (var notice in Notice.Open.ToArray())
            notice.Close();
        world.eris.refreshEventsList();
        world.eris.events.RemoveAll(static card => card.Method.Name != "lteRootEvent");
        world.eris.eventOccurence();
        host.Step(0.6);
    }

    /// <summary>
    /// Makes an event happen. Several copies of its card are put on top of the deck, because the
    /// event may fail to happen at first.
    /// </summary>
    static void Draw(HeadlessHost host, string card, QVFaction faction = QVFaction.Horizon)
    {
        host.Clock.SetDate(new(2026, 3, 3, 12, 0, 0, DateTimeKind.Utc)); // not a holiday
        var world = card.StartsWith("biosphere", StringComparison.Ordinal) ? RichLife() : PeopledMars();
        world.setFaction(faction);
        OpenHub(host, world);
        world.eris.refreshEventsList();
        var next = world.eris.events.Find(other => other.Method.Name == card)!;
        world.eris.events.InsertRange(0, Enumerable.Repeat(next, 19));
        world.eris.eventOccurence();
        host.Step(0.6);
    }
}
