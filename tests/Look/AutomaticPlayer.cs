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
    const int MinutesBetweenLooks = 5, Cities = 6, Outposts = 5, MinesOfOutpost = 8;

    /// <summary>
    /// The technologies to research, in this order. Spaceports and homes add more than enough air, oxygen, and water, so
    /// the world needs ways to reduce them again.
    /// </summary>
    static readonly QVFacilityType[] curriculum =
    [
        Population3Spaceport, Habitations2HabComplex, PressureDecrease3HydrogenProcessor, OxygenDecrease3HydroGenerator,
        WaterDecrease3IceLauncher, Habitations3HabDome, BiomassIncrease3ForestStand,
    ];

    /// <summary>
    /// The facilities that each city gets, in this order: first profitable ones, and then all technologies, again and again.
    /// </summary>
    static readonly QVFacilityType[] plan =
    [
        Habitations1HabUnit, Population3Spaceport, Population3Spaceport, Habitations2HabComplex,
        .. Enumerable.Repeat(curriculum, 10).SelectMany(types => types),
    ];

    readonly ManualClock clock;
    readonly DateTime beginning = Time.UtcNow;
    readonly List<string> diary = [];

    readonly List<(string Name, Func<bool> IsReached)> ahead =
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
    public IReadOnlyList<string> Diary => diary;

    public bool HasWon { get; private set; }

    static QVGame World => AppDelegate.currentGame;

    /// <summary>
    /// Whether the planet is being returned to its original state. The Sons of Hephaestus want that
    /// but need a large population first.
    /// </summary>
    static bool GivesBack => World.factionID == QVFaction.Sons && World.independence > 0.99;

    /// <summary>Plays until the time is up or the world is won.</summary>
    public void Play(double hours)
    {
        for (var minute = 0; minute < hours * 60 && !HasWon; minute++)
        {
            if (minute % MinutesBetweenLooks == 0)
            {
                World.speedMultiplier = World.canSupportFauna() || GivesBack ? 10 : 1; // only the population has to grow then
                LookAfterWorld(MinutesBetweenLooks * World.speedMultiplier, hours * 60 - minute);
            }
            clock.Advance(TimeSpan.FromMinutes(1));
            World.incrementResourcesFromLast();
            WriteDiary();
        }
    }

    /// <summary>Closes the game and opens it again after some hours.</summary>
    public void StayAway(double hours)
    {
        World.speedMultiplier = 1;
        LookAfterWorld(hours * 60, 0);
        World.saveGame(false);
        var id = World.gameID;
        Loop.Reset();
        clock.Advance(TimeSpan.FromHours(hours));
        AppDelegate.currentGame = QVArchiver.LoadGame(id)!.game;
        World.checkForCompletedConstruction();
        World.incrementResourcesFromLast();
        WriteDiary();
    }

    void WriteDiary()
    {
        foreach (var stage in ahead.FindAll(stage => stage.IsReached()))
        {
            Note(stage.Name);
            ahead.Remove(stage);
        }
        if (HasWon || !World.IsVictoryPending()) return;
        HasWon = true;
        Note("victory");

        void Note(string stage) => diary.Add($"{(Time.UtcNow - beginning).TotalDays,5:0.0} days: {stage}");
    }

    /// <param name="minutesAlone">How long the world will have to do without the player.</param>
    /// <param name="minutesLeft">How long the player will stay.</param>
    static void LookAfterWorld(double minutesAlone, double minutesLeft)
    {
        foreach (var notice in Notice.Open.ToArray())
            notice.Choose(notice.Yes);
        Learn();
        Mine();
        Found();
        foreach (var city in World.cities)
            Build(city, minutesLeft * 60);
        Launch();
        Steer(minutesAlone);
        while (World.culturePointsAvailable() > 0 && World.independence < 1)
            World.changeCultureIndependence(0.05);
    }

    static bool Pay(double price)
    {
        if (price > Purse) return false;
        World.changeMoney(-price);
        return true;
    }

    /// <summary>
    /// The credits that the player can spend. Once everything has been researched, the soletta
    /// comes first, so its price is kept back.
    /// </summary>
    static double Purse => World.orbit.hasBuiltSoletta || World.orbit.constructSoletta.isActive()
        || !Array.TrueForAll(curriculum, World.hasResearchedType)
            ? World.money
            : World.money - World.orbit.priceForSatelliteOfType(QVSatelliteType.Soletta);

    static void Learn()
    {
        if (Next(new MiningMethod(QVMineResource.Rhodium)) is { } method && method.Price * 1.5 < Purse)
            World.Buy(new(method.Price), method.Begin);
        if (World.research.AvailableLabs() == 0) return;
        // The Far-Future Institute wants to know everything.
        var types = World.factionID == QVFaction.FFI && World.orbit.hasBuiltSoletta
            ? curriculum.Concat(Enum.GetValues<QVFacilityType>()[1..^1])
            : curriculum;
        if (types.Select(type => Next(new Technology(type)))
            .FirstOrDefault(subject => subject is { IsUnderWay: false }) is { } found
            && found.Price <= Purse)
            World.Buy(new(found.Price), found.Begin);
    }

    /// <summary>
    /// Returns what has to be researched first on the way to a subject, or null if the subject is already known.
    /// </summary>
    static ResearchSubject? Next(ResearchSubject subject) =>
        subject.IsKnown ? null : subject.Prerequisite is { IsKnown: false } previous ? Next(previous) : subject;

    static void Mine()
    {
        var resource = World.resourceLog.Max();
        if (World.outposts.Count < Outposts && World.outposts.All(outpost => outpost.modules.Count >= MinesOfOutpost)
            && World.newOutpostPrice() < (World.moneyGrowthStatus() > 0 ? Purse / 2 : Purse)
                && FindSite(isCity: false) is var (x, y) && Pay(World.newOutpostPrice()))
        {
            // The ID determines which resources are in the ground.
            World.outposts.Add(new(null, x, y) { siteID = $"Outpost {(char)('A' + World.outposts.Count)}" });
        }
        foreach (var outpost in World.outposts)
        {
            while (outpost.modules.Count < MinesOfOutpost && Pay(outpost.newModulePrice() * ((int)resource + 1)))
                outpost.modules.Add(Dig(outpost, resource));
            foreach (var mine in outpost.UpgradableMines())
            {
                if (!mine.isDepleted && Pay(mine.upgradePrice()))
                    mine.upgrade();
            }
        }
    }

    /// <summary>Digs a mine in the richest ground that is far enough from other mines.</summary>
    static QVMine Dig(QVOutpost outpost, QVMineResource resource)
    {
        const int Scanner = 37;
        var map = outpost.distributionMapForResource((int)resource);
        var places =
            from x in Enumerable.Range(0, 10)
            from y in Enumerable.Range(0, 10)
            let place = (X: 0.05 + x * 0.1, Y: -0.05 - y * 0.1)
            where !outpost.modules.Exists(mine => Math.Abs(mine.x - place.X) < 0.15 && Math.Abs(mine.y - place.Y) < 0.15)
            let left = (float)(place.X * map.Width) - Scanner / 2
            let bottom = (float)((1 + place.Y) * map.Height) - Scanner / 2
            select (place.X, place.Y, Richness: map.cropAtRect(new(left, bottom, Scanner, Scanner)).Average().Green / 255f);
        var best = places.MaxBy(place => place.Richness);
        var quantity = QVMine.maxKgPerMine() * best.Richness;
        return new(outpost, best.X, best.Y)
        {
            resourceID = resource,
            initialResourceQuantity = quantity,
            resourceQuantity = quantity,
            resourceScarcity = best.Richness,
        };
    }

    static void Found()
    {
        if (World.cities.Count >= Cities || World.newCityPrice() > Purse / 2
            || FindSite(isCity: true) is not var (x, y) || !Pay(World.newCityPrice()))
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
        var shore = World.idealSeaLevel * 1.3 / World.elevationRange;
        for (var i = 0; i < 200; i++)
        {
            var (x, y) = (i * 0.618034 % 1, 0.5 + (i % 13 - 6) * 0.05);
            if (World.canFoundSiteAtCoordinatesXAndY(x, y, isCity) == 0
                && QVSite.elevationForXPositionAndYPosition(x, y, World) > shore)
                return (x, y);
        }
        return null;
    }

    /// <summary>
    /// Builds and upgrades facilities. Those that change the planet have to be finished before the player
    /// leaves, because the change could go too far.
    /// </summary>
    static void Build(QVCity city, double secondsLeft)
    {
        if (World.canSupportFauna() || GivesBack) return;
        while (city.FacilitySlotsAvailable() > 0 && plan[city.facilities.Count] is var type && World.hasResearchedType(type)
            && QVFacility.BuildPrice(type, city.Governor()) <= Purse
            && (IsHarmless(type) || QVFacility.BuildTime(type, city.Governor()) < secondsLeft))
        {
            var facility = new QVFacility(city);
            city.facilities.Add(facility);
            facility.beginConstructionOfType(type);
        }
        foreach (var facility in city.UpgradableFacilities())
        {
            if (facility.upgradePrice() < Purse / 2 && World.moneyGrowthStatus() > 10
                && (IsHarmless(facility.type) || facility.upgradeTime() < secondsLeft))
                facility.beginUpgrade();
        }
    }

    static bool IsHarmless(QVFacilityType type) => QVFacility.zoneIDForType(type) == QVFacilityZone.Population;

    static void Launch()
    {
        var orbit = World.orbit;
        orbit.solettaGoal = GivesBack ? World.baseHeatNative : 287000;
        if (!orbit.hasBuiltSoletta && !orbit.constructSoletta.isActive()
            && orbit.priceForSatelliteOfType(QVSatelliteType.Soletta) <= World.money)
            orbit.beginSatelliteConstructionOfType(QVSatelliteType.Soletta);
    }

    /// <summary>
    /// Sets the levels of all facilities so that the world reaches its targets by the next look but doesn't go beyond them.
    /// </summary>
    static void Steer(double minutes)
    {
        var (pressure, oxygen, sea) = GivesBack
            ? (World.airPressureNative, World.oxygenContentNative, World.baseSeaLevelNative)
            : (100000, 210000, World.idealSeaLevel * 1.15);
        (QVFacilityZone Zone, double Missing, Func<QVFacility, double> Effect)[] zones =
        [
            (QVFacilityZone.Pressure, pressure - World.airPressure, f => f.airPressureIgnoreDisabling(true)),
            (QVFacilityZone.Oxygen, oxygen - World.oxygenContent, f => f.oxygenContentIgnoreDisabling(true)),
            (QVFacilityZone.Water, sea - World.baseSeaLevel, f => f.seaLevelIgnoreDisabling(true)),
        ];
        var facilities = World.cities.SelectMany(city => city.facilities).Where(facility => facility.type != Empty).ToList();
        foreach (var (zone, missing, effect) in zones)
        {
            var rate = missing / minutes - facilities.Where(f => f.typeZone() != zone && !f.isDisabled).Sum(effect);
            foreach (var facility in facilities.Where(f => f.typeZone() == zone))
            {
                var first = effect(facility) / facility.levelModifier();
                var level = Enumerable.Range(0, facility.levelMax + 1).MinBy(level => Math.Abs(rate - At(level)));
                facility.isDisabled = level == 0;
                facility.level = Math.Max(1, level);
                facility.clearValueCaches();
                rate -= At(level);

                double At(int level) => level == 0 ? 0 : first * QVFacility.LevelModifier(level);
            }
        }
    }
}
