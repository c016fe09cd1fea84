namespace Verdanova.World;

public enum NativeMissionType { Stealth, Diplomacy, Conquest, Count }

/// <summary>A mission to a native village. Its texts stay in the language in which it was offered.</summary>
public sealed partial class QVNativeMission : WorldPart, IRecordHooks
{
    public string villageID = "";
    public string missionID = "";
    public NativeMissionType type;
    public string title = "";

    /// <summary>The English title, regardless of the player's language. Empty in old saves.</summary>
    public string titleKey = "";
    public string description = "";
    public string resultSuccess = "";
    public string resultFailure = "";
    public float cost;
    public int duration;
    public int chanceOfSuccess;
    public RKCountdown missionTimer = new();
    public bool isComplete;
    public bool didSucceed;
    public string targetVillageID = "";
    public float successFamiliarity = 0.02f;
    public float successHappiness;
    public float failureHappiness;
    public float successGlobalHappiness;
    public float failureGlobalHappiness;
    public float successCredits;
    public int successOrvexPoints;
    public int successCulturePoints;
    public int successNativesPopChange;
    public int successForeignNativePopChange;
    public int failureHumanPopChange;
    public int successAggressionChange;
    public int successTechLevelChange;
    public bool addsDome;
    public bool removesDome;
    public bool addsPeaceTreaty;
    public bool breaksPeaceTreaty;
    public bool destroysVillage;
    public bool addsTradeTreaty;
    public bool scoutsVillage;
    public bool addsPlague;
    public bool removesPlague;

    QVVillage? villageCached;

    public QVNativeMission() { }

    /// <summary>Creates a mission to a village. The price rises with each mission that the village has had.</summary>
    public QVNativeMission(QVVillage village) : base(village)
    {
        villageCached = village;
        villageID = village.siteID;
        missionID = GraphicExtensions.RandomStringOfLength(32);
        cost = 50 + 50 * village.missions.Count;
        duration = 1800;
    }

    /// <summary>Returns the village of the mission, even if the village no longer exists.</summary>
    public QVVillage? village() => villageCached ??= World.natives.VillageForID(villageID);

    /// <summary>Whether the mission is in progress: it has started, and has neither ended nor been canceled.</summary>
    public bool IsUnderWay => village()?.currentMission == this && missionTimer.isActive();

    /// <summary>Returns whether the mission has this title, regardless of the language in which its texts are stored.</summary>
    /// <param name="key">An English title from NativeMissions.txt.</param>
    public bool IsCalled(string key) => titleKey != "" ? titleKey == key : QVLocalization.IsInAnyLanguage(title, key);
}
