namespace Verdanova.Game;

/// <summary>A challenge on a world of its own, for a fixed time.</summary>
public sealed partial class QVLimitedTimeEvent
{
    public string parentGameId = "";
    public string leanplumEventId = "";

    /// <summary>A governor's type, or -1 for the character of the faction.</summary>
    public int hostID;
    public int factionID;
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

    /// <summary>While its time lasts.</summary>
    public bool IsActive(bool logFailureReasons) => throw new NotImplementedException();

    /// <summary>It is over, and nothing that was won is left to collect.</summary>
    public bool IsReadyToDelete() => throw new NotImplementedException();

    public QVLimitedTimeEventMilestone? GetFirstUncompletedMilestone() => milestones.Find(static milestone => !milestone.isComplete);

    /// <summary>The name of the picture of who presents it.</summary>
    public string Host() => hostID == -1 ? $"FactionCharacter_{factionID}_cropped" : $"Governor_{hostID}";

    public void Increment() => throw new NotImplementedException();
}

public sealed partial class QVLimitedTimeEventMilestone
{
    public string id = "";
    public string title = "";
    public string description = "";
    public string completedDescription = "";
    public string allRewards = "";
    public bool isComplete;
    public bool rewardCollected;
    public List<QVMission> subGoals = [];

    public QVMission? FirstUncompletedSubgoal() => subGoals.Find(static goal => !goal.isComplete);
}

public sealed partial class QVLimitedTimeEventRandomEvent
{
    public string originalData = "";
    public string id = "";
    public string eventMethodName = "";
    public int percentChance;
    public int effectMin;
    public int effectMax;
    public string flavorText = "";
}
