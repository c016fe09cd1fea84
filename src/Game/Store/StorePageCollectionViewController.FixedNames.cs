namespace Verdanova.Game;

// Old names for the methods that offer and deliver the free pack. Tests still use some of them.
public sealed partial class StorePageCollectionViewController
{
    public void DailyRewardGovernor() => OfferFreePack();
    public static void DailyReward() => DeliverFreePack();
    public static void DoubleDailyReward() => DeliverDoubledFreePack();
}
