namespace Verdanova.Game;

/// <summary>The lists of the hub's panels. Each section begins with a header that says what is in it.</summary>
public abstract class PanelTableViewController : QVBaseTableViewController
{
    const string IconName = "Icon", TitleName = "titleLabel", SubtitleName = "subtitleLabel";

    static readonly Color chosenColor = QVConstants.QVColorBlueGlow.WithAlpha(0.22f);

    HXIndexPath? chosen;

    protected abstract (string Title, string Subtitle, string Icon) HeaderOf(int section);

    /// <summary>A tap on the row shows more of it beside the list. The row stays marked then.</summary>
    protected virtual bool HasDetails(HXIndexPath path) => false;

    public override void SetupTableView(float x, float y, float width, float height)
    {
        base.SetupTableView(x, y, width, height);
        AddPane();
    }

    public override TableViewCell GetCellForTableViewAtIndexPath(TableView tableView, HXIndexPath indexPath)
    {
        var cell = base.GetCellForTableViewAtIndexPath(tableView, indexPath);
        if (cell is QVBaseTableViewCell row)
        {
            addOutline(row, indexPath, 1);
            row.title.Wraps = row.subtitle.Wraps = false;
        }
        else FillHeader(cell.Node, HeaderOf(indexPath.section));
        return cell;
    }

    protected override void Fill(QVBaseTableViewCell cell, HXIndexPath path) =>
        cell.background.Color = path == chosen ? chosenColor : Color.Clear;

    public override void didSelectRowInTableViewAtIndexPath(TableView tableView, HXIndexPath indexPath)
    {
        if (indexPath.row > 0 && HasDetails(indexPath))
        {
            chosen = indexPath;
            Refresh();
        }
        base.didSelectRowInTableViewAtIndexPath(tableView, indexPath);
    }

    void FillHeader(Node cell, (string Title, string Subtitle, string Icon) header)
    {
        var icon = cell.Find(IconName)?.Get<Image>() ?? UIKit.addImage(5, 5, 34, 34, cell);
        (icon.Node.Name, icon.Sprite, icon.Color) = (IconName, Assets.Get<Sprite>(header.Icon), QVConstants.QVColorBlueGlow);
        Write(TitleName, header.Subtitle == "" ? 12 : 3, 20, 20, header.Title);
        Write(SubtitleName, 20, 21, 11, header.Subtitle);

        void Write(string name, float y, float height, float size, string text)
        {
            var label = cell.Find(name)?.Get<Label>();
            if (label == null)
            {
                label = UIKit.AddText(cell, new(44, y, tableView.Node.width() - 54, height), "", size, letterSpacing: 10);
                (label.Node.Name, label.Alignment) = (name, Alignment.MiddleLeft);
            }
            label.Text = QVLocalization.stringForKey(text);
        }
    }
}
