namespace Verdanova.Game;

/// <summary>Lists all achievements and lets the player collect their rewards.</summary>
sealed class AchievementsPopup : PagePopup
{
    public static void Open() => new Node(nameof(AchievementsPopup)).Add<AchievementsPopup>().ShowPage(new(700, 600));

    protected override void BuildPage()
    {
        setTitle(QVLocalization.stringForKey("Achievement"));
        var emblem = UIKit.addImage(page.width() - 78, 2, 26, 26, page); // to the left of the close button
        emblem.Sprite = Assets.Get<Sprite>(QVGame.Current.factionIcon());

        var area = new Rect(Gap, BarHeight + Gap, page.width() - 2 * Gap, page.height() - BarHeight - 2 * Gap);
        var list = new Node(nameof(AchievementsTableViewController)).Add<AchievementsTableViewController>();
        list.SetupTableView(0, 0, area.Width, area.Height);
        list.tableView.Node.SetParent(page, keepWorldPosition: false);
        UIKit.setToRect(area, list.tableView.Node);
        list.LoadAtFirstUnclaimed();
    }
}

/// <summary>Provides the rows for the list of achievements.</summary>
sealed class AchievementsTableViewController : QVBaseTableViewController
{
    protected override bool HasHeaders => false;

    public override int GetNumberOfRowsForTableViewInSection(TableView tableView, int section) => Achievement.Reachable.Length;
    public override float GetHeightForIndexPathInTableView(TableView tableView, HXIndexPath indexPath) => AchievementBox.Height;

    public override TableViewCell GetCellForTableViewAtIndexPath(TableView tableView, HXIndexPath indexPath)
    {
        var box = (AchievementBox?)tableView.GetReusableCell(nameof(AchievementBox));
        box ??= AchievementBox.Create(tableView.Node.width());
        box.Show(Achievement.Reachable[indexPath.row]);
        return box;
    }

    /// <summary>Loads the list and scrolls to the first achievement with uncollected rewards.</summary>
    public void LoadAtFirstUnclaimed()
    {
        tableView.ReloadData();
        var row = Array.IndexOf(Achievement.Reachable, Achievement.FirstUnclaimed);
        tableView.scrollY = tableView.GetRowStart(Math.Max(0, row)); // to the top if there is none
    }
}
