namespace Verdanova.Game;

/// <summary>The store. It has a row of tabs for its pages, and shows the offers of the selected page side by side.</summary>
public sealed partial class StorePageViewController : Component, IBackNavigation
{
    const float Margin = 10, ButtonHeight = 30, NoteHeight = 24, RefreshTime = 2;

    static readonly string[] pageNames =
        ["Featured", "OP", "Worlds", "Credits", "Fast-Forward", "Merch", "Governors", "Rewards", "Discount"];

    /// <summary>The page that was selected when the store was last closed.</summary>
    static StorePage lastPage;

    /// <summary>The tabs. The tag of each tab is the number of its page. Some pages have no tab.</summary>
    public List<QVToggleButton> segmentedControl = [];

    public StorePage selectedIndex;

    /// <summary>The offers of the selected page.</summary>
    public StorePageCollectionViewController contentView = null!;

    public Label creditLabel = null!, opLabel = null!;

    /// <summary>The text that says that the selected page has no offers. Null if it has some.</summary>
    public Label? emptyLabel;

    /// <summary>
    /// Explains that the offers are gifts, and that there is only one of each. Shown on the pages with points and fast-forward
    /// hours, because an endless supply of these would remove all waiting from the game.
    /// </summary>
    Label note = null!;

    Node area = null!;

    /// <summary>Always true, because the selected page is restored.</summary>
    public bool CanReload => true;

    /// <summary>The height of the header. It is lower on low screens, where the offers need the space.</summary>
    float HeaderHeight => Math.Clamp(area.height() * 0.173f, 44, 70);

    bool HasNote => selectedIndex is StorePage.Featured or StorePage.OrvexPoints or StorePage.FastForward;

    public static string getSegmentButtonName(StorePage page) => pageNames.ElementAtOrDefault((int)page) ?? "Coming Soon";

    protected override void OnStart()
    {
        area = Scenes.Find("SafeArea")!;
        if (Scenes.IsReloaded)
            selectedIndex = lastPage;
        AppDelegate.LogCustom("OP Store Visited",
            new() { ["Has Visited Store"] = $"{QVArchiver.LoadBool(QVConstants.QVHasVisitedStoreUDKey)}" });
        QVArchiver.Save(true, QVConstants.QVHasVisitedStoreUDKey);

        AddHeader();
        note = UIKit.AddText(area, default, QVLocalization.stringForKey("Gifts, one of each"), 13, color: Color.White);
        note.Wraps = false;
        contentView = new Node("CollectionView").Add<StorePageCollectionViewController>();
        var offersFrame = GetOffersFrame();
        contentView.SetupCollectionView(offersFrame.X, offersFrame.Y, offersFrame.Width, offersFrame.Height);
        Repeat(UpdateOPCount, 0, RefreshTime);
        setupPageControl();
        checkForPresetsetIndex();
        StartCoroutine(UIKit.FadeIn(area, 0.3f));
    }

    protected override void OnDestroy() => lastPage = selectedIndex;

    public void goBack() => Scenes.Load(nameof(GameViewController));

    public void setupPageControl()
    {
        List<StorePage> pages =
            [StorePage.Featured, StorePage.OrvexPoints, StorePage.PlayableWorlds, StorePage.Credits, StorePage.Governors];
        if (Settings.Get<bool>("fastforward_iaps_enabled"))
            pages.Add(StorePage.FastForward);
        pages.Add(StorePage.Discount);

        var tabWidth = (area.width() - 2 * Margin) / pages.Count;
        segmentedControl = [];
        for (var i = 0; i < pages.Count; i++)
        {
            var frame = new Rect(Margin + i * tabWidth, HeaderHeight, tabWidth, ButtonHeight);
            segmentedControl.Add(AddTab(frame, pages[i]));
        }
        setIndexForSegmentControl(selectedIndex, segmentedControl);
    }

    QVToggleButton AddTab(Rect frame, StorePage page)
    {
        var tab = UIKit.AddTextToggle(area, frame, QVLocalization.stringForKey(getSegmentButtonName(page)));
        tab.intTag = (int)page;
        tab.textLabel.LetterSpacing = 0;
        tab.Tapped += () => controlChanged(page);
        return tab;
    }

    /// <summary>Opens the page that the previous screen requested, if any.</summary>
    public void checkForPresetsetIndex()
    {
        if (AppDelegate.presetButtonTag == -1) return;

        setIndexForSegmentControl((StorePage)AppDelegate.presetButtonTag, segmentedControl);
        AppDelegate.presetButtonTag = -1;
    }

    /// <summary>Selects a page. The merchandise has a screen of its own, which opens instead.</summary>
    public void setIndexForSegmentControl(StorePage page, List<QVToggleButton> segmentControl)
    {
        var isOnThisScreen = page != StorePage.Merchandise;
        if (isOnThisScreen)
            selectedIndex = page;
        foreach (var tab in segmentControl)
            tab.setIsToggled(tab.intTag == (int)selectedIndex);

        if (isOnThisScreen)
            ShowPage();
        else
            OpenMerchandiseShop();
    }

    static void OpenMerchandiseShop()
    {
        if (AppDelegate.HasInternetConnection())
            Scenes.Load("VeltraStore");
        else
            AppDelegate.NoInternetPopup();
    }

    public void controlChanged(StorePage page) => setIndexForSegmentControl(page, segmentedControl);

    public void UpdateOPCount()
    {
        creditLabel.Text = QVConstants.QVFormatCurrency(QVGame.Current.money);
        opLabel.Text = QVConstants.QVFormatOrvexPoints(QVArchiver.LoadAll().op);
    }

    /// <summary>Updates the offers of the selected page, which may have changed, and the balances in the header.</summary>
    public void Refresh()
    {
        contentView.contentArray = LoadOffers(selectedIndex);
        var frame = GetOffersFrame();
        note.Node.Active = HasNote;
        UIKit.setToRect(new(Margin, frame.Y - NoteHeight - Margin / 2, area.width() - 2 * Margin, NoteHeight), note.Node);
        UIKit.setToRect(frame, contentView.collectionView.Node); // the cards are as high as this view
        contentView.collectionView.ReloadData();

        if (emptyLabel.Exists())
            emptyLabel.Node.DestroyNow();
        emptyLabel = null;
        if (contentView.contentArray.Count == 0)
        {
            var labelFrame = frame with { X = 0, Width = area.width() };
            emptyLabel = UIKit.AddText(area, labelFrame, QVLocalization.stringForKey("No Offers Available"), 20);
        }
    }

    void ShowPage()
    {
        contentView.sectionIndex = selectedIndex;
        contentView.collectionView.scrollX = 0;
        Refresh();
    }

    /// <summary>
    /// Returns the frame of the offers. If there are only a few, they are centered. Otherwise, the row continues beyond the
    /// right edge of the screen.
    /// </summary>
    Rect GetOffersFrame()
    {
        const float CardWidth = StorePageCollectionViewController.CardWidth, MaxHeight = 320, LeftMargin = 4;
        var roomAbove = HeaderHeight + ButtonHeight + Margin + (HasNote ? NoteHeight : 0);
        var availableHeight = area.height() - roomAbove;
        var height = MathF.Min(availableHeight, MaxHeight);
        var top = roomAbove + (availableHeight - height) / 3; // slightly above the middle

        var width = contentView.contentArray.Count * CardWidth;
        return width > area.width()
            ? new(LeftMargin, top, area.width() - LeftMargin, height)
            : new((area.width() - width) / 2, top, width, height);
    }

    /// <summary>
    /// Adds the title in the middle of the header, the buttons on the left, and what the player owns on the right.
    /// </summary>
    void AddHeader()
    {
        const float SideWidth = 160;
        var titleFrame = new Rect(SideWidth, 0, area.width() - 2 * SideWidth, HeaderHeight);
        var title = UIKit.AddText(area, titleFrame, QVLocalization.stringForKey("Verdanova Store"), 40);
        UIKit.setLabelFont(title, "Montserrat-Thin");

        AddBackButton();
        if (Settings.Get<bool>("shopify_enabled"))
            AddMerchandiseButton();

        var middle = HeaderHeight / 2;
        creditLabel = AddCounter(middle - 22, SideWidth, "Currency_Credits");
        opLabel = AddCounter(middle + 2, SideWidth, "Currency_OP");
    }

    void AddBackButton()
    {
        var button = UIKit.addButton(0, 0, 44, 44, area);
        var label = button.Get<Label>()!;
        label.Text = "<";
        UIKit.setLabelSize(label, 20);
        button.Get<RKButton>()!.Tapped += goBack;
    }

    void AddMerchandiseButton()
    {
        var name = QVLocalization.stringForKey(getSegmentButtonName(StorePage.Merchandise));
        UIKit.AddTextButton(area, new(48, 9, 84, 26), name, () => controlChanged(StorePage.Merchandise), 13);
    }

    /// <summary>Adds a currency's icon at the right edge of the screen, with a label for the balance beside it.</summary>
    /// <param name="width">The width of the space for both.</param>
    Label AddCounter(float top, float width, string iconName)
    {
        const float IconSize = 20, IconGap = 6;
        var iconLeft = area.width() - Margin - IconSize;
        UIKit.addImage(iconLeft, top, IconSize, IconSize, area).Sprite = Assets.Get<Sprite>(iconName);

        var frame = new Rect(area.width() - width, top, width - Margin - IconSize - IconGap, IconSize);
        var label = UIKit.AddText(area, frame, "", 13, color: Color.White);
        label.Alignment = Alignment.MiddleRight;
        return label;
    }
}
