using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Look;

public static partial class Situations
{
    // The 3D scene of the hub without the controls. The worlds cover all kinds of skies, with a
    // sun, a giant planet, or a companion.

    public static void HubSkyMars(HeadlessHost host) => ShowHubSky(host, "Mars");
    public static void HubSkyMoon(HeadlessHost host) => ShowHubSky(host, "Moon");
    public static void HubSkyEuropa(HeadlessHost host) => ShowHubSky(host, "Europa");
    public static void HubSkyTitan(HeadlessHost host) => ShowHubSky(host, "Titan");
    public static void HubSkyRuaumoko(HeadlessHost host) => ShowHubSky(host, "Ruaumoko");
    public static void HubSkyAriel(HeadlessHost host) => ShowHubSky(host, "Ariel");
    public static void HubSkyTriton(HeadlessHost host) => ShowHubSky(host, "Triton");

    static void ShowHubSky(HeadlessHost host, string planet)
    {
        QVArchiver.Save(true, QVConstants.QVHasGivenGDPRConsentUDKey);
        AppDelegate.currentGame = new QVGame(planet) { tutorialStep = TutorialStep.Infinity };
        host.Open(nameof(GameViewController));
        Scenes.Find("SafeArea")!.Active = false;
        host.Step(1);
    }

    /// <summary>Shows the hub on the Moon. The Earth is visible between the edge of the globe and the texts.</summary>
    public static void HubMoon(HeadlessHost host) => OpenHub(host, CreateFirstWorld("Moon"));

    // Four moments of the flight to a new world.

    public static void OpeningFlightBegin(HeadlessHost host) => ShowOpeningFlight(host, 1.5);
    public static void OpeningFlightPast(HeadlessHost host) => ShowOpeningFlight(host, 6.2);
    public static void OpeningFlightTurn(HeadlessHost host) => ShowOpeningFlight(host, 12);
    public static void OpeningFlightWorld(HeadlessHost host) => ShowOpeningFlight(host, 15.5);

    static void ShowOpeningFlight(HeadlessHost host, double seconds)
    {
        VNRemoteResources.Instance.Cinematics["opening_cinematic_enabled"] = true;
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
