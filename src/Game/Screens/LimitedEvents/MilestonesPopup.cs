namespace Verdanova.Game;

/// <summary>Shows the milestones of a limited-time event.</summary>
public static class MilestonesPopup
{
    public const string Name = "MilestoneListPopup";

    /// <summary>Creates the popup with the milestones of an event, without showing it.</summary>
    public static QVPermissionPopup CreateMilestonesPopup(this QVLimitedTimeEvent limitedTimeEvent)
    {
        var popup = CreatePopup(Name, limitedTimeEvent.title, limitedTimeEvent.description, 14, spaceBelow: 201);
        var view = popup.popupView;
        var cards = view.Add<LimitedTimeEventViewController>();
        cards.limitedTimeEvent = limitedTimeEvent;
        cards.AddTable(view, view.height() - 201);

        var end = limitedTimeEvent.FindEnd();
        var left = UIKit.AddCountdown(view, new((view.width() - 210) / 2, view.height() - 66, 210, 22),
            QVLocalization.stringForKey("Time Left: @time"), end, 15);
        left.style = RKDurationStringStyle.Clock;
        left.shouldWorkWhenPaused = true;
        left.Color = Color.White;
        left.LetterSpacing = 5;

        popup.setNoTitle(QVLocalization.stringForKey("Return to Previous World"));
        popup.setNoBlock(() =>
        {
            AppDelegate.hexButtonLastTapped = null;
            if (QVArchiver.LastGame(except: limitedTimeEvent.parentGameId) is { } previous)
                AppDelegate.Open(previous.gameID);
        });
        if (!QVArchiver.LoadAll().gameIDEntries.Exists(id => id != limitedTimeEvent.parentGameId))
            popup.hideNoButton();
        return popup;
    }

    /// <summary>Creates a popup with a text that scrolls, and leaves space for other views below the text.</summary>
    /// <param name="title">A translation key, like the text.</param>
    /// <param name="size">The maximum font size of the text.</param>
    internal static QVPermissionPopup CreatePopup(string name, string title, string text, float size, float spaceBelow)
    {
        var popup = new Node(name).Add<QVPermissionPopup>();
        popup.OverrideScrollView();
        popup.initWithSize(new(600, 300));
        popup.setTitle(QVLimitedTimeEvent.Localize(title));
        popup.setImage(null);
        popup.summaryLabel.Alignment = Alignment.MiddleCenter;

        const float Left = 10 + UIKit.ScrollBarWidth; // matches the space for the scroll bar on the right
        UIKit.setToRect(new(Left, 35, popup.popupView.width() - Left - 10, popup.popupView.height() - 38 - spaceBelow),
            popup.Body);

        popup.MaxFontSize = size;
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
