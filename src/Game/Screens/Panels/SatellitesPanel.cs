using System.Collections;

namespace Verdanova.Game;

/// <summary>
/// The panel for everything that orbits the world. The camera tilts, so that the player looks down on the globe, whose edge
/// becomes the horizon.
/// </summary>
sealed partial class SatellitesPanel : HubPanel
{
    /// <summary>The state of a satellite, which decides what its details show.</summary>
    readonly record struct State(QVSatelliteType Type, bool IsBuilt, bool IsUnderWay);

    const string RightInfoPanel = "8765";
    internal const string OrbitIcon = "Icon_Satellites";

    SatellitesListTableViewController list = null!;

    DetailsPanel? details;

    /// <summary>
    /// The satellite whose details are shown, and its state at that time. Null while no satellite's details are open.
    /// </summary>
    State? shown;

    public override (string, string, string)? UnavailableReason =>
        !QVOrbit.CanBuild(QVSatelliteType.SpaceElevator, World) ? ("Satellites Not Supported", "This world does without satellites", OrbitIcon)
        : !HasPort ? ("Spaceport Required", "Orbit needs a Spaceport", OrbitIcon)
        : null;

    /// <summary>Whether the world has a working spaceport, from which ships fly into orbit.</summary>
    static bool HasPort => World.cities.Exists(static city =>
        city.facilities.Exists(static facility => facility is { type: QVFacilityType.Population3Spaceport, isDisabled: false } && !facility.isBuilding()));

    protected override Node Make()
    {
        Darken();
        list = AddList<SatellitesListTableViewController>("SatellitesTable", "1969");
        ShowWorld(0.86f, tilt: 90);
        return list.tableView.Node;
    }

    /// <summary>Updates the list and the details after the construction of a satellite has started or ended.</summary>
    protected override void OnRefresh()
    {
        list.Refresh();
        if (shown is { } last && StateOf(last.Type) != last) Show(last.Type, isRenewed: true);
    }

    protected override void OnClose() => CloseDetails();

    /// <summary>Closes the details. Returns false if none are open.</summary>
    public override bool GoBack()
    {
        if (details is not { IsOpen: true }) return false;
        list.Select(null);
        CloseDetails();
        return true;
    }

    protected override void OnChoice(HXIndexPath path)
    {
        if (path.section == SatellitesListTableViewController.Moons)
        {
            if (SatellitesListTableViewController.MoonAt(path) is { } moon) Show(moon);
        }
        else if (path.section == SatellitesListTableViewController.Modules)
        {
            if (SatellitesListTableViewController.ModuleAt(path) is { } module) Show(module);
        }
        else if (!QVOrbit.CanBuild(SatellitesListTableViewController.TypeAt(path), World))
            Notice.ShowMessage("Expert Mode", QVLocalization.stringForKey("Experts do without this"), OrbitIcon, isTinted: true);
        else Show(SatellitesListTableViewController.TypeAt(path));
    }

    static State StateOf(QVSatelliteType type) => new(type, World.orbit.hasBuiltSatelliteOfType(type),
        World.orbit.constructionTimerForSatelliteOfType(type)!.isActive());

    public void Show(QVMoon moon)
    {
        var details = OpenDetails(Label.Escape(moon.name), moon.sizeClass());
        details.AddPicture(moon.moonMap(), bottom: 120);
        details.AddLine(120, 60, DescribePopulation(moon));
        details.AddButton(0, 1, QVLocalization.stringForKey("Examine %@", moon.name), () => Hub.examineCity(moon));
    }

    static string DescribePopulation(QVMoon moon) => moon.population < 1
        ? QVLocalization.stringForKey("No city yet, in a moon's header")
        : SitesListTableViewController.DescribePopulation(moon) + "\n" + QVLocalization.stringForKey("hab. %@", QVConstants.QVFormatPopulation(moon.habitations));

    public void Show(QVSatelliteType type, bool isRenewed = false)
    {
        var (info, state) = (QVOrbit.infoForSatelliteType(type)!, StateOf(type));
        var details = OpenDetails(QVLocalization.stringForKey(info["name"]), QVLocalization.stringForKey(info["tagline"]), isRenewed);
        (Hub.selectedSatellite, shown) = (type, state);
        details.AddStory(info["effect"], QVLocalization.stringForKey(info["summary"]), bottom: state.IsBuilt && type != QVSatelliteType.Soletta ? 54 : 90);
        if (state is { IsBuilt: true, Type: QVSatelliteType.Soletta }) SolettaControls.Add(details);
        else if (state.IsBuilt) details.AddLine(44, 34, QVLocalization.stringForKey("Construction Complete"));
        else if (state.IsUnderWay)
        {
            details.AddCountdown("Complete in @time", World.orbit.constructionTimerForSatelliteOfType(type)!);
            details.AddButton(0, 2, QVLocalization.stringForKey("Hurry"), () => Hurry(type));
            details.AddButton(1, 2, QVLocalization.stringForKey("Cancel"), () => Cancel(type));
        }
        else
        {
            details.AddLine(78, 25, QVConstants.QVFormatCurrency(World.orbit.priceForSatelliteOfType(type))).Alignment = Alignment.MiddleLeft;
            details.AddLine(78, 25, TimeToBuild(type)).Alignment = Alignment.MiddleRight;
            details.AddButton(0, 1, QVLocalization.stringForKey("Begin Construction"), () => Begin(type));
        }
    }

    /// <summary>
    /// Shows the details of a module. The player can activate it if the ship is charged and the module has something to do.
    /// </summary>
    public void Show(QVZorazovodModuleType module, bool isRenewed = false)
    {
        var (world, info) = (World, QVGame.infoForModuleType(module)!);
        var details = OpenDetails(QVLocalization.stringForKey(info["name"]), QVLocalization.stringForKey(info["tagline"]), isRenewed);
        details.AddStory(QVLocalization.stringForKey(info["effect"]), QVLocalization.stringForKey(info["summary"]), bottom: world.isZorazovodReady ? 54 : 90);
        if (!world.isZorazovodReady && !world.zorazovodTimer.isActive())
            details.AddLine(44, 34, QVLocalization.stringForKey("The ship sleeps above this world."));
        else if (!world.isZorazovodReady)
        {
            details.AddCountdown("Available in @time", world.zorazovodTimer);
            StartCoroutine(AwaitCharge());
        }
        else if (module == QVZorazovodModuleType.Teacher && world.research.projects.Count == 0)
            details.AddLine(44, 34, QVLocalization.stringForKey("Nothing is being researched."));
        else details.AddButton(0, 1, QVLocalization.stringForKey("ACTIVATE"), () =>
        {
            world.fireZorazovod(module);
            Show(module, isRenewed: true);
        });

        IEnumerator AwaitCharge()
        {
            yield return Wait.Until(() => !details.IsOpen || world.isZorazovodReady);
            if (details.IsOpen) Show(module, isRenewed: true);
        }
    }

    /// <summary>Opens details on the right, in place of the current ones.</summary>
    /// <param name="isRenewed">Whether the details are about the same thing as before. If so, they aren't animated.</param>
    DetailsPanel OpenDetails(string title, string subtitle, bool isRenewed = false)
    {
        shown = null;
        details = new(SidePanel.Open(RightInfoPanel, Top, isRenewed), title, subtitle);
        if (!isRenewed) StartCoroutine(GameViewController.RunWithDelay(SidePanel.SlideTime, Refresh));
        return details;
    }

    public void CloseDetails()
    {
        shown = null;
        SidePanel.Close(RightInfoPanel);
    }
}
