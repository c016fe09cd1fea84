namespace Verdanova.Game;

/// <summary>
/// A part of a popup that lists the contents of a pack or a reward. It can also show the character who gives them to the player.
/// </summary>
public sealed class StarterpackTableViewController : QVBaseTableViewController
{
    /// <summary>The size for which the popup's layout was designed, in units.</summary>
    public const float DesignWidth = 1334, DesignHeight = 750;

    const float RowDesignHeight = 110, PaneDesignHeight = 80;

    /// <summary>The values of <see cref="limitedTimeEventHost"/> that aren't the number of a governor.</summary>
    const int FactionCharacter = -1, Nobody = -2;

    /// <summary>The number of the governor who is shown next to the table, or one of the values above.</summary>
    public int limitedTimeEventHost = Nobody;

    /// <summary>The faction whose character is shown, if there is one.</summary>
    public QVFaction limitedTimeEventFaction;

    /// <summary>The product IDs of the contents.</summary>
    public IReadOnlyList<string> items = [];

    /// <summary>The scale of the popup relative to its design, and the width of the table in units of the design.</summary>
    public float ratio = 1, width = 525;

    /// <summary>The panel of the popup.</summary>
    public Node parent = null!;

    protected override bool HasHeaders => false;

    float RowHeight => RowDesignHeight * ratio;

    /// <summary>Builds the table. Call this again when the contents have changed.</summary>
    public void Init()
    {
        if (tableView.Exists())
        {
            tableView.controller = null; // or the old table would destroy this object
            tableView.Node.DestroyNow();
        }

        const float DesignLeft = 720, DesignTop = 190, DesignTableHeight = 390;
        var height = DesignTableHeight * ratio;
        SetupTableView(0, 0, width * ratio, height);
        var table = tableView.Node;
        table.Name = "starterTable";
        table.SetParent(parent, keepWorldPosition: false);
        UIKit.setToRect(new(DesignLeft * ratio, DesignTop * ratio, width * ratio, height), table);
        table.GetInChildren<StackLayout>()!.Spacing = 3;

        if (limitedTimeEventHost != Nobody)
            ShowHost();
    }

    public override int GetNumberOfRowsForTableViewInSection(TableView tableView, int section) => items.Count;
    public override float GetHeightForRowInTableView(TableView tableView, int row) => RowHeight;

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
        var cellWidth = width * ratio;
        var paneHeight = PaneDesignHeight * ratio;
        var pane = UIKit.addImage(0, (RowHeight - paneHeight) / 2, cellWidth, paneHeight, cell);
        pane.Sprite = Assets.Get<Sprite>("StarterPack_Row");
        pane.Style = ImageStyle.Sliced;
        pane.KeepsAspect = false;
        UIKit.addImage(0, 0, RowHeight, RowHeight, cell).Node.Name = "Icon";

        // To the right of the icon, with a margin on each side.
        var titleFrame = new Rect(120 * ratio, 20 * ratio, cellWidth - 130 * ratio, 70 * ratio);
        var title = UIKit.AddText(cell, titleFrame, "", 16, color: Color.White);
        title.Alignment = Alignment.MiddleLeft;
        title.Node.Name = "titleLabel";
        return title.Node;
    }

    /// <summary>Shows the character to the left of the table, as large as the space allows.</summary>
    void ShowHost()
    {
        const float MaxDesignWidth = 670, MaxDesignHeight = 570, DesignCenter = 415, DesignBottom = DesignHeight - 31;
        var name = limitedTimeEventHost == FactionCharacter
            ? $"FactionCharacter_{(int)limitedTimeEventFaction}_cropped"
            : $"Governor_{limitedTimeEventHost}";
        var sprite = Assets.Get<Sprite>(name);
        if (sprite == null) return;

        var scale = MathF.Min(MaxDesignWidth / sprite.Size.X, MaxDesignHeight / sprite.Size.Y);
        var size = sprite.Size * ratio * scale;
        var left = DesignCenter * ratio - size.X / 2;
        var top = DesignBottom * ratio - size.Y;
        var host = UIKit.addImage(left, top, size.X, size.Y, parent);
        host.Sprite = sprite;
        host.Node.Name = "Host";
    }
}
