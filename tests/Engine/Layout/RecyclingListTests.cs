namespace Verdanova.Engine.Tests;

public sealed class RecyclingListTests : IDisposable
{
    readonly HeadlessHost host = new(720, 405); // at this size, one unit is one pixel
    readonly Node canvas = new Node("Canvas").Add<Canvas>().Node;
    readonly List<string> events = [];

    public void Dispose() => host.Dispose();

    class Row : ListCell;

    sealed class Header : Row;

    sealed class SingleUseCell : ListCell
    {
        public override string Kind => "";
    }

    sealed class TestSource(RecyclingList list, List<string> events) : IListDataSource
    {
        public int RowCount { get; set; }
        public Func<int, float> GetSize { get; set; } = static _ => 44;
        public Func<int, Type> GetCellType { get; set; } = static _ => typeof(Row);
        public int CreatedCells { get; private set; }

        public int Count
        {
            get
            {
                events.Add("count");
                return RowCount;
            }
        }

        public float GetRowSize(int row)
        {
            events.Add("size " + row);
            return GetSize(row);
        }

        public ListCell GetCell(int row)
        {
            events.Add("cell " + row);
            if (list.TakeReusableCell(GetCellType(row).Name) is { } cell) return cell;
            return (ListCell)Node.View($"cell {CreatedCells++}").Add((Component)Activator.CreateInstance(GetCellType(row))!);
        }
    }

    /// <summary>Creates a list in a view of 100 by 100 units.</summary>
    (RecyclingList, TestSource) CreateList(int rowCount, float spacing = 0, Axis axis = Axis.Vertical)
    {
        var view = Node.View("list", canvas);
        view.Box.PlaceFromTopLeft(0, 0, 100, 100);
        ScrollView.AddTo(view, axis).Content!.Get<StackLayout>()!.Spacing = spacing;
        var list = view.Add<RecyclingList>();
        var rows = new TestSource(list, events) { RowCount = rowCount };
        list.Source = rows;
        return (list, rows);
    }

    static Node GetContent(RecyclingList list) => list.Node.Get<ScrollView>()!.Content!;

    /// <summary>Checks that all rows in view have a cell in the right place and that few other rows have one.</summary>
    static void AssertPositions(RecyclingList list, TestSource rows, Axis axis = Axis.Vertical)
    {
        var layout = GetContent(list).Get<StackLayout>()!;
        var position = layout.Padding.TopLeft[(int)axis] - list.Offset;
        for (var row = 0; row < rows.RowCount; row++)
        {
            var size = rows.GetSize(row);
            var cell = list.FindCell(row);
            // A row may also have a cell if it only touches the edge of the view or if only the spacing before it is in view.
            if (position + size > 0.01f && position < 99.99f)
                Assert.NotNull(cell);
            if (cell != null)
            {
                var rect = cell.Node.Box.RectInParent;
                var start = axis == Axis.Vertical ? GetContent(list).Box.Height - rect.Top : rect.X;
                Assert.Equal((position + list.Offset, size), (start, axis == Axis.Vertical ? rect.Height : rect.Width));
                Assert.Equal(100, axis == Axis.Vertical ? rect.Width : rect.Height);
            }
            position += size + layout.Spacing;
        }
        Assert.InRange(list.ShownRows.Count, 1, 8);
    }

    [Fact]
    public void A_reload_requests_the_count_the_sizes_and_the_visible_cells()
    {
        var (list, _) = CreateList(5, spacing: 2);
        list.CellVisibilityChanged += (row, shown) => events.Add($"{row} {shown}");
        host.Step();
        Assert.Equal(["count", "size 0", "size 1", "size 2", "size 3", "size 4", "cell 0", "0 True", "cell 1", "1 True", "cell 2",
            "2 True"], events);
        Assert.Equal(new RowRange(0, 3), list.ShownRows);
        Assert.Equal(5 * 44 + 4 * 2, GetContent(list).Box.Height);
        Assert.Equal((44, 90), (list.GetRowEnd(0), list.GetRowEnd(1)));
        foreach (var (distance, row) in new[] { (-5, 0), (0, 0), (44, 0), (45, 1), (90, 1), (91, 2), (10000, 4) })
            Assert.Equal(row, list.FindRowAt(distance));

        events.Clear();
        list.Reload();
        Assert.Equal(["0 False", "1 False", "2 False"], events.Where(s => s.EndsWith("False")));
        Assert.Equal("cell 0", list.FindCell(0)!.Node.Name); // the cell that was hidden first is reused first
    }

    [Fact]
    public void An_empty_list_fills_itself_when_there_are_rows()
    {
        var (list, rows) = CreateList(0);
        host.Step(0.05);
        Assert.Equal(["count", "count", "count"], events);

        list.Offset = 50;
        Assert.Equal((true, 0), (list.IsEmpty, list.Offset));

        rows.RowCount = 3;
        host.Step();
        Assert.False(list.IsEmpty);
        AssertPositions(list, rows);
    }

    [Fact]
    public void A_shortened_list_scrolls_to_its_new_end()
    {
        var (list, rows) = CreateList(100);
        host.Step();
        list.Offset = 4000;
        host.Step();
        rows.RowCount = 5;
        list.Reload();
        host.Step();
        Assert.Equal(5 * 44 - 100, list.Offset);
        AssertPositions(list, rows);

        rows.RowCount = 0;
        list.Reload();
        host.Step();
        Assert.Equal((0, 0), (list.Offset, list.ShownRows.Count));
    }

    [Theory]
    [InlineData(Axis.Vertical)]
    [InlineData(Axis.Horizontal)]
    public void Rows_are_in_the_right_place_however_the_list_is_scrolled(Axis axis)
    {
        var (list, rows) = CreateList(500, spacing: 3, axis);
        GetContent(list).Get<StackLayout>()!.Padding = axis == Axis.Vertical ? new(0, 0, 30, 20) : new(30, 20, 0, 0);
        rows.GetSize = static row => 20 + row * 7 % 31;
        var random = new Random(1);
        for (var i = 0; i < 200; i++)
        {
            var offset = i % 10 == 0 ? random.Next(20000) : list.Offset + random.Next(-60, 60);
            list.Offset = Math.Clamp(offset, 0, Math.Max(list.ScrollableSize, 0));
            host.Step();
            AssertPositions(list, rows, axis);
            var content = GetContent(list).Children;
            Assert.Equal(Enumerable.Range(list.ShownRows.First, list.ShownRows.Count).Select(row => list.FindCell(row)!.Node),
                content.Skip(1).SkipLast(1));
        }
        Assert.InRange(rows.CreatedCells, 4, 9);
    }

    [Fact]
    public void Cells_are_reused_for_rows_of_their_kind()
    {
        var (list, rows) = CreateList(100);
        rows.GetCellType = static row => row % 5 == 0 ? typeof(Header) : row % 5 == 1 ? typeof(SingleUseCell) : typeof(Row);
        for (list.Offset = 0; list.Offset < 4000; list.Offset += 37)
        {
            host.Step();
            for (var row = list.ShownRows.First; row <= list.ShownRows.Last; row++)
                Assert.IsType(rows.GetCellType(row), list.FindCell(row));
        }
        // A few cells for reuse and a new one for each row that can't reuse any.
        Assert.InRange(rows.CreatedCells, 4 + 17, 4 + 20);
    }

    [Fact]
    public void A_row_that_grows_moves_the_rows_after_it()
    {
        var (list, rows) = CreateList(50, spacing: 4);
        host.Step();
        rows.GetSize = static row => row == 1 ? 70 : 44;
        list.UpdateRowSize(1);
        host.Step();
        AssertPositions(list, rows);
        Assert.Equal(new RowRange(0, 2), list.ShownRows);
        Assert.Equal(50 * 44 + 49 * 4 + 26, GetContent(list).Box.Height);
    }

    [Fact]
    public void The_offset_ends_where_the_last_row_begins()
    {
        var (list, _) = CreateList(50);
        host.Step();
        list.Offset = 1e6f;
        Assert.Equal(49 * 44, list.Offset);

        list.Offset = -5;
        Assert.Equal(0, list.Offset);

        // Even a very long list comes to rest at its end.
        var (longer, _) = CreateList(12_347, spacing: 0.3f);
        host.Step();
        longer.Offset = longer.ScrollableSize + 50;
        host.Step(1);

        var moves = 0;
        longer.Node.Get<ScrollView>()!.Changed += _ => moves++;
        host.Step(1);
        Assert.Equal(0, moves);
        Assert.Equal(12_346, longer.ShownRows.Last);
    }

    [Fact]
    public void Scrolling_allocates_almost_nothing()
    {
        var view = Node.View("list", canvas);
        view.Box.PlaceFromTopLeft(0, 0, 100, 100);
        ScrollView.AddTo(view, Axis.Vertical);
        var list = view.Add<RecyclingList>();
        list.Source = new PlainSource(list);

        host.Step();
        Scroll(200);
        var before = GC.GetAllocatedBytesForCurrentThread();
        Scroll(1000);
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 1000 * 100);

        void Scroll(int frames)
        {
            for (var i = 0; i < frames; i++)
            {
                list.Offset += 30;
                host.Step();
            }
        }
    }

    sealed class PlainSource(RecyclingList list) : IListDataSource
    {
        public int Count => 10_000;
        public float GetRowSize(int row) => 44;
        public ListCell GetCell(int row) => list.TakeReusableCell(nameof(Row)) ?? Node.View("cell").Add<Row>();
    }
}
