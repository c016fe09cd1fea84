namespace Verdanova.Game;

public enum AdReward
{
    FreeOPs, AdOPs, Credits, CreditBoostMines, CreditBoostCulture, CreditBoostBoth, BirthrateBoost,
    CreditBoostWelcomeBack = 998,
    FastForward,
    None,
}

public enum AdLocation { IncomingTransmission, RadioButton, WelcomeBackPopup, FastForward }

/// <summary>Rewarded videos. There are none yet, so none is offered.</summary>
public sealed class AdManager
{
    public static AdManager Current { get; set; } = new();

    public RKVariableCountdown rewardTimer = new();

    // What the video that was begun last is for.
    public AdReward m_rewardType;
    public double m_rewardAmount;
    public AdLocation m_location;

    /// <summary>A video has been fetched.</summary>
    public bool isRewardReady;

    public bool CanOfferReward() => false;

    /// <summary>They are limited by the day.</summary>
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

    /// <summary>Begins a video.</summary>
    public void showRewardedVideo(AdReward rewardType, double rewardAmount, AdLocation location) => throw new NotImplementedException();

    /// <summary>Delivers what it was for.</summary>
    public void ShowRewardedVideo(AdReward rewardType, double rewardAmount, AdLocation location) => throw new NotImplementedException();
}
