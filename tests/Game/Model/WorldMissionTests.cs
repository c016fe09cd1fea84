using static Verdanova.World.QVMissionType;

namespace Verdanova.Tests;

public class WorldMissionTests : GameTest
{
    /// <summary>
    /// The expected missions, in the order in which the rules are checked. Each one follows a change to a world that only lacks
    /// independence.
    /// </summary>
    static readonly (string Title, QVMissionType Type, double Beginning, double Success, Action<QVGame> Change)[] cases =
    [
        ("Establish a City", ConstructCity, 0, 1, w => w.cities.Clear()),
        ("Build a New Hab", ChangePopulation, 0, 1, w =>
        {
            w.cities[0].population = 0.5;
            AddEvent(w, Effect.Money, -5);
        }),
        // Lava will cover the city by tomorrow.
        ("Decrease Temperature", ChangeTemperature, 800000, 337000, w =>
        {
            w.airPressure = 0;
            w.SetHeat(800000);
            AddEvent(w, Effect.Heat, 1000);
        }),
        // The sea will reach the city by tomorrow.
        ("Decrease Sea Level", ChangeWater, 650000, 623999.977, w =>
        {
            SetSea(w, 650000);
            AddEvent(w, Effect.Water, 100);
            AddEvent(w, Effect.Money, -5);
            w.cities[0].elevation = 0.35;
        }),
        // The city will be flooded within a day, but people will starve before that.
        ("Increase Biomass", ChangeBiomass, 270100, 854999.989, w =>
        {
            w.biomass = 270100;
            w.cities[0].population = 1e8;
            w.ClearPopulationCaches();
            SetSea(w, 650000);
            AddEvent(w, Effect.Water, 100);
            w.cities[0].elevation = 0.35;
        }),
        // The city will be flooded before people starve, but it takes longer to grow food.
        ("Increase Biomass", ChangeBiomass, 277000, 854999.989, w =>
        {
            w.biomass = 277000;
            w.cities[0].population = 1e8;
            w.ClearPopulationCaches();
            SetSea(w, 650000);
            AddEvent(w, Effect.Water, 100);
            w.cities[0].elevation = 0.33;
        }),
        // People will die of too much oxygen before they starve.
        ("Stabilize Oxygen", StabilizeOxygen, 200, 0, w =>
        {
            w.biomass = 277000;
            w.cities[0].population = 1e8;
            w.ClearPopulationCaches();
            AddEvent(w, Effect.Oxygen, 200);
        }),
        // The city will be flooded before people die of too much oxygen.
        ("Decrease Sea Level", ChangeWater, 650000, 623999.977, w =>
        {
            SetSea(w, 650000);
            w.cities[0].population = 1e6;
            w.ClearPopulationCaches();
            AddEvent(w, Effect.Water, 100);
            AddEvent(w, Effect.Oxygen, 100);
            w.cities[0].elevation = 0.33;
        }),
        // The sea only rises because it is getting warmer.
        ("Stabilize Temperature", StabilizeTemperature, 10, 0, w =>
        {
            AddEvent(w, Effect.Heat, 10);
            w.cities[0].elevation = 0.33;
        }),
        // The sea only rises because it is getting warmer, but the world still has to get warmer.
        ("Stabilize Sea Level", StabilizeWater, 452, 0, w =>
        {
            w.SetHeat(250000);
            SetSea(w, 450000);
            AddEvent(w, Effect.Heat, 50);
            w.cities[0].elevation = (w.seaLevel(true) + 15000) / w.elevationRange;
        }),
        // The sea only falls because it freezes, and that happens before the temperature itself does any harm.
        ("Stabilize Temperature", StabilizeTemperature, -35, 0, w => AddEvent(w, Effect.Heat, -35)),
        ("Stabilize Temperature", StabilizeTemperature, -15, 0, w =>
        {
            w.factionID = QVFaction.Sons;
            AddEvent(w, Effect.Heat, -15);
        }),
        // The sea falls because it loses water, although it is also getting colder.
        ("Stabilize Sea Level", StabilizeWater, -604, 0, w =>
        {
            w.factionID = QVFaction.Sons;
            AddEvent(w, Effect.Heat, -15);
            AddEvent(w, Effect.Water, -500);
        }),
        // The sea won't be too high before tomorrow.
        ("Stabilize Sea Level", StabilizeWater, 150, 0, w =>
        {
            AddEvent(w, Effect.Water, 150);
            AddEvent(w, Effect.Money, -5);
            w.cities[0].elevation = 0.35;
        }),
        // The city would be flooded by water from its own facility.
        ("Stabilize Sea Level", StabilizeWater, 120, 0, w =>
        {
            SetSea(w, 590000);
            w.oxygenContent = 220000;
            w.cities[0].elevation = 0.305;
            w.cities[0].addFacilityOfLevel(QVFacilityType.WaterIncrease3CometSling, 1);
        }),
        // Construction in progress will cover the city with lava, but there is nothing to stabilize yet. Nobody will starve.
        ("Achieve Independence", ChangeIndependence, 0, 100, w =>
        {
            w.factionID = QVFaction.UNSA;
            w.biomass = 300000;
            for (var i = 0; i < 20; i++)
                StartConstruction(w, QVFacilityType.HeatIncrease2Borehole);
        }),
        ("Stabilize Oxygen", StabilizeOxygen, -100, 0, w =>
        {
            w.biomass = 810000;
            AddEvent(w, Effect.Oxygen, -100);
            AddEvent(w, Effect.Heat, 10);
            AddEvent(w, Effect.Money, -5);
        }),
        // Oxygen passes its ideal value, but doesn't stop there.
        ("Stabilize Oxygen", StabilizeOxygen, -60, 0, w =>
        {
            w.oxygenContent = 235000;
            AddEvent(w, Effect.Oxygen, -60);
            AddEvent(w, Effect.Money, -5);
        }),
        // The next strike of the alien artifact could take away so much oxygen that people outside die.
        ("Increase Oxygen", ChangeOxygen, 190000, 201600, w =>
        {
            w.factionID = QVFaction.UNSA;
            w.planetName = "Aja";
            w.oxygenContent = 190000;
            w.cities[0].population = 1e6;
            w.ClearPopulationCaches();
        }),
        // Animals could soon no longer live with the pressure, but not even plants can live here yet.
        ("Increase Oxygen", ChangeOxygen, 0, 100000, w =>
        {
            w.oxygenContent = 0;
            w.airPressure = 149000;
            AddEvent(w, Effect.Pressure, 20);
        }),
        // The facilities of an abandoned city stand still.
        ("Build a New Hab", ChangeHabitations, 2000, 2001, w =>
        {
            w.oxygenContent = 0;
            w.cities.Add(new() { siteID = "Abandoned", elevation = 0.9 });
            w.cities[1].addFacilityOfLevel(QVFacilityType.OxygenIncrease1OxygenPlant, 1);
        }),
        ("Decrease Pressure", ChangePressure, 120000, 104000, w =>
        {
            w.airPressure = 120000;
            AddEvent(w, Effect.Pressure, 100);
            w.oxygenContent = 220000;
        }),
        // People will have eaten too much by tomorrow.
        ("Increase Biomass", ChangeBiomass, 300000, 854999.989, w =>
        {
            w.biomass = 300000;
            w.cities[0].population = 1e8;
            w.ClearPopulationCaches();
            AddEvent(w, Effect.Money, -5);
        }),
        // People come first, even though the faction wants more oxygen.
        ("Stabilize Oxygen", StabilizeOxygen, 30, 0, w =>
        {
            w.factionID = QVFaction.Sons;
            w.oxygenContentNative = 300000;
            w.cities[0].population = 1e6;
            w.ClearPopulationCaches();
            AddEvent(w, Effect.Oxygen, 30);
        }),
        // People have lived outside before.
        ("Increase Pressure", ChangePressure, 10000, 50000, w =>
        {
            w.hasAchievedFauna = true;
            w.airPressure = 40000;
            FillHomes(w);
            AddEvent(w, Effect.Water, 1);
            AddEvent(w, Effect.Money, -5);
        }),
        // Plants have grown here before.
        ("Decrease Oxygen", ChangeOxygen, 344000, 320000, w =>
        {
            w.hasAchievedFlora = true;
            w.oxygenContent = 344000;
            FillHomes(w);
            AddEvent(w, Effect.Money, -5);
        }),
        // There is no room for more plants. The player can only pay for farms or for a defense against asteroids.
        ("Construct Sky Farm", ConstructSatellite, 0, 1, w =>
        {
            PrepareForDefense(w);
            w.cities[0].population = 4e9;
            w.ClearPopulationCaches();
        }),
        // Two days from now, the plants will have grown back, but only because people starve before that.
        ("Construct Sky Farm", ConstructSatellite, 0, 1, w =>
        {
            PrepareForDefense(w);
            w.money = 0;
            w.cities[0].population = 6e8;
            w.ClearPopulationCaches();
        }),
        // If the world cooled down, vapor would turn into sea and flood the city.
        ("Reduce Vapor Levels", ReduceVapor, 340157, 253266.311, w =>
        {
            w.SetHeat(336000);
            SetSea(w, 600000);
            w.factionID = QVFaction.UNSA;
            w.cities[0].population = 1e6;
            w.cities[0].elevation = 0.35;
            w.ClearPopulationCaches();
        }),
        // People can only just live with this much oxygen, so any event could kill them.
        ("Decrease Oxygen", ChangeOxygen, 239500, 218399.984375, w =>
        {
            w.factionID = QVFaction.UNSA;
            w.oxygenContent = 239500;
            w.cities[0].population = 1e6;
            w.ClearPopulationCaches();
            AddEvent(w, Effect.Money, -5);
        }),
        // The sea is high, but the city is higher.
        ("Increase Revenue", IncreaseRevenue, -5000, 1000, w =>
        {
            w.factionID = QVFaction.UNSA;
            w.cities[0].population = 1e6;
            SetSea(w, 890000);
            AddEvent(w, Effect.Money, -5);
        }),
        ("Start a New Game", StartNewGame, 0, 1, w =>
        {
            SetVictorious(w);
            QVArchiver.LoadAll().gameIDEntries.Add("1");
        }),
        ("Achieve Independence", ChangeIndependence, 0, 100, w =>
        {
            SetVictorious(w);
            QVArchiver.LoadAll().gameIDEntries.AddRange(["1", "2"]);
        }),
        ("Increase Revenue", IncreaseRevenue, -5000, 1000, w => AddEvent(w, Effect.Money, -5)),
        // Ice only melts until the soletta reaches its goal.
        ("Increase Revenue", IncreaseRevenue, -5000, 1000, w =>
        {
            w.orbit.hasBuiltSoletta = true;
            w.orbit.solettaGoal = 292000;
            AddEvent(w, Effect.Money, -5);
        }),
        // After paying for the defense against asteroids, the player would have neither money nor an income.
        ("Increase Revenue", IncreaseRevenue, -5000, 1000, w =>
        {
            PrepareForDefense(w);
            AddEvent(w, Effect.Money, -5);
        }),
        // Nobody is in danger, so making the world habitable again can wait.
        ("Construct Planetary Defense Network", ConstructSatellite, 0, 1, w =>
        {
            PrepareForDefense(w);
            w.hasAchievedFauna = true;
            w.airPressure = 40000;
        }),
        // The asteroid will be here before the defense is finished.
        ("Achieve Independence", ChangeIndependence, 0, 100, w =>
        {
            PrepareForDefense(w);
            w.StartWorldkiller();
        }),
        // The player still needs a spaceport, and only learns that from the mission.
        ("Construct Planetary Defense Network", ConstructSatellite, 0, 1, w =>
        {
            PrepareForDefense(w);
            w.cities[0].facilities.Clear();
            w.HoldSteady(Effect.Money, Effect.Pressure);
        }),
        ("Increase Habitations", ChangeHabitations, 2000, 2500, w =>
        {
            w.airPressure = 40000;
            FillHomes(w);
        }),
        // There is no room for new homes, but they can be upgraded.
        ("Increase Habitations", ChangeHabitations, 2100, 2625, w =>
        {
            w.airPressure = 40000;
            FillHomes(w);
            FillSlots(w);
            w.cities[0].addFacilityOfLevel(QVFacilityType.Habitations1HabUnit, 1);
            AddEvent(w, Effect.Money, 5);
        }),
        ("Increase Pressure", ChangePressure, 10000, 50000, w =>
        {
            w.airPressure = 40000;
            FillHomes(w);
            FillSlots(w);
        }),
        ("Reduce Ice Levels", ReduceIce, 1000000, 500000, w =>
        {
            w.SetHeat(190000);
            w.baseSeaLevel = 1e6;
            w.elevationRange = 1e6;
        }),
        // The world has lost its air. If air returned first, the ice would melt.
        ("Reduce Ice Levels", ReduceIce, 1000000, 500000, w =>
        {
            w.hasAchievedFlora = true;
            w.airPressure = 0;
            w.baseSeaLevel = 1e6;
            w.elevationRange = 1e6;
        }),
        ("Reduce Vapor Levels", ReduceVapor, 1000000, 500000, w =>
        {
            w.SetHeat(400000);
            w.baseSeaLevel = 1e6;
            w.elevationRange = 1e6;
        }),
        ("Increase Pressure", ChangePressure, 9000, 10000, w =>
        {
            w.airPressure = 9000;
            w.oxygenContent = 0;
        }),
        ("Decrease Temperature", ChangeTemperature, 380000, 374000, w => w.SetHeat(380000)),
        ("Increase Oxygen", ChangeOxygen, 0, 100000, w => w.oxygenContent = 0),
        ("Decrease Sea Level", ChangeWater, 1100000, 1050000, w =>
        {
            w.SetHeat(300000);
            w.baseSeaLevel = 1100000;
            w.elevationRange = 3e6;
        }),
        ("Increase Temperature", ChangeTemperature, 210000, 237000, w => w.SetHeat(210000)), // the water is frozen
        ("Increase Sea Level", ChangeWater, 0, 150000, w =>
        {
            w.SetHeat(210000);
            w.baseSeaLevel = 0;
        }),
        ("Increase Pressure", ChangePressure, 10000, 50000, w => w.airPressure = 40000),
        ("Increase Temperature", ChangeTemperature, 240000, 275520, w => w.SetHeat(240000)),
        ("Decrease Oxygen", ChangeOxygen, 320000, 240000, w => w.oxygenContent = 250000),
        ("Increase Biomass", ChangeBiomass, 180000, 270000, w => w.biomass = 180000),
        ("Increase Pressure", ChangePressure, 95000, 96000, w => w.airPressure = 95000),
        ("Achieve Independence", ChangeIndependence, 0, 100, w =>
        {
            w.airPressure = 95000;
            w.factionID = QVFaction.UNSA;
        }),
        ("Decrease Oxygen", ChangeOxygen, 220000, 218399.984375, w => w.oxygenContent = 220000),
        ("Increase Biomass", ChangeBiomass, 810000, 854999.989, w => w.biomass = 810000),
        ("Achieve Independence", ChangeIndependence, 0, 100, w =>
        {
            w.biomass = 0;
            w.orbit.hasBuiltSkyFarm = true;
        }),
        // Nobody starves, but a paradise needs plants.
        ("Increase Biomass", ChangeBiomass, 0, 854999.989, w =>
        {
            SetIndependentFaction(w, QVFaction.Gaians);
            w.biomass = 0;
            w.orbit.hasBuiltSkyFarm = true;
        }),
        // There won't be more culture points without more people.
        ("Increase Habitations", ChangeHabitations, 2000, 2500, w =>
        {
            w.factionID = QVFaction.Sons;
            w.biomass = 0;
            w.cultureSpent = 100;
            FillHomes(w);
            FillSlots(w);
        }),
        ("Stabilize Temperature", StabilizeTemperature, 1, 0, w => AddEvent(w, Effect.Heat, 0.6)),
        ("Stabilize Oxygen", StabilizeOxygen, -3, 0, w =>
        {
            AddEvent(w, Effect.Heat, 0.4);
            AddEvent(w, Effect.Oxygen, -3);
        }),
        ("Increase Population", ChangePopulation, 1000, 500000000, w => SetIndependentFaction(w, QVFaction.UNSA)),
        ("Increase Population", ChangePopulation, 1000, 500000000, w =>
        {
            SetIndependentFaction(w, QVFaction.UNSA);
            AddEvent(w, Effect.Heat, 0.6);
        }),
        ("Research All Technologies", ChangeResearchCount, 3, 41, w => SetIndependentFaction(w, QVFaction.FFI)),
        ("Increase Revenue", ChangeCredits, 10000000, 1000000000, w => SetIndependentFaction(w, QVFaction.Horizon)),
    ];

    public static IEnumerable<object[]> Cases =>
        Enumerable.Range(0, cases.Length).Select(i => new object[] { i, cases[i].Title });

    [Theory, MemberData(nameof(Cases))]
    public void The_most_important_mission_is_offered(int index, string title)
    {
        var (_, type, beginning, success, prepare) = cases[index];
        var world = CreateParadise(QVFaction.Gaians);
        prepare(world);
        var mission = world.NewCurrentMission()!;
        Assert.Equal((title, type), (mission.title, mission.missionType));
        Assert.Equal(beginning, mission.beginningThreshold, 0.5);
        Assert.Equal(success, mission.successThreshold, 1e-3);
        Assert.Equal(type is >= StabilizeTemperature and <= IncreaseRevenue ? "" : "credits.20000", mission.rewardSKUs);
        Assert.DoesNotContain("%@", mission.description);
        Assert.False(mission.ShouldComplete());
        SavedTexts.AssertListed(mission.title, mission.description);
    }

    /// <summary>
    /// Situations in which two missions could alternate within minutes, or one could make things worse, and the title of the
    /// mission that the player should get.
    /// </summary>
    static readonly (string Situation, string Title, Action<QVGame> Change)[] dilemmas =
    [
        ("The heat that a mission asks for would be too much tomorrow", "Increase Temperature", w =>
        {
            w.SetHeat(240000);
            AddEvent(w, Effect.Heat, 80);
            w.AddMission(new("", ChangeTemperature, 218000, 275520, w));
        }),
        ("The sea would evaporate by tomorrow if the heat kept rising as a mission asks", "Increase Temperature", w =>
        {
            w.SetHeat(240000);
            SetSea(w, 600000);
            AddEvent(w, Effect.Heat, 140);
            w.AddMission(new("", ChangeTemperature, 218000, 275520, w));
        }),
        ("The sea is high enough, and a city will be flooded before it is too high", "Stabilize Sea Level", w =>
        {
            w.oxygenContent = 150000;
            w.cities[0].elevation = 0.305;
            AddEvent(w, Effect.Water, 10);
        }),
        ("The oxygen that a mission asks for would kill people tomorrow", "Increase Oxygen", w =>
        {
            LetPeopleLiveOutside(w);
            w.oxygenContent = 190000;
            AddEvent(w, Effect.Oxygen, 60);
            w.AddMission(new("", ChangeOxygen, 190000, 201600, w));
        }),
        ("The oxygen that a mission asks for would kill people within an hour", "Stabilize Oxygen", w =>
        {
            LetPeopleLiveOutside(w);
            w.oxygenContent = 200000;
            AddEvent(w, Effect.Oxygen, 1000);
            w.AddMission(new("", ChangeOxygen, 190000, 201600, w));
        }),
        ("Only plants can live here, and the pressure will soon be too high for animals", "Increase Oxygen", w =>
        {
            w.oxygenContent = 150000;
            w.airPressure = 149000;
            AddEvent(w, Effect.Pressure, 20);
        }),
        ("The pressure has drifted slightly below its goal", "Increase Oxygen", w =>
        {
            w.oxygenContent = 150000;
            w.airPressure = 49000;
            CompleteMission(w, ChangePressure, goal: 50000);
        }),
        ("The pressure has fallen far below its goal", "Increase Pressure", w =>
        {
            w.oxygenContent = 150000;
            w.airPressure = 40000;
            CompleteMission(w, ChangePressure, goal: 50000);
        }),
        ("The pressure has drifted out of the range of a paradise, but is good enough to win", "Achieve Independence", w =>
        {
            w.airPressure = 95500;
            CompleteMission(w, ChangePressure, goal: 96000);
        }),
        ("People have eaten a little of the biomass", "Achieve Independence", w =>
        {
            w.biomass = 850000;
            CompleteMission(w, ChangeBiomass, goal: 855000);
        }),
        ("The oxygen was stable a few hours ago", "Achieve Independence", w =>
        {
            AddEvent(w, Effect.Oxygen, -3);
            CompleteMission(w, StabilizeOxygen, goal: 0);
        }),
        ("Water is added to a frozen world", "Achieve Independence", w =>
        {
            w.factionID = QVFaction.Sons;
            w.SetHeat(100000);
            w.baseHeatNative = 100000;
            w.baseSeaLevelNative = 0;
            AddEvent(w, Effect.Water, 2);
        }),
        ("There is less ice than when the mission began", "Reduce Ice Levels", w =>
        {
            w.SetHeat(190000);
            w.elevationRange = 1e6;
            w.baseSeaLevel = 700000;
            w.AddMission(new("", ReduceIce, 900000, 500000, w));
        }),
        ("A warmer world would flood one city, and another one can't be saved", "Reduce Vapor Levels", w =>
        {
            LetPeopleLiveOutside(w);
            w.SetHeat(336000);
            SetSea(w, 600000);
            w.cities[0].elevation = 0.35;
            w.cities.Add(new() { siteID = "Low", elevation = 0.305, population = 100 });
        }),
        ("People would die of the heat, but vapor would turn into sea if the world cooled down", "Stabilize Temperature", w =>
        {
            LetPeopleLiveOutside(w);
            w.SetHeat(330000);
            SetSea(w, 600000);
            w.cities[0].elevation = 0.35;
            AddEvent(w, Effect.Heat, 10);
        }),
        ("More homes aren't needed for culture points, because ten are left to spend", "Increase Pressure", w =>
        {
            w.airPressure = 40000;
            w.cultureBonus = 10;
            FillHomes(w);
        }),
        ("A spaceport has used up savings for the defense network", "Construct Planetary Defense Network", w =>
        {
            PrepareForDefense(w);
            w.money = 20000;
            AddEvent(w, Effect.Money, 30);
            w.AddMission(new("", ConstructSatellite, 0, 1, w) { satelliteType = QVSatelliteType.PlanetaryDefenseNetwork });
        }),
        ("The defense network can stop the asteroids that independence attracts", "Achieve Independence", w =>
        {
            w.airPressure = 40000;
            w.orbit.hasBuiltShield = true;
            w.cultureBonus = 20;
        }),
        ("The Sons of Hephaestus can become independent before the climate changes even more", "Achieve Independence", w =>
        {
            w.factionID = QVFaction.Sons;
            w.airPressure = 40000;
            w.cultureBonus = 20;
        }),
        ("The pressure has reached its goal for plants, but not yet the one for animals", "Decrease Pressure", w =>
        {
            w.oxygenContent = 150000;
            w.airPressure = 160000;
            CompleteMission(w, ChangePressure, goal: 190000);
        }),
        ("There is enough biomass for animals, but not yet for a paradise", "Increase Biomass", w =>
        {
            w.biomass = 800000;
            CompleteMission(w, ChangeBiomass, goal: 270000);
        }),
        ("The oxygen will run low after the sea that a mission raises floods the city", "Stabilize Oxygen", w =>
        {
            LetPeopleLiveOutside(w);
            SetSea(w, 500000);
            w.cities[0].elevation = 0.33;
            AddEvent(w, Effect.Water, 150);
            AddEvent(w, Effect.Oxygen, -25);
            AddEvent(w, Effect.Pressure, 36);
            w.AddMission(new("", ChangeWater, 450000, 576000, w));
        }),
        ("The original oxygen content would kill people before a mission reaches it", "Stabilize Oxygen", w =>
        {
            LetPeopleLiveOutside(w);
            w.factionID = QVFaction.Sons;
            w.oxygenContentNative = 300000;
            AddEvent(w, Effect.Oxygen, 30);
            w.AddMission(new("", ChangeOxygen, 200000, 291600, w));
        }),
    ];

    public static IEnumerable<object[]> Dilemmas => dilemmas.Select(static dilemma => new object[] { dilemma.Situation });

    [Theory, MemberData(nameof(Dilemmas))]
    public void Missions_do_not_send_the_player_in_circles(string situation)
    {
        var (_, title, change) = dilemmas.Single(dilemma => dilemma.Situation == situation);
        var world = CreateParadise(QVFaction.Gaians);
        change(world);
        Assert.Equal(title, world.NewCurrentMission()!.title);
    }

    /// <summary>Tests that oxygen doesn't count if there is no air, because it is gone at the end of each step.</summary>
    [Fact]
    public void Nobody_has_to_remove_oxygen_from_a_world_without_air()
    {
        var world = World("Rhea");
        world.SetupPlanetSpecifics();
        world.tutorialStep = TutorialStep.Infinity;
        world.factionID = QVFaction.Sons;
        world.cities.Add(new("Here", 0.5, 0.5, 0.9) { population = 100 });
        world.cities[0].effects.AddEvent("Homes", Effect.Habitations, 1000);
        AddEvent(world, Effect.Oxygen, 300);
        world.incrementResources(1, 1);
        Assert.DoesNotContain(world.currentMissions, static mission => mission.missionType == ChangeOxygen);
    }

    /// <summary>Tests that an older mission can't lead past a temperature at which cities are still safe.</summary>
    [Fact]
    public void A_mission_with_a_farther_temperature_is_replaced()
    {
        var world = CreateParadise(QVFaction.UNSA);
        world.cities[0].effects.AddEvent("Homes", Effect.Habitations, 2000);
        world.SetHeat(210000);
        world.AddMission(new("", ChangeTemperature, 200000, 275520, world));
        world.incrementResources(1, 1);
        Assert.Equal([237000.0], world.currentMissions.Select(static mission => mission.successThreshold));
    }

    /// <summary>People can only live outside if plants feed them, and a paradise needs even more plants.</summary>
    [Fact]
    public void A_player_who_designs_species_is_told_when_plants_are_missing()
    {
        var world = CreateParadise(QVFaction.Gaians);
        world.isUsingBiospheres = true;
        world.cities[0].effects.AddEvent("Homes", Effect.Habitations, 2000);

        SetPlants(8.9);
        var mission = world.currentMissions.Single();
        Assert.Equal(("Increase Biomass", 270000), (mission.title, Math.Round(mission.successThreshold)));
        Assert.Contains("- Automated Nursery", mission.GetStory());
        SavedTexts.AssertListed(mission.description);

        SetPlants(9.1);
        Assert.True(mission.isComplete);
        mission = world.currentMissions.Single();
        Assert.Equal(("Increase Biomass", 855000), (mission.title, Math.Round(mission.successThreshold)));

        SetPlants(28.6);
        Assert.Equal("Achieve Independence", world.currentMissions.Single().title);

        void SetPlants(double supportOffered)
        {
            world.biosphere.updateBiomassRatio(); // so that the next step keeps the value
            world.biosphere.biomassRatioValueCached = supportOffered;
            world.incrementResources(1, 1);
        }
    }

    [Fact]
    public void The_Sons_of_Hephaestus_get_missions_to_restore_the_original_climate()
    {
        var world = CreateParadise(QVFaction.Sons);
        world.airPressure = 605;
        world.airPressureNative = 630;
        world.biomass = 0; // 4% of the original pressure is 25.2 Pa
        world.SetHeat(287000);
        Assert.Equal("Achieve Independence", world.NewCurrentMission()!.title);

        world.airPressure = 660;
        var mission = world.NewCurrentMission()!;
        Assert.Equal(("Decrease Pressure", 655.2), (mission.title, Math.Round(mission.successThreshold, 3)));

        FillHomes(world);
        mission = world.NewCurrentMission()!;
        Assert.Equal(("Increase Habitations", 2000, 2500), (mission.title, mission.beginningThreshold, mission.successThreshold));

        world.independence = 1; // more homes would only bring water
        Assert.Equal("Decrease Pressure", world.NewCurrentMission()!.title);
    }

    /// <summary>
    /// Tests that the player can pin a mission that saves people outside, although the faction wants another climate.
    /// </summary>
    [Fact]
    public void The_Sons_of_Hephaestus_keep_a_mission_to_stabilize_a_value_that_people_need()
    {
        var world = CreateParadise(QVFaction.Sons);
        LetPeopleLiveOutside(world);
        world.oxygenContentNative = 300_000;
        AddEvent(world, Effect.Oxygen, -60);
        world.incrementResources(1, 1);
        var mission = world.priorityMission = world.currentMissions.Single();
        Assert.Equal(StabilizeOxygen, mission.missionType);

        world.incrementResources(1, 1);
        Assert.Same(mission, world.priorityMission);

        // Now oxygen has to be added first. The pin disappears with its mission, or it would stay in the hub forever.
        world.oxygenContent = 0;
        world.incrementResources(1, 1);
        Assert.Null(world.priorityMission);
    }

    /// <summary>On this hot world, ice launchers cool the air so much that vapor turns into sea and floods all cities.</summary>
    [Fact]
    public void Water_is_not_drained_where_that_would_raise_the_sea()
    {
        var world = World("Vaalbara");
        world.SetupPlanetSpecifics();
        world.tutorialStep = TutorialStep.Infinity;
        world.cities.Add(new("Here", 0.5, 0.5, 0.9) { population = 100 });
        world.cities[0].addFacilityOfLevel(QVFacilityType.Habitations2HabComplex, 1);
        world.HoldSteady(Effect.Money);
        Assert.Equal("Achieve Independence", world.NewCurrentMission()!.title);

        // If the world was hotter before, a mission to reduce vapor has already begun.
        var heat = world.heat();
        world.SetHeat(heat + 100000);
        world.seaLevel(true);
        world.AddMission(world.NewCurrentMission()!);
        Assert.Equal("Reduce Vapor Levels", world.currentMissions.Single().title);

        world.SetHeat(heat);
        world.seaLevel(true);
        Assert.Equal("Achieve Independence", world.NewCurrentMission()!.title);
    }

    [Fact]
    public void A_mission_that_is_required_to_win_comes_first()
    {
        var world = CreateParadise(QVFaction.Sons);
        world.independence = 1;
        world.SetHeat(700000);
        // Pressure and temperature are both outside the range of their missions, but the pressure is close enough to win.
        world.baseHeatNative = 720000;
        world.baseSeaLevelNative = 0;
        world.airPressureNative = 95500;
        var mission = world.NewCurrentMission()!;
        Assert.Equal(("Increase Temperature", 708520), (mission.title, mission.successThreshold));
    }

    [Fact]
    public void The_most_important_mission_becomes_the_latest()
    {
        var world = CreateParadise(QVFaction.Gaians);
        foreach (var type in new[] { ChangePressure, ChangeOxygen })
            world.AddMission(new("", type, 0, 1e6));
        world.airPressure = 95000;
        world.incrementResources(1, 1);
        Assert.Equal([ChangeOxygen, ChangePressure], world.currentMissions.Select(mission => mission.missionType));
    }

    [Theory]
    [InlineData(0, ChangePopulation, "Build a New Hab", 1)]
    [InlineData(80, ChangeHabitations, "Increase Habitations", 100)]
    public void A_mission_whose_goal_is_out_of_reach_is_replaced(double people, QVMissionType type, string title, double goal)
    {
        var world = CreateParadise(QVFaction.UNSA);
        world.AddMission(world.priorityMission = new("", type, 1000, 500000000));
        world.airPressure = 40000;
        world.cities[0].population = people;
        world.cities[0].habitations = 80;
        world.cities[0].effects.AddEvent("Homes", Effect.Habitations, 80);
        world.ClearPopulationCaches();

        world.incrementResources(1, 1);
        Assert.Equal((title, goal, null),
            (world.currentMissions[^1].title, world.currentMissions[^1].successThreshold, world.priorityMission));
        Assert.Single(world.currentMissions);
    }

    [Theory]
    [InlineData(0.4, 1, true)]
    [InlineData(2, 1, false)] // oxygen now changes in the other direction
    [InlineData(-200, 100000, false)] // after days away, there is no oxygen left that could change
    public void A_value_is_stable_if_it_hardly_changes(double growth, int steps, bool isComplete)
    {
        var world = CreateParadise(QVFaction.UNSA);
        AddEvent(world, Effect.Oxygen, growth);
        world.AddMission(new("", StabilizeOxygen, -3, 0));
        world.incrementResources(steps, steps);
        Assert.Equal(isComplete, world.completedMissions.Exists(mission => mission.missionType == StabilizeOxygen));
    }

    [Fact]
    public void A_mission_to_stabilize_a_value_is_not_completed_by_a_dead_world()
    {
        var world = CreateParadise(QVFaction.UNSA);
        world.couldSupportFauna = true;
        world.airPressure = 160_000;
        world.AddMission(new("", StabilizeOxygen, -3, 0));
        world.incrementResources(1, 1);
        Assert.Empty(world.completedMissions);
    }

    [Theory]
    [InlineData(QVFaction.Gaians, false)]
    [InlineData(QVFaction.UNSA, true)]
    [InlineData(QVFaction.UNSA, false, "Aja")] // factions have no goals of their own on this world
    public void No_mission_is_offered_when_all_goals_are_reached(QVFaction faction, bool hasWon, string planet = "Mars")
    {
        var world = CreateParadise(faction);
        world.planetName = planet;
        world.independence = 1;
        world.hasBeenVictorious = hasWon;
        Assert.Null(world.NewCurrentMission());
    }

    [Fact]
    public void The_missions_of_the_tutorial_lead_to_a_city_an_outpost_and_a_culture_point()
    {
        var world = World();
        world.activateTutorial();
        Assert.Equal(6, world.currentMissions.Count);
        SavedTexts.AssertListed(world.currentMissions.SelectMany(static mission => new[] { mission.title, mission.description }));
        Assert.All(world.currentMissions, mission => Assert.Contains(' ', QVLocalization.stringForKey(mission.title)));
        AssertMission("Establish a City", 0, 1, "credits.2500000,culturepoints.1");

        world.cities.Add(new() { population = 100 });
        AssertMission("Establish an Outpost", 0, 1, "credits.2500000");

        world.outposts.Add(new());
        world.independence = 0.01;
        AssertMission("The Road to Independence", 1, 6, "");

        world.independence = 0.06;
        AssertMission("Complete the Tutorial", 1, 16, "credits.5000000");

        void AssertMission(string title, double beginning, double success, string rewards)
        {
            var mission = world.NewCurrentMission()!;
            Assert.Equal((title, beginning, rewards), (mission.title, mission.beginningThreshold, mission.rewardSKUs));
            Assert.Equal(success, mission.successThreshold, 1e-5);
        }
    }

    [Fact]
    public void A_mission_that_is_almost_complete_is_not_added()
    {
        var world = World();
        world.AddMission(new("", ChangePressure, 95999.6, 96000));
        Assert.Empty(world.currentMissions);
        world.AddMission(new("", ChangePressure, 95999, 96000));
        Assert.Equal("Increase Pressure", world.currentMissions.Single().title);
    }

    /// <summary>Creates a paradise where nothing changes. Its city has room for more people.</summary>
    static QVGame CreateParadise(QVFaction faction)
    {
        var world = World();
        world.factionID = faction;
        world.planetSize = QVPlanetSize.Normal;
        world.elevationRange = 2e6;
        world.idealSeaLevel = 600000;
        world.airPressure = 100000;
        world.oxygenContent = 210000;
        world.biomass = 900000;
        world.SetHeat(287000);
        SetSea(world, 600000);

        world.airPressureNative = 100000;
        world.baseHeatNative = 287000;
        world.oxygenContentNative = 210000;
        world.baseSeaLevelNative = 600000;

        var city = new QVCity { population = 1000, elevation = 0.9 };
        world.cities.Add(city);
        world.HoldSteady(Effect.Heat);
        city.habitations = 2000;
        return world;
    }

    static void SetSea(QVGame world, double level) => world.baseSeaLevel = level / world.seaLevelHeatModifier();

    static void AddEvent(QVGame world, Effect effect, double amount) => world.effects.AddEvent($"{effect}", effect, amount);

    /// <summary>
    /// Gives the player all that it takes to build the planetary defense network, on a world that asteroids can hit.
    /// </summary>
    static void PrepareForDefense(QVGame world)
    {
        world.planetName = "Cretacea";
        world.money = 50000;
        var city = world.cities[0];
        city.facilities.Add(QVFacility.facilityOfTypeAndLevelInCity(QVFacilityType.Population3Spaceport, 1, city));
        world.HoldSteady(Effect.Money, Effect.Pressure);
    }

    static void StartConstruction(QVGame world, QVFacilityType type)
    {
        var facility = new QVFacility(world.cities[0]);
        world.cities[0].facilities.Add(facility);
        facility.StartConstruction(type);
    }

    static void FillHomes(QVGame world)
    {
        world.cities[0].population = 1900;
        world.ClearPopulationCaches();
    }

    /// <summary>Adds so many people that most of them have no home.</summary>
    static void LetPeopleLiveOutside(QVGame world)
    {
        world.cities[0].population = 1e6;
        world.ClearPopulationCaches();
    }

    static void CompleteMission(QVGame world, QVMissionType type, double goal) =>
        world.completedMissions.Add(new("", type, 0, goal, world) { completionTimestamp = BRDateTime.UtcNow });

    static void FillSlots(QVGame world)
    {
        while (world.HasRoomForFacilities)
            world.cities[0].facilities.Add(new(world.cities[0]));
    }

    static void SetVictorious(QVGame world) => world.hasBeenVictorious = true;

    static void SetIndependentFaction(QVGame world, QVFaction faction) => (world.factionID, world.independence) = (faction, 1);
}
