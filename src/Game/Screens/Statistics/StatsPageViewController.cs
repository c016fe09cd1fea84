namespace Verdanova.Game;

/// <summary>
/// The statistics screen, which explains each of the world's values on a page of its own. The player turns the pages with a
/// swipe, the mouse wheel, or the arrow keys, or taps an icon at the top.
/// </summary>
public sealed class StatsPageViewController : Component, IBackNavigation
{
    const float IconBarHeight = 44, IconRoom = 44, CircleSize = 40, IconSize = 18;

    /// <summary>
    /// The index of the page on which the screen opens: the page from which the player has opened a city, or else the first one.
    /// </summary>
    public static int statsSheetNumber;

    /// <summary>The index of the page that was in view when the screen closed, for when the screen reloads.</summary>
    static int lastPageInView;

    /// <summary>The object with the controller of the pages.</summary>
    public Node? statsCollection;

    CollectionView pages = null!;

    /// <summary>Always true, because the screen reopens on the same page.</summary>
    public bool CanReload => true;

    public void goBack()
    {
        statsSheetNumber = 0;
        Scenes.Load(nameof(GameViewController));
    }

    /// <summary>Scrolls to a page.</summary>
    public void pageTapped(int index)
    {
        var scrollPosition = index * pages.Node.width();
        pages.ButtonClickScrollTo(scrollPosition);
        pages.ImageFade(scrollPosition);
    }

    protected override void OnStart()
    {
        if (Scenes.IsReloaded)
            statsSheetNumber = lastPageInView;
        ExamineCityViewController.ReturnScreen = nameof(StatsPageViewController);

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
        if (pages.Exists())
            lastPageInView = (int)MathF.Round(pages.scrollX / pages.Node.width());
    }

    /// <summary>Adds the icons of the pages, centered at the top of the screen.</summary>
    void AddPageIcons(Node area, IReadOnlyList<StatsPage> pages)
    {
        var width = pages.Count * IconRoom;
        var iconBar = Node.View("PageControl", area);
        UIKit.setToRect(new((area.width() - width) / 2, 0, width, IconBarHeight), iconBar);
        for (var i = 0; i < pages.Count; i++)
            AddPageIcon(iconBar, pages[i].Icon, i);
        DataStorage.Instanc?.ChangImageFade(statsSheetNumber);
    }

    /// <summary>
    /// Adds the icon of a page. Behind the icon is a dark circle, and behind that a bright one. The dark circle is half
    /// transparent while the page is in view.
    /// </summary>
    void AddPageIcon(Node iconBar, string icon, int index)
    {
        var button = UIKit.addButton(index * IconRoom, 0, IconRoom, IconBarHeight, iconBar);
        button.Get<Label>()!.Text = "";
        button.Get<RKButton>()!.Tapped += () => pageTapped(index);
        AddCenteredImage(button, "Button_Circle_Highlighted", CircleSize).Color = new(2.5f, 2.5f, 2.5f);
        AddCenteredImage(button, "Button_Circle", CircleSize);
        AddCenteredImage(button, icon, IconSize);
    }

    static Image AddCenteredImage(Node button, string sprite, float size)
    {
        var image = UIKit.addImage((IconRoom - size) / 2, (IconBarHeight - size) / 2, size, size, button);
        image.Sprite = Assets.Get<Sprite>(sprite);
        image.IsHitTestVisible = false;
        return image;
    }
}
