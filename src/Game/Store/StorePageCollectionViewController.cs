namespace Verdanova.Game;

/// <summary>What the store offers on a page. There is nothing yet.</summary>
public sealed class StorePageCollectionViewController : Component
{
    public void DailyReward() => throw new NotImplementedException();
    public void DoubleDailyReward() => throw new NotImplementedException();
}
