namespace Verdanova.Game;

// What the publisher's plugin could tell about its videos.
public static partial class AdManagerExtensions
{
    public static void adAvailabilityChanged(this AdManager ads, bool isAvailable) =>
        Ashgrove.Log($"Ad Availability Changed: {isAvailable}");
    public static void rewardedVideoOpened(this AdManager ads) { }
    public static void rewardedVideoClosed(this AdManager ads) { }
    public static void rewardedVideoStart(this AdManager ads) { }
    public static void rewardedVideoEnd(this AdManager ads) { }
}
