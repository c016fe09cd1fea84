namespace Verdanova.Game;

// Lets the player explore objects that float past the world.
public static partial class AdManagerExtensions
{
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
        popup.setYesBlock(Explore);
        popup.show();
    }

    static void Explore()
    {
        var hasPoints = SeededRandom.Shared.Integer(0, 2) == 0;
        if (hasPoints)
            FindPoints();
        else
            FindCredits();
    }

    static void FindPoints()
    {
        var passingObject = SpecialAdvertisement.Instanc;
        if (!passingObject.Exists()) return;

        var points = RKConstants.RKRandBetween(5, 11);
        passingObject.rewardType = SpecialAdvertisement.PointsReward;
        passingObject.rewardAmountNumber = points;
        ShowFindings(passingObject, "OPTier_4", QVLocalization.stringForKey("Points have been found", Numbers.Format(points)));
    }

    static void FindCredits()
    {
        var passingObject = SpecialAdvertisement.Instanc;
        if (!passingObject.Exists()) return;

        passingObject.rewardType = SpecialAdvertisement.CreditsReward;
        var credits = QVConstants.QVFormatCurrency(SpecialAdvertisement.CreditsFound);
        ShowFindings(passingObject, "CreditTier_3", QVLocalization.stringForKey("Credits have been found", credits));
    }

    /// <summary>
    /// Tells the player what they have found. They can take it, or first watch a video that multiplies it.
    /// </summary>
    static void ShowFindings(SpecialAdvertisement passingObject, string picture, string summary)
    {
        var popup = AddQuestion("Survey results", picture);
        popup.setSummary(summary);
        popup.hasNoDefaultAnswer = true;
        popup.setNoTitle(QVLocalization.stringForKey("Direct collection"));
        popup.setNoBlock(() => passingObject.Deliver(multiplier: 1));
        popup.setYesTitle(QVLocalization.stringForKey("Advertising collection"));
        popup.setYesBlock(PlayVideo);
        AddCaption(popup, QVLocalization.stringForKey("2-8 times revenue from watching ads"));
        popup.show();

        static void PlayVideo()
        {
            PluginZephra.ActiveRewardVideo(DailyCheck.signInAndDailyReward.SpecialAdvertisement, "Star domain advertising");
            QVGame.Current.SaveChange();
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
