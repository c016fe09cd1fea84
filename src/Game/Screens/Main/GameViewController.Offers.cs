namespace Verdanova.Game;

// All that the player can get, and the ways to it in a column at the right edge.
public sealed partial class GameViewController
{
    const float WaySize = 44, WayWidth = 60;

    /// <summary>A button of the column. It is there, and has news, as long as these say so.</summary>
    /// <param name="Title">In the player's language.</param>
    sealed record Way(string Sprite, Color Color, Func<string> Title, Action<GameViewController> Open)
    {
        public string Name { get; init; } = Sprite;
        public Func<GameViewController, bool> IsThere { get; init; } = static _ => true;
        public Func<bool> HasNews { get; init; } = static () => false;

        /// <summary>What is there for a while says for how long still, and gets its title in the end.</summary>
        public Func<GameViewController, DateTime>? End { get; init; }

        /// <summary>The name of one that is shown in the button.</summary>
        public Func<GameViewController, string>? World { get; init; }
    }

    static readonly Color blue = QVConstants.QVColorBlueGlow, violet = Color.FromBytes(188, 129, 255);

    static readonly Way[] ways =
    [
        new("Icon_Store", blue, static () => QVLocalization.stringForKey("VN Store"), static _ => AppDelegate.showStore(StorePage.Featured))
        {
            IsThere = static _ => NXUtils.GetValue(VNRemoteResources.Instance.Store, "frontpage_icon_enabled", true),
        },
        new("Icon_FastForward", blue, FreeHours, static hub => hub.ShowFastForwardPopup()) { IsThere = static hub => hub.MayFastForward },
        new("AchievementIcon", blue, static () => QVLocalization.stringForKey("Achievement"), static hub => hub.AchievementInit())
        {
            HasNews = static () => Achievement.FirstNews >= 0,
        },
        new("Button_Circle", Color.White, static () => QVLocalization.stringForKey("Event Complete"),
            static hub => hub.OnLimitedTimeEventIconClicked())
        {
            Name = "LimitedTimeEventButton",
            IsThere = static hub => hub.HasEvent,
            End = static hub => hub.EndOfEvent,
            World = static hub => hub.QVCurrentGame!.isLTE ? hub.QVCurrentGame.planetName : QVLimitedTimeEvent.PlanetName(),
        },
    ];

    public TableView? offerTable;

    /// <summary>What is in the column.</summary>
    readonly List<(Way Way, RKButton Button, Label Title, Node News)> offers = [];

    /// <summary>All that the column says is true. It is made anew only if something comes or goes, and not under a finger.</summary>
    public void RefreshOffersTable()
    {
        PointToWorld();
        if (AppDelegate.tutorialCurrentStep() < TutorialStep.GoodLuck) return;
        if (AppDelegate.hasCompletedTutorial() && !isInViewPlanetMode) SpecialAdvertisement.Show(true);
        if (!ways.Where(way => way.IsThere(this)).SequenceEqual(offers.Select(static offer => offer.Way))
            && !offers.Exists(static offer => offer.Button.State == ControlState.Pressed)) MakeOffersTable();
        foreach (var (way, _, title, news) in offers)
        {
            news.Active = way.HasNews();
            if (title is RKCountdownLabel left) left.shouldRefresh = way.End!(this).TimeIntervalSinceNow() > 0;
            if (title is not RKCountdownLabel { shouldRefresh: true }) title.Text = way.Title();
        }
    }

    public void DestroyOfferTable()
    {
        if (offerTable.Exists()) offerTable.Node.DestroyNow();
        offers.Clear();
    }

    /// <summary>It comes and goes with the state of the world.</summary>
    void MakeOffersTable()
    {
        const float Top = 54;
        DestroyOfferTable();
        var column = new Node("OffersTable").Add<OffersTableViewController>();
        column.SetupTableView(Width - WayWidth - 2, Top, WayWidth, Height - Top);
        offerTable = column.tableView;
        offerTable.Node.SetParent(LabelField, keepPlace: false);
        foreach (var way in ways.Where(way => way.IsThere(this))) column.AddOfferButton(AddWay(way));
        column.Fit();
    }

    Node AddWay(Way way)
    {
        var view = UIKit.addIconButton((WayWidth - WaySize) / 2, 0, WaySize, WaySize, LabelField!);
        view.Name = way.Name;
        var image = view.Get<Image>()!;
        (image.Sprite, image.Color) = (Assets.Get<Sprite>(way.Sprite), way.Color);
        if (way.World is { } world)
            UIKit.addImage(WaySize * 0.2f, WaySize * 0.2f, WaySize * 0.6f, WaySize * 0.6f, view).Sprite = Assets.Get<Sprite>($"Planet_{world(this)}_Icon");
        var button = view.Get<RKButton>()!;
        button.Tapped += () => way.Open(this);

        var frame = new Rect((WaySize - WayWidth) / 2, 37, WayWidth, 17);
        Label title = way.End == null ? UIKit.AddText(view, frame, way.Title(), 9)
            : UIKit.AddCountdown(view, frame, "@time", way.End(this), 9, RKDurationStringStyle.Clock);
        if (title is RKCountdownLabel left) left.shouldWorkWhenPaused = true;
        (title.Color, title.Shadow) = (way.Color, new(0.5f, -0.5f));

        var news = UIKit.addImage(WaySize - 15, 4, 8, 8, view);
        (news.Node.Name, news.Sprite, news.Color) = ("News", Assets.Get<Sprite>("Circle"), alarm);
        offers.Add((way, button, title, news.Node));
        return view;
    }

    static string FreeHours() => QVArchiver.LoadInt(QVConstants.QVFastForwardTokens) is > 0 and var hours
        ? QVLocalization.stringForKey("%@ Free Hours", Numbers.Shown(hours)) : QVLocalization.stringForKey("Fast-Forward");

    bool MayFastForward => !QVCurrentGame!.paused && (QVCurrentGame.isLTE
        ? NXUtils.GetValue(VNRemoteResources.Instance.LimitedTimeEvents, "is_fast_forward_allowed", true)
        : NXUtils.GetValue(VNRemoteResources.Instance.FastForward, "fastforward_enabled", true));

    public void AchievementInit() => AchievementsPopup.Open();
    public void ShowFastForwardPopup() => FastForwardPopup.Ask();

    /// <summary>The guide shows the way to the view of the world.</summary>
    void PointToWorld()
    {
        if (AppDelegate.tutorialCurrentStep() != TutorialStep.Meteorite || buttonsOntopRow || isInViewPlanetMode) return;
        AppDelegate.showTutorialStep(TutorialStep.Meteorite, "World", ["Click here to enter the world watch page"],
            headerRightButtonObject!.frame(), null, FramePosition.BottomRight);
    }
}
