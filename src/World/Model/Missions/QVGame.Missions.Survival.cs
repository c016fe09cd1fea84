using static Verdanova.World.QVConstants;
using static Verdanova.World.QVMissionType;

namespace Verdanova.World;

// Suggests the most urgent missions, which keep people alive and the world habitable.
public sealed partial class QVGame
{
    /// <summary>The number of minutes until new plants feed people, including the time for research and construction.</summary>
    const int TimeToGrow = 4 * 60;

    /// <summary>
    /// Returns a mission to avert the first danger in the next 24 hours. If there is none, returns a mission to make the world
    /// habitable again or, if it still is, to keep it that way. If people will starve up to four hours after a city is lost, the
    /// mission against hunger comes first, because new plants take that long to grow.
    /// </summary>
    QVMission? ProposeSurvival(SteeredZone[] zones)
    {
        var dangers = GetDangers();
        var hunger = NeedsPlants ? dangers.FirstOrDefault(static danger => danger is { Target: DangerTarget.People, Zone: QVFacilityZone.Biomass }).MinutesLeft : 0;
        return dangers.OrderBy(Turn).Select(danger => ProposeRescue(danger, zones)).FirstOrDefault(static mission => mission != null)
            ?? ProposeDrainingBefore(ProposeRecovery(zones)) ?? ProposeKeepingHabitable(zones);

        int Turn(Danger danger) => danger.Target == DangerTarget.Cities && hunger < danger.MinutesLeft + TimeToGrow ? Math.Max(danger.MinutesLeft, hunger + 1) : danger.MinutesLeft;
    }

    QVMission? ProposeRescue(Danger danger, SteeredZone[] zones)
    {
        var zone = Array.Find(zones, zone => zone.Zone == danger.Zone);
        return danger switch
        {
            { Target: DangerTarget.Cities, Zone: QVFacilityZone.Heat } => ProposeHolding(zone, zone.Fauna),
            // Cities that even the ideal sea floods can't be saved, so there is no mission for them.
            { Target: DangerTarget.Cities } => SeaIfAllStay() > zone.Paradise.Max ? ProposeEndingThaw(zones) ?? ProposeHolding(zone, zone.Paradise) : null,
            { Target: DangerTarget.Mines or DangerTarget.Plants or DangerTarget.Species } => null,
            { Zone: QVFacilityZone.Biomass } => isUsingBiospheres ? ProposeSavingPlants(danger.MinutesLeft) : ProposeFood(),
            _ when PrefersNativeClimate => ProposeStabilizing(Array.Find(ZonesOfLife(), zone => zone.Zone == danger.Zone)),
            _ => ProposeReversing(zone, danger.IsRising),
        };

        // Returns the highest sea level in the next 24 hours if no city is lost. In the normal forecast, the sea may stop rising
        // when it floods the city that adds the water.
        double SeaIfAllStay() => new WorldForecast(this, [], losesCities: false).GetHighestSeaLevel();
    }

    /// <summary>
    /// Returns a mission to stabilize the temperature if the sea only rises because ice melts, and the world is already warm
    /// enough. A little cooling then helps more than removing water.
    /// </summary>
    QVMission? ProposeEndingThaw(SteeredZone[] zones) => ForecastGrowth(Effect.Water) <= 0 && heat() < PeakSeaHeat
        && Array.Find(zones, static zone => zone.Type == ChangeTemperature) is { Growth: > 0 } warmth && warmth.Value >= warmth.Paradise.Min
            ? ProposeStabilizing(warmth) : null;

    /// <summary>Returns a mission to make the world habitable again for plants or people that could live there before.</summary>
    QVMission? ProposeRecovery(SteeredZone[] zones) => PrefersNativeClimate || canSupportFauna() ? null
        : hasAchievedFauna ? ProposeForPlants(zones) ?? ProposeForAnimals(zones)
        : hasAchievedFlora ? ProposeForPlants(zones) : null;

    /// <summary>Returns a mission to keep the world habitable, even if nobody lives outside yet.</summary>
    QVMission? ProposeKeepingHabitable(SteeredZone[] zones)
    {
        var leaving = Array.Find(zones, static zone => zone.IsLeaving);
        // If nobody can live outside yet, the value has only just reached the range for animals, so it only has to be stabilized.
        if (!canSupportFauna()) return leaving.IsLeaving && !PrefersNativeClimate ? ProposeStabilizing(leaving) : null;
        // If there is no room for more plants, look two days ahead, because farms in orbit take a day to build.
        return leaving.IsLeaving ? ProposeReversing(leaving, leaving.Tomorrow > leaving.Value)
            : NeedsPlainBiomass && orbit.MinutesUntilSkyFarm == null && IsTooLittleFood(GetForecast().GetFood(HasRoomForPlants ? MinutesPerDay : 2 * MinutesPerDay)) ? ProposeFood()
            : null;
    }

    /// <summary>Returns a mission to grow more biomass or, if there is no room for it, to build farms in orbit.</summary>
    QVMission? ProposeFood() => ProposeMaxBiomass("Hunger") ?? ProposeSkyFarm("Hunger");

    /// <summary>
    /// Returns a mission to feed people who live on designed plants that are dying. If there is no time to build farms in orbit,
    /// the value that harms the plants most has to be stabilized first.
    /// </summary>
    /// <param name="minutes">How many minutes are left until there are too few plants.</param>
    QVMission? ProposeSavingPlants(int minutes)
    {
        const double Little = 0.05;
        var farm = ProposeSkyFarm("Withering");
        if (farm != null && orbit.SecondsToBuild(QVSatelliteType.SkyFarm) <= minutes * 60) return farm;
        return ZonesOfLife().Select(zone => (Zone: zone, Harm: Score(zone, zone.Value) - Score(zone, ForecastValue(minutes, zone.Zone))))
            .Where(static change => change.Harm > Little).OrderByDescending(static change => change.Harm)
            .Select(static change => ProposeStabilizing(change.Zone)).FirstOrDefault(static mission => mission != null) ?? farm;

        double Score(SteeredZone zone, double value) => biosphere.ToleranceOnLand(zone.Zone, value);
    }

    QVMission? ProposeSkyFarm(string why)
    {
        if (!QVOrbit.CanBuild(QVSatelliteType.SkyFarm, this) || orbit.hasBuiltSkyFarm) return null;
        var farm = Propose("", ConstructSatellite, 0, 1, why);
        farm.satelliteType = QVSatelliteType.SkyFarm;
        farm.GetMissionTitle();
        return farm;
    }

    /// <summary>
    /// Returns a mission to bring a value back to its ideal range if it is moving away from that range. Otherwise, returns a
    /// mission to stabilize it.
    /// </summary>
    static QVMission? ProposeReversing(SteeredZone zone, bool isRising) =>
        (isRising ? zone.Value > zone.Paradise.Max : zone.Value < zone.Paradise.Min) ? ProposeReaching(zone, zone.Paradise) : ProposeStabilizing(zone);

    /// <summary>
    /// Returns a mission to improve a value that people outside barely tolerate, so that a single event, such as a meteor, can't
    /// kill them.
    /// </summary>
    QVMission? ProposeSafetyMargin(SteeredZone[] zones) => HomelessCount < 1 || PrefersNativeClimate || !canSupportFauna() ? null
        : zones.Where(static zone => zone.IsAtEdge).Select(static zone => ProposeReaching(zone, zone.Paradise)).FirstOrDefault();

    /// <summary>
    /// Returns a mission to lower a value to the maximum of a range or, if it is lower already, to stabilize it.
    /// </summary>
    static QVMission? ProposeHolding(SteeredZone zone, Band below) => ProposeReaching(zone, below with { Min = 0 }) ?? ProposeStabilizing(zone);
}
