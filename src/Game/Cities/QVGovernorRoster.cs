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
}
