using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Look;

public static partial class Situations
{
    /// <summary>Shows the hub with a reward to collect.</summary>
    public static void HubReward(HeadlessHost host)
    {
        Achievement.Unlock(Achievement.Tutorial);
        OpenHub(host, CreateFirstWorld());
    }

    public static void Achievements(HeadlessHost host)
    {
        foreach (var achievement in new[] { Achievement.SevenDays, Achievement.Tutorial, Achievement.Meteor })
            Achievement.Unlock(achievement);
        Achievement.MarkCollected(Achievement.FifteenDays);
        OpenHub(host, CreateFirstWorld());
        Ask(host, static hub => hub.AchievementInit());
    }

    public static void AchievementsCollected(HeadlessHost host)
    {
        Achievements(host);
        host.Tap("ReceiveButton");
        host.Step(2);
    }

    /// <summary>Shows the screen on which the player can enter a gift code.</summary>
    public static void GiftCode(HeadlessHost host)
    {
        _ = AppDelegate.Instance;
        OpenHub(host, CreateFirstWorld());
        host.Open(nameof(ExchangePacketScenePage));
        host.Step(1);
    }

    public static void GiftCodeUsed(HeadlessHost host)
    {
        GiftCode(host);
        host.Type("LANDFALL");
        host.PressKey(Key.Enter);
        host.Step(2.5);
    }

    /// <summary>Shows the pack that the player gets from the host of a limited-time event.</summary>
    public static void EventPack(HeadlessHost host)
    {
        EventRunning(host);
        Ask(host, static _ => Scenes.Find("LimitedTimeEventStarterPackButton")!.Get<RKButton>()!.Tap());
    }
}
