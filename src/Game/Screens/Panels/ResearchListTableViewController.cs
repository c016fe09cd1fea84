namespace Verdanova.Game;

/// <summary>Lists everything that can be researched: the technologies of each zone, and then the resources for mines.</summary>
public sealed class ResearchListTableViewController : PanelTableViewController
{
    const string PriceName = "678", DurationName = "ResearchTime", StatusIconName = "Sign";
    const float Margin = 10;

    /// <summary>The headers of the sections with technologies. The last section, for mining, comes after them.</summary>
    static readonly string[] zones = ["Temperature", "Pressure", "Oxygen", "Water", "Biomass", "Population"];

    /// <summary>Returns the subject of a row, which must not be a header.</summary>
    public static ResearchSubject SubjectAt(HXIndexPath path) => path.section < zones.Length
        ? new Technology((QVFacilityType)(path.section * QVFacility.TypesInZone + path.row))
        : new MiningMethod((QVMineResource)(path.row - 1));

    public override int GetNumberOfSectionsForTableView(TableView tableView) => zones.Length + 1;

    public override int GetNumberOfRowsForTableViewInSection(TableView tableView, int section)
    {
        var subjects = section < zones.Length ? QVFacility.TypesInZone : (int)QVMineResource.Count;
        return subjects + 1; // with the header
    }

    public override TableViewCell GetCellForTableViewAtIndexPath(TableView tableView, HXIndexPath indexPath)
    {
        var cell = base.GetCellForTableViewAtIndexPath(tableView, indexPath);
        // Known subjects are already highlighted, so they don't flash when the player taps them.
        if (indexPath.row > 0 && SubjectAt(indexPath).IsKnown)
            SetTapAction(cell, () => didSelectRowInTableViewAtIndexPath(tableView, indexPath));
        return cell;
    }

    protected override (string Title, string Subtitle, string Icon) HeaderOf(int section) =>
        section < zones.Length ? (zones[section], "", $"Zone_{section}") : ("Mining Resources", "", "Icon_Outpost");

    protected override void Fill(QVBaseTableViewCell cell, HXIndexPath indexPath)
    {
        base.Fill(cell, indexPath);
        var subject = SubjectAt(indexPath);
        ShowAvailability(cell, subject);
        cell.title.Text = subject is Technology ? subject.Name.InCapitals() : subject.Name;
        cell.subtitle.Text = subject.Benefits;
        ShowStatus(cell, subject);
    }

    /// <summary>Highlights known subjects, and dims those that can't be researched yet.</summary>
    static void ShowAvailability(QVBaseTableViewCell cell, ResearchSubject subject)
    {
        if (subject.IsKnown)
            SetColors(cell, background: QVConstants.QVColorBlueGlow, text: Color.Black);
        else
            SetColors(cell, background: Color.Clear, text: QVConstants.QVColorBlueGlow);

        // Thin letters are hard to read on the bright background of known subjects.
        var font = subject.IsKnown ? "Montserrat-Regular" : "Montserrat-Light";
        UIKit.setLabelFont(cell.title, font);
        UIKit.setLabelFont(cell.subtitle, font);

        var isDimmed = !subject.IsKnown && !subject.IsAvailable;
        cell.Node.GetOrAdd<CanvasGroup>().Alpha = isDimmed ? 0.5f : 1;
    }

    static void SetColors(QVBaseTableViewCell cell, Color background, Color text)
    {
        cell.SetBackgroundColor(background);
        cell.Node.Get<Image>()!.Color = Color.Clear; // removes the highlight that the mouse may have left on a reused cell
        cell.title.Color = text;
        cell.subtitle.Color = text;
    }

    /// <summary>
    /// Shows at the right end of the row whether the subject is known or being researched, or else what the research costs.
    /// </summary>
    static void ShowStatus(QVBaseTableViewCell cell, ResearchSubject subject)
    {
        foreach (var name in (string[])[PriceName, DurationName, StatusIconName])
            cell.Node.Find(name)?.DestroyNow();
        cell.title.Node.setWidth(cell.Node.width() - 2 * Margin);
        cell.subtitle.Node.setWidth(cell.Node.width() - 2 * Margin);

        if (subject.IsKnown)
        {
            AddIcon("Icon_Checkmark_On", Color.Black, cell.title);
        }
        else if (subject.IsUnderWay)
        {
            AddIcon("Icon_Science", QVConstants.QVColorBlueGlow, cell.title);
        }
        else if (subject.IsAvailable)
        {
            AddFigure(PriceName, QVConstants.QVFormatCurrency(subject.Price), cell.title);
            if (subject.Duration != "")
                AddFigure(DurationName, subject.Duration, cell.subtitle);
        }
    }

    /// <summary>Adds an icon at the right end of a line of text, and shortens the line to make room.</summary>
    static void AddIcon(string sprite, Color color, Label line)
    {
        const float Size = 16, Top = 6;
        var icon = UIKit.addImage(line.Node.right() - Size, Top, Size, Size, line.Node.Parent!);
        icon.Node.Name = StatusIconName;
        icon.Sprite = Assets.Get<Sprite>(sprite);
        icon.Color = color;
        icon.IsHitTestVisible = false;
        ShortenLine(line.Node, icon.Node);
    }

    /// <summary>Adds a number at the right end of a line of text, and shortens the line to make room.</summary>
    static void AddFigure(string name, string text, Label line)
    {
        var row = line.Node.Parent!;
        var label = UIKit.AddText(row, new(0, line.Node.top(), 0, line.Node.height()), text, 12, letterSpacing: 0.5f);
        label.Node.Name = name;
        label.Alignment = Alignment.MiddleRight;
        label.IsHitTestVisible = false;
        label.Wraps = false;

        var maxWidth = 0.35f * row.width();
        label.Node.setWidth(MathF.Min(MathF.Ceiling(label.PreferredWidth), maxWidth));
        label.Node.setRight(line.Node.right());
        ShortenLine(line.Node, label.Node);
    }

    /// <summary>Makes a line of text end before the view at its right end.</summary>
    static void ShortenLine(Node line, Node endView) => line.setWidth(endView.left() - Margin - line.left());
}
