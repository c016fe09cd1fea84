namespace Verdanova.Engine;

/// <summary>Where a list takes its rows from; in a horizontal list the rows are columns.</summary>
public interface IListSource
{
    int Count { get; }

    /// <summary>The height of a row, or the width of a column.</summary>
    float SizeOf(int row);

    /// <summary>The cell for a row that comes into view: one from <see cref="RecyclingList.Reuse"/>, or a new one.</summary>
    ListCell CellFor(int row);
}

/// <summary>What a list shows a row with.</summary>
public class ListCell : Component
{
    /// <summary>Cells of one kind can stand in for each other. Without a kind a cell is destroyed when it is hidden.</summary>
    public virtual string Kind => GetType().Name;
}

public readonly record struct RowRange(int From, int Count)
{
    public int Last => Count > 0 ? From + Count - 1 : throw new InvalidOperationException("Empty range has no to()");
}

/// <summary>
/// A list of any length that has cells only for the rows in view. It stands on the object of a <see cref="ScrollView"/> whose
/// content has a <see cref="StackLayout"/>; that layout's direction is the list's. Two empty views in the content take the
/// room of the rows before and after those in view.
/// </summary>
public class RecyclingList : Component
{
    readonly Dictionary<string, Queue<ListCell>> hidden = [];
    readonly List<ListCell> shown = [];
    ScrollView scroll = null!;
    StackLayout? layout;
    LayoutElement before = null!, after = null!;
    Node store = null!;
    IListSource? source;
    bool needsReload, needsRefresh;
    (float Offset, float Size) refreshedFor;

    // What each row takes, with the spacing before it; and what all rows up to it take, as far as that has been asked for.
    float[] sizes = [], sums = [];
    int summed = -1;

    /// <summary>A row has got its cell (true) or lost it.</summary>
    public event Action<int, bool>? CellShown;

    public IListSource? Source
    {
        get => source;
        set
        {
            source = value;
            needsReload = true;
        }
    }

    /// <summary>There are no rows. The source is asked again every frame.</summary>
    public bool IsEmpty { get; private set; } = true;

    /// <summary>As many as there were when the list was last reloaded.</summary>
    public int RowCount => sizes.Length;

    public RowRange ShownRows { get; private set; }

    /// <summary>How far the list has been scrolled. It can be set up to where the last row begins.</summary>
    public float Offset
    {
        get => scroll.Offset[Axis];
        set
        {
            if (!IsEmpty) ScrollTo(Math.Clamp(value, 0, StartOf(sizes.Length - 1)));
        }
    }

    /// <summary>What the rows take more than the view has.</summary>
    public float ScrollableSize => ContentSize - Node.Box.Size[Axis];

    /// <summary>Which layout it asks for when it has none.</summary>
    protected virtual Axis Wanted => Engine.Axis.Vertical;

    int Axis => (int)(layout?.Along ?? 0);
    float ContentSize => scroll.Content!.Box.Size[Axis];

    /// <summary>The cell of a row in view.</summary>
    public ListCell? CellAt(int row) => row >= ShownRows.From && row < ShownRows.From + shown.Count ? shown[row - ShownRows.From] : null;

    /// <summary>A hidden cell of this kind that is free for another row, the one hidden first.</summary>
    public ListCell? Reuse(string kind) => hidden.TryGetValue(kind, out var cells) && cells.TryDequeue(out var cell) ? cell : null;

    /// <summary>The offset at which a row begins or ends in the content.</summary>
    public float StartOf(int row) => EndOf(row) - sizes[row];
    public float EndOf(int row) => SumTo(row) + layout!.Padding.Before[Axis];

    /// <summary>Scrolls as far as it takes to see a row.</summary>
    public void Reveal(int row) => Offset = Math.Min(Math.Max(Offset, EndOf(row) - Node.Box.Size[Axis]), StartOf(row));

    /// <summary>The row at a distance from the first row's beginning: the first or the last one for places outside.</summary>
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

    /// <summary>Asks the source for everything anew.</summary>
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

    /// <summary>A row has another size now.</summary>
    public void Resized(int row)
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
        layout = Node.GetBelow<StackLayout>(includeInactive: true);
        // The list knows how long the content is.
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
        var padding = layout!.Padding.Before[Axis];
        var start = Math.Max(Offset - padding, 0);
        var end = start + Node.Box.Size[Axis] - Math.Max(padding - Offset, 0);
        var first = RowAt(start);
        return new RowRange(first, RowAt(end) - first + 1);
    }

    void SetContentSize(float size)
    {
        var shrinks = size < ContentSize;
        scroll.Content!.Box.Resize(Axis, size);
        // Nobody wants to fly back over rows that are gone.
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

    /// <summary>Gives the row before or after those in view its cell.</summary>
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

    /// <summary>Takes the cell of the first or the last row in view.</summary>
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

    /// <summary>Lets the two empty views stand for the rows that have no cells.</summary>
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
