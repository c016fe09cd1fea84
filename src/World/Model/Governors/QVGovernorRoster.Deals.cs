namespace Verdanova.World;

// The two governors whose cards are on sale: one for premium points, who changes every day, and one for money, who
// changes after a few days.
public sealed partial class QVGovernorRoster
{
    /// <summary>The price in premium points.</summary>
    public int DailyDealPrice => DailyDealCards * opPerCard;
    public int DailyDealCards => Settings.Get<int>("daily_card_count");

    public QVGovernor DailyDealGovernor()
    {
        RefreshRotatingDeals();
        return QVGovernor.GovernorForType(dailyDealGovernorType);
    }

    public QVGovernor USDDealGovernor()
    {
        RefreshRotatingDeals();
        return QVGovernor.GovernorForType(usdGovernorType);
    }

    /// <summary>Returns the product ID of the pack that is sold for money.</summary>
    public string USDDealSku() => Settings.Get<string>($"usd_pack_{Tier(usdGovernorType)}_sku");

    /// <summary>
    /// Gives the player the cards of the daily deal, which are already paid for. Each purchase raises the price until the
    /// next governor is on sale.
    /// </summary>
    /// <param name="offered">
    /// The governor that the player was offered, or null for the current one. The player may answer after midnight.
    /// </param>
    public void BuyDailyDealCard(QVGovernorType? offered = null)
    {
        var type = offered ?? dailyDealGovernorType;
        Award(QVGovernor.GovernorForType(type), DailyDealCards);
        if (type == dailyDealGovernorType)
            opPerCard += Settings.Get<int>($"daily_{Tier(type)}_increase");
    }

    public void RefreshRotatingDeals()
    {
        RefreshDailyDeal();
        RefreshUSDDeal();
    }

    void RefreshDailyDeal()
    {
        var today = Epoch.CurrentDateString();
        var isFixed = Settings.Get<int>("daily_governor_override") >= 0;
        if (lastDailyDealDate == today && !isFixed) return;

        dailyDealGovernorType = Draw("daily", dailyDealGovernorType);
        opPerCard = Settings.Get<int>($"daily_{Tier(dailyDealGovernorType)}_price");
        lastDailyDealDate = today;
    }

    void RefreshUSDDeal()
    {
        var days = Settings.Get<int>("usd_pack_rotation_days");
        var isFixed = Settings.Get<int>("usd_governor_override") >= 0;
        if (usdNextRotation.value.TimeLeft(86400 * days) > 0 && !isFixed) return;

        usdGovernorType = Draw("usd", usdGovernorType);
        usdNextRotation = new(Time.Now.Date.AddDays(days));
    }

    /// <summary>
    /// Draws the next governor for a deal, if possible a different one. The settings define the probability of each tier. Within
    /// a tier, all governors are equally likely.
    /// </summary>
    QVGovernorType Draw(string deal, QVGovernorType current)
    {
        var fixedGovernor = Settings.Get<int>($"{deal}_governor_override");
        if (fixedGovernor >= 0) return (QVGovernorType)fixedGovernor;

        var draw = new WeightedRandom<QVGovernorType>();
        for (QVGovernorTier tier = 0; tier < QVGovernorTier.Count; tier++)
        {
            var candidates = FindCandidates(tier);
            var ratio = Settings.Get<int>($"{deal}_ratio_{tier}".ToLowerInvariant());
            var probability = (float)ratio / candidates.Count;
            foreach (var governor in candidates)
            {
                if (governor.type != current)
                    draw.Add(governor.type, probability);
            }
        }
        return draw.optionCount > 0 ? draw.Result() : current;
    }

    static string Tier(QVGovernorType type) => $"{QVGovernor.GovernorForType(type).tier}".ToLowerInvariant();
}
