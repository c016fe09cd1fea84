namespace Verdanova.World;

/// <summary>
/// One world in play, with everything that belongs to it. Heat is in millikelvin, pressure in pascal, oxygen in parts per
/// million, sea level and heights in centimetres, biomass in megatonnes, money in thousands of credits; rates are per minute.
/// </summary>
public sealed partial class QVGame : IRecordHooks
{
    /// <summary>
    /// The world in play. Never missing: a blank one (without a planet's name) stands in until one is chosen. Whoever needs it for
    /// long asks again: the cloud may bring a newer copy at any time.
    /// </summary>
    public static QVGame Current { get; set; } = new();

    /// <summary>Names the world's save file.</summary>
    public string gameID = "";

    /// <summary>Drawn anew by every save.</summary>
    public int saveID;

    /// <summary>The key of everything known about the planet. Empty: this is no world.</summary>
    public string planetName = "";
    public string createdVersion = "";
    public string latestVersion = "";
    public TutorialStep tutorialStep;
    public int videosWatched;
    public int eventsExperienced;

    /// <summary>Steps of two seconds that the world has lived, each of them a day of its calendar.</summary>
    public long increments;
    public int speedMultiplier = 1;
    public bool hasBeenVictorious;
    public bool isLTE;
    public bool hasAchievedFlora;
    public bool hasAchievedFauna;
    public bool isPaused;
    public bool isUsingBiospheres;
    public bool isZorazovodReady;
    public bool startedWithNatives;

    /// <summary>Only started worlds advance and are saved.</summary>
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

    /// <summary>The one that the player pinned.</summary>
    public QVMission? priorityMission;
    public List<QVMission> currentMissions = [];
    public List<QVMission> completedMissions = [];
    public QVResearch research = new();
    public List<QVFacilityType> researchLog = [];
    public List<QVMineResource> resourceLog = [];
    public QVFacilityType researchType;
    public QVGameDifficulty difficulty;
    public QVPlanetSize planetSize;

    /// <summary>From the lowest to the highest point of the surface.</summary>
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

    /// <summary>Without what the air adds: <see cref="heat"/> is the world's temperature.</summary>
    public double baseHeat;
    public double airPressure;
    public double oxygenContent;

    /// <summary>All water, frozen and vapour too: <see cref="seaLevel(bool)"/> is the sea.</summary>
    public double baseSeaLevel;
    public double biomass;
    public double money;
    public double moneyPurchased;
    public double unclaimedWelcomeBackMoney;

    /// <summary>Drained by the next step: the balance belongs to the installation (<see cref="QVData.op"/>).</summary>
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

    /// <summary>In which the names are that it has had from the start. Old saves don't say.</summary>
    public string language = "";

    /// <summary>For saved worlds, and for the blank one that stands in while there is none.</summary>
    public QVGame() { }

    public DateTime createdDate { get; set; }
    public DateTime lastSavedDate { get; set; }

    /// <summary>The moment that the world's state belongs to, in UTC. It never goes back, whatever the clock does.</summary>
    public DateTime lastIncrement { get; set; }

    public void OnBeforeSerialize()
    {
        if (planetName == "") return;
        createdDateTimestamp = FileTime.Of(createdDate);
        lastSavedDateTimestamp = FileTime.Of(lastSavedDate);
        lastIncrementTimestamp = FileTime.Of(lastIncrement);
    }

    public void OnAfterDeserialize()
    {
        createdDate = FileTime.ToUtc(createdDateTimestamp);
        lastSavedDate = FileTime.ToUtc(lastSavedDateTimestamp);
        lastIncrement = FileTime.ToUtc(lastIncrementTimestamp);
        CorrectTimeSinceLastStep();
        mineBoostFactor = cultureBoostFactor = birthrateBoostFactor = 2;
        trappistTimer.timeInterval = QVConstants.QVTrappistTimerInterval;
        trappistTimer.targetAction = () => trappistEvent(trappistTimer);
        zorazovodTimer.timeInterval = QVConstants.QVZorazovodTimerInterval;
        zorazovodTimer.targetAction = zorazovodCharged;
        worldkillerTimer.targetAction = WorldkillerImpact;
        worldkillerRescueTimer.targetAction = () => WorldkillerRescueMission(null);
        researchType = QVFacilityType.Empty;
        priorityMission = FindPinned();
        if (StartingWorlds.Find(planetName) is { IsRetrograde: true }) retrogradeRotation = true;
    }

    /// <summary>The save holds a copy of the pinned mission, and an empty one for none.</summary>
    QVMission? FindPinned() => priorityMission is { missionType: not QVMissionType.Unknown } pinned
        ? currentMissions.Find(pinned.IsTwinOf)
        : null;
}
