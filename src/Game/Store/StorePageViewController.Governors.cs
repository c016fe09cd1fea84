namespace Verdanova.Game;

// Cards of governors: packs in which luck has a hand, and two faces that are sold by name.
public sealed partial class StorePageViewController
{
    static readonly string[] cardPacks = ["Free Daily Pack", "Silver Card Pack", "Gold Card Pack"];

    static IEnumerable<QVDictionary> GovernorOffers()
    {
        var roster = QVArchiver.LoadAll().governorRoster;
        for (var i = 0; i < cardPacks.Length; i++)
            if (new CardPack(i + 1) is var pack && pack.IsThere(roster)) yield return CardPackOffer(pack, cardPacks[i]);

        if (Governors("daily_enabled", false))
        {
            var governor = roster.DailyDealGovernor(); // with another one comes another price
            yield return Face("dailyDealGovernor", governor, roster.DailyDealCards,
                Governors("daily_governor_override", 0) == -1 ? FileTime.Of(Time.Now.Date.AddDays(1)) : null,
                ("button", QVConstants.QVFormatOrvexPoints(roster.DailyDealPrice)), ("OPCost", Numbers.Stored(roster.DailyDealPrice)));
        }

        if (Governors("usd_pack_enabled", false))
            yield return Face("product", roster.USDDealGovernor(), Governors("usd_pack_card_count", 0),
                Governors("usd_governor_override", 0) == -1 ? FileTime.Of(roster.usdNextRotation.value) : null,
                OnShelf(roster.USDDealSku()));

        static T Governors<T>(string key, T missing) => NXUtils.GetValue(VNRemoteResources.Instance.Governors, key, missing);
    }

    static QVDictionary CardPackOffer(CardPack pack, string title)
    {
        List<string> sure = [];
        if (pack.SureRare > 0) sure.Add(QVLocalization.stringForKey("%@ Rare", Numbers.Shown(pack.SureRare)));
        if (pack.SureEpic > 0) sure.Add(QVLocalization.stringForKey("%@ Epic", Numbers.Shown(pack.SureEpic)));
        return Record("governorPack", title, QVLocalization.stringForKey("%@ Governor Cards", Numbers.Shown(pack.Cards)), $"GovernorPack_{pack.Number}",
            ("button", pack is { Number: 1, Price: 0 } ? "FREE" : QVConstants.QVFormatOrvexPoints(pack.Price)),
            ("OPCost", Numbers.Stored(pack.Price)),
            ("packType", Numbers.Stored(pack.Number)),
            ("info", QVLocalization.stringForKey("Chances of a card",
                Percent(QVGovernorTier.Common), Percent(QVGovernorTier.Rare), Percent(QVGovernorTier.Epic))),
            ("note", sure.Count == 0 ? null : QVLocalization.stringForKey("Guaranteed %@!", string.Join(QVLocalization.Comma, sure))));

        string Percent(QVGovernorTier tier) => Numbers.Shown(100 * pack.ChanceOf(tier), 1);
    }

    static QVDictionary Face(string action, QVGovernor governor, int cards, long? end, params ReadOnlySpan<(string, string?)> more) =>
        Record(action, governor.Name(),
            cards == 1 ? "+1 Governor Card" : QVLocalization.stringForKey("+%@ Governor Cards", Numbers.Shown(cards)),
            governor.Headshot(),
            [
                ("governorTier", $"{governor.tier}"),
                ("note", governor.EffectString(QVLocalization.Comma)),
                ("countdown", end is { } time ? Numbers.Stored(time) : null),
                .. more,
            ]);
}
