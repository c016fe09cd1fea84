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
        QVArchiver.ShowSaveError();
        host.Step(0.3);
    }

    /// <summary>A strike of the alien artifact.</summary>
    public static void Artifact(HeadlessHost host)
    {
        Hub(host);
        AppDelegate.currentGame.cities.Add(new(null, 0.5, 0.5, 0.6) { name = "Quirinus", population = 200 });
        AppDelegate.currentGame.trappistEventHealer();
        host.Step(1);
    }

    /// <summary>The first green on Mars.</summary>
    public static void MomentPlants(HeadlessHost host) => Moment(host, "LIFE TAKES ROOT", (120000, 40000));

    /// <summary>Where the player designs all life, and hasn't begun.</summary>
    public static void MomentPlace(HeadlessHost host) => Moment(host, "A PLACE FOR LIFE", (120000, 0));

    /// <summary>People take off their masks.</summary>
    public static void MomentPeople(HeadlessHost host) => Moment(host, "A NEW WORLD", (210000, 250000));

    public static void MomentParadise(HeadlessHost host) => Moment(host, "PARADISE", (210000, 600000));

    /// <summary>Too much of a good thing.</summary>
    public static void MomentCollapse(HeadlessHost host) => Moment(host, "ECOLOGICAL COLLAPSE", (261000, 250000));

    static void Moment(HeadlessHost host, string title, (double Oxygen, double Biomass) now)
    {
        var world = LivingMars();
        (world.couldSupportFlora, world.couldSupportFauna) = (true, true);
        OpenHub(host, world);
        world.incrementResources(1, 1);
        (world.oxygenContent, world.biomass, world.baseSeaLevel) = (now.Oxygen, now.Biomass, world.baseSeaLevel * world.idealSeaLevel / world.seaLevel());
        world.biosphere.removeAllOrganisms();
        world.isUsingBiospheres = title == "A PLACE FOR LIFE";
        (world.couldSupportFlora, world.couldSupportFauna) = (title is not ("LIFE TAKES ROOT" or "A PLACE FOR LIFE"), title == "ECOLOGICAL COLLAPSE");
        (world.hasAchievedFlora, world.hasAchievedFauna) = (world.couldSupportFlora, false);
        world.incrementResources(1, 1);
        ReadAlone(host, title);
    }

    /// <summary>The air has gone at night, and the plants with it.</summary>
    public static void MomentLifeless(HeadlessHost host)
    {
        var world = LivingMars();
        world.biosphere.removeAllOrganisms();
        (world.isUsingBiospheres, world.couldSupportFlora) = (false, true);
        OpenHub(host, world);
        world.effects.addEntryWithEffects("Leak", new("pressure", "-1000000"));
        world.incrementResources(1800, 1800);
        ReadAlone(host, "BIOSPHERE COLLAPSE");
    }

    /// <summary>People starved at night, and plants have grown back since.</summary>
    public static void MomentCollapseOver(HeadlessHost host)
    {
        var world = FirstWorld();
        (world.baseHeat, world.airPressure, world.oxygenContent) = (282400, 100000, 210000);
        (world.baseSeaLevel, world.biomass, world.couldSupportFlora, world.couldSupportFauna) = (world.idealSeaLevel, 250_000, true, true);
        world.cities.Add(new("Arcadia", 0.3, 0.5, 0.9) { population = 400_000_000 });
        world.cities[0].addFacilityOfLevel(QVFacilityType.Habitations3HabDome, 5);
        OpenHub(host, world);
        world.incrementResources(1, 1);
        world.incrementResources(12 * 1800, 12 * 1800);
        ReadAlone(host, "ECOLOGICAL COLLAPSE");
    }

    static void ReadAlone(HeadlessHost host, string title)
    {
        foreach (var other in Notice.Open.Where(notice => notice.Title != QVLocalization.stringForKey(title)).ToList()) other.Close();
        host.Step(1);
        BackgroundTasks.Finish(); // there may be a picture that is being painted
        host.Step(0.2);
    }

    /// <summary>What was built for it takes more than it asked for.</summary>
    public static void MissionComplete(HeadlessHost host)
    {
        OpenHub(host, FirstWorld("Europa"));
        AppDelegate.currentGame.effects.addEntryWithEffects("Ice Launchers", new("water", "-1200"));
        new QVMission("Reduce Ice Levels", QVMissionType.ReduceIce, 1_800_000, 600_000).CompleteMission();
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

    /// <summary>The same where life is designed.</summary>
    public static void SpeciesWillDieOut(HeadlessHost host) => Species(host, 1, "Species in Danger");

    public static void SpeciesHaveDiedOut(HeadlessHost host) => Species(host, 43200, "Extinction");

    static void Species(HeadlessHost host, int steps, string title)
    {
        var world = RichLife();
        world.effects.addEntryWithEffects("Leak", new("pressure", "-60"));
        world.effects.addEntryWithEffects("Rust", new("oxygen", Numbers.ToInvariantString(-world.oxygenGrowthStatus())));
        OpenHub(host, world);
        world.incrementResources(1, 1);
        world.incrementResources(steps, steps);
        ReadAlone(host, title);
    }

    /// <summary>Nobody lives there, but there is ore.</summary>
    public static void OutpostsInDanger(HeadlessHost host)
    {
        var world = Settlement();
        (world.airPressure, world.baseSeaLevel, world.outposts[0].elevation) = (100000, 250000, 0.1);
        world.baseHeat = QVConstants.IdealHeat - world.naturalHeatFromPressure();
        world.effects.addEntryWithEffects("Monsoon", new("water", "1200"));
        OpenHub(host, world);
        world.incrementResources(1, 1);
        ReadAlone(host, "Outposts in Danger");
    }
}
