using static Verdanova.World.QVOrganismGeneType;

namespace Verdanova.Tests;

/// <summary>Tests the rules that warnings about all kinds of danger follow. To test a new kind, add a row to the table.</summary>
public class WarningRuleTests : StepTest
{
    const double Sea = 600_000;

    /// <summary>
    /// The title of each warning, the change per minute that causes the danger within a day, what has to be there for that, and
    /// whether it is known when something will be lost.
    /// </summary>
    public static TheoryData<string, Effect, double, Action<QVGame>, bool> Dangers => new()
    {
        { "Lives in Danger", Effect.Oxygen, 50, static world => world.cities[0].population = 1_000_000, true }, // people
        { "Lives in Danger", Effect.Water, -600, static world => world.orbit.hasBuiltSkyFarm = true, true }, // plants
        { "Species in Danger", Effect.Pressure, -100, AddSpecies, true },
        { "City Threatened", Effect.Water, 200, static world => world.cities[0].elevation = GetElevation(world, 150_000), true },
        { "City Evacuating", Effect.Water, 1, static world => world.cities[0].elevation = GetElevation(world, 9000), false },
        { "Village Threatened", Effect.Water, 200, static world => AddVillage(world, hasDome: true), true },
        { "Natives Threatened", Effect.Oxygen, 1, static world => AddVillage(world, hasDome: false), true },
        { "Rising Lava", Effect.Heat, 300, static world => world.SetHeat(1_600_000), true },
        { "Outposts in Danger", Effect.Water, 200, static world => AddMine(world, GetElevation(world, 150_000), ore: 1e9), true },
        { "Mines Running Out", Effect.Money, -0.1, static world => AddMine(world, elevation: 1, ore: 200_000), false },
    };

    [Theory, MemberData(nameof(Dangers))]
    public void All_kinds_of_danger_follow_the_same_rules(string title, Effect cause, double change, Action<QVGame> prepare,
        bool hasDeadline)
    {
        MakeHabitable();
        world.tutorialStep = TutorialStep.Infinity;
        world.biomass = 0.5 * QVConstants.QVGameMaximumBiomass(world.planetSize);
        city.elevation = 0.9;
        prepare(world);
        world.HoldSteady(Effect.Heat, Effect.Pressure, Effect.Oxygen, Effect.Water);
        var steadyEffects = world.effects.effects.ToList();

        PassMinutes(1);
        AssertWarnings(0, isOpen: false);

        BeginDanger();
        PassMinutes(1);
        AssertWarnings(1, isOpen: true);

        // The notice disappears when the danger is over, and returns with it, because the player hasn't read it.
        EndDanger();
        PassMinutes(1);
        AssertWarnings(1, isOpen: false);
        BeginDanger();
        PassMinutes(1);
        AssertWarnings(2, isOpen: true);

        // After that, the player knows the danger, unless it has been over for an hour.
        CloseNotices();
        PassMinutes(70);
        EndDanger();
        PassMinutes(30);
        BeginDanger();
        PassMinutes(1);
        AssertWarnings(2, isOpen: false);
        EndDanger();
        PassMinutes(61);
        BeginDanger();
        PassMinutes(1);
        AssertWarnings(3, isOpen: true);

        // After an absence, the player is told again.
        CloseNotices();
        Clock.Advance(TimeSpan.FromHours(1));
        world.AdvanceHours(1);
        AssertWarnings(4, isOpen: true);

        // There is another notice before something is lost.
        CloseNotices();
        for (var hour = 0; hour < 24 && Notice.Open.All(notice => notice.Title != title); hour++)
            PassMinutes(60);
        AssertWarnings(hasDeadline ? 5 : 4, isOpen: hasDeadline);

        void BeginDanger()
        {
            world.effects.AddEvent("Danger", cause, change);
            world.RefreshValueCaches();
        }

        void EndDanger()
        {
            world.effects.effects = [.. steadyEffects];
            world.RefreshValueCaches();
        }

        void AssertWarnings(int count, bool isOpen) => Assert.Equal((count, isOpen ? 1 : 0),
            (GetNewsTitles().Count(shown => shown == title), Notice.Open.Count(notice => notice.Title == title)));
    }

    /// <summary>
    /// Tests that cities that come into danger one after another don't cause a notice each, unless there is little time left.
    /// </summary>
    [Fact]
    public void A_new_danger_waits_for_an_hour_after_the_last_notice_unless_it_is_urgent()
    {
        const int Rise = 100; // per minute
        MakeHabitable();
        AddCity(hoursUntilFlood: 23);
        AddCity(hoursUntilFlood: 24.5);
        world.HoldSteady(Effect.Water);
        world.effects.AddEvent("Rain", Effect.Water, Rise);

        PassMinutes(1);
        AssertWarnings(1);
        PassMinutes(50); // the second city has been in danger for 20 minutes
        AssertWarnings(1);
        PassMinutes(15);
        AssertWarnings(2);

        AddCity(hoursUntilFlood: 5);
        PassMinutes(30);
        AssertWarnings(2);
        AddCity(hoursUntilFlood: 1.9);
        PassMinutes(1);
        AssertWarnings(3);

        void AddCity(double hoursUntilFlood)
        {
            var height = world.seaLevel(forceRefresh: true) + hoursUntilFlood * 60 * Rise;
            world.cities.Add(new(null, 0.5, 0.5, height / world.elevationRange));
            world.RefreshValueCaches();
        }

        void AssertWarnings(int count)
        {
            Assert.Equal(count, GetNewsTitles().Count(static title => title == "City Threatened"));
            CloseNotices();
        }
    }

    void PassMinutes(int minutes)
    {
        for (var minute = 0; minute < minutes; minute++)
        {
            Clock.Advance(TimeSpan.FromMinutes(1));
            world.AdvanceMinutes(1);
        }
    }

    static double GetElevation(QVGame world, double heightAboveSea) => (Sea + heightAboveSea) / world.elevationRange;

    static void AddSpecies(QVGame world)
    {
        world.isUsingBiospheres = true;
        world.biosphere.addOrganism(new("Moss", QVOrganismTier.Micro, Empty, PhylumLandMicroFungus, [Empty, Empty, Empty])
        {
            currentHealth = 50,
        });
    }

    static void AddVillage(QVGame world, bool hasDome)
    {
        var village = NativesTests.AddVillage(world);
        village.hasDome = hasDome;
        village.elevation = hasDome ? GetElevation(world, 150_000) : 1;
        world.natives.heatTolerance = new(0, 600_000);
        world.natives.pressureTolerance = new(0, 200_000);
        world.natives.oxygenTolerance = new(209_000, 210_900);
        world.natives.waterTolerance = new(0, 2_000_000);
    }

    /// <summary>Adds a mine, which is the only income of the world.</summary>
    static void AddMine(QVGame world, double elevation, double ore)
    {
        world.HoldSteady(Effect.Money);
        world.outposts.Add(new(null, 0.2, 0.2)
        {
            elevation = elevation,
            modules = [new() { elevation = elevation, level = 1, resourceQuantity = ore, Richness = 1 }],
        });
    }
}
