using System.Numerics;

namespace Verdanova.Engine.Tests;

public sealed class LayoutTests : IDisposable
{
    readonly HeadlessHost host = new(720, 405); // at this size, one unit is one pixel
    readonly Node panel = Node.View("panel", new Node("Canvas").Add<Canvas>().Node);

    public LayoutTests() => panel.Box.PlaceFromTopLeft(0, 0, 300, 200);

    public void Dispose() => host.Dispose();

    /// <summary>A text with a given length on a single line. When it wraps, each line is 10 units high.</summary>
    sealed class MeasuredText(float length) : Component, IMeasurable
    {
        public float Length { get; set; } = length;
        public float PreferredWidth => Length;
        public float PreferredHeight => MathF.Ceiling(Length / Node.Box.Width) * 10;
    }

    static Node AddChild(Node parent, float width, float height)
    {
        var child = Node.View("child", parent);
        child.Box.SizeDelta = new Vector2(width, height);
        return child;
    }

    /// <summary>Returns the frames of all active children as "x y width height", measured from the upper-left corner.</summary>
    static string DescribeFrames(Node parent) => string.Join(", ", parent.Children.Where(c => c.Active).Select(c =>
    {
        var rect = c.Box.RectInParent;
        return FormattableString.Invariant($"{rect.X:0.#} {parent.Box.Height - rect.Top:0.#} {rect.Width:0.#} {rect.Height:0.#}");
    }));

    public static TheoryData<string, Action<HorizontalLayout>> RowCases => new()
    {
        // The three children prefer widths of 20, 40, and 60 units, and a height of 30.
        { "0 0 80 200, 80 0 100 200, 180 0 120 200", _ => { } },
        { "0 0 20 200, 20 0 40 200, 60 0 60 200", row => row.ExpandsChildWidth = false },
        { "90 85 20 30, 110 85 40 30, 150 85 60 30", row =>
        {
            row.ExpandsChildWidth = row.ExpandsChildHeight = false;
            row.Alignment = Alignment.MiddleCenter;
        } },
        { "170 170 20 30, 195 170 40 30, 240 170 60 30", row =>
        {
            row.ExpandsChildWidth = row.ExpandsChildHeight = false;
            row.Alignment = Alignment.LowerRight;
            row.Spacing = 5;
        } },
        { "110 8 20 186, 65 8 40 186, 0 8 60 186", row =>
        {
            row.ExpandsChildWidth = false;
            row.Padding = new(0, 2, 8, 6);
            row.Spacing = 5;
            row.IsReversed = true;
        } },
        // Children that keep their own size are aligned within their share of the width.
        { "25 0 10 10, 125 0 10 10, 225 0 10 10", row =>
        {
            row.ControlsChildWidth = row.ControlsChildHeight = false;
            row.Alignment = Alignment.UpperCenter;
            row.Padding = new(-20, 20, 0, 0);
        } },
        // If there isn't enough room, all children shrink in proportion, but not below their minimum size.
        { "0 0 10 200, 10 0 20 200, 30 0 30 200", row => row.Padding = new(0, 240, 0, 0) },
        { "0 0 10 200, 10 0 10 200, 20 0 10 200", row =>
        {
            row.Padding = new(0, 290, 0, 0);
            foreach (var c in row.Node.Children)
                c.Get<LayoutOverride>()!.MinWidth = 10;
        } },
        // Flexible children take up the remaining room.
        { "0 0 20 200, 20 0 220 200, 240 0 60 200", row =>
        {
            row.ExpandsChildWidth = false;
            row.Node.Children[1].Get<LayoutOverride>()!.FlexibleWidth = 1;
        } },
        { "0 0 20 200, 45 0 60 200", row =>
        {
            row.ExpandsChildWidth = false;
            row.Spacing = 25;
            row.Node.Children[1].Active = false;
        } },
        { "0 0 20 200, 145 95 10 10, 20 0 60 200", row =>
        {
            row.ExpandsChildWidth = false;
            row.Node.Children[1].Get<LayoutOverride>()!.IsIgnored = true;
        } },
    };

    [Theory]
    [MemberData(nameof(RowCases))]
    public void A_row_shares_its_width_among_its_children(string frames, Action<HorizontalLayout> change)
    {
        var row = panel.Add<HorizontalLayout>();
        foreach (var width in new[] { 20, 40, 60 })
        {
            var element = AddChild(panel, 10, 10).Add<LayoutOverride>();
            element.PreferredWidth = width;
            element.PreferredHeight = 30;
        }
        change(row);
        host.Step();
        Assert.Equal(frames, DescribeFrames(panel));
    }

    [Fact]
    public void Columns_grow_with_texts_that_wrap_at_their_width()
    {
        var column = AddChild(panel, 100, 0);
        column.Add<VerticalLayout>().Spacing = 5;
        column.Add<ContentFitter>().FitsHeight = true;
        var words = (MeasuredText)AddChild(column, 0, 0).Add(new MeasuredText(250));
        AddChild(column, 0, 0).Add(new MeasuredText(50));
        host.Step();
        Assert.Equal("0 0 100 30, 0 35 100 10", DescribeFrames(column));
        Assert.Equal(45, column.Box.Height);

        // A change deep in the tree is visible in the same frame, and so is a new width from outside.
        words.Length = 420;
        words.Node.InvalidateLayout();
        column.Box.SizeDelta = new Vector2(200, 0);
        host.Step();
        Assert.Equal("0 0 200 30, 0 35 200 10", DescribeFrames(column));

        // Changes to a hidden view take effect when the view appears.
        panel.Active = false;
        words.Length = 50;
        words.Node.InvalidateLayout();
        host.Step();
        panel.Active = true;
        host.Step();
        Assert.Equal("0 0 200 10, 0 15 200 10", DescribeFrames(column));
    }

    [Fact]
    public void A_layout_that_controls_no_sizes_follows_children_that_fit_their_texts()
    {
        var group = panel.Add<HorizontalLayout>();
        group.ControlsChildWidth = group.ControlsChildHeight = group.ExpandsChildWidth = false;
        group.Alignment = Alignment.MiddleCenter;
        var icon = AddChild(panel, 30, 20);
        var label = AddChild(panel, 500, 25);
        label.Add<ContentFitter>().FitsWidth = true;
        var words = (MeasuredText)label.Add(new MeasuredText(70));
        LayoutEngine.Rebuild(panel);
        Assert.Equal("100 90 30 20, 130 87.5 70 25", DescribeFrames(panel));

        words.Length = 170;
        label.InvalidateLayout();
        LayoutEngine.Rebuild(panel);
        Assert.Equal(50, icon.Box.RectInParent.X);
    }

    [Theory]
    [InlineData(Alignment.UpperLeft, 0, "0 10 90 40, 100 10 90 40, 200 10 90 40, 0 60 90 40")]
    [InlineData(Alignment.UpperCenter, 0, "5 10 90 40, 105 10 90 40, 205 10 90 40, 5 60 90 40")]
    [InlineData(Alignment.LowerRight, 2, "110 110 90 40, 210 110 90 40, 110 160 90 40, 210 160 90 40")]
    public void A_grid_wraps_its_cells_into_rows(Alignment alignment, int columns, string frames)
    {
        var grid = panel.Add<GridLayout>();
        grid.CellSize = new(90, 40);
        grid.Spacing = new(10);
        grid.Padding = new(0, 0, 10, 0);
        grid.Alignment = alignment;
        grid.Columns = columns;
        for (var i = 0; i < 4; i++)
            AddChild(panel, 1, 1);

        host.Step();
        Assert.Equal(frames, DescribeFrames(panel));
        Assert.Equal(100, grid.PreferredHeight);
    }

    [Theory]
    [InlineData(AspectMode.WidthControlsHeight, 50, 25)]
    [InlineData(AspectMode.HeightControlsWidth, 80, 40)]
    [InlineData(AspectMode.FitInParent, 300, 150)]
    [InlineData(AspectMode.EnvelopeParent, 400, 200)]
    public void An_aspect_fitter_works_at_once_and_after_changes(AspectMode mode, float width, float height)
    {
        var picture = AddChild(panel, 50, 40);
        var fitter = picture.Add<AspectFitter>();
        fitter.Ratio = 2;
        fitter.Mode = mode;
        Assert.Equal(new Vector2(width, height), picture.Box.Size);

        panel.Box.SizeDelta *= 2;
        host.Step();
        Assert.Equal(new Vector2(width, height) * (mode < AspectMode.FitInParent ? 1 : 2), picture.Box.Size);
    }

    [Fact]
    public void Destroyed_views_take_no_room_and_moving_the_last_view_to_the_front_changes_no_layout()
    {
        var column = panel.Add<VerticalLayout>();
        column.ControlsChildHeight = column.ExpandsChildHeight = false;
        var old = AddChild(panel, 10, 50);
        var last = AddChild(panel, 10, 20);
        LayoutEngine.Rebuild(panel);
        old.Destroy();
        LayoutEngine.Rebuild(panel);
        Assert.Equal((20, 200), (column.PreferredHeight, last.Box.RectInParent.Top));
        Assert.Same(old, panel.Children[0]);

        host.Step();
        last.MoveToFront();
        Assert.False(panel.NeedsLayout);
    }

    [Fact]
    public void A_width_that_follows_a_controlled_height_moves_the_neighbors()
    {
        var row = panel.Add<HorizontalLayout>();
        row.ControlsChildWidth = row.ExpandsChildWidth = false;
        var square = AddChild(panel, 10, 10);
        square.Add<AspectFitter>().Mode = AspectMode.HeightControlsWidth;
        AddChild(panel, 20, 20);
        host.Step();
        Assert.Equal("0 0 200 200, 200 0 20 200", DescribeFrames(panel));
    }

    [Fact]
    public void Layouts_dont_allocate()
    {
        panel.Add<VerticalLayout>();
        var words = (MeasuredText)AddChild(panel, 0, 0).Add(new MeasuredText(250));
        Assert.Equal(0, CountAllocatedBytes(static _ => { }));
        Assert.Equal(0, CountAllocatedBytes(static words =>
        {
            words.Length++;
            words.Node.InvalidateLayout();
        }));

        long CountAllocatedBytes(Action<MeasuredText> change)
        {
            LayoutEngine.Update();
            var before = GC.GetAllocatedBytesForCurrentThread();
            for (var i = 0; i < 100; i++)
            {
                change(words);
                LayoutEngine.Update();
            }
            return GC.GetAllocatedBytesForCurrentThread() - before;
        }
    }
}
