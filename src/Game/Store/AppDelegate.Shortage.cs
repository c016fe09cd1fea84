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

    /// <summary>Whether there are credits for it; otherwise the player hears why not. To be asked again when he has said yes: the world goes on.</summary>
    /// <param name="refusal">Looked up; it has room for the price and for what there is.</param>
    /// <param name="first">What it says before that.</param>
    public static bool CanPay(double price, string refusal, string icon, params ReadOnlySpan<string> first)
    {
        if (price <= currentGame.money) return true;
        insufficientMoneyPopupWithSummaryAndIcon(QVLocalization.stringForKey(
            refusal, [.. first, QVConstants.QVFormatCurrency(price), QVConstants.QVFormatCurrency(currentGame.money)]), icon);
        return false;
    }

    /// <param name="text">Looked up; it has room for the price, its unit and the balance.</param>
    public static void RefuseForPoints(string text, int price, string icon) => ShowShortageOfPoints(QVLocalization.stringForKey(text,
        Numbers.Shown(price), QVConstants.PointsWord(price), Numbers.Shown(QVArchiver.LoadAll().op)), icon);

    static void ShowShortage(string title, string summary, string icon, string offer, StorePage page) =>
        new Notice(QVLocalization.stringForKey(title), summary)
        {
            Icon = icon,
            IsTinted = true,
            No = HasStore ? new(QVLocalization.stringForKey(offer), () => showStore(page)) : null,
        }.Show();
}
