namespace Verdanova.Game;

/// <summary>The places on the world, and what founds another one.</summary>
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

    /// <summary>None for a header and for what founds another one.</summary>
    public static QVSite? SiteAt(HXIndexPath path) => SitesIn(path.section).ElementAtOrDefault(path.row - 1);

    /// <summary>That in which another one is founded.</summary>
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

    /// <summary>And how their number changes: whoever comes to a full city finds no home.</summary>
    internal static string DescribePopulation(QVCity city) => QVLocalization.stringForKey("pop. %@ %@", QVConstants.QVFormatPopulation(city.population),
        $"({QVLocalization.stringForKey("%@/min", QVConstants.QVAddPlusIfNecessary(city.IsFull ? 0 : city.cityPopulationGrowthStatus()))})");

    /// <summary>And what they may soon have to flee from.</summary>
    static string DescribePopulation(QVVillage village)
    {
        var people = QVConstants.QVFormatPopulation(village.population);
        if (village.Threats() is not [_, ..] threats) return QVLocalization.stringForKey("pop. %@", people);
        var danger = QVLocalization.stringForKey("in danger: %@", World.FormatZones(threats));
        return Label.Colored(QVLocalization.stringForKey("pop. %@ %@", people, $"({danger})"), QVConstants.WarningColor);
    }

    /// <summary>And how many of them bring nothing any more.</summary>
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
