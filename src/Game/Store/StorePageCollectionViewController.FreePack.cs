namespace Verdanova.Game;

// The free daily pack of governor cards. Watching a video doubles every card in it.
public sealed partial class StorePageCollectionViewController
{
    static QVGovernorRoster Roster => QVArchiver.LoadAll().governorRoster;

    /// <summary>
    /// The day whose free pack is being offered. The pack counts for this day even if midnight passes before the player answers,
    /// or during the video.
    /// </summary>
    static string? dayOfOffer;

    /// <summary>Asks the player whether to take the pack as it is, or to double it by watching a video.</summary>
    void OfferFreePack()
    {
        dayOfOffer = Epoch.CurrentDateString();
        var question = QVLocalization.stringForKey("Double the cards for a video?");
        new Notice(QVLocalization.stringForKey("Get the rewards"), question)
        {
            Icon = QVCurrentGame.factionIcon(),
            HasNoDefaultAnswer = true,
            Yes = new(QVLocalization.stringForKey("receive"), DeliverFreePack),
            No = new(QVLocalization.stringForKey("A double to receive"), PlayVideo),
        }.Show();

        static void PlayVideo() =>
            PluginZephra.ActiveRewardVideo(DailyCheck.signInAndDailyReward.dailyReward, "FreeCardAdvertisement");
    }

    /// <summary>
    /// Delivers the free pack that was offered, unless the player already has the pack of that day. Static, because any screen
    /// may be open when a video ends.
    /// </summary>
    internal static void DeliverFreePack()
    {
        var day = dayOfOffer;
        dayOfOffer = null;
        if (!Roster.CanBuyFreePack(day)) return;

        QVGame.Current.SaveAfter(() =>
        {
            Roster.LogFreePackPurchase(day);
            AppDelegate.deliverProduct("pack.governor.1", isPurchase: true);
        });
        Track("buy_governor_pack", 0, "governor_pack", 1);
        Scenes.FindComponent<StorePageCollectionViewController>()?.RefreshAll();
        AppDelegate.showTutorialStep(TutorialStep.GovernorUnlock, "Unlocking Governors",
            ["Tutorial: governors to unlock", "Tutorial: tap on a governor"], null, FramePosition.BottomRight);
    }

    /// <summary>Delivers the free pack with twice as many cards, after the player has watched the video.</summary>
    internal static void DeliverDoubledFreePack()
    {
        QVGovernorRoster.CardMultiplier = 2;
        try
        {
            DeliverFreePack();
        }
        finally
        {
            QVGovernorRoster.CardMultiplier = 1;
        }
    }
}
