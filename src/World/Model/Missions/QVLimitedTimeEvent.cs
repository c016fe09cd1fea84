namespace Verdanova.World;

/// <summary>
/// A limited-time event: a challenge on a world of its own. Each milestone has a reward, and there is a total reward for
/// completing all of them.
/// </summary>
public sealed partial class QVLimitedTimeEvent
{
    public string parentGameId = "";
    public string leanplumEventId = "";

    /// <summary>The type of the governor who hosts the event, or -1 if the character of the faction does.</summary>
    public int hostID;
    public int factionID;

    // The title and the descriptions are in English, and are translated when they are shown.
    public string title = "";
    public BRDateTime startDate = BRDateTime.MinValue;
    public BRDateTime endDate = BRDateTime.MinValue;
    public string totalRewards = "";
    public string description = "";
    public string completedDescription = "";
    public bool isComplete;
    public bool totalRewardCollected;
    public List<QVLimitedTimeEventMilestone> milestones = [];
    public List<QVLimitedTimeEventRandomEvent> randomEvents = [];

    /// <summary>
    /// Returns whether the event is on now and hasn't been canceled. While it isn't active, its world stands still.
    /// </summary>
    public bool IsActive(bool logFailureReasons)
    {
        var now = Epoch.UtcNow(false);
        var reason = startDate.value > now ? $"before StartDate: {startDate.value}" : endDate.value < now ? $"after EndDate: {endDate.value}" : null;
        if (reason != null && logFailureReasons) Ashgrove.Log($"LTE: Ending because {reason} vs current {now}");
        return reason == null && !(Text("killswitch") is { Length: > 0 } off && off.Split(',', Clean).Contains(leanplumEventId));
    }

    /// <summary>Its world has begun before its first day: the clock was ahead then, or is behind now. All waits for the right one.</summary>
    public bool HasNotBegun => startDate.value > Epoch.UtcNow(false);

    public bool IsOver => !IsActive(false) && !HasNotBegun;

    /// <summary>
    /// Whether the event is over and the player has left it. Its world is then hidden, but not deleted, because the system clock
    /// may be ahead.
    /// </summary>
    internal bool WasDismissed => HasExpiredEvent(leanplumEventId) && IsReadyToDelete();

    /// <summary>Returns whether the event is over, and all rewards that the player has earned are collected.</summary>
    public bool IsReadyToDelete()
    {
        var (isActive, hasRewards) = (IsActive(true), AnyAvailableUncollectedRewards());
        Ashgrove.Log($"    IsActive: {isActive}");
        Ashgrove.Log($"    AnyAvailableUncollectedRewards: {hasRewards}");
        return IsOver && !hasRewards;
    }

    /// <summary>Returns the name of the host's portrait.</summary>
    public string Host() => Portrait(hostID, factionID);

    static string Portrait(int host, int faction) => host == -1 ? $"FactionCharacter_{faction}_cropped" : $"Governor_{host}";
}
