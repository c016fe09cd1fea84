using System.Runtime.CompilerServices;
using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Look;

/// <summary>The event that the configuration's documentation describes, as it stands there.</summary>
public static class ExampleEvent
{
    /// <summary>It is offered from now on, and its third day has come.</summary>
    public static void Offer(HeadlessHost host)
    {
        VNRemoteResources.Instance.DefineResources();
        var group = VNRemoteResources.Instance.LimitedTimeEvents!;
        group.Clear();
        foreach (var (key, value) in VNRemoteResources.Settings(Table.Cells(new StringReader(Text())))) group[key] = value;
        host.Clock.SetDate(QVLimitedTimeEvent.StartDate().AddDays(2));
    }

    /// <summary>Its world, in play.</summary>
    public static QVGame Begin(HeadlessHost host)
    {
        Offer(host);
        var world = AppDelegate.currentGame = QVLimitedTimeEvent.NewWorld();
        world.SetupPlanetSpecifics();
        world.limitedTimeEvent!.Init();
        return world;
    }

    static string Text([CallerFilePath] string file = "") =>
        File.ReadAllText(Path.Combine(Path.GetDirectoryName(file)!, "../../src/Game/Configuration/README.md")).Split("```")[1].TrimStart();
}
