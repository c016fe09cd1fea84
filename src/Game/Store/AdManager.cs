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
    public RKVariableCountdown rewardTimer = new();

    public bool CanOfferReward() => false;

    public void showRewardedVideo(AdReward rewardType, double rewardAmount, AdLocation location) => throw new NotImplementedException();
}
