namespace Verdanova.Game;

// What the player reads about the points of each day.
public sealed partial class DailyRewardController
{
    static T Setting<T>(string key, T missing) => NXUtils.GetValue(VNRemoteResources.Instance.Store, key, missing);

    public partial void ShowDailyRewardPopup(int amount, int daysLeft)
    {
        if (Scenes.Active == nameof(StorePageViewController)) // it says how many days are left
            NSNotificationCenter.postNotification(QVConstants.QVNotificationPurchaseComplete);
        var (points, days) = (Numbers.Shown(amount), Numbers.Shown(Setting("daily_reward_number_of_days", 0)));
        var (bonus, product) = (Numbers.Shown(Setting("daily_on_purchase_bonus", 0)), Setting("daily_op_sku", ""));
        var isThere = Goods.IsOnShelf(product);
        Show(daysLeft switch
        {
            0 => QVLocalization.stringForKey("Daily points: the last day", points, days, bonus),
            1 => QVLocalization.stringForKey("Daily points: one day left", points, days, bonus),
            _ => QVLocalization.stringForKey("Daily points: days left", points, Numbers.Shown(daysLeft)),
        }, Tidings.Aside, new(isThere ? QVLocalization.stringForKey("Add %@ Days", days) : QVLocalization.stringForKey("Received"), () => Goods.Take(product), isThere));
    }

    public partial void ShowDailyRewardPurchasePopup(int firstDayBonus, int dailyAmount, int daysAdded)
    {
        var (bonus, daily) = (Numbers.Shown(firstDayBonus), Numbers.Shown(dailyAmount));
        Show(upcomingDeliveries is { Count: > 0 and var left }
            ? QVLocalization.stringForKey("Daily points: days added", Numbers.Shown(daysAdded), Numbers.Shown(daysAdded + left), bonus)
            : QVLocalization.stringForKey("Daily points: begun", daily, bonus, Numbers.Shown(dailyAmount + firstDayBonus), daily,
                Numbers.Shown(daysAdded - 1)));
    }

    static void Show(string text, Tidings? kind = null, Answer? more = null) =>
        new Notice(QVLocalization.stringForKey("Daily Reward"), text) { Icon = QVGame.Current.factionIcon(), No = more, Kind = kind }.Show();
}
