namespace Verdanova.World;

// Creates the current event from its configuration. The whole configuration is checked first, and an event with an error in it
// isn't offered.
public sealed partial class QVLimitedTimeEvent
{
    /// <summary>The value of <see cref="hostID"/> if the character of the faction hosts the event.</summary>
    const int FactionCharacter = -1;

    const StringSplitOptions TrimmedEntries = StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries;

    public static string EventID() => GetText("event_id");
    public static string PlanetName() => GetText("planet_name");

    // In UTC.
    public static DateTime StartDate() => GetDate("start_date");
    public static DateTime EndDate() => GetDate("end_date");

    /// <param name="eventID">The ID of an event, or null for the one in the configuration.</param>
    public static bool HasStartedEvent(string? eventID) => IsListed(eventID, QVConstants.StartedLimitedTimeEvents);

    /// <inheritdoc cref="HasStartedEvent"/>
    public static bool HasCompletedEvent(string? eventID) => IsListed(eventID, QVConstants.CompletedLimitedTimeEvents);

    /// <inheritdoc cref="HasStartedEvent"/>
    public static bool HasExpiredEvent(string? eventID) => IsListed(eventID, QVConstants.ExpiredLimitedTimeEvents);

    /// <summary>Returns whether the player can skip time on the world of an event.</summary>
    public static bool IsFastForwardAllowed(QVGame world) => IsAllowed("is_fast_forward_allowed", world);

    /// <summary>Returns whether the player can build in orbit on the world of an event.</summary>
    public static bool AreSatellitesAllowed(QVGame world) => IsAllowed("are_satellites_allowed", world);

    /// <summary>Returns whether the event in the configuration is enabled, is on now, and has no errors.</summary>
    public static bool IsOffered(bool logFailureReasons)
    {
        try
        {
            return GetValue("limited_time_events_enabled", true) && NewWorld().limitedTimeEvent!.IsActive(logFailureReasons);
        }
        catch (FormatException error)
        {
            if (logFailureReasons)
                Log.Error($"The limited-time event isn't offered. {error.Message}");
            return false;
        }
    }

    /// <summary>Creates the world on which the event starts, without making it the current one.</summary>
    /// <exception cref="FormatException">The configuration has an error. The message quotes the faulty text.</exception>
    public static QVGame NewWorld()
    {
        CheckKeys();
        CheckTranslations();
        CheckDates();
        CheckPermissions();
        if (StartingWorlds.Find(PlanetName()) == null) throw new FormatException($"There is no world '{PlanetName()}'.");

        var world = new QVGame(PlanetName()) { isLTE = true };
        world.difficulty = GetEnum("game_difficulty", world.difficulty);
        world.isUsingBiospheres = GetValue("is_biosphere", false);

        world.baseHeat = GetAmount("start_temperature", world.baseHeat);
        world.airPressure = GetAmount("start_pressure", world.airPressure);
        world.oxygenContent = GetAmount("start_oxygen", world.oxygenContent);
        world.baseSeaLevel = GetAmount("start_sea_level", world.baseSeaLevel);
        world.biomass = GetAmount("start_biomass", world.biomass);
        CheckLand(world);

        world.planetSize = GetEnum("planet_size", QVPlanetSize.Normal);
        world.setFaction(GetEnum("faction", QVFaction.Gaians));
        GetNativeClimate(); // throws if it has an error, although it is only used when the event starts
        world.limitedTimeEvent = CreateEvent(world);
        return world;
    }

    /// <summary>
    /// Starts the event. Its world must be the current one and completely set up, because goals are measured from its values.
    /// </summary>
    public void Init()
    {
        if (World.factionID == QVFaction.Sons && GetNativeClimate() is { } native)
        {
            World.baseHeatNative = native.Heat;
            World.airPressureNative = native.Pressure;
            World.oxygenContentNative = native.Oxygen;
            World.baseSeaLevelNative = native.SeaLevel;
            World.biomassNative = native.Biomass;
        }

        if (World.isUsingBiospheres)
            QVBiosphere.setupBiosphereOnWorld(World);
        World.EnforceClimateLimits(World.canSupportFlora()); // otherwise, the first step could reach a goal
        foreach (var goal in milestones.SelectMany(static milestone => milestone.subGoals))
            goal.StartFromCurrentValue();

        QVArchiver.SaveListEntry(leanplumEventId, QVConstants.StartedLimitedTimeEvents);
        TrackEvent("LTE: Event Started", "lte.event_started");
    }

    static void CheckDates()
    {
        if (EndDate() < StartDate()) throw new FormatException($"The event ends at '{GetText("end_date")}', before it begins.");
    }

    /// <summary>
    /// Throws if one of the permissions can't be read. While an event is in progress, such a permission counts as granted.
    /// </summary>
    static void CheckPermissions()
    {
        GetValue("is_fast_forward_allowed", true);
        GetValue("are_satellites_allowed", true);
    }

    /// <summary>
    /// Throws if the sea or lava leaves no land for a city, because the world would be lost as soon as the event begins.
    /// </summary>
    static void CheckLand(QVGame world)
    {
        // Every world has land above this share of its elevation range. Only look for land if the sea or lava is higher, because
        // that requires a map of the ground, which takes up to half a second to create.
        const double AlwaysDry = 0.4;
        var floodLevel = Math.Max(world.oceanTotalRatio(), world.lavaRatio());
        if (floodLevel > AlwaysDry && world.IsLandLost())
            throw new FormatException($"Sea or lava leaves no land for a city on '{PlanetName()}'.");
    }

    static QVLimitedTimeEvent CreateEvent(QVGame world) => new()
    {
        parentGameId = world.gameID,
        leanplumEventId = EventID(),
        startDate = new(StartDate()),
        endDate = new(EndDate()),
        hostID = GetHostID(),
        factionID = (int)world.factionID,
        title = GetText("title"),
        totalRewards = ParseRewards(GetText("total_reward")),
        description = GetText("in_game_description"),
        completedDescription = GetText("total_victory_description"),
        milestones = [.. GetText("milestones").Split('+', TrimmedEntries).Select(text => ParseMilestone(text, world))],
        randomEvents = [.. GetText("random_events").Split('+', TrimmedEntries).Select(QVLimitedTimeEventRandomEvent.Read)],
    };

    /// <summary>Returns the type of the governor who hosts the event, or <see cref="FactionCharacter"/>.</summary>
    static int GetHostID()
    {
        var host = GetText("governor_host_id");
        if (host == "") return (int)QVGovernorType.Common1;
        if (host == "-1") return FactionCharacter;

        var governor = ParseEnum<QVGovernorType>(host);
        return governor != QVGovernorType.Unknown ? (int)governor : throw new FormatException($"'{host}' isn't a governor.");
    }

    /// <summary>Returns a list of rewards without spaces. Throws if one of them can't be delivered.</summary>
    static string ParseRewards(string text)
    {
        var rewards = SplitList(text);
        var unknownReward = Array.Find(rewards, static reward => Goods.NameOf(reward) == "");
        if (unknownReward != null) throw new FormatException($"'{unknownReward}' isn't a reward.");
        return string.Join(',', rewards);
    }

    /// <summary>
    /// Returns the climate that the Sons of Hephaestus consider natural for this world, or null if that is the climate at
    /// the start of the event.
    /// </summary>
    static NativeClimate? GetNativeClimate()
    {
        const string Key = "rodedovoder_stats";
        var values = Array.ConvertAll(GetText(Key).Split(',', TrimmedEntries), ParseNumber);
        var isSet = Array.Exists(values, static value => value != 0);
        if (!isSet) return null;
        if (values.Length != 5) throw new FormatException($"'{GetText(Key)}' doesn't consist of five values.");
        return new(values[0], values[1], values[2], values[3], values[4]);
    }

    static bool IsListed(string? eventID, string listKey)
    {
        var wantedID = string.IsNullOrEmpty(eventID) ? EventID() : eventID;
        return QVArchiver.LoadList(listKey)?.Contains(wantedID) == true;
    }

    void TrackEvent(string title, string trackedName)
    {
        Tracking.Log(title, new() { ["EventID"] = leanplumEventId });
        World.Track(trackedName, new() { ["event_id"] = leanplumEventId });
    }

    readonly record struct NativeClimate(double Heat, double Pressure, double Oxygen, double SeaLevel, double Biomass);
}
