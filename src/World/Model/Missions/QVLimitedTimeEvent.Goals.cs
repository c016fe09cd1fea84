using static Verdanova.World.QVMissionType;

namespace Verdanova.World;

// Reads the milestones and goals of an event from its configuration.
public sealed partial class QVLimitedTimeEvent
{
    /// <summary>
    /// Reads a milestone. It consists of a title, a description, a text for its completion, goals, and rewards, separated by
    /// slashes.
    /// </summary>
    static QVLimitedTimeEventMilestone ParseMilestone(string text, QVGame world)
    {
        if (text.Split('/', TrimmedEntries) is not [var title, var description, var completedDescription, var goals, var rewards])
            throw new FormatException($"A milestone has five parts, not '{text}'.");

        return new()
        {
            id = Ids.New(),
            title = title,
            description = description,
            completedDescription = completedDescription,
            allRewards = ParseRewards(rewards),
            subGoals = [.. SplitList(goals).Select(goal => ParseGoal(goal, world))],
        };
    }

    /// <summary>
    /// Splits a list of goals or rewards at its commas. Ignores all spaces, even within an entry, and line breaks around it.
    /// </summary>
    static string[] SplitList(string text) => text.Replace(" ", "").Split(',', TrimmedEntries);

    /// <summary>
    /// Reads a goal, such as "ConstructFacility_3_31". It consists of a mission type, the value to reach and, for facilities and
    /// mines, an optional type of what to build. For satellites, the type replaces the value.
    /// </summary>
    static QVMission ParseGoal(string text, QVGame world)
    {
        var parts = text.Split('_');
        var type = ParseEnum<QVMissionType>(parts[0]);
        var hasTypeToBuild = parts.Length == 3 && type is ConstructFacility or ConstructMine;
        if (parts.Length != 2 && !hasTypeToBuild) throw new FormatException($"'{text}' has too few or too many parts.");
        if (type == ConstructSatellite) return ParseSatelliteGoal(parts[1], world);

        var amount = ParseNumber(parts[1]);
        var isReachable = GetReachableRange(type, world) is { } range && range.Contains(amount);
        if (!isReachable) throw new FormatException($"Nobody can reach '{text}'.");

        var goal = new QVMission("", type, 0, amount, world);
        if (hasTypeToBuild && type == ConstructFacility)
            goal.facilityType = ParseEnum<QVFacilityType>(parts[2]);
        if (hasTypeToBuild && type == ConstructMine)
            goal.mineType = ParseEnum<QVMineResource>(parts[2]);
        return goal;
    }

    static QVMission ParseSatelliteGoal(string satelliteName, QVGame world)
    {
        var satellite = ParseEnum<QVSatelliteType>(satelliteName);
        if (!QVOrbit.CanBuild(satellite, world)) throw new FormatException($"Nobody can build '{satelliteName}' there.");
        return new("", ConstructSatellite, 0, 1, world) { satelliteType = satellite };
    }

    /// <summary>
    /// Returns the values that a goal can have, in the units of the configuration, or null if events don't support this
    /// type of goal.
    /// </summary>
    static Band? GetReachableRange(QVMissionType type, QVGame world) => type switch
    {
        ConstructCity or ConstructFacility or ConstructOutpost or ConstructMine => new(1, double.MaxValue),
        ChangeResearchCount => new(1, QVGame.TechnologyCount),
        ChangeOxygen => new(0, 1_000_000),
        ChangeBiomass => new(0, QVConstants.QVGameMaximumBiomass(world.planetSize)),
        ChangeIndependence => new(0, 1),
        >= StabilizeTemperature and <= IncreaseRevenue => new(double.MinValue, double.MaxValue),
        (>= ChangeTemperature and <= ChangeCredits) or ReduceIce or ReduceVapor or ChangeTotalWater => new(0, double.MaxValue),
        _ => null,
    };
}
