namespace Verdanova.Game;

/// <summary>Lists the current and the completed missions. Tapping a mission shows its details.</summary>
public sealed partial class MissionsTableViewController : PanelTableViewController
{
    const int Current = 0;
    const float RefreshTime = 0.5f;

    static QVGame QVCurrentGame => QVGame.Current;

    /// <summary>
    /// The missions as they were when the list opened, from newest to oldest. They aren't updated, so that no row moves while the
    /// player is about to tap it.
    /// </summary>
    public readonly List<QVMission> currentMissions, completedMissions;

    /// <summary>The distance from the top of the screen to the details.</summary>
    public float height;

    public MissionsTableViewController()
    {
        currentMissions = [.. QVCurrentGame.currentMissions.AsEnumerable().Reverse()];
        completedMissions = [.. QVCurrentGame.completedMissions.AsEnumerable().Reverse()];
    }

    public override int GetNumberOfSectionsForTableView(TableView tableView) => completedMissions.Count == 0 ? 1 : 2;

    public override int GetNumberOfRowsForTableViewInSection(TableView tableView, int section) => MissionsIn(section).Count + 1;

    public override void didSelectRowInTableViewAtIndexPath(TableView tableView, HXIndexPath indexPath)
    {
        base.didSelectRowInTableViewAtIndexPath(tableView, indexPath);
        if (MissionAt(indexPath) is { } chosen) ShowDetails(chosen, isOpen: indexPath.section == Current);
    }

    protected override (string Title, string Subtitle, string Icon) HeaderOf(int section) => section == Current
        ? ("Current Missions", "Available priorities and objectives", "Icon_Checkmark_Off")
        : ("Completed Missions", "Previously completed objectives", "Icon_Checkmark_On");

    protected override object? DetailsAt(HXIndexPath path) => MissionAt(path);

    protected override void OnStart() => Repeat(RefreshProgress, RefreshTime, RefreshTime);

    void RefreshProgress()
    {
        Refresh();
        if (mission != null && progressBar.Exists()) ShowProgress();
    }

    protected override void Fill(QVBaseTableViewCell cell, HXIndexPath indexPath)
    {
        base.Fill(cell, indexPath);
        var shown = MissionAt(indexPath)!;
        cell.SetIcon(Assets.Get<Sprite>(shown.MissionIcon()));
        cell.icon!.Color = QVConstants.QVColorBlueGlow;
        cell.title.Text = QVLocalization.stringForKey(shown.title);
        cell.subtitle.Text = indexPath.section == Current
            ? QVLocalization.stringForKey("%@%% Complete", Numbers.Format(shown.PercentComplete() * 100))
            : shown.completionDate;
    }

    List<QVMission> MissionsIn(int section) => section == Current ? currentMissions : completedMissions;

    QVMission? MissionAt(HXIndexPath path) => MissionsIn(path.section).ElementAtOrDefault(path.row - 1);
}
