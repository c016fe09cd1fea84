namespace Verdanova.World;

// The messages about the daily premium points.
public sealed partial class DailyRewardController
{
    static T Setting<T>(string key, T missing) => NXUtils.GetValue(VNRemoteResources.Instance.Store, key, missing);

    public void ShowDailyRewardPopup(int amount, int daysLeft)
    {
        if (Scenes.Active == "StorePageViewController") // the store shows how many days are left
            NSNotificationCenter.postNotification(QVConstants.QVNotificationPurchaseComplete);
        var points = Numbers.Format(amount);
        var days = Numbers.Format(Setting("daily_reward_number_of_days", 0));
        var bonus = Numbers.Format(Setting("daily_on_purchase_bonus", 0));
        var product = Setting("daily_op_sku", "");
        var isThere = Goods.IsAvailable(product);
        Show(daysLeft switch
        {
            0 => QVLocalization.stringForKey("Daily points: the last day", points, days, bonus),
            1 => QVLocalization.stringForKey("Daily points: one day left", points, days, bonus),
            _ => QVLocalization.stringForKey("Daily points: days left", points, Numbers.Format(daysLeft)),
        }, NoticeKind.Aside,
        new(isThere ? QVLocalization.stringForKey("Add %@ Days", days) : QVLocalization.stringForKey("Received"),
        () => Goods.DeliverIfAvailable(product), isThere));
    }

    public void ShowDailyRewardPurchasePopup(int firstDayBonus, int dailyAmount, int daysAdded)
    {
        var bonus = Numbers.Format(firstDayBonus);
        var daily = Numbers.Format(dailyAmount);
        Show(upcomingDeliveries is { Count: > 0 and var left }
            ? QVLocalization.stringForKey("Daily points: days added", Numbers.Format(daysAdded), Numbers.Format(daysAdded + left),
                bonus)
            : QVLocalization.stringForKey("Daily points: begun", daily, bonus, Numbers.Format(dailyAmount + firstDayBonus), daily,
                Numbers.Format(daysAdded - 1)));
    }

    static void Show(string text, NoticeKind? kind = null, Answer? more = null) =>
        new Notice(QVLocalization.stringForKey("Daily Reward"), text)
        {
            Icon = QVGame.Current.factionIcon(),
            No = more,
            Kind = kind,
        }.Show();
}
