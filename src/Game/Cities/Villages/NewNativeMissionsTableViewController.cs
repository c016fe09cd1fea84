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

    public List<QVNativeMission> MissionsForType(NativeMissionType type) =>
        availableMissions.FindAll(mission => mission.type == type);

    /// <summary>Returns the mission in a row, or null if the row is a header.</summary>
    public QVNativeMission? MissionAt(HXIndexPath path)
    {
        if (!HasHeaders) return availableMissions.ElementAtOrDefault(path.row);

        var missions = MissionsForType((NativeMissionType)path.section);
        return missions.ElementAtOrDefault(path.row - 1); // the header is row 0
    }

    public override int GetNumberOfSectionsForTableView(TableView tableView) => HasHeaders ? (int)NativeMissionType.Count : 1;

    public override int GetNumberOfRowsForTableViewInSection(TableView tableView, int section)
    {
        if (!HasHeaders) return availableMissions.Count;
        return MissionsForType((NativeMissionType)section).Count + 1; // with the header
    }

    public override float GetHeightForIndexPathInTableView(TableView tableView, HXIndexPath indexPath) =>
        GetHeightForSubtitle(MissionAt(indexPath)?.SuccessResult() ?? "", hasIcon: !HasHeaders);

    protected override (string Title, string Subtitle, string Icon) HeaderOf(int section) => (NativeMissionType)section switch
    {
        NativeMissionType.Stealth => ("Stealth", "Covert operations: high risk, high reward.", "NativeMission_Stealth"),
        NativeMissionType.Diplomacy => ("Diplomacy", "The beginnings of a peaceful coexistence.", "NativeMission_Diplomacy"),
        _ => ("Conquest", "Enforce your will, at any cost.", "NativeMission_Conquest"),
    };

    protected override object? GetDetails(HXIndexPath path) => MissionAt(path);

    protected override void Fill(QVBaseTableViewCell cell, HXIndexPath indexPath)
    {
        base.Fill(cell, indexPath);
        var mission = MissionAt(indexPath)!;
        if (!HasHeaders)
        {
            cell.SetIcon(Assets.Get<Sprite>(mission.missionIcon()));
            cell.icon!.Color = QVConstants.QVColorBlueGlow;
        }
        cell.title.Text = Label.Escape(mission.title);
        cell.subtitle.Text = mission.SuccessResult();
        cell.ArrangeTexts(); // gives the title its full width again, which the next method reduces
        ShowChance(cell, mission);
    }

    /// <summary>Shows the chance of success to the right of the title, which becomes narrower.</summary>
    static void ShowChance(QVBaseTableViewCell cell, QVNativeMission mission)
    {
        const string LabelName = "Chance";
        const float LabelWidth = 44;
        var title = cell.title.Node;
        title.setWidth(title.width() - LabelWidth);

        var label = cell.Node.Find(LabelName)?.Get<Label>();
        if (label == null) // cells are reused for other missions, with their labels
        {
            var frame = new Rect(title.right(), 5, LabelWidth, 20);
            label = UIKit.AddText(cell.Node, frame, "", 14, color: UIKit.SecondaryTextColor);
            label.Node.Name = LabelName;
            label.Alignment = Alignment.MiddleRight;
            label.IsHitTestVisible = false;
        }
        label.Text = mission.FormatChance;
    }
}
