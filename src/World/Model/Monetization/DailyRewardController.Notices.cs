namespace Verdanova.World;

// The messages about the daily premium points.
public sealed partial class DailyRewardController
{
    static SettingGroup Settings => VNRemoteResources.Instance.Store;

    public void ShowDailyRewardPopup(int amount, int daysLeft)
    {
        if (UserInterface.Current.IsStoreOpen) // the store shows how many days are left
            NSNotificationCenter.postNotification(QVConstants.QVNotificationPurchaseComplete);
        var points = Numbers.Format(amount);
        var days = Numbers.Format(Settings.Get<int>("daily_reward_number_of_days"));
        var bonus = Numbers.Format(Settings.Get<int>("daily_on_purchase_bonus"));
        var text = daysLeft switch
        {
            0 => QVLocalization.stringForKey("Daily points: the last day", points, days, bonus),
            1 => QVLocalization.stringForKey("Daily points: one day left", points, days, bonus),
            _ => QVLocalization.stringForKey("Daily points: days left", points, Numbers.Format(daysLeft)),
        };

        var product = Settings.Get<string>("daily_op_sku");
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
