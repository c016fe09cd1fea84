namespace Verdanova.Game;

// Something costs more than the player has. The store is offered where there is one.
public sealed partial class AppDelegate
{
    /// <param name="summary">In the player's language.</param>
    public static void insufficientMoneyPopupWithSummaryAndIcon(string summary, string icon) =>
        ShowShortage("Not Enough Credits", summary, icon, "Get More Credits", StorePage.Credits);

    /// <inheritdoc cref="insufficientMoneyPopupWithSummaryAndIcon"/>
    public static void ShowShortageOfPoints(string summary, string icon) =>
        ShowShortage("Not Enough Orvex Points", summary, icon, "Get More Orvex Points", StorePage.OrvexPoints);

    static void ShowShortage(string title, string summary, string icon, string offer, StorePage page) =>
        new Notice(QVLocalization.stringForKey(title), summary)
        {
            Icon = icon,
            IsTinted = true,
            No = HasStore ? new(QVLocalization.stringForKey(offer), () => showStore(page)) : null,
        }.Show();
}
