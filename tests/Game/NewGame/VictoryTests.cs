using System.Numerics;
using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Tests;

public class VictoryTests : NewGameTest
{
    [Fact]
    public void A_victory_counts_once_and_unlocks_the_next_world()
    {
        CreateSavedGame(QVFaction.UNSA);
        for (var visit = 0; visit < 2; visit++)
        {
            Open(nameof(VictoryViewController));
            Assert.Equal((1, true), (AppDelegate.victoryCount(), AppDelegate.currentGame.hasBeenVictorious));
            Tap("Keep Playing");
            AssertScreen(nameof(GameViewController));
        }
        Assert.Equal(QVFaction.UNSA, QVArchiver.VictoryHistory().history[0].faction);
        Assert.True(AppDelegate.HasPurchasedPlanet("Venus"));

        Open(nameof(VictoryViewController));
        Tap("Next World");
        var question = Notice.Open.Single();
        Assert.Contains("might spin out of control", question.Text);
        question.Choose(question.Cancel!);
        AssertScreen(nameof(BundleListViewController));
        Assert.Equal("", AppDelegate.currentGame.planetName);
        Assert.True(QVArchiver.AllGames().Single().isPaused);
    }

    [Theory]
    [InlineData("Mars", "The ink is dry")]
    [InlineData("Earth", "By morning, the children")]
    [InlineData("Lethe", "Every city has the cure")]
    [InlineData("Damu", "The last sign")]
    [InlineData("Vaalbara", "This Earth has proved Red right")]
    [InlineData("Chibania", "This Earth has proved Duvu right")]
    [InlineData("Chibania", "This Earth has proved nobody right", 2)]
    [InlineData("Cretacea", "Rozor was right", 1, true)]
    public void The_victory_story_depends_on_the_world(string planet, string expectedBeginning, double pressureFactor = 1,
        bool isParadise = false)
    {
        var world = World(planet);
        world.SetupPlanetSpecifics();
        world.independence = 1;
        world.airPressure *= pressureFactor;
        if (isParadise)
        {
            world.baseHeat = 287000;
            world.airPressure = 100000;
            world.oxygenContent = 210000;
            world.baseSeaLevel = world.idealSeaLevel * 1.08;
            world.biomass = 900000;
        }

        Step(2.1); // until the cached values have expired
        Open(nameof(VictoryViewController));
        var story = Assert.Single(Scenes.FindComponents<Label>(), label => label.Text.StartsWith(expectedBeginning)).Text;
        Assert.Equal(planet == "Chibania", story.Contains("before us")); // only Chibania has natives
    }

    /// <summary>The victory screen takes over the planet in the hub's sky: Earth, Jupiter, or Saturn with its rings.</summary>
    [Theory]
    [InlineData("Moon")]
    [InlineData("Io")]
    [InlineData("Tethys")]
    public void The_planet_in_the_sky_does_not_cover_text_on_the_victory_screen(string planet)
    {
        World(planet).tutorialStep = TutorialStep.Infinity;
        Open(nameof(GameViewController));
        var hub = Scenes.FindComponent<GameViewController>()!;
        hub.StartCoroutine(hub.loadVictory());
        Until(static () => Scenes.Active == nameof(VictoryViewController));
        Step(1);

        var body = Scenes.Find("parentPlane")!.Children[0];
        var radius = body.WorldScale.X / 2 * (body.GetInChildren<Rings>() == null ? 1 : Rings.Outer);
        var edge = Camera.Main!.ToScreen(body.Position - new Vector3(radius, 0, 0)).X;
        Assert.All(Scenes.FindComponents<Label>(),
            label => Assert.True(label.Node.Box.ToScreen(label.Node.Box.Size).X <= edge, label.Text));
    }

    [Fact]
    public void The_ship_on_the_victory_screen_flies_away()
    {
        CreateSavedGame(QVFaction.Gaians);
        Open(nameof(VictoryViewController));
        var flight = Scenes.FindComponent<MoveAlongPath>()!;
        Step(3);
        Assert.Equal((1, 1), (flight.currentWayPointID, flight.Node.LocalScale.X));
        Step(10);
        Assert.Equal((2, 1), (flight.currentWayPointID, flight.speed));
        Assert.InRange(flight.Node.LocalScale.X, 0.5f, 0.95f);
    }
}
