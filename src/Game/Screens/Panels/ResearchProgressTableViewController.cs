namespace Verdanova.Game;

/// <summary>Lists the labs: those that are in use, those that are idle, and one that the player can hire.</summary>
public sealed class ResearchProgressTableViewController : QVBaseTableViewController
{
    const int Projects = 0, IdleLabs = 1, LabForHire = 2;
    const string Contents = "Contents";
    const float Margin = 10;

    static readonly Color glass = Color.Black.WithAlpha(0.67f);

    internal ResearchPanel panel = null!;

    static QVResearch Research => AppDelegate.currentGame.research;

    public float TotalHeight()
    {
        var height = 0f;
        for (var row = GetNumberOfRowsForTableView(tableView) - 1; row >= 0; row--) height += GetHeightForRowInTableView(tableView, row);
        return height;
    }

    public override int GetNumberOfSectionsForTableView(TableView tableView) => 3;

    public override int GetNumberOfRowsForTableViewInSection(TableView tableView, int section) => section switch
    {
        Projects => Research.projects.Count,
        IdleLabs => Research.AvailableLabs(),
        _ => Math.Min(1, Research.UnpurchasedLabs()),
    };

    public override float GetHeightForIndexPathInTableView(TableView tableView, HXIndexPath indexPath) =>
        indexPath.section == Projects ? 60 : 44;

    public override TableViewCell GetCellForTableViewAtIndexPath(TableView tableView, HXIndexPath indexPath)
    {
        var cell = StandardCell(tableView, indexPath);
        cell.Node.Find(Contents)?.DestroyNow();
        cell.Node.Get<Button>()!.RemoveListeners();
        addOutline(cell, indexPath, 1);
        cell.SetBackgroundColor(glass);
        cell.title.Text = cell.subtitle.Text = "";
        var view = Node.View(Contents, cell.Node);
        UIKit.setToRect(new(0, 0, cell.Node.width(), cell.Node.height()), view);
        switch (indexPath.section)
        {
            case Projects:
                ShowProject(view, Research.projects[indexPath.row]);
                break;
            case IdleLabs:
                cell.title.Text = QVLocalization.stringForKey("(Empty)");
                // The player's own lab always gets the first project. While there is none, it is the first of the idle labs.
                var own = Research.projects.Count == 0 ? 1 : 0;
                if (indexPath.row < own) cell.subtitle.Text = QVLocalization.stringForKey("Your own lab");
                else ShowHire(view, Research.purchasedSlotThresholds[indexPath.row - own], cell.subtitle);
                break;
            default:
                ShowOffer(view);
                MakeSelectable(cell, indexPath);
                break;
        }
        return cell;
    }

    public override void didSelectRowInTableViewAtIndexPath(TableView tableView, HXIndexPath indexPath)
    {
        if (indexPath.section != LabForHire) return;
        AppDelegate.audioBlip(true);
        panel.OfferLab();
    }

    void ShowProject(Node view, ResearchProject project)
    {
        var width = view.width() - 2 * Margin;
        UIKit.AddText(view, new(Margin, 5, width - 75, 20), QVFacility.LocalizedName(project.type).InCapitals(), 15)
            .Alignment = Alignment.MiddleLeft;
        var countdown = AddCountdown(view, new(Margin, 25, width, 20), "@time", project.EndDate(), 17);
        UIKit.setLabelFont(countdown, "Montserrat-Thin");
        var bar = UIKit.addCountdownProgressBar(Margin, 48, width, 3, view);
        bar.setTrackColor(QVConstants.QVColorBlueGlow.WithAlpha(0.2f));
        bar.setStartDateAndTargetDate(project.StartDate(), project.EndDate());

        AddButton("advertisementUI", 85, () => panel.OfferVideo(project, countdown, bar));
        AddButton("Icon_Hurry", 57, () => panel.Hurry(project));
        AddButton("X", 29, () => panel.Cancel(project));

        void AddButton(string sign, float fromRight, Action tapped)
        {
            var frame = new Rect(view.width() - fromRight, 5, 20, 20);
            var button = sign == "X"
                ? UIKit.addButton(frame.X, frame.Y, frame.Width, frame.Height, view)
                : UIKit.addIconButton(frame.X, frame.Y, frame.Width, frame.Height, view);
            button.Name = sign;
            if (button.Get<Image>() is { } image) (image.Sprite, image.Color) = (Assets.Get<Sprite>(sign), QVConstants.QVColorBlueGlow);
            else button.Get<Label>()!.Text = sign;
            button.Get<RKButton>()!.Tapped += tapped;
        }
    }

    /// <param name="place">The label whose place the countdown takes.</param>
    static void ShowHire(Node view, long end, Label place)
    {
        var left = Epoch.SecondsElapsed(end, validated: true);
        AddCountdown(view, place.Node.frame(), QVLocalization.stringForKey("Lab available for @time"), Time.Now.AddSeconds(left), 12)
            .shouldWorkWhenPaused = true; // labs are hired for real time, which doesn't stop
    }

    static void ShowOffer(Node view) => UIKit.AddText(view, new(Margin, Margin, view.width() - 2 * Margin, view.height() - 2 * Margin),
        QVLocalization.stringForKey("+ HIRE EXTRA LAB (%@)",
            QVResearch.FormatLabTime + QVLocalization.ListSeparator + QVConstants.QVFormatOrvexPoints(QVResearch.LabPrice)), 14, letterSpacing: 10);

    static RKCountdownLabel AddCountdown(Node view, Rect frame, string text, DateTime end, float size)
    {
        var label = UIKit.AddCountdown(view, frame, text, end, size);
        (label.LetterSpacing, label.Alignment, label.IsHitTestVisible) = (6, Alignment.MiddleLeft, false);
        return label;
    }
}
