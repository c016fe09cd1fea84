namespace Verdanova.Game;

/// <summary>Shows the milestones of a limited-time event.</summary>
public static class MilestonesPopup
{
    public const string Name = "MilestoneListPopup";

    /// <summary>Creates the popup with the milestones of an event, without showing it.</summary>
    public static QVPermissionPopup CreateMilestonesPopup(this QVLimitedTimeEvent limitedTimeEvent)
    {
        const float SpaceForCards = 201; // including the countdown and the buttons below them
        var popup = CreatePopup(
            Name, limitedTimeEvent.title, limitedTimeEvent.description, maxFontSize: 14, spaceBelow: SpaceForCards);
        var panel = popup.popupView;
        var cards = panel.Add<LimitedTimeEventViewController>();
        cards.limitedTimeEvent = limitedTimeEvent;
        cards.AddTable(panel, top: panel.height() - SpaceForCards);

        AddTimeLeft(panel, limitedTimeEvent.endDate.value);
        SetReturnButton(popup, limitedTimeEvent);
        return popup;
    }

    static void AddTimeLeft(Node panel, DateTime end)
    {
        const float Width = 210, Height = 22, DistanceToBottom = 66; // from the top of the text to the bottom of the popup
        var frame = new Rect((panel.width() - Width) / 2, panel.height() - DistanceToBottom, Width, Height);
        var countdown = UIKit.AddCountdown(
            panel, frame, QVLocalization.stringForKey("Time Left: @time"), end, 15, RKDurationStringStyle.Clock);
        countdown.shouldWorkWhenPaused = true;
        countdown.Color = Color.White;
        countdown.LetterSpacing = 5;
    }

    /// <summary>
    /// Makes the "no" button open the world that the player left for the event. Hides the button if there is no such world.
    /// </summary>
    static void SetReturnButton(QVPermissionPopup popup, QVLimitedTimeEvent limitedTimeEvent)
    {
        var previousWorldID = QVArchiver.LastGame(except: limitedTimeEvent.parentGameId)?.gameID;
        if (previousWorldID == null)
        {
            popup.hideNoButton();
            return;
        }

        popup.setNoTitle(QVLocalization.stringForKey("Return to Previous World"));
        popup.setNoBlock(() =>
        {
            AppDelegate.hexButtonLastTapped = null;
            AppDelegate.Open(previousWorldID);
        });
    }

    /// <summary>Creates a popup with a text that scrolls, and leaves space for other views below the text.</summary>
    /// <param name="title">A translation key, like the text.</param>
    /// <param name="maxFontSize">The maximum font size of the text.</param>
    internal static QVPermissionPopup CreatePopup(string name, string title, string text, float maxFontSize, float spaceBelow)
    {
        var popup = new Node(name).Add<QVPermissionPopup>();
        popup.OverrideScrollView();
        popup.initWithSize(new(600, 300));
        popup.setTitle(QVLimitedTimeEvent.Localize(title));
        popup.setImage(null);
        popup.summaryLabel.Alignment = Alignment.MiddleCenter;

        const float Top = 35, BottomMargin = 3, RightMargin = 10;
        const float LeftMargin = RightMargin + UIKit.ScrollBarWidth; // matches the space for the scroll bar on the right
        var width = popup.popupView.width() - LeftMargin - RightMargin;
        var height = popup.popupView.height() - Top - BottomMargin - spaceBelow;
        UIKit.setToRect(new(LeftMargin, Top, width, height), popup.Body);

        popup.MaxFontSize = maxFontSize;
        popup.setSummary(QVLimitedTimeEvent.Localize(text));
        popup.setYesTitle(QVLocalization.stringForKey("Ok"));
        return popup;
    }

    /// <param name="onlyIfOpen">Whether to update the popup only if it is open, instead of opening it.</param>
    public static void Show(QVLimitedTimeEvent limitedTimeEvent, bool onlyIfOpen)
    {
        var open = Scenes.Find(Name);
        open?.Destroy();
        if (open != null || !onlyIfOpen)
            limitedTimeEvent.CreateMilestonesPopup().show();
    }
}
