namespace Verdanova.Game;

/// <summary>
/// Lists the cities, outposts, and villages of the world. The sections for cities and outposts end with a row for founding
/// another one.
/// </summary>
public sealed class SitesListTableViewController : PanelTableViewController
{
    public const int Cities = 0, Outposts = 1, Villages = 2;

    static QVGame World => AppDelegate.currentGame;

    public static IReadOnlyList<QVSite> SitesIn(int section) => section switch
    {
        Cities => World.cities,
        Outposts => World.outposts,
        _ => World.natives.villages,
    };

    /// <summary>Returns the place in a row, or null for headers and for the rows that found a new place.</summary>
    public static QVSite? SiteAt(HXIndexPath path) => SitesIn(path.section).ElementAtOrDefault(path.row - 1);

    /// <summary>Returns the row for founding another city or outpost.</summary>
    public static HXIndexPath GetNewSiteRow(int section) => new(section, SitesIn(section).Count + 1);

    /// <summary>
    /// Returns the population and its growth per minute. The growth of a full city is 0, because newcomers find no home there.
    /// </summary>
    internal static string DescribePopulation(QVCity city)
    {
        var growth = city.IsFull ? 0 : city.cityPopulationGrowthStatus();
        var growthPerMinute = QVLocalization.stringForKey("%@/min", QVConstants.QVAddPlusIfNecessary(growth));
        return QVLocalization.stringForKey("pop. %@ %@", QVConstants.QVFormatPopulation(city.population), $"({growthPerMinute})");
    }

    internal static string FormatMineCount(QVOutpost outpost) => outpost.modules.Count == 1
        ? QVLocalization.stringForKey("1 mine")
        : QVLocalization.stringForKey("%lu mines", Numbers.Format(outpost.modules.Count));

    public override int GetNumberOfSectionsForTableView(TableView tableView) => World.natives.villages.Count > 0 ? 3 : 2;

    public override int GetNumberOfRowsForTableViewInSection(TableView tableView, int section)
    {
        var extraRows = section == Villages ? 1 : 2; // the header, and the row for founding another place
        return SitesIn(section).Count + extraRows;
    }

    protected override (string Title, string Subtitle, string Icon) HeaderOf(int section) => section switch
    {
        Cities => ("Cities", "Recruit settlers and build your society.", "Zone_5"),
        Outposts => ("Outposts", "Mine the ground and earn credits.", "Icon_Outpost"),
        _ => ("Villages", "The people who have always lived here.", "Icon_Natives"),
    };

    protected override object? GetDetails(HXIndexPath path) => SiteAt(path);

    protected override void Fill(QVBaseTableViewCell cell, HXIndexPath path)
    {
        base.Fill(cell, path);
        var site = SiteAt(path);
        if (site == null)
        {
            FillNewSiteRow(cell, path.section);
            return;
        }

        cell.title.Text = Label.Escape(site.name);
        cell.subtitle.Text = site switch
        {
            QVCity city => DescribePopulation(city),
            QVOutpost outpost => DescribeMines(outpost),
            QVVillage village => DescribePopulation(village),
            _ => "",
        };
    }

    /// <summary>Fills the row for founding another city or outpost, which shows the price.</summary>
    static void FillNewSiteRow(QVBaseTableViewCell cell, int section)
    {
        var price = section == Cities ? World.newCityPrice() : World.newOutpostPrice();
        cell.title.Text = QVLocalization.stringForKey(section == Cities ? "+ Found New City" : "+ Found New Outpost");
        cell.subtitle.Text = price > 0 ? QVConstants.QVFormatCurrency(price) : QVLocalization.stringForKey("Free");
    }

    /// <summary>Returns the population, and what threatens the village if it is in danger.</summary>
    static string DescribePopulation(QVVillage village)
    {
        var population = QVConstants.QVFormatPopulation(village.population);
        var threats = village.FindThreats();
        if (threats.Count == 0) return QVLocalization.stringForKey("pop. %@", population);

        var danger = QVLocalization.stringForKey("in danger: %@", QVGame.FormatChanges(threats));
        return Label.Colored(QVLocalization.stringForKey("pop. %@ %@", population, $"({danger})"), QVConstants.WarningColor);
    }

    /// <summary>Returns the number of mines, and how many of them are depleted.</summary>
    static string DescribeMines(QVOutpost outpost)
    {
        var mines = FormatMineCount(outpost);
        var depletedMines = outpost.modules.Count(static mine => mine.isDepleted);
        if (depletedMines == 0) return mines;
        return QVLocalization.stringForKey("%@ (%@ depleted)", mines, Numbers.Format(depletedMines));
    }
}
