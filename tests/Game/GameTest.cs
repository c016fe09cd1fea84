using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Tests;

/// <summary>A fresh installation for every test: no saves, no notices, a clock that stands still, the same luck every time.</summary>
public abstract class GameTest : IDisposable
{
    readonly HeadlessHost host = new();

    protected GameTest()
    {
        Chance.Shared.Seed(1);
        VNRemoteResources.Instance.DefineResources();
        QVLocalization.currentLanguage = "";
        QVFacility.facilities.Clear();
        AppDelegate.currentGame = new QVGame();
    }

    protected ManualClock Clock => host.Clock;

    public void Dispose()
    {
        foreach (var notice in Notice.Open.ToArray()) notice.Close();
        Disk.Next = null;
        host.Dispose();
        GC.SuppressFinalize(this);
    }

    /// <summary>Closes the game and opens it again: what is left is on the disk.</summary>
    protected static void Restart() => Loop.Reset();

    protected void Step() => host.Step();

    /// <summary>A new world, in play.</summary>
    protected static QVGame World(string planet = "Mars") => AppDelegate.currentGame = new QVGame(planet);
}
