using Pending = Verdanova.Game.DailyCheck.signInAndDailyReward;

namespace Verdanova.Game;

// Videos with a reward. DailyCheck.signInReward says what the current video is for.
public sealed partial class PluginZephra
{
    /// <param name="Watched">Called when the player has watched the video to its end.</param>
    /// <param name="Missed">Called if the player hasn't.</param>
    sealed record Reward(Action Watched, Action? Missed = null);

    static readonly Dictionary<Pending, Reward> rewards = new()
    {
        [Pending.signIn] = new(static () => DailyCheck.Instanc.DoublePromisedReward()),
        [Pending.dailyReward] = new(StorePageCollectionViewController.DeliverDoubledFreePack,
            StorePageCollectionViewController.DeliverFreePack),
        [Pending.transmittingInformation] = new(static () => DeliverReward(AppDelegate.adManager)),
        [Pending.SpecialAdvertisement] = new(DeliverTreasure),
        [Pending.research] = new(ShortenResearch),
        [Pending.monthlySingIn] = new(static () => MonthlySignIn.Instanc.Claim(multiplier: 2)),
        [Pending.monthlySingInSignature] = new(static () => MonthlySignIn.Instanc.ClaimMissed()),
    };

    /// <summary>Starts a video for a reward.</summary>
    public static void ActiveRewardVideo(Pending reward, string trackedAs = "")
    {
        DailyCheck.signInReward = reward;
        ActiveRewardVideo();
        if (trackedAs != "")
            Data_Event(trackedAs);
    }

    public static void ActiveRewardVideo()
    {
        LogCall("ActiveRewardVideo()");
        RewardVideo.Play();
    }

    public static void AdShowSuccessCallBack(string msg)
    {
        Log.Info("观看视频成功");
        if (TakeReward() is { } reward)
            reward.Watched();
        Log.Info("观看视频成功奖励处理完成");
    }

    public static void AdShowFailedCallBack(string msg)
    {
        Log.Info("观看视频失败");
        TakeReward()?.Missed?.Invoke();
        Log.Info("观看视频失败奖励处理完成");
        LogCall($"AdShowFailedCallBack:{msg}");
    }

    /// <summary>
    /// Returns what to do after the current video. Each video is only rewarded once, so the next call returns null.
    /// </summary>
    static Reward? TakeReward()
    {
        var pending = DailyCheck.signInReward;
        DailyCheck.signInReward = Pending.none;
        return rewards.GetValueOrDefault(pending);
    }

    static void DeliverReward(AdManager ads) => ads.ShowRewardedVideo(ads.m_rewardType, ads.m_rewardAmount, ads.m_location);

    /// <summary>Delivers what the player has found in a floating object.</summary>
    static void DeliverTreasure()
    {
        var passingObject = SpecialAdvertisement.Instanc;
        if (passingObject.Exists())
            passingObject.Deliver(SpecialAdvertisement.RandomMultiple());
    }

    static void ShortenResearch()
    {
        var videos = Data.Instanc;
        if (!videos.Exists()) return;

        videos.ShortenProject();
        videos.RefreshDisplay();
    }
}
