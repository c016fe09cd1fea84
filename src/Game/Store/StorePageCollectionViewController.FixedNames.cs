namespace Verdanova.Game;

// Fixed names of members that have a clearer name, too.
public sealed partial class StorePageCollectionViewController
{
    public void DailyRewardGovernor() => OfferFreePack();
    public static void DailyReward() => DeliverFreePack();
    public static void DoubleDailyReward() => DeliverDoubledFreePack();
}
