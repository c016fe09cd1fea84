namespace Verdanova.Game;

/// <summary>The panel with the list of missions. At first, the details of the newest mission are open.</summary>
sealed class MissionsPanel : HubPanel
{
    MissionsTableViewController list = null!;

    protected override float Delay => 1;

    protected override Node Make()
    {
        Darken();
        list = AddList<MissionsTableViewController>("MissionsTableGO", "MissionTable");
        list.height = Top;
        return list.tableView.Node;
    }

    protected override void OnOpen()
    {
        if (list.mission == null && list.currentMissions.Count > 0) list.didSelectRowInTableViewAtIndexPath(list.tableView, new(0, 1));
    }

    protected override void OnClose() => list.hideInfoPanel();
}
