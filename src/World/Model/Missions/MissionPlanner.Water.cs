using static Verdanova.World.QVConstants;
using static Verdanova.World.QVMissionType;

namespace Verdanova.World;

// Suggests missions about ice and vapor, which can flood cities when they turn into sea.
sealed partial class MissionPlanner
{
    /// <summary>The rise of the sea level if all of the ice or vapor turned into sea.</summary>
    double StoredWater => world.baseSeaLevel - world.seaLevel();

    /// <summary>Whether the world is losing water. Water that only freezes or evaporates doesn't count.</summary>
    bool IsLosingWater => world.ForecastGrowth(Effect.Water) < 0;

    /// <summary>Whether the sea would flood most of the world if all of the ice or vapor turned into sea.</summary>
    bool HasWaterToFloodWorld => world.baseSeaLevel > world.elevationRange * 0.8f;

    /// <summary>
    /// Returns the next mission or, if it is to raise the sea and the world has enough ice or vapor for that, a mission to change
    /// the temperature first. If the player added water instead, the sea would later be too high.
    /// </summary>
    /// <param name="temperatureRange">The range of temperatures to reach.</param>
    QVMission? ProposeMeltingBefore(QVMission? next, Band temperatureRange)
    {
        if (next?.missionType != ChangeWater) return next;

        var neededSea = next.successThreshold;
        var hasEnoughIceOrVapor = world.seaLevel() < neededSea && world.baseSeaLevel >= neededSea;
        var melting = hasEnoughIceOrVapor ? ProposeReaching(Temperature, temperatureRange) : null;
        return melting ?? next;
    }

    /// <summary>
    /// Returns the next mission or, if the sea would flood a city at its temperature, a mission to reduce the ice or vapor first.
    /// </summary>
    QVMission? ProposeDrainingBefore(QVMission? next)
    {
        if (next == null || FindFloodedCity(next) is not { } city) return next;
        return ProposeDraining(StoredWater * city.heightAboveNadir() / GetHighestSeaLevel(next));
    }

    /// <summary>
    /// Returns the lowest city that would be flooded because the new temperature of a mission turns ice or vapor into sea, or
    /// null if there is none. Cities below the ideal sea level don't count, because they can't be saved anyway.
    /// </summary>
    QVCity? FindFloodedCity(QVMission mission)
    {
        if (mission.missionType != ChangeTemperature || world.airPressure < QVGame.MinPressureForSea) return null;

        var highestSea = GetHighestSeaLevel(mission);
        var lowestHeightToSave = Math.Max(world.seaLevel(), world.GetParadiseRange(QVFacilityZone.Water).Max);
        return world.cities.Where(city => city.heightAboveNadir() >= lowestHeightToSave && city.heightAboveNadir() < highestSea)
            .MinBy(static city => city.heightAboveNadir());
    }

    /// <summary>Returns how high the sea can rise while the player brings the temperature to the goal of a mission.</summary>
    double GetHighestSeaLevel(QVMission mission) =>
        world.baseSeaLevel * world.GetHighestLiquidShare(mission.successThreshold);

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

        var maxStoredWater = world.elevationRange * 0.5;
        return StoredWater > maxStoredWater ? ProposeDraining(maxStoredWater) : null;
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
    QVMission ProposeDraining(double maxStoredWater) => world.heat() > PeakSeaHeat
        ? Propose("Reduce Vapor Levels", ReduceVapor, StoredWater, maxStoredWater, "Stored Water")
        : Propose("Reduce Ice Levels", ReduceIce, StoredWater, maxStoredWater, "Stored Water");
}
