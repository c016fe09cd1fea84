namespace Verdanova.Game;

/// <summary>
/// The base of the log screens. The player chooses a list with the buttons at the top. The list appears on the left, with the
/// newest entry first, and the full text of the selected entry on the right.
/// </summary>
public abstract partial class LogViewController : Component, IBackNavigation, QVTableViewDelegate, QVSegmentedControlDelegate
{
    /// <summary>One of the lists. The title, and the text that is shown if the list is empty, are translation keys.</summary>
    protected sealed record LogList(string Title, string EmptyText, Func<QVGame, List<QVDictionary>> GetEntries);

    const string EntryPanelName = "2552";

    const float Margin = 10, ControlTop = 50, ControlHeight = 30;
    const float ControlBottom = ControlTop + ControlHeight, ListTop = ControlBottom + Margin;

    public Canvas? screenCanvas, mainCanvas;

    /// <summary>The index of the chosen list.</summary>
    public int selectedIndex;
    public QVSegmentedControl segmentedControl = null!;

    /// <summary>The entries of the chosen list, from newest to oldest. Null if there are none.</summary>
    public List<QVDictionary>? history;

    /// <summary>The text that says that the chosen list is empty, or null if it has entries.</summary>
    public Label? noneLabel;
    public Label headerLabel = null!;
    public HistoryTableViewController historyTable = null!;

    protected abstract string Header { get; }
    protected abstract LogList[] Lists { get; }

    static QVGame QVCurrentGame => QVGame.Current;

    float Width => mainCanvas!.Node.width();
    float Height => mainCanvas!.Node.height();

    public void goBack() => Scenes.Load(nameof(GameViewController));

    /// <summary>Shows the list that the player has chosen.</summary>
    public void SegmentedControlIndexChanged(QVSegmentedControl segmentedControl, int index)
    {
        selectedIndex = index;
        noneLabel?.Node.Destroy();
        noneLabel = null;
        CloseEntry();
        history = GetEntries(index);
        if (history == null)
            ShowEmptyText(index);
        historyTable.tableView.Node.Active = history != null;
        historyTable.tableView.ReloadData();
    }

    public void didSelectRowInTableViewAtIndexPath(TableView tableView, HXIndexPath indexPath) =>
        ShowEntry(history![indexPath.row]);

    protected override void OnStart()
    {
        screenCanvas = UIKit.GetCanvas();
        mainCanvas = UIKit.GetCanvas("SafeArea");
        var view = mainCanvas!.Node;
        headerLabel = UIKit.addLabel(0, Margin, Width, 30, view);
        headerLabel.Text = Header;
        headerLabel.LetterSpacing = 5;
        UIKit.AddCloseButton(view, goBack);

        segmentedControl = UIKit.addSegmentControl(Width / 6, ControlTop, Width * 2 / 3, ControlHeight, view);
        segmentedControl.controlDelegate = this;
        foreach (var list in Lists)
            segmentedControl.AddButton(list.Title);
        segmentedControl.SetIndex(0);

        historyTable = new Node("historyTable").Add<HistoryTableViewController>();
        historyTable.controller = this;
        historyTable.tableViewDelegate = this;
        historyTable.SetupTableView(Margin, ListTop, Width / 2 - Margin, Height - ListTop);
        SegmentedControlIndexChanged(segmentedControl, 0);
    }

    /// <summary>Returns the entries of a list, from newest to oldest, or null if there are none.</summary>
    List<QVDictionary>? GetEntries(int index)
    {
        var entries = Lists[index].GetEntries(QVCurrentGame);
        return entries.Count > 0 ? [.. entries.AsEnumerable().Reverse()] : null;
    }

    void ShowEmptyText(int index)
    {
        var frame = new Rect(0, ControlBottom, Width, Height - ControlBottom);
        var text = QVLocalization.stringForKey(Lists[index].EmptyText);
        noneLabel = UIKit.AddText(mainCanvas!.Node, frame, text, 14, letterSpacing: 10);
    }

    /// <summary>Shows the full text of an entry in a panel on the right.</summary>
    void ShowEntry(QVDictionary entry)
    {
        const float TextTop = 50;
        var panel = SidePanel.Open(EntryPanelName, ListTop);
        SidePanel.AddTitle(panel, Margin, entry.ValueForKey("title") ?? "");
        var frame = new Rect(Margin, TextTop, panel.width() - 2 * Margin, panel.height() - TextTop);
        UIKit.AddScrollingText(panel, frame, entry.ValueForKey("message") ?? "", 14);
    }

    void CloseEntry()
    {
        historyTable.Select(null);
        SidePanel.Close(EntryPanelName);
    }
}

/// <summary>Shows the events that have happened on the world, and the notifications that the player has received.</summary>
public sealed class HistoryViewController : LogViewController
{
    protected override string Header => QVLocalization.stringForKey("Event Log").InCapitals();

    protected override LogList[] Lists { get; } =
    [
        new("Events", "Nothing out of the ordinary has happened yet.", static world => world.history),
        new("Notifications", "There have been no notifications yet.", static world => world.notificationHistory),
    ];
}

/// <summary>Shows the transmissions that have arrived from ships and neighboring worlds.</summary>
public sealed class EventViewController : LogViewController
{
    protected override string Header => QVLocalization.stringForKey("Transfer log");

    protected override LogList[] Lists { get; } =
    [
        new("Transmission events", "No random events", static world => world.transmissionEvents),
        // The player can't choose this list, because the title "content" disables its button.
        new("content", "There have been no notifications yet.", static world => world.notificationHistory),
    ];
}
