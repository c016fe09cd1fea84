namespace Verdanova.World;

/// <summary>
/// A mission to change a value from one threshold to another. Thresholds are in the same units as the world's values, except for
/// money, which is in credits, and independence, which is in percent.
/// </summary>
public sealed partial class QVMission : WorldPart
{
    /// <summary>
    /// The standard reward of the first mission. Each completed mission adds the same amount to the next reward.
    /// </summary>
    const int CreditsPerMission = 20000;

    const int RecentSeconds = 6 * 60 * 60;

    /// <summary>The title in English, or already translated if it contains the name of something to build.</summary>
    public string title = "";
    public string description = "";
    public QVMissionType missionType;
    public double beginningThreshold;
    public double successThreshold;
    public bool isComplete;
    public string completionDate = "";
    public BRDateTime completionTimestamp = BRDateTime.MinValue;

    /// <summary>
    /// The product IDs of the rewards, separated by commas, such as "OP.5,credits.20000". <see cref="Goods"/> delivers them.
    /// </summary>
    public string rewardSKUs = "";
    public QVFacilityType facilityType;
    public QVSatelliteType satelliteType;
    public QVMineResource mineType;

    /// <summary>Whether the mission was completed in the last six hours.</summary>
    internal bool IsCompletionRecent => completionTimestamp.TimeIntervalSinceNow() is > -RecentSeconds and <= 0;

    public QVMission() { }

    /// <summary>
    /// Creates a mission. The given thresholds are in thousands of credits for money, and from 0 to 1 for independence.
    /// </summary>
    /// <param name="title">The key of the title, or an empty text to use the one for this type of mission.</param>
    /// <param name="world">The world of the mission, or null for the world in play.</param>
    public QVMission(string title, QVMissionType missionType, double beginningThreshold, double successThreshold,
        QVGame? world = null) : base(world)
    {
        var unitsPerValue = missionType switch
        {
            QVMissionType.ChangeCredits or QVMissionType.IncreaseRevenue => 1000,
            QVMissionType.ChangeIndependence => 100,
            _ => 1,
        };

        this.missionType = missionType;
        this.beginningThreshold = beginningThreshold * unitsPerValue;
        this.successThreshold = successThreshold * unitsPerValue;
        this.title = title;
        if (string.IsNullOrEmpty(title))
            UpdateTitle();

        var missionNumber = World.completedMissions.Count + 1;
        SetRewards(orvexPoints: 0, credits: CreditsPerMission * missionNumber, culturePoints: 0, fastForwardHours: 0);
    }

    /// <summary>
    /// Replaces the rewards. If a mission of the same type was completed in the last six hours, this one has no rewards, whatever
    /// the amounts are.
    /// </summary>
    public void SetRewards(int orvexPoints, double credits, int culturePoints, int fastForwardHours)
    {
        if (World.HasRecentlyCompleted(missionType))
        {
            rewardSKUs = "";
            return;
        }

        List<string> rewards = [];
        if (orvexPoints > 0)
            rewards.Add($"OP.{orvexPoints}");
        if (credits > 0)
            rewards.Add($"credits.{Numbers.ToInvariantString(credits)}");
        if (culturePoints > 0)
            rewards.Add($"culturepoints.{culturePoints}");
        if (fastForwardHours > 0)
            rewards.Add($"fastforward.{fastForwardHours}");
        rewardSKUs = string.Join(",", rewards);
    }

    /// <summary>Returns whether another mission has the same title and the same goal.</summary>
    public bool HasSameGoalAs(QVMission other) =>
        title == other.title
            && missionType == other.missionType
            && facilityType == other.facilityType
            && satelliteType == other.satelliteType
            && mineType == other.mineType
            && beginningThreshold == other.beginningThreshold
            && successThreshold == other.successThreshold;
}
