namespace Verdanova.Game;

public interface TableViewDataSource
{
    int GetNumberOfRowsForTableView(TableView tableView);
    float GetHeightForRowInTableView(TableView tableView, int row);

    /// <summary>From <see cref="TableView.GetReusableCell"/>, or a new one.</summary>
    TableViewCell GetCellForRowInTableView(TableView tableView, int row);
}

/// <summary>A list of rows, one below the other.</summary>
public sealed partial class TableView : ControlledList<QVBaseTableViewController, TableViewCell>, IListDataSource, IDragHandler
{
    /// <summary>A drag that moves the list by less was meant as a tap.</summary>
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
        // Who stops a list in flight wants to read it, and who lets go beside it wants nothing.
        var place = e.PositionOn(Node);
        if (wasCaught || IsEmpty || !IsActive || !controller.Exists() || MathF.Abs(scrollY - oldScrollY) >= TapSlack || !Node.Box.Contains(place)) return;
        var y = Node.Box.Height - place.Y + scrollY;
        if (y < GetRowStart(0) || y > GetRowEnd(FindRowAt(float.PositiveInfinity))) return;
        var indexPath = controller.GetIndexPathInTableViewForRow(this, FindRowAt(y - GetRowStart(0)));
        controller.didSelectRowInTableViewAtIndexPath(this, indexPath);
    }
}
