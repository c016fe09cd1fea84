namespace Verdanova.Engine;

/// <summary>
/// A list that only has cells for the rows in view, so that it can be of any length. The list must be on the same node as a
/// <see cref="ScrollView"/> whose content has a <see cref="StackLayout"/>. This layout determines the direction of the list. Two
/// placeholders in the content take up the space of the rows before and after those in view.
/// </summary>
public class RecyclingList : Component
{
    static readonly RowSizes noRows = new(0);

    ScrollView scrollView = null!;
    StackLayout? layout;
    LayoutOverride leadingPlaceholder = null!;
    LayoutOverride trailingPlaceholder = null!;
    IListDataSource? source;

    /// <summary>The cells of <see cref="ShownRows"/>, in the same order.</summary>
    readonly List<ListCell> shownCells = [];

    /// <summary>The hidden cells that can be reused, grouped by <see cref="ListCell.Kind"/>.</summary>
    readonly Dictionary<string, Queue<ListCell>> reusableCells = [];
    Node reusableCellsParent = null!;

    RowSizes rowSizes = noRows;

    /// <summary>Whether to reload the rows from the source in the next tick.</summary>
    bool needsReload;

    /// <summary>Whether the size of a row has changed since the cells were last updated.</summary>
    bool hasResizedRow;

    /// <summary>The scroll offset and the length of the view when the cells were last updated.</summary>
    (float Offset, float ViewLength) lastVisiblePart;

    /// <summary>
    /// Raised when the cell of a row is shown (true) or hidden (false). The first argument is the index of the row.
    /// </summary>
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

    /// <summary>Whether the list has no rows. An empty list checks the source for rows in every tick.</summary>
    public bool IsEmpty { get; private set; } = true;

    /// <summary>The number of rows when the list was last reloaded.</summary>
    public int RowCount => rowSizes.Count;

    /// <summary>The rows in view. Only these rows have cells.</summary>
    public RowRange ShownRows { get; private set; }

    /// <summary>
    /// The distance that the list has been scrolled, in units. New values are clamped between 0 and the start of the last row.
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

    /// <summary>
    /// The length of the content minus the length of the view. Negative if the content is shorter than the view.
    /// </summary>
    public float ScrollableSize => ContentLength - ViewLength;

    /// <summary>The direction to mention in the error message if the content has no layout.</summary>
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

    /// <summary>Takes a hidden cell of the given kind for reuse. Returns null if there is none.</summary>
    public ListCell? TakeReusableCell(string kind)
    {
        if (!reusableCells.TryGetValue(kind, out var cells)) return null;
        return cells.TryDequeue(out var cell) ? cell : null;
    }

    /// <summary>
    /// Returns the distance from the start of the content to the start of a row. A row includes the spacing before it.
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
    /// Returns the index of the row at a distance from the start of the first row. If the distance is outside the list, returns
    /// the first or last row.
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
        needsReload = IsEmpty; // the source may have rows in the next tick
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

    /// <summary>Asks the source for the new size of a row and updates the list.</summary>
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

        // The list sets the length of the content itself, because a fitter could only measure the rows that have cells.
        if (scrollView.Content?.Get<ContentFitter>() is { } fitter)
            fitter.Enabled = false;

        leadingPlaceholder = Node.View("TopContentPlaceHolder", scrollView.Content).Add<LayoutOverride>();
        trailingPlaceholder = Node.View("BottomContentPlaceHolder", scrollView.Content).Add<LayoutOverride>();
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

    /// <summary>Hides the cells of rows that have left the view, and shows cells for rows that have come into view.</summary>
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
        // Near the start of the list, the padding takes up part of the view.
        var padding = LeadingPadding;
        var visiblePadding = Math.Max(padding - Offset, 0);

        // The start and end of the rest of the view, measured from the start of the first row.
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

        // If the list is now scrolled past its end, it jumps to the new end. Otherwise, the player would see it spring back.
        if (shrinks && Offset > ScrollableSize)
            ScrollTo(Math.Max(ScrollableSize, 0));
    }

    void ScrollTo(float offset) => scrollView.Offset = scrollView.Offset.With(Axis, offset);

    /// <summary>Shows cells for a range of rows. All other cells must already be hidden.</summary>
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

    /// <summary>Shows a cell for a row. The row must come directly before or after those that are already shown.</summary>
    void ShowCell(int row)
    {
        var cell = source!.GetCell(row);
        cell.Node.SetParent(scrollView.Content, keepWorldPosition: false);
        ResizeCell(cell, row);

        // The first and last children of the content are the placeholders. The cells are between them.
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

    /// <summary>Hides the cell of a row. The row must be the first or last one that is shown.</summary>
    void HideCell(int row)
    {
        var cell = FindCell(row)!;
        shownCells.RemoveAt(row - ShownRows.First);
        var firstRow = row == ShownRows.First ? row + 1 : ShownRows.First;
        ShownRows = new RowRange(firstRow, shownCells.Count);
        StoreForReuse(cell);
        CellVisibilityChanged?.Invoke(row, false);
    }

    /// <summary>
    /// Stores a hidden cell so that another row can reuse it. If that isn't possible, the cell is destroyed instead.
    /// </summary>
    void StoreForReuse(ListCell cell)
    {
        if (!cell.Exists()) return;

        cell.Node.SetParent(reusableCellsParent, keepWorldPosition: false); // only shown cells may be in the content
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

    /// <summary>Resizes the placeholders so that they take up the space of the rows before and after those in view.</summary>
    void UpdatePlaceholders()
    {
        var sizeBefore = ShownRows.First > 0 ? rowSizes.GetEnd(ShownRows.First - 1) : 0;
        var sizeAfter = ContentLength - rowSizes.GetEnd(ShownRows.Last) - TotalPadding;
        sizeAfter -= layout!.Spacing; // the layout adds this before the placeholder
        ResizePlaceholder(leadingPlaceholder, sizeBefore);
        ResizePlaceholder(trailingPlaceholder, sizeAfter);
    }

    void ResizePlaceholder(LayoutOverride placeholder, float size)
    {
        SetPreferredSize(placeholder, size);
        placeholder.Node.Active = size > 0;
    }

    void ResizeCell(ListCell cell, int row) =>
        SetPreferredSize(cell.Node.GetOrAdd<LayoutOverride>(), rowSizes[row] - GetSpacingBefore(row));

    void SetPreferredSize(LayoutOverride layoutOverride, float size)
    {
        if (Axis == Axis.Horizontal)
            layoutOverride.PreferredWidth = size;
        else
            layoutOverride.PreferredHeight = size;
    }

    /// <summary>Returns the size that the source gives for a row, plus the spacing before the row.</summary>
    float MeasureRow(int row) => source!.GetRowSize(row) + GetSpacingBefore(row);

    float GetSpacingBefore(int row) => row > 0 ? layout!.Spacing : 0;
}
