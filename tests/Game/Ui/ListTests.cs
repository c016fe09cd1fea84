using System.Numerics;
using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Tests;

/// <summary>Tests table views and collection views with their controllers.</summary>
public class ListTests : GameTest, QVTableViewDelegate, QVCollectionViewDelegate
{
    readonly List<HXIndexPath> selectedPaths = [];
    readonly Node area;

    public ListTests()
    {
        var canvas = new Node("Canvas").Add<Canvas>().Node;
        area = Node.View("SafeArea", canvas);
        UIKit.setToRect(new(0, 0, 720, 405), area);
        area.Add<Canvas>();
    }

    void QVTableViewDelegate.didSelectRowInTableViewAtIndexPath(TableView tableView, HXIndexPath indexPath) =>
        selectedPaths.Add(indexPath);

    void QVCollectionViewDelegate.didSelectRowInCollectionViewAtIndexPath(CollectionView collectionView, HXIndexPath indexPath) =>
        selectedPaths.Add(indexPath);

    sealed class TestTable : QVBaseTableViewController
    {
        public int[] Sections { get; set; } = [];

        public override int GetNumberOfSectionsForTableView(TableView tableView) => Sections.Length;
        public override int GetNumberOfRowsForTableViewInSection(TableView tableView, int section) => Sections[section];
    }

    sealed class TestPages : QVBaseCollectionViewController
    {
        public override int GetNumberOfRowsForCollectionViewInSection(CollectionView collectionView, int section) => 9;
        public override float GetWidthForRowInCollectionView(CollectionView collectionView, int row) =>
            collectionView.Node.width();
    }

    TestTable AddTable(params int[] sections)
    {
        var table = new Node("controller").Add<TestTable>();
        table.Sections = sections;
        table.tableViewDelegate = this;
        table.SetupTableView(20, 10, 300, 220);
        Step();
        return table;
    }

    CollectionView AddPages(float width)
    {
        var pages = new Node("controller").Add<TestPages>();
        pages.SetupCollectionView(0, 0, width, 300);
        pages.collectionView.shouldSnap = true;
        Step();
        return pages.collectionView;
    }

    /// <summary>Converts a point in the safe area, measured from its upper-left corner, to a point on the screen.</summary>
    Vector2 ToScreen(float x, float y) => area.Box.ToScreen(new(x, area.Box.Height - y));

    [Theory]
    [InlineData(0, 0, 0)]
    [InlineData(1, 0, 1)]
    [InlineData(2, 2, 0)]
    [InlineData(4, 2, 2)]
    public void Rows_are_mapped_to_sections(int row, int section, int rowInSection)
    {
        var table = AddTable(2, 0, 3);
        Assert.Equal(new(section, rowInSection), table.GetIndexPathInTableViewForRow(table.tableView, row));
        Assert.Equal(row, table.GetRowInTableViewForIndexPath(table.tableView, new(section, rowInSection)));
        Assert.Throws<ArgumentOutOfRangeException>(() => table.GetIndexPathInTableViewForRow(table.tableView, 5));
    }

    [Fact]
    public void Sections_begin_with_a_header_and_rows_can_be_tapped()
    {
        var table = AddTable(3, 3);
        Assert.Equal([true, false, false, true, false],
            Enumerable.Range(0, 5).Select(row => table.tableView.GetCellAtRow(row) is QVBaseTableViewHeaderCell));
        Assert.Equal(new(20, -10 - 4 * 44, 300, 44), table.GetRectForRowAtIndexPath(table.tableView, new(1, 1)));

        var cell = table.tableView.GetCellAtRow(4)!;
        Host.Tap(HeadlessHost.CenterOf(cell.Node));
        Assert.Equal([new(1, 1)], selectedPaths);
        Assert.Equal(1, cell.Node.Get<Image>()!.Color.A, 0.2);

        Step(0.5);
        Assert.Equal(0, cell.Node.Get<Image>()!.Color.A);
    }

    sealed class CustomCell : QVBaseTableViewCell;

    [Fact]
    public void Cells_of_a_custom_template_are_reused()
    {
        Assets.AddTemplate("OwnCell", static view =>
        {
            view.AddBox();
            view.Add<Button>();
            var cell = view.Add<CustomCell>();
            cell.title = cell.subtitle = UIKit.addLabel(0, 0, 10, 10, view);
        });

        var table = AddTable();
        table.cellPrefab = "OwnCell";
        table.Sections = [20];
        Step();

        var made = table.m_numInstancesCreated;
        table.tableView.ReloadData();
        Assert.IsType<CustomCell>(table.tableView.GetCellAtRow(1));
        Assert.Equal(made, table.m_numInstancesCreated);
    }

    /// <summary>Drags the list up, which selects the row under the pointer if the distance is short enough.</summary>
    /// <param name="y">Where the drag starts, measured from the top of the list.</param>
    [Theory]
    [InlineData(100, 8, 2)]
    [InlineData(100, 12, null)]
    public void A_short_drag_counts_as_a_tap(float y, float distance, int? row)
    {
        AddTable(20);
        Host.Drag(ToScreen(100, 10 + y), ToScreen(100, 10 + y - distance));
        Assert.Equal(row is { } chosenRow ? [new HXIndexPath(0, chosenRow)] : [], selectedPaths);
    }

    [Theory]
    [InlineData(500, 222)]
    [InlineData(100, 234)]
    public void Releasing_outside_of_the_list_selects_nothing(float x, float y)
    {
        AddTable(20);
        Host.PressMouse(ToScreen(100, 228));
        Host.MoveTo(ToScreen(100, 222));
        Host.MoveTo(ToScreen(x, y));
        Host.ReleaseMouse();
        Assert.Empty(selectedPaths);
    }

    /// <summary>The row under the pointer disappears while the mouse button is held down.</summary>
    [Theory]
    [InlineData]
    [InlineData(2)] // the remaining rows are above the pointer
    public void Releasing_over_a_removed_row_selects_nothing(params int[] sections)
    {
        var table = AddTable(20);
        Host.PressMouse(ToScreen(100, 150));
        Host.MoveTo(ToScreen(100, 144));
        table.Sections = sections;
        table.tableView.ReloadData();
        Host.ReleaseMouse();
        Assert.Empty(selectedPaths);
    }

    [Fact]
    public void Texts_make_room_for_an_icon()
    {
        var table = AddTable(5);
        var cell = (QVBaseTableViewCell)table.tableView.GetCellAtRow(1)!;
        cell.SetIcon(Assets.Get<Sprite>("Zone_0"));
        cell.SetIcon(Assets.Get<Sprite>("Zone_1"));
        Assert.Equal((new(5, -5, 34, 34), 44, 300 - 54),
            (cell.icon!.Node.frame(), cell.title.Node.left(), cell.subtitle.Node.width()));
        Assert.Single(cell.Node.Children, child => child.Name == "Icon");

        cell.SetIcon(null);
        Assert.Equal((false, 10, 280), (cell.Node.HasChildWithTag("Icon"), cell.title.Node.left(), cell.title.Node.width()));
    }

    [Fact]
    public void A_faded_list_is_destroyed_with_its_controller()
    {
        var table = AddTable(5);
        table.FadeTableOut(0.5f, 0);
        Step(0.25);
        Assert.Equal(0.5, table.tableView.Node.Get<CanvasGroup>()!.Alpha, 0.05);
        Step(0.3);
        Assert.False(table.tableView.Exists());
        Assert.False(table.Exists());
    }

    [Theory]
    [InlineData(100, 1, 720)]
    [InlineData(620, -1, 0)]
    [InlineData(720, 1, 1440)]
    [InlineData(0, 1, 0)]
    public void A_drag_snaps_to_the_next_page_in_its_direction(float offset, float direction, float page)
    {
        var pages = AddPages(720);
        pages.scrollX = offset;
        Assert.Equal(page, pages.FindNearest(direction));
    }

    /// <summary>Pages don't have to be 720 units wide.</summary>
    [Theory]
    [InlineData(720)]
    [InlineData(666.6f)]
    public void Pages_can_be_turned_with_drags_and_the_mouse_wheel(float width)
    {
        var storage = new Node("DataStorage").Add<DataStorage>();
        var marks = Node.View("PageControl", area);
        for (var i = 0; i < 9; i++)
        {
            for (var (page, image) = (Node.View("page", marks), 0); image < 2; image++)
                Node.View("image", page).Add<Image>();
        }
        int GetMarkedPage() => marks.Children.ToList().FindIndex(page => page.Children[1].Get<Image>() == storage.afterImage);

        var pages = AddPages(width);
        void Drag(float from, float to)
        {
            Host.Drag(ToScreen(from, 200), ToScreen(to, 200));
            Step(2);
        }

        Drag(500, 400);
        Assert.Equal((width, 1), (pages.scrollX, GetMarkedPage()), Near);

        Host.TurnWheel(-1);
        Step(2);
        Assert.Equal((width * 2, 2), (pages.scrollX, GetMarkedPage()), Near);

        Drag(400, 500);
        Drag(400, 500);
        Drag(400, 600); // beyond the first page
        Assert.Equal((0, 0), (pages.scrollX, GetMarkedPage()), Near);

        pages.ButtonClickScrollTo(width * 7);
        Step(0.2);
        Assert.InRange(pages.scrollX, width, width * 6);

        Step(3);
        Drag(500, 400); // only a few worlds have the last page
        Assert.Equal((width * 8, 0), (pages.scrollX, GetMarkedPage()), Near);

        World("Chibania");
        Drag(500, 400);
        Assert.Equal((width * 8, 8), (pages.scrollX, GetMarkedPage()), Near);
        Assert.False(pages.LerpH);

        static bool Near((float X, int Page) a, (float X, int Page) b) => MathF.Abs(a.X - b.X) < 0.1f && a.Page == b.Page;
    }

    [Fact]
    public void A_scroll_view_snaps_to_evenly_spaced_pages()
    {
        var view = Node.View("view", area);
        UIKit.setToRect(new(0, 0, 100, 100), view);
        var scroll = ScrollView.AddTo(view, Axis.Horizontal);
        Node.View("pages", scroll.Content!).Add<LayoutOverride>().PreferredWidth = 500;
        var snap = view.Add<ScrollRectSnap>();
        snap.screens = 5;
        Step();
        Assert.Equal([0, 0.25f, 0.5f, 0.75f, 1], snap.points);
        Assert.Equal(1, ScrollRectSnap.FindNearest(0.375f, snap.points));

        scroll.NormalizedPosition = new(0.4f, 1);
        snap.DragEnd();
        Step(15);
        Assert.Equal((0.5f, false), (scroll.NormalizedPosition.X, snap.LerpH));
    }
}
