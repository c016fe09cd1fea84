namespace Verdanova.Game;

// Transmissions offer a reward for watching a film. Owners of the signal tower get the reward without the film.
public static partial class AdManagerExtensions
{
    /// <param name="Text">
    /// The translation key of the message, with placeholders for the sender, the amount, and, for boosts, a remark.
    /// </param>
    sealed record Transmission(string Icon, string Text, string Yes, bool IsTinted = false);

    static readonly Dictionary<AdReward, Transmission> transmissions = new()
    {
        [AdReward.FreeOPs] = new("OPTier_4", "Transmission with free supplies", "Collect"),
        [AdReward.AdOPs] = new("OPTier_4", "Transmission for points", "Free Orvex Points"),
        [AdReward.CreditBoostMines] = new("CreditTier_2", "Transmission for mines", "Mining Revenue Boost"),
        [AdReward.CreditBoostCulture] = new("CreditTier_2", "Transmission for culture", "Culture Revenue Boost"),
        [AdReward.CreditBoostBoth] = new("CreditTier_3", "Transmission for mines and culture", "Revenue Boost"),
        [AdReward.BirthrateBoost] = new("Zone_5", "Transmission for families", "Birthrate Boost", IsTinted: true),
    };

    static int BoostPercent => AdManager.Setting("boost_percent", 200);

    static bool IsBoost(AdReward reward) => reward is >= AdReward.CreditBoostMines and <= AdReward.BirthrateBoost;

    /// <summary>Offers a reward to the player, who can decline it.</summary>
    public static void ShowRewardPopup(this AdManager ads, AdLocation location, AdReward reward)
    {
        reward = PickReward(ads, location, reward);
        var transmission = transmissions[reward];
        var isBoost = IsBoost(reward);
        var amount = reward == AdReward.FreeOPs ? PickFreePoints(mayBeMany: true) : GetAmount(reward);

        var popup = AddQuestion("Incoming Transmission", transmission.Icon, transmission.IsTinted);
        popup.setNoTitle(QVLocalization.stringForKey("Decline"));
        popup.setYesTitle(QVLocalization.stringForKey(transmission.Yes));
        popup.setYesBlock(() =>
        {
            if (reward == AdReward.FreeOPs)
                QVGame.Current.changeOrvexPoints(amount, true, fromAds: true);
            else
                ads.showRewardedVideo(reward, isBoost ? amount / 100f : amount, location);
        });

        var text = popup.Count(DescribeTransmission(transmission, location, isBoost, ""), amount, seconds: 1);
        if (isBoost)
            AddCountdownBarToPopup(popup, text, Time.Now.AddSeconds(QVGame.Current.BoostLeft(reward)));
        popup.showAnimated(true, 0.1f);
    }

    /// <summary>Delivers a reward at once, and adds an entry to the log of transmissions.</summary>
    public static void AddShowRewardPopup(this AdManager ads, AdLocation location, AdReward reward)
    {
        reward = PickReward(ads, location, reward);
        var world = QVGame.Current;
        var isBoost = IsBoost(reward);
        var amount = reward == AdReward.FreeOPs ? PickFreePoints(mayBeMany: false) : GetAmount(reward);
        var secondsLeft = reward == AdReward.CreditBoostBoth ? world.mineBoostSecondsRemaining : world.BoostLeft(reward);

        var remark = secondsLeft < 1
            ? ""
            : QVLocalization.stringForKey("Boost is added to the last one", RKConstants.Duration(secondsLeft));
        var text = DescribeTransmission(transmissions[reward], location, isBoost, remark)
            .Replace(Notice.NumberPlaceholder, Numbers.ToInvariantString(amount));

        world.SaveAfter(() =>
        {
            if (reward == AdReward.FreeOPs)
                world.changeOrvexPoints(amount, true, fromAds: true);
            else
                ads.ShowRewardedVideo(reward, isBoost ? amount / 100f : amount, location);
            world.AddEventEntry(
                QVLocalization.stringForKey(reward == AdReward.FreeOPs ? "Incoming Transmission" : transmissions[reward].Yes),
                "\n" + text);
        });
    }

    /// <summary>
    /// Adds a bar below the text, which shows how long the current boost still lasts and how long it can last at most.
    /// </summary>
    public static void AddCountdownBarToPopup(QVPermissionPopup popup, RKCountingLabel label, DateTime endDate)
    {
        const float Height = 5, TextHeight = 15;
        label.Node.setHeight(label.Node.height() - Height - TextHeight);
        var left = label.Node.left();
        var top = label.Node.bottom();
        var width = label.Node.width();
        var bar = UIKit.addProgressBar(left, top, width, Height, popup.popupView);
        bar.setProgress((float)(endDate.TimeIntervalSinceNow() / QVGame.LongestBoost));

        var countdownFrame = new Rect(left, top - Height, width / 2, TextHeight);
        var countdown = UIKit.AddCountdown(popup.popupView, countdownFrame, QVLocalization.stringForKey("Boost left: @time"),
            endDate, 12, RKDurationStringStyle.Clock);
        countdown.shouldWorkWhenPaused = true; // boosts also run out while the world is paused
        countdown.Node.Active = endDate > Time.Now;
        countdown.Alignment = Alignment.MiddleLeft;
        countdown.Color = Color.White;
        countdown.LetterSpacing = 0.5f;

        var maximumFrame = new Rect(left + width / 2, top - Height, width / 2, TextHeight);
        var maximum = RKConstants.stringWithDurationAndStyle(QVGame.LongestBoost, RKDurationStringStyle.Clock);
        var maximumLabel = UIKit.AddText(popup.popupView, maximumFrame, QVLocalization.stringForKey("At most %@", maximum), 12);
        maximumLabel.Alignment = Alignment.MiddleRight;
        maximumLabel.Color = Color.White;
        maximumLabel.LetterSpacing = 0.5f;
    }

    /// <summary>
    /// Chooses the reward of a transmission, and starts the countdown to the next one. Without a mine, a boost of the mines is
    /// replaced with premium points.
    /// </summary>
    static AdReward PickReward(AdManager ads, AdLocation location, AdReward reward)
    {
        if (location == AdLocation.IncomingTransmission)
            ads.startRewardTimer();
        if (reward == AdReward.None)
            reward = ads.RandomAdReward(location);
        if (!transmissions.ContainsKey(reward)) return AdReward.AdOPs;

        var wouldBeUseless = reward == AdReward.CreditBoostMines && QVGame.Current.randomMine() == null;
        return wouldBeUseless ? AdReward.AdOPs : reward;
    }

    /// <summary>Returns the size of a reward: a number of premium points or, for a boost, a percentage.</summary>
    static int GetAmount(AdReward reward)
    {
        if (IsBoost(reward)) return BoostPercent;
        return RKConstants.RKRandBetween(AdManager.Setting("ad_op_min", 0), AdManager.Setting("ad_op_max", 0));
    }

    static int PickFreePoints(bool mayBeMany) =>
        mayBeMany && RKConstants.RKRandPercent(10) ? RKConstants.RKRandBetween(10, 30) : RKConstants.RKRandBetween(1, 3);

    static string DescribeTransmission(Transmission transmission, AdLocation location, bool isBoost, string remark)
    {
        var sender = location == AdLocation.IncomingTransmission
            ? QVLocalization.stringForKey("A ship sends a transmission", QVGame.Current.WorldNameInSentence())
            : QVLocalization.stringForKey("Neighbors send a transmission");
        return isBoost
            ? QVLocalization.stringForKey(transmission.Text, sender, Notice.NumberPlaceholder, remark).TrimEnd()
            : QVLocalization.stringForKey(transmission.Text, sender, Notice.NumberPlaceholder);
    }

    static QVPermissionPopup AddQuestion(string title, string icon, bool isTinted = false)
    {
        var popup = new Node(nameof(QVPermissionPopup)).Add<QVPermissionPopup>();
        popup.init();
        popup.setTitle(QVLocalization.stringForKey(title));
        popup.setDismissable(false);
        popup.setImage(Assets.Get<Sprite>(icon));
        if (isTinted)
            popup.imageView.Color = QVConstants.QVColorBlueGlow;
        return popup;
    }
}
