using Verdanova.Engine;
using Verdanova.Game;
using Verdanova.Look;

namespace Verdanova.Tests;

public class ScreenChangeTests : GameTest
{
    /// <summary>What a screen takes along into the next one, such as the globe, must not become more with each of them.</summary>
    [Fact]
    public void Whoever_goes_through_all_screens_leaves_nothing_behind()
    {
        var world = World();
        (world.hasStarted, world.tutorialStep) = (true, TutorialStep.Infinity);
        world.cities.Add(new("Kasei", 0.6, 0.4));
        world.outposts.Add(new("Iron Ridge", 0.3, 0.6));
        var screens = AllScreens.Prepare();

        Assert.Equal(GoThroughAll(), GoThroughAll());

        string GoThroughAll()
        {
            foreach (var screen in screens)
            {
                Host.Open(screen);
                Step(0.2);
                Assert.Equal(screen, Scenes.Active);
            }
            Host.Open(nameof(GameViewController));
            var hub = Scenes.First<GameViewController>()!;
            hub.StartRoutine(hub.loadVictory()); // the body in the sky comes along
            Until(() => Scenes.Active == nameof(VictoryViewController));
            Host.Open(nameof(MainMenu));
            return string.Join('\n', Scenes.Roots.Where(root => root.SurvivesSceneChanges)
                .SelectMany(root => root.GetAllBelow<Component>(includeInactive: true)).Select(part => part.ToString()).Order());
        }
    }
}
