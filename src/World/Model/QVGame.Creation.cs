namespace Verdanova.World;

// Creates a new world. Callers construct it, make it the world in play, set up its planet, and then choose its faction and
// difficulty, in this order.
public sealed partial class QVGame
{
    public QVGame(string inputPlanetName)
    {
        gameID = $"{inputPlanetName}-{GraphicExtensions.RandomStringOfLength(32)}";
        planetName = inputPlanetName;
        createdVersion = Device.Version;
        latestVersion = Device.Version;
        createdDate = Time.Now;
        lastSavedDate = createdDate;
        lastIncrement = Time.UtcNow;

        tutorialStep = TutorialStep.Infinity;
        firstTimeInGame = true;
        orbit = new QVOrbit(this);
        resourceLog.Add(QVMineResource.Carbon);
        difficulty = QVGameDifficulty.Normal;
        lastIndependenceIncrement = -7200;
        money = VNRemoteResources.Instance.NewGame.Get<int>("starting_credits");

        if (StartingWorlds.Find(planetName) is { } start)
            Apply(start);
    }

    /// <summary>
    /// Whether <see cref="SetupPlanetSpecifics"/> is running. Facilities that it builds aren't announced,
    /// and don't save the world.
    /// </summary>
    public bool isBeingSetUp { get; private set; }

    /// <summary>
    /// Adds what the planet has from the start, such as cities, natives, and lasting effects. Has to be called once for every new
    /// world, after it has become the world in play.
    /// </summary>
    public void SetupPlanetSpecifics()
    {
        isBeingSetUp = true;
        NoteNativeValues();

        if (planetName == "Earth")
            SetupEarth();
        else if (planetName == "Ragnarok")
            SetupRagnarok();
        else if (planetName == "Lethe")
            SetupLethe();
        else if (planetName == "Chibania")
            SetupChibania();
        else if (isTrappistWorld() && planetName != "Huanca") // Huanca is the only TRAPPIST-1 world without an alien artifact
            SetupArtifact();

        GenerateMissingHeights();
        isBeingSetUp = false;
    }

    void SetupArtifact()
    {
        StartTrappistTimer();
        StartZorazovodTimer();
    }

    /// <summary>
    /// Records the current climate as the original one. Natives are adapted to the original climate, and some factions want to
    /// preserve it.
    /// </summary>
    public void NoteNativeValues()
    {
        airPressureNative = airPressure;
        baseHeatNative = heat();
        oxygenContentNative = oxygenContent;
        baseSeaLevelNative = seaLevel();
        biomassNative = biomass;
    }

    void Apply(StartingWorld start)
    {
        planetSize = start.Size;
        baseHeat = start.Heat;
        airPressure = start.Pressure;
        oxygenContent = start.Oxygen;
        baseSeaLevel = start.SeaLevel;
        biomass = start.Biomass;
        elevationRange = start.ElevationRange;
        idealSeaLevel = start.IdealSeaLevel;
        couldSupportFlora = start.HasFlora;
        couldSupportFauna = start.HasFauna;
        retrogradeRotation = start.IsRetrograde;

        if (planetName == "Earth")
            cultureSpent = 30; // leaves only a few of the points that its billions of people earn

        addResearch(QVFacilityType.Habitations1HabUnit);
        if (start.Research != QVFacilityType.Empty)
            addResearch(start.Research);
    }

    /// <summary>
    /// Generates the elevation range and the ideal sea level if the world has none. The same name always
    /// leads to the same values.
    /// </summary>
    void GenerateMissingHeights()
    {
        if (planetSize == 0)
            planetSize = QVPlanetSize.Normal;
        if (elevationRange >= 1 && idealSeaLevel >= 1) return;

        SeededRandom.Shared.Seed(planetName[..Math.Min(planetName.Length, 7)].ConvertToSeed());
        elevationRange = RKConstants.RKRandBetween(500000, 2000000) * (int)planetSize;
        idealSeaLevel = elevationRange * (RKConstants.RKRandBetween(30, 70) / 100f);
    }
}
