namespace Verdanova.Game;

static partial class Templates
{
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
        Assets.AddTemplate("QVBaseTableViewCellPrefab", static view =>
        {
            var cell = AddCellParts<QVBaseTableViewCell>(view);
            (cell.background, cell.icon, cell.title, cell.subtitle) = Contents(view);
        });
        Assets.AddTemplate("QVBaseCollectionViewCellPrefab", static view =>
        {
            var cell = AddCellParts<QVBaseCollectionViewCell>(view);
            view.Get<Image>()!.Color = Color.Black.WithAlpha(0.3f);
            (cell.background, cell.icon, cell.title, cell.subtitle) = Contents(view);
        });
        Assets.AddTemplate("QVBaseTableViewHeaderCellPrefab", static view => AddCellParts<QVBaseTableViewHeaderCell>(view));
        Assets.AddTemplate("QVBaseCollectionViewHeaderCellPrefab", static view => AddCellParts<QVBaseCollectionViewHeaderCell>(view));
    }

    static T AddCellParts<T>(Node view) where T : ReusableCell, new()
    {
        view.AddBox();
        view.Add<Image>().Color = Color.Clear;
        view.Add<Button>().Transition = Transition.None; // the cell itself reacts to the mouse and to presses
        return view.Add<T>();
    }

    static (Image, Image, Label, Label) Contents(Node view)
    {
        var background = Node.View("Background", view).Add<Image>();
        background.Node.Box.Fill();
        background.Color = Color.Clear;
        var icon = UIKit.addImage(5, 5, 34, 34, view);
        icon.Node.Name = "Icon";
        icon.Node.Active = false; // until the cell gets an icon
        return (background, icon, Text("Title", 5, 18, 15, Color.White), Text("Subtitle", 22, 16, 12, QVConstants.QVColorBlueGlow));

        Label Text(string name, float y, float height, float size, Color color)
        {
            var label = UIKit.addLabel(10, y, 100, height, view);
            UIKit.setLabelSize(label, size);
            (label.Node.Name, label.Text, label.Color, label.Alignment) = (name, "", color, Alignment.MiddleLeft);
            return label;
        }
    }
}
