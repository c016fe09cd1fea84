using System.Numerics;

namespace Verdanova.Game;

/// <summary>
/// Where the player designs a species: at the left the genes that it can have next, in the middle those that it has, at the right
/// what becomes of it.
/// </summary>
public sealed partial class OrganismCreationViewController : Component, IBackNavigation, QVTableViewDelegate
{
    /// <summary>The species without its genes, as it is handed over; and the finished one, as the hub gets it.</summary>
    public const string OrganismKey = "OrganismCreationViewController.organism", NewOrganismKey = "GameViewController.organism";

    const int GeneCount = 5;

    /// <summary>Between the two lists.</summary>
    float StrandRoom => mainCanvas.Node.width() / 9;

    public Canvas screenCanvas = null!, mainCanvas = null!;
    public QVOrganism organism = null!;
    public OrganismTableViewController organismTableViewController = null!;
    public GeneSelectionTableViewController geneSelectionTableViewController = null!;

    /// <summary>The gene that comes next. The kingdom, 0, is known from the beginning.</summary>
    public int geneIndex;
    public Node strandNode = null!;

    RKButton backButton = null!;

    readonly Node[] geneSlots = new Node[GeneCount];

    static QVGame QVCurrentGame => QVGame.Current;

    /// <summary>Genes that are chosen would be lost.</summary>
    bool IKeyboardNavigation.CanReload => geneIndex == GeneSelectionTableViewController.Phylum;

    protected override void OnStart()
    {
        screenCanvas = Scenes.Find("Canvas")!.Get<Canvas>()!;
        mainCanvas = Scenes.Find("SafeArea")!.Get<Canvas>()!;
        organism = (QVOrganism)AppDelegate.segueObjectValues[OrganismKey]!;
        AddStrand();

        var (height, width) = (mainCanvas.Node.height(), (mainCanvas.Node.width() - StrandRoom) / 2);
        geneSelectionTableViewController = new Node("GeneTable").Add<GeneSelectionTableViewController>();
        (geneSelectionTableViewController.organism, geneSelectionTableViewController.tableViewDelegate) = (organism, this);
        geneSelectionTableViewController.SetupTableView(0, 0, width, height);
        organismTableViewController = new Node("OrganismTable").Add<OrganismTableViewController>();
        (organismTableViewController.organism, organismTableViewController.Closed) = (organism, goBack);
        organismTableViewController.SetupTableView(width + StrandRoom, 0, width, height);

        navigateToGeneAtIndexAnimated(GeneSelectionTableViewController.Phylum, false);
        ShowTutorial();
    }

    /// <summary>Whoever designs a species for the first time hears what is where.</summary>
    void ShowTutorial()
    {
        var (library, species) = (geneSelectionTableViewController, organismTableViewController);
        var genes = library.tableView.Node.frame();
        var strand = genes with { X = genes.Width, Width = StrandRoom };
        AppDelegate.showTutorialStep(TutorialStep.OrganismCreation, "Organism Creation",
        [
            "Tutorial: five genes", "Tutorial: the kingdom", "Tutorial: phylum and attributes", "Tutorial: the species at the right",
            "Tutorial: its health", "Tutorial: a powerful tool", "Tutorial: question marks",
        ], null, FramePosition.BottomLeft)?.SetMessageAreas(
            strand, strand, genes with { Height = library.tableView.GetRowEnd(library.availableGenes.Count) }, species.tableView.Node.frame(),
            species.FrameOf(new(0, 0)), default, species.FrameOf(new(1, 0)));
    }

    protected override void OnFrame() => strandNode.Rotate(new Vector3(0, -50 * Time.Step, 0));

    /// <summary>Nobody loses a choice by a slip of the hand.</summary>
    public void goBack()
    {
        if (geneIndex == GeneSelectionTableViewController.Phylum) Leave();
        else Notice.Ask("Leave This Design?", QVLocalization.stringForKey("Genes would be lost"), Gene.PlainIcon, Leave, isTinted: true);
    }

    static void Leave() => Scenes.Load(nameof(GameViewController));

    /// <summary>It and those after it have to be chosen anew.</summary>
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

    /// <summary>A row of the library has been chosen.</summary>
    public void didSelectRowInTableViewAtIndexPath(TableView tableView, HXIndexPath indexPath)
    {
        if (geneIndex < GeneCount) OfferGene(geneSelectionTableViewController.availableGenes[indexPath.row]);
        else if (indexPath.row == 0) Confirm();
        else Reset();
    }

    bool IKeyboardNavigation.GoOn()
    {
        var list = geneSelectionTableViewController;
        if (list.SelectedRow is not { } row) return false;
        list.didSelectRowInTableViewAtIndexPath(list.tableView, new(1, row));
        return true;
    }

    void OfferGene(QVOrganismGeneType gene) => OrganismTableViewController.GeneNotice(gene, new(QVLocalization.stringForKey("Add Gene"), () =>
    {
        organism.ChooseGene(geneIndex, gene);
        navigateToGeneAtIndexAnimated(geneIndex + 1, false);
        AppDelegate.LogCustom("BIO: Gene Selected", new()
        {
            ["Gene"] = gene.ToString(),
            ["Planet Name"] = QVCurrentGame.planetName,
            ["Faction"] = QVCurrentGame.factionID.ToString(),
            ["Language"] = Device.Language,
        });
    })).Show();

    void Reset()
    {
        organism.conservation = 0;
        navigateToGeneAtIndexAnimated(GeneSelectionTableViewController.Phylum, false);
    }

    /// <summary>It fills its room, and below it the last gene can be taken away again.</summary>
    void AddStrand()
    {
        const float Width = 0.27f, Height = 0.8f, ButtonHeight = 30, Margin = 8;
        strandNode = new Node("strandNode");
        for (var i = 0; i < GeneCount; i++)
        {
            geneSlots[i] = QVBiosphere.geneStrandForGeneAtIndex(QVOrganism.geneStringForType(QVOrganismGeneType.Empty), 2 - i);
            geneSlots[i].SetParent(strandNode, keepPlace: false);
        }
        var eye = Scenes.Find("Main Camera")!.Get<Camera>()!;
        var (room, height) = (screenCanvas.Node.width(), mainCanvas.Node.height());
        var unit = Math.Min(StrandRoom / Width, (height - 2 * (ButtonHeight + Margin)) / Height);
        eye.Size = Screen.StageHeight / 2 / unit * room / Screen.Width;
        backButton = UIKit.AddTextButton(mainCanvas.Node, new((mainCanvas.Node.width() - StrandRoom) / 2 + Margin, height - ButtonHeight - Margin, StrandRoom - 2 * Margin, ButtonHeight),
            QVLocalization.stringForKey("Back"), () => navigateToGeneAtIndexAnimated(geneIndex - 1, false), 13);
    }
}
