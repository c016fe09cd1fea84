using Verdanova.Engine;

namespace Verdanova.Look;

public static partial class Situations
{
    /// <summary>A date without holiday events.</summary>
    static readonly DateTime ordinaryDay = new(2026, 3, 3, 12, 0, 0, DateTimeKind.Utc);

    /// <summary>Shows an event in which the player has to choose. It has the longest question of all.</summary>
    public static void Event(HeadlessHost host) => TriggerEvent(host, "chooseMeteorImpact");

    /// <summary>Shows an event in which even the free answer has a price, because it changes the culture.</summary>
    public static void EventProtest(HeadlessHost host) =>
        TriggerEvent(host, "factionGaianAvoidSilenceAProtestor", QVFaction.Gaians);

    /// <summary>Shows a disaster about which the player can do nothing.</summary>
    public static void EventDisaster(HeadlessHost host) => TriggerEvent(host, "disasterFacilityDowngraded");

    /// <summary>Shows an event whose effect is described below its story.</summary>
    public static void EventBoon(HeadlessHost host) => TriggerEvent(host, "boonAttractionBuilt");

    /// <summary>Shows an event with three answers, two of which cost something.</summary>
    public static void EventWithThreeAnswers(HeadlessHost host) => TriggerEvent(host, "factionHorizonChooseCompanyAcquisition");

    /// <summary>Shows the offer of a wonder that would make the Earth too cold for people.</summary>
    public static void EventWonder(HeadlessHost host)
    {
        host.Clock.SetDate(ordinaryDay);
        var world = StartWorld("Earth", QVFaction.Horizon);
        world.cities[0].addFacilityOfLevel(QVFacilityType.HeatDecrease3SolarShade, 1);
        CloseNotices(); // about the construction
        TriggerEvent(host, "chooseWorldWonder", world);
    }

    /// <summary>Shows an event with an icon for the kind of species that it is about.</summary>
    public static void EventSpecies(HeadlessHost host) => TriggerEvent(host, "biosphereNewInfluence");

    /// <summary>Shows the holiday event with the longest story, which is the sixth event on its day.</summary>
    public static void EventHoliday(HeadlessHost host)
    {
        host.Clock.SetDate(new(2026, 1, 25, 20, 0, 0, DateTimeKind.Utc));
        OpenHub(host, CreatePopulatedMars());
        for (var i = 0; i < 6; i++)
        {
            CloseNotices();
            QVGame.Current.eris.eventOccurence();
        }
        host.Step(0.6);
    }

    /// <summary>Shows an event on the world of a limited-time event, whose settings determine what can happen.</summary>
    public static void EventLosses(HeadlessHost host)
    {
        var world = ExampleEvent.InstallAndStartWorld(host);
        ExampleEvent.ReachMilestones(world, 1);
        world.cities[0].facilities = [.. Enumerable.Repeat(0, 6).Select(_ => new QVFacility(world.cities[0])
        {
            type = QVFacilityType.Population3Spaceport,
            level = 3,
        })];
        world.limitedTimeEvent!.randomEvents =
            [new("lteFacilityDestroyed/100/6/6/The ground has given way below the northern wall. Nobody was there that night.")];

        OpenHub(host, world);
        CloseNotices();
        world.eris.events.RemoveAll(static card => card.Method.Name != "lteRootEvent");
        world.eris.eventOccurence();
        host.Step(0.6);
    }

    /// <summary>Makes an event happen on a populated world.</summary>
    static void TriggerEvent(HeadlessHost host, string eventName, QVFaction faction = QVFaction.Horizon)
    {
        host.Clock.SetDate(ordinaryDay);
        var world = eventName.StartsWith("biosphere", StringComparison.Ordinal) ? CreateRichBiosphere() : CreatePopulatedMars();
        world.setFaction(faction);
        TriggerEvent(host, eventName, world);
    }

    /// <summary>
    /// Makes an event happen. Several copies of its card are put on top of the deck, because the event may fail to happen at
    /// first.
    /// </summary>
    static void TriggerEvent(HeadlessHost host, string eventName, QVGame world)
    {
        OpenHub(host, world);
        var card = world.eris.events.Find(card => card.Method.Name == eventName)!;
        world.eris.events.InsertRange(0, Enumerable.Repeat(card, 19));
        world.eris.eventOccurence();
        host.Step(0.6);
    }
}
