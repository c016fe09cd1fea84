namespace Verdanova.Game;

/// <summary>
/// The list of missions in a village. The first row shows the mission that is under way, or lets the player begin one. Past
/// missions follow, newest first.
/// </summary>
public sealed class VillageMissionsTableViewController : QVBaseTableViewController
{
    public QVVillage village = null!;

    protected override bool HasHeaders => false;

    /// <summary>Returns the mission in a row, or null for the first row if no mission is under way.</summary>
    public QVNativeMission? MissionAt(int row) => row == 0 ? village.RunningMission : village.missions.ElementAtOrDefault(village.missions.Count - row);

    public override int GetNumberOfRowsForTableViewInSection(TableView tableView, int section) => village.missions.Count + 1;

    public override float GetHeightForIndexPathInTableView(TableView tableView, HXIndexPath indexPath) =>
        HeightFor(MissionAt(indexPath.row)?.FinalResult() ?? "", hasIcon: true);

    protected override void OnStart() => AddPane();

    protected override object? DetailsAt(HXIndexPath path) => MissionAt(path.row);

    protected override void Fill(QVBaseTableViewCell cell, HXIndexPath indexPath)
    {
        UpdateSelectionColor(cell, indexPath);
        var mission = MissionAt(indexPath.row);
        if (mission == null) cell.Node.removeOutline();
        else addOutline(cell, indexPath, 1);
        cell.SetIcon(mission == null ? null : Assets.Get<Sprite>(mission.missionIcon()));
        if (cell.icon != null) cell.icon.Color = QVConstants.QVColorBlueGlow;
        cell.title.Color = mission == null ? QVConstants.QVColorBlueGlow : Color.White;
        cell.title.Wraps = cell.subtitle.Wraps = false;
        (cell.title.Text, cell.subtitle.Text) = mission == null
            ? (QVLocalization.stringForKey(village.hasBeenContacted ? "+ Begin New Mission" : "+ Make First Contact"), "")
            : (Label.Escape(mission.title), indexPath.row == 0 ? QVLocalization.stringForKey("(Mission Underway)") : mission.FinalResult());
        cell.PlaceTexts();
    }
}
