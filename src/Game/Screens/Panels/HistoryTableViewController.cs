namespace Verdanova.Game;

/// <summary>Lists the entries of a log, each with its year on the world, and the real date and time.</summary>
public sealed class HistoryTableViewController : QVBaseTableViewController
{
    public LogViewController controller = null!;

    protected override bool HasHeaders => false;

    public override int GetNumberOfRowsForTableViewInSection(TableView tableView, int section) => controller.history?.Count ?? 0;

    protected override void OnStart() => AddPane();

    protected override object? DetailsAt(HXIndexPath path) => controller.history![path.row];

    protected override void Fill(QVBaseTableViewCell cell, HXIndexPath indexPath)
    {
        UpdateSelectionColor(cell, indexPath);
        var entry = controller.history![indexPath.row];
        addOutline(cell, indexPath, 1);
        cell.title.Wraps = cell.subtitle.Wraps = false;
        var title = entry.ValueForKey("title") ?? "";
        cell.title.Text = entry.ValueForKey("year") is { Length: > 0 } year ? $"{QVGame.FormatYear(year.longValue())} - {title}" : title;
        cell.subtitle.Text = entry.ValueForKey("timestamp") ?? "";
        cell.PlaceTexts();
    }
}
