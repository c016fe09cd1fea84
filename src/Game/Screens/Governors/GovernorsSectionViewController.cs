namespace Verdanova.Game;

/// <summary>Determines which governors are listed first. In the hub, those who can be upgraded come before them.</summary>
public enum GovernorsSortStyle { Index, Unlocked, Level, Assigned, Count }

/// <summary>
/// Shows all governors as cards. In the hub, buttons above the cards sort and upgrade the governors, and activate their powers.
/// </summary>
public sealed partial class GovernorsSectionViewController : Component
{
    const float Gap = 8, Margin = 10, RefreshTime = 1;

    public GovernorsSortStyle sortStyle = GovernorsSortStyle.Unlocked;

    /// <summary>All governors, in the order of their cards.</summary>
    public List<QVGovernor> governors = [];

    /// <summary>
    /// Called when the player taps a card. If this is null, a tap shows the governor's details, and there are buttons above the
    /// cards. Has to be set before the component starts.
    /// </summary>
    public Action<QVGovernor>? Chosen { get; set; }

    readonly List<GovernorCard> cards = [];
    ScrollView scroll = null!;

    static QVGovernorRoster Roster => QVArchiver.LoadAll().governorRoster;

    protected override void OnStart()
    {
        ChooseSortStyle();
        AddCards();
        Refresh();
        GovernorChangeListener.Add(Node, Refresh);
        Repeat(RefreshPowers, RefreshTime, RefreshTime);

        if (Chosen == null && Roster.CanBuyFreePack())
            ShowTutorial();
    }

    void ChooseSortStyle()
    {
        if (Chosen != null)
            sortStyle = GovernorsSortStyle.Level; // locked governors can't be assigned, so they come last
        else if (QVArchiver.Load(QVConstants.QVGovernorsSortStyle) is { Length: > 0 } style)
            sortStyle = (GovernorsSortStyle)style.intValue();
    }

    /// <summary>Adds an empty card for each governor. <see cref="Refresh"/> fills the cards.</summary>
    void AddCards()
    {
        var grid = AddGrid();
        Roster.Repopulate();
        var choose = Chosen ?? (static governor => governor.ShowDetailPopup());
        foreach (var _ in Roster.roster)
            cards.Add(GovernorCard.Add(grid, choose));
    }

    /// <summary>Adds the scrolling grid for the cards, below the buttons if there are any.</summary>
    Node AddGrid()
    {
        var top = Chosen == null ? HeaderHeight : 0;
        var view = Node.View("GridTable", Node);
        UIKit.setToRect(new(Margin, top, Node.width() - 2 * Margin, Node.height() - top), view);
        scroll = ScrollView.AddTo(view, Axis.Vertical);

        var grid = Node.View("Grid", scroll.Content).Add<GridLayout>();
        grid.CellSize = new(GovernorCard.Width, GovernorCard.Height);
        grid.Spacing = new(Gap);
        grid.Padding = new(Left: 0, Right: 0, Top: 0, Bottom: Gap);
        grid.Alignment = Alignment.UpperCenter;
        return grid.Node;
    }

    void RefreshPowers()
    {
        foreach (var card in cards)
            card.Refresh();
    }

    /// <summary>Sorts and updates the cards. The scroll position stays the same.</summary>
    void Refresh()
    {
        governors = Sort(Roster.roster);
        for (var i = 0; i < cards.Count; i++)
            cards[i].Show(governors[i]);
        if (Chosen == null)
            ShowHeader();
    }

    public void ToggleSort()
    {
        sortStyle = (GovernorsSortStyle)(((int)sortStyle + 1) % (int)GovernorsSortStyle.Count);
        QVArchiver.Save((int)sortStyle, QVConstants.QVGovernorsSortStyle);
        Refresh();
        scroll.NormalizedPosition = new(0, 1);
    }

    List<QVGovernor> Sort(IEnumerable<QVGovernor> roster)
    {
        var isInHub = Chosen == null;
        return
        [
            .. roster.OrderByDescending(governor => isInHub && governor.CanBeUpgraded())
                .ThenByDescending(GetSortValue)
                .ThenBy(governor => governor.tier)
                .ThenBy(governor => governor.type),
        ];
    }

    int GetSortValue(QVGovernor governor) => sortStyle switch
    {
        GovernorsSortStyle.Unlocked => governor.HasBeenUnlocked() ? 1 : 0,
        GovernorsSortStyle.Level => governor.level,
        GovernorsSortStyle.Assigned => governor.HasBeenAssigned() ? 1 : 0,
        _ => 0,
    };
}
