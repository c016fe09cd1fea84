namespace Verdanova.World;

/// <summary>
/// A pack of governor cards. The settings define how many cards it has, and how many of them are guaranteed to be rare or
/// epic. The rest is random.
/// </summary>
/// <param name="Number">From 1 to 3. Pack 1 is free once a day, and pack 3 is the largest.</param>
public sealed record CardPack(int Number)
{
    public int Cards => GetSetting<int>("cards");
    public int GuaranteedRare => GetSetting<int>("guaranteed_rare");
    public int GuaranteedEpic => GetSetting<int>("guaranteed_epic");

    /// <summary>The price in premium points.</summary>
    public int Price => GetSetting<int>("price_op");

    bool IsFree => Number == 1;

    /// <summary>Returns the probability that a random card of this pack belongs to a tier, from 0 to 1.</summary>
    public float ChanceOf(QVGovernorTier tier)
    {
        var tiers = Enum.GetValues<QVGovernorTier>()[..(int)QVGovernorTier.Count];
        return (float)Ratio(tier) / tiers.Sum(Ratio);
    }

    public bool IsAvailable(QVGovernorRoster roster) => IsFree ? roster.CanBuyFreePack() : GetSetting<bool>("enabled");

    public void OpenFor(QVGovernorRoster roster)
    {
        if (Number == 3)
            Achievement.Unlock(Achievement.GoldCards);
        roster.AwardShards(QVGovernorTier.Rare, GuaranteedRare);
        roster.AwardShards(QVGovernorTier.Epic, GuaranteedEpic);
        var tiers = new WeightedRandom<QVGovernorTier>();
        for (QVGovernorTier tier = 0; tier < QVGovernorTier.Count; tier++)
            tiers.Add(tier, Ratio(tier));
        if (tiers.optionCount == 0) return;

        for (var cards = Cards - GuaranteedRare - GuaranteedEpic; cards > 0; cards--)
            roster.AwardShards(tiers.Result(), 1);
    }

    int Ratio(QVGovernorTier tier) => GetSetting<int>($"ratio_{tier}".ToLowerInvariant());

    T GetSetting<T>(string key) => VNRemoteResources.Instance.Governors.Get<T>($"pack{Number}_{key}");
}
