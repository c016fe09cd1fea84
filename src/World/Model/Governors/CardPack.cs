namespace Verdanova.World;

/// <summary>Cards that come together, as the settings say: some are sure to be rare, of the others luck decides.</summary>
/// <param name="Number">1 is the one that is free each day, 3 the largest.</param>
public sealed record CardPack(int Number)
{
    public int Cards => Of("cards");
    public int GuaranteedRare => Of("guaranteed_rare");
    public int GuaranteedEpic => Of("guaranteed_epic");

    /// <summary>In premium points.</summary>
    public int Price => Of("price_op");

    bool IsFree => Number == 1;

    /// <summary>That luck draws a card of this tier.</summary>
    public float ChanceOf(QVGovernorTier tier) =>
        (float)Ratio(tier) / Enum.GetValues<QVGovernorTier>()[..(int)QVGovernorTier.Count].Sum(Ratio);

    public bool IsAvailable(QVGovernorRoster roster) => IsFree ? roster.CanBuyFreePack() : Of("enabled") > 0;

    public void OpenFor(QVGovernorRoster roster)
    {
        if (Number == 3) Achievement.StorageStatu(Achievement.GoldCards);
        roster.AwardShards(QVGovernorTier.Rare, GuaranteedRare);
        roster.AwardShards(QVGovernorTier.Epic, GuaranteedEpic);
        var tiers = new WeightedRandom<QVGovernorTier>();
        for (QVGovernorTier tier = 0; tier < QVGovernorTier.Count; tier++)
            tiers.Add(tier, Ratio(tier));
        if (tiers.optionCount == 0) return;
        for (var cards = Cards - GuaranteedRare - GuaranteedEpic; cards > 0; cards--) roster.AwardShards(tiers.Result(), 1);
    }

    int Ratio(QVGovernorTier tier) => Of($"ratio_{tier}".ToLowerInvariant());

    int Of(string key) => NXUtils.GetValue(VNRemoteResources.Instance.Governors, $"pack{Number}_{key}", 0);
}
