using System.Collections;
using System.Numerics;

namespace Verdanova.Game;

public interface QVTableViewDelegate
{
    void didSelectRowInTableViewAtIndexPath(TableView tableView, HXIndexPath indexPath);
}

/// <summary>
/// The base class for controllers of vertical lists. Screens override the methods that define the sections and fill the cells.
/// </summary>
public class QVBaseTableViewController : SectionedController<TableView>, TableViewDataSource
{
    /// <summary>The background color of the selected row in all lists.</summary>
    internal static readonly Color SelectionColor = QVConstants.QVColorBlueGlow.WithAlpha(0.26f);

    /// <summary>The names of the templates from which cells are created.</summary>
    public string cellPrefab = "QVBaseTableViewCellPrefab", headerCellPrefab = "QVBaseTableViewHeaderCellPrefab";

    /// <summary>Notified when the player selects a row.</summary>
    public QVTableViewDelegate? tableViewDelegate { get; set; }

    public TableView tableView = null!;

    /// <summary>A hidden cell that measures the texts of rows that don't have a cell yet.</summary>
    QVBaseTableViewCell? ruler;

    /// <summary>The object whose details are shown beside the list, or null if there is none.</summary>
    protected object? SelectedDetails { get; private set; }

    /// <summary>
    /// The scroll position, and the object whose details are shown. Setting this property reloads the list and, if the object is
    /// still in it, selects its row again.
    /// </summary>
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

    /// <summary>Whether the first row of each section is a header.</summary>
    protected virtual bool HasHeaders => true;

    /// <summary>Returns whether a row is a header. Headers have a different type of cell, and can't be selected.</summary>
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

    /// <summary>
    /// Returns the height of a row. If the subtitle is too long for one line, the row has room for a second one.
    /// </summary>
    /// <param name="listed">The subtitle of the row.</param>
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
        if (IsHeader(indexPath)) return; // a drag can end on a header
        if (DetailsAt(indexPath) is { } details) Select(details);
        UIKit.Blip(true);
        tableViewDelegate?.didSelectRowInTableViewAtIndexPath(tableView, indexPath);
    }

    /// <summary>
    /// Sets the object whose details are shown beside the list. Its row stays highlighted, even if the row moves.
    /// </summary>
    public void Select(object? details)
    {
        if (Equals(SelectedDetails, details)) return;
        SelectedDetails = details;
        Refresh();
    }

    /// <summary>
    /// Updates the visible cells without affecting the scroll position or an ongoing touch. If the number of rows has changed,
    /// reloads the list instead.
    /// </summary>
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

    /// <summary>Returns the rectangle of a row in the parent of the table, as if the table weren't scrolled.</summary>
    public Rect GetRectForRowAtIndexPath(TableView tableView, HXIndexPath indexPath)
    {
        var rows = Math.Min(GetRowInTableViewForIndexPath(tableView, indexPath), GetNumberOfRowsForTableView(tableView));
        var above = 0f;
        for (var row = 0; row < rows; row++) above += GetHeightForRowInTableView(tableView, row);
        var view = tableView.Node;
        return new(view.left(), view.top() - above, view.width(), GetHeightForIndexPathInTableView(tableView, indexPath));
    }

    /// <summary>
    /// Returns the same rectangle as <see cref="GetRectForRowAtIndexPath"/>, but takes into account that adjacent rows overlap by
    /// one line.
    /// </summary>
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

    /// <summary>Fills a cell with the content of its row. The cell may have shown another row before.</summary>
    protected virtual void Fill(QVBaseTableViewCell cell, HXIndexPath indexPath) { }

    /// <inheritdoc cref="Fill"/>
    protected virtual void FillHeader(QVBaseTableViewHeaderCell cell, HXIndexPath indexPath) { }

    /// <summary>
    /// Highlights the background of a cell if the details of its row are shown. Only for lists that override
    /// <see cref="DetailsAt"/>.
    /// </summary>
    protected void UpdateSelectionColor(QVBaseTableViewCell cell, HXIndexPath indexPath) =>
        cell.background.Color = SelectedDetails != null && SelectedDetails.Equals(DetailsAt(indexPath)) ? SelectionColor : Color.Clear;

    /// <summary>
    /// Returns the object whose details a tap on the row shows beside the list, or null if the tap does something else.
    /// </summary>
    protected virtual object? DetailsAt(HXIndexPath path) => null;

    /// <summary>Makes a tap on a cell select its row.</summary>
    protected void MakeSelectable(TableViewCell cell, HXIndexPath indexPath) => Listen(cell, () =>
    {
        didSelectRowInTableViewAtIndexPath(tableView, indexPath);
        CellTapped(cell);
    });

    /// <summary>Returns a cell with a title, a subtitle, and an icon. A reused cell still has its previous content.</summary>
    protected QVBaseTableViewCell StandardCell(TableView tableView, HXIndexPath indexPath)
    {
        var cell = CellAt<QVBaseTableViewCell>(tableView, indexPath, cellPrefab, out var isNew);
        if (isNew) resizeCell(cell);
        return cell;
    }

    /// <summary>Returns a reused or new cell for a section header.</summary>
    protected QVBaseTableViewHeaderCell HeaderCell(TableView tableView, HXIndexPath indexPath) =>
        CellAt<QVBaseTableViewHeaderCell>(tableView, indexPath, headerCellPrefab, out _);

    /// <summary>
    /// The distance by which adjacent rows overlap, so that their outlines share a line: about one unit, but always whole pixels.
    /// </summary>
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
