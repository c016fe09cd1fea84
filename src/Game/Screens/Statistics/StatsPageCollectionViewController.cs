namespace Verdanova.Game;

/// <summary>Shows the pages of the statistics side by side.</summary>
public sealed partial class StatsPageCollectionViewController : QVBaseCollectionViewController
{
    /// <summary>The time unit of a growth rate.</summary>
    public enum TimeRatio { Minute, Hour, Day }

    /// <summary>How to show growth rates in a time unit. The texts are translation keys.</summary>
    /// <param name="HighlightedText">The text with a color for the unit, if it isn't the one that the player has chosen.</param>
    readonly record struct TimeUnit(int Minutes, string Text, string HighlightedText);

    /// <summary>The time units, in the order of <see cref="TimeRatio"/>.</summary>
    static readonly TimeUnit[] timeUnits =
    [
        new(1, "%@/min", "%@/<color=#00ffffff>min</color>"),
        new(60, "%@/hour", "%@/<color=#00ffffff>hour</color>"),
        new(60 * 24, "%@/day", "%@/<color=#00ffffff>day</color>"),
    ];

    public StatsPageViewController controller = null!;

    /// <summary>The time unit that the player has chosen for all pages.</summary>
    public TimeRatio timeRatio;

    /// <summary>
    /// The time unit of the growth rate behind each button. Slow growth can have a longer unit than the player has chosen.
    /// </summary>
    public readonly Dictionary<RKButton, TimeRatio> buttonsTimeRatio = [];

    internal IReadOnlyList<StatsPage> Pages { get; private set; } = [];

    static QVGame QVCurrentGame => QVGame.Current;

    public override int GetNumberOfRowsForCollectionViewInSection(CollectionView collectionView, int section) => Pages.Count;
    public override float GetWidthForRowInCollectionView(CollectionView collectionView, int row) => collectionView.Node.width();

    public override CollectionViewCell GetCellForCollectionViewAtIndexPath(CollectionView collectionView, HXIndexPath indexPath)
    {
        var page = Pages[indexPath.row];
        StatsCell cell = page is MetricPage ? GetCell<MetricCell>() : GetCell<ToleranceCell>();
        cell.Show(indexPath.row, page, QVCurrentGame);
        return cell;
    }

    /// <summary>Updates the pages that are in view. Their lists keep their scroll positions.</summary>
    public void Refresh()
    {
        for (var row = 0; row < Pages.Count; row++)
        {
            if (collectionView.GetCellAtRow(row) is StatsCell cell)
                cell.Show(row, Pages[row], QVCurrentGame);
        }
    }

    /// <summary>
    /// Shows a growth rate. Growth of less than 1 per minute is shown per hour or per day, with the unit highlighted. Losses are
    /// always shown in the unit that the player has chosen.
    /// </summary>
    public void SetAutoTimeframe(RKButton button, Label text, double currentRate, bool currencyFormat)
    {
        var ratio = GetReadableTimeRatio(currencyFormat ? currentRate * QVConstants.QVCurrencyModifier : currentRate);
        buttonsTimeRatio[button] = ratio;
        ShowGrowthRate(ratio, text, currentRate, currencyFormat, isUnitHighlighted: ratio != timeRatio);
    }

    /// <summary>Changes the time unit on all pages to the one that follows the unit behind a button.</summary>
    public void ChangeCurrentTimeframe(RKButton button, Label text, double currentRate, bool currencyFormat)
    {
        var shownRatio = buttonsTimeRatio.GetValueOrDefault(button, timeRatio);
        timeRatio = (TimeRatio)(((int)shownRatio + 1) % timeUnits.Length);
        Refresh();
        // Shows this rate in the chosen unit, even if Refresh has chosen a longer one for it.
        buttonsTimeRatio[button] = timeRatio;
        ShowGrowthRate(timeRatio, text, currentRate, currencyFormat, isUnitHighlighted: false);
    }

    /// <summary>Opens the screen of a place. Leaving that screen leads back to this page.</summary>
    public void QVSiteWasTapped(QVSite selectedCity, int currentSheet)
    {
        StatsPageViewController.statsSheetNumber = currentSheet;
        SiteViewController.Open(selectedCity);
    }

    /// <summary>Opens the hub with the biosphere panel.</summary>
    public void OpenBiosphere()
    {
        AppDelegate.hexButtonLastTapped = GameViewController.HexNames.Biosphere;
        Scenes.Load(nameof(GameViewController));
    }

    protected override void OnCreate()
    {
        List<StatsPage> pages =
        [
            new SummaryPage(),
            new HeatPage(),
            new PressurePage(),
            new OxygenPage(),
            new WaterPage(),
            new BiomassPage(OpenBiosphere),
            new PopulationPage(),
            new MoneyPage(),
        ];
        if (QVCurrentGame.IsInBundle(QVWorldBundle.HistoricalEarths))
            pages.Add(new CampaignPage());
        Pages = pages;
    }

    protected override void OnStart()
    {
        collectionView.DirectTileOpen(collectionView.Node.width() * StatsPageViewController.statsSheetNumber);
        StatsPageViewController.statsSheetNumber = 0;
    }

    /// <summary>Returns a cell that is no longer in view, or else a new one.</summary>
    T GetCell<T>() where T : StatsCell, new()
    {
        if (collectionView.GetReusableCell(typeof(T).Name) is T reusedCell) return reusedCell;

        m_numInstancesCreated++;
        var view = Node.View($"VisibleCounterCellInstance_{m_numInstancesCreated}");
        view.Box.SizeDelta = new(collectionView.Node.width(), collectionView.Node.height());
        var cell = view.Add<T>();
        cell.Build(this);
        return cell;
    }

    /// <summary>
    /// Returns the time unit that the player has chosen or, if the growth would then be shown as 0, a longer one.
    /// </summary>
    /// <param name="rate">The growth per minute, as the player sees it.</param>
    TimeRatio GetReadableTimeRatio(double rate)
    {
        var perMinute = (long)rate;
        var perHour = (long)(rate * 60);
        var perDay = (long)(rate * 60 * 24);
        if (perMinute != 0) return timeRatio;
        if (perHour >= 1) return timeRatio == TimeRatio.Day ? TimeRatio.Day : TimeRatio.Hour;
        return perDay > perHour ? TimeRatio.Day : timeRatio;
    }

    /// <summary>Shows a growth rate in a time unit.</summary>
    /// <param name="ratePerMinute">The growth per minute.</param>
    static void ShowGrowthRate(TimeRatio ratio, Label text, double ratePerMinute, bool isMoney, bool isUnitHighlighted)
    {
        var unit = timeUnits[(int)ratio];
        var rate = ratePerMinute * unit.Minutes;
        var amount = isMoney ? QVConstants.QVFormatCurrencyWithPlus(rate) : QVConstants.QVAddPlusIfNecessary(rate);
        text.Text = QVLocalization.stringForKey(isUnitHighlighted ? unit.HighlightedText : unit.Text, amount);
    }
}
