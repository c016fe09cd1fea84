using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Look;

public static partial class Situations
{
    /// <summary>A ship on its way to this world has something to tell.</summary>
    public static void Transmission(HeadlessHost host)
    {
        OpenHub(host, FirstWorld());
        AppDelegate.adManager.RewardTimerFinished();
        host.Step(5);
    }

    /// <summary>What it offers.</summary>
    public static void TransmissionOffer(HeadlessHost host)
    {
        Transmission(host);
        AppDelegate.adManager.ShowRewardPopup(AdLocation.IncomingTransmission, AdReward.AdOPs);
        host.Step(2);
    }

    /// <summary>A boost is added to what is left of the last one.</summary>
    public static void TransmissionBoost(HeadlessHost host)
    {
        Transmission(host);
        AppDelegate.currentGame.cultureBoostSecondsRemaining = 4 * 3600;
        AppDelegate.adManager.ShowRewardPopup(AdLocation.IncomingTransmission, AdReward.CreditBoostBoth);
        host.Step(2);
    }

    /// <summary>Something floats past the world.</summary>
    public static void Visitor(HeadlessHost host) => SendVisitor(host, "airship");

    public static void VisitorMeteorite(HeadlessHost host) => SendVisitor(host, "meteorite");

    public static void VisitorSatellite(HeadlessHost host) => SendVisitor(host, "satellite");

    /// <summary>Whether to go there.</summary>
    public static void VisitorQuestion(HeadlessHost host)
    {
        Visitor(host);
        host.Tap("Advertisement");
        host.Step(1);
    }

    /// <summary>What was found there.</summary>
    public static void VisitorFound(HeadlessHost host)
    {
        VisitorQuestion(host);
        host.Tap("QVPermissionPopup/popupView/yesButton");
        host.Step(1);
    }

    static void SendVisitor(HeadlessHost host, string kind)
    {
        var visitor = new Node("Visitor") { SurvivesSceneChanges = true }.Add<SpecialAdvertisement>();
        OpenHub(host, FirstWorld());
        visitor.clickLast = kind;
        visitor.RewardVideoReady();
        visitor.Advertisement();
        host.Step(3);
    }
}
