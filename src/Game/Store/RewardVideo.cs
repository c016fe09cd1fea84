namespace Verdanova.Game;

/// <summary>
/// Stands in for the publisher's videos: a neighbouring world sends its greetings. Who listens to the end gets what the video was
/// begun for.
/// </summary>
public sealed class RewardVideo : Component
{
    const float Length = 6;

    QVPermissionPopup popup = null!;
    RKProgressBar? bar;
    float played;
    bool isOver;

    public static void Play() => new Node(nameof(RewardVideo)).Add<RewardVideo>();

    protected override void OnStart()
    {
        if (Scenes.Find("Canvas") == null)
        {
            Node.Destroy();
            return;
        }
        popup = Node.Add<QVPermissionPopup>();
        popup.init();
        popup.setTitle(QVLocalization.stringForKey("Incoming Transmission"));
        popup.setSummary(QVLocalization.stringForKey("Greetings from your neighbors"));
        popup.setImage(Assets.Get<Sprite>($"Faction_{((int)AppDelegate.currentGame.factionID + 1) % (int)QVFaction.Count}"));
        popup.setDismissable(false);
        popup.hideNoButton();
        popup.setYesTitle(QVLocalization.stringForKey("Cancel"));
        popup.setYesBlock(() => End(false));
        (popup.mainButton, popup.backButton) = (null, popup.yesButton);
        bar = UIKit.addProgressBar(10, popup.popupView.height() - 48, popup.popupView.width() - 20, 3, popup.popupView);
        bar.setTrackColor(QVConstants.QVColorBlueGlow.WithAlpha(0.2f));
        bar.setBarColor(QVConstants.QVColorBlueGlow);
        popup.show();
    }

    protected override void OnFrame()
    {
        if (isOver || bar == null) return;
        played += Time.Step;
        bar.setProgress(played / Length);
        if (played < Length) return;
        popup.dismissPopupAnimated(true);
        End(true);
    }

    /// <summary>Also when the player leaves its screen.</summary>
    protected override void OnDestroy() => End(false);

    public void End(bool isWatched)
    {
        if (isOver) return;
        isOver = true;
        Node.Destroy();
        if (isWatched) PluginZephra.AdShowSuccessCallBack("");
        else PluginZephra.AdShowFailedCallBack("");
    }
}
