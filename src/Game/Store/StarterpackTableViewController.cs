namespace Verdanova.Game;

/// <summary>
/// A part of a popup that lists the contents of a pack or a reward. It can also show the character who gives them to the player.
/// </summary>
public sealed class StarterpackTableViewController : QVBaseTableViewController
{
    /// <summary>The size for which the popup's layout was designed, in units.</summary>
    public const float DesignWidth = 1334, DesignHeight = 750;

    const float RowHeight = 110, PaneHeight = 80;

    /// <summary>The number of the governor who is shown, -1 for the character of a faction, or -2 for nobody.</summary>
    public int limitedTimeEventHost = -2;
    public QVFaction limitedTimeEventFaction;

    /// <summary>The product IDs of the contents.</summary>
    public IReadOnlyList<string> items = [];

    /// <summary>The scale of the popup relative to its design, and the width of the table in units of the design.</summary>
    public float ratio = 1, width = 525;

    /// <summary>The panel of the popup.</summary>
    public Node parent = null!;

    protected override bool HasHeaders => false;

    /// <summary>Builds the table. Call this again when the contents have changed.</summary>
    public void Init()
    {
        if (tableView.Exists())
        {
            tableView.controller = null; // or the old table would destroy this object
            tableView.Node.DestroyNow();
        }

        SetupTableView(0, 0, width * ratio, 390 * ratio);
        var table = tableView.Node;
        table.Name = "starterTable";
        table.SetParent(parent, keepWorldPosition: false);
        UIKit.setToRect(new(720 * ratio, 190 * ratio, width * ratio, 390 * ratio), table);
        table.GetInChildren<StackLayout>()!.Spacing = 3;

        if (limitedTimeEventHost != -2)
            ShowHost();
    }

    public override int GetNumberOfRowsForTableViewInSection(TableView tableView, int section) => items.Count;
    public override float GetHeightForRowInTableView(TableView tableView, int row) => RowHeight * ratio;

    public override TableViewCell GetCellForTableViewAtIndexPath(TableView tableView, HXIndexPath indexPath)
    {
        var cell = GetHeaderCell(tableView, indexPath);
        var title = cell.Node.Find("titleLabel") ?? AddCellViews(cell.Node);
        var item = items[indexPath.row];
        cell.Node.Find("Icon")!.Get<Image>()!.Sprite = Assets.Get<Sprite>(Goods.IconOf(item));
        title.Get<Label>()!.Text = Goods.NameOf(item);
        return cell;
    }

    /// <summary>Adds the views to a new cell. Returns the one with the title.</summary>
    Node AddCellViews(Node cell)
    {
        var height = RowHeight * ratio;
        var cellWidth = width * ratio;
        var pane = UIKit.addImage(0, (height - PaneHeight * ratio) / 2, cellWidth, PaneHeight * ratio, cell);
        pane.Sprite = Assets.Get<Sprite>("StarterPack_Row");
        pane.Style = ImageStyle.Sliced;
        pane.KeepsAspect = false;
        UIKit.addImage(0, 0, height, height, cell).Node.Name = "Icon";

        var titleFrame = new Rect(120 * ratio, 20 * ratio, cellWidth - 130 * ratio, 70 * ratio);
        var title = UIKit.AddText(cell, titleFrame, "", 16, color: Color.White);
        title.Alignment = Alignment.MiddleLeft;
        title.Node.Name = "titleLabel";
        return title.Node;
    }

    /// <summary>Shows the character to the left of the table, as large as the space allows.</summary>
    void ShowHost()
    {
        var isFaction = limitedTimeEventHost == -1;
        var name = isFaction ? $"FactionCharacter_{(int)limitedTimeEventFaction}_cropped" : $"Governor_{limitedTimeEventHost}";
        var sprite = Assets.Get<Sprite>(name);
        if (sprite == null) return;

        var size = sprite.Size * ratio * MathF.Min(670 / sprite.Size.X, 570 / sprite.Size.Y);
        var host = UIKit.addImage(415 * ratio - size.X / 2, (DesignHeight - 31) * ratio - size.Y, size.X, size.Y, parent);
        host.Sprite = sprite;
        host.Node.Name = "Host";
    }
}
