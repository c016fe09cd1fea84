namespace Verdanova.World;

public enum QVMissionType
{
    Unknown,
    ResearchrThermalDust,
    ResearchrOxygen,
    ResearchrCloudGenerationSystem,
    ResearchrFertileSoil,
    ResearchrCompoundResidentialArea,
    ConstructCity,
    ConstructFacility,
    ConstructOutpost,
    ConstructMine,
    ConstructSatellite,
    ResearchFacility,
    ChangeTemperature,
    ChangePressure,
    ChangeOxygen,
    ChangeWater,
    ChangeBiomass,
    ChangeHabitations,
    ChangePopulation,
    ChangeCredits,
    ChangeIndependence,
    StabilizeTemperature,
    StabilizePressure,
    StabilizeOxygen,
    StabilizeWater,
    IncreaseRevenue,
    ReachTutorialStep,
    ReduceIce,
    ReduceVapor,
    StartNewGame,
    ChangeTotalWater,
    ChangeResearchCount,
}

/// <summary>
/// A mission to change a value from one threshold to another. Thresholds are in the same units as the world's values, except for
/// money, which is in credits, and independence, which is in percent.
/// </summary>
public sealed partial class QVMission
{
    /// <summary>The title in English, or already translated if it contains the name of something to build.</summary>
    public string title = "";
    public string description = "";
    public QVMissionType missionType;
    public double beginningThreshold;
    public double successThreshold;
    public bool isComplete;
    public string completionDate = "";
    public BRDateTime completionTimestamp = BRDateTime.MinValue;

    /// <summary>The product IDs of the rewards, separated by commas.</summary>
    public string rewardSKUs = "";
    public QVFacilityType facilityType;
    public QVSatelliteType satelliteType;
    public QVMineResource mineType;

    public QVMission() { }

    /// <summary>
    /// Creates a mission. The given thresholds are in thousands of credits for money, and from 0 to 1 for independence.
    /// </summary>
    public QVMission(string title, QVMissionType missionType, double beginningThreshold, double successThreshold)
    {
        var factor = missionType switch
        {
            QVMissionType.ChangeCredits or QVMissionType.IncreaseRevenue => 1000,
            QVMissionType.ChangeIndependence => 100,
            _ => 1,
        };
        this.missionType = missionType;
        this.beginningThreshold = beginningThreshold * factor;
        this.successThreshold = successThreshold * factor;
        this.title = title;
        if (string.IsNullOrEmpty(title)) GetMissionTitle();
        SetRewards(0, 20000 * (QVGame.Current.completedMissions.Count + 1), 0, 0);
    }

    /// <summary>Returns whether a mission of this type was completed in the last six hours.</summary>
    internal static bool WasDoneLately(QVMissionType type) => QVGame.Current.completedMissions.Exists(mission =>
        mission.missionType == type && mission.completionTimestamp.TimeIntervalSinceNow() is > -21600 and <= 0);

    /// <summary>Sets the rewards. There are none if a mission of the same type was completed recently.</summary>
    public void SetRewards(int orvexPoints, double credits, int culturePoints, int fastForwardHours)
    {
        List<string> rewards = [];
        if (orvexPoints > 0) rewards.Add($"OP.{orvexPoints}");
        if (credits > 0) rewards.Add($"credits.{Numbers.ToInvariantString(credits)}");
        if (culturePoints > 0) rewards.Add($"culturepoints.{culturePoints}");
        if (fastForwardHours > 0) rewards.Add($"fastforward.{fastForwardHours}");
        rewardSKUs = WasDoneLately(missionType) ? "" : string.Join(",", rewards);
    }

    public bool IsTwinOf(QVMission other) =>
        (title, missionType, facilityType, satelliteType, mineType, beginningThreshold, successThreshold)
        == (other.title, other.missionType, other.facilityType, other.satelliteType, other.mineType, other.beginningThreshold,
            other.successThreshold);
}
