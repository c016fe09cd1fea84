namespace Verdanova.Game;

/// <summary>Generates random worlds, and applies their values to games.</summary>
static class RandomWorld
{
    const double MaxHeat = 420000, MinHeat = 40000;

    public static QVGeneratedWorld Generate()
    {
        var size = (QVPlanetSize)RKConstants.RKRandBetween((int)QVPlanetSize.Tiny, (int)QVPlanetSize.Huge);
        var range = RKConstants.RKRandBetween(500000, 2000000) * (int)size;
        var ideal = range * (RKConstants.RKRandBetween(30, 70) / 100f);
        // The air pressure varies by orders of magnitude, from 100 to about 3 million pascals.
        var air = RKConstants.RKRandPercent(65) ? Math.Pow(10, RKConstants.RKRandBetween(200, 650) / 100.0) : 0;
        var world = new QVGeneratedWorld
        {
            planetName = NewName(),
            planetSize = size,
            retrogradeRotation = RKConstants.RKRandPercent(15),
            elevationRange = range,
            idealSeaLevel = ideal,
            baseHeat = RKConstants.RKRandBetween(MinHeat, MaxHeat),
            airPressure = Math.Round(air),
            oxygenContent = air > 0 && RKConstants.RKRandPercent(40) ? RKConstants.RKRand(400000) : 0,
            baseSeaLevel = RKConstants.RKRandPercent(70) ? ideal * (RKConstants.RKRandBetween(10, 160) / 100f) : 0,
        };
        if (RKConstants.RKRandPercent(15))
            Enliven(world);
        for (var count = RKConstants.RKRand(3); count > 0; count--)
            world.moons.Add(Moon(GenerateName(), (QVPlanetSize)RKConstants.RKRandBetween(1, (int)size)));

        var trial = new QVGame(world.planetName);
        Apply(world, trial);
        world.hasAchievedFlora = trial.couldSupportFlora;
        if (!world.hasAchievedFlora) return world;
        trial.biomass = world.biomass = QVConstants.QVGameMaximumBiomass(size) * RKConstants.RKRandBetween(10, 80) / 100;
        world.hasAchievedFauna = trial.canSupportFauna(); // depends on the biomass, because animals eat plants
        return world;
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
        var trial = new QVGame(world.planetName);
        Apply(world, trial);
        trial.NoteNativeValues();
        trial.natives.PopulateNatives(trial, true);
        world.natives = trial.natives;
    }

    /// <summary>Gives a world a climate in which life is possible. Breathable air would hardly ever occur by chance.</summary>
    static void Enliven(QVGeneratedWorld world)
    {
        world.airPressure = RKConstants.RKRandBetween(30000, 150000);
        world.baseHeat = RKConstants.RKRandBetween(270000, 330000) - QVGame.naturalHeatFromPressure(world.airPressure);
        world.oxygenContent = RKConstants.RKRandBetween(120000, 300000);
        world.baseSeaLevel = world.idealSeaLevel * (RKConstants.RKRandBetween(80, 150) / 100f);
    }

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
        (game.natives, game.startedWithNatives) = (world.natives.FreshCopy(), world.natives.originalVillageCount > 0);
        game.orbit.moons = world.moons.ConvertAll(moon => Moon(moon.name, moon.size)); // each game has its own moons
        game.addResearch(QVFacilityType.Habitations1HabUnit);
        game.addResearch(game.heat() > QVConstants.QVToleranceFaunaHeatMaximum
            ? QVFacilityType.HeatDecrease1CoolingPlant
            : QVFacilityType.HeatIncrease1HeatingCluster);
    }

    /// <summary>Returns a name that no other world has.</summary>
    static string NewName()
    {
        string[] taken = [.. QVConstants.allPlanets, .. QVArchiver.AllGeneratedWorldNames()];
        string name;
        do name = GenerateName();
        while (taken.Contains(name));
        return name;
    }

    static string GenerateName() => RandomPlanetName.Instanc.PlanetName()?.capitalizedString() ?? WordGenerator.NewName();

    static QVMoon Moon(string name, QVPlanetSize size)
    {
        RandomPlanetName.Instanc.notAutomaticCreation = true;
        return new QVMoon(name) { size = size };
    }
}
