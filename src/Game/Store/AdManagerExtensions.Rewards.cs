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
            CountUp(QVConstants.QVVideosWatchedUDKey, QVArchiver.LoadInt(QVConstants.QVVideosWatchedUDKey));
            Deliver(ads, world);
            world.SaveChange();
        });

        AppDelegate.AdjustTrackCustomEvent("ad.update", new()
        {
            ["action"] = "ad_watched",
            ["reward_type"] = ads.rewardType.ToString(),
            ["reward_amount"] = Numbers.ToInvariantString(ads.rewardAmount),
        }, null);

        if (ads.rewardType == AdReward.FastForward && Scenes.FindComponent<GameViewController>() != null)
            FastForwardPopup.Open();
    }

    static void Deliver(AdManager ads, QVGame world)
    {
        // The player can turn the messages on or off. By default, there are only messages about boosts.
        var messageSetting = Device.Settings.GetString(AppDelegate.AdvertisingTipsKey);
        var showCurrencyMessages = messageSetting == "true";
        var showBoostMessages = messageSetting != "false";

        switch (ads.rewardType)
        {
            case AdReward.AdOPs:
                DeliverPoints(ads, showCurrencyMessages);
                break;
            case AdReward.Credits:
                if (ads.rewardAmount < 1)
                    ads.rewardAmount = 5;
                AppDelegate.deliverCredits(ads.rewardAmount, showPopup: showCurrencyMessages);
                break;
            case AdReward.CreditBoostMines or AdReward.CreditBoostCulture or AdReward.CreditBoostBoth or AdReward.BirthrateBoost:
                DeliverBoost(world, ads.rewardType, showBoostMessages);
                break;
            case AdReward.FastForward:
                CountUp(QVConstants.QVFastForwardVideosWatchedToday, ads.fastForwardAdsWatchedToday());
                Ashgrove.Log($"FF Video Watched: {ads.fastForwardAdsWatchedToday()} today");
                world.FastForward((int)ads.rewardAmount, watchedAd: true);
                break;
        }
    }

    static void DeliverPoints(AdManager ads, bool showMessage)
    {
        if (ads.rewardAmount < 1)
            ads.rewardAmount = 1;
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

    static void CountUp(string key, int count) => QVArchiver.Save(count + 1, key);
}
