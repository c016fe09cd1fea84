using System.Globalization;

namespace Verdanova.Game;

/// <summary>Handed on as numbers, too.</summary>
public enum StorePage { Featured, OrvexPoints, PlayableWorlds, Credits, FastForward, Merchandise, Governors, Rewards, Discount }

// Goods that reach the player.
public sealed partial class AppDelegate
{
    /// <summary>Kinds of goods: what so many of them are called, and how they get to the player.</summary>
    static readonly Dictionary<string, (Func<int, string> Name, Action<int> Deliver)> goods = new(StringComparer.OrdinalIgnoreCase)
    {
        ["OP"] = (static amount => QVConstants.QVFormatOrvexPoints(amount),
            static amount => deliverOrvexPointsWasPurchase(amount, false, false, false, true)),
        ["credits"] = (static amount => QVConstants.QVFormatCurrency(amount / 1000), static amount => deliverCredits(amount / 1000, true)),
        ["culturepoints"] = (static amount => Counted(amount, "1 Culture Point", "%@ Culture Points"),
            static amount => currentGame.cultureBonus += amount),
        ["fastforward"] = (static amount => Counted(amount, "1 Fast-Forward Hour", "%@ Fast-Forward Hours"),
            static amount => DeliverFastForwardHours(amount, true)),
    };

    /// <summary>
    /// Goods as a kind, a point and an amount, "OP.5", or several of them separated by commas. What is not written so, or of an
    /// unknown kind, is left out.
    /// </summary>
    public static void deliverProduct(string productID, bool isPurchase)
    {
        if (isPurchase) throw new NotImplementedException();
        foreach (var product in productID.Split(','))
        {
            Ashgrove.Log($"Delivering: {product} (isPurchase: {isPurchase})");
            if (Parse(product) is var (kind, amount)) goods[kind].Deliver(amount);
        }
    }

    /// <summary>What the player reads about one of them; "" for what cannot be delivered.</summary>
    public static string nameForProductID(string productID) =>
        Parse(productID) is var (kind, amount) ? goods[kind].Name(amount) : "";

    /// <summary>Screens offer the way to the store only when it is there.</summary>
    public static bool HasStore => Scenes.Names.Contains(nameof(StorePageViewController));

    public static void showStore(StorePage page) => throw new NotImplementedException();

    /// <param name="amount">In thousands.</param>
    public static void deliverCredits(double amount, bool showPopup)
    {
        if (showPopup && hasCompletedTutorial())
            ShowCountingPopup(amount * 1000, "Credits Obtained", "Credits have arrived", QVConstants.Credits(""));
        currentGame.changeMoney(amount);
        currentGame.saveGame(false);
    }

    /// <summary>Hours belong to the installation; a negative amount spends them.</summary>
    public static void DeliverFastForwardHours(int amount, bool showPopup)
    {
        if (showPopup && hasCompletedTutorial())
            ShowCountingPopup(amount, "Fast-Forward Hours Added", "Fast-forward hours have arrived");
        var hours = QVArchiver.LoadInt(QVConstants.QVFastForwardTokens) + amount;
        QVArchiver.Save(Math.Max(0, hours), QVConstants.QVFastForwardTokens);
    }

    public static void deliverOrvexPointsWasPurchase(int amount, bool wasPurchase, bool shouldGetFirstPurchaseBonus, bool wasFromAd,
        bool allowPopup)
    {
        if (wasPurchase) throw new NotImplementedException();
        currentGame.changeOrvexPoints(amount, true, wasFromAd);
        if (allowPopup && amount > 0 && hasCompletedTutorial() && Notice.Open.Count == 0)
            ShowCountingPopup(amount, "Orvex Points Obtained", "Orvex Points have arrived");
    }

    static (string Kind, int Amount)? Parse(string product) =>
        product.Split('.') is [var kind, var number] && goods.ContainsKey(kind)
            && int.TryParse(number, NumberStyles.None, CultureInfo.InvariantCulture, out var amount) ? (kind, amount) : null;

    static string Counted(int amount, string one, string many) =>
        amount == 1 ? QVLocalization.stringForKey(one) : QVLocalization.stringForKey(many, Numbers.Shown(amount));

    static void ShowCountingPopup(double amount, string title, string text, string unit = "") =>
        new Notice(QVLocalization.stringForKey(title), QVLocalization.stringForKey(text, Notice.Count + unit))
        {
            Icon = currentGame.factionIcon(),
            CountTo = amount,
            IsMessage = true,
        }.Show();
}
