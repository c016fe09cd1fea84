namespace Verdanova.Game;

/// <summary>The store. Yet it is never shown, and offers nothing.</summary>
public sealed partial class StorePageViewController : Component
{
    public int selectedIndex;

    /// <summary>The offers of the page in view.</summary>
    public StorePageCollectionViewController? contentView;

    public IReadOnlyList<string> ContentArrayForIndex(int index) => [];

    public void UpdateOPCount() { }
}
