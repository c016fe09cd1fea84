namespace Verdanova.Game;

// The free daily pack of governor cards. Watching a video doubles every card in it.
public sealed partial class StorePageCollectionViewController
{
    static QVGovernorRoster Roster => QVArchiver.LoadAll().governorRoster;

    /// <summary>
    /// The date on which the last free pack was offered. Midnight may pass before the player answers, or during the video.
    /// </summary>
    static string? offeredOn;

    void DailyRewardGovernor()
    {
        offeredOn = Epoch.CurrentDateString();
        var question = QVLocalization.stringForKey("Double the cards for a video?");
        new Notice(QVLocalization.stringForKey("Get the rewards"), question)
        {
            Icon = QVCurrentGame.factionIcon(),
            HasNoDefaultAnswer = true,
            Yes = new(QVLocalization.stringForKey("receive"), DailyReward),
            No = new(QVLocalization.stringForKey("A double to receive"), PlayVideo),
        }.Show();

        static void PlayVideo() =>
            PluginZephra.ActiveRewardVideo(DailyCheck.signInAndDailyReward.dailyReward, "FreeCardAdvertisement");
    }

    /// <summary>Delivers the free pack, but only once a day. Static, because any screen may be open when a video ends.</summary>
    public static void DailyReward()
    {
        var day = offeredOn;
        offeredOn = null;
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
    public static void DoubleDailyReward()
    {
        QVGovernorRoster.CardMultiplier = 2;
        try
        {
            DailyReward();
        }
        finally
        {
            QVGovernorRoster.CardMultiplier = 1;
        }
    }
}
