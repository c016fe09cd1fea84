namespace Verdanova.Game;

/// <summary>Lists the entries of a log, each with its year on the world, and the real date and time.</summary>
public sealed class HistoryTableViewController : QVBaseTableViewController
{
    public LogViewController controller = null!;

    protected override bool HasHeaders => false;

    public override int GetNumberOfRowsForTableViewInSection(TableView tableView, int section) => controller.history?.Count ?? 0;

    protected override void OnStart() => AddBackground();

    protected override object? GetDetails(HXIndexPath path) => controller.history![path.row];

    protected override void Fill(QVBaseTableViewCell cell, HXIndexPath indexPath)
    {
        UpdateSelectionColor(cell, indexPath);
        addOutline(cell, indexPath, 1);
        var entry = controller.history![indexPath.row];
        cell.title.Wraps = false;
        cell.title.Text = GetTitle(entry);
        cell.subtitle.Wraps = false;
        cell.subtitle.Text = entry.ValueForKey("timestamp") ?? "";
        cell.ArrangeTexts();
    }

    /// <summary>Returns the title of an entry, which begins with the year if the entry has one.</summary>
    static string GetTitle(QVDictionary entry)
    {
        var title = entry.ValueForKey("title") ?? "";
        var year = entry.ValueForKey("year");
        return string.IsNullOrEmpty(year) ? title : $"{QVGame.FormatYear(year.longValue())} - {title}";
    }
}
