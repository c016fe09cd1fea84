namespace Verdanova.Game;

/// <summary>Generates random worlds, and applies their values to games.</summary>
static class RandomWorld
{
    /// <summary>In millikelvins.</summary>
    const double MaxHeat = 420000, MinHeat = 40000;

    /// <summary>
    /// Generates a world. Heat is in millikelvins, pressure in pascals, oxygen in ppm, and all heights are in centimeters.
    /// </summary>
    public static QVGeneratedWorld Generate()
    {
        var size = (QVPlanetSize)RKConstants.RKRandBetween((int)QVPlanetSize.Tiny, (int)QVPlanetSize.Huge);
        var elevationRange = RKConstants.RKRandBetween(500000, 2000000) * (int)size;
        var idealSeaLevel = elevationRange * (RKConstants.RKRandBetween(30, 70) / 100f);
        var airPressure = PickAirPressure();

        var world = new QVGeneratedWorld
        {
            planetName = GenerateUnusedName(),
            planetSize = size,
            retrogradeRotation = RKConstants.RKRandPercent(15),
            elevationRange = elevationRange,
            idealSeaLevel = idealSeaLevel,
            baseHeat = RKConstants.RKRandBetween(MinHeat, MaxHeat),
            airPressure = Math.Round(airPressure),
        };

        var hasOxygen = airPressure > 0 && RKConstants.RKRandPercent(40);
        if (hasOxygen)
            world.oxygenContent = RKConstants.RKRand(400000);

        var hasWater = RKConstants.RKRandPercent(70);
        if (hasWater)
            world.baseSeaLevel = idealSeaLevel * (RKConstants.RKRandBetween(10, 160) / 100f);

        if (RKConstants.RKRandPercent(15))
            MakeHabitable(world);
        AddMoons(world);
        AddLife(world);
        return world;
    }

    /// <summary>Adds up to three moons, none of which is larger than the world.</summary>
    static void AddMoons(QVGeneratedWorld world)
    {
        for (var count = RKConstants.RKRand(3); count > 0; count--)
        {
            var name = GenerateName();
            var size = (QVPlanetSize)RKConstants.RKRandBetween(1, (int)world.planetSize);
            world.moons.Add(CreateMoon(name, size));
        }
    }

    /// <summary>
    /// Returns a random air pressure, in pascals. It varies by orders of magnitude, from 100 to about 3 million. A third of all
    /// worlds have no air.
    /// </summary>
    static double PickAirPressure()
    {
        var hasAir = RKConstants.RKRandPercent(65);
        if (!hasAir) return 0;

        var exponent = RKConstants.RKRandBetween(200, 650) / 100.0;
        return Math.Pow(10, exponent);
    }

    /// <summary>Adds biomass if plants could live on the world.</summary>
    static void AddLife(QVGeneratedWorld world)
    {
        var testGame = new QVGame(world.planetName);
        Apply(world, testGame);
        world.hasAchievedFlora = testGame.couldSupportFlora;
        if (!world.hasAchievedFlora) return;

        world.biomass = QVConstants.QVGameMaximumBiomass(world.planetSize) * RKConstants.RKRandBetween(10, 80) / 100;
        testGame.biomass = world.biomass;
        world.hasAchievedFauna = testGame.canSupportFauna(); // depends on the biomass, because animals eat plants
    }

    /// <summary>Returns whether a world has natives. This requires a lot of biomass.</summary>
    public static bool HasNatives(QVGeneratedWorld world) =>
        world.biomass >= QVConstants.QVGameMaximumBiomass(world.planetSize) * 0.4;

    /// <summary>
    /// Adds the native villages, if the world has natives. This requires a map, so it is only done once the player has chosen the
    /// world.
    /// </summary>
    public static void AddNatives(QVGeneratedWorld world)
    {
        if (!HasNatives(world)) return;

        var testGame = new QVGame(world.planetName);
        Apply(world, testGame);
        testGame.NoteNativeValues();
        testGame.natives.PopulateNatives(testGame, shouldAddVillages: true);
        world.natives = testGame.natives;
    }

    /// <summary>Gives a world a climate in which life is possible. Breathable air would hardly ever occur by chance.</summary>
    static void MakeHabitable(QVGeneratedWorld world)
    {
        world.airPressure = RKConstants.RKRandBetween(30000, 150000);
        world.baseHeat = RKConstants.RKRandBetween(270000, 330000) - QVGame.naturalHeatFromPressure(world.airPressure);
        world.oxygenContent = RKConstants.RKRandBetween(120000, 300000);
        world.baseSeaLevel = world.idealSeaLevel * (RKConstants.RKRandBetween(80, 150) / 100f);
    }

    /// <summary>Gives a new game the values of a generated world.</summary>
    public static void Apply(QVGeneratedWorld world, QVGame game)
    {
        game.planetSize = world.planetSize;
        game.retrogradeRotation = world.retrogradeRotation;
        game.elevationRange = world.elevationRange;
        game.idealSeaLevel = world.idealSeaLevel;
        game.baseHeat = world.baseHeat;
        game.airPressure = world.airPressure;
        game.oxygenContent = world.oxygenContent;
        game.baseSeaLevel = world.baseSeaLevel;
        game.biomass = world.biomass;
        game.couldSupportFlora = game.canSupportFlora();
        game.couldSupportFauna = game.canSupportFauna();
        game.natives = world.natives.FreshCopy();
        game.startedWithNatives = world.natives.originalVillageCount > 0;
        game.orbit.moons = world.moons.ConvertAll(moon => CreateMoon(moon.name, moon.size)); // each game has its own moons

        // The first facilities provide homes, and bring the temperature closer to what people can stand.
        var isTooHot = game.heat() > QVConstants.QVToleranceFaunaHeatMaximum;
        game.addResearch(QVFacilityType.Habitations1HabUnit);
        game.addResearch(isTooHot ? QVFacilityType.HeatDecrease1CoolingPlant : QVFacilityType.HeatIncrease1HeatingCluster);
    }

    /// <summary>Returns a name that no other world has.</summary>
    static string GenerateUnusedName()
    {
        string[] usedNames = [.. QVConstants.allPlanets, .. QVArchiver.AllGeneratedWorldNames()];
        while (true)
        {
            var name = GenerateName();
            if (!usedNames.Contains(name)) return name;
        }
    }

    static string GenerateName() => RandomPlanetName.Instanc.PlanetName()?.capitalizedString() ?? WordGenerator.NewName();

    static QVMoon CreateMoon(string name, QVPlanetSize size) => new(name) { size = size };
}
