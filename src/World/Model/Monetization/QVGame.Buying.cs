namespace Verdanova.World;

// The world pays for what its player is offered.
public sealed partial class QVGame : IBuyer
{
    /// <summary>The player gets what he has asked for: what is told meanwhile doesn't come by itself.</summary>
    bool isDelivering;

    public bool CheckCanAct(bool whilePaused = false)
    {
        if (IsOutdated) return false; // while the player was asked
        if (whilePaused || !paused) return true;
        ShowPausedMessage();
        return false;
    }

    public bool Has(Price price) => !(LacksCredits(price) || price.Points > QVArchiver.LoadAll().op);

    public void Refuse(Price price, PricedText refusal, string icon)
    {
        if (LacksCredits(price)) Goods.ShowNotEnoughCredits(refusal.With(price, QVConstants.QVFormatCurrency(money)), icon);
        else Goods.ShowNotEnoughPoints(refusal.With(price, Numbers.Format(QVArchiver.LoadAll().op)), icon);
    }

    public void Buy(Price price, Action goods) => SaveAfter(() =>
    {
        if (price.Credits is { } credits) changeMoney(-credits);
        if (price.Points is { } points) changeOrvexPoints(-points);
        try
        {
            isDelivering = true;
            goods();
        }
        finally
        {
            isDelivering = false;
        }
        saveGame(false);
    });

    /// <summary>What costs nothing can be had in debt, too.</summary>
    bool LacksCredits(Price price) => price.Credits > Math.Max(0, money);

    /// <summary>Why the world cannot be changed now.</summary>
    public void ShowPausedMessage()
    {
        var (title, text) = !isLTE || limitedTimeEvent?.IsActive(false) == true ? ("Game Paused", "Not while paused")
            : limitedTimeEvent is { HasNotBegun: true } ? ("Limited Time Event", "Event waits for its first day")
            : ("Limited Time Event Over", "Event has ended");
        Notice.ShowMessage(title, QVLocalization.stringForKey(text), factionIcon());
    }
}
