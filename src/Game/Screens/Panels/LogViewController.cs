namespace Verdanova.Game;

/// <summary>
/// The base of the log screens. The player chooses a list with the buttons at the top. The list appears on the left, with the
/// newest entry first, and the full text of the selected entry on the right.
/// </summary>
public abstract class LogViewController : Component, IBackNavigation, QVTableViewDelegate, QVSegmentedControlDelegate
{
    /// <summary>One of the lists. The title, and the text that is shown if the list is empty, are translation keys.</summary>
    protected sealed record Chapter(string Title, string EmptyText, Func<QVGame, List<QVDictionary>> Entries);

    const string EntryPanel = "2552";
    const float Margin = 10, SwitchTop = 50, SwitchHeight = 30, ListTop = SwitchTop + SwitchHeight + Margin;

    public Canvas? screenCanvas, mainCanvas;
    static QVGame QVCurrentGame => QVGame.Current;
    public int selectedIndex;
    public QVSegmentedControl segmentedControl = null!;

    /// <summary>The entries of the chosen list, from newest to oldest. Null if there are none.</summary>
    public List<QVDictionary>? history;

    public Label? noneLabel;
    public Label headerLabel = null!;
    public HistoryTableViewController historyTable = null!;

    protected abstract string Header { get; }
    protected abstract Chapter[] Chapters { get; }

    float Width => mainCanvas!.Node.width();
    float Height => mainCanvas!.Node.height();

    protected override void OnStart()
    {
        (screenCanvas, mainCanvas) = (UIKit.GetCanvas(), UIKit.GetCanvas("SafeArea"));
        var view = mainCanvas!.Node;
        headerLabel = UIKit.addLabel(0, Margin, Width, 30, view);
        (headerLabel.Text, headerLabel.LetterSpacing) = (Header, 5);
        UIKit.AddCloseButton(view, goBack);

        segmentedControl = UIKit.addSegmentControl(Width / 6, SwitchTop, Width * 2 / 3, SwitchHeight, view);
        segmentedControl.controlDelegate = this;
        foreach (var chapter in Chapters) segmentedControl.AddButton(chapter.Title);
        segmentedControl.SetIndex(0);

        historyTable = new Node("historyTable").Add<HistoryTableViewController>();
        (historyTable.controller, historyTable.tableViewDelegate) = (this, this);
        historyTable.SetupTableView(Margin, ListTop, Width / 2 - Margin, Height - ListTop);
        SegmentedControlIndexChanged(segmentedControl, 0);
    }

    public void goBack() => Scenes.Load(nameof(GameViewController));

    public void SegmentedControlIndexChanged(QVSegmentedControl segmentedControl, int index)
    {
        selectedIndex = index;
        noneLabel?.Node.Destroy();
        noneLabel = null;
        hideInfoPanel();
        history = ContentArrayForIndex(index);
        historyTable.tableView.Node.Active = history != null;
        historyTable.tableView.ReloadData();
    }

    public void didSelectRowInTableViewAtIndexPath(TableView tableView, HXIndexPath indexPath) => addInfoPanelForEntry(history![indexPath.row]);

    public List<QVDictionary>? ContentArrayForIndex(int index)
    {
        var entries = Chapters[index].Entries(QVCurrentGame);
        if (entries.Count > 0) return [.. entries.AsEnumerable().Reverse()];
        SetupNoContent(index);
        return null;
    }

    public void SetupNoContent(int index)
    {
        var top = SwitchTop + SwitchHeight;
        noneLabel = UIKit.AddText(mainCanvas!.Node, new(0, top, Width, Height - top),
            QVLocalization.stringForKey(Chapters[index].EmptyText), 14, letterSpacing: 10);
    }

    public void addInfoPanelForEntry(QVDictionary entry)
    {
        var panel = SidePanel.Open(EntryPanel, ListTop);
        SidePanel.AddTitle(panel, Margin, entry.ValueForKey("title") ?? "");
        UIKit.AddScrollingText(panel, new(Margin, 50, panel.width() - 2 * Margin, panel.height() - 50), entry.ValueForKey("message") ?? "", 14);
    }

    public void hideInfoPanel()
    {
        historyTable.Select(null);
        SidePanel.Close(EntryPanel);
    }
}

/// <summary>Shows the events that have happened on the world, and the notifications that the player has received.</summary>
public sealed class HistoryViewController : LogViewController
{
    protected override string Header => QVLocalization.stringForKey("Event Log").InCapitals();

    protected override Chapter[] Chapters { get; } =
    [
        new("Events", "Nothing out of the ordinary has happened yet.", static world => world.history),
        new("Notifications", "There have been no notifications yet.", static world => world.notificationHistory),
    ];
}

/// <summary>Shows the transmissions that have arrived from ships and neighboring worlds.</summary>
public sealed class EventViewController : LogViewController
{
    protected override string Header => QVLocalization.stringForKey("Transfer log");

    protected override Chapter[] Chapters { get; } =
    [
        new("Transmission events", "No random events", static world => world.transmissionEvents),
        // The player can't choose this list, because the title "content" disables its button.
        new("content", "There have been no notifications yet.", static world => world.notificationHistory),
    ];
}
