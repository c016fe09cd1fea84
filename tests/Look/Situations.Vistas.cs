using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Look;

// Views from the ground of a world, in the stages of its development and during disasters.
public static partial class Situations
{
    public static void VisualizationDomes(HeadlessHost host) => ShowGround(host, FirstWorld(), "VisualizationEarlyStage");

    public static void VisualizationLakes(HeadlessHost host) => ShowGround(host, HalfwayMars(), "VisualizationMetaphase");

    public static void VisualizationForests(HeadlessHost host) => ShowGround(host, LivingMars(), "VisualizationLaterStage");

    public static void Flood(HeadlessHost host) => ShowGround(host, LivingMars(), "Flood");
    public static void Snow(HeadlessHost host) => ShowGround(host, LivingMars(), "Snow");
    public static void Lava(HeadlessHost host) => ShowGround(host, LivingMars(), "LavaScene");

    /// <summary>
    /// Shows the ground of Europa. Without air, stars are visible by day, and so is the planet that the moon orbits.
    /// </summary>
    public static void VisualizationEuropa(HeadlessHost host) =>
        ShowGround(host, FirstWorld("Europa"), "VisualizationEarlyStage");

    /// <summary>
    /// Shows the middle of the dream that the guide offers, in which the player sees what the world may become.
    /// </summary>
    public static void Dream(HeadlessHost host)
    {
        OpenHub(host, HalfwayMars(), TutorialStep.WorldViewPlanet);
        host.Tap(HeadlessHost.CenterOf(Scenes.FindComponent<GameViewController>()!.headerRightButtonObject!));
        host.Step(4);
        HearOut(host);
        Notice.Open[0].Choose(Notice.Open[0].Yes);
        host.Step(16);
    }

    static QVGame HalfwayMars()
    {
        var world = LivingMars();
        world.airPressure = 55000;
        world.oxygenContent = 100000;
        world.baseSeaLevel = 260000;
        world.biomass = 200000;
        return world;
    }

    static void ShowGround(HeadlessHost host, QVGame world, string scene)
    {
        AppDelegate.currentGame = world;
        host.Open(scene);
        host.Step(7);
        foreach (var notice in Notice.Open.ToArray())
            notice.Close();
        host.Step(1);
    }
}
