using static Verdanova.World.QVMissionType;

namespace Verdanova.World;

// Reads the milestones and goals of an event from its configuration.
public sealed partial class QVLimitedTimeEvent
{
    /// <summary>
    /// Reads a milestone. It consists of a title, a description, a text for its completion, goals, and rewards, separated by
    /// slashes.
    /// </summary>
    static QVLimitedTimeEventMilestone Milestone(string text, QVGame world) =>
        text.Split('/', Clean) is [var title, var description, var completed, var goals, var rewards]
            ? new()
            {
                id = GraphicExtensions.RandomStringOfLength(32),
                title = title,
                description = description,
                completedDescription = completed,
                allRewards = Rewards(rewards),
                subGoals = [.. goals.Replace(" ", "").Split(',', Clean).Select(goal => Goal(goal, world))],
            }
            : throw new FormatException($"A milestone has five parts, not '{text}'.");

    /// <summary>
    /// Reads a goal, such as "ConstructFacility_3_31". It consists of a mission type, the value to reach and, for facilities and
    /// mines, an optional type of what to build. For satellites, the type replaces the value.
    /// </summary>
    static QVMission Goal(string text, QVGame world)
    {
        var parts = text.Split('_');
        var type = Member<QVMissionType>(parts[0]);
        if (parts.Length != 2 && (parts.Length != 3 || type is not (ConstructFacility or ConstructMine)))
            throw new FormatException($"'{text}' has too few parts or too many.");
        if (type == ConstructSatellite)
            return Member<QVSatelliteType>(parts[1]) is var satellite && QVOrbit.CanBuild(satellite, world)
                ? new("", type, 0, 1) { satelliteType = satellite }
                : throw new FormatException($"Nobody can build '{parts[1]}' there.");
        var (amount, (least, most)) = (Number(parts[1]), Reach(type, world));
        if (amount < least || amount > most) throw new FormatException($"Nobody can reach '{text}'.");
        var goal = new QVMission("", type, 0, amount);
        if (parts.Length == 3 && type == ConstructFacility) goal.facilityType = Member<QVFacilityType>(parts[2]);
        if (parts.Length == 3 && type == ConstructMine) goal.mineType = Member<QVMineResource>(parts[2]);
        return goal;
    }

    /// <summary>Returns the lowest and the highest value that a goal can have, in the units of the configuration.</summary>
    static (double Least, double Most) Reach(QVMissionType type, QVGame world) => type switch
    {
        ConstructCity or ConstructFacility or ConstructOutpost or ConstructMine => (1, double.MaxValue),
        ChangeResearchCount => (1, QVGame.TechnologyCount),
        ChangeOxygen => (0, 1_000_000),
        ChangeBiomass => (0, QVConstants.QVGameMaximumBiomass(world.planetSize)),
        ChangeIndependence => (0, 1),
        >= StabilizeTemperature and <= IncreaseRevenue => (double.MinValue, double.MaxValue),
        (>= ChangeTemperature and <= ChangeCredits) or ReduceIce or ReduceVapor or ChangeTotalWater => (0, double.MaxValue),
        _ => (double.PositiveInfinity, 0), // events don't support other types
    };
}
