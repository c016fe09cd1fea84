using Verdanova.Engine;
using Verdanova.Game;
using static Verdanova.World.QVFacilityType;

namespace Verdanova.Look;

/// <summary>
/// Simulates a player who knows what to do, looks after the world every few minutes, and acts through the methods that the
/// screens call. This shows how long it takes to win a world, and brings worlds to a point where they are worth a look.
/// </summary>
public sealed class AutomaticPlayer
{
    const int MinutesBetweenChecks = 5, MaxCities = 6, MaxOutposts = 5, MinesPerOutpost = 8;

    /// <summary>
    /// The technologies to research, in this order. Spaceports and homes add more than enough air, oxygen, and water, so
    /// the world needs ways to reduce them again.
    /// </summary>
    static readonly QVFacilityType[] technologies =
    [
        Population3Spaceport, Habitations2HabComplex, PressureDecrease3HydrogenProcessor, OxygenDecrease3HydroGenerator,
        WaterDecrease3IceLauncher, Habitations3HabDome, BiomassIncrease3ForestStand,
    ];

    /// <summary>
    /// The facilities that each city gets, in this order: first profitable ones, and then all technologies, again and again.
    /// </summary>
    static readonly QVFacilityType[] buildOrder =
    [
        Habitations1HabUnit, Population3Spaceport, Population3Spaceport, Habitations2HabComplex,
        .. Enumerable.Repeat(technologies, 10).SelectMany(types => types),
    ];

    readonly ManualClock clock;
    readonly DateTime startTime = Time.UtcNow;
    readonly List<string> milestones = [];

    readonly List<(string Name, Func<bool> IsReached)> goals =
    [
        ("a first city", () => World.cities.Count > 0),
        ("10,000 people", () => World.population() >= 10000),
        ("plants", () => World.canSupportFlora()),
        ("animals", () => World.canSupportFauna()),
        ("a paradise", () => World.isParadiseForFaction(QVFaction.Gaians)),
        ("independence", () => World.independence > 0.99),
    ];

    public AutomaticPlayer(ManualClock clock, string planet, QVFaction faction)
    {
        this.clock = clock;
        var world = AppDelegate.currentGame = new QVGame(planet);
        world.SetupPlanetSpecifics();
        world.setFaction(faction);
        world.hasStarted = true;
    }

    /// <summary>The goals that the world has reached, each with the number of days since the beginning.</summary>
    public IReadOnlyList<string> Milestones => milestones;

    public bool HasWon { get; private set; }

    static QVGame World => AppDelegate.currentGame;

    /// <summary>
    /// Whether the planet is being returned to its original state. The Sons of Hephaestus want that
    /// but need a large population first.
    /// </summary>
    static bool IsRestoringPlanet => World.factionID == QVFaction.Sons && World.independence > 0.99;

    /// <summary>Plays until the time is up or the world is won.</summary>
    public void Play(double hours)
    {
        for (var minute = 0; minute < hours * 60 && !HasWon; minute++)
        {
            if (minute % MinutesBetweenChecks == 0)
            {
                // Only the population has to grow then.
                World.speedMultiplier = World.canSupportFauna() || IsRestoringPlanet ? 10 : 1;
                ManageWorld(MinutesBetweenChecks * World.speedMultiplier, hours * 60 - minute);
            }
            clock.Advance(TimeSpan.FromMinutes(1));
            World.incrementResourcesFromLast();
            RecordMilestones();
        }
    }

    /// <summary>Closes the game and opens it again after some hours.</summary>
    public void StayAway(double hours)
    {
        World.speedMultiplier = 1;
        ManageWorld(hours * 60, 0);
        World.SaveChange();

        var id = World.gameID;
        Loop.Reset();
        clock.Advance(TimeSpan.FromHours(hours));
        AppDelegate.currentGame = QVArchiver.LoadGame(id)!.game;
        World.checkForCompletedConstruction();
        World.incrementResourcesFromLast();
        RecordMilestones();
    }

    void RecordMilestones()
    {
        foreach (var goal in goals.FindAll(goal => goal.IsReached()))
        {
            Record(goal.Name);
            goals.Remove(goal);
        }
        if (HasWon || !World.IsVictoryPending()) return;

        HasWon = true;
        Record("victory");

        void Record(string goal) => milestones.Add($"{(Time.UtcNow - startTime).TotalDays,5:0.0} days: {goal}");
    }

    /// <param name="minutesUntilNextCheck">How long the world will have to do without the player.</param>
    /// <param name="minutesLeft">How long the player will stay.</param>
    static void ManageWorld(double minutesUntilNextCheck, double minutesLeft)
    {
        foreach (var notice in Notice.Open.ToArray())
            notice.Choose(notice.Yes);

        StartResearch();
        BuildMines();
        FoundCity();
        foreach (var city in World.cities)
            BuildFacilities(city, minutesLeft * 60);
        BuildSoletta();
        AdjustFacilities(minutesUntilNextCheck);
        while (World.culturePointsAvailable() > 0 && World.independence < 1)
            World.changeCultureIndependence(0.05);
    }

    static bool TryPay(double price)
    {
        if (price > Budget) return false;

        World.changeMoney(-price);
        return true;
    }

    /// <summary>
    /// The credits that the player can spend. Once everything has been researched, the soletta
    /// comes first, so its price is kept back.
    /// </summary>
    static double Budget => World.orbit.hasBuiltSoletta || World.orbit.constructSoletta.isActive()
        || !Array.TrueForAll(technologies, World.hasResearchedType)
            ? World.money
            : World.money - World.orbit.priceForSatelliteOfType(QVSatelliteType.Soletta);

    static void StartResearch()
    {
        if (FindNextSubject(new MiningMethod(QVMineResource.Rhodium)) is { } method && method.Price * 1.5 < Budget)
            World.Buy(new(method.Price), method.Begin);
        if (World.research.AvailableLabs() == 0) return;

        // The Far-Future Institute wants to know everything.
        var types = World.factionID == QVFaction.FFI && World.orbit.hasBuiltSoletta
            ? technologies.Concat(Enum.GetValues<QVFacilityType>()[1..^1])
            : technologies;
        if (types.Select(type => FindNextSubject(new Technology(type)))
            .FirstOrDefault(subject => subject is { IsUnderWay: false }) is { } next
            && next.Price <= Budget)
            World.Buy(new(next.Price), next.Begin);
    }

    /// <summary>
    /// Returns what has to be researched first on the way to a subject, or null if the subject is already known.
    /// </summary>
    static ResearchSubject? FindNextSubject(ResearchSubject subject) =>
        subject.IsKnown ? null : subject.Prerequisite is { IsKnown: false } previous ? FindNextSubject(previous) : subject;

    static void BuildMines()
    {
        var resource = World.resourceLog.Max();
        if (World.outposts.Count < MaxOutposts && World.outposts.All(outpost => outpost.modules.Count >= MinesPerOutpost)
            && World.newOutpostPrice() < (World.moneyGrowthStatus() > 0 ? Budget / 2 : Budget)
                && FindSite(isCity: false) is var (x, y) && TryPay(World.newOutpostPrice()))
        {
            // The ID determines which resources are in the ground.
            World.outposts.Add(new(null, x, y) { siteID = $"Outpost {(char)('A' + World.outposts.Count)}" });
        }
        foreach (var outpost in World.outposts)
        {
            while (outpost.modules.Count < MinesPerOutpost && TryPay(outpost.newModulePrice() * ((int)resource + 1)))
                outpost.modules.Add(CreateMine(outpost, resource));
            foreach (var mine in outpost.UpgradableMines())
            {
                if (!mine.isDepleted && TryPay(mine.upgradePrice()))
                    mine.upgrade();
            }
        }
    }

    /// <summary>Digs a mine in the richest ground that is far enough from other mines.</summary>
    static QVMine CreateMine(QVOutpost outpost, QVMineResource resource)
    {
        const int ScanSize = 37;
        var map = outpost.distributionMapForResource((int)resource);
        var spots =
            from x in Enumerable.Range(0, 10)
            from y in Enumerable.Range(0, 10)
            let place = (X: 0.05 + x * 0.1, Y: -0.05 - y * 0.1)
            where !outpost.modules.Exists(mine => Math.Abs(mine.x - place.X) < 0.15 && Math.Abs(mine.y - place.Y) < 0.15)
            let left = (float)(place.X * map.Width) - ScanSize / 2
            let bottom = (float)((1 + place.Y) * map.Height) - ScanSize / 2
            select (place.X, place.Y, Richness: map.cropAtRect(new(left, bottom, ScanSize, ScanSize)).Average().Green / 255f);
        var best = spots.MaxBy(place => place.Richness);
        var quantity = QVMine.maxKgPerMine() * best.Richness;
        return new(outpost, best.X, best.Y)
        {
            resourceID = resource,
            initialResourceQuantity = quantity,
            resourceQuantity = quantity,
            Richness = best.Richness,
        };
    }

    static void FoundCity()
    {
        if (World.cities.Count >= MaxCities || World.newCityPrice() > Budget / 2
            || FindSite(isCity: true) is not var (x, y) || !TryPay(World.newCityPrice()))
            return;
        var city = new QVCity(null, x, y);
        World.cities.Add(city);
        if (World.canSupportFauna())
            city.population = 100;
        else
            city.facilities.Add(QVFacility.facilityOfTypeAndLevelInCity(Habitations1HabUnit, 1, city));
    }

    /// <summary>Finds a place above the future sea level. Null if there is none.</summary>
    static (double X, double Y)? FindSite(bool isCity)
    {
        var minimumElevation = World.idealSeaLevel * 1.3 / World.elevationRange;
        for (var i = 0; i < 200; i++)
        {
            var (x, y) = (i * 0.618034 % 1, 0.5 + (i % 13 - 6) * 0.05);
            if (World.canFoundSiteAtCoordinatesXAndY(x, y, isCity) == 0
                && QVSite.elevationForXPositionAndYPosition(x, y, World) > minimumElevation)
                return (x, y);
        }
        return null;
    }

    /// <summary>
    /// Builds and upgrades facilities. Those that change the planet have to be finished before the player
    /// leaves, because the change could go too far.
    /// </summary>
    static void BuildFacilities(QVCity city, double secondsLeft)
    {
        if (World.canSupportFauna() || IsRestoringPlanet) return;

        while (city.FacilitySlotsAvailable() > 0 && buildOrder[city.facilities.Count] is var type && World.hasResearchedType(type)
            && QVFacility.BuildPrice(type, city.Governor()) <= Budget
            && (IsHarmless(type) || QVFacility.BuildTime(type, city.Governor()) < secondsLeft))
        {
            var facility = new QVFacility(city);
            city.facilities.Add(facility);
            facility.beginConstructionOfType(type);
        }
        foreach (var facility in city.UpgradableFacilities())
        {
            if (facility.upgradePrice() < Budget / 2 && World.moneyGrowthStatus() > 10
                && (IsHarmless(facility.type) || facility.upgradeTime() < secondsLeft))
                facility.beginUpgrade();
        }
    }

    static bool IsHarmless(QVFacilityType type) => QVFacility.zoneIDForType(type) == QVFacilityZone.Population;

    static void BuildSoletta()
    {
        var orbit = World.orbit;
        orbit.solettaGoal = IsRestoringPlanet ? World.baseHeatNative : 287000;
        if (!orbit.hasBuiltSoletta && !orbit.constructSoletta.isActive()
            && orbit.priceForSatelliteOfType(QVSatelliteType.Soletta) <= World.money)
            orbit.beginSatelliteConstructionOfType(QVSatelliteType.Soletta);
    }

    /// <summary>
    /// Sets the levels of all facilities so that the world reaches its targets by the next look but doesn't go beyond them.
    /// </summary>
    static void AdjustFacilities(double minutes)
    {
        var (targetPressure, targetOxygen, targetSeaLevel) = IsRestoringPlanet
            ? (World.airPressureNative, World.oxygenContentNative, World.baseSeaLevelNative)
            : (100000, 210000, World.idealSeaLevel * 1.15);
        (QVFacilityZone Zone, double Missing, Func<QVFacility, double> Effect)[] zones =
        [
            (QVFacilityZone.Pressure, targetPressure - World.airPressure, f => f.airPressureIgnoreDisabling(true)),
            (QVFacilityZone.Oxygen, targetOxygen - World.oxygenContent, f => f.oxygenContentIgnoreDisabling(true)),
            (QVFacilityZone.Water, targetSeaLevel - World.baseSeaLevel, f => f.seaLevelIgnoreDisabling(true)),
        ];
        var facilities = World.cities.SelectMany(city => city.facilities).Where(facility => facility.type != Empty).ToList();
        foreach (var (zone, missing, effect) in zones)
        {
            var neededChange = missing / minutes - facilities.Where(f => f.typeZone() != zone && !f.isDisabled).Sum(effect);
            foreach (var facility in facilities.Where(f => f.typeZone() == zone))
            {
                var effectAtLevel1 = effect(facility) / facility.levelModifier();
                var level = Enumerable.Range(0, facility.levelMax + 1)
                    .MinBy(level => Math.Abs(neededChange - GetEffectAtLevel(level)));
                facility.isDisabled = level == 0;
                facility.level = Math.Max(1, level);
                facility.clearValueCaches();
                neededChange -= GetEffectAtLevel(level);

                double GetEffectAtLevel(int level) => level == 0 ? 0 : effectAtLevel1 * QVFacility.LevelModifier(level);
            }
        }
    }
}
