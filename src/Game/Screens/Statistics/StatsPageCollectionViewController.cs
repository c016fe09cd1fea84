namespace Verdanova.Game;

/// <summary>Shows the pages of the statistics side by side.</summary>
public sealed class StatsPageCollectionViewController : QVBaseCollectionViewController
{
    /// <summary>The time unit of a growth rate.</summary>
    public enum TimeRatio { Minute, Hour, Day }

    static readonly (int Minutes, string Text, string MarkedText)[] frames =
    [
        (1, "%@/min", "%@/<color=#00ffffff>min</color>"),
        (60, "%@/hour", "%@/<color=#00ffffff>hour</color>"),
        (60 * 24, "%@/day", "%@/<color=#00ffffff>day</color>"),
    ];

    static QVGame QVCurrentGame => QVGame.Current;
    public StatsPageViewController controller = null!;

    /// <summary>The time unit that the player has chosen for all pages.</summary>
    public TimeRatio timeRatio;

    /// <summary>
    /// The time unit of the growth rate behind each button. Slow growth can have a longer unit than the player has chosen.
    /// </summary>
    public readonly Dictionary<RKButton, TimeRatio> buttonsTimeRatio = [];

    internal IReadOnlyList<StatsPage> Pages { get; private set; } = [];

    protected override void OnCreate()
    {
        Pages =
        [
            new SummaryPage(),
            new HeatPage(), new PressurePage(), new OxygenPage(), new WaterPage(), new BiomassPage(OpenBiosphere), new PopulationPage(), new MoneyPage(),
            .. QVCurrentGame.IsInBundle(QVWorldBundle.HistoricalEarths) ? [new CampaignPage()] : (StatsPage[])[],
        ];
    }

    protected override void OnStart()
    {
        collectionView.DirectTileOpen(collectionView.Node.width() * StatsPageViewController.statsSheetNumber);
        StatsPageViewController.statsSheetNumber = 0;
    }

    public override int GetNumberOfRowsForCollectionViewInSection(CollectionView collectionView, int section) => Pages.Count;
    public override float GetWidthForRowInCollectionView(CollectionView collectionView, int row) => collectionView.Node.width();

    public override CollectionViewCell GetCellForCollectionViewAtIndexPath(CollectionView collectionView, HXIndexPath indexPath)
    {
        var page = Pages[indexPath.row];
        StatsCell cell = page is MetricPage ? PageCell<MetricCell>() : PageCell<ToleranceCell>();
        cell.Show(indexPath.row, page, QVCurrentGame);
        return cell;
    }

    /// <summary>Updates the pages that are in view. Their lists keep their scroll positions.</summary>
    public void Refresh()
    {
        foreach (var row in Enumerable.Range(0, Pages.Count))
            if (collectionView.GetCellAtRow(row) is StatsCell cell) cell.Show(row, Pages[row], QVCurrentGame);
    }

    /// <summary>
    /// Shows a growth rate. Growth of less than 1 per minute is shown per hour or per day, with the unit highlighted. Losses are
    /// always shown in the unit that the player has chosen.
    /// </summary>
    public void SetAutoTimeframe(RKButton button, Label text, double currentRate, bool currencyFormat)
    {
        var (ratio, shown) = (timeRatio, currencyFormat ? currentRate * QVConstants.QVCurrencyModifier : currentRate);
        if ((long)shown == 0)
        {
            var inHour = (long)(shown * 60);
            if (inHour >= 1) ratio = ratio == TimeRatio.Day ? ratio : TimeRatio.Hour;
            else if ((long)(shown * 60 * 24) > inHour) ratio = TimeRatio.Day;
        }
        buttonsTimeRatio[button] = ratio;
        UpdateGrowthRateLable(ratio, text, currentRate, currencyFormat, ratio != timeRatio);
    }

    public void ChangeCurrentTimeframe(RKButton button, Label text, double currentRate, bool currencyFormat)
    {
        timeRatio = (TimeRatio)(((int)buttonsTimeRatio.GetValueOrDefault(button, timeRatio) + 1) % frames.Length);
        Refresh();
        buttonsTimeRatio[button] = timeRatio;
        UpdateGrowthRateLable(timeRatio, text, currentRate, currencyFormat, false);
    }

    public void UpdateGrowthRateLable(TimeRatio timeRatioOverRide, Label text, double currentRate, bool currencyFormat, bool colorHighlight)
    {
        var frame = frames[(int)timeRatioOverRide];
        var rate = currentRate * frame.Minutes;
        text.Text = QVLocalization.stringForKey(colorHighlight ? frame.MarkedText : frame.Text,
            currencyFormat ? QVConstants.QVFormatCurrencyWithPlus(rate) : QVConstants.QVAddPlusIfNecessary(rate));
    }

    /// <summary>Opens the screen of a place. Leaving that screen leads back to this page.</summary>
    public void QVSiteWasTapped(QVSite selectedCity, int currentSheet)
    {
        StatsPageViewController.statsSheetNumber = currentSheet;
        AppDelegate.segueObjectValues["ExamineCityViewController.site"] = selectedCity;
        Scenes.Load(nameof(ExamineCityViewController));
    }

    public void OpenBiosphere()
    {
        AppDelegate.hexButtonLastTapped = "bottomRightButton";
        Scenes.Load(nameof(GameViewController));
    }

    T PageCell<T>() where T : StatsCell, new()
    {
        if (collectionView.GetReusableCell(typeof(T).Name) is T used) return used;
        var view = Node.View($"VisibleCounterCellInstance_{++m_numInstancesCreated}");
        view.Box.SizeDelta = new(collectionView.Node.width(), collectionView.Node.height());
        var cell = view.Add<T>();
        cell.Build(this);
        return cell;
    }
}
