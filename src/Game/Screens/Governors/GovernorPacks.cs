namespace Verdanova.Game;

/// <summary>Where cards come from: the store's page of governors, without a way there.</summary>
sealed class GovernorPacks : PagePopup
{
    public static void Open() => new Node(nameof(GovernorPacks)).Add<GovernorPacks>().Appear(new(0.96f * QVConstants.ScreenWidth(), 300));

    protected override void Fill()
    {
        const float Margin = 6;
        setTitle(QVLocalization.stringForKey("Get Governors"));
        var offers = new Node("CollectionView").Add<StorePageCollectionViewController>();
        offers.SetupCollectionView(0, 0, page.width() - 2 * Margin, page.height() - BarHeight - 2 * Margin);
        var list = offers.collectionView.Node;
        list.SetParent(page, keepPlace: false);
        UIKit.setToRect(new(Margin, BarHeight + 2 * Margin, list.width(), list.height()), list);
        offers.sectionIndex = StorePage.Governors;
        offers.Refresh();
    }
}
