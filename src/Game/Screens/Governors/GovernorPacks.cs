namespace Verdanova.Game;

/// <summary>A popup with the store's page for governors, so that the player can get cards without leaving the screen.</summary>
sealed class GovernorPacks : PagePopup
{
    public static void Open() =>
        new Node(nameof(GovernorPacks)).Add<GovernorPacks>().ShowPage(new(0.96f * QVConstants.ScreenWidth(), 300));

    protected override void BuildPage()
    {
        const float Margin = 6;
        setTitle(QVLocalization.stringForKey("Get Governors"));
        var offers = new Node("CollectionView").Add<StorePageCollectionViewController>();
        offers.SetupCollectionView(0, 0, page.width() - 2 * Margin, page.height() - BarHeight - 2 * Margin);
        var list = offers.collectionView.Node;
        list.SetParent(page, keepWorldPosition: false);
        UIKit.setToRect(new(Margin, BarHeight + 2 * Margin, list.width(), list.height()), list);
        offers.sectionIndex = StorePage.Governors;
        offers.Refresh();
    }
}
