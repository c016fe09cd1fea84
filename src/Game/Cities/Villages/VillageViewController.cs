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
        if (shownPart is QVNativeMission mission) ShowMission(mission, isRenewed: true);
        else if (page.Exists()) ShowNatives(pageIndex, isRenewed: true);
    }

    protected override void AddList()
    {
        missionsTable = new Node("missionsTable").Add<VillageMissionsTableViewController>();
        missionsTable.village = Village;
    }

    protected override void ShowPlace() => AddNativesInfoPanel();

    public override void didSelectRowInTableViewAtIndexPath(TableView tableView, HXIndexPath indexPath)
    {
        if (missionsTable.MissionAt(indexPath.row) is { } mission) AddInfoPanelForMission(mission);
        else if (CheckCanBeginMission())
        {
            AppDelegate.segueObjectValues["NewNativeMissionViewController.site"] = Village;
            Scenes.Load(nameof(NewNativeMissionViewController));
        }
    }

    /// <summary>
    /// Returns whether the player can begin a mission, and explains why if not. Both the player's cities and the village must
    /// have people.
    /// </summary>
    bool CheckCanBeginMission()
    {
        if (!QVCurrentGame.CheckCanAct()) return false;
        if (QVCurrentGame.cities.Count == 0 || QVCurrentGame.population() < 1)
        {
            Notice.ShowMessage("Boots on the Ground",
                QVLocalization.stringForKey("Nobody could meet the natives", QVCurrentGame.NameInSentence(), Village.name), QVCurrentGame.factionCharacter());
            return false;
        }
        if (Village.IsInhabited) return true;
        new Notice(QVLocalization.stringForKey("Village Abandoned"),
            QVLocalization.stringForKey("Village is abandoned", Village.name, QVConstants.QVFormatPopulation(Village.originalPopulation), ""))
        {
            Icon = "Icon_Natives",
            IsTinted = true,
            IsDismissable = false,
            Yes = new(QVLocalization.stringForKey("Ok"), goBack),
        }.Show();
        return false;
    }
}
