using static Verdanova.World.QVConstants;
using static Verdanova.World.QVMissionType;

namespace Verdanova.World;

// Suggests missions that feed people and animals: to grow plants, or to build farms in orbit.
sealed partial class MissionPlanner
{
    /// <summary>The share of the maximum biomass at which the world counts as full of plants.</summary>
    const float FullBiomass = 0.95f;

    bool HasRoomForPlants => world.biomassRatio() <= FullBiomass;

    /// <summary>Returns a mission to grow more biomass or, if there is no room for it, to build farms in orbit.</summary>
    QVMission? ProposeFood() => ProposeMaxBiomass("Hunger") ?? ProposeSkyFarm("Hunger");

    /// <summary>
    /// Returns whether people will soon have eaten too much of the biomass. Always false if farms in orbit or designed species
    /// feed them, or if the faction wants the world as it was at the start.
    /// </summary>
    bool WillFoodRunOut()
    {
        var isSkyFarmComing = world.orbit.MinutesUntilSkyFarm != null;
        if (!world.NeedsPlants || PrefersNativeClimate || isSkyFarmComing) return false;

        // If there is no room for more plants, look further ahead, because farms in orbit take more than a day to build. The
        // plants may have grown back by then, because the people who ate them have died, so every moment until then counts.
        var minutesAhead = HasRoomForPlants ? QVGame.MinutesPerDay : 2 * QVGame.MinutesPerDay;
        var forecast = world.GetForecast();
        return forecast.FindFirstMinute(minute => world.IsTooLittleFood(forecast.GetFood(minute)), minutesAhead) != null;
    }

    /// <summary>
    /// Returns a mission to feed people who live on designed plants that are dying. If there is no time to build farms in orbit,
    /// the value that harms the plants most has to be stabilized first. If the climate does no harm, the player has to design
    /// more species.
    /// </summary>
    /// <param name="minutesLeft">How many minutes are left until there are too few plants.</param>
    QVMission? ProposeSavingPlants(int minutesLeft)
    {
        const double MinHarm = 0.05;
        var skyFarm = ProposeSkyFarm("Withering");
        var isInTime = skyFarm != null && world.orbit.SecondsToBuild(QVSatelliteType.SkyFarm) <= minutesLeft * 60;
        if (isInTime) return skyFarm;

        var stabilizing = ClimateGoal.GetHabitable(world)
            .Select(goal => (Goal: goal, Harm: GetHarm(goal)))
            .Where(static threat => threat.Harm > MinHarm)
            .OrderByDescending(static threat => threat.Harm)
            .Select(threat => ProposeStabilizingCause(threat.Goal))
            .FirstOrDefault(static mission => mission != null);
        return stabilizing ?? skyFarm ?? ProposeMaxBiomass("Hunger");

        // Returns how much worse the plants will tolerate a value when the time is up.
        double GetHarm(ClimateGoal goal)
        {
            var toleranceNow = world.biosphere.ToleranceOnLand(goal.Zone, goal.Value);
            var toleranceThen = world.biosphere.ToleranceOnLand(goal.Zone, world.ForecastValue(minutesLeft, goal.Zone));
            return toleranceNow - toleranceThen;
        }
    }

    /// <param name="descriptionName">The name of the description, which says what the farms are for.</param>
    QVMission? ProposeSkyFarm(string descriptionName)
    {
        var canBuild = world.HasSpaceport && QVOrbit.CanBuild(QVSatelliteType.SkyFarm, world);
        if (!canBuild || world.orbit.hasBuiltSkyFarm) return null;
        return ProposeSatellite(QVSatelliteType.SkyFarm, descriptionName);
    }

    /// <summary>Returns a mission to grow the biomass that animals need, or null if they have enough food.</summary>
    QVMission? ProposeBiomassForFauna()
    {
        if (world.orbit.hasBuiltSkyFarm || PrefersNativeClimate) return null;

        var hasTooFewPlants = world.biomassRatio() < QVMinBiomassPercentForFauna;
        return hasTooFewPlants ? ProposeBiomass(QVToleranceFaunaBiomassMinimum(world.planetSize), "Increase Biomass") : null;
    }

    /// <summary>
    /// Returns a mission to grow the biomass that the Gaians need to win. If farms in orbit already feed everybody, or the
    /// biomass has only drifted below its goal, independence comes first.
    /// </summary>
    QVMission? ProposeBiomassForVictory()
    {
        if (world.factionID != QVFaction.Gaians) return null;

        var mission = ProposeMaxBiomass("Paradise");
        var canWait = mission != null && (world.orbit.hasBuiltSkyFarm || HasOnlyDrifted(mission));
        return world.independence < 1 && canWait ? null : mission;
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
}
