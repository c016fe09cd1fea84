namespace Verdanova.Game;

/// <summary>
/// Shows the details of a species. The first row is a summary. The sections below it explain step by step how the health of the
/// species is calculated, and list what the species does for others and for the world.
/// </summary>
public sealed partial class OrganismTableViewController : QVBaseTableViewController
{
    /// <summary>The indexes of the sections that are different from the others.</summary>
    const int Summary = 0, Modifiers = 4, Genes = 9;

    const float RowHeight = 44, Indent = 30, BarHeight = 30;

    /// <summary>The width of the space for the X in the upper-right corner.</summary>
    const float CornerSize = 44;

    /// <param name="Rows">
    /// The methods that build the rows. If there are more rows than methods, the last method builds the rest.
    /// </param>
    /// <param name="Help">The localization keys of the explanations that the question mark opens.</param>
    sealed record Section(string Title, Action<StatsRow>[] Rows, params string[] Help);

    static QVGame QVCurrentGame => QVGame.Current;

    /// <summary>The species to show. If the player is still designing it, some of its genes may be missing.</summary>
    public QVOrganism organism = null!;

    /// <summary>Called when the player taps the X in the corner.</summary>
    public Action OnClosed = null!;

    readonly Dictionary<TableViewCell, StatsRow> rows = [];
    Section[] sections = [];
    Image titleBar = null!;

    public override void SetupTableView(float x, float y, float width, float height)
    {
        sections = CreateSections();
        base.SetupTableView(x, y, width, height);
        AddBackground();
        AddTitleBar(width);
    }

    /// <summary>Adds the title bar, and the X in the corner, which is visible even while the title bar isn't.</summary>
    void AddTitleBar(float width)
    {
        const float TitleLeft = 10;
        titleBar = UIKit.addImage(0, 0, width, BarHeight, tableView.Node);
        titleBar.Color = UIKit.PanelColor.WithAlpha(1);
        var titleFrame = new Rect(TitleLeft, 0, width - CornerSize - TitleLeft, BarHeight);
        var title = UIKit.AddText(titleBar.Node, titleFrame, Title, 14, color: Color.White);
        title.Alignment = Alignment.MiddleLeft;

        var closeButton = UIKit.AddCloseButton(tableView.Node, OnClosed);
        closeButton.setHeight(BarHeight);
    }

    /// <summary>
    /// Shows the title bar once the name in the first row has scrolled out of view. The bar covers the rows that would otherwise
    /// appear beside the X.
    /// </summary>
    protected override void OnFrame() => titleBar.Node.Active = tableView.scrollY > BarHeight;

    public override int GetNumberOfSectionsForTableView(TableView tableView) => sections.Length;

    public override int GetNumberOfRowsForTableViewInSection(TableView tableView, int section) => section switch
    {
        Summary => 1, // without a header
        Modifiers => 1 + Math.Max(1, organism.effects.countOfEffects()),
        _ => sections[section].Rows.Length is > 0 and var count ? 1 + count : 0,
    };

    public override float GetHeightForIndexPathInTableView(TableView tableView, HXIndexPath indexPath) =>
        indexPath.section == Summary ? SummaryHeight : RowHeight;

    /// <summary>Explains the gene in a row. Kingdoms have no explanation, because their names say enough.</summary>
    public override void didSelectRowInTableViewAtIndexPath(TableView tableView, HXIndexPath indexPath)
    {
        if (IsHeader(indexPath)) return;

        var gene = organism.geneAtIndex(indexPath.row - 1);
        if (gene != QVOrganismGeneType.Empty)
            GeneNotice(gene).Show();
    }

    /// <summary>Creates a notice that says what a gene is and does.</summary>
    internal static Notice GeneNotice(QVOrganismGeneType gene, Answer? yes = null)
    {
        var info = QVOrganism.infoForGeneType(gene);
        var notice = new Notice(QVLocalization.stringForKey(info.Name), info.Describe())
        {
            Icon = info.Icon,
            IsTinted = info.Icon == Gene.PlainIcon,
        };
        if (yes != null)
        {
            notice.Yes = yes;
            notice.No = new(QVLocalization.stringForKey("Cancel"));
        }
        return notice;
    }

    protected override bool IsHeader(HXIndexPath path) => path.section != Genes || path.row < 2;

    protected override void FillHeader(QVBaseTableViewHeaderCell cell, HXIndexPath indexPath) => Show(cell, indexPath);
    protected override void Fill(QVBaseTableViewCell cell, HXIndexPath indexPath) => Show(cell, indexPath);

    /// <summary>Builds a row in a cell, unless the cell already contains it, and updates its values.</summary>
    void Show(TableViewCell cell, HXIndexPath path)
    {
        if (!rows.TryGetValue(cell, out var row) || row.Path != path)
        {
            cell.Node.DestroyAllChildrenNow();
            row = new(cell.Node, path);
            rows[cell] = row;
            BuildRow(row);
        }
        row.Update();
    }

    void BuildRow(StatsRow row)
    {
        var path = row.Path;
        var section = sections[path.section];
        var isHeader = path.section != Summary && path.row == 0;
        if (isHeader)
        {
            AddHeader(row, section);
            return;
        }
        var buildIndex = Math.Clamp(path.row - 1, 0, section.Rows.Length - 1);
        section.Rows[buildIndex](row);
    }

    /// <summary>
    /// Adds the title of a section, with a question mark in front of it and a line below them. A tap on the title or the question
    /// mark explains the section.
    /// </summary>
    void AddHeader(StatsRow row, Section section)
    {
        const float Margin = 10, RingSize = 24, TitleLeft = Margin + RingSize + Margin, LineThickness = 1;
        var button = UIKit.addButton(TitleLeft, 0, row.Width - CornerSize - TitleLeft, row.Height, row.View);
        button.Name = "titleLabel";
        button.Get<RKButton>()!.Tapped += () => HelpTappedForRow(row.Path);

        var title = button.Get<Label>()!;
        title.Text = QVLocalization.stringForKey(section.Title);
        title.Alignment = Alignment.MiddleLeft;
        title.Wraps = false;
        UIKit.setLabelSize(title, 18);

        // The ring is part of the button, although it is to the left of it.
        var ring = UIKit.addImage(-Margin - RingSize, (row.Height - RingSize) / 2, RingSize, RingSize, button);
        ring.Sprite = Assets.Get<Sprite>("Bio_SupportCircle");
        ring.Color = QVConstants.QVColorBlueGlow;
        UIKit.AddText(ring.Node, new(0, 0, RingSize, RingSize), "?", 14);

        var line = UIKit.addImage(Margin, row.Height - LineThickness, row.Width - 2 * Margin, LineThickness, row.View);
        line.Color = QVConstants.QVColorBlueGlow.WithAlpha(0.5f);
    }

    public void HelpTappedForRow(HXIndexPath indexPath)
    {
        var section = sections[indexPath.section];
        if (section.Help.Length == 0) return;

        var popup = new Node(nameof(QVMultipleMessagePopup)).Add<QVMultipleMessagePopup>();
        popup.tutorialMultiStepWithTitleAndMessageAndHighlightFrame(
            section.Title, section.Help, default, FramePosition.BottomRight);
    }

    Section[] CreateSections() =>
    [
        new("", [AddSummary]),
        new("ENVIRONMENT",
            [
                row => AddTolerance(row, QVFacilityZone.Heat),
                row => AddTolerance(row, QVFacilityZone.Pressure),
                row => AddTolerance(row, QVFacilityZone.Oxygen),
                row => AddTolerance(row, QVFacilityZone.Water),
                row => row.AddStat(0, 1, "TOLERANCE SCORE", () => FormatScore(organism.totalToleranceScore())),
            ],
            "Environment: where it begins", "Environment: to bear it and to thrive", "Environment: four bars",
            "Environment: their average"),
        new("SUPPORT RECEIVED",
            [
                row =>
                {
                    row.AddSupport(0, 2, "AVAILABLE", organism.SupportReceived);
                    row.AddOperator(1, 2, static () => "/");
                    row.AddSupport(1, 2, "REQUIRED", organism.SupportRequired);
                },
                row => row.AddStat(0, 1, "SUPPORT SCORE", () => FormatScore(organism.totalSupportScore())),
            ],
            "Support: nobody lives alone", "Support: food, shelter and soil", "Support: three kinds", "Support: the score",
            "Support: microorganisms need none"),
        new("PREDATION", []), // always empty; predation is one of the modifiers
        new("MODIFIERS", [AddModifier],
            "Modifiers: what happens to a species", "Modifiers: pets and poachers", "Modifiers: come with events",
            "Modifiers: what you can do"),
        new("CONSERVATION", [AddConservation, AddSlider],
            "Conservation: when to help", "Conservation: what credits do", "Conservation: takes its time"),
        new("HEALTH",
            [
                row =>
                {
                    row.AddStat(0, 3, "TOLERANCE", () => FormatScore(organism.totalToleranceScore()));
                    row.AddOperator(1, 3, static () => "×");
                    row.AddStat(1, 3, "SUPPORT", () => FormatScore(organism.totalSupportScore()));
                    row.AddOperator(2, 3, static () => "×");
                    row.AddStat(2, 3, "MODIFIERS", () => FormatScore(organism.modifierEffects()));
                },
                row =>
                {
                    row.AddStat(0, 2, "NATURAL HEALTH", () => Health.Format(organism.baseProjectedHealth()));
                    row.AddOperator(1, 2, () => organism.conservation < 0 ? "-" : "+");
                    row.AddStat(1, 2, () => organism.conservation < 0 ? "CULLING" : "CONSERVATION",
                        () => Health.Format(Math.Abs(100 * (float)organism.conservation)));
                },
                row => row.AddHealth(0, 1, "PROJECTED HEALTH", () => organism.totalProjectedHealth()),
                AddHealthBar,
                row =>
                {
                    row.AddStat(0, 2, "BIRTH RATE", () => FormatGrowth(organism.naturalBirthrate()));
                    row.AddOperator(1, 2, static () => "×");
                    row.AddStat(1, 2, "CULTURE EFFECTS",
                        () => Health.Format(100 * organism.growthRate() / organism.naturalBirthrate()));
                },
                row => row.AddStat(0, 1, "TOTAL GROWTH RATE", () => FormatGrowth(organism.growthRate())),
            ],
            "Health: the product", "Health: with conservation", "Health: how fast it changes", "Health: ants and penguins",
            "Health: only a measure"),
        new("SUPPORT OFFERED",
            [
                row =>
                {
                    row.AddSupport(0, 2, "SUPPORT OFFERED", organism.SupportOfferedBase);
                    row.AddOperator(1, 2, static () => "×");
                    row.AddHealth(1, 2, "CURRENT HEALTH", () => organism.currentHealth);
                },
                row => row.AddSupport(0, 1, "TOTAL SUPPORT OFFERED", organism.SupportOffered),
            ],
            "Support offered: to the next", "Support offered: gazelles", "Support offered: depends on health"),
        new("EFFECTS",
            [
                row => AddEffect(row, "Zone_0", "%@ mK/min", organism.heatEffect),
                row => AddEffect(row, "Zone_2", "%@ oxygen ppm/min", organism.oxygenEffect),
                row => AddEffect(row, "Zone_5", "%@ population/min", organism.populationEffect),
                row => AddEffect(row, "Icon_Outpost", "%@/min", organism.moneyEffect, QVConstants.QVFormatCurrencyWithPlus),
            ],
            "Effects: on the world", "Effects: from some genes", "Effects depend on health", "Effects: too small to see"),
        new("GENES", [.. Enumerable.Repeat(AddGene, 5)], "Genes: for reference", "Genes: tap one"),
    ];

    string Title => (organism.IsDraft ? QVLocalization.stringForKey("NEW ORGANISM") : Label.Escape(organism.name)).InCapitals();

    static string FormatScore(double score) => Numbers.Format(score, 2);

    static string FormatGrowth(double rate) => QVLocalization.stringForKey("%.2f%%/min", Numbers.Format(rate, 2));
}
