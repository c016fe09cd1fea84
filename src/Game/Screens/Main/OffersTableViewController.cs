namespace Verdanova.Game;

/// <summary>A column of buttons, each in a row of its own with the text below it. Where there is little room all are smaller.</summary>
public sealed class OffersTableViewController : QVBaseTableViewController
{
    public readonly List<TableViewCell> offerButtons = [];

    protected override bool HasHeaders => false;

    public override void SetupTableView(float x, float y, float width, float height)
    {
        base.SetupTableView(x, y, width, height);
        tableView.Node.GetBelow<StackLayout>()!.Spacing = 0;
        tableView.Node.Get<ScrollView>()!.Enabled = false;
    }

    public void AddOfferButton(Node button)
    {
        var row = Node.View("Row", tableView.Node);
        button.SetParent(row, keepPlace: false);
        offerButtons.Add(row.Add<QVBaseTableViewHeaderCell>());
    }

    /// <summary>All have been added.</summary>
    public void Fit()
    {
        var (table, height) = (tableView.Node, offerButtons.Sum(HeightOf));
        var scale = MathF.Min(1, table.height() / height);
        UIKit.setToRect(new(table.right() - table.width() * scale, table.top(), table.width(), height), table);
        table.LocalScale = new(scale);
        tableView.ReloadData();
    }

    public override int GetNumberOfSectionsForTableView(TableView tableView) => 1;
    public override int GetNumberOfRowsForTableViewInSection(TableView tableView, int section) => offerButtons.Count;
    public override float GetHeightForIndexPathInTableView(TableView tableView, HXIndexPath indexPath) => HeightOf(offerButtons[indexPath.row]);
    public override TableViewCell GetCellForTableViewAtIndexPath(TableView tableView, HXIndexPath indexPath) => offerButtons[indexPath.row];

    /// <summary>Down to the end of the button's text or, without one, of the button.</summary>
    static float HeightOf(TableViewCell row)
    {
        var button = row.Node.Children[0];
        return row.Node.GetBelow<Label>() is { } label ? MathF.Abs(label.Node.bottom()) : button.height();
    }
}
