namespace Verdanova.Game;

/// <summary>Asks the player to choose a governor for a city.</summary>
static class GovernorPicker
{
    public static void Open(QVCity city)
    {
        var popup = new Node(nameof(QVPermissionPopup)).Add<QVPermissionPopup>();
        popup.initWithSize(new(690, 375));
        popup.setTitle(QVLocalization.stringForKey("Governors"));
        popup.setYesTitle(QVLocalization.stringForKey("Cancel"));
        popup.hideNoButton();
        popup.RemoveContent();

        const float Top = 38, ButtonRoom = 48;
        var panel = popup.popupView;
        var view = Node.View("GridTable", panel);
        UIKit.setToRect(new(0, Top, panel.width(), panel.height() - Top - ButtonRoom), view);
        view.Add<GovernorsSectionViewController>().Chosen = governor =>
        {
            if (governor.level == 0)
                governor.ShowDetailPopup(); // shows how to unlock the governor
            else
                governor.RequestAssignment(city, popup.dismissPopup);
        };

        GovernorChangeListener.Add(view, () =>
        {
            if (!QVGame.Current.allCitiesAndMoons(onlySettledMoons: false).Contains(city))
                popup.dismissPopup();
        });

        popup.show();
    }
}
