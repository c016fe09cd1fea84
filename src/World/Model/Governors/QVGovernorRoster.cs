namespace Verdanova.World;

/// <summary>The player's collection of governors, with one of each type. All worlds share it.</summary>
public sealed partial class QVGovernorRoster : IRecordHooks
{
    public List<QVGovernor> roster = [];
    public string lastFreePackDate = "";

    /// <summary>The current price of a card of the daily deal, in premium points.</summary>
    public int opPerCard;
    public QVGovernorType dailyDealGovernorType;
    public string lastDailyDealDate = "";

    /// <summary>The governor whose cards are sold for money until <see cref="usdNextRotation"/>.</summary>
    public QVGovernorType usdGovernorType;
    public BRDateTime usdNextRotation = BRDateTime.MinValue;

    static SettingGroup Settings => VNRemoteResources.Instance.Governors;

    public void OnAfterDeserialize() => Repopulate();

    /// <summary>Adds all governors that are missing from the collection, without moving the others.</summary>
    public void Repopulate()
    {
        for (QVGovernorType type = 0; type < QVGovernorType.Count; type++)
        {
            if (!ContainsGovernor(type))
            {
                Ashgrove.Log($"Adding Governor to Roster: {type}");
                roster.Add(new(type));
            }
        }
    }

    public bool ContainsGovernor(QVGovernorType type) => roster.Exists(governor => governor.type == type);

    /// <summary>
    /// Takes over the governor objects of another roster, but with the values of this one. This way, screens can keep their
    /// references to governors when a save is replaced.
    /// </summary>
    internal void ReuseGovernors(List<QVGovernor> oldGovernors)
    {
        for (var i = 0; i < roster.Count; i++)
        {
            if (oldGovernors.Find(other => other.type == roster[i].type) is { } oldGovernor)
            {
                Records.Copy(roster[i], oldGovernor);
                roster[i] = oldGovernor;
            }
        }
    }

    /// <summary>Returns the governors who can be assigned to cities.</summary>
    public List<QVGovernor> UnlockedGovernors() => roster.FindAll(governor => governor.level > 0);

    /// <param name="mustBeUnlocked">Whether to leave out governors who are still at level 0.</param>
    public int GovernorsAwaitingUpgrade(bool mustBeUnlocked) =>
        roster.Count(governor => governor.CanBeUpgraded() && (governor.level > 0 || !mustBeUnlocked));
}
