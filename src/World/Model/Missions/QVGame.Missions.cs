using static Verdanova.World.QVConstants;
using static Verdanova.World.QVMissionType;

namespace Verdanova.World;

// What the player should do next: keep people alive, make the world fit for plants, then for animals, then for its faction, win.
public sealed partial class QVGame
{
    /// <summary>The one mission that matters most now; none when all is done. It changes nothing.</summary>
    public QVMission? NewCurrentMission()
    {
        if (IsLost) return Rewarded(Propose("Start a New Game", StartNewGame, 0, 1, "World Lost"), 0);
        if (!HasCompletedTutorial) return ProposeFirstStep();
        var zones = SteeredZones();
        return ProposeSettling() ?? ProposeSurvival(zones) ?? ProposeDrainingBefore(ProposeSafetyMargin(zones) ?? ProposeNextWorld() ?? ProposeRevenue() ?? ProposeMoreHomes() ?? ProposeDrainingStoredWater()
            ?? ProposeForPlants(zones) ?? ProposeForAnimals(zones) ?? ProposeParadise(zones) ?? ProposeBiomassForVictory()
            ?? (independence >= 1 ? ProposeVictory() : null) ?? ProposeStabilizing(zones) ?? ProposeVictory());
    }

    /// <summary>The player reads the latest mission: what matters most now goes there, also if it was known before.</summary>
    void SetPriority()
    {
        if (NewCurrentMission() is not { } next) return;
        var known = currentMissions.Find(mission => mission.missionType == next.missionType);
        if (known != null) currentMissions.Remove(known);
        // Who has lost people or homes isn't told of the many that were the goal, nor is anybody sent the other way.
        if (known != null && (known.title != next.title
            || known.missionType is ChangePopulation or ChangeHabitations && known.successThreshold > next.successThreshold))
        {
            if (priorityMission == known) priorityMission = null;
            known = null;
        }
        if (known != null) currentMissions.Add(known);
        else if (!next.ShouldComplete()) AddMission(next);
    }

    /// <summary>A mission without any way to go is refused.</summary>
    public void AddMission(QVMission mission)
    {
        if (Numbers.Round(mission.successThreshold - mission.beginningThreshold) == 0)
        {
            Log.Error($"Rejecting Mission: {mission.title}");
            return;
        }
        currentMissions.Add(mission);
        mission.Track("begun");
    }

    /// <summary>What has left its place is brought back first. Where nothing or nobody is left, it would seem to stand still.</summary>
    /// <param name="isDisaster">Cities have gone, or nobody can live outside any more.</param>
    void RemoveObsoleteMissions(bool isDisaster)
    {
        if (!currentMissions.Exists(isDisaster ? IsForNature : IsForStability)) return;
        var zones = SteeredZones();
        currentMissions.RemoveAll(mission => isDisaster && IsForNature(mission)
            || Array.Exists(zones, zone => zone.StabilizingMission == mission.missionType && !zone.Fauna.Contains(zone.Value)));
        if (priorityMission is { } pinned && !currentMissions.Contains(pinned)) priorityMission = null;
    }

    /// <summary>The pinned one goes too: nothing could end it any more.</summary>
    void ForgetMissions()
    {
        currentMissions.Clear();
        priorityMission = null;
    }

    QVMission ProposeFirstStep()
    {
        var credits = NXUtils.GetValue(VNRemoteResources.Instance.NewGame, "starting_credits", 10000f) * 1000;
        return cities.Count == 0 ? Rewarded(Propose("Establish a City", ConstructCity, 0, 1), credits * 0.25f, culturePoints: 1)
            : outposts.Count == 0 ? Rewarded(new("Establish an Outpost", ConstructOutpost, 0, 1), credits * 0.25f)
            : independence < 0.02f ? Rewarded(Propose(VictoryRoad(), ChangeIndependence, independence, independence + 0.05f, "Independence"), 0)
            : Rewarded(Propose("Complete the Tutorial", ReachTutorialStep, 1, (int)TutorialStep.GoodLuck), credits * 0.5f);
    }

    QVMission? ProposeSettling() =>
        cities.Count == 0 && population() >= 1 && !HasLand ? ProposeVictory() // those who live in orbit still can
        : cities.Count == 0 ? Propose("Establish a City", ConstructCity, 0, 1)
        : population() < 1 ? Propose("Build a New Hab", ChangePopulation, 0, 1)
        : null;

    QVMission? ProposeNextWorld() => hasBeenVictorious && IsOnlyWorld ? Propose("Start a New Game", StartNewGame, 0, 1) : null;

    QVMission? ProposeRevenue() =>
        moneyGrowthStatus() < 0 ? Rewarded(Propose("Increase Revenue", IncreaseRevenue, moneyGrowthStatus(), 1), 0) : null;

    /// <summary>The player sees no other one. Where some may be hidden they are read, but only when a world has come or gone.</summary>
    internal bool IsOnlyWorld
    {
        get
        {
            var count = QVArchiver.CountGames();
            if (count != company.Count)
                company = (count, count == 1 || QVArchiver.LoadList(StartedLimitedTimeEvents) is { Count: > 0 }
                    && QVArchiver.LoadGamesNewestFirst(except: gameID).All(static world => world.game.IsHidden));
            return company.IsNone;
        }
    }

    (int Count, bool IsNone) company;

    /// <summary>Its event is over. One that was won isn't hidden: what the player gets for that waits there.</summary>
    public bool IsHidden => isLTE && limitedTimeEvent is { totalRewardCollected: false } challenge && challenge.IsReadyToDelete();

    /// <summary>Before ice melts or vapor rains over cities, there has to be less of it. What stands below the best sea can't stay.</summary>
    QVMission? ProposeDrainingBefore(QVMission? next)
    {
        if (next is not { missionType: ChangeTemperature, successThreshold: var goal } || cities.Count == 0 || airPressure < MinPressureForSea) return next;
        var (stored, lowest) = (baseSeaLevel - seaLevel(), cities.Min(static city => city.heightAboveNadir()));
        var sea = heat() < PeakSeaHeat != goal < PeakSeaHeat ? baseSeaLevel : seaLevel(goal, airPressure, baseSeaLevel); // between ice and vapor all water is in it
        return sea <= lowest || seaLevel() > lowest || lowest < idealSeaLevel * ParadiseMax ? next : ProposeDraining(stored, stored * lowest / sea);
    }

    /// <summary>Ice and vapour that would flood the world one day.</summary>
    QVMission? ProposeDrainingStoredWater()
    {
        var (stored, limit) = (baseSeaLevel - seaLevel(), elevationRange * 0.5);
        if (PrefersNativeClimate || baseSeaLevel <= elevationRange * 0.8f || stored <= limit) return null;
        return ProposeDraining(stored, limit);
    }

    QVMission ProposeDraining(double stored, double limit) => heat() > PeakSeaHeat
        ? Propose("Reduce Vapor Levels", ReduceVapor, stored, limit, "Stored Water")
        : Propose("Reduce Ice Levels", ReduceIce, stored, limit, "Stored Water");

    QVMission? ProposeForPlants(SteeredZone[] zones)
    {
        foreach (var zone in zones)
            if (ProposeReaching(zone, zone.Flora) is { } mission) return ProposeMelting(mission, zones, static heat => heat.Fauna) ?? mission;
        return null;
    }

    /// <summary>Where there is enough ice or vapor, the right warmth makes the sea: water that is added now would be too much then.</summary>
    QVMission? ProposeMelting(QVMission mission, SteeredZone[] zones, Func<SteeredZone, Band> warmth)
    {
        if (mission.missionType != ChangeWater || seaLevel() >= mission.successThreshold || baseSeaLevel < mission.successThreshold) return null;
        var heat = Array.Find(zones, static zone => zone.Type == ChangeTemperature);
        return ProposeReaching(heat, warmth(heat));
    }

    /// <summary>Towns are soon full again: the player hears of it a few times a day, as long as homes bring points.</summary>
    QVMission? ProposeMoreHomes() =>
        QVMission.WasDoneLately(ChangeHabitations) || !(HasRoomForFacilities ? PrefersNativeClimate && independence < 1 || !NeedsOpenAir : CanUpgradeHomes) ? null : ProposeHomes();

    /// <summary>More people make room for more facilities. Larger homes bring water, too, which the Sons of Hephaestus don't want.</summary>
    bool CanUpgradeHomes => !PrefersNativeClimate
        && cities.Exists(static city => city.facilities.Exists(static facility => facility.habitations() > 0 && facility.canBeUpgraded()));

    /// <summary>Where nobody can live outside, only homes bring more people.</summary>
    QVMission? ProposeHomes() => canSupportFauna() || population() < habitations() * 0.9f
        ? null
        : Propose("Increase Habitations", ChangeHabitations, habitations(), Math.Max(100, habitations() * 1.25));

    /// <summary>From where plants can live to where animals can.</summary>
    QVMission? ProposeForAnimals(SteeredZone[] zones)
    {
        foreach (var zone in zones)
            if (ProposeReaching(zone, zone.Fauna, zone.Flora) is { } mission) return ProposeMelting(mission, zones, static heat => heat.Paradise) ?? mission;
        return NeedsPlainBiomass && biomassRatio() < QVMinBiomassPercentForFauna
            ? Propose("Increase Biomass", ChangeBiomass, biomass, QVToleranceFaunaBiomassMinimum(planetSize))
            : null;
    }

    /// <summary>Two factions win by what their world is like.</summary>
    QVMission? ProposeParadise(SteeredZone[] zones)
    {
        if (factionID != QVFaction.Gaians && !PrefersNativeClimate) return null;
        foreach (var zone in zones.OrderBy(IsGoodEnough))
            if (ProposeReaching(zone, zone.Paradise) is { } mission) return mission;
        return null;

        // At the end, what still stands in the way of victory comes first.
        bool IsGoodEnough(SteeredZone zone) => independence >= 1 &&
            IsParadise(GetParadiseRange(zone.Zone), factionID, zone.Value, GetIdealValue(zone.Zone, ofNatives: true));
    }

    /// <summary>Where farms in orbit feed everybody, only victory needs it: independence comes first.</summary>
    QVMission? ProposeBiomassForVictory() => factionID == QVFaction.Gaians && !isUsingBiospheres && (independence >= 1 || !orbit.hasBuiltSkyFarm)
        ? ProposeMaxBiomass("Paradise")
        : null;

    /// <summary>As much as the world has room for.</summary>
    QVMission? ProposeMaxBiomass(string why) => HasRoomForPlants
        ? Propose("Increase Biomass", ChangeBiomass, biomass, QVGameMaximumBiomass(planetSize) * 0.95f, why)
        : null;

    bool HasRoomForPlants => biomassRatio() <= 0.95f;

    /// <summary>Small drifts may never end: once they are known, a culture point doesn't wait for that.</summary>
    QVMission? ProposeStabilizing(SteeredZone[] zones)
    {
        if (currentMissions.Exists(IsForStability) && culturePointsAvailable() > 0) return null;
        return zones.OrderBy(static zone => zone.Type).Select(ProposeStabilizing).FirstOrDefault(static mission => mission != null);
    }

    static bool IsForNature(QVMission mission) => IsForStability(mission) || mission.missionType is >= ChangeTemperature and <= ChangeBiomass;

    static bool IsForStability(QVMission mission) => mission.missionType is >= StabilizeTemperature and <= StabilizeWater;

    /// <summary>Only what is in its place and doesn't stand still.</summary>
    static QVMission? ProposeStabilizing(SteeredZone zone) => zone.Growth == 0 || !zone.Fauna.Contains(zone.Value)
        ? null
        : Rewarded(Propose($"Stabilize {zone.Name}", zone.StabilizingMission, zone.Growth, 0), 0);

    QVMission? ProposeVictory()
    {
        if (independence < 1)
            return (culturePointsAvailable() > 0 ? null : ProposeHomes()) // the next point comes with more people
                ?? Propose(Victory(planetName, independence).Requirement, ChangeIndependence, independence, 1, "Independence");
        if (hasBeenVictorious || IsVictoryPending()) return null;
        return factionID switch
        {
            QVFaction.UNSA when population() < QVVictoryUNSAMinimumPopulation => Goal("Increase Population",
                ChangePopulation, population(), QVVictoryUNSAMinimumPopulation),
            QVFaction.FFI when scienceLevel() < 1 => Goal("Research All Technologies", ChangeResearchCount,
                researchLog.Count + resourceLog.Count, TechnologyCount),
            QVFaction.Horizon when money < QVVictoryHorizonMinimumCredits => Goal("Increase Revenue",
                ChangeCredits, money, QVVictoryHorizonMinimumCredits),
            _ => null,
        };

        QVMission Goal(string title, QVMissionType type, double beginning, double success) =>
            new(title, type, beginning, success) { description = FactionGoal() };
    }

    /// <summary>What its faction wants of a world besides independence, and how to get there.</summary>
    public string FactionGoal() => QVLocalization.stringForKey(LanguageTables.Wording($"Mission: {factionID}"), factionID switch
    {
        QVFaction.UNSA => QVFormatPopulation(QVVictoryUNSAMinimumPopulation),
        QVFaction.Horizon => QVFormatCurrency(QVVictoryHorizonMinimumCredits),
        _ => NameInSentence(),
    });

    /// <summary>Neither farms in orbit nor designed species do instead, nor does the faction want the world as it was.</summary>
    bool NeedsPlainBiomass => NeedsPlants && !PrefersNativeClimate;

    /// <summary>The second half of the way to independence takes more people than homes can hold.</summary>
    bool NeedsOpenAir => culturePointsUntilIndependence() <= 10;

    bool PrefersNativeClimate => factionID == QVFaction.Sons;

    /// <summary>What the player steers into ever narrower bands, in the order in which it matters.</summary>
    SteeredZone[] SteeredZones()
    {
        return PrefersNativeClimate
            ?
            [
                WithAir(CreateNativeZone("Pressure", ChangePressure, airPressure, pressureGrowthStatus(),
                    airPressureNative, IdealPressure * 0.3f, IdealPressure * 0.15f)),
                CreateNativeZone("Temperature", ChangeTemperature, heat(), heatGrowthStatus(),
                    baseHeatNative, IdealHeat * 0.3f, IdealHeat * 0.15f),
                CreateNativeZone("Oxygen", ChangeOxygen, oxygenContent, oxygenGrowthStatus(),
                    oxygenContentNative, IdealOxygen * 0.3f, IdealOxygen * 0.15f),
                CreateNativeZone("Sea Level", ChangeWater, seaLevel(), waterGrowthStatus(),
                    baseSeaLevelNative, idealSeaLevel * 0.3f, idealSeaLevel * 0.15f),
            ]
            : ZonesOfLife();

        // Where there is no air left, no facility brings oxygen back: half of what there was comes first. A sea needs some, too.
        SteeredZone WithAir(SteeredZone zone)
        {
            var least = baseSeaLevelNative > 0 && airPressureNative >= MinPressureForSea ? MinPressureForSea
                : oxygenContentNative > 0 ? Math.Min(airPressureNative, Math.Max(1, airPressureNative / 2))
                : 0;
            return zone with { Flora = zone.Flora with { Min = Math.Max(zone.Flora.Min, least) } };
        }

        // What is near enough for its mission wins, too.
        SteeredZone CreateNativeZone(string name, QVMissionType type, double value, double growth, double native, double plants, double animals) =>
            new(name, type, value, growth, Band.Around(native, plants), Band.Around(native, animals),
                Band.Around(native, Math.Max(5, Math.Min(native * 0.04f, GetParadiseRange(SteeredZone.Of(type)).Drift))));
    }

    /// <summary>As plants, animals and most people like them.</summary>
    SteeredZone[] ZonesOfLife()
    {
        return
        [
            Zone("Pressure", ChangePressure, pressureGrowthStatus(), new(IdealPressure * 0.96f, IdealPressure * 1.04f)),
            Zone("Temperature", ChangeTemperature, heatGrowthStatus(), new(IdealHeat * 0.96f, IdealHeat * 1.04f)),
            Zone("Oxygen", ChangeOxygen, oxygenGrowthStatus(), new(IdealOxygen * 0.96f, IdealOxygen * 1.04f)),
            Zone("Sea Level", ChangeWater, waterGrowthStatus(), new(idealSeaLevel * 0.96f, idealSeaLevel * 1.04f)),
        ];

        SteeredZone Zone(string name, QVMissionType type, double growth, Band paradise)
        {
            var zone = SteeredZone.Of(type);
            return new(name, type, valueForZone(zone), growth, GetFloraRange(zone), GetFaunaRange(zone), paradise);
        }
    }

    /// <summary>What has to change first, and to what, before life can come back.</summary>
    string DescribeRecoveryStep(bool isForAnimals)
    {
        var needs = Array.ConvertAll(ZonesOfLife(), zone => zone with { Flora = GetSurvivalRange(zone.Zone, forFauna: false), Fauna = GetSurvivalRange(zone.Zone, forFauna: true) });
        return (isForAnimals ? ProposeForAnimals(needs) : ProposeForPlants(needs)) is { } goal
            ? $"{QVLocalization.stringForKey(goal.title)} → {Numbers.Format(goal.successThreshold)} {goal.GoalTypeKey()}"
            : "";
    }

    /// <summary>Into the band, if the value lies outside: from where it is, or from the edges of a wider band.</summary>
    static QVMission? ProposeReaching(SteeredZone zone, Band into, Band? from = null) =>
        zone.Value < into.Min ? Propose($"Increase {zone.Name}", zone.Type, from?.Min ?? zone.Value, into.Min)
        : zone.Value > into.Max ? Propose($"Decrease {zone.Name}", zone.Type, from?.Max ?? zone.Value, into.Max)
        : null;

    /// <param name="text">Which text explains it, if not the one of its title.</param>
    static QVMission Propose(string title, QVMissionType type, double beginning, double success, string? text = null) =>
        new(title, type, beginning, success) { description = LanguageTables.Wording($"Mission: {text ?? title}") };

    static QVMission Rewarded(QVMission mission, double credits, int culturePoints = 0)
    {
        mission.SetRewards(0, credits, culturePoints, 0);
        return mission;
    }

    /// <param name="Growth">A minute. What is less than one is nothing.</param>
    readonly record struct SteeredZone(string Name, QVMissionType Type, double Value, double Growth, Band Flora, Band Fauna, Band Paradise)
    {
        public double Growth { get; } = Numbers.Round(Growth);

        /// <summary>What a step has taken too much of is set right at its end.</summary>
        public double Value { get; } = Math.Max(0, Value);

        /// <summary>The mission that ends its growth.</summary>
        public QVMissionType StabilizingMission => Type + (StabilizeTemperature - ChangeTemperature);

        public QVFacilityZone Zone => Of(Type);

        public static QVFacilityZone Of(QVMissionType type) => (QVFacilityZone)(type - ChangeTemperature);

        /// <summary>If all goes on as it does now.</summary>
        public double Tomorrow => Current.ForecastValue(MinutesPerDay, Zone);

        /// <summary>Animals can live with it today and can't tomorrow.</summary>
        public bool IsLeaving => Growth != 0 && Fauna.Contains(Value) && !Fauna.Contains(Tomorrow);

        /// <summary>They only just can.</summary>
        public bool IsAtEdge => Fauna.Contains(Value) && Current.GetSurvivalRange(Zone, forFauna: true) is var need
            && Math.Min(Value - need.Min, need.Max - Value) < 0.05 * (Fauna.Max - Fauna.Min);
    }
}
