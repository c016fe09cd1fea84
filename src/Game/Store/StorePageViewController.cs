namespace Verdanova.Game;

/// <summary>The store. It has a row of tabs for its pages, and shows the offers of the selected page side by side.</summary>
public sealed partial class StorePageViewController : Component, IBackNavigation
{
    const float Margin = 10, ButtonHeight = 30, NoteHeight = 24, RefreshTime = 2;

    static readonly string[] pageNames =
        ["Featured", "OP", "Worlds", "Credits", "Fast-Forward", "Merch", "Governors", "Rewards", "Discount"];

    static StorePage lastInView;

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

    /// <summary>
    /// The frame of the offers. If there are only a few, they are centered. Otherwise, the row continues beyond the
    /// right edge of the screen.
    /// </summary>
    Rect OffersFrame
    {
        get
        {
            const float CardWidth = StorePageCollectionViewController.CardWidth, MaxHeight = 320;
            var top = HeaderHeight + ButtonHeight + Margin + (HasNote ? NoteHeight : 0);
            var height = MathF.Min(area.height() - top, MaxHeight);
            top += (area.height() - top - height) / 3;
            var width = contentView.contentArray.Count * CardWidth;
            return width > area.width()
                ? new(4, top, area.width() - 4, height)
                : new((area.width() - width) / 2, top, width, height);
        }
    }

    public static string getSegmentButtonName(StorePage page) => pageNames.ElementAtOrDefault((int)page) ?? "Coming Soon";

    protected override void OnStart()
    {
        area = Scenes.Find("SafeArea")!;
        if (Scenes.IsReloaded)
            selectedIndex = lastInView;
        AppDelegate.LogCustom("OP Store Visited",
            new() { ["Has Visited Store"] = $"{QVArchiver.LoadBool(QVConstants.QVHasVisitedStoreUDKey)}" });
        QVArchiver.Save(true, QVConstants.QVHasVisitedStoreUDKey);

        AddHeader();
        note = UIKit.AddText(area, default, QVLocalization.stringForKey("Gifts, one of each"), 13, color: Color.White);
        note.Wraps = false;
        contentView = new Node("CollectionView").Add<StorePageCollectionViewController>();
        contentView.SetupCollectionView(OffersFrame.X, OffersFrame.Y, OffersFrame.Width, OffersFrame.Height);
        Repeat(UpdateOPCount, 0, RefreshTime);
        setupPageControl();
        checkForPresetsetIndex();
        StartCoroutine(UIKit.FadeIn(area, 0.3f));
    }

    protected override void OnDestroy() => lastInView = selectedIndex;

    public void goBack() => Scenes.Load(nameof(GameViewController));

    public void setupPageControl()
    {
        List<StorePage> pages =
            [StorePage.Featured, StorePage.OrvexPoints, StorePage.PlayableWorlds, StorePage.Credits, StorePage.Governors];
        if (Setting("fastforward_iaps_enabled", false))
            pages.Add(StorePage.FastForward);
        pages.Add(StorePage.Discount);

        var width = (area.width() - 2 * Margin) / pages.Count;
        segmentedControl = [.. pages.Select((page, index) =>
        {
            var name = QVLocalization.stringForKey(getSegmentButtonName(page));
            var button = UIKit.AddTextToggle(area, new(Margin + index * width, HeaderHeight, width, ButtonHeight), name);
            button.intTag = (int)page;
            button.textLabel.LetterSpacing = 0;
            button.Tapped += () => controlChanged(page);
            return button;
        })];
        setIndexForSegmentControl(selectedIndex, segmentedControl);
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
        foreach (var button in segmentControl)
            button.setIsToggled(button.intTag == (int)selectedIndex);
        if (isOnThisScreen)
            ShowPage();
        else if (AppDelegate.HasInternetConnection())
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

    /// <summary>Updates the offers of the selected page, which may have changed.</summary>
    public void Refresh()
    {
        contentView.contentArray = ContentArrayForIndex((int)selectedIndex);
        var frame = OffersFrame;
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

    void AddHeader()
    {
        const float Side = 160;
        var width = area.width();
        var title = UIKit.AddText(area, new(Side, 0, width - 2 * Side, HeaderHeight),
            QVLocalization.stringForKey("Verdanova Store"), 40);
        UIKit.setLabelFont(title, "Montserrat-Thin");

        var backButton = UIKit.addButton(0, 0, 44, 44, area);
        backButton.Get<Label>()!.Text = "<";
        UIKit.setLabelSize(backButton.Get<Label>()!, 20);
        backButton.Get<RKButton>()!.Tapped += goBack;

        if (Setting("shopify_enabled", true))
        {
            UIKit.AddTextButton(area, new(48, 9, 84, 26),
                QVLocalization.stringForKey(getSegmentButtonName(StorePage.Merchandise)),
                () => controlChanged(StorePage.Merchandise), 13);
        }

        creditLabel = AddCounter(HeaderHeight / 2 - 22, "Currency_Credits");
        opLabel = AddCounter(HeaderHeight / 2 + 2, "Currency_OP");

        Label AddCounter(float y, string icon)
        {
            UIKit.addImage(width - Margin - 20, y, 20, 20, area).Sprite = Assets.Get<Sprite>(icon);
            var label = UIKit.AddText(area, new(width - Side, y, Side - Margin - 26, 20), "", 13, color: Color.White);
            label.Alignment = Alignment.MiddleRight;
            return label;
        }
    }
}
