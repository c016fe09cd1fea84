namespace Verdanova.Game;

/// <summary>The list of all achievements, where the player collects the rewards.</summary>
sealed class AchievementsPopup : PagePopup
{
    public static void Open() => new Node(nameof(AchievementsPopup)).Add<AchievementsPopup>().Appear(new(700, 600));

    protected override void Fill()
    {
        setTitle(QVLocalization.stringForKey("Achievement"));
        var emblem = UIKit.addImage(page.width() - 78, 2, 26, 26, page); // left of the X
        emblem.Sprite = Assets.Get<Sprite>(QVGame.Current.factionIcon());
        var room = new Rect(Gap, BarHeight + Gap, page.width() - 2 * Gap, page.height() - BarHeight - 2 * Gap);
        var list = new Node(nameof(AchievementsTableViewController)).Add<AchievementsTableViewController>();
        list.SetupTableView(0, 0, room.Width, room.Height);
        list.tableView.Node.SetParent(page, keepPlace: false);
        UIKit.setToRect(room, list.tableView.Node);
        list.ScrollToFirstUnclaimed();
    }
}

sealed class AchievementsTableViewController : QVBaseTableViewController
{
    protected override bool HasHeaders => false;

    public override int GetNumberOfRowsForTableViewInSection(TableView tableView, int section) => Achievement.Reachable.Length;
    public override float GetHeightForIndexPathInTableView(TableView tableView, HXIndexPath indexPath) => AchievementBox.Height;

    public override TableViewCell GetCellForTableViewAtIndexPath(TableView tableView, HXIndexPath indexPath)
    {
        var box = (AchievementBox?)tableView.GetReusableCell(nameof(AchievementBox)) ?? AchievementBox.Make(tableView.Node.width());
        box.Show(Achievement.Reachable[indexPath.row]);
        return box;
    }

    /// <summary>Loads the list, and scrolls to the first achievement with rewards to collect.</summary>
    public void ScrollToFirstUnclaimed()
    {
        tableView.ReloadData();
        tableView.scrollY = tableView.StartOf(Math.Max(0, Array.IndexOf(Achievement.Reachable, Achievement.FirstUnclaimed)));
    }
}
