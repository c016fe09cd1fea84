namespace Verdanova.World;

public enum AdReward
{
    FreeOPs, AdOPs, Credits, CreditBoostMines, CreditBoostCulture, CreditBoostBoth, BirthrateBoost,
    CreditBoostWelcomeBack = 998,
    FastForward,

    /// <summary>A random reward.</summary>
    None,
}

public enum AdLocation { IncomingTransmission, RadioButton, WelcomeBackPopup, FastForward }

/// <summary>Decides when the player is offered a reward for watching a video, and which one.</summary>
public sealed class AdManager
{
    /// <summary>
    /// The keys of the settings for the weights of the rewards in the draw. Those for the radio button begin with "repeatable_".
    /// </summary>
    static readonly Dictionary<AdReward, string> chanceKeys = new()
    {
        [AdReward.FreeOPs] = "chance_free_op",
        [AdReward.AdOPs] = "chance_ad_op",
        [AdReward.CreditBoostBoth] = "chance_boost_miningculture_credits",
        [AdReward.CreditBoostMines] = "chance_boost_mining_credits",
        [AdReward.CreditBoostCulture] = "chance_boost_culture_credits",
        [AdReward.BirthrateBoost] = "chance_boost_birthrate",
    };

    public static AdManager Current
    {
        get => field ??= new();
        set;
    }

    /// <summary>The countdown to the next reward. It only runs while a world advances, but ignores the game speed.</summary>
    public RKVariableCountdown rewardTimer = new();

    /// <summary>Whether a transmission with a reward is waiting for the player.</summary>
    public bool isRewardReady;

    // The reward for the current video.
    public AdReward m_rewardType;
    public double m_rewardAmount;
    public AdLocation m_location;

    // The reward that is being delivered.
    public AdReward rewardType;
    public double rewardAmount;

    /// <summary>Always true, because the game has its own videos.</summary>
    public bool CanOfferReward() => true;

    /// <summary>Plays a video for a reward.</summary>
    public void showRewardedVideo(AdReward rewardType, double rewardAmount, AdLocation location)
    {
        m_rewardType = rewardType;
        m_rewardAmount = rewardAmount;
        m_location = location;
        UserInterface.Current.PlayRewardedVideo();
    }

    public void startRewardTimer()
    {
        rewardTimer.stopCountdown();
        isRewardReady = false;
        rewardTimer = new(QVConstants.QVRewardTimerInterval(), QVConstants.QVRewardTimerIntervalVariance(), RewardTimerFinished,
            repeats: false);
        rewardTimer.startCountdown();
    }

    public void RewardTimerFinished()
    {
        Ashgrove.Log("Reward Video Ready");
        isRewardReady = true;
    }

    /// <summary>
    /// Draws a reward. Leaves out premium points if the player has reached the daily limit, and boosts that are within half an
    /// hour of their maximum duration.
    /// </summary>
    public AdReward RandomAdReward(AdLocation location)
    {
        const int MinSecondsToGain = 1800;
        var world = QVGame.Current;
        var settings = VNRemoteResources.Instance.Ads;
        var isByRadio = location == AdLocation.RadioButton;
        var options = new WeightedRandom<AdReward>();

        world.RefreshOPPerDayTracker();
        if (world.opAdsToday < settings.Get<int>("max_op_from_ads_daily"))
            AddOptions(AdReward.FreeOPs, AdReward.AdOPs);
        if (CanExtend(world.mineBoostSecondsRemaining))
            AddOptions(AdReward.CreditBoostBoth, AdReward.CreditBoostMines);
        if (CanExtend(world.cultureBoostSecondsRemaining))
            AddOptions(AdReward.CreditBoostCulture);
        if (CanExtend(world.birthrateBoostSecondsRemaining))
            AddOptions(AdReward.BirthrateBoost);

        if (options.optionCount == 0)
            AddOptions(AdReward.CreditBoostBoth, AdReward.CreditBoostMines, AdReward.CreditBoostCulture, AdReward.BirthrateBoost);
        return options.optionCount > 0 ? options.Result() : AdReward.CreditBoostBoth;

        bool CanExtend(int secondsLeft) => isByRadio || secondsLeft < QVGame.LongestBoost - MinSecondsToGain;

        void AddOptions(params ReadOnlySpan<AdReward> rewards)
        {
            foreach (var reward in rewards)
            {
                var key = isByRadio ? "repeatable_" + chanceKeys[reward] : chanceKeys[reward];
                options.Add(reward, settings.Get<int>(key));
            }
        }
    }

    /// <summary>Returns how many videos the player has watched today to fast-forward. The number per day is limited.</summary>
    public int fastForwardAdsWatchedToday()
    {
        var today = Time.Now.ToString("d");
        if (QVArchiver.Load(QVConstants.QVToday) != today)
        {
            QVArchiver.Save(0, QVConstants.QVFastForwardVideosWatchedToday);
            QVArchiver.Save(today, QVConstants.QVToday);
        }
        return QVArchiver.LoadInt(QVConstants.QVFastForwardVideosWatchedToday);
    }
}
