namespace Verdanova.Game;

/// <summary>The base of lists in panels. Each section begins with a header that describes it.</summary>
public abstract class PanelTableViewController : QVBaseTableViewController
{
    const string IconName = "Icon", TitleName = "titleLabel", SubtitleName = "subtitleLabel";

    /// <summary>The tint of the icons in the headers. White for pictures, which have their own colors.</summary>
    protected virtual Color IconColor => QVConstants.QVColorBlueGlow;

    public override void SetupTableView(float x, float y, float width, float height)
    {
        base.SetupTableView(x, y, width, height);
        AddBackground();
    }

    public override TableViewCell GetCellForTableViewAtIndexPath(TableView tableView, HXIndexPath indexPath)
    {
        var cell = base.GetCellForTableViewAtIndexPath(tableView, indexPath);
        var isHeader = cell is not QVBaseTableViewCell;
        if (!isHeader)
            addOutline(cell, indexPath, 1);
        return cell;
    }

    /// <summary>Returns where a row is on the screen, which depends on how far the list is scrolled.</summary>
    internal Rect GetScrolledFrame(HXIndexPath path)
    {
        var frame = GetRowFrame(path);
        return frame with { Y = frame.Y + tableView.scrollY }; // y points up
    }

    /// <summary>Returns the header of a section. The title and the subtitle, which may be empty, are translation keys.</summary>
    protected abstract (string Title, string Subtitle, string Icon) HeaderOf(int section);

    /// <summary>Returns the values for the placeholders in the subtitle of a section's header.</summary>
    protected virtual string[] GetSubtitleValues(int section) => [];

    protected override void Fill(QVBaseTableViewCell cell, HXIndexPath indexPath)
    {
        UpdateSelectionColor(cell, indexPath);
        cell.title.Wraps = false;
        cell.subtitle.Wraps = false;
    }

    protected override void FillHeader(QVBaseTableViewHeaderCell cell, HXIndexPath indexPath)
    {
        var header = HeaderOf(indexPath.section);
        var icon = cell.Node.Find(IconName)?.Get<Image>() ?? AddHeaderIcon(cell.Node);
        icon.Sprite = Assets.Get<Sprite>(header.Icon);
        icon.Color = IconColor;

        var titleTop = header.Subtitle == "" ? 12 : 3; // centered if there is no subtitle
        var title = cell.Node.Find(TitleName)?.Get<Label>()
            ?? AddHeaderText(TitleName, titleTop, height: 20, fontSize: 20, cell.Node);
        title.Text = QVLocalization.stringForKey(header.Title);

        var subtitle = cell.Node.Find(SubtitleName)?.Get<Label>()
            ?? AddHeaderText(SubtitleName, top: 20, height: 21, fontSize: 11, cell.Node);
        subtitle.Text = QVLocalization.stringForKey(header.Subtitle, GetSubtitleValues(indexPath.section));
    }

    static Image AddHeaderIcon(Node header)
    {
        const float Margin = 5, Size = 34;
        var icon = UIKit.addImage(Margin, Margin, Size, Size, header);
        icon.Node.Name = IconName;
        return icon;
    }

    Label AddHeaderText(string name, float top, float height, float fontSize, Node header)
    {
        const float Left = 44, RightMargin = 10;
        var frame = new Rect(Left, top, tableView.Node.width() - (Left + RightMargin), height);
        var label = UIKit.AddText(header, frame, "", fontSize, letterSpacing: 10);
        label.Node.Name = name;
        label.Alignment = Alignment.MiddleLeft;
        label.Wraps = false;
        return label;
    }
}
