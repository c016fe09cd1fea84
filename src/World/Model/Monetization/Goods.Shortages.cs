namespace Verdanova.World;

/// <summary>Handed on as numbers, too.</summary>
public enum StorePage { Featured, OrvexPoints, PlayableWorlds, Credits, FastForward, Merchandise, Governors, Rewards, Discount }

// The way to the store, for who hasn't got enough.
public static partial class Goods
{
    public static void ShowStore(StorePage page) => UserInterface.Current.ShowStore(page);

    /// <summary>Something costs more than the player has.</summary>
    /// <param name="summary">In the player's language.</param>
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
