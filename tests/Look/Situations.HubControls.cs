using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Look;

public static partial class Situations
{
    /// <summary>The wheel around the corner, a moment after a tap on the speed button.</summary>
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

    /// <summary>Some buttons further on with the Tab key.</summary>
    public static void HubByKeys(HeadlessHost host)
    {
        Hub(host);
        for (var i = 0; i < 6; i++) host.PressKey(Key.Tab);
    }

    /// <summary>The world alone, and the buttons at the edges.</summary>
    public static void HubPlanetView(HeadlessHost host)
    {
        EnterSettledHub(host).rightButtonTapped();
        host.Step(4);
    }

    /// <summary>What nine hours make of a settled world.</summary>
    public static void FastForward(HeadlessHost host)
    {
        var hub = EnterSettledHub(host);
        hub.ShowFastForwardPopup();
        Scenes.FindComponent<Slider>()!.Value = 9;
        host.Step(0.6);
    }

    /// <summary>Nine hours in which the sea would rise over an outpost.</summary>
    public static void FastForwardLoss(HeadlessHost host)
    {
        FastForward(host);
        (QVGame.Current.outposts[0].elevation, QVArchiver.LoadAll().op) = (-0.1, 100);
        host.Tap(HeadlessHost.CenterOf(Scenes.FindComponent<QVPermissionPopup>()!.yesButton.Node));
        host.Step(0.6);
    }

    /// <summary>The places of a world after months, one of them chosen.</summary>
    public static void CitiesPanel(HeadlessHost host)
    {
        EnterSettledHub(host);
        OpenPanel(host, "centerButton");
        TapRow(host, 1);
    }

    /// <summary>Nobody lives on the world yet, and the guide shows what to do about it.</summary>
    public static void CitiesPanelTutorial(HeadlessHost host)
    {
        OpenHub(host, FirstWorld(), TutorialStep.CitiesSection);
        OpenPanel(host, "centerButton");
        HearOut(host);
    }

    /// <summary>Hours are left until it strikes.</summary>
    public static void HubAsteroid(HeadlessHost host)
    {
        var world = new QVGame("Mars") { tutorialStep = TutorialStep.Infinity };
        AppDelegate.currentGame = world;
        world.StartWorldkiller();
        OpenHub(host, world);
    }

    /// <summary>What there is to do, with the details of the newest mission.</summary>
    public static void Missions(HeadlessHost host)
    {
        host.Tap(HeadlessHost.CenterOf(EnterSettledHub(host).priorityDesc!.Node));
        host.Step(2.5);
    }

    /// <summary>Two things will end lives by tomorrow: the first one comes first.</summary>
    public static void MissionsInDanger(HeadlessHost host)
    {
        var world = FirstWorld();
        (world.baseHeat, world.airPressure, world.oxygenContent, world.baseSeaLevel, world.biomass) = (282400, 100000, 210000, 690000, 181000);
        world.cities.Add(new("Aurora", 0.5, 0.5, 0.9) { population = 409_000_000 });
        world.effects.addEntryWithEffects("Weather", new("oxygen", "-30"));
        OpenHub(host, world);
        world.currentMissions.Clear();
        world.incrementResources(1, 1);
        foreach (var notice in Notice.Open.ToArray()) notice.Close();
        host.Tap(HeadlessHost.CenterOf(Scenes.FindComponent<GameViewController>()!.priorityDesc!.Node));
        host.Step(2.5);
    }

    /// <summary>A world on which somebody has played for a day.</summary>
    static GameViewController EnterSettledHub(HeadlessHost host)
    {
        new StartingSpecies(host.Clock, "Mars", QVFaction.Gaians).Play(24);
        foreach (var notice in Notice.Open.ToArray()) notice.Close();
        var world = AppDelegate.currentGame;
        world.tutorialStep = TutorialStep.Infinity;
        OpenHub(host, world);
        return Scenes.FindComponent<GameViewController>()!;
    }
}
