namespace Verdanova.Game;

// The world pays for what its player is offered.
public sealed partial class QVGame : IBuyer
{
    public bool MayAct()
    {
        if (Current != this && Current.gameID == gameID) return false; // while the player was asked, a newer copy came from the cloud
        if (paused) AppDelegate.showPausedPopup();
        return !paused;
    }

    public bool Has(Price price) => !(price.Credits > money || price.Points > QVArchiver.LoadAll().op);

    public void Refuse(Price price, PricedText refusal, string icon)
    {
        if (price.Credits > money) AppDelegate.insufficientMoneyPopupWithSummaryAndIcon(refusal.With(price, QVConstants.QVFormatCurrency(money)), icon);
        else AppDelegate.ShowShortageOfPoints(refusal.With(price, Numbers.Shown(QVArchiver.LoadAll().op)), icon);
    }

    public void Buy(Price price, Action goods) => SaveAfter(() =>
    {
        if (price.Credits is { } credits) changeMoney(-credits);
        if (price.Points is { } points) changeOrvexPoints(-points);
        goods();
        saveGame(false);
    });

    public void Track(Deed deed, Price price) => AppDelegate.TrackDeed(deed, price.Credits is { } credits ? EconomyChange.Credits(-credits)
        : price.Points is { } points ? EconomyChange.Points(-points) : null);
}
