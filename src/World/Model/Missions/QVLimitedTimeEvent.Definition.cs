namespace Verdanova.World;

// Creates the current event from its configuration. The whole configuration is checked first, and an event with an error in it
// isn't offered.
public sealed partial class QVLimitedTimeEvent
{
    const StringSplitOptions Clean = StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries;

    public static string EventID() => Text("event_id");
    public static string PlanetName() => Text("planet_name");

    // In UTC.
    public static DateTime StartDate() => Date("start_date");
    public static DateTime EndDate() => Date("end_date");

    /// <param name="eventID">The ID of an event, or <c>null</c> for the one in the configuration.</param>
    public static bool HasStartedEvent(string? eventID) => IsListed(eventID, QVConstants.StartedLimitedTimeEvents);

    /// <inheritdoc cref="HasStartedEvent"/>
    public static bool HasCompletedEvent(string? eventID) => IsListed(eventID, QVConstants.CompletedLimitedTimeEvents);

    /// <inheritdoc cref="HasStartedEvent"/>
    public static bool HasExpiredEvent(string? eventID) => IsListed(eventID, QVConstants.ExpiredLimitedTimeEvents);

    // What is allowed on the world of an event in progress. True if the value can't be read, because the configuration may
    // already describe the next event.
    public static bool IsFastForwardAllowed => IsAllowed("is_fast_forward_allowed");
    public static bool AreSatellitesAllowed => IsAllowed("are_satellites_allowed");

    /// <summary>Returns whether the event in the configuration is enabled, is on now, and has no errors.</summary>
    public static bool IsOffered(bool logFailureReasons)
    {
        try
        {
            return Value("limited_time_events_enabled", true) && NewWorld().limitedTimeEvent!.IsActive(logFailureReasons);
        }
        catch (FormatException error)
        {
            if (logFailureReasons) Log.Error($"The limited-time event isn't offered. {error.Message}");
            return false;
        }
    }

    /// <summary>Creates the world on which the event starts, without making it the current one.</summary>
    /// <exception cref="FormatException">The configuration has an error. The message quotes the faulty text.</exception>
    public static QVGame NewWorld()
    {
        CheckKeys();
        CheckTranslations();
        if (EndDate() < StartDate()) throw new FormatException($"The event ends, '{Text("end_date")}', before it begins.");
        _ = (Value("is_fast_forward_allowed", true), Value("are_satellites_allowed", true));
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
            hostID = HostID(),
            factionID = (int)world.factionID,
            title = Text("title"),
            totalRewards = Rewards(Text("total_reward")),
            description = Text("in_game_description"),
            completedDescription = Text("total_victory_description"),
            milestones = [.. Text("milestones").Split('+', Clean).Select(text => Milestone(text, world))],
            randomEvents = [.. Text("random_events").Split('+', Clean).Select(QVLimitedTimeEventRandomEvent.Read)],
        };
        return world;
    }

    /// <summary>
    /// Starts the event. Its world must be the current one and completely set up, because goals are measured from its values.
    /// </summary>
    public void Init()
    {
        var world = QVGame.Current;
        if (world.factionID == QVFaction.Sons && NativeValues() is [var heat, var pressure, var oxygen, var water, var life])
            (world.baseHeatNative, world.airPressureNative, world.oxygenContentNative, world.baseSeaLevelNative, world.biomassNative)
                = (heat, pressure, oxygen, water, life);
        if (world.isUsingBiospheres) QVBiosphere.setupBiosphereOnWorld(world);
        foreach (var goal in milestones.SelectMany(milestone => milestone.subGoals)) goal.StartFromCurrentValue();
        QVArchiver.SaveListEntry(leanplumEventId, QVConstants.StartedLimitedTimeEvents);
        TrackEvent("LTE: Event Started", "lte.event_started");
    }

    /// <summary>Returns the type of the governor who hosts the event, or -1 if the character of the faction does.</summary>
    static int HostID() => Text("governor_host_id") switch
    {
        "" => 0,
        "-1" => -1,
        var host => Member<QVGovernorType>(host) is not QVGovernorType.Unknown and var governor ? (int)governor
            : throw new FormatException($"'{host}' is no governor."),
    };

    /// <summary>Returns a list of rewards without spaces. Throws if one of them can't be delivered.</summary>
    static string Rewards(string text)
    {
        var rewards = text.Replace(" ", "").Split(',', Clean);
        if (Array.Find(rewards, static reward => Goods.NameOf(reward) == "") is { } unknown)
            throw new FormatException($"'{unknown}' is no reward.");
        return string.Join(',', rewards);
    }

    /// <summary>
    /// Returns the five values that the Sons of Hephaestus consider natural for this world. Empty if those are the values at the
    /// start of the event.
    /// </summary>
    static double[] NativeValues()
    {
        var values = Array.ConvertAll(Text("rodedovoder_stats").Split(',', Clean), Number);
        if (!Array.Exists(values, static value => value != 0)) return [];
        return values.Length == 5 ? values : throw new FormatException($"'{Text("rodedovoder_stats")}' are not five values.");
    }

    static bool IsListed(string? eventID, string list) =>
        QVArchiver.LoadList(list)?.Contains(string.IsNullOrEmpty(eventID) ? EventID() : eventID) == true;

    void TrackEvent(string title, string trackedName)
    {
        Tracking.Log(title, new() { ["EventID"] = leanplumEventId });
        QVGame.Current.Track(trackedName, new() { ["event_id"] = leanplumEventId });
    }
}
