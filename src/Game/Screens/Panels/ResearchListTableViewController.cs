namespace Verdanova.Game;

/// <summary>All that a world can learn, zone by zone, and at the end what its mines can dig for.</summary>
public sealed class ResearchListTableViewController : PanelTableViewController
{
    const string PriceName = "678", TickName = "Tick";
    const float Margin = 10;

    static readonly string[] zones = ["Temperature", "Pressure", "Oxygen", "Water", "Biomass", "Population"];

    /// <summary>Of a row that isn't a header.</summary>
    public static ResearchSubject SubjectAt(HXIndexPath path) => path.section < zones.Length
        ? new Technology((QVFacilityType)(path.section * QVFacility.TypesInZone + path.row))
        : new MiningMethod((QVMineResource)(path.row - 1));

    public override int GetNumberOfSectionsForTableView(TableView tableView) => zones.Length + 1;

    public override int GetNumberOfRowsForTableViewInSection(TableView tableView, int section) =>
        1 + (section < zones.Length ? QVFacility.TypesInZone : (int)QVMineResource.Count);

    public override TableViewCell GetCellForTableViewAtIndexPath(TableView tableView, HXIndexPath indexPath)
    {
        var cell = base.GetCellForTableViewAtIndexPath(tableView, indexPath);
        if (indexPath.row > 0 && SubjectAt(indexPath).IsKnown) // shines already
            Listen(cell, () => didSelectRowInTableViewAtIndexPath(tableView, indexPath));
        return cell;
    }

    protected override (string Title, string Subtitle, string Icon) HeaderOf(int section) =>
        section < zones.Length ? (zones[section], "", $"Zone_{section}") : ("Mining Resources", "", "Icon_Outpost");

    protected override void Fill(QVBaseTableViewCell cell, HXIndexPath indexPath)
    {
        base.Fill(cell, indexPath);
        var subject = SubjectAt(indexPath);
        cell.SetBackgroundColor(subject.IsKnown ? QVConstants.QVColorBlueGlow : Color.Clear);
        cell.Node.Get<Image>()!.Color = Color.Clear;
        cell.Node.GetOrAdd<CanvasGroup>().Alpha = subject.IsKnown || subject.IsOpen ? 1 : 0.5f;
        cell.title.Color = cell.subtitle.Color = subject.IsKnown ? Color.Black : QVConstants.QVColorBlueGlow;
        var font = subject.IsKnown ? "Montserrat-Regular" : "Montserrat-Light"; // thin strokes would be lost on the bright ground
        UIKit.setLabelFont(cell.title, font);
        UIKit.setLabelFont(cell.subtitle, font);
        cell.title.Text = subject is Technology ? subject.Name.ToUpper(QVLocalization.Culture) : subject.Name;
        cell.subtitle.Text = subject.Benefits;

        cell.Node.Find(PriceName)?.DestroyNow();
        cell.Node.Find(TickName)?.DestroyNow();
        var width = cell.Node.width() - 2 * Margin;
        cell.subtitle.Node.setWidth(width);
        cell.title.Node.setWidth(subject.IsKnown ? width - ShowTick(cell.Node) - Margin
            : subject.IsOpen ? width - ShowPrice(cell.Node, subject.Price) - Margin
            : width);
    }

    /// <summary>Where others have their price.</summary>
    static float ShowTick(Node cell)
    {
        const float Size = 16;
        var tick = UIKit.addImage(cell.width() - Margin - Size, 6, Size, Size, cell);
        (tick.Node.Name, tick.Sprite, tick.Color, tick.TakesTouches) = (TickName, Assets.Get<Sprite>("Icon_Checkmark_On"), Color.Black, false);
        return Size;
    }

    /// <summary>At the right. The title gets the room that it leaves.</summary>
    static float ShowPrice(Node cell, double price)
    {
        var label = UIKit.AddText(cell, new(0, 7, 0, 15), QVConstants.QVFormatCurrency(price), 12, letterSpacing: 0.5f);
        (label.Node.Name, label.Alignment, label.TakesTouches, label.Wraps) = (PriceName, Alignment.MiddleRight, false, false);
        label.Node.setWidth(MathF.Min(MathF.Ceiling(label.PreferredWidth), 0.35f * cell.width()));
        label.Node.setRight(cell.width() - Margin);
        return label.Node.width();
    }
}
