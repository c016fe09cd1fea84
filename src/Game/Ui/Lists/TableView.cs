namespace Verdanova.Game;

public interface TableViewDataSource
{
    int GetNumberOfRowsForTableView(TableView tableView);
    float GetHeightForRowInTableView(TableView tableView, int row);

    /// <summary>Returns the cell for a row: one from <see cref="TableView.GetReusableCell"/>, or a new one.</summary>
    TableViewCell GetCellForRowInTableView(TableView tableView, int row);
}

/// <summary>A vertical list.</summary>
public sealed partial class TableView : ControlledList<QVBaseTableViewController, TableViewCell>, IListDataSource, IDragHandler
{
    /// <summary>A drag that scrolls the list by less than this counts as a tap.</summary>
    const float TapSlack = 10;

    float oldScrollY;
    bool wasCaught;

    public TableViewDataSource? dataSource
    {
        get;
        set
        {
            field = value;
            Source = value == null ? null : this;
        }
    }

    public float scrollableHeight => ScrollableSize;
    public float scrollY { get => Offset; set => Offset = value; }

    int IListDataSource.Count => dataSource!.GetNumberOfRowsForTableView(this);
    float IListDataSource.GetRowSize(int row) => dataSource!.GetHeightForRowInTableView(this, row);
    ListCell IListDataSource.GetCell(int row) => dataSource!.GetCellForRowInTableView(this, row);

    void IDragHandler.DragBegan(PointerEvent e)
    {
        oldScrollY = scrollY;
        wasCaught = e.Position == e.PressPosition;
    }

    void IDragHandler.Dragged(PointerEvent e) { }

    void IDragHandler.DragEnded(PointerEvent e)
    {
        // A press that stops the moving list isn't a tap, because the player wants to read it. Neither is a drag that ends
        // outside the list.
        var place = e.PositionOn(Node);
        if (wasCaught || IsEmpty || !IsActive || !controller.Exists() || MathF.Abs(scrollY - oldScrollY) >= TapSlack || !Node.Box.Contains(place)) return;
        var y = Node.Box.Height - place.Y + scrollY;
        if (y < GetRowStart(0) || y > GetRowEnd(FindRowAt(float.PositiveInfinity))) return;
        var indexPath = controller.GetIndexPathInTableViewForRow(this, FindRowAt(y - GetRowStart(0)));
        controller.didSelectRowInTableViewAtIndexPath(this, indexPath);
    }
}
