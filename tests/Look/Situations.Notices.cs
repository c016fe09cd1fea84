using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Look;

public static partial class Situations
{
    /// <summary>Shows the flash for good news while it is fading in.</summary>
    public static void Flare(HeadlessHost host)
    {
        Gallery(host);
        host.Step();
        QVFlare.ShowFlare(0.2f);
        host.Step(0.15);
    }

    /// <summary>Shows the message that the game couldn't be saved.</summary>
    public static void Error(HeadlessHost host)
    {
        AddSafeArea();
        QVArchiver.ShowSaveError();
        host.Step(0.3);
    }

    /// <summary>Shows the notice about an attack by the alien artifact.</summary>
    public static void Artifact(HeadlessHost host)
    {
        Hub(host);
        AppDelegate.currentGame.cities.Add(new(null, 0.5, 0.5, 0.6) { name = "Quirinus", population = 200 });
        AppDelegate.currentGame.trappistEventHealer();
        host.Step(1);
    }

    /// <summary>Shows the notice that the first plants grow on Mars.</summary>
    public static void NoticeFirstPlants(HeadlessHost host) => ShowClimateNotice(host, "LIFE TAKES ROOT", (120000, 40000));

    /// <summary>Shows the notice that plants could grow on Mars but that the player has to design them.</summary>
    public static void NoticePlantsPossible(HeadlessHost host) => ShowClimateNotice(host, "A PLACE FOR LIFE", (120000, 0));

    /// <summary>Shows the notice that people can live outside from now on.</summary>
    public static void NoticeHabitable(HeadlessHost host) => ShowClimateNotice(host, "A NEW WORLD", (210000, 250000));

    public static void NoticeParadise(HeadlessHost host) => ShowClimateNotice(host, "PARADISE", (210000, 600000));

    /// <summary>Shows the notice that people can no longer live outside, because there is too much oxygen.</summary>
    public static void NoticeCollapse(HeadlessHost host) => ShowClimateNotice(host, "ECOLOGICAL COLLAPSE", (261000, 250000));

    static void ShowClimateNotice(HeadlessHost host, string title, (double Oxygen, double Biomass) climate)
    {
        var world = CreateLivingMars();
        world.couldSupportFlora = true;
        world.couldSupportFauna = true;
        OpenHub(host, world);
        world.incrementResources(1, 1);

        world.oxygenContent = climate.Oxygen;
        world.biomass = climate.Biomass;
        world.baseSeaLevel = world.baseSeaLevel * world.idealSeaLevel / world.seaLevel();
        world.biosphere.removeAllOrganisms();
        world.isUsingBiospheres = title == "A PLACE FOR LIFE";
        world.couldSupportFlora = title is not ("LIFE TAKES ROOT" or "A PLACE FOR LIFE");
        world.couldSupportFauna = title == "ECOLOGICAL COLLAPSE";
        world.hasAchievedFlora = world.couldSupportFlora;
        world.hasAchievedFauna = false;

        world.incrementResources(1, 1);
        CloseOtherNotices(host, title);
    }

    /// <summary>Shows the notice after a night in which Mars has lost its air and therefore all its plants.</summary>
    public static void NoticeLifeless(HeadlessHost host)
    {
        var world = CreateLivingMars();
        world.biosphere.removeAllOrganisms();
        world.isUsingBiospheres = false;
        world.couldSupportFlora = true;
        OpenHub(host, world);
        world.effects.AddEvent("Leak", Effect.Pressure, -1000000);
        world.AdvanceHours(1);
        CloseOtherNotices(host, "BIOSPHERE COLLAPSE");
    }

    /// <summary>Shows the notice after a night in which people have starved. The plants have grown back since then.</summary>
    public static void NoticeCollapseOver(HeadlessHost host)
    {
        var world = CreateFirstWorld();
        world.baseHeat = 282400;
        world.airPressure = 100000;
        world.oxygenContent = 210000;
        world.baseSeaLevel = world.idealSeaLevel;
        world.biomass = 250_000;
        world.couldSupportFlora = true;
        world.couldSupportFauna = true;
        world.cities.Add(new("Arcadia", 0.3, 0.5, 0.9) { population = 400_000_000 });
        world.cities[0].addFacilityOfLevel(QVFacilityType.Habitations3HabDome, 5);

        OpenHub(host, world);
        world.incrementResources(1, 1);
        world.AdvanceHours(12);
        CloseOtherNotices(host, "ECOLOGICAL COLLAPSE");
    }

    static void CloseOtherNotices(HeadlessHost host, string title)
    {
        foreach (var notice in Notice.Open.Where(notice => notice.Title != QVLocalization.stringForKey(title)).ToList())
            notice.Close();
        host.Step(1);
        BackgroundTasks.Finish(); // the notice may contain a picture that is still being drawn
        host.Step(0.2);
    }

    /// <summary>
    /// Shows the notice about a completed mission. It warns that the facilities that were built for it won't stop at the goal.
    /// </summary>
    public static void MissionComplete(HeadlessHost host)
    {
        OpenHub(host, CreateFirstWorld("Europa"));
        AppDelegate.currentGame.effects.AddEvent("Ice Launchers", Effect.Water, -1200);
        new QVMission("Reduce Ice Levels", QVMissionType.ReduceIce, 1_800_000, 600_000).CompleteMission();
        host.Step(1);
    }

    /// <summary>Shows the warning that people will die within a day.</summary>
    public static void LivesInDanger(HeadlessHost host)
    {
        var world = CreatePopulatedMars();
        world.baseSeaLevel = world.idealSeaLevel;
        OpenHub(host, world);
        world.HoldSteady(Effect.Heat, Effect.Water); // otherwise, all cities drown before people die of anything else
        world.effects.AddEvent("Forests", Effect.Oxygen, 40);
        world.incrementResources(1, 1);
        foreach (var other in Notice.Open.SkipLast(1).ToList())
            other.Close();
        host.Step(1);
    }

    /// <summary>Shows the warning that designed species will die out within a day.</summary>
    public static void SpeciesWillDieOut(HeadlessHost host) => ShowEndangeredSpecies(host, 1, "Species in Danger");

    public static void SpeciesHaveDiedOut(HeadlessHost host) => ShowEndangeredSpecies(host, 43200, "Extinction");

    static void ShowEndangeredSpecies(HeadlessHost host, int steps, string title)
    {
        var world = CreateRichBiosphere();
        world.effects.AddEvent("Leak", Effect.Pressure, -60);
        world.effects.AddEvent("Rust", Effect.Oxygen, -world.oxygenGrowthStatus());
        OpenHub(host, world);
        world.incrementResources(1, 1);
        world.incrementResources(steps, steps);
        CloseOtherNotices(host, title);
    }

    /// <summary>Shows the warning that the sea will reach an outpost. Nobody lives there, but its mines will be lost.</summary>
    public static void OutpostsInDanger(HeadlessHost host)
    {
        var world = CreateSettledMars();
        world.airPressure = 100000;
        world.baseSeaLevel = 250000;
        world.outposts[0].elevation = 0.1;
        world.SetHeat(QVConstants.IdealHeat);
        world.effects.AddEvent("Monsoon", Effect.Water, 1200);
        OpenHub(host, world);
        world.incrementResources(1, 1);
        CloseOtherNotices(host, "Outposts in Danger");
    }
}
