using static Verdanova.Game.QVConstants;
using static Verdanova.Game.QVMissionType;

namespace Verdanova.Game;

// What the player should do first: keep people alive, and the world fit for them.
public sealed partial class QVGame
{
    /// <summary>In minutes, until new plants feed people: somebody has to learn how, build, and build more.</summary>
    const int TimeToGrow = 4 * 60;

    /// <summary>
    /// What will end lives within a day, the soonest first, but cities after food that has to grow; then what has ended them; then
    /// what animals won't be able to live with.
    /// </summary>
    QVMission? SaveLives(SteeredZone[] zones)
    {
        var dangers = Dangers();
        var hunger = NeedsPlants ? dangers.FirstOrDefault(static danger => danger is { Who: Endangered.People, Zone: QVFacilityZone.Biomass }).Minutes : 0;
        return dangers.OrderBy(Turn).Select(danger => Avert(danger, zones)).FirstOrDefault(static mission => mission != null)
            ?? DrainFirst(BringBackLife(zones)) ?? KeepFit(zones);

        int Turn(Danger danger) => danger.Who == Endangered.Cities && hunger < danger.Minutes + TimeToGrow ? Math.Max(danger.Minutes, hunger + 1) : danger.Minutes;
    }

    QVMission? Avert(Danger danger, SteeredZone[] zones)
    {
        var zone = Array.Find(zones, zone => zone.Zone == danger.Zone);
        return danger switch
        {
            { Who: Endangered.Cities, Zone: QVFacilityZone.Heat } => Hold(zone, zone.Fauna),
            { Who: Endangered.Cities } => SeaIfAllStay() > zone.Paradise.Max ? EndThaw(zones) ?? Hold(zone, zone.Paradise) : null, // what stands below the best sea can't stay
            { Who: Endangered.Mines or Endangered.Plants or Endangered.Species } => null,
            { Zone: QVFacilityZone.Biomass } => isUsingBiospheres ? SavePlants(danger.Minutes) : Feed(),
            _ when WantsItAsItWas => Stabilize(Array.Find(ZonesOfLife(), zone => zone.Zone == danger.Zone)),
            _ => TurnBack(zone, danger.IsRising),
        };

        // It may stop rising where it drowns the city that fills it.
        double SeaIfAllStay() => new Outlook(this, [], losesCities: false).HighestSea();
    }

    /// <summary>Where only warmth makes the sea rise, and it is warm enough, little cooling does what no pump can.</summary>
    QVMission? EndThaw(SteeredZone[] zones) => GrowthAhead(Effect.Water) <= 0 && heat() < SeaHeat
        && Array.Find(zones, static zone => zone.Type == ChangeTemperature) is { Growth: > 0 } warmth && warmth.Value >= warmth.Paradise.Min
            ? Stabilize(warmth) : null;

    /// <summary>Where plants have grown, or people have lived outside, they should be able to again.</summary>
    QVMission? BringBackLife(SteeredZone[] zones) => WantsItAsItWas || canSupportFauna() ? null
        : hasAchievedFauna ? MakeFitForPlants(zones) ?? MakeFitForAnimals(zones)
        : hasAchievedFlora ? MakeFitForPlants(zones) : null;

    /// <summary>Also where nobody lives outside yet.</summary>
    QVMission? KeepFit(SteeredZone[] zones)
    {
        var leaving = Array.Find(zones, static zone => zone.IsLeaving);
        if (!canSupportFauna()) return leaving.IsLeaving && !WantsItAsItWas ? Stabilize(leaving) : null; // it has just been reached
        return leaving.IsLeaving ? TurnBack(leaving, leaving.Tomorrow > leaving.Value)
            : NeedsPlainBiomass && orbit.FarmsAhead == null && IsHunger(Ahead().Food(HasRoomForPlants ? Day : 2 * Day)) ? Feed() // farms in orbit take a day
            : null;
    }

    /// <summary>Where all is green already, only farms in orbit feed more people.</summary>
    QVMission? Feed() => GrowAll("Hunger") ?? BuildSkyFarm("Hunger");

    /// <summary>That people live on, where they are designed. Farms in orbit take a day: until then, what they wither of has to stop.</summary>
    /// <param name="minutes">Until there are too few.</param>
    QVMission? SavePlants(int minutes)
    {
        const double Little = 0.05;
        var farm = BuildSkyFarm("Withering");
        if (farm != null && orbit.SecondsToBuild(QVSatelliteType.SkyFarm) <= minutes * 60) return farm;
        return ZonesOfLife().Select(zone => (Zone: zone, Harm: Score(zone, zone.Value) - Score(zone, ValueIn(minutes, zone.Zone))))
            .Where(static change => change.Harm > Little).OrderByDescending(static change => change.Harm)
            .Select(static change => Stabilize(change.Zone)).FirstOrDefault(static mission => mission != null) ?? farm;

        double Score(SteeredZone zone, double value) => biosphere.ToleranceOnLand(zone.Zone, value);
    }

    QVMission? BuildSkyFarm(string why)
    {
        if (!QVOrbit.CanBuild(QVSatelliteType.SkyFarm, this) || orbit.hasBuiltSkyFarm) return null;
        var farm = Propose("", ConstructSatellite, 0, 1, why);
        farm.satelliteType = QVSatelliteType.SkyFarm;
        farm.GetMissionTitle();
        return farm;
    }

    /// <summary>To where it is best, if it is on its way from there. What comes through there has to stop.</summary>
    static QVMission? TurnBack(SteeredZone zone, bool isRising) =>
        (isRising ? zone.Value > zone.Paradise.Max : zone.Value < zone.Paradise.Min) ? Steer(zone, zone.Paradise) : Stabilize(zone);

    /// <summary>Where people live outside, no meteor should be enough to end it.</summary>
    QVMission? LeaveEdge(SteeredZone[] zones) => Homeless < 1 || WantsItAsItWas || !canSupportFauna() ? null
        : zones.Where(static zone => zone.IsAtEdge).Select(static zone => Steer(zone, zone.Paradise)).FirstOrDefault();

    /// <summary>Back down, or no higher than it is.</summary>
    static QVMission? Hold(SteeredZone zone, Band below) => Steer(zone, below with { Min = 0 }) ?? Stabilize(zone);
}
