using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Look;

public static partial class Situations
{
    /// <summary>Shows the notice that the signal tower has been built.</summary>
    public static void SignalTower(HeadlessHost host)
    {
        OpenHub(host, CreateLivingMars());
        AppDelegate.addPlanetAndShowPopup(Goods.SignalTower, true, true);
        host.Step(2);
    }

    /// <summary>Shows the gift that the signal tower brings on the next day.</summary>
    public static void SignalTowerGift(HeadlessHost host)
    {
        BuildTower(host);
        host.Clock.Advance(TimeSpan.FromDays(1));
        MonthlyCardTime.GiveTodaysReward();
        host.Step(1);
    }

    /// <summary>
    /// Shows a transmission that the signal tower has received. The notice lets the player turn off further ones.
    /// </summary>
    public static void SignalTowerMessage(HeadlessHost host)
    {
        BuildTower(host);
        AppDelegate.adManager.AddShowRewardPopup(AdLocation.IncomingTransmission, AdReward.CreditBoostCulture);
        host.Step(1);
    }

    static void BuildTower(HeadlessHost host)
    {
        SignalTower(host);
        Notice.Open.Single().Close();
        host.Step(1);
    }
}
