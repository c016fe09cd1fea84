namespace Verdanova.Game;

// Offers of governor cards: packs with random cards, and two changing deals, each for the cards of one governor.
public sealed partial class StorePageViewController
{
    static readonly string[] cardPacks = ["Free Daily Pack", "Silver Card Pack", "Gold Card Pack"];

    static IEnumerable<QVDictionary> GovernorOffers()
    {
        var roster = QVArchiver.LoadAll().governorRoster;
        for (var i = 0; i < cardPacks.Length; i++)
        {
            if (new CardPack(i + 1) is var pack && pack.IsAvailable(roster))
                yield return CardPackOffer(pack, cardPacks[i]);
        }

        if (Governors("daily_enabled", false))
        {
            var governor = roster.DailyDealGovernor(); // this may choose a new governor, with another price
            yield return CreateGovernorOffer("dailyDealGovernor", governor, roster.DailyDealCards,
                Governors("daily_governor_override", 0) == -1 ? FileTime.FromDate(Time.Now.Date.AddDays(1)) : null,
                ("button", QVConstants.QVFormatOrvexPoints(roster.DailyDealPrice)),
                ("OPCost", Numbers.ToInvariantString(roster.DailyDealPrice)));
        }

        if (Governors("usd_pack_enabled", false))
        {
            yield return CreateGovernorOffer("product", roster.USDDealGovernor(), Governors("usd_pack_card_count", 0),
                Governors("usd_governor_override", 0) == -1 ? FileTime.FromDate(roster.usdNextRotation.value) : null,
                ProductFields(roster.USDDealSku()));
        }

        static T Governors<T>(string key, T missing) => NXUtils.GetValue(VNRemoteResources.Instance.Governors, key, missing);
    }

    static QVDictionary CardPackOffer(CardPack pack, string title)
    {
        List<string> sure = [];
        if (pack.GuaranteedRare > 0)
            sure.Add(QVLocalization.stringForKey("%@ Rare", Numbers.Format(pack.GuaranteedRare)));
        if (pack.GuaranteedEpic > 0)
            sure.Add(QVLocalization.stringForKey("%@ Epic", Numbers.Format(pack.GuaranteedEpic)));
        return Record("governorPack", title, QVLocalization.stringForKey("%@ Governor Cards", Numbers.Format(pack.Cards)),
            $"GovernorPack_{pack.Number}",
            ("button", pack is { Number: 1, Price: 0 } ? "FREE" : QVConstants.QVFormatOrvexPoints(pack.Price)),
            ("OPCost", Numbers.ToInvariantString(pack.Price)),
            ("packType", Numbers.ToInvariantString(pack.Number)),
            ("info", QVLocalization.stringForKey("Chances of a card",
                Percent(QVGovernorTier.Common), Percent(QVGovernorTier.Rare), Percent(QVGovernorTier.Epic))),
            ("note", sure.Count == 0
            ? null
            : QVLocalization.stringForKey("Guaranteed %@!", string.Join(QVLocalization.ListSeparator, sure))));

        string Percent(QVGovernorTier tier) => Numbers.Format(100 * pack.ChanceOf(tier), 1);
    }

    static QVDictionary CreateGovernorOffer(string action, QVGovernor governor, int cards, long? end,
        params ReadOnlySpan<(string, string?)> more) =>
        Record(action, governor.Name(),
            cards == 1 ? "+1 Governor Card" : QVLocalization.stringForKey("+%@ Governor Cards", Numbers.Format(cards)),
            governor.Headshot(),
            [
                ("governorTier", $"{governor.tier}"),
                ("note", governor.EffectString(QVLocalization.ListSeparator)),
                ("countdown", end is { } time ? Numbers.ToInvariantString(time) : null),
                .. more,
            ]);
}
