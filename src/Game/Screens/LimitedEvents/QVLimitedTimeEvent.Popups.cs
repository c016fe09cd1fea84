namespace Verdanova.Game;

// How its milestones are shown, and how the player leaves its world.
public sealed partial class QVLimitedTimeEvent
{
    internal const string MilestoneList = "MilestoneListPopup";

    /// <summary>It isn't shown yet.</summary>
    public QVPermissionPopup CreateMilestonesPopup()
    {
        var popup = CreatePopup(MilestoneList, title, description, 14, roomBelow: 201);
        var view = popup.popupView;
        var cards = view.Add<LimitedTimeEventViewController>();
        cards.limitedTimeEvent = this;
        cards.AddTable(view, view.height() - 201);

        var end = (leanplumEventId == EventID() ? FindDate("end_date") : null) ?? endDate.value;
        var left = UIKit.AddCountdown(view, new((view.width() - 210) / 2, view.height() - 66, 210, 22), QVLocalization.stringForKey("Time Left: @time"), end, 15);
        (left.style, left.shouldWorkWhenPaused, left.Color, left.LetterSpacing) = (RKDurationStringStyle.Clock, true, Color.White, 5);

        popup.setNoTitle(QVLocalization.stringForKey("Return to Previous World"));
        popup.setNoBlock(() =>
        {
            AppDelegate.hexButtonLastTapped = null;
            if (QVArchiver.LastGame(except: parentGameId) is { } previous) AppDelegate.Open(previous.gameID);
        });
        if (!QVArchiver.LoadAll().gameIDEntries.Exists(id => id != parentGameId)) popup.hideNoButton();
        return popup;
    }

    /// <summary>With a text that scrolls, and room for other things below it.</summary>
    /// <param name="title">Looked up, as the text.</param>
    /// <param name="size">Of the text, if it has room for it.</param>
    internal static QVPermissionPopup CreatePopup(string name, string title, string text, float size, float roomBelow)
    {
        var popup = new Node(name).Add<QVPermissionPopup>();
        popup.OverrideScrollView();
        popup.initWithSize(new(600, 300));
        popup.setTitle(Localize(title));
        popup.setImage(null);
        popup.summaryLabel.Alignment = Alignment.MiddleCenter;
        const float Left = 10 + UIKit.BarWidth; // as much as the bar takes at the right
        UIKit.setToRect(new(Left, 35, popup.popupView.width() - Left - 10, popup.popupView.height() - 38 - roomBelow), popup.Body);
        popup.MaxFontSize = size;
        popup.setSummary(Localize(text));
        popup.setYesTitle(QVLocalization.stringForKey("Ok"));
        return popup;
    }

    partial void ShowMilestones(bool onlyIfOpen)
    {
        var open = Scenes.Find(MilestoneList);
        open?.Destroy();
        if (open != null || !onlyIfOpen) CreateMilestonesPopup().show();
    }

    /// <summary>Its world is no longer in play when it ends: nothing saves it again.</summary>
    partial void LeaveEventWorld()
    {
        AppDelegate.hexButtonLastTapped = null;
        if (QVArchiver.LastGame(except: parentGameId) is { } next)
            QVArchiver.WriteAfter(() =>
            {
                AppDelegate.Open(next.game, savePreviousGame: false);
                End();
            });
        else
        {
            AppDelegate.currentGame = new();
            End();
            AppDelegate.LoadNextScene(false, false);
        }
    }
}
