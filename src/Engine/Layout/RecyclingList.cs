namespace Verdanova.Engine;

/// <summary>
/// A list that only has cells for the rows in view, so that it can be of any length. It has to be on the same object as a
/// <see cref="ScrollView"/> whose content has a <see cref="StackLayout"/>, which also decides the direction of the list. Two
/// placeholders in the content take up the space of the rows before and after those in view.
/// </summary>
public class RecyclingList : Component
{
    static readonly RowSizes noRows = new(0);

    ScrollView scrollView = null!;
    StackLayout? layout;
    LayoutElement leadingPlaceholder = null!;
    LayoutElement trailingPlaceholder = null!;
    IListDataSource? source;

    /// <summary>The cells of <see cref="ShownRows"/>, in the same order.</summary>
    readonly List<ListCell> shownCells = [];

    /// <summary>The hidden cells by their <see cref="ListCell.Kind"/>.</summary>
    readonly Dictionary<string, Queue<ListCell>> reusableCells = [];
    Node reusableCellsParent = null!;

    RowSizes rowSizes = noRows;

    /// <summary>Whether the rows have to be reloaded from the source in the next frame.</summary>
    bool needsReload;

    /// <summary>Whether the size of a row has changed since the cells were last updated.</summary>
    bool hasResizedRow;

    /// <summary>The scroll position and the length of the view when the cells were last updated.</summary>
    (float Offset, float ViewLength) lastVisiblePart;

    /// <summary>Raised when a row gets its cell (true) or loses it (false).</summary>
    public event Action<int, bool>? CellVisibilityChanged;

    public IListDataSource? Source
    {
        get => source;
        set
        {
            source = value;
            needsReload = true;
        }
    }

    /// <summary>Whether there are no rows. While the list is empty, it asks the source for rows every frame.</summary>
    public bool IsEmpty { get; private set; } = true;

    /// <summary>The number of rows when the list was last reloaded.</summary>
    public int RowCount => rowSizes.Count;

    /// <summary>The rows in view, which are the only ones that have a cell.</summary>
    public RowRange ShownRows { get; private set; }

    /// <summary>
    /// The distance that the list is scrolled, in units. It can't be set further than the start of the last row.
    /// </summary>
    public float Offset
    {
        get => scrollView.Offset.Along(Axis);
        set
        {
            if (!IsEmpty)
                ScrollTo(Math.Clamp(value, 0, GetRowStart(RowCount - 1)));
        }
    }

    /// <summary>The length of the content minus the length of the view. Negative if everything fits.</summary>
    public float ScrollableSize => ContentLength - ViewLength;

    /// <summary>The direction that is named in the error message if the list doesn't have a layout.</summary>
    protected virtual Axis ExpectedAxis => Axis.Vertical;

    Axis Axis => layout?.Axis ?? Axis.Horizontal;
    float ContentLength => scrollView.Content!.Box.Size.Along(Axis);
    float ViewLength => Node.Box.Size.Along(Axis);
    float LeadingPadding => layout!.Padding.TopLeft.Along(Axis);
    float TotalPadding => layout!.Padding.Sum.Along(Axis);

    /// <summary>Returns the cell of a row, or null if the row isn't in view.</summary>
    public ListCell? FindCell(int row)
    {
        var index = row - ShownRows.First;
        return index >= 0 && index < shownCells.Count ? shownCells[index] : null;
    }

    /// <summary>
    /// Returns a hidden cell of a kind, and removes it from the cells that can be reused. Returns null if there is none.
    /// </summary>
    public ListCell? TakeReusableCell(string kind)
    {
        if (!reusableCells.TryGetValue(kind, out var cells)) return null;
        return cells.TryDequeue(out var cell) ? cell : null;
    }

    /// <summary>
    /// Returns the distance from the start of the content to the start of a row, which includes the spacing before the row.
    /// </summary>
    public float GetRowStart(int row) => GetRowEnd(row) - rowSizes[row];

    /// <summary>Returns the distance from the start of the content to the end of a row.</summary>
    public float GetRowEnd(int row) => rowSizes.GetEnd(row) + LeadingPadding;

    /// <summary>Scrolls just far enough to bring a row into view.</summary>
    public void ScrollIntoView(int row)
    {
        var offsetWithRowAtEnd = GetRowEnd(row) - ViewLength;
        var offsetWithRowAtStart = GetRowStart(row);
        Offset = Math.Min(Math.Max(Offset, offsetWithRowAtEnd), offsetWithRowAtStart);
    }

    /// <summary>
    /// Returns the row at a distance from the start of the first row, or the first or last row if the distance is outside the
    /// list.
    /// </summary>
    public int FindRowAt(float distance) => rowSizes.FindRowAt(distance);

    /// <summary>Reloads all rows from the source.</summary>
    public void Reload()
    {
        if (layout == null)
        {
            if (Node.IsActive)
                Log.Error($"{ExpectedAxis} Layout Group is null");
            return;
        }

        var rowCount = source?.Count ?? 0;
        IsEmpty = rowCount == 0;
        needsReload = IsEmpty; // the source may have rows in the next frame
        rowSizes = IsEmpty ? noRows : new RowSizes(rowCount);
        HideAllCells();
        if (IsEmpty)
        {
            SetContentLength(TotalPadding);
            return;
        }

        for (var row = 0; row < rowCount; row++)
            rowSizes[row] = MeasureRow(row);
        SetContentLength(rowSizes.GetEnd(rowCount - 1) + TotalPadding);
        lastVisiblePart = (Offset, ViewLength);
        ShowCells(FindRowsInView());
    }

    /// <summary>Updates the list after the size of a row has changed.</summary>
    public void UpdateRowSize(int row)
    {
        var oldSize = rowSizes[row];
        rowSizes[row] = MeasureRow(row);
        if (FindCell(row) is { } cell)
            ResizeCell(cell, row);
        SetContentLength(ContentLength + rowSizes[row] - oldSize);
        hasResizedRow = true;
    }

    protected override void OnCreate()
    {
        scrollView = Node.Get<ScrollView>() ?? throw new InvalidOperationException($"The list '{Node.Name}' has no scroll view.");
        layout = Node.GetInChildren<StackLayout>(includeInactive: true);

        // The list sets the length of the content itself, because most rows have no cell that could be measured.
        if (scrollView.Content?.Get<ContentFitter>() is { } fitter)
            fitter.Enabled = false;

        leadingPlaceholder = Node.View("TopContentPlaceHolder", scrollView.Content).Add<LayoutElement>();
        trailingPlaceholder = Node.View("BottomContentPlaceHolder", scrollView.Content).Add<LayoutElement>();
        reusableCellsParent = Node.View("ReusableCells", Node);
        reusableCellsParent.Active = false;
    }

    protected override void OnFrame()
    {
        if (needsReload)
            Reload();
    }

    protected override void OnLateFrame()
    {
        if (IsEmpty) return;
        var visiblePart = (Offset, ViewLength);
        var hasChanged = visiblePart != lastVisiblePart || hasResizedRow;
        if (!hasChanged) return;
        lastVisiblePart = visiblePart;
        hasResizedRow = false;
        UpdateCells();
    }

    /// <summary>Hides the cells that have left the view, and shows those that have come into view.</summary>
    void UpdateCells()
    {
        var rows = FindRowsInView();
        var hasNoRowInCommon = rows.First > ShownRows.Last || rows.Last < ShownRows.First;
        if (hasNoRowInCommon)
        {
            HideAllCells();
            ShowCells(rows);
            return;
        }

        while (ShownRows.First < rows.First)
            HideCell(ShownRows.First);
        while (ShownRows.Last > rows.Last)
            HideCell(ShownRows.Last);
        while (ShownRows.First > rows.First)
            ShowCell(ShownRows.First - 1);
        while (ShownRows.Last < rows.Last)
            ShowCell(ShownRows.Last + 1);
        UpdatePlaceholders();
    }

    RowRange FindRowsInView()
    {
        // At the start of the list, the padding takes up a part of the view.
        var padding = LeadingPadding;
        var visiblePadding = Math.Max(padding - Offset, 0);

        // Where the rest of the view starts and ends, measured from the start of the first row.
        var start = Math.Max(Offset - padding, 0);
        var end = start + ViewLength - visiblePadding;

        var firstRow = FindRowAt(start);
        var lastRow = FindRowAt(end);
        return new RowRange(firstRow, lastRow - firstRow + 1);
    }

    void SetContentLength(float length)
    {
        var shrinks = length < ContentLength;
        scrollView.Content!.Box.Resize(Axis, length);

        // Jumps to the new end if the list was scrolled past it. Otherwise, the content would slowly spring back.
        if (shrinks && Offset > ScrollableSize)
            ScrollTo(Math.Max(ScrollableSize, 0));
    }

    void ScrollTo(float offset) => scrollView.Offset = scrollView.Offset.With(Axis, offset);

    /// <summary>Shows the cells of a range of rows. All other cells must be hidden already.</summary>
    void ShowCells(RowRange rows)
    {
        ShownRows = rows with { Count = 0 };
        for (var row = rows.First; row <= rows.Last; row++)
            ShowCell(row);
        UpdatePlaceholders();
    }

    void HideAllCells()
    {
        while (shownCells.Count > 0)
            HideCell(ShownRows.First);
        ShownRows = default;
    }

    /// <summary>Shows the cell of a row, which must come directly before or after the rows that are shown.</summary>
    void ShowCell(int row)
    {
        var cell = source!.GetCell(row);
        cell.Node.SetParent(scrollView.Content, keepPlace: false);
        ResizeCell(cell, row);

        // The placeholders are the first and the last child of the content, and the cells are between them.
        if (row < ShownRows.First)
        {
            cell.Node.SiblingIndex = 1;
            shownCells.Insert(0, cell);
            ShownRows = new RowRange(row, shownCells.Count);
        }
        else
        {
            cell.Node.SiblingIndex = scrollView.Content!.Children.Count - 2;
            shownCells.Add(cell);
            ShownRows = ShownRows with { Count = shownCells.Count };
        }
        CellVisibilityChanged?.Invoke(row, true);
    }

    /// <summary>Hides the cell of a row, which must be the first or last one that is shown.</summary>
    void HideCell(int row)
    {
        var cell = FindCell(row)!;
        shownCells.RemoveAt(row - ShownRows.First);
        var firstRow = row == ShownRows.First ? row + 1 : ShownRows.First;
        ShownRows = new RowRange(firstRow, shownCells.Count);
        StoreForReuse(cell);
        CellVisibilityChanged?.Invoke(row, false);
    }

    /// <summary>Keeps a hidden cell for another row, or destroys it if it can't be reused.</summary>
    void StoreForReuse(ListCell cell)
    {
        if (!cell.Exists()) return;
        cell.Node.SetParent(reusableCellsParent, keepPlace: false);
        if (string.IsNullOrEmpty(cell.Kind))
        {
            cell.Node.Destroy();
            return;
        }
        if (!reusableCells.TryGetValue(cell.Kind, out var cells))
        {
            cells = new Queue<ListCell>();
            reusableCells[cell.Kind] = cells;
        }
        cells.Enqueue(cell);
    }

    /// <summary>Makes the placeholders take up the space of the rows before and after those in view.</summary>
    void UpdatePlaceholders()
    {
        var sizeBefore = ShownRows.First > 0 ? rowSizes.GetEnd(ShownRows.First - 1) : 0;
        var sizeAfter = ContentLength - rowSizes.GetEnd(ShownRows.Last) - TotalPadding;
        sizeAfter -= layout!.Spacing; // the layout adds it before the placeholder
        ResizePlaceholder(leadingPlaceholder, sizeBefore);
        ResizePlaceholder(trailingPlaceholder, sizeAfter);
    }

    void ResizePlaceholder(LayoutElement placeholder, float size)
    {
        SetPreferredSize(placeholder, size);
        placeholder.Node.Active = size > 0;
    }

    void ResizeCell(ListCell cell, int row) =>
        SetPreferredSize(cell.Node.GetOrAdd<LayoutElement>(), rowSizes[row] - GetSpacingBefore(row));

    void SetPreferredSize(LayoutElement element, float size)
    {
        if (Axis == Axis.Horizontal)
            element.PreferredWidth = size;
        else
            element.PreferredHeight = size;
    }

    /// <summary>Asks the source for the size of a row, and adds the spacing before it.</summary>
    float MeasureRow(int row) => source!.GetRowSize(row) + GetSpacingBefore(row);

    float GetSpacingBefore(int row) => row > 0 ? layout!.Spacing : 0;
}
