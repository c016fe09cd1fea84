using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Look;

public static partial class Situations
{
    /// <summary>Shows a message in front of controls.</summary>
    public static void PopupMessage(HeadlessHost host)
    {
        ControlsKit(host);
        AppDelegate.showPausedPopup();
        host.Step(0.3);
    }

    /// <summary>Shows a question with three answers, one of them under the mouse.</summary>
    public static void PopupQuestion(HeadlessHost host)
    {
        AddSafeArea();
        var popup = CreateQuestion();
        popup.addCancelButton();
        popup.show();
        host.Step(0.3);
        host.MoveTo(HeadlessHost.CenterOf(popup.yesButton.Node));
        host.Step(0.2);
    }

    /// <summary>Shows a popup with more text than fits and with a second column.</summary>
    public static void PopupColumns(HeadlessHost host)
    {
        AddSafeArea();
        var popup = CreateQuestion(scrolls: true);
        popup.setSummary(string.Join("\n\n", Enumerable.Repeat(popup.summaryLabel.Text, 5)));
        popup.setImage(null);
        popup.AddSecondColumn(QVLocalization.stringForKey("Orvex Points"));
        popup.hideNoButton();
        popup.show();
        host.Step(0.3);
    }

    /// <summary>Shows two notices from the world, one on top of the other.</summary>
    public static void PopupNotices(HeadlessHost host)
    {
        AddSafeArea();
        var world = new QVGame("Mars");
        world.AddNotificationPopup(QVLocalization.stringForKey("Research Complete"), "", "Icon_Science", NoticeKind.AsPlanned);
        world.AddNotificationPopup(QVLocalization.stringForKey("Construction Complete"),
            QVLocalization.stringForKey("The %@ %@ has finished construction.", "Port Meridian", "Mining Colony"), "Icon_Outpost",
            NoticeKind.AsPlanned);
        host.Step(0.3);
    }

    /// <summary>Shows several popups on top of each other. The world behind them must remain visible.</summary>
    public static void PopupStack(HeadlessHost host)
    {
        Hub(host);
        foreach (var open in (Action[])[AppDelegate.headerTapped, AppDelegate.clearCacheTapped, AppDelegate.NoInternetPopup])
        {
            open();
            host.Step(0.6);
        }
    }

    /// <summary>Shows a number that has counted up to its final value.</summary>
    public static void PopupCounting(HeadlessHost host)
    {
        AddSafeArea();
        AppDelegate.deliverCredits(1234, showPopup: true);
        host.Step(2);
    }

    static QVPermissionPopup CreateQuestion(bool scrolls = false)
    {
        var popup = new Node("QVPermissionPopup").Add<QVPermissionPopup>();
        if (scrolls)
            popup.OverrideScrollView();
        popup.init();
        popup.setTitle(QVLocalization.stringForKey("Language"));
        popup.setSummary(QVLocalization.stringForKey("Are you sure you want to change the in-game language?"));
        popup.setImage(Assets.Get<Sprite>("Error"));
        popup.setYesTitle(QVLocalization.stringForKey("Confirm"));
        popup.setNoTitle(QVLocalization.stringForKey("No"));
        return popup;
    }
}
