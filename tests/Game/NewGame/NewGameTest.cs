using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Tests;

/// <summary>The base class for tests of the screens before and after a game.</summary>
public abstract class NewGameTest : GameTest
{
    protected NewGameTest()
    {
        QVArchiver.Save(["Mars", "Mercury", "Moon"], "QVAvailablePlanets");
        QVArchiver.Save(true, QVConstants.QVHasGivenGDPRConsentUDKey);
    }

    protected static string CreateSavedGame(QVFaction faction)
    {
        var world = World();
        world.SetupPlanetSpecifics();
        world.setFaction(faction);
        world.hasStarted = true;
        world.SaveChange();
        return world.gameID;
    }

    protected void Open(string scene)
    {
        Host.Open(scene);
        Step(0.3);
    }

    /// <summary>Taps the button with the specified text.</summary>
    protected void Tap(string text) =>
        Host.Tap(HeadlessHost.CenterOf(Scenes.FindComponents<RKButton>()
        .Find(button => button.Node.GetInChildren<Label>()?.Text == text)!.Node));

    protected void AssertScreen(string scene)
    {
        Step(0.1);
        Assert.Equal(scene, Scenes.Active);
    }
}
