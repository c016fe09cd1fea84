using System.Runtime.CompilerServices;
using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Look;

/// <summary>The event that the configuration's documentation describes, as it stands there.</summary>
public static class ExampleEvent
{
    /// <summary>It is the event of these days, whenever they are.</summary>
    public static void PutUp()
    {
        VNRemoteResources.Instance.DefineResources();
        var group = VNRemoteResources.Instance.LimitedTimeEvents!;
        group.Clear();
        foreach (var (key, value) in VNRemoteResources.Settings(Table.Cells(new StringReader(Text())))) group[key] = value;
    }

    /// <summary>And its third day has come.</summary>
    public static void Offer(HeadlessHost host)
    {
        PutUp();
        host.Clock.SetDate(QVLimitedTimeEvent.StartDate().AddDays(2));
    }

    /// <summary>Its world, in play.</summary>
    public static QVGame Begin(HeadlessHost host)
    {
        PutUp();
        return Play(host);
    }

    /// <summary>The world of the event that the settings describe, on its third day.</summary>
    public static QVGame Play(HeadlessHost host)
    {
        host.Clock.SetDate(QVLimitedTimeEvent.StartDate().AddDays(2));
        var world = AppDelegate.currentGame = QVLimitedTimeEvent.NewWorld();
        world.SetupPlanetSpecifics();
        world.limitedTimeEvent!.Init();
        return world;
    }

    /// <summary>What its milestones ask for, up to one of them.</summary>
    public static void Reach(QVGame world, int count)
    {
        var city = new QVCity { name = "Umbra", x = 0.4, y = 0.4, elevation = 0.95, population = 120 };
        for (var i = 0; i < 3; i++)
            city.facilities.Add(new() { cityID = city.siteID, type = QVFacilityType.Habitations1HabUnit, level = 1, levelMax = 1 });
        world.cities.Add(city);
        if (count > 1) world.airPressure = 12000;
        if (count > 2) world.baseHeat = 290000;
    }

    static string Text([CallerFilePath] string file = "") =>
        File.ReadAllText(Path.Combine(Path.GetDirectoryName(file)!, "../../src/World/Configuration/README.md")).Split("```")[1].TrimStart();
}
