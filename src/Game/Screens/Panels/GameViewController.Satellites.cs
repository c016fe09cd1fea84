using System.Collections;

namespace Verdanova.Game;

// The panel of the world's orbit. The eye tilts, so that the player looks down on the world's edge.
public sealed partial class GameViewController
{
    /// <summary>What a structure's details depend on.</summary>
    readonly record struct SatelliteState(QVSatelliteType Type, bool IsBuilt, bool IsUnderWay);

    const string SatellitesPanel = "1969", RightInfoPanel = "8765", OrbitIcon = "Icon_Satellites";

    /// <summary>None while the details are of something else.</summary>
    SatelliteState? shownSatellite;

    /// <summary>Beginners stay on the ground.</summary>
    bool MayHaveSatellites => (QVCurrentGame!.difficulty != QVGameDifficulty.Beginner || QVCurrentGame.planetName == "Cretacea")
        && (!QVCurrentGame.isLTE || NXUtils.GetValue(VNRemoteResources.Instance.LimitedTimeEvents, "are_satellites_allowed", true));

    /// <summary>Ships start from a port.</summary>
    public bool canAccessSatellites() => MayHaveSatellites && QVCurrentGame!.cities.Exists(static city =>
        city.facilities.Exists(static facility => facility is { type: QVFacilityType.Population3Spaceport, isDisabled: false } && !facility.isBuilding()));

    public void activateSatelliteView()
    {
        if (canAccessSatellites()) OpenPanel(slot: 3, 0.5f, MakeSatellitesPanel);
        else if (MayHaveSatellites) Refuse("Spaceport Required", "Accessing your planet's orbit requires an active Spaceport in at least one of your cities.", OrbitIcon);
        else Refuse("Satellites Not Supported", "This world does without satellites. On another difficulty, its orbit will be open to you.", OrbitIcon);
    }

    public void deactivateSatelliteView()
    {
        if (!ClosePanel(SatellitesPanel)) return;
        hideRightInfoPanel();
        BrightenUp();
        ShowWorld(1.5f, transitionSpeed);
    }

    public void hideRightInfoPanel()
    {
        shownSatellite = null;
        SidePanel.Close(RightInfoPanel);
    }

    /// <summary>Something in orbit has begun or ended.</summary>
    public void refreshSatellites()
    {
        if (Scenes.First<SatellitesListTableViewController>() is { } list && list.tableView.Exists()) list.Refresh();
        if (shownSatellite is { } shown && StateOf(shown.Type) != shown) ShowSatellite(shown.Type, isRenewed: true);
    }

    Node MakeSatellitesPanel()
    {
        BlackBackground();
        var list = AddPanelList<SatellitesListTableViewController>("SatellitesTable", SatellitesPanel);
        ShowWorld(0.86f, 1, tilt: 90);
        return list;
    }

    void SatellitesRowTapped(HXIndexPath path)
    {
        if (path.row == 0) return;
        if (path.section == SatellitesListTableViewController.Moons)
        {
            if (SatellitesListTableViewController.MoonAt(path) is { } moon) addInfoPanelForMoon(moon);
        }
        else if (path.section == SatellitesListTableViewController.Modules)
        {
            if (SatellitesListTableViewController.ModuleAt(path) is { } module) addInfoPanelForZorazovod(module);
        }
        else if (IsOutOfReach(SatellitesListTableViewController.TypeAt(path)))
            Refuse("Expert Mode", "Experts do without this structure. Only the Space Elevator and the Planetary Defense Network can be built on this world.", OrbitIcon);
        else addInfoPanelForSatellite(SatellitesListTableViewController.TypeAt(path));
    }

    bool IsOutOfReach(QVSatelliteType type) => QVCurrentGame!.difficulty == QVGameDifficulty.Expert
        && type is not (QVSatelliteType.SpaceElevator or QVSatelliteType.PlanetaryDefenseNetwork);

    SatelliteState StateOf(QVSatelliteType type) => new(type, QVCurrentGame!.orbit.hasBuiltSatelliteOfType(type),
        QVCurrentGame.orbit.constructionTimerForSatelliteOfType(type)!.isActive());

    public void addInfoPanelForMoon(QVMoon moon)
    {
        var details = OpenDetails(Label.Escape(moon.name), moon.sizeClass());
        details.AddPicture(moon.moonMap(), bottom: 120);
        details.AddLine(120, 60, PeopleOn(moon));
        details.AddButton(0, 1, QVLocalization.stringForKey("Examine %@", moon.name), () => examineCity(moon));
    }

    static string PeopleOn(QVMoon moon) => moon.population < 1
        ? QVLocalization.stringForKey("NO CITY ESTABLISHED\n(build a Hab facility to introduce first settlers)")
        : SitesListTableViewController.PeopleIn(moon) + "\n" + QVLocalization.stringForKey("hab. %@", QVConstants.QVFormatPopulation(moon.habitations));

    public void addInfoPanelForSatellite(QVSatelliteType type) => ShowSatellite(type, isRenewed: false);

    void ShowSatellite(QVSatelliteType type, bool isRenewed)
    {
        var (info, state) = (QVOrbit.infoForSatelliteType(type)!, StateOf(type));
        var details = OpenDetails(QVLocalization.stringForKey(info["name"]), QVLocalization.stringForKey(info["tagline"]), isRenewed);
        (selectedSatellite, shownSatellite) = (type, state);
        details.AddStory(info["effect"], QVLocalization.stringForKey(info["summary"]), bottom: state.IsBuilt && type != QVSatelliteType.Soletta ? 54 : 90);
        if (state is { IsBuilt: true, Type: QVSatelliteType.Soletta }) AddSolettaControls(details);
        else if (state.IsBuilt) details.AddLine(44, 34, QVLocalization.stringForKey("Construction Complete"));
        else if (state.IsUnderWay)
        {
            details.AddWork("Complete in @time", QVCurrentGame!.orbit.constructionTimerForSatelliteOfType(type)!);
            details.AddButton(0, 2, QVLocalization.stringForKey("Cancel"), () => cancelSatelliteTapped(type));
            details.AddButton(1, 2, QVLocalization.stringForKey("Hurry"), () => hurrySatelliteTapped(type));
        }
        else
        {
            details.AddLine(78, 25, QVConstants.QVFormatCurrency(QVCurrentGame!.orbit.priceForSatelliteOfType(type))).Alignment = Alignment.MiddleLeft;
            details.AddLine(78, 25, TimeToBuild(type)).Alignment = Alignment.MiddleRight;
            details.AddButton(0, 1, QVLocalization.stringForKey("Begin Construction"), () => beginSatelliteConstruction(type));
        }
    }

    /// <summary>With a button if the ship is charged, and if there is something for the module to do.</summary>
    public void addInfoPanelForZorazovod(QVZorazovodModuleType moduleID) => ShowModule(moduleID, isRenewed: false);

    public void refreshZorazovodInfoPanel(QVZorazovodModuleType moduleID) => ShowModule(moduleID, isRenewed: true);

    void ShowModule(QVZorazovodModuleType module, bool isRenewed)
    {
        var (world, info) = (QVCurrentGame!, QVGame.infoForModuleType(module)!);
        var details = OpenDetails(QVLocalization.stringForKey(info["name"]), QVLocalization.stringForKey(info["tagline"]), isRenewed);
        details.AddStory(QVLocalization.stringForKey(info["effect"]), QVLocalization.stringForKey(info["summary"]), bottom: world.isZorazovodReady ? 54 : 90);
        if (!world.isZorazovodReady && !world.zorazovodTimer.isActive())
            details.AddLine(44, 34, QVLocalization.stringForKey("The ship sleeps above this world."));
        else if (!world.isZorazovodReady)
        {
            details.AddWork("Available in @time", world.zorazovodTimer);
            StartRoutine(AwaitCharge());
        }
        else if (module == QVZorazovodModuleType.Teacher && world.research.projects.Count == 0)
            details.AddLine(44, 34, QVLocalization.stringForKey("Nothing is being researched."));
        else details.AddButton(0, 1, QVLocalization.stringForKey("ACTIVATE"), () =>
        {
            world.fireZorazovod(module);
            refreshZorazovodInfoPanel(module);
        });

        IEnumerator AwaitCharge()
        {
            yield return Wait.Until(() => !details.IsOpen || world.isZorazovodReady);
            if (details.IsOpen) refreshZorazovodInfoPanel(module);
        }
    }

    /// <summary>At the right, in place of those that are there.</summary>
    /// <param name="isRenewed">They are about the same thing, and nothing moves.</param>
    Details OpenDetails(string title, string subtitle, bool isRenewed = false)
    {
        shownSatellite = null;
        var details = new Details(SidePanel.Open(RightInfoPanel, -bottomOfHexButtons, isRenewed), title, subtitle);
        if (!isRenewed) StartRoutine(RunWithDelay(SidePanel.SlideTime, refreshSatellites));
        return details;
    }
}
