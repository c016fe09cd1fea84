namespace Verdanova.Game;

/// <summary>The panel with the list of missions. At first, the details of the newest mission are open.</summary>
sealed class MissionsPanel : HubPanel
{
    MissionsTableViewController list = null!;

    protected override float RelativeDelay => 1;

    protected override Node CreateView()
    {
        Darken();
        list = AddList<MissionsTableViewController>("MissionsTableGO", "MissionTable");
        list.detailsTop = Top;
        return list.tableView.Node;
    }

    protected override void OnOpen()
    {
        var hasOpenDetails = list.mission != null; // restored after the hub has reloaded
        if (!hasOpenDetails && list.currentMissions.Count > 0)
            list.SelectNewestMission();
    }

    protected override void OnClose() => list.CloseDetails();
}
