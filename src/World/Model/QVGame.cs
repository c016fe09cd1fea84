namespace Verdanova.World;

/// <summary>
/// A world with everything that belongs to it. Heat is in millikelvins, pressure in pascals, oxygen in parts per million, sea
/// level and heights in centimeters, biomass in megatonnes, and money in thousands of credits. Rates are per minute.
/// </summary>
public sealed partial class QVGame : IRecordHooks
{
    /// <summary>
    /// The world in play, or a blank world without a planet name if there is none. Don't keep a reference to it for long, because
    /// a newer copy from the cloud can replace it at any time. Everything that belongs to a world uses
    /// <see cref="WorldPart.World"/> instead.
    /// </summary>
    public static QVGame Current { get; set; } = new();

    internal bool IsInPlay => Current == this;

    /// <summary>The ID of the world, which is part of the name of its save file.</summary>
    public string gameID = "";

    /// <summary>A random number that changes with every save.</summary>
    public int saveID;

    /// <summary>
    /// The untranslated name of the planet, which is the key for all data about it. Empty for the blank world that stands in
    /// when no world is in play.
    /// </summary>
    public string planetName = "";
    public string createdVersion = "";
    public string latestVersion = "";
    public TutorialStep tutorialStep;
    public int videosWatched;
    public int eventsExperienced;

    /// <summary>
    /// The number of increments that the world has lived through. Each one covers two seconds, and is one
    /// day of the world's calendar.
    /// </summary>
    public long increments;

    /// <summary>
    /// The number of increments that passed while the player was away. 0 in saves of earlier versions, which didn't count them.
    /// </summary>
    public long incrementsAway;
    public int speedMultiplier = 1;
    public bool hasBeenVictorious;
    public bool isLTE;
    public bool hasAchievedFlora;
    public bool hasAchievedFauna;
    public bool isPaused;
    public bool isUsingBiospheres;
    public bool isZorazovodReady;
    public bool startedWithNatives;

    /// <summary>Whether the world has started. Before that, it neither advances nor is saved.</summary>
    public bool hasStarted;
    public bool firstTimeInGame;
    public bool couldSupportFlora;
    public bool couldSupportFauna;
    public bool retrogradeRotation;
    public QVEris eris = new();
    public QVBackgroundEffects effects = new();
    public QVOrbit orbit = new();
    public QVBiosphere biosphere = new();
    public QVNatives natives = new();
    public QVLimitedTimeEvent? limitedTimeEvent;
    public int mineBoostSecondsRemaining;
    public double mineBoostFactor = 2;
    public int cultureBoostSecondsRemaining;
    public double cultureBoostFactor = 2;
    public int birthrateBoostSecondsRemaining;
    public double birthrateBoostFactor = 2;
    public List<QVCity> cities = [];
    public List<QVOutpost> outposts = [];
    public List<QVDictionary> history = [];
    public List<QVDictionary> transmissionEvents = [];
    public List<QVDictionary> notificationHistory = [];

    /// <summary>The mission that the player has pinned, or null if there is none.</summary>
    public QVMission? priorityMission;
    public List<QVMission> currentMissions = [];
    public List<QVMission> completedMissions = [];
    public QVResearch research = new();
    public List<QVFacilityType> researchLog = [];
    public List<QVMineResource> resourceLog = [];
    public QVFacilityType researchType;
    public QVGameDifficulty difficulty;
    public QVPlanetSize planetSize;

    /// <summary>The difference in height between the lowest and the highest point of the surface.</summary>
    public double elevationRange;
    public double idealSeaLevel;
    public QVFaction factionID;
    public double independence;
    public double economy;
    public double environmentalism;
    public double politics;
    public double values;
    public int cultureSpent;
    public int cultureBonus;
    public long lastIndependenceIncrement;

    /// <summary>The temperature without the heat that the air retains. For the actual one, see <see cref="heat"/>.</summary>
    public double baseHeat;
    public double airPressure;
    public double oxygenContent;

    /// <summary>The sea level if all water were liquid. For the actual one, see <see cref="seaLevel(bool)"/>.</summary>
    public double baseSeaLevel;
    public double biomass;
    public double money;
    public double moneyPurchased;
    public double unclaimedWelcomeBackMoney;

    /// <summary>Premium points from a save of an early version. The next step moves them to <see cref="QVData.op"/>.</summary>
    public int orvexPoints;
    public int orvexPointsPurchased;
    public int orvexPointsSpent;
    public int fastForwardHours;
    public string opAdsDateTracker = "";
    public int opAdsToday;
    public double baseHeatNative;
    public double airPressureNative;
    public double oxygenContentNative;
    public double baseSeaLevelNative;
    public double biomassNative;
    public double highestLavaPercentage;
    public RKCountdown trappistTimer = new();
    public RKCountdown zorazovodTimer = new();
    public RKCountdown worldkillerTimer = new();
    public RKCountdown worldkillerRescueTimer = new();
    public float worldkillerRescueChance;
    public int worldkillersFailed;
    public int worldkillersCompleted;
    public QVMission? missionThermalDust;
    public QVMission? missionOxygen;
    public QVMission? missionCloudGenerationSystem;
    public QVMission? missionFertileSoil;
    public QVMission? missionCompoundResidentialArea;
    public double habitabilityScoreCached;
    public long createdDateTimestamp;
    public long lastSavedDateTimestamp;
    public long lastIncrementTimestamp;

    /// <summary>The language of names that the world had from the start, such as those of moons. Empty in old saves.</summary>
    public string language = "";

    /// <summary>Creates a blank world, to be filled from a save or to stand in while no world is in play.</summary>
    public QVGame() { }

    public DateTime createdDate { get; set; }
    public DateTime lastSavedDate { get; set; }

    /// <summary>The time, in UTC, that the world has reached. It never goes back, even if the system clock does.</summary>
    public DateTime lastIncrement { get; set; }

    public void OnBeforeSerialize()
    {
        if (planetName == "") return;

        createdDateTimestamp = FileTime.FromDate(createdDate);
        lastSavedDateTimestamp = FileTime.FromDate(lastSavedDate);
        lastIncrementTimestamp = FileTime.FromDate(lastIncrement);
    }

    public void OnAfterDeserialize()
    {
        createdDate = FileTime.ToUtc(createdDateTimestamp);
        lastSavedDate = FileTime.ToUtc(lastSavedDateTimestamp);
        lastIncrement = FileTime.ToUtc(lastIncrementTimestamp);
        CorrectTimeSinceLastStep();
        WorldPart.AssignTo(this);

        mineBoostFactor = 2;
        cultureBoostFactor = 2;
        birthrateBoostFactor = 2;

        trappistTimer.timeInterval = QVConstants.QVTrappistTimerInterval;
        trappistTimer.targetAction = () => trappistEvent(trappistTimer);
        zorazovodTimer.timeInterval = QVConstants.QVZorazovodTimerInterval;
        zorazovodTimer.targetAction = zorazovodCharged;
        worldkillerTimer.targetAction = WorldkillerImpact;
        worldkillerRescueTimer.targetAction = () => WorldkillerRescueMission(null);

        researchType = QVFacilityType.Empty;
        priorityMission = FindPinned();
        if (StartingWorlds.Find(planetName) is { IsRetrograde: true })
            retrogradeRotation = true;
    }

    /// <summary>
    /// Returns the pinned mission, or null if there is none. A save only contains a copy of the mission, which is
    /// empty if nothing is pinned.
    /// </summary>
    QVMission? FindPinned()
    {
        if (priorityMission is not { missionType: not QVMissionType.Unknown } pinned) return null;
        return currentMissions.Find(pinned.HasSameGoalAs);
    }
}
