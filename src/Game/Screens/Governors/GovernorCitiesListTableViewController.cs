namespace Verdanova.Game;

/// <summary>Lists the places to which a governor can be assigned: all cities, and the moons that have inhabitants.</summary>
sealed class GovernorCitiesListTableViewController : QVBaseTableViewController
{
    /// <summary>The height of the title bar and the button, including the space around them.</summary>
    const float FrameHeight = 90;

    public QVGovernor governor = null!;
    public QVPopup popup = null!;

    /// <summary>The cities and moons, in the order of the rows.</summary>
    List<QVCity> cities = Cities;

    static List<QVCity> Cities => QVGame.Current.allCitiesAndMoons(onlySettledMoons: true);

    protected override bool HasHeaders => false;

    public static void Open(QVGovernor governor)
    {
        const float ListTop = 40, ListMargin = 10;
        var popup = CreatePopup(rows: Math.Max(1, Cities.Count));
        var panel = popup.popupView;
        var listArea = new Rect(ListMargin, ListTop, panel.width() - 2 * ListMargin, panel.height() - FrameHeight);
        if (Cities.Count == 0)
            UIKit.AddText(panel, listArea, QVLocalization.stringForKey("No cities available"), 14);
        else
            AddList(popup, governor, listArea);
        AddCancelButton(popup);
        popup.show();
    }

    static QVPopup CreatePopup(int rows)
    {
        const float Width = 380, RowHeight = 44;
        var popup = new Node(nameof(QVPopup)).Add<QVPopup>();
        popup.initWithSize(new(Width, FrameHeight + rows * RowHeight));
        popup.setTitle(QVLocalization.stringForKey("Select City"));
        popup.setTapToDismiss(false);
        popup.RemoveContent();
        return popup;
    }

    static void AddList(QVPopup popup, QVGovernor governor, Rect frame)
    {
        var list = popup.Node.Add<GovernorCitiesListTableViewController>();
        list.governor = governor;
        list.popup = popup;
        list.SetupTableView(0, 0, frame.Width, frame.Height);

        var table = list.tableView.Node;
        table.SetParent(popup.popupView, keepWorldPosition: false);
        UIKit.setToRect(frame, table);
        GovernorChangeListener.Add(popup.Node, list.UpdateCities);
    }

    static void AddCancelButton(QVPopup popup)
    {
        const float Width = 150, Height = 30, BottomMargin = 10;
        var panel = popup.popupView;
        var left = (panel.width() - Width) / 2;
        var top = panel.height() - (Height + BottomMargin);
        UIKit.AddTextButton(
            panel, new(left, top, Width, Height), QVLocalization.stringForKey("Cancel"), popup.dismissPopup);
    }

    public override int GetNumberOfRowsForTableViewInSection(TableView tableView, int section) => cities.Count;

    public override TableViewCell GetCellForTableViewAtIndexPath(TableView tableView, HXIndexPath indexPath)
    {
        var cell = base.GetCellForTableViewAtIndexPath(tableView, indexPath);
        addOutline(cell, indexPath, 1);
        return cell;
    }

    public override void didSelectRowInTableViewAtIndexPath(TableView tableView, HXIndexPath indexPath)
    {
        base.didSelectRowInTableViewAtIndexPath(tableView, indexPath);
        governor.RequestAssignment(cities[indexPath.row], popup.dismissPopup);
    }

    /// <summary>Shows a city with its current governor or, if it has none, with its population.</summary>
    protected override void Fill(QVBaseTableViewCell cell, HXIndexPath indexPath)
    {
        var city = cities[indexPath.row];
        var isGoverned = city.governorID != QVGovernorType.Unknown;
        cell.SetIcon(Assets.Get<Sprite>(isGoverned ? city.Governor().Headshot() : "Icon_Government"));
        if (!isGoverned)
            cell.icon!.Color = QVConstants.QVColorBlueGlow.WithAlpha(0.4f);
        cell.title.Text = Label.Escape(city.name);
        cell.subtitle.Text = isGoverned
            ? QVLocalization.stringForKey(city.Governor().Name())
            : SitesListTableViewController.DescribePopulation(city);
    }

    void UpdateCities()
    {
        cities = Cities;
        if (cities.Count > 0)
            Refresh();
        else
            popup.dismissPopup();
    }
}
