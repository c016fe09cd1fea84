using static Verdanova.World.QVConstants;
using static Verdanova.World.QVMissionType;

namespace Verdanova.World;

// What the player should do first: keep people alive, and the world fit for them.
public sealed partial class QVGame
{
    /// <summary>In minutes, until new plants feed people: somebody has to learn how, build, and build more.</summary>
    const int TimeToGrow = 4 * 60;

    /// <summary>
    /// What will end lives within a day, the soonest first, but cities after food that has to grow; then what has ended them; then
    /// what animals won't be able to live with.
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
            { Target: DangerTarget.Cities } => SeaIfAllStay() > zone.Paradise.Max ? ProposeEndingThaw(zones) ?? ProposeHolding(zone, zone.Paradise) : null, // what stands below the best sea can't stay
            { Target: DangerTarget.Mines or DangerTarget.Plants or DangerTarget.Species } => null,
            { Zone: QVFacilityZone.Biomass } => isUsingBiospheres ? ProposeSavingPlants(danger.MinutesLeft) : ProposeFood(),
            _ when PrefersNativeClimate => ProposeStabilizing(Array.Find(ZonesOfLife(), zone => zone.Zone == danger.Zone)),
            _ => ProposeReversing(zone, danger.IsRising),
        };

        // It may stop rising where it drowns the city that fills it.
        double SeaIfAllStay() => new WorldForecast(this, [], losesCities: false).GetHighestSeaLevel();
    }

    /// <summary>Where only warmth makes the sea rise, and it is warm enough, little cooling does what no pump can.</summary>
    QVMission? ProposeEndingThaw(SteeredZone[] zones) => ForecastGrowth(Effect.Water) <= 0 && heat() < PeakSeaHeat
        && Array.Find(zones, static zone => zone.Type == ChangeTemperature) is { Growth: > 0 } warmth && warmth.Value >= warmth.Paradise.Min
            ? ProposeStabilizing(warmth) : null;

    /// <summary>Where plants have grown, or people have lived outside, they should be able to again.</summary>
    QVMission? ProposeRecovery(SteeredZone[] zones) => PrefersNativeClimate || canSupportFauna() ? null
        : hasAchievedFauna ? ProposeForPlants(zones) ?? ProposeForAnimals(zones)
        : hasAchievedFlora ? ProposeForPlants(zones) : null;

    /// <summary>Also where nobody lives outside yet.</summary>
    QVMission? ProposeKeepingHabitable(SteeredZone[] zones)
    {
        var leaving = Array.Find(zones, static zone => zone.IsLeaving);
        if (!canSupportFauna()) return leaving.IsLeaving && !PrefersNativeClimate ? ProposeStabilizing(leaving) : null; // it has just been reached
        return leaving.IsLeaving ? ProposeReversing(leaving, leaving.Tomorrow > leaving.Value)
            : NeedsPlainBiomass && orbit.MinutesUntilSkyFarm == null && IsTooLittleFood(GetForecast().GetFood(HasRoomForPlants ? MinutesPerDay : 2 * MinutesPerDay)) ? ProposeFood() // farms in orbit take a day
            : null;
    }

    /// <summary>Where all is green already, only farms in orbit feed more people.</summary>
    QVMission? ProposeFood() => ProposeMaxBiomass("Hunger") ?? ProposeSkyFarm("Hunger");

    /// <summary>That people live on, where they are designed. Farms in orbit take a day: until then, what they wither of has to stop.</summary>
    /// <param name="minutes">Until there are too few.</param>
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

    /// <summary>To where it is best, if it is on its way from there. What comes through there has to stop.</summary>
    static QVMission? ProposeReversing(SteeredZone zone, bool isRising) =>
        (isRising ? zone.Value > zone.Paradise.Max : zone.Value < zone.Paradise.Min) ? ProposeReaching(zone, zone.Paradise) : ProposeStabilizing(zone);

    /// <summary>Where people live outside, no meteor should be enough to end it.</summary>
    QVMission? ProposeSafetyMargin(SteeredZone[] zones) => HomelessCount < 1 || PrefersNativeClimate || !canSupportFauna() ? null
        : zones.Where(static zone => zone.IsAtEdge).Select(static zone => ProposeReaching(zone, zone.Paradise)).FirstOrDefault();

    /// <summary>Back down, or no higher than it is.</summary>
    static QVMission? ProposeHolding(SteeredZone zone, Band below) => ProposeReaching(zone, below with { Min = 0 }) ?? ProposeStabilizing(zone);
}
