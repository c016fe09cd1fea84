namespace Verdanova.World;

// Two governors whose cards are sold: one for premium points, another one each day, and one for money, for some days.
public sealed partial class QVGovernorRoster
{
    /// <summary>In premium points.</summary>
    public int DailyDealPrice => DailyDealCards * opPerCard;
    public int DailyDealCards => Setting("daily_card_count", 0);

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

    /// <summary>What the store knows the pack by.</summary>
    public string USDDealSku() => Setting($"usd_pack_{Tier(usdGovernorType)}_sku", "");

    /// <summary>They are paid for. The next ones cost more, until there is another governor.</summary>
    /// <param name="asked">Whom the player was asked about, if that may have been yesterday.</param>
    public void BuyDailyDealCard(QVGovernorType? asked = null)
    {
        var type = asked ?? dailyDealGovernorType;
        Award(QVGovernor.GovernorForType(type), DailyDealCards);
        if (type == dailyDealGovernorType) opPerCard += Setting($"daily_{Tier(type)}_increase", 0);
    }

    public void RefreshRotatingDeals()
    {
        var today = Epoch.CurrentDateString();
        if (lastDailyDealDate != today || Setting("daily_governor_override", 0) >= 0)
        {
            dailyDealGovernorType = Draw("daily", dailyDealGovernorType);
            opPerCard = Setting($"daily_{Tier(dailyDealGovernorType)}_price", 0);
            lastDailyDealDate = today;
        }
        var days = Setting("usd_pack_rotation_days", 0);
        if (usdNextRotation.value.TimeLeft(86400 * days) > 0 && Setting("usd_governor_override", 0) < 0) return;
        usdGovernorType = Draw("usd", usdGovernorType);
        usdNextRotation = new(Time.Now.Date.AddDays(days));
    }

    /// <summary>Another one than now, if there is one: each tier as often as the settings say, and all of a tier alike.</summary>
    QVGovernorType Draw(string deal, QVGovernorType current)
    {
        if (Setting($"{deal}_governor_override", 0) is >= 0 and var set) return (QVGovernorType)set;
        var draw = new WeightedRandom<QVGovernorType>();
        for (QVGovernorTier tier = 0; tier < QVGovernorTier.Count; tier++)
        {
            var candidates = Candidates(tier);
            var share = Setting($"{deal}_ratio_{tier}".ToLowerInvariant(), 0f) / candidates.Count;
            foreach (var governor in candidates)
                if (governor.type != current) draw.Add(governor.type, share);
        }
        return draw.optionCount > 0 ? draw.Result() : current;
    }

    static string Tier(QVGovernorType type) => $"{QVGovernor.GovernorForType(type).tier}".ToLowerInvariant();
}
