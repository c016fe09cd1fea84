using System.Runtime.CompilerServices;
using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Look;

/// <summary>
/// The limited-time event that the README of the configuration contains as an example. The text is read from there.
/// </summary>
public static class ExampleEvent
{
    /// <summary>Makes the example the current event in the settings.</summary>
    public static void Install()
    {
        VNRemoteResources.Instance.DefineResources();
        var group = VNRemoteResources.Instance.LimitedTimeEvents;
        group.Clear();
        foreach (var (key, value) in VNRemoteResources.CreateGroup(Table.Cells(new StringReader(ReadText()))))
            group[key] = value;
    }

    /// <summary>Sets up the example and moves the clock to its third day. The player is then invited to the event.</summary>
    public static void Offer(HeadlessHost host)
    {
        Install();
        host.Clock.SetDate(QVLimitedTimeEvent.StartDate().AddDays(2));
    }

    /// <summary>Sets up the example and starts its world on the third day.</summary>
    public static QVGame InstallAndStartWorld(HeadlessHost host)
    {
        Install();
        return StartWorld(host);
    }

    /// <summary>Starts the world of the event in the settings, whichever it is, on the third day.</summary>
    public static QVGame StartWorld(HeadlessHost host)
    {
        host.Clock.SetDate(QVLimitedTimeEvent.StartDate().AddDays(2));
        var world = AppDelegate.currentGame = QVLimitedTimeEvent.NewWorld();
        world.SetupPlanetSpecifics();
        world.limitedTimeEvent!.Init();
        return world;
    }

    /// <summary>Gives a world what the first milestones of the example require.</summary>
    /// <param name="count">The number of milestones, from 1 to 3.</param>
    public static void ReachMilestones(QVGame world, int count)
    {
        var city = new QVCity { name = "Umbra", x = 0.4, y = 0.4, elevation = 0.95, population = 120 };
        for (var i = 0; i < 3; i++)
            city.facilities.Add(new()
            {
                cityID = city.siteID,
                type = QVFacilityType.Habitations1HabUnit,
                level = 1,
                levelMax = 1,
            });
        world.cities.Add(city);
        if (count > 1)
            world.airPressure = 12000;
        if (count > 2)
            world.baseHeat = 290000;
    }

    static string ReadText([CallerFilePath] string file = "") =>
        File.ReadAllText(Path.Combine(Path.GetDirectoryName(file)!, "../../src/World/Configuration/README.md"))
        .Split("```")[1].TrimStart();
}
