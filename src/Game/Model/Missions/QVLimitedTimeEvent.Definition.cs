using System.Globalization;

namespace Verdanova.Game;

// The event of these days, as the configuration describes it. All of that is read before anything happens: one that can't be
// read isn't offered.
public sealed partial class QVLimitedTimeEvent
{
    const StringSplitOptions Clean = StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries;

    public static string EventID() => Text("event_id");
    public static string PlanetName() => Text("planet_name");

    // In UTC.
    public static DateTime StartDate() => Date("start_date");
    public static DateTime EndDate() => Date("end_date");

    /// <summary>The one of these days if none is named.</summary>
    public static bool HasStartedEvent(string? eventID) => IsListed(eventID, QVConstants.StartedLimitedTimeEvents);

    /// <inheritdoc cref="HasStartedEvent"/>
    public static bool HasCompletedEvent(string? eventID) => IsListed(eventID, QVConstants.CompletedLimitedTimeEvents);

    /// <inheritdoc cref="HasStartedEvent"/>
    public static bool HasExpiredEvent(string? eventID) => IsListed(eventID, QVConstants.ExpiredLimitedTimeEvents);

    /// <summary>Its days have come, and it can be played.</summary>
    public static bool IsOffered(bool logFailureReasons)
    {
        try
        {
            return Value("limited_time_events_enabled", true) && NewWorld().limitedTimeEvent!.IsActive(logFailureReasons);
        }
        catch (FormatException error)
        {
            if (logFailureReasons) Log.Error(error, "The limited-time event can't be read");
            return false;
        }
    }

    /// <summary>A world as the event begins with it, not in play yet.</summary>
    /// <exception cref="FormatException">Some of the configuration can't be read.</exception>
    public static QVGame NewWorld()
    {
        if (StartingWorlds.Find(PlanetName()) == null) throw new FormatException($"There is no world '{PlanetName()}'.");
        var world = new QVGame(PlanetName()) { isLTE = true };
        world.difficulty = Choice("game_difficulty", world.difficulty);
        world.isUsingBiospheres = Value("is_biosphere", false);
        world.baseHeat = Amount("start_temperature", world.baseHeat);
        world.airPressure = Amount("start_pressure", world.airPressure);
        world.oxygenContent = Amount("start_oxygen", world.oxygenContent);
        world.baseSeaLevel = Amount("start_sea_level", world.baseSeaLevel);
        world.biomass = Amount("start_biomass", world.biomass);
        world.planetSize = Choice("planet_size", QVPlanetSize.Normal);
        world.setFaction(Choice("faction", QVFaction.Gaians));
        _ = NativeValues();
        world.limitedTimeEvent = new()
        {
            parentGameId = world.gameID,
            leanplumEventId = EventID(),
            startDate = new(StartDate()),
            endDate = new(EndDate()),
            hostID = Value("governor_host_id", 0),
            factionID = (int)world.factionID,
            title = Text("title"),
            totalRewards = Rewards(Text("total_reward")),
            description = Text("in_game_description"),
            completedDescription = Text("total_victory_description"),
            milestones = [.. Text("milestones").Split('+', Clean).Select(Milestone)],
            randomEvents = [.. Text("random_events").Split('+', Clean).Select(static text => new QVLimitedTimeEventRandomEvent(text))],
        };
        return world;
    }

    /// <summary>Its world is in play and furnished: from here on the goals are measured.</summary>
    public void Init()
    {
        var world = QVGame.Current;
        if (world.factionID == QVFaction.Sons && NativeValues() is [var heat, var pressure, var oxygen, var water, var life, ..])
            (world.baseHeatNative, world.airPressureNative, world.oxygenContentNative, world.baseSeaLevelNative, world.biomassNative)
                = (heat, pressure, oxygen, water, life);
        foreach (var goal in milestones.SelectMany(milestone => milestone.subGoals)) goal.BeginHere();
        QVArchiver.SaveListEntry(leanplumEventId, QVConstants.StartedLimitedTimeEvents);
        Tell("LTE: Event Started", "lte.event_started");
    }

    /// <summary>A title, a text, one for when it is reached, goals and rewards, with slashes between them.</summary>
    static QVLimitedTimeEventMilestone Milestone(string text) =>
        text.Split('/', StringSplitOptions.RemoveEmptyEntries) is [var title, var description, var completed, var goals, var rewards, ..]
            ? new()
            {
                id = GraphicExtensions.RandomStringOfLength(32),
                title = title.Trim(),
                description = description.Trim(),
                completedDescription = completed.Trim(),
                allRewards = Rewards(rewards),
                subGoals = [.. goals.Replace(" ", "").Split(',', Clean).Select(Goal)],
            }
            : throw new FormatException($"A milestone has five parts, not '{text}'.");

    /// <summary>What is measured, how much of it and, where things are counted, of which kind: "ConstructFacility_3_31".</summary>
    static QVMission Goal(string text)
    {
        var parts = text.Split('_');
        if (parts.Length is not (2 or 3)) throw new FormatException($"A goal has two or three parts, not '{text}'.");
        var type = Member<QVMissionType>(parts[0]);
        if (type == QVMissionType.ConstructSatellite)
            return new("", type, 0, 1) { satelliteType = Member<QVSatelliteType>(parts[1]) };
        var goal = new QVMission("", type, 0, Number(parts[1]));
        if (parts.Length == 3 && type == QVMissionType.ConstructFacility) goal.facilityType = Member<QVFacilityType>(parts[2]);
        if (parts.Length == 3 && type == QVMissionType.ConstructMine) goal.mineType = Member<QVMineResource>(parts[2]);
        return goal;
    }

    /// <summary>Only what can be delivered.</summary>
    static string Rewards(string text)
    {
        var rewards = text.Replace(" ", "").Split(',', Clean);
        if (Array.Find(rewards, static reward => Goods.NameOf(reward) == "") is { } unknown)
            throw new FormatException($"'{unknown}' is no reward.");
        return string.Join(',', rewards);
    }

    /// <summary>What the faction that wants a world as it was takes that for; nothing where it is what the event begins with.</summary>
    static double[] NativeValues()
    {
        var values = Array.ConvertAll(Text("rodedovoder_stats").Split(',', Clean), Number);
        return Array.Exists(values, static value => value != 0) ? values : [];
    }

    static bool IsListed(string? eventID, string list) =>
        QVArchiver.LoadList(list)?.Contains(string.IsNullOrEmpty(eventID) ? EventID() : eventID) == true;

    static string Text(string key) => NXUtils.GetValue(VNRemoteResources.Instance.LimitedTimeEvents, key, "");

    static DateTime Date(string key) =>
        DateTimeOffset.ParseExact(Text(key), "yyyy_MM_dd_hh_mm_ssz", CultureInfo.InvariantCulture).UtcDateTime;

    static T Value<T>(string key, T otherwise) where T : struct, IParsable<T> => Text(key) is { Length: > 0 } text
        ? T.TryParse(text, CultureInfo.InvariantCulture, out var value) ? value : throw new FormatException($"'{key}' can't be '{text}'.")
        : otherwise;

    static T Choice<T>(string key, T otherwise) where T : struct, Enum => Text(key) is { Length: > 0 } text ? Member<T>(text) : otherwise;

    static double Amount(string key, double otherwise) => Text(key) is { Length: > 0 } text
        ? Number(text) is >= 0 and var amount ? amount : throw new FormatException($"'{key}' can't be negative.")
        : otherwise;

    static double Number(string text) =>
        double.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var number) && double.IsFinite(number)
            ? number : throw new FormatException($"'{text}' is no number.");

    /// <summary>By its exact name or its number. "Count" is none, but for resources: there it stands for all of them.</summary>
    static T Member<T>(string text) where T : struct, Enum =>
        Enum.TryParse<T>(text, out var member) && Enum.IsDefined(member) && (member is QVMineResource || $"{member}" != "Count")
            ? member : throw new FormatException($"'{text}' is no {typeof(T).Name}.");

    void Tell(string title, string trackedName)
    {
        Tracking.Log(title, new() { ["EventID"] = leanplumEventId });
        QVGame.Current.Track(trackedName, new() { ["event_id"] = leanplumEventId });
    }
}
