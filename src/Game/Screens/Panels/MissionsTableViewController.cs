namespace Verdanova.Game;

/// <summary>Lists the current and the completed missions. Tapping a mission shows its details.</summary>
public sealed partial class MissionsTableViewController : PanelTableViewController
{
    /// <summary>The section with the current missions. The completed missions follow in another one.</summary>
    const int CurrentSection = 0;

    /// <summary>The time between two updates of the missions' progress, in seconds.</summary>
    const float RefreshInterval = 0.5f;

    /// <summary>
    /// The missions as they were when the list opened, from newest to oldest. They aren't updated, so that no row moves while the
    /// player is about to tap it.
    /// </summary>
    public readonly List<QVMission> currentMissions, completedMissions;

    public MissionsTableViewController()
    {
        currentMissions = [.. QVCurrentGame.currentMissions.AsEnumerable().Reverse()];
        completedMissions = [.. QVCurrentGame.completedMissions.AsEnumerable().Reverse()];
    }

    static QVGame QVCurrentGame => QVGame.Current;

    public override int GetNumberOfSectionsForTableView(TableView tableView) => completedMissions.Count == 0 ? 1 : 2;

    public override int GetNumberOfRowsForTableViewInSection(TableView tableView, int section) => MissionsIn(section).Count + 1;

    public override void didSelectRowInTableViewAtIndexPath(TableView tableView, HXIndexPath indexPath)
    {
        base.didSelectRowInTableViewAtIndexPath(tableView, indexPath);
        if (MissionAt(indexPath) is { } selected)
            ShowDetails(selected, isCompleted: indexPath.section != CurrentSection);
    }

    /// <summary>Shows the details of the newest mission. There must be one.</summary>
    public void SelectNewestMission() => didSelectRowInTableViewAtIndexPath(tableView, new(CurrentSection, row: 1));

    protected override (string Title, string Subtitle, string Icon) HeaderOf(int section) => section == CurrentSection
        ? ("Current Missions", "Available priorities and objectives", "Icon_Checkmark_Off")
        : ("Completed Missions", "Previously completed objectives", "Icon_Checkmark_On");

    protected override object? GetDetails(HXIndexPath path) => MissionAt(path);

    protected override void OnStart() => Repeat(RefreshProgress, RefreshInterval, RefreshInterval);

    protected override void Fill(QVBaseTableViewCell cell, HXIndexPath indexPath)
    {
        base.Fill(cell, indexPath);
        var listed = MissionAt(indexPath)!;
        cell.SetIcon(Assets.Get<Sprite>(listed.MissionIcon()));
        cell.icon!.Color = QVConstants.QVColorBlueGlow;
        cell.title.Text = QVLocalization.stringForKey(listed.title);
        cell.subtitle.Text = indexPath.section == CurrentSection
            ? QVLocalization.stringForKey("%@%% Complete", Numbers.FormatProgress(listed.GetProgress()))
            : listed.completionDate;
    }

    void RefreshProgress()
    {
        Refresh();
        if (mission != null && progressBar.Exists())
            ShowProgress(mission, progressBar);
    }

    List<QVMission> MissionsIn(int section) => section == CurrentSection ? currentMissions : completedMissions;

    /// <summary>Returns the mission in a row, or null for a header.</summary>
    QVMission? MissionAt(HXIndexPath path) => MissionsIn(path.section).ElementAtOrDefault(path.row - 1);
}
