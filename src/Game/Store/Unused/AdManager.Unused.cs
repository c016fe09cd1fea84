namespace Verdanova.Game;

// What the publisher's plugin could tell about its videos.
public sealed partial class AdManager
{
    public void adAvailabilityChanged(bool isAvailable) => Ashgrove.Log($"Ad Availability Changed: {isAvailable}");
    public void rewardedVideoOpened() { }
    public void rewardedVideoClosed() { }
    public void rewardedVideoStart() { }
    public void rewardedVideoEnd() { }
}
