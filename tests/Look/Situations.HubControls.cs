using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Look;

public static partial class Situations
{
    /// <summary>Shows the hub with the speed wheel open.</summary>
    public static void HubSpeed(HeadlessHost host)
    {
        Hub(host);
        host.Tap("Canvas/SafeArea/SpeedButton");
        host.Step(0.5);
    }

    public static void HubSpeedHelp(HeadlessHost host)
    {
        HubSpeed(host);
        host.Tap("Canvas/SafeArea/parent/HelpButton");
        host.Step(0.6);
    }

    /// <summary>Shows the hub with the focus on a button, after a few presses of the Tab key.</summary>
    public static void HubKeyboardFocus(HeadlessHost host)
    {
        Hub(host);
        for (var i = 0; i < 6; i++)
            host.PressKey(Key.Tab);
    }

    /// <summary>Shows the planet view: the globe alone, with a few buttons at the edges.</summary>
    public static void HubPlanetView(HeadlessHost host)
    {
        OpenSettledHub(host).rightButtonTapped();
        host.Step(4);
    }

    /// <summary>Shows the estimates for a fast-forward of nine hours.</summary>
    public static void FastForward(HeadlessHost host)
    {
        var hub = OpenSettledHub(host);
        hub.ShowFastForwardPopup();
        Scenes.FindComponent<Slider>()!.Value = 9;
        host.Step(0.6);
    }

    /// <summary>Shows the question before a fast-forward of nine hours, in which the sea would rise over an outpost.</summary>
    public static void FastForwardLoss(HeadlessHost host)
    {
        FastForward(host);
        QVGame.Current.outposts[0].elevation = -0.1;
        QVArchiver.LoadAll().op = 100;
        host.Tap(HeadlessHost.CenterOf(Scenes.FindComponent<QVPermissionPopup>()!.yesButton.Node));
        host.Step(0.6);
    }

    /// <summary>Shows the cities panel of a settled world, with the details of one place.</summary>
    public static void CitiesPanel(HeadlessHost host)
    {
        OpenSettledHub(host);
        OpenPanel(host, "centerButton");
        TapRow(host, 1);
    }

    /// <summary>Shows the cities panel of an uninhabited world, after the guide has explained what to do.</summary>
    public static void CitiesPanelTutorial(HeadlessHost host)
    {
        OpenHub(host, CreateFirstWorld(), TutorialStep.CitiesSection);
        OpenPanel(host, "centerButton");
        SkipGuideTexts(host);
    }

    /// <summary>Shows the hub a few hours before an asteroid strikes.</summary>
    public static void HubAsteroid(HeadlessHost host)
    {
        var world = new QVGame("Mars") { tutorialStep = TutorialStep.Infinity };
        AppDelegate.currentGame = world;
        world.StartWorldkiller();
        OpenHub(host, world);
    }

    /// <summary>Shows the missions panel with the details of the newest mission.</summary>
    public static void Missions(HeadlessHost host)
    {
        host.Tap(HeadlessHost.CenterOf(OpenSettledHub(host).priorityDesc!.Node));
        host.Step(2.5);
    }

    /// <summary>
    /// Shows the missions panel with two dangers that will kill people within a day. The earlier one comes first in the list.
    /// </summary>
    public static void MissionsInDanger(HeadlessHost host)
    {
        var world = CreateFirstWorld();
        world.baseHeat = 282400;
        world.airPressure = 100000;
        world.oxygenContent = 210000;
        world.baseSeaLevel = 690000;
        world.biomass = 181000;
        world.cities.Add(new("Aurora", 0.5, 0.5, 0.9) { population = 409_000_000 });
        world.effects.AddEvent("Weather", Effect.Oxygen, -30);

        OpenHub(host, world);
        world.currentMissions.Clear();
        world.incrementResources(1, 1);
        CloseNotices();

        host.Tap(HeadlessHost.CenterOf(Scenes.FindComponent<GameViewController>()!.priorityDesc!.Node));
        host.Step(2.5);
    }

    /// <summary>Opens the hub of a world that has been played for 24 hours.</summary>
    static GameViewController OpenSettledHub(HeadlessHost host)
    {
        new AutomaticPlayer(host.Clock, "Mars", QVFaction.Gaians).Play(24);
        CloseNotices();
        var world = AppDelegate.currentGame;
        world.tutorialStep = TutorialStep.Infinity;
        OpenHub(host, world);
        return Scenes.FindComponent<GameViewController>()!;
    }
}
