using System.Numerics;
using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Tests;

/// <summary>Tests the tables of the UI kit <see cref="Palette"/>, one of which is the list of languages.</summary>
public class PaletteTableTests : GameTest, IPaletteTableDataController, IPaletteTableResponder
{
    readonly List<HXIndexPath> selectedPaths = [];
    readonly Node area;
    int[] sections = [];
    Vector2 cellSize = new(320, 60), headerSize = new(320, 30);
    HXIndexPath? declined;

    public PaletteTableTests()
    {
        var canvas = new Node("Canvas").Add<Canvas>().Node;
        area = Node.View("SafeArea", canvas);
        UIKit.setToRect(new(0, 0, 720, 405), area);
        area.Add<Canvas>();
        var theme = Palette.instance;
        theme.cellMargin = 10;
        theme.titleFontSize = 20;
        theme.subtitleFontSize = 14;
    }

    public int NumberOfSections(PaletteTable table) => sections.Length;
    public int NumberOfCellsInSection(PaletteTable table, int section) => sections[section];
    public Vector2 CellWidthHeight(PaletteTable table, int section) => cellSize;
    public Vector2 HeaderWidthHeight(PaletteTable table, int section) => headerSize;
    public float CellSpacing(PaletteTable table, int section) => 2 << section;
    public Vector2 GridCellSpacing(PaletteTable table, int section) => new(6);
    public Vector4 MarginForCellAtIndexPath(PaletteTable table, HXIndexPath indexPath) => default;
    public PaletteTableCell? PopulateHeaderForSection(PaletteTable table, int section, PaletteTableCell cell) => cell;
    public PaletteTableCell? PopulateCellAtIndexPath(PaletteTable table, HXIndexPath indexPath, PaletteTableCell cell) =>
        indexPath == declined ? null : cell;
    public Vector4 TablePadding() => new(10.9f, 5.5f, -3.7f, 0);
    void IPaletteTableResponder.DidSelectCellAtIndexPath(PaletteTable table, HXIndexPath indexPath) =>
        selectedPaths.Add(indexPath);

    static Rect GetFrame(Component part) =>
        new(part.Node.Box.Position.X, part.Node.Box.Position.Y, part.Node.width(), part.Node.height());

    PaletteTableCell AddCell(bool isGridCell = false)
    {
        var table = Palette.AddVerticalTable(0, 0, 320, 200, this, this);
        return table.AddCell(new(0, 0), isGridCell, isHeader: false)!;
    }

    [Fact]
    public void A_vertical_table_arranges_its_cells_and_reports_taps()
    {
        sections = [2, 3, 1];
        declined = new(1, 1);
        var table = Palette.AddVerticalTable(20, 20, 400, 300, this, this);
        table.Populate();
        Assert.Equal(new Thickness(10, 5, -3, 0), table.layoutGroup.Padding);
        // Three headers and five cells, with gaps of 8. The sixth cell was left out, and takes up no room.
        Assert.Equal(3 * 30 + 5 * 60 + 7 * 8 - 3, table.content.Box.Height);
        Assert.Equal((9, 5), (table.cells.Count, table.IndexPathToListIndex(new(1, 1))));
        Assert.Equal((true, 1), (table.ShouldScroll(), table.CurrentScrollRectY));

        Step();
        Host.Tap(HeadlessHost.CenterOf(table.GetCell(new(0, 1), false)!.Node));
        Host.Tap(HeadlessHost.CenterOf(table.GetCell(new(1, 0), true)!.Node));
        Assert.Equal([new(0, 1)], selectedPaths);

        table.ReloadTable(-1, 0.25f);
        Step();
        Assert.Equal((9, 0.25f), (table.cells.Count, table.CurrentScrollRectY));

        headerSize = new(300, 0);
        table.ReloadTable();
        Step();
        Assert.False(table.GetCell(new(2, 0), true)!.isHeader);
        Assert.Equal(1, table.IndexPathToListIndex(new(0, 0)));
    }

    [Fact]
    public void A_grid_fits_its_rows_and_can_reload_a_cell()
    {
        sections = [10];
        cellSize = new(100);
        var table = Palette.AddGridTable(0, 0, 420, 300, this, this);
        table.Populate();
        Step();
        var holder = table.content.Find("GridSection0")!;
        Assert.Equal((3 * 100 + 4 * 6, 10), (holder.Box.Height, holder.Children.Count));

        var old = table.GetCell(new(0, 3), false)!;
        table.ReloadCell(new(0, 3));
        Assert.False(old.Exists());
        Assert.Same(holder.Children[3], table.GetCell(new(0, 3), false)!.Node);

        var first = holder.Children[0];
        table.ReloadCell(new(0, 0));
        Assert.Equal((true, false), (table.GetCell(new(0, 0), true)!.isHeader, first.Exists()));
    }

    [Fact]
    public void The_parts_of_a_cell_make_room_for_each_other()
    {
        var first = AddCell();
        first.AddTitle("a", true);
        Assert.Equal(Alignment.MiddleLeft, first.title!.Alignment);

        first.AddSubtitle("b", true);
        Assert.Equal((new Rect(10, 30, 300, 23), new Rect(10, 10, 300, 17)), (GetFrame(first.title!), GetFrame(first.subtitle!)));
        first.AddImage("Zone_0");
        Assert.Equal((new Rect(10, 10, 40, 40), new Rect(60, 30, 260, 23)), (GetFrame(first.image!), GetFrame(first.title!)));

        first.AddDisclosureIcon(">");
        Assert.Equal(new Rect(260, 0, 60, 60), GetFrame(first.disclosureIcon!));

        var second = AddCell();
        second.AddImage("Zone_0");
        second.AddSubtitle("b", true);
        second.AddTitle("a", true);
        Assert.Equal((new Rect(60, 10, 260, 23), new Rect(60, 10, 260, 37)),
            (GetFrame(second.title!), GetFrame(second.subtitle!)));

        cellSize = new(100);
        var third = AddCell(isGridCell: true);
        third.AddTitle("a", true);
        third.AddImage("Zone_0");
        Assert.Equal(new Rect(0, 0, 100, 100 / 3f), GetFrame(third.title!));

        third.AddSubtitle("b", true);
        Assert.Equal((new Rect(50, 75, 100, 50), new Rect(0, 37.5f, 100, 12.5f), new Rect(0, 0, 100, 37.5f)),
            (GetFrame(third.image!), GetFrame(third.title!), GetFrame(third.subtitle!)));
    }

    /// <summary>In Russian, the text of a popup also has a scroll view, which could be mistaken for that of the list.</summary>
    [Fact]
    public void The_current_language_is_scrolled_into_view()
    {
        QVArchiver.Save(true, QVConstants.QVHasGivenGDPRConsentUDKey);
        QVLocalization.currentLanguage = "Russian";
        Host.Open(nameof(GameViewController));
        AppDelegate.SelectLanguageTapped();
        Step(0.3);
        var table = Scenes.FindComponent<PaletteTable>()!;
        var used = table.GetCell(new(0, Array.IndexOf(LanguageSelectionTable.languages, ("Russian", "Русский"))), false)!;
        var list = table.Node.GetInChildren<ScrollView>()!.Viewport;
        Assert.InRange(HeadlessHost.CenterOf(used.Node).Y, list.Box.ToScreen(default).Y, list.Box.ToScreen(list.Box.Size).Y);
    }

    [Fact]
    public void Changing_the_language_must_be_confirmed_in_that_language()
    {
        QVArchiver.Save(true, QVConstants.QVHasGivenGDPRConsentUDKey);
        Host.Open(nameof(GameViewController));
        World().tutorialStep = TutorialStep.CityScreen;
        AppDelegate.SelectLanguageTapped();
        Step(0.3);

        var table = Scenes.FindComponent<PaletteTable>()!;
        var list = LanguageSelectionTable.Instanc;
        var german = new HXIndexPath(0, Array.IndexOf(LanguageSelectionTable.languages, ("German", "Deutsch")));
        Assert.Equal(LanguageSelectionTable.languages.Length, table.cells.Count(cell => cell.Exists()));
        Assert.Equal(("Deutsch", "German"),
            (table.GetCell(german, false)!.title!.Text, table.GetCell(german, false)!.subtitle!.Text));

        TapAnswer(popup => popup.noButton);
        Assert.Equal(("English", "English"), (list.language, QVLocalization.CurrentLanguage()));

        QVFacility.facilities[QVFacilityType.Empty] = [];
        TapAnswer(popup => popup.yesButton);
        Assert.Equal(("German", "German"), (list.language, QVArchiver.Load(QVConstants.QVLanguageSelectionUDKey)));
        Assert.False(table.Exists());
        Assert.Equal((nameof(GameViewController), 0), (Scenes.Active, QVFacility.facilities.Count));

        void TapAnswer(Func<QVPermissionPopup, RKButton> choose)
        {
            list.DidSelectCellAtIndexPath(table, german);
            Assert.Equal("German", list.language);
            Step(0.7);
            var popup = Scenes.FindComponent<QVPermissionPopup>()!;
            Assert.Equal(("German", "Abbrechen"), (popup.titleLabel.Text, popup.noButton.Node.GetInChildren<Label>()!.Text));
            Host.Tap(HeadlessHost.CenterOf(choose(popup).Node));
            Step(0.3);
        }
    }
}
