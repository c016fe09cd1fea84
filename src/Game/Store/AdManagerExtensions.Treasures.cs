namespace Verdanova.Game;

// Lets the player explore objects that float past the world.
public static partial class AdManagerExtensions
{
    /// <summary>The credits that the player can find, in thousands.</summary>
    public const int CreditsFound = 500;

    /// <summary>Asks the player whether to explore an object.</summary>
    /// <param name="kind">The kind of object, which is also the name of its picture.</param>
    /// <param name="reward">The reward that the button announces, or None for a random one. The actual one may differ.</param>
    public static void OfferExploration(this AdManager ads, AdLocation location, string kind, AdReward reward)
    {
        StartNextCountdown(ads, location);
        if (reward == AdReward.None)
            reward = ads.RandomAdReward(location);

        var popup = AddQuestion("Wonderful experience", kind, isTinted: true);
        popup.setSummary(kind switch
        {
            "airship" => QVLocalization.stringForKey("An airship floats by"),
            "meteorite" => QVLocalization.stringForKey("A meteorite floats by"),
            "satellite" => QVLocalization.stringForKey("A satellite floats by"),
            _ => "",
        });

        popup.setNoTitle(QVLocalization.stringForKey("Let it drift"));
        popup.setYesTitle(QVLocalization.stringForKey(reward == AdReward.FreeOPs ? "Collect" : "Explore"));
        popup.setYesBlock(static () => ShowFindings(hasPoints: SeededRandom.Shared.Integer(0, 2) == 0));
        popup.showAnimated(true, 0.1f);
    }

    /// <summary>
    /// Shows what the player has found. They can take it, or first watch a video that multiplies it.
    /// </summary>
    /// <param name="hasPoints">Whether the player has found premium points rather than credits.</param>
    static void ShowFindings(bool hasPoints)
    {
        if (SpecialAdvertisement.Instanc is not { IsDestroyed: false } explored) return;

        var points = hasPoints ? RKConstants.RKRandBetween(5, 11) : 0;
        explored.rewardType = hasPoints ? SpecialAdvertisement.PointsReward : SpecialAdvertisement.CreditsReward;
        explored.rewardAmountNumber = points;

        var popup = AddQuestion("Survey results", hasPoints ? "OPTier_4" : "CreditTier_3");
        popup.setSummary(hasPoints
            ? QVLocalization.stringForKey("Points have been found", Numbers.Format(points))
            : QVLocalization.stringForKey("Credits have been found", QVConstants.QVFormatCurrency(CreditsFound)));
        popup.hasNoDefaultAnswer = true;
        popup.setNoTitle(QVLocalization.stringForKey("Direct collection"));
        popup.setNoBlock(() => explored.Deliver(multiplier: 1));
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

    /// <summary>Adds a small text directly above the "yes" button of a popup.</summary>
    static void AddCaption(QVPermissionPopup popup, string text)
    {
        const float Height = 15;
        var button = popup.yesButton.Node;
        var top = button.top() + Height; // above the button, because y points up
        UIKit.AddText(popup.popupView, new(button.left(), top, button.width(), Height), text, 11);
    }
}
