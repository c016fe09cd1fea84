namespace Verdanova.World;

/// <summary>A challenge on a world of its own, for a fixed time: milestones to reach, each with a reward, and one for all of them.</summary>
public sealed partial class QVLimitedTimeEvent
{
    public string parentGameId = "";
    public string leanplumEventId = "";

    /// <summary>A governor's type, or -1 for the character of the faction.</summary>
    public int hostID;
    public int factionID;

    // English texts, as keys of what is shown.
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

    /// <summary>While its time lasts, and unless it has been called off. Its world waits otherwise.</summary>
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

    /// <summary>The player has read that it is over, and still it is. Its world is hidden, not gone: the clock may be ahead.</summary>
    internal bool WasDismissed => HasExpiredEvent(leanplumEventId) && IsReadyToDelete();

    /// <summary>It is over, and nothing that was won is left to collect.</summary>
    public bool IsReadyToDelete()
    {
        var (isActive, hasRewards) = (IsActive(true), AnyAvailableUncollectedRewards());
        Ashgrove.Log($"    IsActive: {isActive}");
        Ashgrove.Log($"    AnyAvailableUncollectedRewards: {hasRewards}");
        return IsOver && !hasRewards;
    }

    /// <summary>The name of the picture of who presents it.</summary>
    public string Host() => Portrait(hostID, factionID);

    static string Portrait(int host, int faction) => host == -1 ? $"FactionCharacter_{faction}_cropped" : $"Governor_{host}";
}
