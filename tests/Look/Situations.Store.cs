using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Look;

public static partial class Situations
{
    public static void StoreFeatured(HeadlessHost host) => OpenStore(host, StorePage.Featured);
    public static void StorePoints(HeadlessHost host) => OpenStore(host, StorePage.OrvexPoints);
    public static void StoreWorlds(HeadlessHost host) => OpenStore(host, StorePage.PlayableWorlds);
    public static void StoreCredits(HeadlessHost host) => OpenStore(host, StorePage.Credits);
    public static void StoreFastForward(HeadlessHost host) => OpenStore(host, StorePage.FastForward);
    public static void StoreGovernors(HeadlessHost host) => OpenStore(host, StorePage.Governors);
    public static void StoreDiscount(HeadlessHost host) => OpenStore(host, StorePage.Discount);

    /// <summary>Shows the page with packs of points after the player has received two of them.</summary>
    public static void StoreReceived(HeadlessHost host)
    {
        StorePoints(host);
        foreach (var row in new[] { 0, 2 })
        {
            var offers = Scenes.FindComponent<StorePageViewController>()!.contentView;
            offers.didSelectRowInCollectionViewAtIndexPath(offers.collectionView, new(0, row));
        }
        CloseNotices();
        host.Step(1);
    }

    /// <summary>Shows the worlds that are offered one by one, after the bundles.</summary>
    public static void StoreSingleWorlds(HeadlessHost host)
    {
        StoreWorlds(host);
        var list = Scenes.FindComponent<StorePageViewController>()!.contentView.collectionView;
        list.scrollX = list.GetScrollXForRow(12, above: true);
        host.Step(1);
    }

    /// <summary>
    /// Shows the page with rewards for joining the game's communities. No button leads there, only a random event.
    /// </summary>
    public static void StoreRewards(HeadlessHost host)
    {
        foreach (var community in new[] { "YouTube", "Twitch", "Discord", "Reddit" })
            Device.Settings.Set($"Verdanova on {community}", $"https://verdanova.example/{community}");
        OpenStore(host, StorePage.Rewards);
    }

    /// <summary>Shows the worlds page to a player who has all worlds.</summary>
    public static void StoreEmpty(HeadlessHost host)
    {
        QVArchiver.Save([.. StartingWorlds.All.Select(static world => world.Name)], QVConstants.QVAvailablePlanets);
        OpenStore(host, StorePage.PlayableWorlds);
    }

    /// <summary>Shows the question before the player pays for something.</summary>
    public static void StoreQuestion(HeadlessHost host)
    {
        StoreCredits(host);
        var store = Scenes.FindComponent<StorePageViewController>()!.contentView;
        store.didSelectRowInCollectionViewAtIndexPath(store.collectionView, new(0, 1));
        host.Step(1);
    }

    /// <summary>Shows the offer to double the free governor cards.</summary>
    public static void StoreFreePack(HeadlessHost host)
    {
        StoreGovernors(host);
        var card = Scenes.FindComponent<StorePageViewController>()!.contentView.collectionView.GetCellAtRow(0)!;
        host.Tap(HeadlessHost.CenterOf(card.Node.GetAllInChildren<RKButton>()[0].Node));
        host.Step(1);
    }

    static void OpenStore(HeadlessHost host, StorePage page)
    {
        AppDelegate.SaveDefaultValues();
        QVArchiver.LoadAll().firstInstalled = FileTime.FromDate(Time.Now);
        OpenHub(host, CreateFirstWorld());
        AppDelegate.showStore(page);
        host.Step(2);
    }

    /// <summary>Shows the pictures of all goods in the store, as large as on their cards.</summary>
    public static void IconsOfGoods(HeadlessHost host)
    {
        const int Columns = 8;
        const float CellSize = 88;
        var area = AddSafeArea();
        var icons = Game.Pictures.All()
            .Where(static picture => picture.Size.X is 80 or 90 && !picture.Name.StartsWith("Governor")).ToList();
        for (var i = 0; i < icons.Count; i++)
        {
            var (x, y) = (8 + i % Columns * CellSize, 4 + i / Columns * 98);
            UIKit.addImage(x, y, CellSize - 4, CellSize - 4, area).Sprite = icons[i];
            UIKit.AddText(area, new(x, y + CellSize - 4, CellSize - 4, 10), icons[i].Name, 8);
        }
        host.Step();
    }
}
