namespace Verdanova.Game;

/// <summary>
/// The list of missions that the player can begin in a village. Before the first contact, there are only a few. Afterward, they
/// are grouped by type.
/// </summary>
public sealed class NewNativeMissionsTableViewController : PanelTableViewController
{
    public QVVillage village = null!;
    public List<QVNativeMission> availableMissions = [];

    protected override bool HasHeaders => village.hasBeenContacted;

    public List<QVNativeMission> MissionsForType(NativeMissionType type) => availableMissions.FindAll(mission => mission.type == type);

    /// <summary>Returns the mission in a row, or null if the row is a header.</summary>
    public QVNativeMission? MissionAt(HXIndexPath path) => HasHeaders
        ? MissionsForType((NativeMissionType)path.section).ElementAtOrDefault(path.row - 1)
        : availableMissions.ElementAtOrDefault(path.row);

    public override int GetNumberOfSectionsForTableView(TableView tableView) => HasHeaders ? (int)NativeMissionType.Count : 1;

    public override int GetNumberOfRowsForTableViewInSection(TableView tableView, int section) =>
        HasHeaders ? MissionsForType((NativeMissionType)section).Count + 1 : availableMissions.Count;

    public override float GetHeightForIndexPathInTableView(TableView tableView, HXIndexPath indexPath) =>
        HeightFor(MissionAt(indexPath)?.SuccessResult() ?? "", hasIcon: !HasHeaders);

    protected override (string Title, string Subtitle, string Icon) HeaderOf(int section) => (NativeMissionType)section switch
    {
        NativeMissionType.Stealth => ("Stealth", "Covert operations: high risk, high reward.", "NativeMission_Stealth"),
        NativeMissionType.Diplomacy => ("Diplomacy", "The beginnings of a peaceful coexistence.", "NativeMission_Diplomacy"),
        _ => ("Conquest", "Enforce your will, at any cost.", "NativeMission_Conquest"),
    };

    protected override object? DetailsAt(HXIndexPath path) => MissionAt(path);

    protected override void Fill(QVBaseTableViewCell cell, HXIndexPath indexPath)
    {
        base.Fill(cell, indexPath);
        var mission = MissionAt(indexPath)!;
        if (!HasHeaders)
        {
            cell.SetIcon(Assets.Get<Sprite>(mission.missionIcon()));
            cell.icon!.Color = QVConstants.QVColorBlueGlow;
        }
        (cell.title.Text, cell.subtitle.Text) = (Label.Escape(mission.title), mission.SuccessResult());
        cell.PlaceTexts();
        ShowChance(cell, mission);
    }

    /// <summary>Shows the chance of success to the right of the title.</summary>
    static void ShowChance(QVBaseTableViewCell cell, QVNativeMission mission)
    {
        const string Name = "Chance";
        const float Width = 44;
        var title = cell.title.Node;
        title.setWidth(title.width() - Width);
        var chance = cell.Node.Find(Name)?.Get<Label>();
        if (chance == null)
        {
            chance = UIKit.AddText(cell.Node, new(title.right(), 5, Width, 20), "", 14, color: UIKit.SecondaryTextColor);
            (chance.Node.Name, chance.Alignment, chance.IsHitTestVisible) = (Name, Alignment.MiddleRight, false);
        }
        chance.Text = mission.FormatChance;
    }
}
