using System.Numerics;

namespace Verdanova.Tests;

public class NativesTests : GameTest
{
    /// <summary>Creates a world with plants and an ideal climate for its natives.</summary>
    internal static QVGame CreateWorldWithNatives()
    {
        var world = World("Cretacea");
        world.SetupPlanetSpecifics();
        world.biomass = QVConstants.QVGameMaximumBiomass(world.planetSize) * 0.5;
        world.money = 1000;
        world.tutorialStep = TutorialStep.Infinity;

        world.natives.PopulateNatives(world, false);
        world.natives.heatTolerance = CreateRangeAround(world.heat());
        world.natives.pressureTolerance = CreateRangeAround(world.airPressure);
        world.natives.oxygenTolerance = CreateRangeAround(world.oxygenContent);
        world.natives.waterTolerance = CreateRangeAround(world.seaLevel());
        return world;

        static Vector2 CreateRangeAround(double value) => new((float)value - 100, (float)value + 100);
    }

    /// <summary>Adds a village at the highest possible elevation.</summary>
    internal static QVVillage AddVillage(QVGame world, string name = "Ur")
    {
        var village = new QVVillage(name, 0.5, 0.5, 1)
        {
            techLevel = NativeTechnologyLevel.BronzeAge,
            aggressionLevel = NativeAggressionLevel.Defensive,
            religionType = NativeReligionType.Animism,
            population = 1000,
            originalPopulation = 1000,
        };
        world.natives.villages.Add(village);
        return village;
    }

    [Theory]
    [InlineData(0, 0.5, 1)]
    [InlineData(50, 0.25, 1)]
    [InlineData(-50, 0.25, 1)]
    [InlineData(100, 0, 0)] // they can't live there any longer
    [InlineData(150, 0, 0)]
    public void Natives_become_unhappy_and_leave_when_the_climate_changes(double change, float happiness, int villagesLeft)
    {
        var world = CreateWorldWithNatives();
        var village = AddVillage(world);
        world.airPressure += change;
        Assert.Equal(happiness, village.happiness(), 0.001);
        world.natives.IncrementWithCount(1);
        Assert.Equal((villagesLeft, 1 - villagesLeft), (world.natives.villages.Count, world.natives.extinctVillages.Count));
        Assert.Same(village, world.natives.VillageForID(village.siteID));
    }

    [Fact]
    public void Natives_without_oxygen_tolerate_none()
    {
        var world = CreateWorldWithNatives();
        world.oxygenContent = 0;
        world.natives.oxygenTolerance = default;
        Assert.Equal(1, world.natives.oxygenToleranceScore());
        world.oxygenContent = 1;
        Assert.Equal(0, world.natives.oxygenToleranceScore());
    }

    [Theory]
    [InlineData("", 1, 290, 0.5, 1000, false)]
    [InlineData("Village Melted", 0.4, 1750, 0.5, 1000, true)] // a dome doesn't help against lava
    [InlineData("Village Drowned", 0, 290, 0.5, 1000, true)]
    [InlineData("Village Abandoned", 1, 290, 0.3, 1000, false)]
    [InlineData("", 1, 290, 0.3, 1000, true)]
    [InlineData("", 1, 900, 0.5, 1000, true)]
    [InlineData("Village Abandoned", 1, 900, 0.5, 1000, false)]
    [InlineData("Village Abandoned", 1, 290, 0.5, 0.5, true)]
    public void Villages_are_lost_to_lava_sea_and_a_hostile_climate(string news, double elevation, double kelvin,
        double biomassShare, double population, bool hasDome)
    {
        var world = CreateWorldWithNatives();
        var village = AddVillage(world);
        village.elevation = elevation;
        village.population = population;
        village.hasDome = hasDome;
        world.biomass = QVConstants.QVGameMaximumBiomass(world.planetSize) * biomassShare;
        if (kelvin != 290)
            world.SetHeat(kelvin * 1000);

        world.natives.IncrementWithCount(1);
        Assert.Equal(news, string.Concat(Notice.Open.Select(notice => notice.Title)));
        Assert.Equal(news == "", world.natives.villages.Contains(village));
        Assert.Equal(news != "", world.natives.extinctVillages.Contains(village));
    }

    [Fact]
    public void The_player_is_warned_a_day_before_a_village_drowns()
    {
        var world = CreateWorldWithNatives();
        var village = AddVillage(world);
        village.hasDome = true; // a dome doesn't help against the sea
        world.natives.waterTolerance = new(1e9f, 2e9f); // without a dome, there would be too little water
        world.effects.AddEvent("Rain", Effect.Water, 100);
        foreach (var (height, warnings) in new[] { (200_000, 0), (100_000, 1), (90_000, 1) })
        {
            village.elevation += (height - village.heightAboveSeaLevel()) / world.elevationRange;
            world.incrementResources(1, 1);
            Assert.Equal(warnings, Notice.Open.Count(static notice => notice.Title == "Village Threatened"));
            Assert.Equal(warnings == 1 ? "Water ↑" : "", QVGame.FormatChanges(village.FindThreats()));
        }
        world.hasStarted = true;
        Assert.Contains($"Villages that will drown within a day: {village.name}", ForecastText.DescribeAbsence());

        world.effects.effects = []; // the rain stops, and the player is away for an hour
        world.AdvanceHours(1);
        Assert.DoesNotContain(Notice.Open, static notice => notice.Title == "Village Threatened");
    }

    [Fact]
    public void The_player_is_warned_a_day_before_natives_leave()
    {
        var world = CreateWorldWithNatives();
        var village = AddVillage(world);
        world.incrementResources(1, 1);
        Assert.Empty(Notice.Open);

        world.effects.AddEvent("Forests", Effect.Oxygen, 1);
        world.RefreshValueCaches();
        for (var i = 0; i < 2; i++)
            world.incrementResources(1, 1);
        for (var mine = 0; mine < 2; mine++)
            world.AddNotificationPopup("Mine Depleted", "", "", NoticeKind.Unexpected);
        Notice.Open[^1].Choose(Notice.Open[^1].No!); // "Dismiss All"
        Assert.EndsWith(": Oxygen ↑ (1h 40m)", Notice.Open.Single().Text);

        world.oxygenContent += 100;
        world.natives.IncrementWithCount(1);
        Assert.Equal(("Village Abandoned", true),
            (Notice.Open[^1].Title, Notice.Open[^1].Text.EndsWith(": Oxygen ↑", StringComparison.Ordinal)));
    }

    [Fact]
    public void The_player_is_warned_a_day_before_natives_starve()
    {
        var world = CreateWorldWithNatives();
        AddVillage(world);
        world.hasStarted = true;
        world.effects.AddEvent("Locusts", Effect.Biomass, -world.biomass / QVGame.MinutesPerDay);
        world.incrementResources(1, 1);

        var warning = Assert.Single(Notice.Open).Text;
        Assert.EndsWith(": Biomass ↓ (10h 3m)", warning);
        Assert.Contains(warning, ForecastText.DescribeAbsence()); // when the player leaves

        Clock.Advance(TimeSpan.FromHours(1));
        world.incrementResources(1, 1);
        Assert.Single(Notice.Open); // unread warnings don't pile up
    }

    /// <summary>
    /// Tests that natives are in danger if the sea only rises for some hours. The soletta cools this world from 310 to 290 K, and
    /// between the two, there is neither vapor nor ice.
    /// </summary>
    [Fact]
    public void The_player_is_warned_of_a_danger_that_will_be_over_in_a_day()
    {
        var world = CreateWorldWithNatives();
        AddVillage(world);
        world.SetHeat(310_000);
        world.orbit.solettaGoal = 290_000;
        world.orbit.hasBuiltSoletta = true;
        var seaLevel = (float)world.seaLevel(forceRefresh: true);
        world.natives.heatTolerance = new(280_000, 320_000);
        world.natives.waterTolerance = new(seaLevel - 1000, seaLevel + 1000);

        Assert.Equal(seaLevel, world.ForecastValue(QVGame.MinutesPerDay, QVFacilityZone.Water), 100.0);
        world.incrementResources(1, 1);
        Assert.EndsWith(": Water ↑ (60s)", Assert.Single(Notice.Open).Text);
    }

    /// <summary>
    /// Tests that villages share the forecast of the world. Most of the memory that a step allocates is for forecasts, so
    /// additional ones would show here.
    /// </summary>
    [Fact]
    public void Villages_share_the_forecast_of_the_world()
    {
        var world = CreateWorldWithNatives();
        world.cities.Add(new("Here", 0.1, 0.5, 0.99) { population = 1000 });
        var bytesWithoutVillages = MeasureAllocatedBytes();
        for (var i = 0; i < 5; i++)
            AddVillage(world);
        Assert.InRange(MeasureAllocatedBytes(), bytesWithoutVillages, 1.5 * bytesWithoutVillages);

        double MeasureAllocatedBytes()
        {
            const int Steps = 10;
            var bytesBefore = 0L;
            for (var step = -Steps; step < Steps; step++)
            {
                if (step == 0)
                    bytesBefore = GC.GetAllocatedBytesForCurrentThread();
                Clock.Advance(TimeSpan.FromSeconds(3));
                world.incrementResources(1, 1);
            }
            return GC.GetAllocatedBytesForCurrentThread() - bytesBefore;
        }
    }

    /// <summary>
    /// Tests that the player isn't warned about a danger that is over after an absence. An eventful absence is split into parts,
    /// and the forecast of the first one already contains the dangers of the last.
    /// </summary>
    [Theory]
    [InlineData(Effect.Water, 50, 0.001, "Village Drowned")]
    [InlineData(Effect.Oxygen, 1, 0.5, "Village Abandoned")]
    public void Warnings_about_a_lost_village_disappear(Effect effect, int growth, double height, string news)
    {
        var world = CreateWorldWithNatives();
        var village = AddVillage(world);
        village.elevation = world.seaLevel(true) / world.elevationRange + height;
        village.hasDome = effect == Effect.Water;
        world.cities.Add(new("Here", 0.1, 0.5, 0.99) { population = 1000 });
        world.cities[0].addFacilityOfLevel(QVFacilityType.Habitations2HabComplex, 1).beginUpgrade();
        world.effects.AddEvent("Change", effect, growth);

        world.incrementResources(1, 1);
        world.AdvanceHours(24);
        Assert.Equal([news],
            Notice.Open.Select(static notice => notice.Title)
            .Where(static title => title.Contains("Village") || title.Contains("Natives")));
    }

    [Theory]
    [InlineData(0.31f, true)]
    [InlineData(0.29f, false)]
    public void A_trade_treaty_brings_income_until_the_natives_are_unhappy(float happiness, bool isTreatyKept)
    {
        var world = CreateWorldWithNatives();
        var village = AddVillage(world);
        village.hasTradeTreaty = true;
        village.baseHappiness = happiness;
        Assert.Equal(0.02, world.updateMoneyGrowthStatus(), 1e-9);

        world.AdvanceMinutes(1);
        Assert.Equal(1000.02, world.money, 1e-4);
        Assert.Equal(isTreatyKept, village.hasTradeTreaty);
        Assert.Equal(1000.01, village.population, 1e-9);

        village.hasPlague = true;
        Assert.Equal(-0.03, village.naturalPopulationGrowthRate(), 1e-6);
    }

    /// <summary>The clock of the machine may also have been wrong by years.</summary>
    [Fact]
    public void The_player_keeps_their_money_after_an_absence_of_ten_years()
    {
        var world = CreateWorldWithNatives();
        var village = AddVillage(world);
        village.hasDome = true;
        village.hasTradeTreaty = true;
        village.baseHappiness = 1;
        village.techLevel = NativeTechnologyLevel.Industrial;
        world.AdvanceHours(10 * 365 * 24);
        Assert.InRange(world.money, 1000, 1e15);
    }

    [Fact]
    public void A_plague_kills_a_share_of_the_remaining_natives()
    {
        var world = CreateWorldWithNatives();
        var village = AddVillage(world);
        village.techLevel = NativeTechnologyLevel.Industrial;
        village.hasPlague = true;
        world.natives.IncrementWithCount(30 * 60 * 24 * 10);
        Assert.Equal(1000 * Math.Exp(-0.000075 * 60 * 24 * 10), village.population, 0.1);
    }

    [Fact]
    public void No_village_is_founded_if_there_is_no_free_place()
    {
        var world = CreateWorldWithNatives();
        Assert.True(world.canFoundSiteAtCoordinatesXAndY(world.natives.AddVillage(world)!.x, 0.5, false) is 0 or 1 or 3);
        world.baseSeaLevel = world.elevationRange * 3;
        Assert.Null(world.natives.AddVillage(world));
        Assert.Null(world.natives.villages[0].FoundChildVillage());
        Assert.Equal(10_000, QVNatives.PickPlaces().Skip(1000).Distinct().Count()); // every place has been tried
    }

    /// <summary>
    /// Tests the arrow in the news about a village that was lost more than a day after the latest forecast, because the machine
    /// was asleep.
    /// </summary>
    [Fact]
    public void News_about_a_lost_village_says_in_which_direction_its_climate_has_changed()
    {
        var world = CreateWorldWithNatives();
        AddVillage(world);
        var hoursToLive = 30;
        var oxygenPerHour = (world.natives.oxygenTolerance.Y - world.oxygenContent) / hoursToLive;
        world.effects.AddEvent("Forests", Effect.Oxygen, oxygenPerHour / 60);
        world.GetForecast();
        world.AdvanceHours(hoursToLive + 10);
        Assert.EndsWith("Oxygen ↑", Notice.Open.Single(static notice => notice.Title == "Village Abandoned").Text);
    }

    /// <summary>Tests that news about a village doesn't reveal anything that its page hides.</summary>
    [Theory]
    [InlineData(0, false)]
    [InlineData(0.2f, true)]
    public void News_about_a_village_does_not_reveal_hidden_traits(float familiarity, bool isKnown)
    {
        var world = CreateWorldWithNatives();
        var village = AddVillage(world);
        village.familiarity = familiarity;
        Notice? notice;
        do notice = world.eris.nativesDisasterNaturalPlague();
        while (notice == null);
        Assert.Equal((isKnown, isKnown), (village.GetTraits()[3].Value == "Bronze Age", notice.Text.Contains("Bronze Age")));
    }

    [Fact]
    public void The_traits_of_a_village_are_listed_under_their_names()
    {
        var village = AddVillage(CreateWorldWithNatives());
        village.familiarity = 1;
        village.aggressionLevel = NativeAggressionLevel.Pacifist;
        village.religionType = NativeReligionType.Monotheism;
        village.socialStructure = NativeSocialStructure.Tribalism;
        village.governmentStructure = NativeGovernmentStructure.Monarchy;
        Assert.Equal(
        [
            ("Foreign Policy", "Pacifist"), ("Infrastructure Level", "Bronze Age"), ("Religion", "Monotheism"),
            ("Social Structure", "Tribalism"), ("Government Structure", "Monarchy"),
        ], village.GetTraits()[2..]);
    }

    [Fact]
    public void A_child_village_inherits_the_traits_of_its_parent()
    {
        var world = CreateWorldWithNatives();
        var parent = world.natives.AddVillage(world)!;
        parent.population = 50;
        parent.baseHappiness = 0.7f;
        parent.hasDome = true;
        parent.FirstContact();
        parent.FirstContact();
        Assert.Equal(("First Contact", 0.05f, 1),
            (Notice.Open.Single().Title, parent.familiarity, parent.effects.countOfEffects()));

        var child = parent.FoundChildVillage()!;
        Assert.Equal((parent.techLevel, parent.aggressionLevel, parent.religionType, parent.socialStructure,
            parent.governmentStructure, 0.7f, 10.0),
            (child.techLevel, child.aggressionLevel, child.religionType, child.socialStructure, child.governmentStructure,
                child.baseHappiness, child.population));
        Assert.Equal((false, false, 0f), (child.hasBeenContacted, child.hasDome, child.familiarity));
        Assert.Equal($"66,000,000 BC: Founded by {parent.name}", child.effects.effects.Single().ValueForKey("name"));
        Assert.Equal([parent], world.natives.ContactedVillages());
    }

    /// <summary>
    /// Tests that natives don't leave their dome for a place where all of them would be dead two seconds later.
    /// </summary>
    [Theory]
    [InlineData(0, 0.5, true)]
    [InlineData(150, 0.5, false)]
    [InlineData(0, 0.2, false)]
    public void Natives_only_found_a_village_where_they_can_live(double pressureChange, double biomassShare, bool isFounded)
    {
        var world = CreateWorldWithNatives();
        AddVillage(world).hasDome = true;
        world.airPressure += pressureChange;
        world.biomass = QVConstants.QVGameMaximumBiomass(world.planetSize) * biomassShare;
        for (var attempt = 0; attempt < 100; attempt++)
            world.eris.nativesFlavorNewVillage();
        Assert.Equal(isFounded, world.natives.villages.Count > 1);
    }

    [Theory]
    [InlineData(0, 2)]
    [InlineData(0.05f, 3)]
    [InlineData(0.1f, 3)]
    [InlineData(0.15f, 4)]
    [InlineData(0.45f, 7)]
    public void Familiarity_reveals_more_traits(float familiarity, int knownTraits)
    {
        var village = AddVillage(CreateWorldWithNatives());
        village.familiarity = familiarity;
        var lines = village.CultureList().Split("\n\n", StringSplitOptions.RemoveEmptyEntries);
        Assert.Equal((7, 7 - knownTraits), (lines.Length, lines.Count(line => line.EndsWith("(Unknown)"))));
        Assert.StartsWith("SPECIES CLASSIFICATION\n", lines[0]);
    }

    [Theory]
    [InlineData("Venus", "Venusians")]
    [InlineData("Europa", "Europians")]
    [InlineData("Mouoe", "Mians")]
    [InlineData("Io", "Iians")]
    public void Natives_are_named_after_their_world(string planet, string name) =>
        Assert.Equal(name, new QVNatives().SpeciesName(new QVGame { planetName = planet }, isPlural: true));

    [Fact]
    public void A_new_game_starts_with_the_original_natives()
    {
        var world = CreateWorldWithNatives();
        var lost = AddVillage(world, "Ur");
        var living = AddVillage(world, "Uruk");
        living.population = 3;
        living.hasPlague = true;
        living.familiarity = 1;
        living.baseHappiness = 0;
        lost.Remove();

        var copy = world.natives.FreshCopy();
        Assert.Equal([("Uruk", 1000.0, 0.5f, 0f, false), ("Ur", 1000, 0.5f, 0, false)],
            copy.villages.Select(village => (village.name, village.population, village.baseHappiness, village.familiarity,
                village.hasPlague)));
        Assert.DoesNotContain(living.siteID, copy.villages.Select(village => village.siteID));
        Assert.Equal((world.natives.speciesName, world.natives.heatTolerance), (copy.speciesName, copy.heatTolerance));
    }
}
