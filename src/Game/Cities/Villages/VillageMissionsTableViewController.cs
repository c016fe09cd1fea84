namespace Verdanova.Game;

/// <summary>
/// The list of missions in a village. The first row shows the mission that is under way, or lets the player begin one. Past
/// missions follow, newest first.
/// </summary>
public sealed class VillageMissionsTableViewController : QVBaseTableViewController
{
    /// <summary>The row of the mission that is under way or, if there is none, of the invitation to begin one.</summary>
    const int CurrentRow = 0;

    public QVVillage village = null!;

    protected override bool HasHeaders => false;

    /// <summary>Returns the mission in a row, or null for the first row if no mission is under way.</summary>
    public QVNativeMission? MissionAt(int row)
    {
        if (row == CurrentRow) return village.RunningMission;
        return village.missions.ElementAtOrDefault(village.missions.Count - row); // newest first
    }

    public override int GetNumberOfRowsForTableViewInSection(TableView tableView, int section) => village.missions.Count + 1;

    public override float GetHeightForIndexPathInTableView(TableView tableView, HXIndexPath indexPath) =>
        GetHeightForSubtitle(MissionAt(indexPath.row)?.FinalResult() ?? "", hasIcon: true);

    protected override void OnStart() => AddBackground();

    protected override object? GetDetails(HXIndexPath path) => MissionAt(path.row);

    protected override void Fill(QVBaseTableViewCell cell, HXIndexPath indexPath)
    {
        UpdateSelectionColor(cell, indexPath);
        if (MissionAt(indexPath.row) is { } mission)
        {
            addOutline(cell, indexPath, borderWidth: 1);
            FillWithMission(cell, mission, isUnderWay: indexPath.row == CurrentRow);
        }
        else
        {
            cell.Node.removeOutline();
            FillWithInvitation(cell);
        }

        cell.title.Wraps = false;
        cell.subtitle.Wraps = false;
        cell.ArrangeTexts();
    }

    static void FillWithMission(QVBaseTableViewCell cell, QVNativeMission mission, bool isUnderWay)
    {
        cell.SetIcon(Assets.Get<Sprite>(mission.missionIcon()));
        cell.icon!.Color = QVConstants.QVColorBlueGlow;
        cell.title.Color = Color.White;
        cell.title.Text = Label.Escape(mission.title);
        cell.subtitle.Text = isUnderWay ? QVLocalization.stringForKey("(Mission Underway)") : mission.FinalResult();
    }

    /// <summary>Fills the first row while no mission is under way. A tap on it begins one.</summary>
    void FillWithInvitation(QVBaseTableViewCell cell)
    {
        cell.SetIcon(null);
        cell.title.Color = QVConstants.QVColorBlueGlow;
        cell.title.Text = QVLocalization.stringForKey(village.hasBeenContacted ? "+ Begin New Mission" : "+ Make First Contact");
        cell.subtitle.Text = "";
    }
}
