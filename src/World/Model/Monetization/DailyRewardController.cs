namespace Verdanova.World;

/// <summary>Premium points that are still to come, one amount a day.</summary>
public sealed partial class DailyRewardController
{
    /// <summary>The last day on which the player was here, whether there was something to give or not.</summary>
    public string lastDeliveryDate = "";

    /// <summary>The next one first.</summary>
    public List<int> upcomingDeliveries = [];

    /// <summary>The first amount comes at once if no other is still to come.</summary>
    public void AddDailyRewards(int amount, int days)
    {
        upcomingDeliveries ??= [];
        upcomingDeliveries.AddRange(Enumerable.Repeat(amount, days));
        if (upcomingDeliveries.Count == days) DeliverReward(forceDeliver: true, showPopup: false);
    }

    /// <summary>Whether an amount was due and given.</summary>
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
        if (showPopup) ShowDailyRewardPopup(amount, daysLeft);
    }
}
