using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Look;

public static partial class Situations
{
    /// <summary>It has just been built. What it does is told behind this.</summary>
    public static void SignalTower(HeadlessHost host)
    {
        OpenHub(host, LivingMars());
        AppDelegate.addPlanetAndShowPopup(Goods.SignalTower, true, true);
        host.Step(2);
    }

    /// <summary>What it has brought today.</summary>
    public static void SignalTowerGift(HeadlessHost host)
    {
        SignalTower(host);
        foreach (var notice in Notice.Open.Skip(3).Reverse().Take(2)) notice.Close();
        host.Step(1);
    }
}
