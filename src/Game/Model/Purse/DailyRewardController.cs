namespace Verdanova.Game;

/// <summary>Premium points that are still to come, one amount a day.</summary>
public sealed class DailyRewardController
{
    public string lastDeliveryDate = "";
    public List<int> upcomingDeliveries = [];

    /// <summary>Whether an amount was due and given.</summary>
    public bool DeliverReward(bool forceDeliver, bool showPopup)
    {
        var today = Epoch.CurrentDateString();
        if (!forceDeliver && lastDeliveryDate == today) return false;
        lastDeliveryDate = today;
        if (upcomingDeliveries.Count > 0) throw new NotImplementedException();
        return false;
    }
}
