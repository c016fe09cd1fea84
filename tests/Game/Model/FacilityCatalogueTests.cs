using static Verdanova.World.QVFacilityType;

namespace Verdanova.Tests;

public class FacilityCatalogueTests : GameTest
{
    static QVFacilityType[] Types => Enum.GetValues<QVFacilityType>()[1..^1];

    [Theory]
    [InlineData(Empty, QVGameDifficulty.Normal, false, "(Under Construction)")]
    [InlineData(HeatDecrease3SolarShade, QVGameDifficulty.Normal, false, "Solar Shade: heat -100, biomass -20, money -5")]
    [InlineData(HeatDecrease3SolarShade, QVGameDifficulty.Normal, true, "Solar Shade: heat -100, oxygen -20, money -5")]
    [InlineData(OxygenIncrease3KelpFarm, QVGameDifficulty.Normal, true, "Kelp Farm: oxygen 120, water 20, pressure -10")]
    [InlineData(BiomassDecrease3CoralReef, QVGameDifficulty.Expert, false, "Coral Reef: biomass 120, population 20, money 0")]
    [InlineData(BiomassDecrease3CoralReef, QVGameDifficulty.Expert, true,
        "Reef Institute: aquatic species 3, population 10, water 20")]
    [InlineData(BiomassIncrease2GrassFarm, QVGameDifficulty.Normal, true, "EcoSimulator: terrestrial species 2, heat 10")]
    [InlineData(Habitations1HabUnit, QVGameDifficulty.Beginner, false, "Hab Unit: habitations 200")]
    [InlineData(Habitations3HabDome, QVGameDifficulty.Expert, true, "Hab Dome: habitations 50000, water 20, oxygen 10")]
    [InlineData(Population3Spaceport, QVGameDifficulty.Beginner, false, "Spaceport: population 120, money 10, pressure 10")]
    public void Facilities_depend_on_the_rules_of_the_world(QVFacilityType type, QVGameDifficulty difficulty, bool usesBiosphere,
        string expected)
    {
        var world = World();
        world.difficulty = difficulty;
        world.isUsingBiospheres = usesBiosphere;
        var info = QVFacility.infoForType(type)!;
        var effects = string.Join(", ", info.Skip(6).Select(e => $"{e.Key} {e.Value}"));
        Assert.Equal(expected, effects == "" ? info["name"] : $"{info["name"]}: {effects}");
    }

    [Fact]
    public void The_number_of_a_facility_type_implies_its_zone_and_tier()
    {
        var wrongTypes = Types.Where(static type => !Enum.IsDefined(QVFacility.zoneIDForType(type))
            || !$"{type}".Contains($"{QVFacility.TierOf(type)}"));
        Assert.True(!wrongTypes.Any(),
            $"The number of a facility means its zone and tier, six to a zone: no screen shows {string.Join(", ", wrongTypes)} where it belongs.");
    }

    [Fact]
    public void Each_facility_has_its_own_description()
    {
        var world = World();
        var usualSummaries = GetSummaries();
        world.isUsingBiospheres = true;
        var biosphereSummaries = GetSummaries();
        Assert.Distinct(usualSummaries);
        Assert.Distinct(biosphereSummaries);
        Assert.All(usualSummaries.Union(biosphereSummaries), text => Assert.EndsWith(".", text));

        static List<string> GetSummaries()
        {
            QVFacility.facilities.Clear();
            return [.. Types.Select(static type => QVFacility.infoForType(type)!["summary"])];
        }
    }

    [Fact]
    public void No_facility_changes_biomass_in_worlds_with_designed_species()
    {
        World().isUsingBiospheres = true;
        Assert.All(Types, static type => Assert.DoesNotContain("biomass", QVFacility.lookupInfoForType(type)!.Keys));
    }

    [Fact]
    public void Facility_data_is_cached_until_the_catalogue_is_cleared()
    {
        var world = World();
        QVFacility.infoForType(BiomassIncrease1SoilFarm);
        world.isUsingBiospheres = true;
        Assert.Equal("Soil Farm", QVFacility.infoForType(BiomassIncrease1SoilFarm)!["name"]);
        QVFacility.facilities.Clear();
        Assert.Equal("Automated Nursery", QVFacility.infoForType(BiomassIncrease1SoilFarm)!["name"]);
    }

    [Theory]
    [InlineData("Mars", "Soil Farm", "60", "4")]
    [InlineData("Venus", "Automated Nursery", "3600", null)]
    public void Research_is_faster_during_the_tutorial_on_Mars(string planet, string name, string time, string? biomass)
    {
        var world = World(planet);
        world.isUsingBiospheres = true;
        world.currentMissions.Add(new() { title = "RESEARCFertileSoil" });
        var info = QVFacility.infoForType(BiomassIncrease1SoilFarm)!;
        Assert.Equal((name, time, biomass), (info["name"], info["researchTime"], info.GetValueOrDefault("biomass")));
        Assert.Equal("3600", QVFacility.infoForType(OxygenIncrease1OxygenPlant)!["researchTime"]);
    }

    [Fact]
    public void An_invalid_facility_type_is_reported_once()
    {
        World();
        var reports = new List<object>();
        void Listen(string title, IReadOnlyDictionary<string, object> details) => reports.Add((title, details["FacilityID"]));
        Tracking.Tracked += Listen;
        Assert.Null(QVFacility.infoForType(Count));
        Assert.Null(QVFacility.infoForType(Count));
        Tracking.Tracked -= Listen;
        Assert.Equal([("ERROR: Facility Lookup", (object)"Count")], reports);
    }

    [Theory]
    [InlineData(Empty, QVFacilityZone.Heat, 0, "Heat", "")]
    [InlineData(PressureDecrease1SequestrationPlant, QVFacilityZone.Pressure, 1, "Pressure", "1000 3600 250 1800")]
    [InlineData(BiomassIncrease2GrassFarm, QVFacilityZone.Biomass, 2, "Biomass", "2000 7200 500 3600")]
    [InlineData(Habitations3HabDome, QVFacilityZone.Population, 3, "Habitations", "4000 14400 1000 7200")]
    [InlineData(Population1ChildrensCreche, QVFacilityZone.Population, 1, "Population", "1000 3600 250 1800")]
    public void Prices_and_times_depend_on_the_tier(QVFacilityType type, QVFacilityZone zone, int tier, string name,
        string prices)
    {
        World();
        var facility = new QVFacility { type = type };
        Assert.Equal((zone, tier, name), (facility.typeZone(), facility.typeTier(), facility.typeZoneDesc()));
        Assert.Equal(prices, string.Join(' ', QVFacility.infoForType(type)!.Values.Skip(2).Take(4)));
    }

    [Theory]
    [InlineData(QVGameDifficulty.Beginner, 0, 1800)]
    [InlineData(QVGameDifficulty.Beginner, 1, 900)]
    [InlineData(QVGameDifficulty.Normal, -0.6, 9360)]
    public void An_industrial_economy_builds_faster(QVGameDifficulty difficulty, double economy, int seconds)
    {
        var world = World();
        world.difficulty = difficulty;
        world.economy = economy;
        Assert.Equal(seconds, QVFacility.BuildTime(Habitations3HabDome, null));
    }

    [Fact]
    public void Upgrades_to_higher_levels_cost_more()
    {
        World();
        var facility = new QVFacility { type = HeatIncrease3OrbitalMirror, level = 4, levelMax = 4 };
        Assert.Equal((2000, 14400), (facility.upgradePrice(), facility.upgradeTime()));
    }

    [Theory]
    [InlineData(HeatIncrease2Borehole, 1, true, false, false, "+60 heat/min, +10 pressure/min")]
    [InlineData(Habitations3HabDome, 2, false, false, true,
        "+75,000 habitations (+25,000 change), +30 water (+10 change), +15 biomass (+5 change)")]
    [InlineData(HeatDecrease2AerostatPlatform, 1, true, false, false, "-40 heat/min, +3,000 Credits/min")]
    [InlineData(Population3Spaceport, 3, true, true, true,
        "+240 population/min (+60 change), +20,000 Credits/min (+5,000 Credits change)")]
    [InlineData(BiomassDecrease2KelpForest, 5, true, false, true, "+10 aquatic species (+2 change), +30 oxygen/min (+5 change)")]
    [InlineData(Empty, 1, true, false, false, "")]
    public void Effects_are_formatted_as_text(QVFacilityType type, int level, bool addPerMin, bool isMoon, bool isUpgrading,
        string expected)
    {
        World().isUsingBiospheres = type == BiomassDecrease2KelpForest;
        Assert.Equal(expected, QVFacility.effectsForType(type, ", ", null, level, addPerMin, isMoon, isUpgrading));
    }

    [Fact]
    public void The_culture_changes_the_effects_of_facilities()
    {
        var world = World();
        world.environmentalism = 0.3;
        world.economy = -0.6;
        world.politics = -0.6;
        world.values = 0.3;
        var effects = QVFacility.effectsList(BiomassDecrease3CoralReef, null);
        Assert.Equal([("biomass", 179.4f), ("population", 26f), ("money", 2.38f)], effects);
    }
}
