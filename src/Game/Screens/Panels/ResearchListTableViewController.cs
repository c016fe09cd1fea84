namespace Verdanova.Game;

/// <summary>Lists everything that can be researched: the technologies of each zone, and then the resources for mines.</summary>
public sealed class ResearchListTableViewController : PanelTableViewController
{
    const string PriceName = "678", TimeName = "ResearchTime", SignName = "Sign";
    const float Margin = 10;

    static readonly string[] zones = ["Temperature", "Pressure", "Oxygen", "Water", "Biomass", "Population"];

    /// <summary>Returns the subject of a row, which must not be a header.</summary>
    public static ResearchSubject SubjectAt(HXIndexPath path) => path.section < zones.Length
        ? new Technology((QVFacilityType)(path.section * QVFacility.TypesInZone + path.row))
        : new MiningMethod((QVMineResource)(path.row - 1));

    public override int GetNumberOfSectionsForTableView(TableView tableView) => zones.Length + 1;

    public override int GetNumberOfRowsForTableViewInSection(TableView tableView, int section) =>
        1 + (section < zones.Length ? QVFacility.TypesInZone : (int)QVMineResource.Count);

    public override TableViewCell GetCellForTableViewAtIndexPath(TableView tableView, HXIndexPath indexPath)
    {
        var cell = base.GetCellForTableViewAtIndexPath(tableView, indexPath);
        // Known subjects are already highlighted, so they don't flash when the player taps them.
        if (indexPath.row > 0 && SubjectAt(indexPath).IsKnown)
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
        // Known subjects have a bright background, on which thin letters are hard to read.
        var font = subject.IsKnown ? "Montserrat-Regular" : "Montserrat-Light";
        UIKit.setLabelFont(cell.title, font);
        UIKit.setLabelFont(cell.subtitle, font);
        cell.title.Text = subject is Technology ? subject.Name.InCapitals() : subject.Name;
        cell.subtitle.Text = subject.Benefits;

        foreach (var name in (string[])[PriceName, TimeName, SignName]) cell.Node.Find(name)?.DestroyNow();
        cell.title.Node.setWidth(cell.Node.width() - 2 * Margin);
        cell.subtitle.Node.setWidth(cell.Node.width() - 2 * Margin);
        if (subject.IsKnown) ShowSign(cell.title, "Icon_Checkmark_On", Color.Black);
        else if (subject.IsUnderWay) ShowSign(cell.title, "Icon_Science", QVConstants.QVColorBlueGlow);
        else if (subject.IsOpen)
        {
            ShowFigure(cell.title, PriceName, QVConstants.QVFormatCurrency(subject.Price));
            if (subject.Duration != "") ShowFigure(cell.subtitle, TimeName, subject.Duration);
        }
    }

    // These methods add something at the right end of a line of text, and shorten the text to make room.

    static void ShowSign(Label line, string picture, Color color)
    {
        const float Size = 16;
        var sign = UIKit.addImage(line.Node.right() - Size, 6, Size, Size, line.Node.Parent!);
        (sign.Node.Name, sign.Sprite, sign.Color, sign.IsHitTestVisible) = (SignName, Assets.Get<Sprite>(picture), color, false);
        TrimWidthBefore(sign.Node, line.Node);
    }

    static void ShowFigure(Label line, string name, string text)
    {
        var label = UIKit.AddText(line.Node.Parent!, new(0, line.Node.top(), 0, line.Node.height()), text, 12, letterSpacing: 0.5f);
        (label.Node.Name, label.Alignment, label.IsHitTestVisible, label.Wraps) = (name, Alignment.MiddleRight, false, false);
        label.Node.setWidth(MathF.Min(MathF.Ceiling(label.PreferredWidth), 0.35f * line.Node.Parent!.width()));
        label.Node.setRight(line.Node.right());
        TrimWidthBefore(label.Node, line.Node);
    }

    static void TrimWidthBefore(Node end, Node line) => line.setWidth(end.left() - Margin - line.left());
}
