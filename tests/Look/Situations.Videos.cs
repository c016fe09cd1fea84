using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Look;

public static partial class Situations
{
    /// <summary>Shows the hub after a transmission has arrived from a ship on its way to the world.</summary>
    public static void Transmission(HeadlessHost host)
    {
        OpenHub(host, CreateFirstWorld());
        AppDelegate.adManager.RewardTimerFinished();
        host.Step(5);
    }

    /// <summary>Shows the hub with the ship that sends a transmission. The settings determine whether it is visible.</summary>
    public static void TransmissionShip(HeadlessHost host)
    {
        OpenHub(host, CreateFirstWorld());
        VNRemoteResources.Instance.Rewards["incoming_transmission_ship"] = "ship";
        AppDelegate.adManager.RewardTimerFinished();
        host.Step(9);
    }

    /// <summary>Shows what a transmission offers.</summary>
    public static void TransmissionOffer(HeadlessHost host)
    {
        Transmission(host);
        AppDelegate.adManager.ShowRewardPopup(AdLocation.IncomingTransmission, AdReward.AdOPs);
        host.Step(2);
    }

    /// <summary>Shows the offer of a boost that will be added to what is left of the last one.</summary>
    public static void TransmissionBoost(HeadlessHost host)
    {
        Transmission(host);
        AppDelegate.currentGame.cultureBoostSecondsRemaining = 4 * 3600;
        AppDelegate.adManager.ShowRewardPopup(AdLocation.IncomingTransmission, AdReward.CreditBoostBoth);
        host.Step(2);
    }

    /// <summary>Shows the hub while an airship floats past the world.</summary>
    public static void Visitor(HeadlessHost host) => ShowVisitor(host, "airship");

    public static void VisitorMeteorite(HeadlessHost host) => ShowVisitor(host, "meteorite");

    public static void VisitorSatellite(HeadlessHost host) => ShowVisitor(host, "satellite");

    /// <summary>Shows the question whether to fly to the airship.</summary>
    public static void VisitorQuestion(HeadlessHost host)
    {
        Visitor(host);
        host.Tap("Advertisement");
        host.Step(1);
    }

    /// <summary>Shows what the player has found at the airship.</summary>
    public static void VisitorFound(HeadlessHost host)
    {
        VisitorQuestion(host);
        host.Tap("QVPermissionPopup/popupView/yesButton");
        host.Step(1);
    }

    // The films from neighboring worlds, some seconds after they have begun.

    public static void FilmEvening(HeadlessHost host) => PlayFilm(host, "Evening on Mars", 7);
    public static void FilmSea(HeadlessHost host) => PlayFilm(host, "A sea without a shore");
    public static void FilmWings(HeadlessHost host) => PlayFilm(host, "Wings");
    public static void FilmLife(HeadlessHost host) => PlayFilm(host, "A few hundred years", 9);
    public static void FilmShip(HeadlessHost host) => PlayFilm(host, "Mail from home", 3);
    public static void FilmSpeaker(HeadlessHost host) => PlayFilm(host, "Olivia Stein");

    static void PlayFilm(HeadlessHost host, string title, double seconds = 4)
    {
        AddSafeArea();
        Game.RewardVideo.Play(title);
        host.Step(1);
        HeadlessHost.StepUntil(static () => Scenes.FindComponents<WorldSphere>() is [{ IsFinished: true }]);
        host.Step(seconds);
    }

    static void ShowVisitor(HeadlessHost host, string kind)
    {
        var visitor = new Node("Visitor") { SurvivesSceneChanges = true }.Add<SpecialAdvertisement>();
        OpenHub(host, CreateFirstWorld());
        visitor.clickLast = kind;
        visitor.RewardVideoReady();
        host.Step(4);
    }
}
