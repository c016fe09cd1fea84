using Pending = Verdanova.Game.DailyCheck.signInAndDailyReward;

namespace Verdanova.Game;

// Videos with a reward. DailyCheck.signInReward says what the current video is for.
public sealed partial class PluginZephra
{
    /// <summary>What to do when the player has watched a video to its end, and what to do otherwise.</summary>
    static readonly Dictionary<Pending, (Action Watched, Action? Missed)> rewards = new()
    {
        [Pending.signIn] = (static () => DailyCheck.Instanc.DoublePromisedReward(), null),
        [Pending.dailyReward] = (StorePageCollectionViewController.DoubleDailyReward,
            StorePageCollectionViewController.DailyReward),
        [Pending.transmittingInformation] = (static () => DeliverTransmission(AppDelegate.adManager), null),
        [Pending.SpecialAdvertisement] = (static () => With(SpecialAdvertisement.Instanc,
            static visitor => visitor.Deliver(SpecialAdvertisement.RandomMultiple())), null),
        [Pending.research] = (static () => With(Data.Instanc, ShortenResearch), null),
        [Pending.monthlySingIn] = (static () => MonthlySignIn.Instanc.Claim(2), null),
        [Pending.monthlySingInSignature] = (static () => MonthlySignIn.Instanc.ClaimMissed(), null),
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
    static (Action Watched, Action? Missed)? TakeReward()
    {
        var pending = DailyCheck.signInReward;
        DailyCheck.signInReward = Pending.none;
        return rewards.TryGetValue(pending, out var reward) ? reward : null;
    }

    /// <summary>Delivers a reward, unless the player has left the screen on which the video was offered.</summary>
    static void With<T>(T? offer, Action<T> deliver) where T : Component
    {
        if (offer.Exists())
            deliver(offer);
    }

    static void DeliverTransmission(AdManager ads) => ads.ShowRewardedVideo(ads.m_rewardType, ads.m_rewardAmount, ads.m_location);

    static void ShortenResearch(Data videos)
    {
        videos.ShortenProject();
        videos.RefreshDisplay();
    }
}
