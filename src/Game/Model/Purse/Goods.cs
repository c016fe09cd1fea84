using System.Globalization;

namespace Verdanova.Game;

/// <summary>Handed on as numbers, too.</summary>
public enum StorePage { Featured, OrvexPoints, PlayableWorlds, Credits, FastForward, Merchandise, Governors, Rewards, Discount }

/// <summary>What reaches the player, and the way to the store when he hasn't got enough.</summary>
public static class Goods
{
    static readonly string[] governorPacks = ["Bronze Governor Pack", "Silver Governor Pack", "Gold Governor Pack"];

    /// <summary>By their kinds: what so many of them are called, and how they get to the player.</summary>
    static readonly Dictionary<string, (Func<int, string> Name, Action<int> Deliver)> kinds = new(StringComparer.OrdinalIgnoreCase)
    {
        ["OP"] = (static amount => QVConstants.QVFormatOrvexPoints(amount),
            static amount => DeliverPoints(amount)),
        ["credits"] = (static amount => QVConstants.QVFormatCurrency(amount / 1000), static amount => DeliverCredits(amount / 1000, true)),
        ["culturepoints"] = (static amount => Counted(amount, "1 Culture Point", "%@ Culture Points"),
            static amount => QVGame.Current.cultureBonus += amount),
        ["fastforward"] = (static amount => Counted(amount, "1 Fast-Forward Hour", "%@ Fast-Forward Hours"),
            static amount => DeliverHours(amount, true)),
        ["pack.governor"] = (static pack => QVLocalization.stringForKey(governorPacks.ElementAtOrDefault(pack - 1) ?? ""),
            static pack => new CardPack(pack).OpenFor(Governors)),
    };

    static Goods()
    {
        foreach (var tier in Enum.GetValues<QVGovernorTier>()[..(int)QVGovernorTier.Count])
            kinds[$"governorcards.{tier}"] = (cards => Counted(cards, $"1 {tier} Governor Card", $"%@ {tier} Governor Cards"),
                cards => Governors.AwardShards(tier, cards));
        foreach (var type in Enum.GetValues<QVGovernorType>()[..(int)QVGovernorType.Count])
            kinds[$"governor.{(int)type}"] = (cards => NameOfCards(type, cards),
                cards => Governors.Award(QVGovernor.GovernorForType(type), cards));
    }

    static QVGovernorRoster Governors => QVArchiver.LoadAll().governorRoster;

    /// <summary>
    /// Goods as a kind, a point and an amount, "OP.5" or "governor.3.1", or several of them separated by commas. What is not
    /// written so, or of an unknown kind, is left out.
    /// </summary>
    public static void Deliver(string products)
    {
        foreach (var product in products.Split(','))
        {
            Ashgrove.Log($"Delivering: {product}");
            if (Parse(product) is var (kind, amount)) kinds[kind].Deliver(amount);
        }
        if (Governors.RecentReceipts().Count == 0) return;
        QVGame.Current.saveGame(false);
        Governors.ShowGovernorCardReceipts();
    }

    /// <summary>What the player reads about one of them; "" for what cannot be delivered.</summary>
    public static string NameOf(string product) =>
        Parse(product) is var (kind, amount) ? kinds[kind].Name(amount) : "";

    /// <summary>All of them in a line: "100 OP & 5 Culture Points".</summary>
    public static string Listed(string products)
    {
        string[] names = [.. products.Split(',', StringSplitOptions.TrimEntries).CountBy(static product => product)
            .Select(static product => NameOf(product.Key) + (product.Value > 1 ? $" x{Numbers.Shown(product.Value)}" : ""))];
        return names.Length < 2 ? names[0] : $"{string.Join(", ", names[..^1])}{(names.Length > 2 ? "," : "")} & {names[^1]}";
    }

    /// <summary>The name of the picture of the first of them.</summary>
    public static string IconOf(string products) => products.Split(',')[0].ToLowerInvariant().Split('.') switch
    {
        ["op", ..] => "Currency_OP",
        ["fastforward", ..] => "Currency_FastForward",
        ["culturepoints", ..] => "Icon_Culture",
        ["governor", var type, ..] => $"Governor_{type}_Hex",
        ["governorcards", var tier, ..] => $"GovernorHex_{tier}",
        ["pack", "governor", var pack] => $"GovernorPack_{pack}",
        _ => "Currency_Credits",
    };

    /// <summary>The way to the store is offered only when it is there.</summary>
    public static bool HasStore => Scenes.Names.Contains("StorePageViewController");

    public static void ShowStore(StorePage page) => AppDelegate.showStore(page);

    /// <param name="amount">In thousands.</param>
    public static void DeliverCredits(double amount, bool showPopup)
    {
        if (showPopup && QVGame.Current.HasCompletedTutorial)
            ShowCountingPopup(amount * 1000, "Credits Obtained", "Credits have arrived", QVConstants.Credits(""));
        QVGame.Current.changeMoney(amount);
        QVGame.Current.saveGame(false);
    }

    /// <summary>Hours belong to the installation; a negative amount spends them.</summary>
    public static void DeliverHours(int amount, bool showPopup)
    {
        if (showPopup && QVGame.Current.HasCompletedTutorial)
            ShowCountingPopup(amount, "Fast-Forward Hours Added", "Fast-forward hours have arrived");
        var hours = QVArchiver.LoadInt(QVConstants.QVFastForwardTokens) + amount;
        QVArchiver.Save(Math.Max(0, hours), QVConstants.QVFastForwardTokens);
    }

    public static void DeliverPoints(int amount, bool wasFromAd = false, bool showPopup = true)
    {
        QVGame.Current.changeOrvexPoints(amount, true, wasFromAd);
        if (showPopup && amount > 0 && QVGame.Current.HasCompletedTutorial && Notice.Open.Count == 0)
            ShowCountingPopup(amount, "Orvex Points Obtained", "Orvex Points have arrived");
    }

    /// <summary>Something costs more than the player has. The store is offered where there is one.</summary>
    /// <param name="summary">In the player's language.</param>
    public static void TellOfMissingCredits(string summary, string icon) =>
        TellOfShortage("Not Enough Credits", summary, icon, "Get More Credits", StorePage.Credits);

    /// <inheritdoc cref="TellOfMissingCredits"/>
    public static void TellOfMissingPoints(string summary, string icon) =>
        TellOfShortage("Not Enough Orvex Points", summary, icon, "Get More Orvex Points", StorePage.OrvexPoints);

    static void TellOfShortage(string title, string summary, string icon, string offer, StorePage page) =>
        new Notice(QVLocalization.stringForKey(title), summary)
        {
            Icon = icon,
            IsTinted = true,
            No = HasStore ? new(QVLocalization.stringForKey(offer), () => ShowStore(page)) : null,
        }.Show();

    static (string Kind, int Amount)? Parse(string product) =>
        product.LastIndexOf('.') is > 0 and var point && kinds.ContainsKey(product[..point])
            && int.TryParse(product[(point + 1)..], NumberStyles.None, CultureInfo.InvariantCulture, out var amount)
            ? (product[..point], amount) : null;

    static string NameOfCards(QVGovernorType governor, int cards)
    {
        var name = QVLocalization.stringForKey(QVGovernor.GovernorForType(governor).Name());
        return cards == 1 ? QVLocalization.stringForKey("1 card for %@", name)
            : QVLocalization.stringForKey("%@ cards for %@", Numbers.Shown(cards), name);
    }

    static string Counted(int amount, string one, string many) =>
        amount == 1 ? QVLocalization.stringForKey(one) : QVLocalization.stringForKey(many, Numbers.Shown(amount));

    static void ShowCountingPopup(double amount, string title, string text, string unit = "") =>
        new Notice(QVLocalization.stringForKey(title), QVLocalization.stringForKey(text, Notice.Count + unit))
        {
            Icon = QVGame.Current.factionIcon(),
            CountTo = amount,
            IsMessage = true,
        }.Show();
}
