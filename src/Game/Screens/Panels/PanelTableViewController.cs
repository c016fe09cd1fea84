namespace Verdanova.Game;

/// <summary>The base of the lists in the hub's panels. Each section begins with a header that describes it.</summary>
public abstract class PanelTableViewController : QVBaseTableViewController
{
    const string IconName = "Icon", TitleName = "titleLabel", SubtitleName = "subtitleLabel";

    protected abstract (string Title, string Subtitle, string Icon) HeaderOf(int section);

    /// <summary>The tint of the icons in the headers. White for pictures, which have their own colors.</summary>
    protected virtual Color IconColor => QVConstants.QVColorBlueGlow;

    /// <summary>Returns the values for the placeholders in the subtitle of a section's header.</summary>
    protected virtual string[] GetSubtitleValues(int section) => [];

    public override void SetupTableView(float x, float y, float width, float height)
    {
        base.SetupTableView(x, y, width, height);
        AddPane();
    }

    public override TableViewCell GetCellForTableViewAtIndexPath(TableView tableView, HXIndexPath indexPath)
    {
        var cell = base.GetCellForTableViewAtIndexPath(tableView, indexPath);
        if (cell is QVBaseTableViewCell row) addOutline(row, indexPath, 1);
        return cell;
    }

    protected override void Fill(QVBaseTableViewCell cell, HXIndexPath indexPath)
    {
        UpdateSelectionColor(cell, indexPath);
        cell.title.Wraps = cell.subtitle.Wraps = false;
    }

    protected override void FillHeader(QVBaseTableViewHeaderCell cell, HXIndexPath indexPath)
    {
        var (view, header) = (cell.Node, HeaderOf(indexPath.section));
        var icon = view.Find(IconName)?.Get<Image>() ?? UIKit.addImage(5, 5, 34, 34, view);
        (icon.Node.Name, icon.Sprite, icon.Color) = (IconName, Assets.Get<Sprite>(header.Icon), IconColor);
        Write(TitleName, header.Subtitle == "" ? 12 : 3, 20, 20, header.Title);
        Write(SubtitleName, 20, 21, 11, header.Subtitle, GetSubtitleValues(indexPath.section));

        void Write(string name, float y, float height, float size, string text, params string[] figures)
        {
            var label = view.Find(name)?.Get<Label>();
            if (label == null)
            {
                label = UIKit.AddText(view, new(44, y, tableView.Node.width() - 54, height), "", size, letterSpacing: 10);
                (label.Node.Name, label.Alignment, label.Wraps) = (name, Alignment.MiddleLeft, false);
            }
            label.Text = QVLocalization.stringForKey(text, figures);
        }
    }
}
