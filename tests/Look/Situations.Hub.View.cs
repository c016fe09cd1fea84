using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Look;

public static partial class Situations
{
    // The 3D scene of the hub without the controls. The worlds cover all kinds of skies, with a
    // sun, a giant planet, or a companion.

    public static void HubSkyMars(HeadlessHost host) => HubSky(host, "Mars");
    public static void HubSkyMoon(HeadlessHost host) => HubSky(host, "Moon");
    public static void HubSkyEuropa(HeadlessHost host) => HubSky(host, "Europa");
    public static void HubSkyTitan(HeadlessHost host) => HubSky(host, "Titan");
    public static void HubSkyRuaumoko(HeadlessHost host) => HubSky(host, "Ruaumoko");
    public static void HubSkyAriel(HeadlessHost host) => HubSky(host, "Ariel");
    public static void HubSkyTriton(HeadlessHost host) => HubSky(host, "Triton");

    static void HubSky(HeadlessHost host, string planet)
    {
        QVArchiver.Save(true, QVConstants.QVHasGivenGDPRConsentUDKey);
        AppDelegate.currentGame = new QVGame(planet) { tutorialStep = TutorialStep.Infinity };
        host.Open(nameof(GameViewController));
        Scenes.Find("SafeArea")!.Active = false;
        host.Step(1);
    }

    /// <summary>Shows the hub on the Moon. The Earth is visible between the edge of the globe and the texts.</summary>
    public static void HubMoon(HeadlessHost host) => OpenHub(host, FirstWorld("Moon"));

    // Four moments of the flight to a new world.

    public static void OpeningFlightBegin(HeadlessHost host) => OpeningFlight(host, 1.5);
    public static void OpeningFlightPast(HeadlessHost host) => OpeningFlight(host, 6.2);
    public static void OpeningFlightTurn(HeadlessHost host) => OpeningFlight(host, 12);
    public static void OpeningFlightWorld(HeadlessHost host) => OpeningFlight(host, 15.5);

    static void OpeningFlight(HeadlessHost host, double seconds)
    {
        VNRemoteResources.Instance.Cinematics!["opening_cinematic_enabled"] = true;
        QVArchiver.Save(true, QVConstants.QVHasGivenGDPRConsentUDKey);
        AppDelegate.currentGame = new QVGame("Mars");
        host.Open(nameof(GameViewController));
        VNRemoteResources.Instance.DefineResources(); // so that other situations start without the flight
        host.Step(seconds);
    }

    /// <summary>Shows the popup that asks signed-in players to take a screenshot of their cloud ID.</summary>
    public static void HubCloudId(HeadlessHost host)
    {
        CloudSaveManager.instance.firebaseLabel = "w7Rk2mQx9TzLp4VbN8sJ";
        Hub(host);
    }
}
