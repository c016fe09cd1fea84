using static Verdanova.World.QVConstants;
using static Verdanova.World.QVMissionType;

namespace Verdanova.World;

// Suggests missions that make the world habitable: first for plants, then for animals, and then the way the faction wants it.
sealed partial class MissionPlanner
{
    /// <summary>The share of the maximum biomass at which the world counts as full of plants.</summary>
    const float FullBiomass = 0.95f;

    /// <summary>Whether the faction wants the world as it was at the start.</summary>
    bool PrefersNativeClimate => world.factionID == QVFaction.Sons;

    /// <summary>
    /// Whether the player should grow biomass for animals. This isn't the case if farms in orbit or designed species feed them,
    /// or if the faction wants the world as it was at the start.
    /// </summary>
    bool NeedsPlainBiomass => world.NeedsPlants && !PrefersNativeClimate;

    bool HasRoomForPlants => world.biomassRatio() <= FullBiomass;

    /// <summary>
    /// Whether people have to live outside to earn the remaining culture points for independence, because homes can only hold
    /// enough people for the first half of all points.
    /// </summary>
    bool NeedsOpenAir
    {
        get
        {
            const int PointsEarnedOutside = 10;
            var pointsToEarn = world.culturePointsUntilIndependence() - world.culturePointsAvailable();
            return pointsToEarn <= PointsEarnedOutside;
        }
    }

    /// <summary>
    /// Whether homes can be upgraded to house more people, who make room for more facilities. Never true for the Sons of
    /// Hephaestus, because larger homes also add water.
    /// </summary>
    bool CanUpgradeHomes => !PrefersNativeClimate && world.cities.Exists(static city => city.facilities.Exists(IsUpgradableHome));

    static bool IsUpgradableHome(QVFacility facility) => facility.habitations() > 0 && facility.canBeUpgraded();

    /// <summary>Returns a mission to make the world habitable for plants.</summary>
    QVMission? ProposeForFlora()
    {
        var temperature = FindGoal(climate, QVFacilityZone.Heat);
        return ChooseNext(climate
            .Select(goal => ProposeReaching(goal, goal.FloraRange))
            .Select(mission => ProposeMeltingBefore(mission, temperature, temperature.FaunaRange)));
    }

    /// <summary>
    /// Returns a mission to make the world habitable for animals. Progress is measured from the values that plants need.
    /// </summary>
    QVMission? ProposeForFauna()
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
        if (world.orbit.hasBuiltSkyFarm || PrefersNativeClimate) return null;

        var hasTooFewPlants = world.biomassRatio() < QVMinBiomassPercentForFauna;
        return hasTooFewPlants ? ProposeBiomass(QVToleranceFaunaBiomassMinimum(world.planetSize), "Increase Biomass") : null;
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
        var hasEnoughIceOrVapor = world.seaLevel() < neededSea && world.baseSeaLevel >= neededSea;
        var melting = hasEnoughIceOrVapor ? ProposeReaching(temperature, temperatureRange) : null;
        return melting ?? next;
    }

    /// <summary>
    /// Returns a mission to bring the climate closer to what the faction needs to win. Only the Gaians and the Sons of Hephaestus
    /// need a certain climate.
    /// </summary>
    QVMission? ProposeParadise()
    {
        if (world.factionID != QVFaction.Gaians && !PrefersNativeClimate) return null;

        // Once the world is independent, values that still prevent victory come first.
        var isIndependent = world.independence >= 1;
        foreach (var goal in climate.OrderBy(goal => isIndependent && goal.IsGoodEnoughForVictory))
        {
            // Facilities for other values may have moved this one. Don't let two missions alternate because of that.
            var canWait = world.HasRecentlyCompleted(goal.ChangingMission) && goal.IsGoodEnoughForVictory;
            if (!canWait && ProposeReaching(goal, goal.ParadiseRange) is { } mission) return mission;
        }
        return null;
    }

    /// <summary>
    /// Returns a mission to stabilize a value that the player hasn't stabilized in the last six hours. Returns null if there is
    /// already a mission for stability and the player has a culture point to spend, because a value may never become completely
    /// stable.
    /// </summary>
    QVMission? ProposeStabilizingClimate()
    {
        var hasMissionForStability = world.currentMissions.Exists(static mission => mission.IsForStability);
        if (hasMissionForStability && world.culturePointsAvailable() > 0) return null;

        return climate.Where(goal => !world.HasRecentlyCompleted(goal.StabilizingMission))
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

    /// <summary>Returns a mission to grow almost as much biomass as the world has room for.</summary>
    /// <param name="descriptionName">The name of the description, which says what the biomass is for.</param>
    QVMission? ProposeMaxBiomass(string descriptionName)
    {
        if (!HasRoomForPlants) return null;

        return ProposeBiomass(QVGameMaximumBiomass(world.planetSize) * FullBiomass, descriptionName);
    }

    /// <summary>Returns a mission to reach an amount of biomass.</summary>
    /// <param name="reason">
    /// The name of the description on worlds with plain biomass. Worlds with designed species have a description of their own.
    /// </param>
    QVMission ProposeBiomass(double biomassToReach, string reason)
    {
        var descriptionName = world.isUsingBiospheres ? "Designed Species" : reason;
        return Propose("Increase Biomass", ChangeBiomass, world.Food, biomassToReach, descriptionName);
    }

    /// <summary>
    /// Returns the next mission or, if the sea would flood a city at its temperature, a mission to reduce the ice or vapor first.
    /// </summary>
    QVMission? ProposeDrainingBefore(QVMission? next)
    {
        if (next == null || FindFloodedCity(next) is not { } city) return next;

        var storedWater = world.baseSeaLevel - world.seaLevel();
        var highestSea = world.baseSeaLevel * world.GetHighestLiquidShare(next.successThreshold);
        return ProposeDraining(storedWater, storedWater * city.heightAboveNadir() / highestSea);
    }

    /// <summary>
    /// Returns the lowest city that would be flooded because the new temperature of a mission turns ice or vapor into sea, or
    /// null if there is none. Cities below the ideal sea level don't count, because they can't be saved anyway.
    /// </summary>
    QVCity? FindFloodedCity(QVMission mission)
    {
        if (mission.missionType != ChangeTemperature || world.airPressure < QVGame.MinPressureForSea) return null;

        var highestSea = world.baseSeaLevel * world.GetHighestLiquidShare(mission.successThreshold);
        var lowestHeightToSave = Math.Max(world.seaLevel(), world.GetParadiseRange(QVFacilityZone.Water).Max);
        return world.cities.Where(city => city.heightAboveNadir() >= lowestHeightToSave && city.heightAboveNadir() < highestSea)
            .MinBy(static city => city.heightAboveNadir());
    }

    /// <summary>Whether the sea would flood most of the world if all of the ice or vapor turned into sea.</summary>
    bool HasWaterToFloodWorld => world.baseSeaLevel > world.elevationRange * 0.8f;

    /// <summary>
    /// Returns a mission to reduce ice or vapor: either the current one, so that it continues until its goal is reached, or a new
    /// one if there is enough ice or vapor to flood the world one day. If that would raise the sea, independence comes first,
    /// because people can live in homes until then.
    /// </summary>
    QVMission? ProposeDrainingStoredWater()
    {
        var draining = FindUnfinishedDraining() ?? ProposeDrainingToSafeAmount();
        if (draining == null) return null;
        return world.independence < 1 && WouldDrainingRaiseSea() ? ProposeIndependence() : draining;
    }

    QVMission? FindUnfinishedDraining() =>
        world.currentMissions.Find(static mission =>
            mission.missionType is ReduceIce or ReduceVapor && !mission.ShouldComplete());

    /// <summary>Returns a mission to reduce ice or vapor until it can no longer flood most of the world.</summary>
    QVMission? ProposeDrainingToSafeAmount()
    {
        if (PrefersNativeClimate || !HasWaterToFloodWorld) return null;

        var storedWater = world.baseSeaLevel - world.seaLevel();
        var maxStoredWater = world.elevationRange * 0.5;
        return storedWater > maxStoredWater ? ProposeDraining(storedWater, maxStoredWater) : null;
    }

    /// <summary>
    /// Returns whether ice launchers would raise the sea instead of lowering it. They also take air away, which cools the world.
    /// On a hot world with a lot of vapor, more of it then turns into sea than they remove.
    /// </summary>
    bool WouldDrainingRaiseSea()
    {
        if (!HasWaterToFloodWorld || world.seaLevel() <= 0) return false;

        var air = GetChangeByLauncher(Effect.Pressure);
        var water = GetChangeByLauncher(Effect.Water);
        var newHeat = world.heat() + QVGame.naturalHeatFromPressure(air);
        return QVGame.seaLevel(newHeat, world.airPressure + air, world.baseSeaLevel + water) > world.seaLevel();

        double GetChangeByLauncher(Effect effect) =>
            QVFacility.GetBaseValue(QVFacilityType.WaterDecrease3IceLauncher, effect.ToKey(), world);
    }

    /// <summary>Returns a mission to reduce the vapor on a hot world, or the ice on a cold one.</summary>
    QVMission ProposeDraining(double storedWater, double maxStoredWater) => world.heat() > PeakSeaHeat
        ? Propose("Reduce Vapor Levels", ReduceVapor, storedWater, maxStoredWater, "Stored Water")
        : Propose("Reduce Ice Levels", ReduceIce, storedWater, maxStoredWater, "Stored Water");
}
