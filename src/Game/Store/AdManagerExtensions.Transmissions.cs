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

    static bool IsBoost(AdReward reward) => reward is >= AdReward.CreditBoostMines and <= AdReward.BirthrateBoost;

    /// <summary>Offers a reward to the player, who can decline it.</summary>
    /// <param name="reward">The reward, or None for a random one.</param>
    public static void ShowRewardPopup(this AdManager ads, AdLocation location, AdReward reward)
    {
        StartNextCountdown(ads, location);
        reward = ChooseReward(ads, location, reward);
        var amount = reward == AdReward.FreeOPs ? PickFreePoints(mayBeMany: true) : PickAmount(reward);

        var transmission = transmissions[reward];
        var popup = AddQuestion("Incoming Transmission", transmission.Icon, transmission.IsTinted);
        popup.setNoTitle(QVLocalization.stringForKey("Decline"));
        popup.setYesTitle(QVLocalization.stringForKey(transmission.Yes));
        popup.setYesBlock(Accept);

        var text = popup.Count(DescribeTransmission(reward, location), amount, seconds: 1);
        if (IsBoost(reward))
        {
            var boostEnd = Time.Now.AddSeconds(QVGame.Current.BoostLeft(reward));
            AddCountdownBarToPopup(popup, text, boostEnd);
        }
        popup.show();

        void Accept()
        {
            if (reward == AdReward.FreeOPs)
                QVGame.Current.changeOrvexPoints(amount, saveGame: true, fromAds: true);
            else
                ads.showRewardedVideo(reward, ToRewardAmount(reward, amount), location);
        }
    }

    /// <summary>Delivers a reward at once, and adds an entry to the log of transmissions.</summary>
    /// <param name="reward">The reward, or None for a random one.</param>
    public static void DeliverTransmission(this AdManager ads, AdLocation location, AdReward reward)
    {
        StartNextCountdown(ads, location);
        reward = ChooseReward(ads, location, reward);
        var isFree = reward == AdReward.FreeOPs;
        var amount = isFree ? PickFreePoints(mayBeMany: false) : PickAmount(reward);

        // The text is written before the delivery, because it says how long the previous boost still lasts.
        var world = QVGame.Current;
        var title = isFree ? "Incoming Transmission" : transmissions[reward].Yes;
        var text = DescribeTransmission(reward, location, DescribePreviousBoost(world, reward))
            .Replace(Notice.NumberPlaceholder, Numbers.ToInvariantString(amount));

        world.SaveAfter(() =>
        {
            if (isFree)
                world.changeOrvexPoints(amount, saveGame: true, fromAds: true);
            else
                ads.ShowRewardedVideo(reward, ToRewardAmount(reward, amount), location);
            world.AddEventEntry(QVLocalization.stringForKey(title), "\n" + text);
        });
    }

    /// <summary>
    /// Adds a bar below the text, which shows how long the current boost still lasts and how long it can last at most.
    /// </summary>
    public static void AddCountdownBarToPopup(QVPermissionPopup popup, RKCountingLabel label, DateTime endDate)
    {
        const float BarHeight = 5, CaptionHeight = 15;
        var text = label.Node;
        text.setHeight(text.height() - BarHeight - CaptionHeight);

        var barTop = text.bottom();
        var bar = UIKit.addProgressBar(text.left(), barTop, text.width(), BarHeight, popup.popupView);
        bar.setProgress((float)(endDate.TimeIntervalSinceNow() / QVGame.LongestBoost));

        var halfWidth = text.width() / 2;
        var captionTop = barTop - BarHeight; // below the bar, because y points up
        var leftCaption = new Rect(text.left(), captionTop, halfWidth, CaptionHeight);
        var countdown = UIKit.AddCountdown(popup.popupView, leftCaption, QVLocalization.stringForKey("Boost left: @time"),
            endDate, 12, RKDurationStringStyle.Clock);
        countdown.shouldWorkWhenPaused = true; // boosts also run out while the world is paused
        countdown.Node.Active = endDate > Time.Now;
        StyleCaption(countdown, Alignment.MiddleLeft);

        var rightCaption = leftCaption with { X = text.left() + halfWidth };
        var longestBoost = RKConstants.stringWithDurationAndStyle(QVGame.LongestBoost, RKDurationStringStyle.Clock);
        var maximum = QVLocalization.stringForKey("At most %@", longestBoost);
        StyleCaption(UIKit.AddText(popup.popupView, rightCaption, maximum, 12), Alignment.MiddleRight);

        static void StyleCaption(Label caption, Alignment alignment)
        {
            caption.Alignment = alignment;
            caption.Color = Color.White;
            caption.LetterSpacing = 0.5f;
        }
    }

    /// <summary>
    /// Starts the countdown to the next transmission. A reward that the player asked for by radio doesn't delay it.
    /// </summary>
    static void StartNextCountdown(AdManager ads, AdLocation location)
    {
        if (location == AdLocation.IncomingTransmission)
            ads.startRewardTimer();
    }

    /// <summary>
    /// Returns the reward of a transmission. Premium points replace rewards that transmissions can't bring, and a boost of the
    /// mines if there is no working mine.
    /// </summary>
    /// <param name="requestedReward">The reward, or None for a random one.</param>
    static AdReward ChooseReward(AdManager ads, AdLocation location, AdReward requestedReward)
    {
        var reward = requestedReward == AdReward.None ? ads.RandomAdReward(location) : requestedReward;
        if (!transmissions.ContainsKey(reward)) return AdReward.AdOPs;

        var wouldBeUseless = reward == AdReward.CreditBoostMines && QVGame.Current.randomMine() == null;
        return wouldBeUseless ? AdReward.AdOPs : reward;
    }

    /// <summary>Picks the size of a reward: a number of premium points or, for a boost, a percentage.</summary>
    static int PickAmount(AdReward reward)
    {
        var settings = VNRemoteResources.Instance.Ads;
        if (IsBoost(reward)) return settings.Get<int>("boost_percent");
        return RKConstants.RKRandBetween(settings.Get<int>("ad_op_min"), settings.Get<int>("ad_op_max"));
    }

    /// <summary>Picks a small number of premium points.</summary>
    /// <param name="mayBeMany">Whether there is a chance of 10% for a larger number.</param>
    static int PickFreePoints(bool mayBeMany)
    {
        var isMany = mayBeMany && RKConstants.RKRandPercent(10);
        return isMany ? RKConstants.RKRandBetween(10, 30) : RKConstants.RKRandBetween(1, 3);
    }

    /// <summary>Converts an amount to the form in which rewards are delivered. For boosts, this is a factor.</summary>
    static double ToRewardAmount(AdReward reward, int amount) => IsBoost(reward) ? amount / 100f : amount;

    /// <param name="remark">A sentence about the previous boost. Only boosts have one.</param>
    static string DescribeTransmission(AdReward reward, AdLocation location, string remark = "")
    {
        var sender = location == AdLocation.IncomingTransmission
            ? QVLocalization.stringForKey("A ship sends a transmission", QVGame.Current.WorldNameInSentence())
            : QVLocalization.stringForKey("Neighbors send a transmission");
        var text = transmissions[reward].Text;
        return IsBoost(reward)
            ? QVLocalization.stringForKey(text, sender, Notice.NumberPlaceholder, remark).TrimEnd()
            : QVLocalization.stringForKey(text, sender, Notice.NumberPlaceholder);
    }

    /// <summary>
    /// Returns a sentence that says how long the previous boost still lasts, or an empty text if there is none.
    /// </summary>
    static string DescribePreviousBoost(QVGame world, AdReward boost)
    {
        var secondsLeft = boost == AdReward.CreditBoostBoth ? world.mineBoostSecondsRemaining : world.BoostLeft(boost);
        if (secondsLeft < 1) return "";
        return QVLocalization.stringForKey("Boost is added to the last one", RKConstants.Duration(secondsLeft));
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
