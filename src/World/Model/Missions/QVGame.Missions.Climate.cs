using static Verdanova.World.QVConstants;
using static Verdanova.World.QVMissionType;

namespace Verdanova.World;

// Suggests missions that make the world habitable: first for plants, then for animals, and then the way the faction wants it.
public sealed partial class QVGame
{
    // The range of a paradise in missions, as shares of the ideal value. It is a little narrower than the one for victory, so
    // that a completed mission is enough to win.
    const float ParadiseMissionMin = 0.96f;
    const float ParadiseMissionMax = 1.04f;

    // How far the climate of the Sons of Hephaestus may be from the native one, as shares of the value that is ideal for people.
    const float NativeFloraReach = 0.3f;
    const float NativeFaunaReach = 0.15f;

    /// <summary>How far the native climate may be from the native value in the end, as a share of that value.</summary>
    const float NativeParadiseReach = 0.04f;

    /// <summary>The largest range that missions ask for in the end, as a share of the range for victory.</summary>
    const double ShareOfVictoryRange = 0.8;

    /// <summary>
    /// The distance from the native value that is always allowed. Without it, there would be no tolerance for native values of 0.
    /// </summary>
    const double MinParadiseReach = 5;

    /// <summary>The share of the maximum biomass at which the world counts as full of plants.</summary>
    const float FullBiomass = 0.95f;

    /// <summary>Whether the faction wants the world as it was at the start.</summary>
    bool PrefersNativeClimate => factionID == QVFaction.Sons;

    /// <summary>
    /// Whether the player should grow biomass for animals. This isn't the case if farms in orbit or designed species feed them,
    /// or if the faction wants the world as it was at the start.
    /// </summary>
    bool NeedsPlainBiomass => NeedsPlants && !PrefersNativeClimate;

    bool HasRoomForPlants => biomassRatio() <= FullBiomass;

    /// <summary>
    /// Whether people have to live outside to earn the remaining culture points for independence, because homes can only hold
    /// enough people for the first half of all points.
    /// </summary>
    bool NeedsOpenAir
    {
        get
        {
            const int PointsEarnedOutside = 10;
            var pointsToEarn = culturePointsUntilIndependence() - culturePointsAvailable();
            return pointsToEarn <= PointsEarnedOutside;
        }
    }

    /// <summary>
    /// Whether homes can be upgraded to house more people, who make room for more facilities. Never true for the Sons of
    /// Hephaestus, because larger homes also add water.
    /// </summary>
    bool CanUpgradeHomes => !PrefersNativeClimate && cities.Exists(static city => city.facilities.Exists(IsUpgradableHome));

    static bool IsUpgradableHome(QVFacility facility) => facility.habitations() > 0 && facility.canBeUpgraded();

    /// <summary>Returns the climate values, most important first, with the ranges that the player should reach.</summary>
    ClimateGoal[] GetClimateGoals() => PrefersNativeClimate ? GetNativeClimateGoals() : GetHabitableClimateGoals();

    /// <summary>Returns the climate values with the ranges for plants, for animals, and for a paradise.</summary>
    ClimateGoal[] GetHabitableClimateGoals()
    {
        // These products can't move into CreateGoal, because the constants are multiplied in single precision, and the sea level
        // isn't.
        return
        [
            CreateGoal("Pressure", ChangePressure, pressureGrowthStatus(),
                new(IdealPressure * ParadiseMissionMin, IdealPressure * ParadiseMissionMax)),
            CreateGoal("Temperature", ChangeTemperature, heatGrowthStatus(),
                new(IdealHeat * ParadiseMissionMin, IdealHeat * ParadiseMissionMax)),
            CreateGoal("Oxygen", ChangeOxygen, oxygenGrowthStatus(),
                new(IdealOxygen * ParadiseMissionMin, IdealOxygen * ParadiseMissionMax)),
            CreateGoal("Sea Level", ChangeWater, waterGrowthStatus(),
                new(idealSeaLevel * ParadiseMissionMin, idealSeaLevel * ParadiseMissionMax)),
        ];

        ClimateGoal CreateGoal(string name, QVMissionType type, double growth, Band paradiseRange)
        {
            var zone = ClimateGoal.GetZone(type);
            return new(this, name, type, valueForZone(zone), growth, GetFloraRange(zone), GetFaunaRange(zone), paradiseRange);
        }
    }

    /// <summary>
    /// Returns the climate values with ranges around those that the world had at the start. The Sons of Hephaestus want to get
    /// back there.
    /// </summary>
    ClimateGoal[] GetNativeClimateGoals()
    {
        var pressure = CreateGoal("Pressure", ChangePressure, airPressure, pressureGrowthStatus(),
            airPressureNative, IdealPressure * NativeFloraReach, IdealPressure * NativeFaunaReach);
        var minPressure = Math.Max(pressure.FloraRange.Min, GetMinNativePressure());
        return
        [
            pressure with { FloraRange = pressure.FloraRange with { Min = minPressure } },
            CreateGoal("Temperature", ChangeTemperature, heat(), heatGrowthStatus(),
                baseHeatNative, IdealHeat * NativeFloraReach, IdealHeat * NativeFaunaReach),
            CreateGoal("Oxygen", ChangeOxygen, oxygenContent, oxygenGrowthStatus(),
                oxygenContentNative, IdealOxygen * NativeFloraReach, IdealOxygen * NativeFaunaReach),
            CreateGoal("Sea Level", ChangeWater, seaLevel(), waterGrowthStatus(),
                baseSeaLevelNative, idealSeaLevel * NativeFloraReach, idealSeaLevel * NativeFaunaReach),
        ];

        ClimateGoal CreateGoal(string name, QVMissionType type, double value, double growth, double nativeValue,
            double floraReach, double faunaReach)
        {
            // The last range is narrower than the one for victory, so that a completed mission is enough to win, even if the
            // value drifts a little.
            var maxReach = GetParadiseRange(ClimateGoal.GetZone(type)).Drift * ShareOfVictoryRange;
            var paradiseReach = Math.Max(MinParadiseReach, Math.Min(nativeValue * NativeParadiseReach, maxReach));
            return new(this, name, type, value, growth, Band.Around(nativeValue, floraReach),
                Band.Around(nativeValue, faunaReach), Band.Around(nativeValue, paradiseReach));
        }
    }

    /// <summary>
    /// Returns the pressure that the native climate needs at least, because a world without air can have neither oxygen nor a
    /// sea.
    /// </summary>
    double GetMinNativePressure()
    {
        var hadSea = baseSeaLevelNative > 0 && airPressureNative >= MinPressureForSea;
        if (hadSea) return MinPressureForSea;
        if (oxygenContentNative <= 0) return 0;

        var halfOfNativePressure = airPressureNative / 2;
        return Math.Min(airPressureNative, Math.Max(1, halfOfNativePressure));
    }

    static ClimateGoal FindGoal(ClimateGoal[] climate, QVFacilityZone zone) => Array.Find(climate, goal => goal.Zone == zone);

    /// <summary>Returns a mission to make the world habitable for plants.</summary>
    QVMission? ProposeForFlora(ClimateGoal[] climate)
    {
        var temperature = FindGoal(climate, QVFacilityZone.Heat);
        return ChooseNext(climate
            .Select(goal => ProposeReaching(goal, goal.FloraRange))
            .Select(mission => ProposeMeltingBefore(mission, temperature, temperature.FaunaRange)));
    }

    /// <summary>
    /// Returns a mission to make the world habitable for animals. Progress is measured from the values that plants need.
    /// </summary>
    QVMission? ProposeForFauna(ClimateGoal[] climate)
    {
        var temperature = FindGoal(climate, QVFacilityZone.Heat);
        return ChooseNext(climate
            .Select(goal => ProposeReaching(goal, goal.FaunaRange, startRange: goal.FloraRange))
            .Select(mission => ProposeMeltingBefore(mission, temperature, temperature.ParadiseRange))
            .Append(ProposeBiomassForFauna()));
    }

    /// <summary>Returns a mission to grow the biomass that animals need, or null if they have enough food.</summary>
    QVMission? ProposeBiomassForFauna()
    {
        if (orbit.hasBuiltSkyFarm || PrefersNativeClimate) return null;

        var hasTooFewPlants = biomassRatio() < QVMinBiomassPercentForFauna;
        return hasTooFewPlants ? ProposeBiomass(QVToleranceFaunaBiomassMinimum(planetSize), "Increase Biomass") : null;
    }

    /// <summary>
    /// Returns the next mission or, if it is to raise the sea and the world has enough ice or vapor for that, a mission to change
    /// the temperature first. If the player added water instead, the sea would later be too high.
    /// </summary>
    /// <param name="temperatureRange">The range of temperatures to reach.</param>
    QVMission? ProposeMeltingBefore(QVMission? next, ClimateGoal temperature, Band temperatureRange)
    {
        if (next?.missionType != ChangeWater) return next;

        var neededSea = next.successThreshold;
        var hasEnoughIceOrVapor = seaLevel() < neededSea && baseSeaLevel >= neededSea;
        var melting = hasEnoughIceOrVapor ? ProposeReaching(temperature, temperatureRange) : null;
        return melting ?? next;
    }

    /// <summary>
    /// Returns a mission to bring the climate closer to what the faction needs to win. Only the Gaians and the Sons of Hephaestus
    /// need a certain climate.
    /// </summary>
    QVMission? ProposeParadise(ClimateGoal[] climate)
    {
        if (factionID != QVFaction.Gaians && !PrefersNativeClimate) return null;

        // Once the world is independent, values that still prevent victory come first.
        var isIndependent = independence >= 1;
        foreach (var goal in climate.OrderBy(goal => isIndependent && IsGoodEnoughForVictory(goal)))
        {
            // Facilities for other values may have moved this one. Don't let two missions alternate because of that.
            var canWait = HasRecentlyCompleted(goal.ChangingMission) && IsGoodEnoughForVictory(goal);
            if (!canWait && ProposeReaching(goal, goal.ParadiseRange) is { } mission) return mission;
        }
        return null;
    }

    bool IsGoodEnoughForVictory(ClimateGoal goal) =>
        IsParadise(GetParadiseRange(goal.Zone), factionID, goal.Value, GetIdealValue(goal.Zone, ofNatives: true));

    /// <summary>
    /// Returns a mission to stabilize a value that the player hasn't stabilized in the last six hours. Returns null if there is
    /// already a mission for stability and the player has a culture point to spend, because a value may never become completely
    /// stable.
    /// </summary>
    QVMission? ProposeStabilizingClimate(ClimateGoal[] climate)
    {
        if (currentMissions.Exists(static mission => mission.IsForStability) && culturePointsAvailable() > 0) return null;

        return climate.Where(goal => !HasRecentlyCompleted(goal.StabilizingMission))
            .OrderBy(static goal => goal.ChangingMission)
            .Select(ProposeStabilizing)
            .FirstOrDefault(static mission => mission != null);
    }

    /// <summary>
    /// Returns a mission to stabilize a value, or null if it is already stable or outside the range for animals.
    /// </summary>
    QVMission? ProposeStabilizing(ClimateGoal goal)
    {
        if (goal.IsStable || !goal.FaunaRange.Contains(goal.Value)) return null;
        return WithReward(Propose($"Stabilize {goal.Name}", goal.StabilizingMission, goal.Growth, 0), credits: 0);
    }

    /// <summary>Returns a mission to bring a value into a range, or null if it is already there.</summary>
    /// <param name="startRange">
    /// A wider range from whose edge progress is measured, or null to start at the current value.
    /// </param>
    QVMission? ProposeReaching(ClimateGoal goal, Band range, Band? startRange = null)
    {
        if (goal.Value < range.Min)
            return Propose($"Increase {goal.Name}", goal.ChangingMission, startRange?.Min ?? goal.Value, range.Min);
        if (goal.Value > range.Max)
            return Propose($"Decrease {goal.Name}", goal.ChangingMission, startRange?.Max ?? goal.Value, range.Max);
        return null;
    }

    /// <summary>
    /// Describes the next change that is necessary before plants or animals can live again, such as
    /// "Increase Pressure → 50,000 Pa". Returns an empty text if all values are right.
    /// </summary>
    string DescribeRecoveryStep(bool forFauna)
    {
        // Missions usually ask for values at which life thrives. To come back, life only has to survive.
        var climate = Array.ConvertAll(GetHabitableClimateGoals(), WithSurvivalRanges);
        var nextStep = forFauna ? ProposeForFauna(climate) : ProposeForFlora(climate);
        if (nextStep == null) return "";

        var title = QVLocalization.stringForKey(nextStep.title);
        var valueToReach = Numbers.Format(nextStep.successThreshold);
        var unit = nextStep.GoalTypeKey();
        return $"{title} → {valueToReach} {unit}";

        ClimateGoal WithSurvivalRanges(ClimateGoal goal) => goal with
        {
            FloraRange = GetSurvivalRange(goal.Zone, forFauna: false),
            FaunaRange = GetSurvivalRange(goal.Zone, forFauna: true),
        };
    }

    /// <summary>Returns a mission to grow almost as much biomass as the world has room for.</summary>
    /// <param name="descriptionName">The name of the description, which says what the biomass is for.</param>
    QVMission? ProposeMaxBiomass(string descriptionName)
    {
        if (!HasRoomForPlants) return null;

        return ProposeBiomass(QVGameMaximumBiomass(planetSize) * FullBiomass, descriptionName);
    }

    /// <summary>Returns a mission to reach an amount of biomass.</summary>
    /// <param name="reason">
    /// The name of the description on worlds with plain biomass. Worlds with designed species have a description of their own.
    /// </param>
    QVMission ProposeBiomass(double biomassToReach, string reason)
    {
        var descriptionName = isUsingBiospheres ? "Designed Species" : reason;
        return Propose("Increase Biomass", ChangeBiomass, Food, biomassToReach, descriptionName);
    }

    /// <summary>
    /// Returns the next mission or, if the sea would flood a city at its temperature, a mission to reduce the ice or vapor first.
    /// </summary>
    QVMission? ProposeDrainingBefore(QVMission? next)
    {
        if (next == null || FindFloodedCity(next) is not { } city) return next;

        var storedWater = baseSeaLevel - seaLevel();
        var highestSea = baseSeaLevel * GetHighestLiquidShare(next.successThreshold);
        return ProposeDraining(storedWater, storedWater * city.heightAboveNadir() / highestSea);
    }

    /// <summary>
    /// Returns the lowest city that would be flooded because the new temperature of a mission turns ice or vapor into sea, or
    /// null if there is none. Cities below the ideal sea level don't count, because they can't be saved anyway.
    /// </summary>
    QVCity? FindFloodedCity(QVMission mission)
    {
        if (mission.missionType != ChangeTemperature || airPressure < MinPressureForSea) return null;

        var highestSea = baseSeaLevel * GetHighestLiquidShare(mission.successThreshold);
        var lowestHeightToSave = Math.Max(seaLevel(), idealSeaLevel * ParadiseMax);
        return cities.Where(city => city.heightAboveNadir() >= lowestHeightToSave && city.heightAboveNadir() < highestSea)
            .MinBy(static city => city.heightAboveNadir());
    }

    /// <summary>Whether the sea would flood most of the world if all of the ice or vapor turned into sea.</summary>
    bool HasWaterToFloodWorld => baseSeaLevel > elevationRange * 0.8f;

    /// <summary>
    /// Returns a mission to reduce ice or vapor: either the current one, so that it continues until its goal is reached, or a new
    /// one if there is enough ice or vapor to flood the world one day. If that would raise the sea, independence comes first,
    /// because people can live in homes until then.
    /// </summary>
    QVMission? ProposeDrainingStoredWater()
    {
        var draining = FindUnfinishedDraining() ?? ProposeDrainingToSafeAmount();
        if (draining == null) return null;
        return independence < 1 && WouldDrainingRaiseSea() ? ProposeIndependence() : draining;
    }

    QVMission? FindUnfinishedDraining() =>
        currentMissions.Find(static mission => mission.missionType is ReduceIce or ReduceVapor && !mission.ShouldComplete());

    /// <summary>Returns a mission to reduce ice or vapor until it can no longer flood most of the world.</summary>
    QVMission? ProposeDrainingToSafeAmount()
    {
        if (PrefersNativeClimate || !HasWaterToFloodWorld) return null;

        var storedWater = baseSeaLevel - seaLevel();
        var maxStoredWater = elevationRange * 0.5;
        return storedWater > maxStoredWater ? ProposeDraining(storedWater, maxStoredWater) : null;
    }

    /// <summary>
    /// Returns whether ice launchers would raise the sea instead of lowering it. They also take air away, which cools the world.
    /// On a hot world with a lot of vapor, more of it then turns into sea than they remove.
    /// </summary>
    bool WouldDrainingRaiseSea()
    {
        if (!HasWaterToFloodWorld || seaLevel() <= 0) return false;

        var air = GetChangeByLauncher(Effect.Pressure);
        var water = GetChangeByLauncher(Effect.Water);
        var newHeat = heat() + naturalHeatFromPressure(air);
        return seaLevel(newHeat, airPressure + air, baseSeaLevel + water) > seaLevel();

        double GetChangeByLauncher(Effect effect) =>
            QVFacility.GetBaseValue(QVFacilityType.WaterDecrease3IceLauncher, effect.ToKey(), this);
    }

    /// <summary>Returns a mission to reduce the vapor on a hot world, or the ice on a cold one.</summary>
    QVMission ProposeDraining(double storedWater, double maxStoredWater) => heat() > PeakSeaHeat
        ? Propose("Reduce Vapor Levels", ReduceVapor, storedWater, maxStoredWater, "Stored Water")
        : Propose("Reduce Ice Levels", ReduceIce, storedWater, maxStoredWater, "Stored Water");
}
