namespace Verdanova.World;

/// <summary>Delivers premium points that the player gets one day at a time.</summary>
public sealed partial class DailyRewardController
{
    /// <summary>The last day on which the player was in the game, even if there was nothing to deliver.</summary>
    public string lastDeliveryDate = "";

    /// <summary>The amounts for the coming days, the next one first.</summary>
    public List<int> upcomingDeliveries = [];

    /// <summary>Adds the same amount for several days. If no earlier ones are left, delivers the first amount at once.</summary>
    public void AddDailyRewards(int amount, int days)
    {
        upcomingDeliveries ??= [];
        upcomingDeliveries.AddRange(Enumerable.Repeat(amount, days));
        if (upcomingDeliveries.Count == days)
            DeliverReward(forceDeliver: true, showPopup: false);
    }

    /// <summary>Delivers the premium points for today, if there are any.</summary>
    /// <returns>Whether any points were delivered.</returns>
    public bool DeliverReward(bool forceDeliver, bool showPopup)
    {
        var today = Epoch.CurrentDateString();
        if (!forceDeliver && lastDeliveryDate == today) return false;

        lastDeliveryDate = today;
        if (upcomingDeliveries is not [var amount, ..]) return false;

        upcomingDeliveries.RemoveAt(0);
        GiveDailyReward(amount, upcomingDeliveries.Count, showPopup);
        return true;
    }

    public void GiveDailyReward(int amount, int daysLeft, bool showPopup)
    {
        QVGame.Current.orvexPointsPurchased += amount;
        QVGame.Current.changeOrvexPoints(amount);
        if (showPopup)
            ShowDailyRewardPopup(amount, daysLeft);
    }
}
