namespace Verdanova.Game;

// Delivers the rewards for videos.
public static partial class AdManagerExtensions
{
    /// <summary>Delivers a reward after its video, or in place of the video.</summary>
    public static void ShowRewardedVideo(this AdManager ads, AdReward rewardType, double rewardAmount, AdLocation location)
    {
        ads.rewardType = rewardType;
        ads.rewardAmount = rewardAmount;
        AppDelegate.shouldHideWelcomePopup = true;
        ads.rewardedVideoReward();
    }

    /// <summary>Delivers the current reward, and counts the video as watched. Both are saved together.</summary>
    public static void rewardedVideoReward(this AdManager ads)
    {
        Ashgrove.Log("REWARDED VIDEO WATCHED");
        var world = QVGame.Current;
        world.SaveAfter(() =>
        {
            world.videosWatched++;
            QVArchiver.Save(QVArchiver.LoadInt(QVConstants.QVVideosWatchedUDKey) + 1, QVConstants.QVVideosWatchedUDKey);
            Deliver(ads, world);
            world.SaveChange();
        });

        AppDelegate.AdjustTrackCustomEvent("ad.update", new()
        {
            ["action"] = "ad_watched",
            ["reward_type"] = ads.rewardType.ToString(),
            ["reward_amount"] = Numbers.ToInvariantString(ads.rewardAmount),
        }, null);

        if (ads.rewardType == AdReward.FastForward && Scenes.Active == nameof(GameViewController))
            FastForwardPopup.Open();
    }

    static void Deliver(AdManager ads, QVGame world)
    {
        // Until the messages have been turned on or off, this setting is empty, and there are only messages about boosts.
        var messageSetting = Device.Settings.GetString(AppDelegate.AdvertisingTipsKey);
        var areMessagesOn = messageSetting == "true";
        var areMessagesOff = messageSetting == "false";

        switch (ads.rewardType)
        {
            case AdReward.AdOPs:
                DeliverPoints(ads, showMessage: areMessagesOn);
                break;
            case AdReward.Credits:
                ReplaceMissingAmount(ads, 5); // in thousands
                AppDelegate.deliverCredits(ads.rewardAmount, showPopup: areMessagesOn);
                break;
            case AdReward.CreditBoostMines or AdReward.CreditBoostCulture or AdReward.CreditBoostBoth or AdReward.BirthrateBoost:
                DeliverBoost(world, ads.rewardType, showMessage: !areMessagesOff);
                break;
            case AdReward.FastForward:
                var videosToday = ads.fastForwardAdsWatchedToday() + 1;
                QVArchiver.Save(videosToday, QVConstants.QVFastForwardVideosWatchedToday);
                Ashgrove.Log($"FF Video Watched: {videosToday} today");
                world.FastForward((int)ads.rewardAmount, watchedAd: true);
                break;
        }
    }

    /// <summary>
    /// Replaces the amount of the current reward if it is less than 1, so that the player always gets something. The new amount
    /// is also the one that is reported when the reward has been delivered.
    /// </summary>
    static void ReplaceMissingAmount(AdManager ads, double newAmount)
    {
        if (ads.rewardAmount < 1)
            ads.rewardAmount = newAmount;
    }

    static void DeliverPoints(AdManager ads, bool showMessage)
    {
        ReplaceMissingAmount(ads, 1);
        var points = (int)ads.rewardAmount;
        AppDelegate.deliverOrvexPointsWasPurchase(
            points, wasPurchase: true, shouldGetFirstPurchaseBonus: false, wasFromAd: true, allowPopup: false);
        if (!showMessage || Notice.Open.Count > 0) return;

        var text = QVLocalization.stringForKey("Orvex Points have arrived", Numbers.Format(points));
        ShowRewardMessage("Orvex Points Obtained", text);
    }

    static void DeliverBoost(QVGame world, AdReward boost, bool showMessage)
    {
        // The signal tower extends boosts every few minutes, so its owner is only told about new ones.
        var isNewBoost = world.BoostLeft(boost) == 0;
        world.Boost(boost);
        if (showMessage && (isNewBoost || !AppDelegate.HasSignalTower))
            ShowRewardMessage("Boost Received", DescribeBoost(world, boost));
    }

    /// <summary>
    /// Tells the player about a reward. Owners of the signal tower get one every few minutes, so they aren't told while another
    /// notice is open, and can turn these messages off.
    /// </summary>
    static void ShowRewardMessage(string title, string text)
    {
        var isFromTower = AppDelegate.HasSignalTower;
        if (isFromTower && Notice.Open.Count > 0) return;

        var stopMessages = new Answer(QVLocalization.stringForKey("Stop telling me"),
            static () => Device.Settings.Set(AppDelegate.AdvertisingTipsKey, "false"));
        var message = new Notice(QVLocalization.stringForKey(title), text)
        {
            Icon = isFromTower ? Goods.IconOf($"Planets.{Goods.SignalTower}") : "",
            IsMessage = !isFromTower,
            No = isFromTower ? stopMessages : null,
        };
        message.Show();
    }

    static string DescribeBoost(QVGame world, AdReward boost)
    {
        var left = RKConstants.Duration(world.BoostLeft(boost));
        return boost switch
        {
            AdReward.CreditBoostMines =>
                QVLocalization.stringForKey("Mining revenue boosted", Percent(world.mineBoostFactor), left),
            AdReward.CreditBoostCulture =>
                QVLocalization.stringForKey("Culture revenue boosted", Percent(world.cultureBoostFactor), left),
            AdReward.CreditBoostBoth => QVLocalization.stringForKey("All revenue boosted", Percent(world.cultureBoostFactor)),
            _ => QVLocalization.stringForKey("Birthrate boosted", Percent(world.birthrateBoostFactor)),
        };

        static string Percent(double factor) => Numbers.Format(factor * 100);
    }
}
