namespace Verdanova.Game;

/// <summary>
/// The hub's panel for the species of the world. It lists those of the sea on the left and those of the land on the right. When
/// the player chooses a species, its details replace the list on the other side.
/// </summary>
sealed class BiospherePanel : HubPanel, QVTableViewDelegate
{
    public const string Left = "8766";
    const string Right = "8765", Icon = Gene.PlainIcon;

    /// <summary>
    /// The left table (index 0) and the right one (1). Each shows either a list of species or the details of one species.
    /// </summary>
    readonly QVBaseTableViewController?[] tables = new QVBaseTableViewController?[2];

    public override (string, string, string)? UnavailableReason =>
        World.isUsingBiospheres ? null : ("Biospheres Not Supported", "Biospheres begin with a new world", Icon);

    public override bool RefreshesPeriodically => true;

    /// <summary>Long enough for the hub's buttons to move out of the way.</summary>
    protected override float RelativeDelay => 0.8f;

    OrganismTableViewController? Details => tables.OfType<OrganismTableViewController>().FirstOrDefault();

    protected override Node CreateView()
    {
        var view = UIKit.addImage(0, 0, Width, Height, Hub.mainCanvas!.Node);
        view.Node.Name = "333"; // code outside this repository may look for this name
        view.Color = Color.Clear;
        view.IsHitTestVisible = false;
        view.Node.MoveToBack();

        MoveGlobe(0.86f, tilt: 90);
        foreach (var terrain in Enum.GetValues<QVOrganismTerrainType>())
            ShowList(terrain, IsReopened);

        if (AppDelegate.segueObjectValues.Remove(OrganismCreationViewController.NewOrganismKey, out var value)
            && value is QVOrganism newOrganism)
        {
            var list = (BiosphereTableViewController)tables[(int)newOrganism.terrainType()]!;
            list.Reveal(newOrganism);
            Show(newOrganism, IsReopened);
        }

        return view.Node;
    }

    /// <summary>Explains designed species when the player opens the panel for the first time.</summary>
    protected override void OnOpen()
    {
        const string HasSeenTutorial = QVConstants.QVHasGoneThroughBioSphereTutorial;

        // The player has already seen this tutorial on another world.
        if (World.tutorialStep == TutorialStep.WelcomeToBiosphere && QVArchiver.LoadBool(HasSeenTutorial))
            World.tutorialStep = TutorialStep.Infinity;

        var hasFreeSlot = Enum.GetValues<QVOrganismTerrainType>()
            .Any(static terrain => World.biosphere.slotsAvailableForTerrain(terrain) > 0);
        var lastMessage = hasFreeSlot ? "Tutorial: first microorganisms" : "Tutorial: a place for the first";
        var tutorial = AppDelegate.showTutorialStep(TutorialStep.WelcomeToBiosphere, "Biosphere",
            ["Tutorial: designed life", "Tutorial: who lives on whom", lastMessage], Remember, FramePosition.BottomRight);
        if (tutorial == null)
        {
            Remember();
            return;
        }

        // Each message highlights a part of the lists.
        var summary = GetHeaderFrame(section: 0);
        var microorganisms = GetHeaderFrame(section: 1);
        var bothSummaries = summary with { Width = Width };
        tutorial.SetMessageAreas(bothSummaries, summary, microorganisms);

        static void Remember() => QVArchiver.Save(true, HasSeenTutorial);
    }

    /// <summary>Returns where the header of a section of the left list is on the screen.</summary>
    Rect GetHeaderFrame(int section)
    {
        var frame = tables[0]!.GetRowFrame(new(section, row: 0));
        return frame with { Y = frame.Y - Top };
    }

    protected override void OnRefresh()
    {
        foreach (var table in tables)
            table!.Refresh();
    }

    public override void SaveState()
    {
        if (IsOpen && Details is { } details)
            AppDelegate.segueObjectValues[OrganismCreationViewController.NewOrganismKey] = details.organism;
    }

    protected override void OnClose()
    {
        SidePanel.Close(Left);
        SidePanel.Close(Right);
    }

    /// <summary>
    /// Replaces the details of a species with the list that was there before. Returns false if no details are open.
    /// </summary>
    public override bool GoBack()
    {
        if (!IsOpen || Details is not { } details) return false;

        foreach (var table in tables)
            table!.Select(null);
        ShowList((QVOrganismTerrainType)Array.IndexOf(tables, details));
        return true;
    }

    void QVTableViewDelegate.didSelectRowInTableViewAtIndexPath(TableView tableView, HXIndexPath indexPath)
    {
        if (!IsOpen || tableView.controller is not BiosphereTableViewController list) return;

        if (list.OrganismAt(indexPath) is { } organism)
            Show(organism);
        else
            DesignSpecies(list.terrainType, (QVOrganismTier)(indexPath.section - 1));
    }

    /// <summary>Shows the species of a terrain, on its own side of the panel.</summary>
    public void ShowList(QVOrganismTerrainType terrain, bool atOnce = false)
    {
        var list = new Node("BiosphereTable").Add<BiosphereTableViewController>();
        list.terrainType = terrain;
        ShowTable(list, terrain, "610", atOnce);
    }

    /// <summary>Shows the details of a species, in place of the list on the other side.</summary>
    public void Show(QVOrganism organism, bool atOnce = false)
    {
        var terrain = organism.terrainType();
        var otherSide = terrain == QVOrganismTerrainType.Sea ? QVOrganismTerrainType.Land : QVOrganismTerrainType.Sea;
        var details = new Node("OrganismTable").Add<OrganismTableViewController>();
        details.organism = organism;
        details.OnClosed = () => GoBack();
        ShowTable(details, otherSide, "910", atOnce);
        tables[(int)terrain]!.Select(organism);
    }

    /// <summary>
    /// Shows a table on one side of the panel. The table slides in if that side is empty. Otherwise, it replaces the old table
    /// and fades in.
    /// </summary>
    /// <param name="side">The terrain whose list usually has this side.</param>
    void ShowTable(QVBaseTableViewController table, QVOrganismTerrainType side, string name, bool atOnce)
    {
        var isAtLeft = side == QVOrganismTerrainType.Sea;
        var place = isAtLeft ? Left : Right;
        var replacesTable = Hub.mainCanvas!.Node.Find(place) != null;
        var panel = SidePanel.Open(place, Top, atOnce || replacesTable, isAtLeft);

        table.tableViewDelegate = this;
        table.SetupTableView(0, 0, panel.width(), panel.height());
        table.tableView.Node.Name = name;
        table.tableView.Node.SetParent(panel, keepWorldPosition: false);
        tables[(int)side] = table;

        if (replacesTable && !atOnce)
            StartCoroutine(UIKit.FadeIn(table.tableView.Node, SidePanel.SlideTime / 2));
    }

    /// <summary>Opens the screen for designing a species. If there is no free slot for one, shows a message instead.</summary>
    static void DesignSpecies(QVOrganismTerrainType terrain, QVOrganismTier tier)
    {
        if (World.biosphere.slotsAvailableForTerrain(terrain) == 0)
        {
            var advice = terrain == QVOrganismTerrainType.Land ? "Places for species on land" : "Places for species in the sea";
            var text = $"{World.biosphere.DescribeFullSlots(terrain)}\n\n{QVLocalization.stringForKey(advice)}";
            Notice.ShowMessage("No Place for a Species", text, Icon, isTinted: true);
            return;
        }

        OrganismCreationViewController.Open(new QVOrganism { tier = tier, kingdom = QVOrganism.KingdomOf(terrain, tier) });
    }
}
