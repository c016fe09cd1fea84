namespace Verdanova.Game;

/// <summary>Lists the places to which a governor can be assigned: all cities, and the moons that have inhabitants.</summary>
sealed class GovernorCitiesListTableViewController : QVBaseTableViewController
{
    const float RowHeight = 44, Width = 380;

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
        var popup = new Node(nameof(QVPopup)).Add<QVPopup>();
        popup.initWithSize(new(Width, FrameHeight + MathF.Max(1, Cities.Count) * RowHeight));
        popup.setTitle(QVLocalization.stringForKey("Select City"));
        popup.setTapToDismiss(false);
        popup.RemoveContent();

        var panel = popup.popupView;
        var listArea = new Rect(10, 40, panel.width() - 20, panel.height() - FrameHeight);
        if (Cities.Count == 0)
        {
            UIKit.AddText(panel, listArea, QVLocalization.stringForKey("No cities available"), 14);
        }
        else
        {
            var list = popup.Node.Add<GovernorCitiesListTableViewController>();
            list.governor = governor;
            list.popup = popup;
            list.SetupTableView(0, 0, listArea.Width, listArea.Height);
            list.tableView.Node.SetParent(panel, keepWorldPosition: false);
            UIKit.setToRect(listArea, list.tableView.Node);
            GovernorChangeListener.Add(popup.Node, list.UpdateCities);
        }

        var button = new Rect((panel.width() - 150) / 2, panel.height() - 40, 150, 30);
        UIKit.AddTextButton(panel, button, QVLocalization.stringForKey("Cancel"), popup.dismissPopup);
        popup.show();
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
