namespace Verdanova.Game;

/// <summary>Lists the labs: those that are in use, those that are idle, and one that the player can hire.</summary>
public sealed class ResearchProgressTableViewController : QVBaseTableViewController
{
    const int Projects = 0, IdleLabs = 1, LabForHire = 2;

    const string ContentName = "Contents";
    const float ProjectHeight = 60, LabHeight = 44, Margin = 10;

    static readonly Color glass = Color.Black.WithAlpha(0.67f);

    internal ResearchPanel panel = null!;

    static QVResearch Research => AppDelegate.currentGame.research;

    /// <summary>Returns the height that shows all rows without scrolling.</summary>
    public float TotalHeight()
    {
        var rows = GetNumberOfRowsForTableView(tableView);
        var height = 0f;
        for (var row = 0; row < rows; row++)
            height += GetHeightForRowInTableView(tableView, row);
        return height;
    }

    public override int GetNumberOfSectionsForTableView(TableView tableView) => 3;

    public override int GetNumberOfRowsForTableViewInSection(TableView tableView, int section) => section switch
    {
        Projects => Research.projects.Count,
        IdleLabs => Research.AvailableLabs(),
        _ => ResearchPanel.CanHireLab ? 1 : 0,
    };

    public override float GetHeightForIndexPathInTableView(TableView tableView, HXIndexPath indexPath) =>
        indexPath.section == Projects ? ProjectHeight : LabHeight;

    public override TableViewCell GetCellForTableViewAtIndexPath(TableView tableView, HXIndexPath indexPath)
    {
        var cell = GetStandardCell(tableView, indexPath);
        cell.Node.Find(ContentName)?.DestroyNow();
        cell.Node.Get<Button>()!.RemoveListeners();
        addOutline(cell, indexPath, 1);
        cell.SetBackgroundColor(glass);
        cell.title.Text = "";
        cell.subtitle.Text = "";

        var content = Node.View(ContentName, cell.Node);
        UIKit.setToRect(new(0, 0, cell.Node.width(), cell.Node.height()), content);

        switch (indexPath.section)
        {
            case Projects:
                ShowProject(Research.projects[indexPath.row], content);
                break;
            case IdleLabs:
                ShowIdleLab(indexPath.row, cell, content);
                break;
            default:
                ShowLabForHire(content);
                MakeSelectable(cell, indexPath);
                break;
        }
        return cell;
    }

    public override void didSelectRowInTableViewAtIndexPath(TableView tableView, HXIndexPath indexPath)
    {
        if (indexPath.section != LabForHire) return;

        UIKit.PlayTapSound(endsLesson: true);
        panel.OfferLab();
    }

    /// <summary>Shows a project with a countdown, a progress bar, and buttons to hurry or cancel the research.</summary>
    void ShowProject(ResearchProject project, Node content)
    {
        const float ButtonRoom = 75;
        var lines = new LineStack(Margin, top: 5, content.width() - 2 * Margin);
        var nameLine = lines.AddLine(height: 20);
        var name = QVFacility.LocalizedName(project.type).InCapitals();
        var nameLabel = UIKit.AddText(content, nameLine with { Width = nameLine.Width - ButtonRoom }, name, 15);
        nameLabel.Alignment = Alignment.MiddleLeft;

        var countdown = AddCountdown(content, lines.AddLine(height: 20), "@time", project.EndDate(), 17);
        UIKit.setLabelFont(countdown, "Montserrat-Thin");
        var barFrame = lines.AddLine(height: 3, gap: 3);
        var bar = UIKit.addCountdownProgressBar(barFrame.X, barFrame.Y, barFrame.Width, barFrame.Height, content);
        bar.setTrackColor(QVConstants.QVColorBlueGlow.WithAlpha(0.2f));
        bar.setStartDateAndTargetDate(project.StartDate(), project.EndDate());

        AddIconButton("advertisementUI", fromRight: 85, content, () => panel.OfferVideo(project, countdown, bar));
        AddIconButton("Icon_Hurry", fromRight: 57, content, () => panel.Hurry(project));
        AddCancelButton(fromRight: 29, content, () => panel.Cancel(project));
    }

    /// <param name="fromRight">The distance from the left edge of the button to the right edge of the row.</param>
    static void AddIconButton(string icon, float fromRight, Node content, Action tapped)
    {
        var button = UIKit.addIconButton(content.width() - fromRight, 5, 20, 20, content);
        button.Name = icon;
        var image = button.Get<Image>()!;
        image.Sprite = Assets.Get<Sprite>(icon);
        image.Color = QVConstants.QVColorBlueGlow;
        button.Get<RKButton>()!.Tapped += tapped;
    }

    /// <inheritdoc cref="AddIconButton"/>
    static void AddCancelButton(float fromRight, Node content, Action tapped)
    {
        var button = UIKit.addButton(content.width() - fromRight, 5, 20, 20, content);
        button.Name = "X";
        button.Get<Label>()!.Text = "X";
        button.Get<RKButton>()!.Tapped += tapped;
    }

    /// <summary>Shows the player's own lab, or a hired lab with the time for which it is still available.</summary>
    static void ShowIdleLab(int row, QVBaseTableViewCell cell, Node content)
    {
        cell.title.Text = QVLocalization.stringForKey("(Empty)");

        // The player's own lab always gets the first project. While there is none, it is the first of the idle labs.
        var ownLabs = Research.projects.Count == 0 ? 1 : 0;
        if (row < ownLabs)
        {
            cell.subtitle.Text = QVLocalization.stringForKey("Your own lab");
            return;
        }

        var secondsLeft = Epoch.SecondsElapsed(Research.purchasedSlotThresholds[row - ownLabs], validated: true);
        var end = Time.Now.AddSeconds(secondsLeft);
        var text = QVLocalization.stringForKey("Lab available for @time");
        var countdown = AddCountdown(content, cell.subtitle.Node.frame(), text, end, 12);
        countdown.shouldWorkWhenPaused = true; // labs are hired for real time, which doesn't stop
    }

    static void ShowLabForHire(Node content)
    {
        var frame = new Rect(Margin, Margin, content.width() - 2 * Margin, content.height() - 2 * Margin);
        var price = QVConstants.QVFormatOrvexPoints(QVResearch.LabPrice);
        var terms = QVResearch.FormatLabTime + QVLocalization.ListSeparator + price;
        UIKit.AddText(content, frame, QVLocalization.stringForKey("+ HIRE EXTRA LAB (%@)", terms), 14, letterSpacing: 10);
    }

    static RKCountdownLabel AddCountdown(Node content, Rect frame, string text, DateTime end, float size)
    {
        var label = UIKit.AddCountdown(content, frame, text, end, size);
        label.LetterSpacing = 6;
        label.Alignment = Alignment.MiddleLeft;
        label.IsHitTestVisible = false;
        return label;
    }
}
