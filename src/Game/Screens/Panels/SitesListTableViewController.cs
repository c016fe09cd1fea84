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
    public static HXIndexPath LastRow(int section) => new(section, SitesIn(section).Count + 1);

    public override int GetNumberOfSectionsForTableView(TableView tableView) => World.natives.villages.Count > 0 ? 3 : 2;

    public override int GetNumberOfRowsForTableViewInSection(TableView tableView, int section) =>
        SitesIn(section).Count + (section == Villages ? 1 : 2);

    protected override (string Title, string Subtitle, string Icon) HeaderOf(int section) => section switch
    {
        Cities => ("Cities", "Recruit settlers and build your society.", "Zone_5"),
        Outposts => ("Outposts", "Mine the ground and earn credits.", "Icon_Outpost"),
        _ => ("Villages", "The people who have always lived here.", "Icon_Natives"),
    };

    protected override object? DetailsAt(HXIndexPath path) => SiteAt(path);

    protected override void Fill(QVBaseTableViewCell cell, HXIndexPath path)
    {
        base.Fill(cell, path);
        (cell.title.Text, cell.subtitle.Text) = SiteAt(path) switch
        {
            QVCity city => (Label.Escape(city.name), DescribePopulation(city)),
            QVOutpost outpost => (Label.Escape(outpost.name), DescribeMines(outpost)),
            QVVillage village => (Label.Escape(village.name), DescribePopulation(village)),
            _ when path.section == Cities => GetNewSiteRow("+ Found New City", World.newCityPrice()),
            _ => GetNewSiteRow("+ Found New Outpost", World.newOutpostPrice()),
        };
    }

    /// <summary>
    /// Returns the population and its growth per minute. The growth of a full city is 0, because newcomers find no home there.
    /// </summary>
    internal static string DescribePopulation(QVCity city) => QVLocalization.stringForKey("pop. %@ %@", QVConstants.QVFormatPopulation(city.population),
        $"({QVLocalization.stringForKey("%@/min", QVConstants.QVAddPlusIfNecessary(city.IsFull ? 0 : city.cityPopulationGrowthStatus()))})");

    /// <summary>Returns the population, and what threatens the village if it is in danger.</summary>
    static string DescribePopulation(QVVillage village)
    {
        var people = QVConstants.QVFormatPopulation(village.population);
        if (village.Threats() is not [_, ..] threats) return QVLocalization.stringForKey("pop. %@", people);
        var danger = QVLocalization.stringForKey("in danger: %@", World.FormatZones(threats));
        return Label.Colored(QVLocalization.stringForKey("pop. %@ %@", people, $"({danger})"), QVConstants.WarningColor);
    }

    /// <summary>Returns the number of mines, and how many of them are depleted.</summary>
    static string DescribeMines(QVOutpost outpost)
    {
        var depleted = outpost.modules.Count(static mine => mine.isDepleted);
        return depleted == 0 ? FormatMineCount(outpost) : QVLocalization.stringForKey("%@ (%@ depleted)", FormatMineCount(outpost), Numbers.Format(depleted));
    }

    internal static string FormatMineCount(QVOutpost outpost) => outpost.modules.Count == 1
        ? QVLocalization.stringForKey("1 mine")
        : QVLocalization.stringForKey("%lu mines", Numbers.Format(outpost.modules.Count));

    static (string Title, string Price) GetNewSiteRow(string title, double price) =>
        (QVLocalization.stringForKey(title), price > 0 ? QVConstants.QVFormatCurrency(price) : QVLocalization.stringForKey("Free"));
}
