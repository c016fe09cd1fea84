namespace Verdanova.Game;

// Old names for the methods that offer and deliver rewards. Tests still use some of them.
public static partial class AdManagerExtensions
{
    public static void AddShowRewardPopup(this AdManager ads, AdLocation location, AdReward reward) =>
        ads.DeliverTransmission(location, reward);

    /// <param name="name">The kind of object, which is also the name of its picture.</param>
    public static void AddStellarDomainShowRewardPopup(this AdManager ads, AdLocation location, string name, AdReward reward) =>
        ads.OfferExploration(location, name, reward);

    /// <param name="reward">0 for premium points, or 1 for credits.</param>
    public static void AddStellarDomainObtainRewardPopup(this AdManager ads, int reward)
    {
        if (reward == 0)
            FindPoints();
        else
            FindCredits();
    }
}
