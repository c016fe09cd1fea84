using System.Collections;

namespace Verdanova.Game;

/// <summary>
/// The panel for everything that orbits the world. The camera tilts, so that the player looks down on the globe, whose edge
/// becomes the horizon.
/// </summary>
sealed partial class SatellitesPanel : HubPanel
{
    /// <summary>The state of a satellite, which decides what its details show.</summary>
    readonly record struct SatelliteState(QVSatelliteType Type, bool IsBuilt, bool IsUnderConstruction);

    const string ListName = "1969", DetailsName = "8765";

    internal const string OrbitIcon = "Icon_Satellites";

    /// <summary>The height to leave free below the text in the details, for the buttons and a line above them.</summary>
    const float ControlsRoom = DetailsPanel.ButtonRoom + 36;

    SatellitesListTableViewController list = null!;

    /// <summary>The details that were opened last, or null if there were none yet.</summary>
    DetailsPanel? details;

    /// <summary>
    /// The satellite whose details are shown, and its state at that time. Null while no satellite's details are open.
    /// </summary>
    SatelliteState? shownSatellite;

    public override (string, string, string)? UnavailableReason
    {
        get
        {
            if (!QVOrbit.CanBuild(QVSatelliteType.SpaceElevator, World))
                return ("Satellites Not Supported", "This world does without satellites", OrbitIcon);
            if (!World.HasSpaceport)
                return ("Spaceport Required", "Orbit needs a Spaceport", OrbitIcon);
            return null;
        }
    }

    public override bool RefreshesPeriodically => true; // because of the people on the moons

    /// <summary>Closes the details. Returns false if none are open.</summary>
    public override bool GoBack()
    {
        if (details is not { IsOpen: true }) return false;

        list.Select(null);
        CloseDetails();
        return true;
    }

    public void ShowMoon(QVMoon moon)
    {
        const float SpaceBelowPicture = 120, PopulationHeight = 60, RefreshInterval = 2;
        var panel = OpenDetails(Label.Escape(moon.name), moon.sizeClass());
        panel.AddPicture(moon.moonMap(), SpaceBelowPicture);
        var population = panel.AddLine(distanceToBottom: SpaceBelowPicture, PopulationHeight, DescribePopulation(moon));
        population.Repeat(() => population.Text = DescribePopulation(moon), RefreshInterval, RefreshInterval);
        panel.AddButton(index: 0, count: 1, QVLocalization.stringForKey("Examine %@", moon.name), () => Hub.examineCity(moon));
    }

    /// <summary>Shows the details of a satellite, with what the player can do about it.</summary>
    /// <param name="isRefresh">Whether the details of this satellite are already open. If so, they aren't animated.</param>
    public void ShowSatellite(QVSatelliteType type, bool isRefresh = false)
    {
        var texts = QVOrbit.FindTexts(type)!;
        var state = GetState(type);
        var panel = OpenDetails(texts, isRefresh);
        Hub.selectedSatellite = type;
        shownSatellite = state;

        var hasControls = !state.IsBuilt || type == QVSatelliteType.Soletta;
        var spaceBelow = hasControls ? ControlsRoom : DetailsPanel.ButtonRoom;
        panel.AddStory(texts.Effect, QVLocalization.stringForKey(texts.Summary), spaceBelow);

        if (state.IsBuilt && type == QVSatelliteType.Soletta)
            SolettaControls.AddTo(panel);
        else if (state.IsBuilt)
            panel.AddLineInsteadOfButtons(QVLocalization.stringForKey("Construction Complete"));
        else if (state.IsUnderConstruction)
            AddConstructionControls(panel, type);
        else
            AddConstructionOffer(panel, type);
    }

    /// <summary>
    /// Shows the details of a module. The player can activate it if the ship is charged and the module has something to do.
    /// </summary>
    /// <param name="isRefresh">Whether the details of this module are already open. If so, they aren't animated.</param>
    public void ShowModule(QVZorazovodModuleType module, bool isRefresh = false)
    {
        var texts = QVGame.FindTexts(module)!;
        var panel = OpenDetails(texts, isRefresh);
        var spaceBelow = World.isZorazovodReady ? DetailsPanel.ButtonRoom : ControlsRoom;
        panel.AddStory(texts.Effect, QVLocalization.stringForKey(texts.Summary), spaceBelow);
        if (!World.isZorazovodReady)
        {
            AddChargeStatus(panel, module);
            return;
        }

        if (FindReasonNotToActivate(module) is { } reason)
            panel.AddLineInsteadOfButtons(QVLocalization.stringForKey(reason));
        else
            AddActivateButton(panel, module);
    }

    public void CloseDetails()
    {
        shownSatellite = null;
        SidePanel.Close(DetailsName);
    }

    protected override Node CreateView()
    {
        Darken();
        list = AddList<SatellitesListTableViewController>("SatellitesTable", ListName);
        MoveGlobe(0.86f, tilt: 90);
        return list.tableView.Node;
    }

    /// <summary>
    /// Updates the list. Also updates the details of a satellite if its construction has started or ended since they were opened.
    /// </summary>
    protected override void OnRefresh()
    {
        list.Refresh();
        if (shownSatellite is { } shown && GetState(shown.Type) != shown)
            ShowSatellite(shown.Type, isRefresh: true);
    }

    protected override void OnClose() => CloseDetails();

    protected override void OnRowTapped(HXIndexPath path)
    {
        switch (path.section)
        {
            case SatellitesListTableViewController.Moons:
                if (SatellitesListTableViewController.MoonAt(path) is { } moon)
                    ShowMoon(moon);
                break;
            case SatellitesListTableViewController.Modules:
                if (SatellitesListTableViewController.ModuleAt(path) is { } module)
                    ShowModule(module);
                break;
            default:
                var type = SatellitesListTableViewController.TypeAt(path);
                if (QVOrbit.CanBuild(type, World))
                    ShowSatellite(type);
                else
                    ShowNotForExperts();
                break;
        }
    }

    /// <summary>Returns the key of a text that says why a module has nothing to do. Null if the player can activate it.</summary>
    static string? FindReasonNotToActivate(QVZorazovodModuleType module) => module switch
    {
        QVZorazovodModuleType.Warrior when World.IsArtifactDecrypted => "The artifact no longer strikes.",
        QVZorazovodModuleType.Sailor when World.HasEnoughIceOrVapor => "There is enough ice or vapor for a sea.",
        QVZorazovodModuleType.Teacher when World.research.projects.Count == 0 => "Nothing is being researched.",
        _ => null,
    };

    static void ShowNotForExperts() =>
        Notice.ShowMessage("Expert Mode", QVLocalization.stringForKey("Experts do without this"), OrbitIcon, isTinted: true);

    static SatelliteState GetState(QVSatelliteType type)
    {
        var constructionTimer = World.orbit.constructionTimerForSatelliteOfType(type)!;
        return new(type, World.orbit.hasBuiltSatelliteOfType(type), constructionTimer.isActive());
    }

    /// <summary>Opens the details of a satellite or a module.</summary>
    DetailsPanel OpenDetails(OrbitalTexts texts, bool isRefresh) =>
        OpenDetails(QVLocalization.stringForKey(texts.Name), QVLocalization.stringForKey(texts.Tagline), isRefresh);

    /// <summary>Opens details on the right, in place of the current ones.</summary>
    /// <param name="isRefresh">Whether the details are about the same thing as before. If so, they aren't animated.</param>
    DetailsPanel OpenDetails(string title, string subtitle, bool isRefresh = false)
    {
        shownSatellite = null;
        details = new(SidePanel.Open(DetailsName, Top, isRefresh), title, subtitle);
        if (!isRefresh)
            StartCoroutine(GameViewController.RunWithDelay(SidePanel.SlideTime, Refresh));
        return details;
    }

    static string DescribePopulation(QVMoon moon)
    {
        if (moon.population < 1)
            return QVLocalization.stringForKey("No city yet, in a moon's header");
        var habitations = QVLocalization.stringForKey("hab. %@", QVConstants.QVFormatPopulation(moon.habitations));
        return $"{SitesListTableViewController.DescribePopulation(moon)}\n{habitations}";
    }

    /// <summary>Shows how long the construction still takes, with buttons to hurry or cancel it.</summary>
    void AddConstructionControls(DetailsPanel panel, QVSatelliteType type)
    {
        panel.AddCountdown("Complete in @time", World.orbit.constructionTimerForSatelliteOfType(type)!);
        panel.AddButton(index: 0, count: 2, QVLocalization.stringForKey("Hurry"), () => Hurry(type));
        panel.AddButton(index: 1, count: 2, QVLocalization.stringForKey("Cancel"), () => Cancel(type));
    }

    /// <summary>Shows the price and the duration of the construction, with the button that begins it.</summary>
    void AddConstructionOffer(DetailsPanel panel, QVSatelliteType type)
    {
        const float DistanceToBottom = 78, LineHeight = 25;
        var price = QVConstants.QVFormatCurrency(World.orbit.priceForSatelliteOfType(type));
        panel.AddLine(DistanceToBottom, LineHeight, price).Alignment = Alignment.MiddleLeft;
        panel.AddLine(DistanceToBottom, LineHeight, FormatConstructionTime(type)).Alignment = Alignment.MiddleRight;
        panel.AddButton(index: 0, count: 1, QVLocalization.stringForKey("Begin Construction"), () => Begin(type));
    }

    /// <summary>Shows when the ship will be charged, or that it isn't charging.</summary>
    void AddChargeStatus(DetailsPanel panel, QVZorazovodModuleType module)
    {
        var isCharging = World.zorazovodTimer.isActive();
        if (!isCharging)
        {
            panel.AddLineInsteadOfButtons(QVLocalization.stringForKey("The ship sleeps above this world."));
            return;
        }
        panel.AddCountdown("Available in @time", World.zorazovodTimer);
        StartCoroutine(RefreshWhenCharged(module, panel, World));
    }

    void AddActivateButton(DetailsPanel panel, QVZorazovodModuleType module)
    {
        var world = World;
        panel.AddButton(index: 0, count: 1, QVLocalization.stringForKey("ACTIVATE"), () =>
        {
            world.fireZorazovod(module);
            ShowModule(module, isRefresh: true);
        });
    }

    /// <summary>Waits until the ship is charged, and then updates the details if they are still open.</summary>
    IEnumerator RefreshWhenCharged(QVZorazovodModuleType module, DetailsPanel panel, QVGame world)
    {
        yield return Wait.Until(() => !panel.IsOpen || world.isZorazovodReady);
        if (panel.IsOpen)
            ShowModule(module, isRefresh: true);
    }
}
