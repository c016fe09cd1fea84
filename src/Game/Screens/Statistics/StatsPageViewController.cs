namespace Verdanova.Game;

/// <summary>
/// The statistics screen, which explains each of the world's values on a page of its own. The player turns the pages with a
/// swipe, the mouse wheel, or the arrow keys, or taps an icon at the top.
/// </summary>
public sealed class StatsPageViewController : Component, IBackNavigation
{
    const float IconBarHeight = 44, SignRoom = 44, SignSize = 40, IconSize = 18;

    /// <summary>
    /// The index of the page on which the screen opens: the page from which the player has opened a city, or else the first one.
    /// </summary>
    public static int statsSheetNumber;

    static int lastInView;

    /// <summary>The object with the controller of the pages.</summary>
    public Node? statsCollection;

    CollectionView pages = null!;

    /// <summary>Always true, because the screen reopens on the same page.</summary>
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

    /// <summary>
    /// Adds the icons of the pages. Behind each icon is a dark circle, and behind that a bright one. The dark circle is half
    /// transparent while the icon's page is in view.
    /// </summary>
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
