namespace Verdanova.World;

/// <summary>The pages of the store. Their order matters, because they are also identified by number.</summary>
public enum StorePage { Featured, OrvexPoints, PlayableWorlds, Credits, FastForward, Merchandise, Governors, Rewards, Discount }

// Leads a player who can't pay for something to the store.
public static partial class Goods
{
    public static void ShowStore(StorePage page) => UserInterface.Current.ShowStore(page);

    /// <summary>Tells the player that something costs more than they have, with a button that leads to the store.</summary>
    /// <param name="summary">The text in the player's language.</param>
    public static void ShowNotEnoughCredits(string summary, string icon) =>
        ShowNotEnough("Not Enough Credits", summary, icon, "Get More Credits", StorePage.Credits);

    /// <inheritdoc cref="ShowNotEnoughCredits"/>
    public static void ShowNotEnoughPoints(string summary, string icon) =>
        ShowNotEnough("Not Enough Orvex Points", summary, icon, "Get More Orvex Points", StorePage.OrvexPoints);

    static void ShowNotEnough(string title, string summary, string icon, string offer, StorePage page) =>
        new Notice(QVLocalization.stringForKey(title), summary)
        {
            Icon = icon,
            IsTinted = true,
            No = new(QVLocalization.stringForKey(offer), () => ShowStore(page)),
        }.Show();
}
