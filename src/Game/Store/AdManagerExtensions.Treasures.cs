namespace Verdanova.Game;

// Lets the player explore objects that float past the world.
public static partial class AdManagerExtensions
{
    /// <summary>The credits that the player can find, in thousands.</summary>
    public const int CreditsFound = 500;

    /// <summary>Asks the player whether to explore an object.</summary>
    /// <param name="name">The kind of object, which is also the name of its picture.</param>
    public static void AddStellarDomainShowRewardPopup(this AdManager ads, AdLocation location, string name, AdReward reward)
    {
        if (location == AdLocation.IncomingTransmission)
            ads.startRewardTimer();
        if (reward == AdReward.None)
            reward = ads.RandomAdReward(location);

        var popup = AddQuestion("Wonderful experience", name, isTinted: true);
        popup.setSummary(name switch
        {
            "airship" => QVLocalization.stringForKey("An airship floats by"),
            "meteorite" => QVLocalization.stringForKey("A meteorite floats by"),
            "satellite" => QVLocalization.stringForKey("A satellite floats by"),
            _ => "",
        });

        popup.setNoTitle(QVLocalization.stringForKey("Let it drift"));
        popup.setYesTitle(QVLocalization.stringForKey(reward == AdReward.FreeOPs ? "Collect" : "Explore"));
        popup.setYesBlock(() => ads.AddStellarDomainObtainRewardPopup(SeededRandom.Shared.Integer(0, 2)));
        popup.showAnimated(true, 0.1f);
    }

    /// <summary>
    /// Shows what the player has found. They can take it, or first watch a video that multiplies it.
    /// </summary>
    /// <param name="reward">0 for premium points, or 1 for credits.</param>
    public static void AddStellarDomainObtainRewardPopup(this AdManager ads, int reward)
    {
        if (SpecialAdvertisement.Instanc is not { IsDestroyed: false } visitor) return;

        var hasPoints = reward == 0;
        var points = hasPoints ? RKConstants.RKRandBetween(5, 11) : 0;
        visitor.rewardType = reward;
        visitor.rewardAmountNumber = points;

        var popup = AddQuestion("Survey results", hasPoints ? "OPTier_4" : "CreditTier_3");
        popup.setSummary(hasPoints
            ? QVLocalization.stringForKey("Points have been found", Numbers.Format(points))
            : QVLocalization.stringForKey("Credits have been found", QVConstants.QVFormatCurrency(CreditsFound)));
        popup.hasNoDefaultAnswer = true;
        popup.setNoTitle(QVLocalization.stringForKey("Direct collection"));
        popup.setNoBlock(() => visitor.Deliver(times: 1));
        popup.setYesTitle(QVLocalization.stringForKey("Advertising collection"));
        popup.setYesBlock(PlayVideo);
        AddCaption(popup, QVLocalization.stringForKey("2-8 times revenue from watching ads"));
        popup.showAnimated(true, 0.1f);

        static void PlayVideo()
        {
            PluginZephra.ActiveRewardVideo(DailyCheck.signInAndDailyReward.SpecialAdvertisement, "Star domain advertising");
            QVGame.Current.saveGame(false);
        }
    }

    /// <summary>Adds a small text to the "yes" button of a popup, below its title.</summary>
    static void AddCaption(QVPermissionPopup popup, string text)
    {
        const float Height = 15;
        var button = popup.yesButton.Node;
        UIKit.AddText(popup.popupView, new(button.left(), button.top() + Height, button.width(), Height), text, 11);
    }
}
