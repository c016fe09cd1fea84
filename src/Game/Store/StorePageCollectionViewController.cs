namespace Verdanova.Game;

/// <summary>What the store offers on a page. There is nothing yet.</summary>
public sealed class StorePageCollectionViewController : QVBaseCollectionViewController
{
    public IReadOnlyList<string> contentArray = [];

    // The free pack of the day, and twice of it for a video.
    public void DailyReward() => throw new NotImplementedException();
    public void DoubleDailyReward() => throw new NotImplementedException();
}
