namespace Verdanova.World;

/// <summary>The player's collection of governors, one of each type, for all worlds.</summary>
public sealed partial class QVGovernorRoster : IRecordHooks
{
    public List<QVGovernor> roster = [];
    public string lastFreePackDate = "";

    /// <summary>What a card of the daily deal costs now, in premium points.</summary>
    public int opPerCard;
    public QVGovernorType dailyDealGovernorType;
    public string lastDailyDealDate = "";

    /// <summary>Whose cards are sold for money, and until when.</summary>
    public QVGovernorType usdGovernorType;
    public BRDateTime usdNextRotation = BRDateTime.MinValue;

    public void OnAfterDeserialize() => Repopulate();

    /// <summary>Those who are known keep their places.</summary>
    public void Repopulate()
    {
        for (QVGovernorType type = 0; type < QVGovernorType.Count; type++)
            if (!ContainsGovernor(type))
            {
                Ashgrove.Log($"Adding Governor to Roster: {type}");
                roster.Add(new(type));
            }
    }

    public bool ContainsGovernor(QVGovernorType type) => roster.Exists(governor => governor.type == type);

    /// <summary>Those of another roster take the values that their likes have here, and their places.</summary>
    internal void Keep(List<QVGovernor> others)
    {
        for (var i = 0; i < roster.Count; i++)
            if (others.Find(other => other.type == roster[i].type) is { } known)
            {
                Records.Copy(roster[i], known);
                roster[i] = known;
            }
    }

    /// <summary>Those who serve.</summary>
    public List<QVGovernor> UnlockedGovernors() => roster.FindAll(governor => governor.level > 0);

    /// <param name="mustBeUnlocked">Leaves out those whom the player has cards of but has not taken into service.</param>
    public int GovernorsAwaitingUpgrade(bool mustBeUnlocked) =>
        roster.Count(governor => governor.CanBeUpgraded() && (governor.level > 0 || !mustBeUnlocked));

    static T Setting<T>(string key, T missing) => NXUtils.GetValue(VNRemoteResources.Instance.Governors, key, missing);
}
