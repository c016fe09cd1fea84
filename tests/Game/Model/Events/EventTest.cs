using Verdanova.Engine;
using static Verdanova.World.QVFacilityType;

namespace Verdanova.Tests;

/// <summary>
/// The base class for tests of events. Creates a world where any event can happen, with five cities, facilities of all levels, a
/// disabled facility, and two outposts with mines.
/// </summary>
public abstract class EventTest : GameTest
{
    protected EventTest()
    {
        Clock.SetDate(new(2030, 3, 3, 12, 0, 0, DateTimeKind.Utc)); // not a holiday
        CreateSettledWorld("Mars");
    }

    protected static QVGame CurrentWorld => QVGame.Current;
    protected static QVEris Eris => CurrentWorld.eris;

    /// <summary>The latest notice, which is the one that the player reads.</summary>
    protected static Notice LastNotice => Notice.Open[^1];

    protected QVGame CreateSettledWorld(string planet)
    {
        var world = World(planet);
        world.SetupPlanetSpecifics();
        world.hasStarted = true;
        world.tutorialStep = TutorialStep.Infinity;
        world.money = 1e6;
        world.independence = 0.5;

        for (var i = 0; i < 5; i++)
        {
            var city = new QVCity($"City {i}", 0.1 + i * 0.2, 0.5, 0.9) { population = 2e6, habitations = 1000 };
            world.cities.Add(city);
            foreach (var level in (int[])[1, 2, 3, 3, 4, 5])
                city.facilities.Add(new(city)
                {
                    type = Habitations2HabComplex,
                    level = level,
                    levelMax = level,
                    isDisabled = i == 4 && level == 5,
                });
        }
        for (var i = 0; i < 2; i++)
        {
            var outpost = new QVOutpost($"Outpost {i}", 0.2 + i * 0.5, 0.2);
            world.outposts.Add(outpost);
            outpost.modules.AddRange([new(outpost, 0.3, -0.3), new(outpost, 0.6, -0.6)]);
        }

        OpenEmptyScene("GameViewController");
        return world;
    }

    /// <summary>Opens an empty scene with this name, because events only depend on the name of the current screen.</summary>
    protected void OpenEmptyScene(string scene)
    {
        Scenes.Add(scene, static () => new EmptyScene());
        Scenes.Load(scene);
        Step();
    }

    sealed class EmptyScene : Scene
    {
        public override void Build() { }
    }
}
