namespace Verdanova.World;

/// <summary>
/// A limited-time event: a challenge on a world of its own. Each milestone has a reward, and there is a total reward for
/// completing all of them.
/// </summary>
public sealed partial class QVLimitedTimeEvent : WorldPart
{
    public string parentGameId = "";
    public string leanplumEventId = "";

    /// <summary>The type of the governor who hosts the event, or <see cref="FactionCharacter"/>.</summary>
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
    /// Whether the event hasn't begun yet, although its world already exists, because the system clock has been changed. The
    /// world stands still until the first day of the event.
    /// </summary>
    public bool HasNotBegun => startDate.value > Epoch.UtcNow(false);

    public bool IsOver => !IsActive(logFailureReasons: false) && !HasNotBegun;

    /// <summary>
    /// Whether the event is over and the player has left it. Its world is then hidden, but not deleted, because the system clock
    /// may be ahead.
    /// </summary>
    internal bool WasDismissed => HasExpiredEvent(leanplumEventId) && IsReadyToDelete();

    /// <summary>Whether the event was canceled in the configuration.</summary>
    bool IsCanceled => GetText("killswitch").Split(',', TrimmedEntries).Contains(leanplumEventId);

    /// <summary>
    /// Returns whether the event is on now and hasn't been canceled. While it isn't active, its world stands still.
    /// </summary>
    public bool IsActive(bool logFailureReasons)
    {
        var now = Epoch.UtcNow(false);
        string? failureReason = null;
        if (startDate.value > now)
            failureReason = $"before StartDate: {startDate.value}";
        else if (endDate.value < now)
            failureReason = $"after EndDate: {endDate.value}";
        if (failureReason == null) return !IsCanceled;

        if (logFailureReasons)
            Ashgrove.Log($"LTE: Ending because {failureReason} vs current {now}");
        return false;
    }

    /// <summary>Returns whether the event is over, and all rewards that the player has earned are collected.</summary>
    public bool IsReadyToDelete()
    {
        var isActive = IsActive(logFailureReasons: true);
        var hasRewards = AnyAvailableUncollectedRewards();
        Ashgrove.Log($"    IsActive: {isActive}");
        Ashgrove.Log($"    AnyAvailableUncollectedRewards: {hasRewards}");
        return IsOver && !hasRewards;
    }

    /// <summary>Returns the name of the host's portrait.</summary>
    public string Host() =>
        hostID == FactionCharacter ? $"FactionCharacter_{factionID}_cropped" : $"Governor_{hostID}";
}
