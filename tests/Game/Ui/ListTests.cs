using System.Numerics;
using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Tests;

/// <summary>Tests table views and collection views with their controllers.</summary>
public class ListTests : GameTest, QVTableViewDelegate, QVCollectionViewDelegate
{
    readonly List<HXIndexPath> chosen = [];
    readonly Node area;

    public ListTests()
    {
        var canvas = new Node("Canvas").Add<Canvas>().Node;
        area = Node.View("SafeArea", canvas);
        UIKit.setToRect(new(0, 0, 720, 405), area);
        area.Add<Canvas>();
    }

    void QVTableViewDelegate.didSelectRowInTableViewAtIndexPath(TableView tableView, HXIndexPath indexPath) =>
        chosen.Add(indexPath);

    void QVCollectionViewDelegate.didSelectRowInCollectionViewAtIndexPath(CollectionView collectionView, HXIndexPath indexPath) =>
        chosen.Add(indexPath);

    sealed class Table : QVBaseTableViewController
    {
        public int[] Sections { get; set; } = [];

        public override int GetNumberOfSectionsForTableView(TableView tableView) => Sections.Length;
        public override int GetNumberOfRowsForTableViewInSection(TableView tableView, int section) => Sections[section];
    }

    sealed class Pages : QVBaseCollectionViewController
    {
        public override int GetNumberOfRowsForCollectionViewInSection(CollectionView collectionView, int section) => 9;
        public override float GetWidthForRowInCollectionView(CollectionView collectionView, int row) =>
            collectionView.Node.width();
    }

    Table Show(params int[] sections)
    {
        var table = new Node("controller").Add<Table>();
        table.Sections = sections;
        table.tableViewDelegate = this;
        table.SetupTableView(20, 10, 300, 220);
        Step();
        return table;
    }

    CollectionView ShowPages(float width)
    {
        var pages = new Node("controller").Add<Pages>();
        pages.SetupCollectionView(0, 0, width, 300);
        pages.collectionView.shouldSnap = true;
        Step();
        return pages.collectionView;
    }

    /// <summary>Converts a point in the safe area, measured from its upper-left corner, to a point on the screen.</summary>
    Vector2 At(float x, float y) => area.Box.ToScreen(new(x, area.Box.Height - y));

    [Theory]
    [InlineData(0, 0, 0)]
    [InlineData(1, 0, 1)]
    [InlineData(2, 2, 0)]
    [InlineData(4, 2, 2)]
    public void Rows_belong_to_sections_some_of_which_are_empty(int row, int section, int rowInSection)
    {
        var table = Show(2, 0, 3);
        Assert.Equal(new(section, rowInSection), table.GetIndexPathInTableViewForRow(table.tableView, row));
        Assert.Equal(row, table.GetRowInTableViewForIndexPath(table.tableView, new(section, rowInSection)));
        Assert.Throws<ArgumentOutOfRangeException>(() => table.GetIndexPathInTableViewForRow(table.tableView, 5));
    }

    [Fact]
    public void Sections_begin_with_a_header_and_a_tap_on_a_row_is_told_once()
    {
        var table = Show(3, 3);
        Assert.Equal([true, false, false, true, false],
            Enumerable.Range(0, 5).Select(row => table.tableView.GetCellAtRow(row) is QVBaseTableViewHeaderCell));
        Assert.Equal(new(20, -10 - 4 * 44, 300, 44), table.GetRectForRowAtIndexPath(table.tableView, new(1, 1)));
        var cell = table.tableView.GetCellAtRow(4)!;
        Host.Tap(HeadlessHost.CenterOf(cell.Node));
        Assert.Equal([new(1, 1)], chosen);
        Assert.Equal(1, cell.Node.Get<Image>()!.Color.A, 0.2);
        Step(0.5);
        Assert.Equal(0, cell.Node.Get<Image>()!.Color.A);
    }

    sealed class OwnCell : QVBaseTableViewCell;

    [Fact]
    public void Cells_of_a_screens_own_template_are_used_again()
    {
        Assets.AddTemplate("OwnCell", static view =>
        {
            view.AddBox();
            view.Add<Button>();
            var cell = view.Add<OwnCell>();
            cell.title = cell.subtitle = UIKit.addLabel(0, 0, 10, 10, view);
        });
        var table = Show();
        table.cellPrefab = "OwnCell";
        table.Sections = [20];
        Step();
        var made = table.m_numInstancesCreated;
        table.tableView.ReloadData();
        Assert.IsType<OwnCell>(table.tableView.GetCellAtRow(1));
        Assert.Equal(made, table.m_numInstancesCreated);
    }

    /// <summary>Drags the list up, which selects the row under the pointer if the distance is short enough.</summary>
    /// <param name="y">Where the drag starts, measured from the top of the list.</param>
    [Theory]
    [InlineData(100, 8, 2)]
    [InlineData(100, 12, null)]
    public void A_short_drag_is_a_tap_on_the_row_under_it(float y, float distance, int? row)
    {
        Show(20);
        Host.Drag(At(100, 10 + y), At(100, 10 + y - distance));
        Assert.Equal(row is { } chosenRow ? [new HXIndexPath(0, chosenRow)] : [], chosen);
    }

    [Theory]
    [InlineData(500, 222)]
    [InlineData(100, 234)]
    public void Whoever_lets_go_beside_the_list_chooses_nothing(float x, float y)
    {
        Show(20);
        Host.PressMouse(At(100, 228));
        Host.MoveTo(At(100, 222));
        Host.MoveTo(At(x, y));
        Host.ReleaseMouse();
        Assert.Empty(chosen);
    }

    /// <summary>The row under the pointer disappears while the mouse button is held down.</summary>
    [Theory]
    [InlineData]
    [InlineData(1)]
    public void Nothing_is_chosen_where_there_is_no_row(params int[] sections)
    {
        var table = Show(20);
        Host.PressMouse(At(100, 150));
        Host.MoveTo(At(100, 144));
        table.Sections = sections;
        table.tableView.ReloadData();
        Host.ReleaseMouse();
        Assert.Empty(chosen);
    }

    [Fact]
    public void An_icon_moves_the_texts_aside_and_its_end_brings_them_back()
    {
        var table = Show(5);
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
    public void A_list_that_has_faded_out_is_gone_with_its_controller()
    {
        var table = Show(5);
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
    public void A_drag_ends_on_the_next_page_its_way(float offset, float way, float page)
    {
        var pages = ShowPages(720);
        pages.scrollX = offset;
        Assert.Equal(page, pages.FindNearest(way));
    }

    /// <summary>Pages don't have to be 720 units wide.</summary>
    [Theory]
    [InlineData(720)]
    [InlineData(666.6f)]
    public void Pages_are_turned_by_drags_and_by_the_wheel_and_marked(float width)
    {
        var storage = new Node("DataStorage").Add<DataStorage>();
        var marks = Node.View("PageControl", area);
        for (var i = 0; i < 9; i++)
        {
            for (var (page, image) = (Node.View("page", marks), 0); image < 2; image++)
                Node.View("image", page).Add<Image>();
        }
        int Marked() => marks.Children.ToList().FindIndex(page => page.Children[1].Get<Image>() == storage.afterImage);

        var pages = ShowPages(width);
        void Drag(float from, float to)
        {
            Host.Drag(At(from, 200), At(to, 200));
            Step(2);
        }

        Drag(500, 400);
        Assert.Equal((width, 1), (pages.scrollX, Marked()), Near);
        Host.TurnWheel(-1);
        Step(2);
        Assert.Equal((width * 2, 2), (pages.scrollX, Marked()), Near);
        Drag(400, 500);
        Drag(400, 500);
        Drag(400, 600); // beyond the first page
        Assert.Equal((0, 0), (pages.scrollX, Marked()), Near);

        pages.ButtonClickScrollTo(width * 7);
        Step(0.2);
        Assert.InRange(pages.scrollX, width, width * 6);
        Step(3);
        Drag(500, 400); // only a few worlds have the last page
        Assert.Equal((width * 8, 0), (pages.scrollX, Marked()), Near);
        World("Chibania");
        Drag(500, 400);
        Assert.Equal((width * 8, 8), (pages.scrollX, Marked()), Near);
        Assert.False(pages.LerpH);

        static bool Near((float X, int Page) a, (float X, int Page) b) => MathF.Abs(a.X - b.X) < 0.1f && a.Page == b.Page;
    }

    [Fact]
    public void A_scroll_view_rests_on_evenly_spaced_pages()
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
