using System.Collections;
using System.Numerics;

namespace Verdanova.Game;

public interface QVTableViewDelegate
{
    void didSelectRowInTableViewAtIndexPath(TableView tableView, HXIndexPath indexPath);
}

/// <summary>The base of all vertical lists: a screen overrides what its sections hold and how a cell shows it.</summary>
public class QVBaseTableViewController : SectionedController<TableView>, TableViewDataSource
{
    /// <summary>Behind the row that is chosen, in all lists.</summary>
    internal static readonly Color SelectionColor = QVConstants.QVColorBlueGlow.WithAlpha(0.26f);

    /// <summary>The templates of the cells.</summary>
    public string cellPrefab = "QVBaseTableViewCellPrefab", headerCellPrefab = "QVBaseTableViewHeaderCellPrefab";

    /// <summary>Is told of the player's choices.</summary>
    public QVTableViewDelegate? tableViewDelegate { get; set; }

    public TableView tableView = null!;

    /// <summary>Measures texts of rows that have no cell yet.</summary>
    QVBaseTableViewCell? ruler;

    /// <summary>That of which the details are shown.</summary>
    protected object? SelectedDetails { get; private set; }

    /// <summary>How far the player has scrolled, and what is chosen.</summary>
    public (float Offset, object? Details) ScrollState
    {
        get => (tableView.scrollY, SelectedDetails);
        set
        {
            tableView.ReloadData();
            tableView.scrollY = value.Offset;
            if (value.Details == null) return;
            for (var row = 0; row < tableView.RowCount; row++)
            {
                var path = GetIndexPathInTableViewForRow(tableView, row);
                if (IsHeader(path) || !value.Details.Equals(DetailsAt(path))) continue;
                didSelectRowInTableViewAtIndexPath(tableView, path);
                return;
            }
        }
    }

    /// <summary>The first row of a section says what is in it.</summary>
    protected virtual bool HasHeaders => true;

    /// <summary>It has a bare cell, and cannot be chosen.</summary>
    protected virtual bool IsHeader(HXIndexPath path) => HasHeaders && path.row == 0;

    public virtual void SetupTableView(float x, float y, float width, float height)
    {
        tableView = Make("TableView", new(x, y, width, height));
        tableView.Node.GetInChildren<StackLayout>()!.Spacing = -SharedLine;
        tableView.controller = this;
        tableView.dataSource = this;
    }

    public virtual int GetNumberOfSectionsForTableView(TableView tableView) => 1;

    public virtual int GetNumberOfRowsForTableViewInSection(TableView tableView, int section) => 3;

    public virtual float GetHeightForRowInTableView(TableView tableView, int row) =>
        GetHeightForIndexPathInTableView(tableView, GetIndexPathInTableViewForRow(tableView, row));

    public virtual float GetHeightForIndexPathInTableView(TableView tableView, HXIndexPath indexPath) => 44;

    /// <summary>What is too long for a row's second line gets a third one.</summary>
    protected float HeightFor(string listed, bool hasIcon)
    {
        if (ruler == null)
        {
            ruler = Assets.Instantiate(cellPrefab).Get<QVBaseTableViewCell>()!;
            ruler.Node.SetParent(Node, keepPlace: false);
            ruler.Node.Active = false;
        }
        ruler.subtitle.Text = listed;
        return ruler.subtitle.PreferredWidth > tableView.Node.width() - (hasIcon ? 54 : 20) ? 58 : 44;
    }

    public virtual TableViewCell GetCellForTableViewAtIndexPath(TableView tableView, HXIndexPath indexPath)
    {
        if (IsHeader(indexPath))
        {
            var header = HeaderCell(tableView, indexPath);
            FillHeader(header, indexPath);
            return header;
        }
        var cell = StandardCell(tableView, indexPath);
        Fill(cell, indexPath);
        MakeSelectable(cell, indexPath);
        return cell;
    }

    public virtual void didSelectRowInTableViewAtIndexPath(TableView tableView, HXIndexPath indexPath)
    {
        if (IsHeader(indexPath)) return; // a drag may end there
        if (DetailsAt(indexPath) is { } details) Select(details);
        UIKit.Blip(true);
        tableViewDelegate?.didSelectRowInTableViewAtIndexPath(tableView, indexPath);
    }

    /// <summary>The row of what is shown beside the list stands out, wherever it moves.</summary>
    public void Select(object? details)
    {
        if (Equals(SelectedDetails, details)) return;
        SelectedDetails = details;
        Refresh();
    }

    /// <summary>Shows the present figures. The list stays where it is, and so does a finger on it.</summary>
    public void Refresh()
    {
        if (tableView.isEmpty || tableView.RowCount != GetNumberOfRowsForTableView(tableView))
        {
            tableView.ReloadData();
            return;
        }
        var rows = tableView.visibleRowRange;
        for (var row = rows.First; row < rows.First + rows.Count; row++)
            switch (tableView.GetCellAtRow(row))
            {
                case QVBaseTableViewCell cell: Fill(cell, GetIndexPathInTableViewForRow(tableView, row)); break;
                case QVBaseTableViewHeaderCell header: FillHeader(header, GetIndexPathInTableViewForRow(tableView, row)); break;
            }
    }

    public int GetNumberOfRowsForTableView(TableView tableView) =>
        RowAt(tableView, new(GetNumberOfSectionsForTableView(tableView), 0));

    public TableViewCell GetCellForRowInTableView(TableView tableView, int row) =>
        GetCellForTableViewAtIndexPath(tableView, GetIndexPathInTableViewForRow(tableView, row));

    public HXIndexPath GetIndexPathInTableViewForRow(TableView tableView, int row) => PathOf(tableView, row);

    public int GetRowInTableViewForIndexPath(TableView tableView, HXIndexPath indexPath) => RowAt(tableView, indexPath);

    /// <summary>Where the row is on the table's parent while the table isn't scrolled.</summary>
    public Rect GetRectForRowAtIndexPath(TableView tableView, HXIndexPath indexPath)
    {
        var rows = Math.Min(GetRowInTableViewForIndexPath(tableView, indexPath), GetNumberOfRowsForTableView(tableView));
        var above = 0f;
        for (var row = 0; row < rows; row++) above += GetHeightForRowInTableView(tableView, row);
        var view = tableView.Node;
        return new(view.left(), view.top() - above, view.width(), GetHeightForIndexPathInTableView(tableView, indexPath));
    }

    /// <summary>The same as it is seen: each row begins on the last line of the one above.</summary>
    public Rect FrameOf(HXIndexPath indexPath)
    {
        var frame = GetRectForRowAtIndexPath(tableView, indexPath);
        return frame with { Y = frame.Y + SharedLine * GetRowInTableViewForIndexPath(tableView, indexPath) };
    }

    public void CellTapped(TableViewCell cell) => Flash(cell, Color.Clear);

    public void FadeTableIn(float duration, float delay) => StartCoroutine(FadeTableInOut(duration, delay, true));
    public void FadeTableOut(float duration, float delay) => StartCoroutine(FadeTableInOut(duration, delay, false));
    public IEnumerator FadeTableInOut(float duration, float delay, bool fadeIn) => Fade(tableView, duration, delay, fadeIn);

    public void addOutline(TableViewCell cell, HXIndexPath indexPath, float borderWidth)
    {
        var height = GetHeightForRowInTableView(tableView, GetRowInTableViewForIndexPath(tableView, indexPath));
        cell.Node.addOutline(tableView.Node.width(), height, borderWidth, QVConstants.QVColorBlueGlow);
    }

    public void resizeCell(QVBaseTableViewCell cell) => Stretch(tableView, cell.title, cell.subtitle);

    protected void AddPane() => tableView.Node.GetOrAdd<Image>().Color = UIKit.PanelColor;

    /// <summary>Writes into a cell what there is to say about its row. The cell may have shown another one.</summary>
    protected virtual void Fill(QVBaseTableViewCell cell, HXIndexPath indexPath) { }

    /// <inheritdoc cref="Fill"/>
    protected virtual void FillHeader(QVBaseTableViewHeaderCell cell, HXIndexPath indexPath) { }

    /// <summary>For lists whose rows have details.</summary>
    protected void UpdateSelectionColor(QVBaseTableViewCell cell, HXIndexPath indexPath) =>
        cell.background.Color = SelectedDetails != null && SelectedDetails.Equals(DetailsAt(indexPath)) ? SelectionColor : Color.Clear;

    /// <summary>What a tap on the row shows beside the list. None if it leads elsewhere.</summary>
    protected virtual object? DetailsAt(HXIndexPath path) => null;

    /// <summary>A tap chooses the row.</summary>
    protected void MakeSelectable(TableViewCell cell, HXIndexPath indexPath) => Listen(cell, () =>
    {
        didSelectRowInTableViewAtIndexPath(tableView, indexPath);
        CellTapped(cell);
    });

    /// <summary>A used or a new cell with room for a title, a subtitle and an icon. What it showed before is still in it.</summary>
    protected QVBaseTableViewCell StandardCell(TableView tableView, HXIndexPath indexPath)
    {
        var cell = CellAt<QVBaseTableViewCell>(tableView, indexPath, cellPrefab, out var isNew);
        if (isNew) resizeCell(cell);
        return cell;
    }

    /// <summary>A used or a new cell for a header.</summary>
    protected QVBaseTableViewHeaderCell HeaderCell(TableView tableView, HXIndexPath indexPath) =>
        CellAt<QVBaseTableViewHeaderCell>(tableView, indexPath, headerCellPrefab, out _);

    /// <summary>Of rows with outlines the lines between them lie on each other, to the pixel.</summary>
    float SharedLine
    {
        get
        {
            var box = tableView.Node.Box;
            var unit = box.ToScreen(Vector2.UnitX).X - box.ToScreen(Vector2.Zero).X;
            return MathF.Max(1, MathF.Round(unit)) / unit;
        }
    }

    protected sealed override int SectionsOf(TableView view) => GetNumberOfSectionsForTableView(view);
    protected sealed override int RowsOf(TableView view, int section) => GetNumberOfRowsForTableViewInSection(view, section);

    T CellAt<T>(TableView view, HXIndexPath path, string template, out bool isNew) where T : TableViewCell =>
        CellOf<T>(view, template, view.Node.width(), GetHeightForRowInTableView(view, RowAt(view, path)), out isNew);
}
