namespace Verdanova.Game;

static partial class Templates
{
    /// <summary>The views inside a standard cell.</summary>
    readonly record struct CellContent(Image Background, Image Icon, Label Title, Label Subtitle);

    static void AddLists()
    {
        Assets.AddTemplate("TableView", static view =>
        {
            view.AddBox();
            ScrollView.AddTo(view, Axis.Vertical).Content!.Name = "TableViewContent";
            view.Add<TableView>();
        });
        Assets.AddTemplate("CollectionView", static view =>
        {
            view.AddBox();
            ScrollView.AddTo(view, Axis.Horizontal);
            view.Add<CollectionView>();
        });
        Assets.AddTemplate("QVBaseTableViewCellPrefab", BuildTableCell);
        Assets.AddTemplate("QVBaseCollectionViewCellPrefab", BuildCollectionCell);
        Assets.AddTemplate("QVBaseTableViewHeaderCellPrefab", static view => AddCell<QVBaseTableViewHeaderCell>(view));
        Assets.AddTemplate("QVBaseCollectionViewHeaderCellPrefab", static view => AddCell<QVBaseCollectionViewHeaderCell>(view));
    }

    static void BuildTableCell(Node view)
    {
        var cell = AddCell<QVBaseTableViewCell>(view);
        var content = AddCellContent(view);
        cell.background = content.Background;
        cell.icon = content.Icon;
        cell.title = content.Title;
        cell.subtitle = content.Subtitle;
    }

    static void BuildCollectionCell(Node view)
    {
        var cell = AddCell<QVBaseCollectionViewCell>(view);
        view.Get<Image>()!.Color = Color.Black.WithAlpha(0.3f);
        var content = AddCellContent(view);
        cell.background = content.Background;
        cell.icon = content.Icon;
        cell.title = content.Title;
        cell.subtitle = content.Subtitle;
    }

    /// <summary>Makes a view an empty cell that can be tapped.</summary>
    static T AddCell<T>(Node view) where T : ReusableCell, new()
    {
        view.AddBox();
        view.Add<Image>().Color = Color.Clear;
        view.Add<Button>().Transition = Transition.None; // the cell itself reacts to the mouse and to presses
        return view.Add<T>();
    }

    static CellContent AddCellContent(Node view)
    {
        var background = Node.View("Background", view).Add<Image>();
        background.Node.Box.Fill();
        background.Color = Color.Clear;

        var icon = UIKit.addImage(5, 5, 34, 34, view);
        icon.Node.Name = "Icon";
        icon.Node.Active = false; // until the cell gets an icon

        var title = AddCellText("Title", new(10, 5, 100, 18), fontSize: 15, Color.White, view);
        var subtitle = AddCellText("Subtitle", new(10, 22, 100, 16), fontSize: 12, QVConstants.QVColorBlueGlow, view);
        return new(background, icon, title, subtitle);
    }

    static Label AddCellText(string name, Rect frame, float fontSize, Color color, Node cell)
    {
        var label = UIKit.addLabel(frame.X, frame.Y, frame.Width, frame.Height, cell);
        label.Node.Name = name;
        label.Text = "";
        label.Color = color;
        label.Alignment = Alignment.MiddleLeft;
        UIKit.setLabelSize(label, fontSize);
        return label;
    }
}
