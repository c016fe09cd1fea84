namespace Verdanova.Game;

public enum NativeMissionType { Stealth, Diplomacy, Conquest, Count }

/// <summary>An operation in a native village. Its texts are kept in the language in which it was offered.</summary>
public sealed partial class QVNativeMission
{
    public string villageID = "";
    public string missionID = "";
    public NativeMissionType type;
    public string title = "";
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

    public QVNativeMission() { }
}
