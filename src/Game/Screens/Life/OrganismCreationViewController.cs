using System.Numerics;

namespace Verdanova.Game;

/// <summary>
/// The screen on which the player designs a species. It shows the available genes on the left, the chosen genes in the middle,
/// and the resulting species on the right.
/// </summary>
public sealed partial class OrganismCreationViewController : Component, IBackNavigation, QVTableViewDelegate
{
    /// <summary>
    /// Keys of <c>AppDelegate.segueObjectValues</c>: one for the species without genes that this screen receives, and one for the
    /// finished species that it passes to the hub.
    /// </summary>
    public const string OrganismKey = "OrganismCreationViewController.organism", NewOrganismKey = "GameViewController.organism";

    const int GeneCount = 5;

    const float BackButtonHeight = 30, BackButtonMargin = 8;

    /// <summary>The width of the space between the two lists, in which the strand rotates.</summary>
    float StrandWidth => mainCanvas.Node.width() / 9;

    public Canvas screenCanvas = null!, mainCanvas = null!;
    public QVOrganism organism = null!;
    public OrganismTableViewController organismTableViewController = null!;
    public GeneSelectionTableViewController geneSelectionTableViewController = null!;

    /// <summary>The index of the gene to choose next. It starts at 1, because the kingdom (0) is already known.</summary>
    public int geneIndex;
    public Node strandNode = null!;

    RKButton backButton = null!;

    readonly Node[] geneSlots = new Node[GeneCount];

    static QVGame QVCurrentGame => QVGame.Current;

    /// <summary>Whether no genes have been chosen yet. A reload would discard them.</summary>
    bool IKeyboardNavigation.CanReload => geneIndex == GeneSelectionTableViewController.Phylum;

    /// <param name="organism">A new species, of which only the tier and the kingdom are known.</param>
    public static void Open(QVOrganism organism)
    {
        AppDelegate.segueObjectValues[OrganismKey] = organism;
        Scenes.Load(nameof(OrganismCreationViewController));
    }

    protected override void OnStart()
    {
        screenCanvas = Scenes.Find("Canvas")!.Get<Canvas>()!;
        mainCanvas = Scenes.Find("SafeArea")!.Get<Canvas>()!;
        organism = (QVOrganism)AppDelegate.segueObjectValues[OrganismKey]!;
        AddStrand();
        AddBackButton();
        AddLists();
        navigateToGeneAtIndexAnimated(GeneSelectionTableViewController.Phylum, animated: false);
        ShowTutorial();
    }

    /// <summary>Adds the available genes to the left of the strand, and the details of the species to its right.</summary>
    void AddLists()
    {
        var height = mainCanvas.Node.height();
        var width = (mainCanvas.Node.width() - StrandWidth) / 2;

        geneSelectionTableViewController = new Node("GeneTable").Add<GeneSelectionTableViewController>();
        geneSelectionTableViewController.organism = organism;
        geneSelectionTableViewController.tableViewDelegate = this;
        geneSelectionTableViewController.SetupTableView(0, 0, width, height);

        organismTableViewController = new Node("OrganismTable").Add<OrganismTableViewController>();
        organismTableViewController.organism = organism;
        organismTableViewController.OnClosed = goBack;
        organismTableViewController.SetupTableView(width + StrandWidth, 0, width, height);
    }

    /// <summary>Explains the screen to a player who designs a species for the first time.</summary>
    void ShowTutorial()
    {
        var tutorial = AppDelegate.showTutorialStep(TutorialStep.OrganismCreation, "Organism Creation",
            [
                "Tutorial: five genes", "Tutorial: the kingdom", "Tutorial: phylum and attributes",
                "Tutorial: the species at the right", "Tutorial: its health", "Tutorial: a powerful tool",
                "Tutorial: question marks",
            ],
            completionBlock: null, FramePosition.BottomLeft);
        if (tutorial == null) return;

        // Each message highlights a part of the screen, except for the one about the powerful tool.
        var library = geneSelectionTableViewController;
        var libraryFrame = library.tableView.Node.frame();
        var strand = libraryFrame with { X = libraryFrame.Width, Width = StrandWidth };
        var genes = libraryFrame with { Height = library.tableView.GetRowEnd(library.availableGenes.Count) };
        var species = organismTableViewController;
        var summary = species.GetRowFrame(new(section: 0, row: 0));
        var questionMark = species.GetRowFrame(new(section: 1, row: 0));
        tutorial.SetMessageAreas(
            strand, strand, genes, species.tableView.Node.frame(), summary, default, questionMark);
    }

    protected override void OnFrame() => strandNode.Rotate(new Vector3(0, -50 * Time.Step, 0));

    /// <summary>Returns to the hub. If genes have been chosen, asks the player first, because they would be lost.</summary>
    public void goBack()
    {
        if (geneIndex == GeneSelectionTableViewController.Phylum)
        {
            Leave();
            return;
        }
        var text = QVLocalization.stringForKey("Genes would be lost");
        Notice.Ask("Leave This Design?", text, Gene.PlainIcon, Leave, isTinted: true);
    }

    static void Leave() => Scenes.Load(nameof(GameViewController));

    /// <summary>
    /// Lets the player choose the gene at an index. Removes the gene that was there before, and all later ones.
    /// </summary>
    public void navigateToGeneAtIndexAnimated(int index, bool animated)
    {
        if (index == 0) return;

        geneIndex = Math.Clamp(index, 0, GeneCount);
        organism.ChooseGene(geneIndex, QVOrganismGeneType.Empty);

        for (var i = 0; i < GeneCount; i++)
            QVBiosphere.recolorGeneStrandForGene(geneSlots[i], QVOrganism.geneStringForType(organism.geneAtIndex(i)));

        var list = geneSelectionTableViewController;
        list.geneIndex = geneIndex;
        list.availableGenes = geneIndex switch
        {
            GeneSelectionTableViewController.Phylum => QVOrganism.PhylaOf(organism.kingdom),
            GeneCount => [],
            _ => QVOrganism.AttributesOf(organism.kingdom),
        };

        list.Open();
        UIKit.setOpacity(backButton.Node, geneIndex == GeneSelectionTableViewController.Phylum ? 0 : 1);
        organismTableViewController.Refresh();
    }

    /// <summary>
    /// Offers to add the gene in the selected row. If all genes have been chosen, confirms or resets the design instead.
    /// </summary>
    public void didSelectRowInTableViewAtIndexPath(TableView tableView, HXIndexPath indexPath)
    {
        if (geneIndex < GeneCount)
            OfferGene(geneSelectionTableViewController.availableGenes[indexPath.row]);
        else if (indexPath.row == 0)
            Confirm();
        else
            Reset();
    }

    bool IKeyboardNavigation.Confirm()
    {
        var list = geneSelectionTableViewController;
        if (list.SelectedRow is not { } row) return false;

        list.didSelectRowInTableViewAtIndexPath(list.tableView, new(1, row));
        return true;
    }

    /// <summary>Explains a gene, and lets the player add it to the species.</summary>
    void OfferGene(QVOrganismGeneType gene)
    {
        var add = new Answer(QVLocalization.stringForKey("Add Gene"), () => AddGene(gene));
        OrganismTableViewController.GeneNotice(gene, add).Show();
    }

    void AddGene(QVOrganismGeneType gene)
    {
        organism.ChooseGene(geneIndex, gene);
        navigateToGeneAtIndexAnimated(geneIndex + 1, animated: false);
        AppDelegate.LogCustom("BIO: Gene Selected", new()
        {
            ["Gene"] = gene.ToString(),
            ["Planet Name"] = QVCurrentGame.planetName,
            ["Faction"] = QVCurrentGame.factionName(),
            ["Language"] = Device.Language,
        });
    }

    void Reset()
    {
        organism.conservation = 0;
        navigateToGeneAtIndexAnimated(GeneSelectionTableViewController.Phylum, animated: false);
    }

    /// <summary>Adds the strand of genes, with the first gene at the top.</summary>
    void AddStrand()
    {
        const int MiddleGene = GeneCount / 2;
        strandNode = new Node("strandNode");
        var noGene = QVOrganism.geneStringForType(QVOrganismGeneType.Empty);
        for (var i = 0; i < GeneCount; i++)
        {
            geneSlots[i] = QVBiosphere.geneStrandForGeneAtIndex(noGene, MiddleGene - i);
            geneSlots[i].SetParent(strandNode, keepWorldPosition: false);
        }
        FitStrand();
    }

    /// <summary>Zooms the camera so that the strand fills the space between the lists, above the button.</summary>
    void FitStrand()
    {
        // The size of the strand in the scene, including a margin.
        const float Width = 0.27f, Height = 0.8f;
        var availableHeight = mainCanvas.Node.height() - 2 * (BackButtonHeight + BackButtonMargin);
        var scale = Math.Min(StrandWidth / Width, availableHeight / Height);

        // The camera's size is half the height that it shows, in units of the scene.
        var camera = Scenes.Find("Main Camera")!.Get<Camera>()!;
        camera.Size = Screen.StageHeight / 2 / scale * screenCanvas.Node.width() / Screen.Width;
    }

    /// <summary>Adds the button below the strand, which removes the last gene.</summary>
    void AddBackButton()
    {
        var left = (mainCanvas.Node.width() - StrandWidth) / 2 + BackButtonMargin;
        var top = mainCanvas.Node.height() - BackButtonHeight - BackButtonMargin;
        var frame = new Rect(left, top, StrandWidth - 2 * BackButtonMargin, BackButtonHeight);
        backButton = UIKit.AddTextButton(mainCanvas.Node, frame, QVLocalization.stringForKey("Back"), GoBackOneGene, 13);

        void GoBackOneGene() => navigateToGeneAtIndexAnimated(geneIndex - 1, animated: false);
    }
}
