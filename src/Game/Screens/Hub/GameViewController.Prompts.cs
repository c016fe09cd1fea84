namespace Verdanova.Game;

// One-time messages: hints about features that the player may not know, and the invitation to each limited-time event.
public sealed partial class GameViewController
{
    /// <summary>One-time messages. The values are indexes into <see cref="PromptRecord"/>, which tracks what was seen.</summary>
    enum Prompt { FollowUs = 0, PlanetView = 1 }

    /// <summary>Asks signed-in players once to screenshot their cloud ID, which can be used to recover their games.</summary>
    void ShowCloudID()
    {
        const string WasShownKey = "HasSeenFirebaseIDNotification";
        var cloudID = CloudSaveManager.instance.firebaseLabel;
        var isSignedIn = cloudID != ErrorManager.NotSignedIn;
        if (!isSignedIn || !AppDelegate.hasCompletedTutorial() || QVArchiver.LoadBool(WasShownKey)) return;

        var popup = new Node("CloudIDScreenshotPopup").Add<QVPermissionPopup>();
        if (!QVLocalization.CurrentLanguageIsLatinBased())
            popup.OverrideScrollView();
        popup.init();
        popup.setTitle(QVLocalization.stringForKey("Important Cloud Save Info"));
        popup.setImage(Assets.Get<Sprite>("Icon_Camera"));
        popup.imageView.Color = QVConstants.QVColorBlueGlow;

        var heightAboveID = popup.imageView.Node.height() * 7 / 8 - 10; // the line with the ID takes up the bottom eighth
        popup.Body.setHeight(heightAboveID);
        popup.setSummary(QVLocalization.stringForKey("What Cloud Save is"));
        AddCloudIDLine(popup, cloudID);

        popup.setYesTitle(QVLocalization.stringForKey("Ok"));
        popup.hideNoButton();
        popup.setDismissable(false);
        popup.show();
        QVArchiver.Save(true, WasShownKey);
    }

    /// <summary>Adds "Cloud ID:" and the ID itself below the text of a popup. The ID takes up most of the width.</summary>
    static void AddCloudIDLine(QVPermissionPopup popup, string cloudID)
    {
        const float Gap = 5, ImageGap = 10;
        var image = popup.imageView.Node;
        var textWidth = popup.Body.width();
        var top = -popup.Body.bottom() + Gap;
        var height = image.height() / 8 + Gap;

        var titleFrame = new Rect(image.right() + ImageGap, top, textWidth / 8 + 10, height);
        AddCloudIDLabel(popup, QVLocalization.stringForKey("Cloud ID: "), titleFrame);
        var idFrame = new Rect(titleFrame.Right + Gap, top, textWidth - titleFrame.Width - Gap, height);
        var id = AddCloudIDLabel(popup, $"<color=red>{Label.Escape(cloudID)}</color>", idFrame);
        UIKit.setLabelFont(id, "FiraCode-Light");
    }

    static Label AddCloudIDLabel(QVPermissionPopup popup, string text, Rect frame)
    {
        var label = UIKit.addLabel(frame.X, frame.Y, frame.Width, frame.Height, popup.popupView);
        label.Text = text;
        label.Color = Color.White;
        label.Alignment = Alignment.MiddleLeft;
        label.LetterSpacing = 0;
        label.BestFit = true;
        label.BestFitMax = 20;
        return label;
    }

    /// <summary>Adds a button that shows the game's official account, if there is one and the player hasn't seen it.</summary>
    void AddFollowUsButton()
    {
        var account = Device.Settings.GetString("Official account");
        if (account == "" || !IsPending(Prompt.FollowUs)) return;

        const float Size = 22, Margin = 8;
        var button = UIKit.addIconButton(TitleWidth + Margin, (BarHeight - Size) / 2, Size, Size, mainCanvas.Node);
        rewardButton = button;
        PlaceTitle(margin: Margin + Size);

        var image = button.Get<Image>()!;
        image.Sprite = Assets.Get<Sprite>("Focus on us");
        image.Color = violet.WithAlpha(0.9f);
        button.Get<RKButton>()!.Tapped += () =>
        {
            ShowMessage("Focus on us", $"{QVLocalization.stringForKey("WeChat official account")}\n{account}");
            MarkAsSeen(Prompt.FollowUs);
            button.Destroy();
            PlaceTitle();
        };
    }

    /// <summary>Shows a one-time hint about the planet view once the tutorial has come that far.</summary>
    void PointOutPlanetView()
    {
        if (!IsPending(Prompt.PlanetView) || QVCurrentGame.tutorialStep < TutorialStep.ViewPlanet) return;

        ShowMessage("WorldVisualization", QVLocalization.stringForKey("Tutorial: look at the world"));
        MarkAsSeen(Prompt.PlanetView);
    }

    static bool IsPending(Prompt prompt) =>
        PromptRecord.Instanc.Exists() && bool.Parse(PromptRecord.Instanc.content[(int)prompt]);

    static void MarkAsSeen(Prompt prompt) => PromptRecord.Instanc?.ChangContent((int)prompt);

    /// <param name="title">The translation key of the title.</param>
    /// <param name="text">The translated text.</param>
    static void ShowMessage(string title, string text) =>
        new Notice(QVLocalization.stringForKey(title), text) { Name = "payment" }.Show();

    /// <summary>Invites the player to the current limited-time event. Each event's invitation appears only once.</summary>
    void InviteToEvent()
    {
        const string LastInvitationKey = "LastLTEAutoInviteID";
        if (flightLayer.Exists() || AppDelegate.hasGameScreenFinishedFirstLaunch) return;
        if (!QVLimitedTimeEvent.IsOffered(logFailureReasons: true) || QVLimitedTimeEvent.HasStartedEvent(eventID: null)) return;

        var world = AppDelegate.currentGame;
        var isNewPlayer = world.tutorialStep < TutorialStep.WelcomeToBiosphere;
        if (world.isLTE || isNewPlayer) return;

        var wasInvited = QVArchiver.Load(LastInvitationKey) == QVLimitedTimeEvent.EventID();
        if (wasInvited) return;

        ShowEvent();
        QVArchiver.Save(QVLimitedTimeEvent.EventID(), LastInvitationKey);
    }
}
