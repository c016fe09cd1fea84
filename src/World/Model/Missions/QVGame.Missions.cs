using static Verdanova.World.QVConstants;
using static Verdanova.World.QVMissionType;

namespace Verdanova.World;

// Suggests what the player should do next: keep people alive, make the world habitable for plants and then for animals, turn it
// into what the faction wants, and win.
public sealed partial class QVGame
{
    /// <summary>
    /// Returns the most important mission at the moment, or <c>null</c> if there is nothing left to do. Doesn't add it to the
    /// current missions.
    /// </summary>
    public QVMission? NewCurrentMission()
    {
        if (IsLost) return Rewarded(Propose("Start a New Game", StartNewGame, 0, 1, "World Lost"), 0);
        if (!HasCompletedTutorial) return ProposeFirstStep();
        var zones = SteeredZones();
        return ProposeSettling() ?? ProposeSurvival(zones) ?? ProposeDrainingBefore(ProposeSafetyMargin(zones) ?? ProposeNextWorld() ?? ProposeRevenue() ?? ProposeMoreHomes() ?? ProposeDrainingStoredWater()
            ?? ProposeForPlants(zones) ?? ProposeForAnimals(zones) ?? ProposeParadise(zones) ?? ProposeBiomassForVictory()
            ?? (independence >= 1 ? ProposeVictory() : null) ?? ProposeStabilizing(zones) ?? ProposeVictory());
    }

    /// <summary>
    /// Moves the most important mission to the end of the list, or adds it there, because the player is shown the last mission.
    /// </summary>
    void SetPriority()
    {
        if (NewCurrentMission() is not { } next) return;
        var known = currentMissions.Find(mission => mission.missionType == next.missionType);
        if (known != null) currentMissions.Remove(known);
        // Replace the known mission if it has another title, such as "Decrease" instead of "Increase", or if its goal has become
        // too high because people or homes were lost.
        if (known != null && (known.title != next.title
            || known.missionType is ChangePopulation or ChangeHabitations && known.successThreshold > next.successThreshold))
        {
            if (priorityMission == known) priorityMission = null;
            known = null;
        }
        if (known != null) currentMissions.Add(known);
        else if (!next.ShouldComplete()) AddMission(next);
    }

    /// <summary>Adds a mission, unless its start and its goal are the same.</summary>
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

    /// <summary>
    /// Removes missions that no longer make sense. If a value has left the range for animals, it has to be brought back before it
    /// is stabilized. After a disaster, all missions about the climate and biomass are removed, because a world that has lost its
    /// cities would count as stable.
    /// </summary>
    /// <param name="isDisaster">Whether cities were lost, people died, or living outside has become impossible.</param>
    void RemoveObsoleteMissions(bool isDisaster)
    {
        if (!currentMissions.Exists(isDisaster ? IsForNature : IsForStability)) return;
        var zones = SteeredZones();
        currentMissions.RemoveAll(mission => isDisaster && IsForNature(mission)
            || Array.Exists(zones, zone => zone.StabilizingMission == mission.missionType && !zone.Fauna.Contains(zone.Value)));
        if (priorityMission is { } pinned && !currentMissions.Contains(pinned)) priorityMission = null;
    }

    /// <summary>Removes all current missions. The pinned one is removed, too, because it could never be completed.</summary>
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
        cities.Count == 0 && population() >= 1 && !HasLand ? ProposeVictory() // people on moons can still win
        : cities.Count == 0 ? Propose("Establish a City", ConstructCity, 0, 1)
        : population() < 1 ? Propose("Build a New Hab", ChangePopulation, 0, 1)
        : null;

    QVMission? ProposeNextWorld() => hasBeenVictorious && IsOnlyWorld ? Propose("Start a New Game", StartNewGame, 0, 1) : null;

    QVMission? ProposeRevenue() =>
        moneyGrowthStatus() < 0 ? Rewarded(Propose("Increase Revenue", IncreaseRevenue, moneyGrowthStatus(), 1), 0) : null;

    /// <summary>
    /// Whether this is the only world that the player can see. If other worlds may be hidden, their saves have to be read, so the
    /// result is cached until the number of worlds changes.
    /// </summary>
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

    /// <summary>
    /// Returns the next mission or, if its temperature would turn so much ice or vapor into sea that cities drown, a mission to
    /// reduce the ice or vapor first. Cities below the ideal sea level don't count, because they can't be saved anyway.
    /// </summary>
    QVMission? ProposeDrainingBefore(QVMission? next)
    {
        if (next is not { missionType: ChangeTemperature, successThreshold: var goal } || cities.Count == 0 || airPressure < MinPressureForSea) return next;
        var (stored, lowest) = (baseSeaLevel - seaLevel(), cities.Min(static city => city.heightAboveNadir()));
        // If the temperature passes 300 K on the way, all water is liquid for a moment.
        var sea = heat() < PeakSeaHeat != goal < PeakSeaHeat ? baseSeaLevel : seaLevel(goal, airPressure, baseSeaLevel);
        return sea <= lowest || seaLevel() > lowest || lowest < idealSeaLevel * ParadiseMax ? next : ProposeDraining(stored, stored * lowest / sea);
    }

    /// <summary>Returns a mission to reduce ice or vapor if there is enough of it to flood the world one day.</summary>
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

    /// <summary>
    /// Returns a mission to change the temperature in place of one to add water, if the world has enough ice or vapor for its
    /// sea. With more water, the sea would later be too high. Returns <c>null</c> if the given mission can stay.
    /// </summary>
    /// <param name="warmth">Selects the range of temperatures to reach.</param>
    QVMission? ProposeMelting(QVMission mission, SteeredZone[] zones, Func<SteeredZone, Band> warmth)
    {
        if (mission.missionType != ChangeWater || seaLevel() >= mission.successThreshold || baseSeaLevel < mission.successThreshold) return null;
        var heat = Array.Find(zones, static zone => zone.Type == ChangeTemperature);
        return ProposeReaching(heat, warmth(heat));
    }

    /// <summary>
    /// Returns a mission to build more homes while they help to earn culture points. There are at least six hours between two of
    /// these missions, because cities are soon full again.
    /// </summary>
    QVMission? ProposeMoreHomes() =>
        QVMission.WasDoneLately(ChangeHabitations) || !(HasRoomForFacilities ? PrefersNativeClimate && independence < 1 || !NeedsOpenAir : CanUpgradeHomes) ? null : ProposeHomes();

    /// <summary>
    /// Whether homes can be upgraded to house more people, who make room for more facilities. Never true for the Sons of
    /// Hephaestus, because larger homes also add water.
    /// </summary>
    bool CanUpgradeHomes => !PrefersNativeClimate
        && cities.Exists(static city => city.facilities.Exists(static facility => facility.habitations() > 0 && facility.canBeUpgraded()));

    /// <summary>Returns a mission to build more homes if the existing ones are almost full and nobody can live outside.</summary>
    QVMission? ProposeHomes() => canSupportFauna() || population() < habitations() * 0.9f
        ? null
        : Propose("Increase Habitations", ChangeHabitations, habitations(), Math.Max(100, habitations() * 1.25));

    /// <summary>
    /// Returns a mission to make the world habitable for animals. Progress is measured from the values that plants need.
    /// </summary>
    QVMission? ProposeForAnimals(SteeredZone[] zones)
    {
        foreach (var zone in zones)
            if (ProposeReaching(zone, zone.Fauna, zone.Flora) is { } mission) return ProposeMelting(mission, zones, static heat => heat.Paradise) ?? mission;
        return NeedsPlainBiomass && biomassRatio() < QVMinBiomassPercentForFauna
            ? Propose("Increase Biomass", ChangeBiomass, biomass, QVToleranceFaunaBiomassMinimum(planetSize))
            : null;
    }

    /// <summary>
    /// Returns a mission to bring the climate closer to what the faction needs to win. Only the Gaians and the Sons of Hephaestus
    /// need a certain climate.
    /// </summary>
    QVMission? ProposeParadise(SteeredZone[] zones)
    {
        if (factionID != QVFaction.Gaians && !PrefersNativeClimate) return null;
        foreach (var zone in zones.OrderBy(IsGoodEnough))
            if (ProposeReaching(zone, zone.Paradise) is { } mission) return mission;
        return null;

        // Once the world is independent, values that still prevent victory come first.
        bool IsGoodEnough(SteeredZone zone) => independence >= 1 &&
            IsParadise(GetParadiseRange(zone.Zone), factionID, zone.Value, GetIdealValue(zone.Zone, ofNatives: true));
    }

    /// <summary>
    /// Returns a mission to grow the biomass that the Gaians need to win. If farms in orbit already feed everybody, independence
    /// comes first.
    /// </summary>
    QVMission? ProposeBiomassForVictory() => factionID == QVFaction.Gaians && !isUsingBiospheres && (independence >= 1 || !orbit.hasBuiltSkyFarm)
        ? ProposeMaxBiomass("Paradise")
        : null;

    /// <summary>Returns a mission to grow almost as much biomass as the world has room for.</summary>
    QVMission? ProposeMaxBiomass(string why) => HasRoomForPlants
        ? Propose("Increase Biomass", ChangeBiomass, biomass, QVGameMaximumBiomass(planetSize) * 0.95f, why)
        : null;

    bool HasRoomForPlants => biomassRatio() <= 0.95f;

    /// <summary>
    /// Returns a mission to stabilize a value. Returns <c>null</c> if there already is one and the player has a culture point to
    /// spend, because a value may never become completely stable.
    /// </summary>
    QVMission? ProposeStabilizing(SteeredZone[] zones)
    {
        if (currentMissions.Exists(IsForStability) && culturePointsAvailable() > 0) return null;
        return zones.OrderBy(static zone => zone.Type).Select(ProposeStabilizing).FirstOrDefault(static mission => mission != null);
    }

    static bool IsForNature(QVMission mission) => IsForStability(mission) || mission.missionType is >= ChangeTemperature and <= ChangeBiomass;

    static bool IsForStability(QVMission mission) => mission.missionType is >= StabilizeTemperature and <= StabilizeWater;

    /// <summary>
    /// Returns a mission to stabilize a value, or <c>null</c> if it is already stable or outside the range for animals.
    /// </summary>
    static QVMission? ProposeStabilizing(SteeredZone zone) => zone.Growth == 0 || !zone.Fauna.Contains(zone.Value)
        ? null
        : Rewarded(Propose($"Stabilize {zone.Name}", zone.StabilizingMission, zone.Growth, 0), 0);

    QVMission? ProposeVictory()
    {
        if (independence < 1)
            return (culturePointsAvailable() > 0 ? null : ProposeHomes()) // more people earn the next culture point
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

    /// <summary>Returns what the faction needs to win, apart from independence, and how to get there.</summary>
    public string FactionGoal() => QVLocalization.stringForKey(LanguageTables.Wording($"Mission: {factionID}"), factionID switch
    {
        QVFaction.UNSA => QVFormatPopulation(QVVictoryUNSAMinimumPopulation),
        QVFaction.Horizon => QVFormatCurrency(QVVictoryHorizonMinimumCredits),
        _ => NameInSentence(),
    });

    /// <summary>
    /// Whether the player should grow biomass for animals. This isn't the case if farms in orbit or designed species feed them,
    /// or if the faction wants the world as it was at the start.
    /// </summary>
    bool NeedsPlainBiomass => NeedsPlants && !PrefersNativeClimate;

    /// <summary>
    /// Whether people have to live outside, because homes can't hold enough people for the second half of the way to
    /// independence.
    /// </summary>
    bool NeedsOpenAir => culturePointsUntilIndependence() <= 10;

    bool PrefersNativeClimate => factionID == QVFaction.Sons;

    /// <summary>
    /// Returns the climate values, most important first, each with the increasingly narrow ranges that the player should reach.
    /// </summary>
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

        // Raises the minimum pressure for plants, because a world without air can have neither oxygen nor a sea.
        SteeredZone WithAir(SteeredZone zone)
        {
            var least = baseSeaLevelNative > 0 && airPressureNative >= MinPressureForSea ? MinPressureForSea
                : oxygenContentNative > 0 ? Math.Min(airPressureNative, Math.Max(1, airPressureNative / 2))
                : 0;
            return zone with { Flora = zone.Flora with { Min = Math.Max(zone.Flora.Min, least) } };
        }

        // The last range isn't wider than the one for victory, so that a completed mission is enough to win.
        SteeredZone CreateNativeZone(string name, QVMissionType type, double value, double growth, double native, double plants, double animals) =>
            new(name, type, value, growth, Band.Around(native, plants), Band.Around(native, animals),
                Band.Around(native, Math.Max(5, Math.Min(native * 0.04f, GetParadiseRange(SteeredZone.Of(type)).Drift))));
    }

    /// <summary>Returns the climate values with the ranges for plants, for animals, and for a paradise.</summary>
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

    /// <summary>
    /// Returns the first value that has to change before life can come back, such as "Increase Pressure → 50,000 Pa".
    /// </summary>
    string DescribeRecoveryStep(bool isForAnimals)
    {
        var needs = Array.ConvertAll(ZonesOfLife(), zone => zone with { Flora = GetSurvivalRange(zone.Zone, forFauna: false), Fauna = GetSurvivalRange(zone.Zone, forFauna: true) });
        return (isForAnimals ? ProposeForAnimals(needs) : ProposeForPlants(needs)) is { } goal
            ? $"{QVLocalization.stringForKey(goal.title)} → {Numbers.Format(goal.successThreshold)} {goal.GoalTypeKey()}"
            : "";
    }

    /// <summary>Returns a mission to bring a value into a range, or <c>null</c> if it is already there.</summary>
    /// <param name="from">
    /// A wider range from whose edge progress is measured, or <c>null</c> to start at the current value.
    /// </param>
    static QVMission? ProposeReaching(SteeredZone zone, Band into, Band? from = null) =>
        zone.Value < into.Min ? Propose($"Increase {zone.Name}", zone.Type, from?.Min ?? zone.Value, into.Min)
        : zone.Value > into.Max ? Propose($"Decrease {zone.Name}", zone.Type, from?.Max ?? zone.Value, into.Max)
        : null;

    /// <param name="text">The name of the description, if it differs from the title.</param>
    static QVMission Propose(string title, QVMissionType type, double beginning, double success, string? text = null) =>
        new(title, type, beginning, success) { description = LanguageTables.Wording($"Mission: {text ?? title}") };

    static QVMission Rewarded(QVMission mission, double credits, int culturePoints = 0)
    {
        mission.SetRewards(0, credits, culturePoints, 0);
        return mission;
    }

    /// <summary>A climate value that missions are about, with the ranges that plants, animals, and the faction need.</summary>
    /// <param name="Growth">Per minute. Rounded, so that very slow growth counts as none.</param>
    readonly record struct SteeredZone(string Name, QVMissionType Type, double Value, double Growth, Band Flora, Band Fauna, Band Paradise)
    {
        public double Growth { get; } = Numbers.Round(Growth);

        /// <summary>
        /// The current value, but at least 0. During a step it can be negative, because it is only clamped at the end.
        /// </summary>
        public double Value { get; } = Math.Max(0, Value);

        /// <summary>The type of mission that stabilizes the value.</summary>
        public QVMissionType StabilizingMission => Type + (StabilizeTemperature - ChangeTemperature);

        public QVFacilityZone Zone => Of(Type);

        public static QVFacilityZone Of(QVMissionType type) => (QVFacilityZone)(type - ChangeTemperature);

        /// <summary>The value in 24 hours if the player changes nothing.</summary>
        public double Tomorrow => Current.ForecastValue(MinutesPerDay, Zone);

        /// <summary>Whether animals can live with the value now, but no longer in 24 hours.</summary>
        public bool IsLeaving => Growth != 0 && Fauna.Contains(Value) && !Fauna.Contains(Tomorrow);

        /// <summary>They only just can.</summary>
        public bool IsAtEdge => Fauna.Contains(Value) && Current.GetSurvivalRange(Zone, forFauna: true) is var need
            && Math.Min(Value - need.Min, need.Max - Value) < 0.05 * (Fauna.Max - Fauna.Min);
    }
}
