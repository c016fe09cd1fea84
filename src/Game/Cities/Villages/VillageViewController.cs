namespace Verdanova.Game;

/// <summary>
/// The screen of a native village. It shows the culture and health of the natives, past events, and the player's missions there.
/// </summary>
public sealed partial class VillageViewController : SiteViewController, QVSegmentedControlDelegate
{
    public VillageMissionsTableViewController missionsTable = null!;

    public override bool CanReload => page.Exists();

    protected override QVBaseTableViewController List => missionsTable;

    protected override List<QVSite> SwitchableSites => QVCurrentGame.allVillages();

    QVVillage Village => (QVVillage)site;

    protected override void AddList()
    {
        missionsTable = new Node("missionsTable").Add<VillageMissionsTableViewController>();
        missionsTable.village = Village;
    }

    public override void goBack() => Scenes.Load(nameof(GameViewController));

    public override void updateHeaderInfo()
    {
        base.updateHeaderInfo();
        subLabel.Text = QVLocalization.stringForKey("pop. %@", QVConstants.QVFormatPopulation(Village.population));
        secondSubLabel.Text = Village.hasBeenContacted
            ? QVLocalization.stringForKey("First Contact: %@", QVGame.FormatYear(Village.firstContacted))
            : QVLocalization.stringForKey("Uncontacted");
        RefreshPage();
    }

    /// <summary>Updates the screen after a mission has ended.</summary>
    public void Refresh()
    {
        updateHeaderInfo();
        if (shownItem is QVNativeMission mission)
            ShowMission(mission, isRenewed: true);
        else if (page.Exists())
            ShowNatives(shownTab, isRenewed: true);
    }

    /// <summary>Opens the panel about a mission. The first row begins a new one unless a mission is under way.</summary>
    public override void didSelectRowInTableViewAtIndexPath(TableView tableView, HXIndexPath indexPath)
    {
        if (missionsTable.MissionAt(indexPath.row) is { } mission)
            AddInfoPanelForMission(mission);
        else if (CheckCanBeginMission())
            NewNativeMissionViewController.Open(Village);
    }

    /// <summary>
    /// Returns whether the player can begin a mission, and explains why if not. Both the player's cities and the village must
    /// have people.
    /// </summary>
    bool CheckCanBeginMission()
    {
        if (!QVCurrentGame.CheckCanAct()) return false;

        var hasPeople = QVCurrentGame.cities.Count > 0 && QVCurrentGame.population() >= 1;
        if (!hasPeople)
        {
            ExplainLackOfPeople();
            return false;
        }

        if (!Village.IsInhabited)
        {
            ExplainAbandonedVillage();
            return false;
        }
        return true;
    }

    void ExplainLackOfPeople()
    {
        var world = QVCurrentGame.WorldNameInSentence();
        var text = QVLocalization.stringForKey("Nobody could meet the natives", world, Village.name);
        Notice.ShowMessage("Boots on the Ground", text, QVCurrentGame.factionCharacter());
    }

    /// <summary>Tells the player that the village is abandoned, and then leaves the screen.</summary>
    void ExplainAbandonedVillage()
    {
        var originalPopulation = QVConstants.QVFormatPopulation(Village.originalPopulation);
        var text = QVLocalization.stringForKey("Village is abandoned", Village.name, originalPopulation, "");
        var notice = new Notice(QVLocalization.stringForKey("Village Abandoned"), text)
        {
            Icon = "Icon_Natives",
            IsTinted = true,
            IsDismissable = false,
            Yes = new(QVLocalization.stringForKey("Ok"), goBack),
        };
        notice.Show();
    }
}
