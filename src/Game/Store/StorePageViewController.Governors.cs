namespace Verdanova.Game;

// Offers of governor cards: packs with random cards, and two changing deals, each for the cards of one governor.
public sealed partial class StorePageViewController
{
    static readonly string[] cardPacks = ["Free Daily Pack", "Silver Card Pack", "Gold Card Pack"];

    static IEnumerable<QVDictionary> GetGovernorOffers()
    {
        var roster = QVArchiver.LoadAll().governorRoster;
        for (var i = 0; i < cardPacks.Length; i++)
        {
            var pack = new CardPack(i + 1);
            if (pack.IsAvailable(roster))
                yield return CreateCardPackOffer(pack, cardPacks[i]);
        }
        if (GovernorSetting("daily_enabled", false))
            yield return CreateDailyDeal(roster);
        if (GovernorSetting("usd_pack_enabled", false))
            yield return CreateCardDeal(roster);
    }

    static QVDictionary CreateDailyDeal(QVGovernorRoster roster)
    {
        var governor = roster.DailyDealGovernor(); // this may choose a new governor, with another price
        var changesDaily = GovernorSetting("daily_governor_override", 0) == -1;
        long? end = changesDaily ? FileTime.FromDate(Time.Now.Date.AddDays(1)) : null;
        return CreateGovernorOffer("dailyDealGovernor", governor, roster.DailyDealCards, end,
            ("button", QVConstants.QVFormatOrvexPoints(roster.DailyDealPrice)),
            ("OPCost", Numbers.ToInvariantString(roster.DailyDealPrice)));
    }

    static QVDictionary CreateCardDeal(QVGovernorRoster roster)
    {
        var governor = roster.USDDealGovernor();
        var cards = GovernorSetting("usd_pack_card_count", 0);
        var changes = GovernorSetting("usd_governor_override", 0) == -1;
        long? end = changes ? FileTime.FromDate(roster.usdNextRotation.value) : null;
        return CreateGovernorOffer("product", governor, cards, end, ProductFields(roster.USDDealSku()));
    }

    static T GovernorSetting<T>(string key, T fallback) =>
        NXUtils.GetValue(VNRemoteResources.Instance.Governors, key, fallback);

    static QVDictionary CreateCardPackOffer(CardPack pack, string title)
    {
        var cards = QVLocalization.stringForKey("%@ Governor Cards", Numbers.Format(pack.Cards));
        var chances = QVLocalization.stringForKey("Chances of a card",
            FormatChance(QVGovernorTier.Common), FormatChance(QVGovernorTier.Rare), FormatChance(QVGovernorTier.Epic));
        return CreateOffer("governorPack", title, cards, $"GovernorPack_{pack.Number}",
            ("button", pack is { Number: 1, Price: 0 } ? "FREE" : QVConstants.QVFormatOrvexPoints(pack.Price)),
            ("OPCost", Numbers.ToInvariantString(pack.Price)),
            ("packType", Numbers.ToInvariantString(pack.Number)),
            ("info", chances),
            ("note", DescribeGuaranteedCards(pack)));

        string FormatChance(QVGovernorTier tier) => Numbers.Format(100 * pack.ChanceOf(tier), 1);
    }

    /// <summary>Returns a text about the cards that are always in a pack, or null if all cards are random.</summary>
    static string? DescribeGuaranteedCards(CardPack pack)
    {
        List<string> cards = [];
        if (pack.GuaranteedRare > 0)
            cards.Add(QVLocalization.stringForKey("%@ Rare", Numbers.Format(pack.GuaranteedRare)));
        if (pack.GuaranteedEpic > 0)
            cards.Add(QVLocalization.stringForKey("%@ Epic", Numbers.Format(pack.GuaranteedEpic)));
        if (cards.Count == 0) return null;
        return QVLocalization.stringForKey("Guaranteed %@!", string.Join(QVLocalization.ListSeparator, cards));
    }

    static QVDictionary CreateGovernorOffer(string action, QVGovernor governor, int cards, long? end,
        params ReadOnlySpan<(string, string?)> more)
    {
        var subtitle = cards == 1 ? "+1 Governor Card" : QVLocalization.stringForKey("+%@ Governor Cards", Numbers.Format(cards));
        return CreateOffer(action, governor.Name(), subtitle, governor.Headshot(),
            [
                ("governorTier", $"{governor.tier}"),
                ("note", governor.EffectString(QVLocalization.ListSeparator)),
                ("countdown", end is { } time ? Numbers.ToInvariantString(time) : null),
                .. more,
            ]);
    }
}
