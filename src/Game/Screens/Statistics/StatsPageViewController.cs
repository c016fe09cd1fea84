namespace Verdanova.Game;

/// <summary>
/// Why the world is as it is: a page for each of its figures. They are turned by a swipe, the wheel or the arrow keys, or
/// chosen from the row of signs above them.
/// </summary>
public sealed class StatsPageViewController : Component, IBackNavigation
{
    const float IconBarHeight = 44, SignRoom = 44, SignSize = 40, IconSize = 18;

    /// <summary>The page on which the screen opens: the one that the player has left for a city, or else the first.</summary>
    public static int statsSheetNumber;

    static int lastInView;

    /// <summary>Carries the controller of the pages.</summary>
    public Node? statsCollection;

    CollectionView pages = null!;

    /// <summary>The page in view comes back.</summary>
    public bool CanReload => true;

    protected override void OnStart()
    {
        if (Scenes.IsReloaded) statsSheetNumber = lastInView;
        AppDelegate.segueObjectValues["LastViewController"] = nameof(StatsPageViewController);
        var area = Scenes.Find("SafeArea")!;
        statsCollection = new Node(nameof(StatsPageCollectionViewController));
        var controller = statsCollection.Add<StatsPageCollectionViewController>();
        controller.controller = this;
        controller.SetupCollectionView(0, IconBarHeight, area.width(), area.height() - IconBarHeight);
        pages = controller.collectionView;
        pages.shouldSnap = true;
        AddPageIcons(area, controller.Pages);
        UIKit.AddCloseButton(area, goBack);
        StartCoroutine(UIKit.FadeIn(area, 0.3f));
    }

    protected override void OnDestroy()
    {
        if (pages.Exists()) lastInView = (int)MathF.Round(pages.scrollX / pages.Node.width());
    }

    public void goBack()
    {
        statsSheetNumber = 0;
        Scenes.Load(nameof(GameViewController));
    }

    public void pageTapped(int index)
    {
        var place = index * pages.Node.width();
        pages.ButtonClickScrollTo(place);
        pages.ImageFade(place);
    }

    /// <summary>Each lies on two medals. The upper one, which is dark, gives way where its page is in view.</summary>
    void AddPageIcons(Node area, IReadOnlyList<StatsPage> pages)
    {
        var signs = Node.View("PageControl", area);
        UIKit.setToRect(new((area.width() - pages.Count * SignRoom) / 2, 0, pages.Count * SignRoom, IconBarHeight), signs);
        for (var i = 0; i < pages.Count; i++)
        {
            var index = i;
            var sign = UIKit.addButton(i * SignRoom, 0, SignRoom, IconBarHeight, signs);
            sign.Get<Label>()!.Text = "";
            sign.Get<RKButton>()!.Tapped += () => pageTapped(index);
            Add("Button_Circle_Highlighted", SignSize).Color = new(2.5f, 2.5f, 2.5f);
            Add("Button_Circle", SignSize);
            Add(pages[i].Icon, IconSize);

            Image Add(string sprite, float size)
            {
                var image = UIKit.addImage((SignRoom - size) / 2, (IconBarHeight - size) / 2, size, size, sign);
                (image.Sprite, image.IsHitTestVisible) = (Assets.Get<Sprite>(sprite), false);
                return image;
            }
        }
        DataStorage.Instanc?.ChangImageFade(statsSheetNumber);
    }
}
