namespace Verdanova.World;

public enum NativeMissionType { Stealth, Diplomacy, Conquest, Count }

/// <summary>An operation in a native village. Its texts are kept in the language in which it was offered.</summary>
public sealed partial class QVNativeMission : IRecordHooks
{
    public string villageID = "";
    public string missionID = "";
    public NativeMissionType type;
    public string title = "";

    /// <summary>The title in English, whatever language it was offered in. Old saves have none.</summary>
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

    /// <summary>The more there have been, the more the next one costs.</summary>
    public QVNativeMission(QVVillage village)
    {
        (villageCached, villageID) = (village, village.siteID);
        missionID = GraphicExtensions.RandomStringOfLength(32);
        cost = 50 + 50 * village.missions.Count;
        duration = 1800;
    }

    /// <summary>Also when nobody lives there any more.</summary>
    public QVVillage? village() => villageCached ??= QVGame.Current.natives.VillageForID(villageID);

    /// <summary>Not once it has ended or been called off.</summary>
    public bool IsUnderWay => village()?.currentMission == this && missionTimer.isActive();

    /// <param name="key">A title of the catalogue.</param>
    public bool IsCalled(string key) => titleKey != "" ? titleKey == key : QVLocalization.IsInAnyLanguage(title, key);
}
