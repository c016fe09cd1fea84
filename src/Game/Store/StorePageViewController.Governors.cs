namespace Verdanova.Game;

// Offers of governor cards: packs with random cards, and two changing deals, each for the cards of one governor.
public sealed partial class StorePageViewController
{
    /// <summary>The titles of the card packs, which are numbered from 1.</summary>
    static readonly string[] cardPackTitles = ["Free Daily Pack", "Silver Card Pack", "Gold Card Pack"];

    /// <summary>The value of a setting for a governor if the game chooses the governor itself.</summary>
    const int ChosenByGame = -1;

    static SettingGroup GovernorSettings => VNRemoteResources.Instance.Governors;

    static IEnumerable<QVDictionary> GetGovernorOffers()
    {
        var roster = QVArchiver.LoadAll().governorRoster;
        for (var number = 1; number <= cardPackTitles.Length; number++)
        {
            var pack = new CardPack(number);
            if (pack.IsAvailable(roster))
                yield return CreateCardPackOffer(pack, title: cardPackTitles[number - 1]);
        }
        if (GovernorSettings.Get<bool>("daily_enabled"))
            yield return CreateDailyDealOffer(roster);
        if (GovernorSettings.Get<bool>("usd_pack_enabled"))
            yield return CreateRotatingDealOffer(roster);
    }

    /// <summary>Creates the offer of cards for premium points. Their governor usually changes every day.</summary>
    static QVDictionary CreateDailyDealOffer(QVGovernorRoster roster)
    {
        var governor = roster.DailyDealGovernor(); // this may choose a new governor, with another price
        var changesDaily = GovernorSettings.Get<int>("daily_governor_override") == ChosenByGame;
        DateTime? end = changesDaily ? Time.Now.Date.AddDays(1) : null;
        return CreateGovernorOffer("dailyDealGovernor", governor, roster.DailyDealCards, end,
            ("button", QVConstants.QVFormatOrvexPoints(roster.DailyDealPrice)),
            ("OPCost", Numbers.ToInvariantString(roster.DailyDealPrice)));
    }

    /// <summary>Creates the offer of cards as a product. Their governor usually changes after a few days.</summary>
    static QVDictionary CreateRotatingDealOffer(QVGovernorRoster roster)
    {
        var governor = roster.USDDealGovernor(); // this may choose a new governor, and the date of the next change
        var cards = GovernorSettings.Get<int>("usd_pack_card_count");
        var rotates = GovernorSettings.Get<int>("usd_governor_override") == ChosenByGame;
        DateTime? end = rotates ? roster.usdNextRotation.value : null;
        return CreateGovernorOffer("product", governor, cards, end, ProductFields(roster.USDDealSku()));
    }

    static QVDictionary CreateCardPackOffer(CardPack pack, string title)
    {
        // Only the daily pack can be free, because the button for free packs always delivers that one.
        var isFree = pack is { Number: 1, Price: 0 };
        var button = isFree ? StoreOffer.FreeButton : QVConstants.QVFormatOrvexPoints(pack.Price);

        var subtitle = QVLocalization.stringForKey("%@ Governor Cards", Numbers.Format(pack.Cards));
        var chances = QVLocalization.stringForKey("Chances of a card",
            FormatChance(QVGovernorTier.Common), FormatChance(QVGovernorTier.Rare), FormatChance(QVGovernorTier.Epic));
        return CreateOffer("governorPack", title, subtitle, $"GovernorPack_{pack.Number}",
            ("button", button),
            ("OPCost", Numbers.ToInvariantString(pack.Price)),
            ("packType", Numbers.ToInvariantString(pack.Number)),
            ("info", chances),
            ("note", DescribeGuaranteedCards(pack)));

        string FormatChance(QVGovernorTier tier) => Numbers.Format(100 * pack.ChanceOf(tier), 1);
    }

    /// <summary>Returns a text about the cards that are always in a pack, or null if all cards are random.</summary>
    static string? DescribeGuaranteedCards(CardPack pack)
    {
        List<string> guarantees = [];
        if (pack.GuaranteedRare > 0)
            guarantees.Add(QVLocalization.stringForKey("%@ Rare", Numbers.Format(pack.GuaranteedRare)));
        if (pack.GuaranteedEpic > 0)
            guarantees.Add(QVLocalization.stringForKey("%@ Epic", Numbers.Format(pack.GuaranteedEpic)));
        if (guarantees.Count == 0) return null;
        return QVLocalization.stringForKey("Guaranteed %@!", string.Join(QVLocalization.ListSeparator, guarantees));
    }

    /// <param name="end">When the offer changes, or null if it stays the same.</param>
    static QVDictionary CreateGovernorOffer(string action, QVGovernor governor, int cards, DateTime? end,
        params ReadOnlySpan<(string, string?)> more)
    {
        var subtitle = cards == 1 ? "+1 Governor Card" : QVLocalization.stringForKey("+%@ Governor Cards", Numbers.Format(cards));
        return CreateOffer(action, governor.Name(), subtitle, governor.Headshot(),
            [
                ("governorTier", $"{governor.tier}"),
                ("note", governor.EffectString(QVLocalization.ListSeparator)),
                ("countdown", end is { } date ? Numbers.ToInvariantString(FileTime.FromDate(date)) : null),
                .. more,
            ]);
    }
}
