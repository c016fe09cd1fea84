using static Verdanova.World.QVFacilityZone;
using static Verdanova.World.QVOrganismGeneType;
using static Verdanova.World.QVOrganismTier;

namespace Verdanova.Tests;

/// <summary>Tests how species die out, and how the player is warned about that.</summary>
public class ExtinctionTests : SpeciesTest
{
    [Fact]
    public void A_species_outside_of_its_tolerances_dies_out_and_can_return()
    {
        var grass = AddSpecies(Plant, PhylumLandPlantGrass);
        grass.currentHealth = 100;
        grass.conservation = 1;
        world.oxygenContent = 400000;
        AdvanceBiosphere(1);
        Assert.Equal((0, 0, 0), (grass.currentHealth, world.money, world.biosphere.moneyGrowthFromBiosphere));
        Assert.Same(grass, Assert.Single(world.biosphere.landPlants));
        Assert.Null(world.biosphere.randomOrganism()); // events ignore it

        AddSpecies(Micro, PhylumLandMicroLichen).currentHealth = 100;
        world.oxygenContent = 210000;
        AdvanceBiosphere(30);
        Assert.InRange(grass.currentHealth, 0.99, 1);
        Assert.Equal(-10, world.biosphere.moneyGrowthFromBiosphere, 0.1);
    }

    [Fact]
    public void The_forecast_follows_new_and_removed_species_at_once()
    {
        AddSpecies(Micro, PhylumLandMicroLichen);
        world.oxygenContent = 400000;
        world.GetForecast();
        var grass = AddSpecies(Plant, PhylumLandPlantGrass);
        Assert.NotNull(world.FindDangerTo(grass));

        world.biosphere.removeOrganism(grass);
        Assert.Null(world.FindDangerTo(grass));
    }

    /// <summary>
    /// Tests that a warning names the species that won't survive the next day, and that the news names them when they have died
    /// out. Plants in general can live with a tenth of the air, but these species can't.
    /// </summary>
    [Fact]
    public void The_player_is_warned_about_species_that_will_die_out_within_a_day()
    {
        world.hasStarted = true;
        world.tutorialStep = TutorialStep.Infinity;
        var city = new QVCity { siteID = "City", elevation = 0.9, population = 10 };
        world.cities.Add(city);
        city.addFacilityOfLevel(QVFacilityType.Habitations1HabUnit, 1);
        var pump = city.addFacilityOfLevel(QVFacilityType.PressureIncrease2AtmoGenSuite, 3);
        world.effects.AddEvent("Leak", Effect.Pressure, -pump.airPressure());

        foreach (var (name, phylum) in new[]
        {
            ("Crust", PhylumLandMicroLichen), ("Slime", PhylumLandMicroFungus), ("Jelly", PhylumSeaMicroArchaea),
        })
        {
            var species = AddSpecies(Micro, phylum);
            species.name = name;
            species.currentHealth = 50;
        }

        world.incrementResources(1, 1);
        Assert.Equal("", ForecastText.DescribeAbsence());

        // The last time is a minute shorter after the next step.
        const string Warning =
            @"within a day: Slime \(Pressure ↓, 12h 30m\), Crust \(Pressure ↓, 13h 45m\), Jelly \(Pressure ↓, 13h 5[12]m\)\.";
        Assert.Matches(Warning, ForecastText.DescribeChange(pump.PlanLevel(0)));

        city.facilities.Remove(pump);
        world.RefreshValueCaches();
        world.incrementResources(1, 1);
        Assert.Matches(Warning, ForecastText.DescribeAbsence());
        Assert.Matches(Warning + "$", Notice.Open.Single(static notice => notice.Title == "Species in Danger").Text);

        foreach (var hours in new[] { 13, 24, 24 })
        {
            Clock.Advance(TimeSpan.FromHours(hours));
            world.AdvanceHours(hours);
        }
        Assert.StartsWith("Species that have died out on Mars: Slime, Jelly, Crust.",
            Notice.Open.Single(static notice => notice.Title == "Extinction").Text);
    }

    /// <summary>
    /// Tests that a change is only blamed for the extinction of a species that would otherwise live longer. Without this change,
    /// the species dies of thin air.
    /// </summary>
    [Theory]
    [InlineData(0.55, "")]
    [InlineData(0.45, "Slime (Pressure ↑")]
    public void A_change_is_only_blamed_for_extinctions_that_it_brings_forward(double leak, string message)
    {
        world.hasStarted = true;
        world.tutorialStep = TutorialStep.Infinity;
        var city = new QVCity { siteID = "City", elevation = 0.9, population = 10 };
        world.cities.Add(city);
        city.addFacilityOfLevel(QVFacilityType.Habitations1HabUnit, 1);
        var pump = city.addFacilityOfLevel(QVFacilityType.PressureIncrease2AtmoGenSuite, 5);
        world.effects.AddEvent("Leak", Effect.Pressure, -leak * pump.airPressure());
        pump.isDisabled = true;

        var species = AddSpecies(Micro, PhylumLandMicroFungus);
        species.name = "Slime";
        species.currentHealth = 50;

        world.incrementResources(1, 1);
        Assert.Contains("Slime (Pressure ↓", ForecastText.DescribeAbsence());

        var change = ForecastText.DescribeChange(pump.PlanLevel(5));
        if (message == "")
            Assert.Equal("", change);
        else
            Assert.Contains(message, change);
    }

    [Fact]
    public void An_extinct_species_is_removed_from_the_warning()
    {
        world.hasStarted = true;
        world.tutorialStep = TutorialStep.Infinity;
        world.cities.Add(new() { siteID = "City", elevation = 0.9, population = 10 });
        var crust = AddSpecies(Micro, PhylumLandMicroLichen);
        crust.name = "Crust";
        crust.currentHealth = 50;
        AddSpecies(Micro, PhylumLandMicroFungus, AttributeLowPressureTolerance).currentHealth = 50;
        world.effects.AddEvent("Leak", Effect.Pressure, -100);

        for (var minute = 0; !crust.IsExtinct; minute++)
        {
            Clock.Advance(TimeSpan.FromMinutes(1));
            world.AdvanceMinutes(1);
        }
        Assert.Contains("Crust", Notice.Open.Single(static notice => notice.Title == "Extinction").Text);
        Assert.DoesNotContain("Crust", Notice.Open.Single(static notice => notice.Title == "Species in Danger").Text);
    }

    /// <summary>
    /// Tests that a warning leaves out a species that the player culls on purpose, but not the one that lives on it.
    /// </summary>
    [Fact]
    public void Culling_a_species_causes_no_warning_about_it()
    {
        world.tutorialStep = TutorialStep.Infinity;
        var crust = AddSpecies(Micro, PhylumLandMicroLichen);
        crust.name = "Crust";
        crust.currentHealth = 20;
        var grass = AddSpecies(Plant, PhylumLandPlantGrass);
        grass.name = "Grass";
        grass.currentHealth = 50;

        crust.SetConservation(-1);
        world.incrementResources(1, 1);
        var warning = Notice.Open.Single(static notice => notice.Title == "Species in Danger").Text;
        Assert.Contains("Grass (Biomass ↓", warning);
        Assert.DoesNotContain("Crust", warning);
    }

    /// <summary>
    /// Tests that people are warned if the plants that they live on are dying. People could live in the thin air, but the plants
    /// wither in it, or lose the microorganisms that they live on themselves.
    /// </summary>
    [Theory]
    [InlineData(AttributeDelicate, Empty)]
    [InlineData(AttributeLowPressureTolerance, AttributeDelicate)]
    public void People_are_warned_if_the_plants_that_they_live_on_are_dying(QVOrganismGeneType plants,
        QVOrganismGeneType microorganisms)
    {
        world.cities.Add(new() { siteID = "City", elevation = 0.9, population = 1_000_000 });
        world.HoldSteady(Effect.Heat);
        for (var i = 0; i < 9; i++)
            AddSpecies(Plant, PhylumLandPlantTree, plants, AttributeHighPressureTolerance).currentHealth = 100;
        for (var i = 0; i < 9; i++)
            AddSpecies(Micro, PhylumLandMicroFungus, microorganisms, microorganisms).currentHealth = 100;

        world.effects.AddEvent("Leak", Effect.Pressure, -60);
        world.incrementResources(1, 1);
        var danger = world.GetDangers().First(static danger => danger.Target == QVGame.DangerTarget.People);
        Assert.Equal(Biomass, danger.Zone);
        Assert.Contains(": Biomass ↓ (", Notice.Open.Single(static notice => notice.Title == "Lives in Danger").Text);

        var minutes = 0;
        for (; world.canSupportFauna(); minutes++)
        {
            Clock.Advance(TimeSpan.FromMinutes(1));
            world.AdvanceMinutes(1);
        }
        Assert.Equal(minutes, danger.MinutesLeft, 15.0);
    }

    /// <summary>
    /// Tests which mission saves people whose plants are dying. People could live in the thin air themselves. It takes a day to
    /// build a Sky Farm, or half a day with the right culture.
    /// </summary>
    [Theory]
    [InlineData(-32, 9, 0, QVGameDifficulty.Normal, "Stabilize Pressure")]
    [InlineData(-32, 9, 0, QVGameDifficulty.Expert, "Stabilize Pressure")]
    [InlineData(-32, 9, 1, QVGameDifficulty.Normal, "Construct Sky Farm")] // finished in time
    [InlineData(-32, 9, 1, QVGameDifficulty.Normal, "Stabilize Pressure", false)] // nobody can get into orbit
    [InlineData(0, 0, 0, QVGameDifficulty.Normal, "Construct Sky Farm")] // the plants have nothing to live on
    [InlineData(0, 0, 0, QVGameDifficulty.Expert, "Increase Biomass")] // there are no Sky Farms at this difficulty
    public void The_priority_mission_saves_people_whose_plants_are_dying(int leak, int microorganisms, double economy,
        QVGameDifficulty difficulty, string title, bool hasSpaceport = true)
    {
        world.tutorialStep = TutorialStep.Infinity;
        world.factionID = QVFaction.UNSA;
        world.difficulty = difficulty;
        world.economy = economy;
        world.cities.Add(new() { siteID = "City", elevation = 0.9, population = 1_000_000 });
        if (hasSpaceport)
            world.cities[0].addFacilityOfLevel(QVFacilityType.Population3Spaceport, 1);
        world.HoldSteady(Effect.Heat, Effect.Pressure);

        for (var i = 0; i < 9; i++)
            AddSpecies(Plant, PhylumLandPlantTree, AttributeDelicate, AttributeHighPressureTolerance).currentHealth = 100;
        for (var i = 0; i < microorganisms; i++)
            AddSpecies(Micro, PhylumLandMicroFungus).currentHealth = 100;

        world.effects.AddEvent("Leak", Effect.Pressure, leak);
        world.effects.AddEvent("Taxes", Effect.Money, 1000);
        world.biosphere.updateBiomassRatio(); // there is still enough food now
        Assert.Contains(world.GetDangers(), static danger => danger is { Target: QVGame.DangerTarget.People, Zone: Biomass });
        Assert.Equal(title, world.NewCurrentMission()!.title);
    }

    /// <summary>
    /// Tests that the extinction of a species that keeps coming back is only announced once. The species dies out without food,
    /// and returns as soon as it has some.
    /// </summary>
    [Theory]
    [InlineData(1)]
    [InlineData(10)]
    public void The_extinction_of_a_species_that_keeps_returning_is_announced_once(int speed)
    {
        world.tutorialStep = TutorialStep.Infinity;
        var fungus = AddSpecies(Micro, PhylumLandMicroFungus);
        var grass = AddSpecies(Plant, PhylumLandPlantGrass);
        grass.name = "Grass";

        var returns = 0;
        for (var (step, wasExtinct) = (0, false); step < 1900; step++) // more than an hour, after which warnings are repeated
        {
            fungus.currentHealth = grass.IsExtinct ? 100 : 0; // the grass lives on it
            Clock.Advance(TimeSpan.FromSeconds(2));
            world.incrementResources(speed, 1);
            CloseNotices();
            if (wasExtinct && !grass.IsExtinct)
                returns++;
            wasExtinct = grass.IsExtinct;
        }
        Assert.True(returns > 5);
        Assert.Equal(["Extinction"], world.notificationHistory
            .Where(static entry => entry.ValueForKey("message")!.Contains("Grass"))
            .Select(static entry => entry.ValueForKey("title")));
    }

    /// <summary>
    /// Tests that the extinction of a species is announced again if the species has recovered in between. This one grows by a
    /// sixth per minute, so it recovers quickly.
    /// </summary>
    [Fact]
    public void The_extinction_of_a_species_that_had_recovered_is_announced_again()
    {
        world.tutorialStep = TutorialStep.Infinity;
        AddSpecies(Micro, PhylumLandMicroFungus);
        AddSpecies(Plant, PhylumLandPlantTree);
        var beetle = AddSpecies(Herbivore, PhylumLandAnimalInsect, AttributeNocturnal, AttributeInvasive,
            AttributeHighMetabolism);
        for (var time = 1; time <= 2; time++)
        {
            beetle.effects.effects = [];
            for (var minute = 0; minute < 60; minute++)
                PassMinute();
            Assert.False(beetle.IsExtinct);
            beetle.effects.AddEvent("Plague", Effect.Health, -5);
            while (!beetle.IsExtinct)
                PassMinute();
            Assert.Equal(time, world.notificationHistory.Count(static entry => entry.ValueForKey("title") == "Extinction"));
        }

        void PassMinute()
        {
            Clock.Advance(TimeSpan.FromMinutes(1));
            world.AdvanceMinutes(1);
        }
    }

    /// <summary>
    /// Tests that lack of oxygen isn't mistaken for hunger. The species in this world die seconds before the oxygen falls to the
    /// least that they can stand.
    /// </summary>
    [Fact]
    public void A_species_that_dies_just_before_a_value_reaches_its_limit_is_in_danger_from_that_value()
    {
        var suffocatingWorld = new GeneratedWorld(8).Create();
        var danger = suffocatingWorld.GetDangers().First(static danger => danger.Species?.name == "Species 27");
        Assert.Equal((Oxygen, false), danger.Cause);
    }

    /// <summary>
    /// Tests that a species that loses the sea because the air gets too thin is in danger from the pressure. There is enough
    /// water, but none of it stays liquid.
    /// </summary>
    [Fact]
    public void A_species_that_loses_the_sea_because_of_thin_air_is_in_danger_from_the_pressure()
    {
        world.baseHeat = 285_000;
        world.airPressure = 3000;
        world.oxygenContent = 210_000;
        world.baseSeaLevel = world.idealSeaLevel;
        var species = AddSpecies(Micro, PhylumSeaMicroArchaea);
        species.currentHealth = 100;
        world.effects.AddEvent("Leak", Effect.Pressure, -10);
        Assert.Equal(QVFacilityZone.Pressure, world.FindDangerTo(species)?.Zone);
    }
}
