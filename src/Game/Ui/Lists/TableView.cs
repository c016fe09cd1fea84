namespace Verdanova.Game;

public interface TableViewDataSource
{
    int GetNumberOfRowsForTableView(TableView tableView);
    float GetHeightForRowInTableView(TableView tableView, int row);

    /// <summary>
    /// Returns the cell for a row: one from <see cref="ControlledList{TController, TCell}.GetReusableCell"/>, or a new one.
    /// </summary>
    TableViewCell GetCellForRowInTableView(TableView tableView, int row);
}

/// <summary>A vertical list.</summary>
public sealed partial class TableView : ControlledList<QVBaseTableViewController, TableViewCell>, IListDataSource, IDragHandler
{
    /// <summary>A drag that scrolls the list by less than this counts as a tap.</summary>
    const float MaxTapDistance = 10;

    /// <summary>The scroll offset when the current drag began.</summary>
    float oldScrollY;

    /// <summary>Whether the drag began with a press that stopped the moving list.</summary>
    bool hasStoppedList;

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
        hasStoppedList = e.Position == e.PressPosition; // other drags only begin when the pointer moves
    }

    void IDragHandler.Dragged(PointerEvent e) { }

    /// <summary>Selects the row under the pointer if the drag was short enough to be meant as a tap.</summary>
    void IDragHandler.DragEnded(PointerEvent e)
    {
        if (IsEmpty || !IsActive || !controller.Exists()) return;

        // A press that stops the moving list isn't a tap, because the player wants to read it.
        var isTap = !hasStoppedList && MathF.Abs(scrollY - oldScrollY) < MaxTapDistance;
        if (isTap && FindRowUnder(e) is { } row)
            controller.didSelectRowInTableViewAtIndexPath(this, controller.GetIndexPathInTableViewForRow(this, row));
    }

    /// <summary>Returns the row under the pointer, or null if there is none or the pointer is outside the list.</summary>
    int? FindRowUnder(PointerEvent e)
    {
        var position = e.PositionOn(Node);
        if (!Node.Box.Contains(position)) return null;

        var distanceFromTop = Node.Box.Height - position.Y; // y points up
        var y = distanceFromTop + scrollY;
        var start = GetRowStart(0);
        var end = GetRowEnd(RowCount - 1);
        if (y < start || y > end) return null;
        return FindRowAt(y - start);
    }
}
