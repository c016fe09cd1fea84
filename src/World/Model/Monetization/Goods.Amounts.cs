namespace Verdanova.World;

// Delivers premium points, credits, and fast-forward hours.
public static partial class Goods
{
    /// <summary>Whether the next pack of premium points to be delivered is the one on sale.</summary>
    public static bool IsNextPackOnSale { get; set; }

    static int DailyPoints => Settings.Get<int>("daily_op_amount");

    /// <param name="amount">In thousands of credits.</param>
    /// <param name="world">The world that receives the credits, or null for the world in play.</param>
    public static void DeliverCredits(double amount, bool showPopup, QVGame? world = null)
    {
        world ??= QVGame.Current;
        if (showPopup && world.HasCompletedTutorial)
            ShowCounting(amount * 1000, "Credits Obtained", "Credits have arrived", QVConstants.AddCurrencyName(""));
        world.changeMoney(amount);
        world.SaveChange();
    }

    /// <summary>Adds fast-forward hours, which all worlds share. A negative amount spends them.</summary>
    public static void DeliverHours(int amount, bool showPopup)
    {
        if (showPopup && QVGame.Current.HasCompletedTutorial)
        {
            var text = amount == 1 ? "A fast-forward hour has arrived" : "Fast-forward hours have arrived";
            ShowCounting(amount, "Fast-Forward Hours Added", text);
        }

        var hours = QVArchiver.LoadInt(QVConstants.QVFastForwardTokens) + amount;
        QVArchiver.Save(Math.Max(0, hours), QVConstants.QVFastForwardTokens);
    }

    /// <param name="hasBonus">Whether to add the bonus for the player's first pack of premium points.</param>
    public static void DeliverPoints(int amount, bool wasPurchase = false, bool hasBonus = false, bool wasFromAd = false,
        bool showPopup = true)
    {
        if (wasPurchase && hasBonus)
            amount += PointPacks.BonusFor(amount);
        if (wasPurchase)
            QVGame.Current.orvexPointsPurchased += amount;
        QVGame.Current.changeOrvexPoints(amount, saveGame: false, wasFromAd);
        Save(QVGame.Current);
        if (showPopup && amount > 0 && QVGame.Current.HasCompletedTutorial && Notice.Open.Count == 0)
            ShowCounting(amount, "Orvex Points Obtained", "Orvex Points have arrived");
    }

    /// <summary>Shows a message with a number that counts up to an amount.</summary>
    /// <param name="title">The title in the player's language.</param>
    /// <param name="text">
    /// The text in the player's language, with <see cref="Notice.NumberPlaceholder"/> in place of the number.
    /// </param>
    public static void ShowCounting(string title, string text, double amount) => new Notice(title, text)
    {
        Icon = QVGame.Current.factionIcon(),
        CountTo = amount,
        IsMessage = true,
    }.Show();

    static void ShowCounting(double amount, string title, string text, string unit = "")
    {
        var translatedText = QVLocalization.stringForKey(text, Notice.NumberPlaceholder + unit);
        ShowCounting(QVLocalization.stringForKey(title), translatedText, amount);
    }

    static void DeliverPointPack(Product pack)
    {
        DeliverPoints(PointPacks.AmountOf(pack.Id, IsNextPackOnSale), pack.IsPurchase, hasBonus: true);
        if (IsNextPackOnSale)
            PointPacks.NoteSale(pack.Id);
        IsNextPackOnSale = false;
    }

    /// <summary>Delivers a bonus at once, and premium points on each of several days.</summary>
    static void DeliverDailyPoints(Product product)
    {
        var bonus = Settings.Get<int>("daily_on_purchase_bonus");
        var days = Settings.Get<int>("daily_reward_number_of_days");
        QVArchiver.DailyRewards().ShowDailyRewardPurchasePopup(bonus, DailyPoints, days);
        QVArchiver.DailyRewards().AddDailyRewards(DailyPoints, days);
        if (bonus > 0)
            DeliverPoints(bonus, product.IsPurchase, showPopup: false);
    }

    /// <summary>Delivers a fast-forward pack. Its contents are in the settings under its duration, such as "24_hour".</summary>
    static void DeliverHourPack(Product pack)
    {
        string[] durations = ["24_hour", "7_day", "15_day", "30_day"];
        var duration = Array.Find(durations, duration => Settings.Get<string>($"{duration}_fastforward_pack_sku") == pack.Id);
        if (duration != null)
            DeliverAll(Settings.Get<string>($"{duration}_fastforward_pack_items"), pack.World, isPurchase: true);
        else
            Log.Debug($"Could not find sku for product id: {pack.Id}");
    }

    /// <summary>Saves a world or, if it hasn't started, at least the data that all worlds share.</summary>
    static void Save(QVGame world)
    {
        world.SaveChange();
        if (!world.hasStarted)
            QVArchiver.LoadAll().Save(QVArchiver.prettyPrint);
    }
}
