namespace Verdanova.World;

// The messages about the daily premium points.
public sealed partial class DailyRewardController
{
    static T Setting<T>(string key, T missing) => NXUtils.GetValue(VNRemoteResources.Instance.Store, key, missing);

    public void ShowDailyRewardPopup(int amount, int daysLeft)
    {
        if (UserInterface.Current.IsStoreOpen) // the store shows how many days are left
            NSNotificationCenter.postNotification(QVConstants.QVNotificationPurchaseComplete);
        var points = Numbers.Format(amount);
        var days = Numbers.Format(Setting("daily_reward_number_of_days", 0));
        var bonus = Numbers.Format(Setting("daily_on_purchase_bonus", 0));
        var text = daysLeft switch
        {
            0 => QVLocalization.stringForKey("Daily points: the last day", points, days, bonus),
            1 => QVLocalization.stringForKey("Daily points: one day left", points, days, bonus),
            _ => QVLocalization.stringForKey("Daily points: days left", points, Numbers.Format(daysLeft)),
        };

        var product = Setting("daily_op_sku", "");
        var canExtend = Goods.IsAvailable(product);
        var title = canExtend ? QVLocalization.stringForKey("Add %@ Days", days) : QVLocalization.stringForKey("Received");
        Show(text, NoticeKind.Aside, new(title, () => Goods.DeliverIfAvailable(product), canExtend));
    }

    public void ShowDailyRewardPurchasePopup(int firstDayBonus, int dailyAmount, int daysAdded)
    {
        var bonus = Numbers.Format(firstDayBonus);
        var daily = Numbers.Format(dailyAmount);
        var daysLeft = upcomingDeliveries?.Count ?? 0;
        if (daysLeft > 0)
        {
            Show(QVLocalization.stringForKey("Daily points: days added",
                Numbers.Format(daysAdded), Numbers.Format(daysAdded + daysLeft), bonus));
        }
        else
        {
            Show(QVLocalization.stringForKey("Daily points: begun",
                daily, bonus, Numbers.Format(dailyAmount + firstDayBonus), daily, Numbers.Format(daysAdded - 1)));
        }
    }

    static void Show(string text, NoticeKind? kind = null, Answer? more = null) =>
        new Notice(QVLocalization.stringForKey("Daily Reward"), text)
        {
            Icon = QVGame.Current.factionIcon(),
            No = more,
            Kind = kind,
        }.Show();
}
