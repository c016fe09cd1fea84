using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Look;

// Views from the ground of a world, in the stages of its development and during disasters.
public static partial class Situations
{
    public static void VisualizationDomes(HeadlessHost host) => ShowGround(host, CreateFirstWorld(), "VisualizationEarlyStage");

    public static void VisualizationLakes(HeadlessHost host) => ShowGround(host, CreateHalfwayMars(), "VisualizationMetaphase");

    public static void VisualizationForests(HeadlessHost host) => ShowGround(host, CreateLivingMars(), "VisualizationLaterStage");

    public static void Flood(HeadlessHost host) => ShowGround(host, CreateLivingMars(), "Flood");
    public static void Snow(HeadlessHost host) => ShowGround(host, CreateLivingMars(), "Snow");
    public static void Lava(HeadlessHost host) => ShowGround(host, CreateLivingMars(), "LavaScene");

    /// <summary>
    /// Shows the ground of Europa. Without air, stars are visible by day, and so is the planet that the moon orbits.
    /// </summary>
    public static void VisualizationEuropa(HeadlessHost host) =>
        ShowGround(host, CreateFirstWorld("Europa"), "VisualizationEarlyStage");

    /// <summary>
    /// Shows the middle of the dream that the guide offers, in which the player sees what the world may become.
    /// </summary>
    public static void Dream(HeadlessHost host)
    {
        OpenHub(host, CreateHalfwayMars(), TutorialStep.WorldViewPlanet);
        host.Tap(HeadlessHost.CenterOf(Scenes.FindComponent<GameViewController>()!.headerRightButtonObject!));
        host.Step(4);
        SkipGuideTexts(host);
        Notice.Open[0].Choose(Notice.Open[0].Yes);
        host.Step(16);
    }

    static QVGame CreateHalfwayMars()
    {
        var world = CreateLivingMars();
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
        CloseNotices();
        host.Step(1);
    }
}
