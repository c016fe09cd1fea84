using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Look;

public static partial class Situations
{
    /// <summary>Shows a world that has no defense against an approaching asteroid.</summary>
    public static void AsteroidWithoutDefense(HeadlessHost host) => OpenDefense(host, hasNetwork: false);

    /// <summary>Shows a plan for an expensive mission that takes a long time.</summary>
    public static void AsteroidPlanning(HeadlessHost host)
    {
        OpenDefense(host);
        foreach (var (choice, option) in new[] { (0, 0), (1, 2), (4, 1) })
        {
            var choices = Scenes.FindComponent<WorldkillersViewController>()!.segments;
            host.Tap(HeadlessHost.CenterOf(choices[choice].buttons[option].Node));
        }
        host.Step(0.5);
    }

    public static void AsteroidUnderWay(HeadlessHost host)
    {
        OpenDefense(host);
        AppDelegate.currentGame.SendRescueMission(new(0, 1, 1, 1, 0));
        AppDelegate.currentGame.worldkillerRescueTimer.iterations = 5000;
        host.Step(1);
    }

    /// <summary>Opens the defense screen some hours after the asteroid was discovered.</summary>
    static void OpenDefense(HeadlessHost host, bool hasNetwork = true)
    {
        var world = AppDelegate.currentGame = new("Mars")
        {
            hasStarted = true,
            tutorialStep = TutorialStep.Infinity,
            money = 62000,
        };
        world.orbit.hasBuiltShield = hasNetwork;
        world.StartWorldkiller();
        world.worldkillerTimer.iterations = world.worldkillerTimer.iterationThreshold * 2 / 5;

        host.Open(nameof(WorldkillersViewController));
        host.Step(1);
    }
}
