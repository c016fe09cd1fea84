namespace Verdanova.World;

// Pays for offers that the player accepts.
public sealed partial class QVGame : IBuyer
{
    /// <summary>Whether the player is receiving something they asked for. Notices about it don't count as unprompted.</summary>
    bool isDelivering;

    public bool CheckCanAct(bool whilePaused = false)
    {
        if (IsOutdated) return false; // a newer copy arrived while the player was asked
        if (whilePaused || !paused) return true;

        ShowPausedMessage();
        return false;
    }

    public bool CanAfford(Price price)
    {
        var lacksPoints = price.Points > QVArchiver.LoadAll().op;
        return !LacksCredits(price) && !lacksPoints;
    }

    public void Refuse(Price price, PricedText refusal, string icon)
    {
        if (LacksCredits(price))
            Goods.ShowNotEnoughCredits(refusal.Format(price, QVConstants.QVFormatCurrency(money)), icon);
        else
            Goods.ShowNotEnoughPoints(refusal.Format(price, Numbers.Format(QVArchiver.LoadAll().op)), icon);
    }

    /// <inheritdoc/>
    /// <remarks>If the delivery fails, the player gets the price back, and the exception is passed on.</remarks>
    public void Buy(Price price, Action deliver) => QVArchiver.WriteAfter(() =>
    {
        try
        {
            SaveAfter(() => PayAndDeliver(price, deliver));
        }
        catch
        {
            Refund(price);
            // The delivery may have saved the lower balance before it failed. During a larger change, the world has to wait.
            SaveChange();
            QVArchiver.LoadAll().Save(QVArchiver.prettyPrint);
            throw;
        }
    });

    void PayAndDeliver(Price price, Action deliver)
    {
        if (price.Credits is { } credits)
            changeMoney(-credits);
        if (price.Points is { } points)
            changeOrvexPoints(-points);

        try
        {
            isDelivering = true;
            deliver();
        }
        finally
        {
            isDelivering = false;
        }
        SaveChange();
    }

    void Refund(Price price)
    {
        if (price.Credits is { } credits)
            changeMoney(credits);
        if (price.Points is { } points)
        {
            changeOrvexPoints(points, saveGame: false);
            orvexPointsSpent -= points;
        }
    }

    /// <summary>Returns whether the world can't pay the credits of a price. Free offers are possible even in debt.</summary>
    bool LacksCredits(Price price) => price.Credits > Math.Max(0, money);

    /// <summary>Tells the player why the world can't be changed now.</summary>
    public void ShowPausedMessage()
    {
        if (!isLTE || limitedTimeEvent?.IsActive(false) == true)
            Show("Game Paused", "Not while paused");
        else if (limitedTimeEvent is { HasNotBegun: true })
            Show("Limited Time Event", "Event waits for its first day");
        else
            Show("Limited Time Event Over", "Event has ended");

        void Show(string title, string text) => Notice.ShowMessage(title, QVLocalization.stringForKey(text), factionIcon());
    }
}
