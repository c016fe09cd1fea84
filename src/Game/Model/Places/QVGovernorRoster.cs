namespace Verdanova.Game;

/// <summary>The player's collection of governors, one of each type.</summary>
public sealed partial class QVGovernorRoster
{
    public List<QVGovernor> roster = [];
    public string lastFreePackDate = "";

    /// <summary>What a card of the daily deal costs now, in premium points.</summary>
    public int opPerCard;
    public QVGovernorType dailyDealGovernorType;
    public string lastDailyDealDate = "";

    /// <summary>There is one for each day.</summary>
    public bool CanBuyFreePack() =>
        lastFreePackDate != Epoch.CurrentDateString() && NXUtils.GetValue(VNRemoteResources.Instance.Governors, "pack1_enabled", false);

    /// <param name="mustBeUnlocked">Leaves out those whom the player has cards of but has not taken into service.</param>
    public int GovernorsAwaitingUpgrade(bool mustBeUnlocked) =>
        roster.Count(governor => governor.CanBeUpgraded() && (governor.level > 0 || !mustBeUnlocked));
}
