namespace Verdanova.Engine;

/// <summary>The data source of a <see cref="RecyclingList"/>. In a horizontal list, "row" means column.</summary>
public interface IListDataSource
{
    int Count { get; }

    /// <summary>Returns the height of a row, or its width in a horizontal list.</summary>
    float SizeOf(int row);

    /// <summary>
    /// Returns the cell for a row that comes into view: one from <see cref="RecyclingList.Reuse"/>, or a new one.
    /// </summary>
    ListCell CellFor(int row);
}

/// <summary>The component of a view that shows one row of a list.</summary>
public class ListCell : Component
{
    /// <summary>
    /// The kind of the cell. A hidden cell is reused for other rows that need the same kind. If the kind is empty, the cell is
    /// destroyed when it is hidden.
    /// </summary>
    public virtual string Kind => GetType().Name;
}

public readonly record struct RowRange(int From, int Count)
{
    public int Last => Count > 0 ? From + Count - 1 : throw new InvalidOperationException("Empty range has no to()");
}

/// <summary>
/// A list of any length that only has cells for the rows in view. It has to be on the same object as a <see cref="ScrollView"/>
/// whose content has a <see cref="StackLayout"/>, which also decides the direction of the list. Two empty views in the content
/// take up the space of the rows before and after those in view.
/// </summary>
public class RecyclingList : Component
{
    readonly Dictionary<string, Queue<ListCell>> hidden = [];
    readonly List<ListCell> shown = [];
    ScrollView scroll = null!;
    StackLayout? layout;
    LayoutElement before = null!, after = null!;
    Node store = null!;
    IListDataSource? source;
    bool needsReload, needsRefresh;
    (float Offset, float Size) refreshedFor;

    // The size of each row, including the spacing before it, and the total size of all rows up to and including it. Totals are
    // only calculated when they are needed: `summed` is the index of the last one so far.
    float[] sizes = [], sums = [];
    int summed = -1;

    /// <summary>Raised when a row gets its cell (true) or loses it (false).</summary>
    public event Action<int, bool>? CellShown;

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
    public int RowCount => sizes.Length;

    public RowRange ShownRows { get; private set; }

    /// <summary>
    /// The distance that the list is scrolled, in units. It can't be set further than the start of the last row.
    /// </summary>
    public float Offset
    {
        get => scroll.Offset[Axis];
        set
        {
            if (!IsEmpty) ScrollTo(Math.Clamp(value, 0, StartOf(sizes.Length - 1)));
        }
    }

    /// <summary>The length of the content minus the length of the view. Negative if everything fits.</summary>
    public float ScrollableSize => ContentSize - Node.Box.Size[Axis];

    /// <summary>The direction that is named in the error message if the list doesn't have a layout.</summary>
    protected virtual Axis Wanted => Engine.Axis.Vertical;

    int Axis => (int)(layout?.Along ?? 0);
    float ContentSize => scroll.Content!.Box.Size[Axis];

    /// <summary>Returns the cell of a row, or null if the row isn't in view.</summary>
    public ListCell? CellAt(int row) => row >= ShownRows.From && row < ShownRows.From + shown.Count ? shown[row - ShownRows.From] : null;

    /// <summary>
    /// Takes the cell of a kind that was hidden first, to reuse it for another row. Returns null if there is none.
    /// </summary>
    public ListCell? Reuse(string kind) => hidden.TryGetValue(kind, out var cells) && cells.TryDequeue(out var cell) ? cell : null;

    /// <summary>
    /// Returns the offset in the content at which a row starts or ends. The spacing before a row is part of it.
    /// </summary>
    public float StartOf(int row) => EndOf(row) - sizes[row];
    public float EndOf(int row) => SumTo(row) + layout!.Padding.TopLeft[Axis];

    /// <summary>Scrolls just far enough to bring a row into view.</summary>
    public void Reveal(int row) => Offset = Math.Min(Math.Max(Offset, EndOf(row) - Node.Box.Size[Axis]), StartOf(row));

    /// <summary>
    /// Returns the row at a distance from the start of the first row, or the first or last row if the distance is outside the
    /// list.
    /// </summary>
    public int RowAt(float distance)
    {
        var (low, high) = (0, sizes.Length - 1);
        while (low < high)
        {
            var middle = (low + high) / 2;
            if (SumTo(middle) >= distance) high = middle;
            else low = middle + 1;
        }
        return low;
    }

    /// <summary>Reloads all rows from the source.</summary>
    public void Reload()
    {
        if (layout == null)
        {
            if (Node.IsActive) Log.Error($"{Wanted} Layout Group is null");
            return;
        }
        sizes = new float[source?.Count ?? 0];
        sums = new float[sizes.Length];
        summed = -1;
        needsReload = IsEmpty = sizes.Length == 0;
        Clear();
        for (var row = 0; row < sizes.Length; row++) sizes[row] = Ask(row);
        SetContentSize((IsEmpty ? 0 : SumTo(sizes.Length - 1)) + layout.Padding.Sum[Axis]);
        if (!IsEmpty) Fill(RowsInView());
    }

    /// <summary>Updates the list after the size of a row has changed.</summary>
    public void UpdateRowSize(int row)
    {
        var old = sizes[row];
        sizes[row] = Ask(row);
        summed = Math.Min(summed, row - 1);
        if (CellAt(row) is { } cell) SetSize(cell, row);
        SetContentSize(ContentSize + sizes[row] - old);
        needsRefresh = true;
    }

    protected override void OnCreate()
    {
        scroll = Node.Get<ScrollView>() ?? throw new InvalidOperationException($"The list '{Node.Name}' has no scroll view.");
        layout = Node.GetInChildren<StackLayout>(includeInactive: true);
        // The list sets the length of the content itself, because most rows have no cell that could be measured.
        if (scroll.Content?.Get<ContentFitter>() is { } fitter) fitter.Enabled = false;
        before = Node.View("TopContentPlaceHolder", scroll.Content).Add<LayoutElement>();
        after = Node.View("BottomContentPlaceHolder", scroll.Content).Add<LayoutElement>();
        store = Node.View("ReusableCells", Node);
        store.Active = false;
    }

    protected override void OnFrame()
    {
        if (needsReload) Reload();
    }

    protected override void OnLateFrame()
    {
        if (IsEmpty || !needsRefresh && refreshedFor == (Offset, Node.Box.Size[Axis])) return;
        needsRefresh = false;
        var rows = RowsInView();
        if (rows.From > ShownRows.Last || rows.Last < ShownRows.From)
        {
            Clear();
            Fill(rows);
            return;
        }
        while (ShownRows.From < rows.From) Hide(ShownRows.From);
        while (ShownRows.Last > rows.Last) Hide(ShownRows.Last);
        while (ShownRows.From > rows.From) Show(ShownRows.From - 1);
        while (ShownRows.Last < rows.Last) Show(ShownRows.Last + 1);
        Pad();
    }

    RowRange RowsInView()
    {
        refreshedFor = (Offset, Node.Box.Size[Axis]);
        var padding = layout!.Padding.TopLeft[Axis];
        var start = Math.Max(Offset - padding, 0);
        var end = start + Node.Box.Size[Axis] - Math.Max(padding - Offset, 0);
        var first = RowAt(start);
        return new RowRange(first, RowAt(end) - first + 1);
    }

    void SetContentSize(float size)
    {
        var shrinks = size < ContentSize;
        scroll.Content!.Box.Resize(Axis, size);
        // Jumps to the new end. Otherwise, the content would slowly spring back over rows that no longer exist.
        if (shrinks && Offset > ScrollableSize) ScrollTo(Math.Max(ScrollableSize, 0));
    }

    void ScrollTo(float place)
    {
        var offset = scroll.Offset;
        offset[Axis] = place;
        scroll.Offset = offset;
    }

    void Clear()
    {
        while (shown.Count > 0) Hide(ShownRows.From);
        ShownRows = default;
    }

    void Fill(RowRange rows)
    {
        ShownRows = rows with { Count = 0 };
        for (var row = rows.From; row <= rows.Last; row++) Show(row);
        Pad();
    }

    /// <summary>Adds the cell of the row directly before or after those in view.</summary>
    void Show(int row)
    {
        var isFirst = row < ShownRows.From;
        var cell = source!.CellFor(row);
        cell.Node.SetParent(scroll.Content, keepPlace: false);
        cell.Node.SiblingIndex = isFirst ? 1 : scroll.Content!.Children.Count - 2;
        SetSize(cell, row);
        shown.Insert(isFirst ? 0 : shown.Count, cell);
        ShownRows = new RowRange(isFirst ? row : ShownRows.From, shown.Count);
        CellShown?.Invoke(row, true);
    }

    /// <summary>Removes the cell of the first or last row in view.</summary>
    void Hide(int row)
    {
        var isFirst = row == ShownRows.From;
        var cell = CellAt(row)!;
        shown.RemoveAt(row - ShownRows.From);
        ShownRows = new RowRange(isFirst ? row + 1 : ShownRows.From, shown.Count);
        Store(cell);
        CellShown?.Invoke(row, false);
    }

    void Store(ListCell cell)
    {
        if (!cell.Exists()) return;
        cell.Node.SetParent(store, keepPlace: false);
        if (string.IsNullOrEmpty(cell.Kind))
        {
            cell.Node.Destroy();
            return;
        }
        if (!hidden.TryGetValue(cell.Kind, out var cells)) hidden[cell.Kind] = cells = new Queue<ListCell>();
        cells.Enqueue(cell);
    }

    /// <summary>Resizes the two empty views, so that they take up the space of the rows before and after those in view.</summary>
    void Pad()
    {
        Take(before, ShownRows.From > 0 ? SumTo(ShownRows.From - 1) : 0);
        Take(after, ContentSize - SumTo(ShownRows.Last) - layout!.Padding.Sum[Axis] - layout.Spacing);

        void Take(LayoutElement place, float size)
        {
            SetPreferred(place, size);
            place.Node.Active = size > 0;
        }
    }

    void SetSize(ListCell cell, int row) => SetPreferred(cell.Node.GetOrAdd<LayoutElement>(), sizes[row] - SpacingBefore(row));

    void SetPreferred(LayoutElement element, float size)
    {
        if (Axis == 0) element.PreferredWidth = size;
        else element.PreferredHeight = size;
    }

    float Ask(int row) => source!.SizeOf(row) + SpacingBefore(row);

    float SpacingBefore(int row) => row > 0 ? layout!.Spacing : 0;

    float SumTo(int row)
    {
        for (; summed < row; summed++) sums[summed + 1] = sizes[summed + 1] + (summed < 0 ? 0 : sums[summed]);
        return sums[row];
    }
}
