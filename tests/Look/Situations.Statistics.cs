using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Look;

public static partial class Situations
{
    public static void Statistics(HeadlessHost host) => OpenStatistics(host, BusyMars(), 0);

    public static void StatisticsHeat(HeadlessHost host) => OpenStatistics(host, BusyMars(), 1);

    /// <summary>Nothing lives here, and nobody.</summary>
    public static void StatisticsYoung(HeadlessHost host) => OpenStatistics(host, FirstWorld(), 0);

    public static void StatisticsCampaign(HeadlessHost host)
    {
        var world = AppDelegate.currentGame = new("Rodinia");
        world.SetupPlanetSpecifics();
        OpenStatistics(host, world, 2);
    }

    static void OpenStatistics(HeadlessHost host, QVGame world, int page)
    {
        new Node(nameof(DataStorage)).Add<DataStorage>();
        (AppDelegate.currentGame, world.tutorialStep) = (world, TutorialStep.Infinity);
        StatsPageViewController.statsSheetNumber = page;
        host.Open(nameof(StatsPageViewController));
        host.Step(1);
    }

    /// <summary>Late, and every city works on it.</summary>
    static QVGame BusyMars()
    {
        var world = AppDelegate.currentGame = LivingMars();
        string[] names = ["New Kyoto", "Port Meridian", "Aurora", "Tharsis Landing", "Valles", "Hellas Deep", "Silverlake", "Point Ares"];
        world.cities.RemoveRange(names.Length, world.cities.Count - names.Length);
        foreach (var (i, city) in world.cities.Index())
        {
            (city.name, city.population) = (names[i], 31_415_926 / (i + 1));
            city.facilities.Clear();
            for (var slot = 0; slot < 12; slot++)
                city.facilities.Add(new()
                {
                    facilityID = GraphicExtensions.RandomStringOfLength(32),
                    cityID = city.siteID,
                    type = (QVFacilityType)(1 + (i * 7 + slot * 5) % ((int)QVFacilityType.Count - 1)),
                    level = 1 + (i + slot) % 5,
                    levelMax = 1 + (i + slot) % 5,
                });
        }
        return world;
    }
}
