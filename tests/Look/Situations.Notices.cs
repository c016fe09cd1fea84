using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Look;

public static partial class Situations
{
    /// <summary>The flash of good news, on its way in.</summary>
    public static void Flare(HeadlessHost host)
    {
        Gallery(host);
        host.Step();
        QVFlare.ShowFlare(0.2f);
        host.Step(0.15);
    }

    /// <summary>The longest text of all.</summary>
    public static void Error(HeadlessHost host)
    {
        SafeArea();
        QVArchiver.TellOfFailure();
        host.Step(0.3);
    }

    /// <summary>The first green on Mars.</summary>
    public static void MomentPlants(HeadlessHost host) => Moment(host, "LIFE TAKES ROOT", (120000, 40000));

    /// <summary>People take off their masks.</summary>
    public static void MomentPeople(HeadlessHost host) => Moment(host, "A NEW WORLD", (210000, 250000));

    static void Moment(HeadlessHost host, string title, (double Oxygen, double Biomass) now)
    {
        var world = LivingMars();
        OpenHub(host, world);
        (world.oxygenContent, world.biomass) = now;
        (world.couldSupportFlora, world.couldSupportFauna) = (world.canSupportFauna(), false);
        (world.hasAchievedFlora, world.hasAchievedFauna) = (world.couldSupportFlora, false);
        world.incrementResources(1, 1);
        foreach (var other in Notice.Open.Where(notice => notice.Title != QVLocalization.stringForKey(title)).ToList()) other.Close();
        host.Step(1);
    }

    /// <summary>What the player has to hear before a night.</summary>
    public static void LivesInDanger(HeadlessHost host)
    {
        var world = PeopledMars();
        world.baseSeaLevel = world.idealSeaLevel;
        world.effects.addEntryWithEffects("Forests", new("oxygen", "40"));
        OpenHub(host, world);
        world.incrementResources(1, 1);
        foreach (var other in Notice.Open.SkipLast(1).ToList()) other.Close();
        host.Step(1);
    }
}
