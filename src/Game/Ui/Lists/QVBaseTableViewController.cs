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
    const float RowHeight = 44;

    /// <summary>The height of a row whose subtitle has two lines.</summary>
    const float TallRowHeight = 58;

    /// <summary>The background color of the selected row in all lists.</summary>
    internal static readonly Color SelectionColor = QVConstants.QVColorBlueGlow.WithAlpha(0.26f);

    /// <summary>The names of the templates from which cells are created.</summary>
    public string cellPrefab = "QVBaseTableViewCellPrefab", headerCellPrefab = "QVBaseTableViewHeaderCellPrefab";

    public TableView tableView = null!;

    /// <summary>A hidden cell that measures the texts of rows that don't have a cell yet. Null until it is needed.</summary>
    QVBaseTableViewCell? measuringCell;

    /// <summary>Notified when the player selects a row.</summary>
    public QVTableViewDelegate? tableViewDelegate { get; set; }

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
            if (value.Details != null && FindRowWithDetails(value.Details) is { } path)
                didSelectRowInTableViewAtIndexPath(tableView, path);
        }
    }

    /// <summary>The object whose details are shown beside the list, or null if there is none.</summary>
    protected object? SelectedDetails { get; private set; }

    /// <summary>Whether the first row of each section is a header.</summary>
    protected virtual bool HasHeaders => true;

    /// <summary>
    /// The distance by which adjacent rows overlap, so that their outlines share a line: about one unit, but always whole pixels.
    /// </summary>
    float RowOverlap
    {
        get
        {
            var box = tableView.Node.Box;
            var pixelsPerUnit = box.ToScreen(Vector2.UnitX).X - box.ToScreen(Vector2.Zero).X;
            return MathF.Max(1, MathF.Round(pixelsPerUnit)) / pixelsPerUnit;
        }
    }

    public virtual void SetupTableView(float x, float y, float width, float height)
    {
        tableView = CreateList("TableView", new(x, y, width, height));
        tableView.Node.GetInChildren<StackLayout>()!.Spacing = -RowOverlap;
        tableView.controller = this;
        tableView.dataSource = this;
    }

    public virtual int GetNumberOfSectionsForTableView(TableView tableView) => 1;

    public virtual int GetNumberOfRowsForTableViewInSection(TableView tableView, int section) => 3;

    public virtual float GetHeightForRowInTableView(TableView tableView, int row) =>
        GetHeightForIndexPathInTableView(tableView, GetIndexPathInTableViewForRow(tableView, row));

    public virtual float GetHeightForIndexPathInTableView(TableView tableView, HXIndexPath indexPath) => RowHeight;

    public virtual TableViewCell GetCellForTableViewAtIndexPath(TableView tableView, HXIndexPath indexPath)
    {
        if (IsHeader(indexPath))
        {
            var header = GetHeaderCell(tableView, indexPath);
            FillHeader(header, indexPath);
            return header;
        }

        var cell = GetStandardCell(tableView, indexPath);
        Fill(cell, indexPath);
        MakeSelectable(cell, indexPath);
        return cell;
    }

    public virtual void didSelectRowInTableViewAtIndexPath(TableView tableView, HXIndexPath indexPath)
    {
        if (IsHeader(indexPath)) return; // a drag can end on a header

        if (GetDetails(indexPath) is { } details)
            Select(details);
        UIKit.PlayTapSound(endsLesson: true);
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
            RefreshCell(row);
    }

    public int GetNumberOfRowsForTableView(TableView tableView)
    {
        var end = new HXIndexPath(section: GetNumberOfSectionsForTableView(tableView), row: 0);
        return GetRow(tableView, end);
    }

    public TableViewCell GetCellForRowInTableView(TableView tableView, int row) =>
        GetCellForTableViewAtIndexPath(tableView, GetIndexPathInTableViewForRow(tableView, row));

    public HXIndexPath GetIndexPathInTableViewForRow(TableView tableView, int row) => GetIndexPath(tableView, row);

    public int GetRowInTableViewForIndexPath(TableView tableView, HXIndexPath indexPath) => GetRow(tableView, indexPath);

    /// <summary>Returns the rectangle of a row in the parent of the table, as if the table weren't scrolled.</summary>
    public Rect GetRectForRowAtIndexPath(TableView tableView, HXIndexPath indexPath)
    {
        var rowsAbove = Math.Min(GetRowInTableViewForIndexPath(tableView, indexPath), GetNumberOfRowsForTableView(tableView));
        var heightAbove = 0f;
        for (var row = 0; row < rowsAbove; row++)
            heightAbove += GetHeightForRowInTableView(tableView, row);

        var table = tableView.Node;
        var height = GetHeightForIndexPathInTableView(tableView, indexPath);
        return new(table.left(), table.top() - heightAbove, table.width(), height);
    }

    /// <summary>
    /// Returns the same rectangle as <see cref="GetRectForRowAtIndexPath"/>, but takes into account that adjacent rows overlap by
    /// one line.
    /// </summary>
    public Rect GetRowFrame(HXIndexPath indexPath)
    {
        var frame = GetRectForRowAtIndexPath(tableView, indexPath);
        var totalOverlap = RowOverlap * GetRowInTableViewForIndexPath(tableView, indexPath);
        return frame with { Y = frame.Y + totalOverlap };
    }

    public void CellTapped(TableViewCell cell) => FlashCell(cell, normalColor: Color.Clear);

    public void FadeTableIn(float duration, float delay) => StartCoroutine(FadeTableInOut(duration, delay, fadeIn: true));
    public void FadeTableOut(float duration, float delay) => StartCoroutine(FadeTableInOut(duration, delay, fadeIn: false));
    public IEnumerator FadeTableInOut(float duration, float delay, bool fadeIn) => Fade(tableView, duration, delay, fadeIn);

    public void addOutline(TableViewCell cell, HXIndexPath indexPath, float borderWidth)
    {
        var row = GetRowInTableViewForIndexPath(tableView, indexPath);
        var height = GetHeightForRowInTableView(tableView, row);
        cell.Node.addOutline(tableView.Node.width(), height, borderWidth, QVConstants.QVColorBlueGlow);
    }

    public void resizeCell(QVBaseTableViewCell cell) => ExtendToRightEdge(tableView, cell.title, cell.subtitle);

    protected sealed override int CountSections(TableView view) => GetNumberOfSectionsForTableView(view);
    protected sealed override int CountRows(TableView view, int section) => GetNumberOfRowsForTableViewInSection(view, section);

    /// <summary>Returns whether a row is a header. Headers have a different type of cell, and can't be selected.</summary>
    protected virtual bool IsHeader(HXIndexPath path) => HasHeaders && path.row == 0;

    /// <summary>
    /// Returns the object whose details a tap on the row shows beside the list, or null if the tap does something else.
    /// </summary>
    protected virtual object? GetDetails(HXIndexPath path) => null;

    /// <summary>Fills a cell with the content of its row. The cell may have shown another row before.</summary>
    protected virtual void Fill(QVBaseTableViewCell cell, HXIndexPath indexPath) { }

    /// <inheritdoc cref="Fill"/>
    protected virtual void FillHeader(QVBaseTableViewHeaderCell cell, HXIndexPath indexPath) { }

    /// <summary>Adds the dark background that makes the list readable in front of the stars.</summary>
    protected void AddBackground() => tableView.Node.GetOrAdd<Image>().Color = UIKit.PanelColor;

    /// <summary>
    /// Returns the height of a row. If the subtitle is too long for one line, the row has room for a second one.
    /// </summary>
    protected float GetHeightForSubtitle(string subtitle, bool hasIcon)
    {
        measuringCell ??= CreateMeasuringCell();
        measuringCell.subtitle.Text = subtitle;

        var textLeft = hasIcon ? ReusableCell.IconSpace : ReusableCell.TextMargin;
        var textWidth = tableView.Node.width() - textLeft - ReusableCell.TextMargin;
        var isTooLong = measuringCell.subtitle.PreferredWidth > textWidth;
        return isTooLong ? TallRowHeight : RowHeight;
    }

    /// <summary>
    /// Highlights the background of a cell if the details of its row are shown. Only for lists that override
    /// <see cref="GetDetails"/>.
    /// </summary>
    protected void UpdateSelectionColor(QVBaseTableViewCell cell, HXIndexPath indexPath)
    {
        var isSelected = SelectedDetails != null && SelectedDetails.Equals(GetDetails(indexPath));
        cell.background.Color = isSelected ? SelectionColor : Color.Clear;
    }

    /// <summary>Makes a tap on a cell select its row.</summary>
    protected void MakeSelectable(TableViewCell cell, HXIndexPath indexPath) => SetTapAction(cell, () =>
    {
        didSelectRowInTableViewAtIndexPath(tableView, indexPath);
        CellTapped(cell);
    });

    /// <summary>Returns a cell with a title, a subtitle, and an icon. A reused cell still has its previous content.</summary>
    protected QVBaseTableViewCell GetStandardCell(TableView tableView, HXIndexPath indexPath)
    {
        var cell = GetCell<QVBaseTableViewCell>(tableView, indexPath, cellPrefab, out var isNew);
        if (isNew)
            resizeCell(cell);
        return cell;
    }

    /// <summary>Returns a reused or new cell for a section header.</summary>
    protected QVBaseTableViewHeaderCell GetHeaderCell(TableView tableView, HXIndexPath indexPath) =>
        GetCell<QVBaseTableViewHeaderCell>(tableView, indexPath, headerCellPrefab, out _);

    /// <summary>Returns the index path of the row that shows an object's details, or null if there is none.</summary>
    HXIndexPath? FindRowWithDetails(object details)
    {
        for (var row = 0; row < tableView.RowCount; row++)
        {
            var path = GetIndexPathInTableViewForRow(tableView, row);
            if (!IsHeader(path) && details.Equals(GetDetails(path))) return path;
        }
        return null;
    }

    /// <summary>Fills the cell of a visible row again.</summary>
    void RefreshCell(int row)
    {
        var path = GetIndexPathInTableViewForRow(tableView, row);
        var cell = tableView.GetCellAtRow(row);
        if (cell is QVBaseTableViewCell content)
            Fill(content, path);
        else if (cell is QVBaseTableViewHeaderCell header)
            FillHeader(header, path);
    }

    QVBaseTableViewCell CreateMeasuringCell()
    {
        var cell = Assets.Instantiate(cellPrefab).Get<QVBaseTableViewCell>()!;
        cell.Node.SetParent(Node, keepWorldPosition: false);
        cell.Node.Active = false;
        return cell;
    }

    T GetCell<T>(TableView view, HXIndexPath path, string template, out bool isNew) where T : TableViewCell
    {
        var height = GetHeightForRowInTableView(view, GetRow(view, path));
        return GetCell<T>(view, template, new(view.Node.width(), height), out isNew);
    }
}
