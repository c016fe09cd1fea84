using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Look;

public static partial class Situations
{
    static readonly (QVWorldBundle Bundle, string Name)[] bundles =
    [
        (QVWorldBundle.Terrestrial, "Terrestrial Planets"), (QVWorldBundle.Jupiter, "Moons of Jupiter"),
        (QVWorldBundle.Saturn, "Moons of Saturn"), (QVWorldBundle.Uranus, "Moons of Uranus"),
        (QVWorldBundle.Dwarf, "Dwarf Planets"),
    ];

    /// <summary>
    /// Shows two tables of worlds with headers: a wide one with a row under the mouse, and a narrow
    /// one that has outlines and is scrolled down.
    /// </summary>
    public static void Tables(HeadlessHost host)
    {
        AddSafeArea();
        var worlds = new Node("Worlds").Add<WorldTable>();
        worlds.SetupTableView(20, 20, 400, 365);

        var outlined = new Node("Outlined").Add<WorldTable>();
        outlined.HasOutlines = true;
        outlined.SetupTableView(440, 20, 260, 365);

        host.Step();
        outlined.tableView.scrollY = 330;
        host.MoveTo(HeadlessHost.CenterOf(worlds.tableView.GetCellAtRow(3)!.Node));
        host.Step();
    }

    /// <summary>Shows a collection with a page for each world and marks for the pages. The third page is in view.</summary>
    public static void Collection(HeadlessHost host)
    {
        var area = AddSafeArea();
        var pages = new Node("Pages").Add<WorldPages>();
        pages.SetupCollectionView(0, 0, area.width(), area.height());
        pages.collectionView.shouldSnap = true;

        new Node("DataStorage").Add<DataStorage>();
        var marks = Node.View("PageControl", area);
        UIKit.setToRect(new(300, 376, 120, 16), marks);
        for (var i = 0; i < 5; i++)
        {
            var mark = Node.View("Page", marks);
            UIKit.setToRect(new(i * 24, 0, 24, 16), mark);
            for (var line = 0; line < 2; line++)
                UIKit.addImage(4, 7, 16, 2, mark).Color = QVConstants.QVColorBlueGlow.WithAlpha(line);
        }

        host.Step();
        pages.collectionView.JumpTo(area.width());
        host.Step(0.1);
        host.Drag(new(900, 300), new(700, 300));
        host.Step(2);
    }

    /// <summary>Shows the list of languages. The current one is marked, and another is under the mouse.</summary>
    public static void LanguageList(HeadlessHost host)
    {
        OpenFromControlPanel(host, AppDelegate.SelectLanguageTapped);
        host.MoveTo(HeadlessHost.CenterOf(GetLanguageRow(3)));
        host.Step(0.2);
    }

    /// <summary>Shows the question before the language is changed to German.</summary>
    public static void LanguageQuestion(HeadlessHost host)
    {
        LanguageList(host);
        host.Tap(HeadlessHost.CenterOf(GetLanguageRow(4)));
        host.Step(0.3);
    }

    static Node GetLanguageRow(int row) => Scenes.FindComponent<PaletteTable>()!.GetCell(new(0, row), false)!.Node;

    static void AddValues(Node parent, StartingWorld world, float x, float y, float step)
    {
        double[] values = [world.Heat / 1000, world.Pressure, world.Oxygen, world.SeaLevel, world.Biomass];
        for (var i = 0; i < values.Length; i++)
        {
            SetIcon(UIKit.addImage(x + i * step + step / 2 - 16, y, 32, 32, parent), $"Zone_{i}");
            var label = UIKit.addLabel(x + i * step, y + 40, step, 20, parent);
            UIKit.setLabelSize(label, 15);
            label.Text = Numbers.Format(values[i], 0);
            label.Color = Color.White;
        }
    }

    sealed class WorldTable : QVBaseTableViewController
    {
        static readonly List<StartingWorld>[] worlds =
            [.. bundles.Select(system => StartingWorlds.All.Where(world => world.Bundle == system.Bundle).ToList())];

        public bool HasOutlines { get; set; }

        public override int GetNumberOfSectionsForTableView(TableView tableView) => worlds.Length;
        public override int GetNumberOfRowsForTableViewInSection(TableView tableView, int section) => worlds[section].Count + 1;

        public override TableViewCell GetCellForTableViewAtIndexPath(TableView tableView, HXIndexPath indexPath)
        {
            var cell = base.GetCellForTableViewAtIndexPath(tableView, indexPath);
            if (cell is QVBaseTableViewCell row)
            {
                var world = worlds[indexPath.section][indexPath.row - 1];
                row.SetIcon(Assets.Get<Sprite>(world.Biomass > 0
                    ? "Zone_4"
                    : world.SeaLevel > 0 ? "Zone_3" : world.Pressure > 0 ? "Zone_1" : "Zone_0"));
                row.icon!.Color = QVConstants.QVColorBlueGlow;
                row.title.Text = QVLocalization.stringForKey(world.Name);
                row.subtitle.Text = Numbers.Format(world.Heat / 1000, 0) + " K";
                if (HasOutlines)
                    addOutline(row, indexPath, 1);
                return cell;
            }
            if (!cell.Node.HasChildWithTag("titleLabel"))
            {
                var label = UIKit.addLabel(10, 0, tableView.Node.width() - 20, 44, cell.Node);
                UIKit.setLabelSize(label, 20);
                label.Node.Name = "titleLabel";
                label.Alignment = Alignment.MiddleLeft;
                UIKit.addImage(10, 43, tableView.Node.width() - 20, 1, cell.Node).Color = QVConstants.QVColorBlueGlow;
            }
            cell.Node.GetChildWithTag("titleLabel")!.Get<Label>()!.Text =
                QVLocalization.stringForKey(bundles[indexPath.section].Name);
            return cell;
        }
    }

    sealed class WorldPages : QVBaseCollectionViewController
    {
        static readonly string[] worlds = ["Venus", "Earth", "Mars", "Europa", "Titan"];

        public override int GetNumberOfRowsForCollectionViewInSection(CollectionView collectionView, int section) =>
            worlds.Length;
        public override float GetWidthForRowInCollectionView(CollectionView collectionView, int row) =>
            collectionView.Node.width();

        public override CollectionViewCell GetCellForCollectionViewAtIndexPath(CollectionView collectionView,
            HXIndexPath indexPath)
        {
            var cell = GetStandardCell(collectionView, indexPath);
            cell.Node.DestroyAllChildren();
            var panel = Node.View("panel", cell.Node);
            UIKit.setToRect(new(40, 35, cell.Node.width() - 80, cell.Node.height() - 80), panel);
            panel.Add<Image>().Color = Color.Black.WithAlpha(0.4f);
            panel.addOutline();
            var name = UIKit.addLabel(0, 50, panel.width(), 60, panel);
            UIKit.setLabelSize(name, 44);
            name.Text = QVLocalization.stringForKey(worlds[indexPath.row]);
            AddValues(panel, StartingWorlds.Find(worlds[indexPath.row])!, 40, 170, (panel.width() - 80) / 5);
            return cell;
        }
    }
}
