using SkiaSharp;

namespace Verdanova.Game;

// The column of buttons at the right edge: the store, gifts, achievements, the limited-time event and more.
public sealed partial class GameViewController
{
    const float ShortcutSize = 44, ShortcutWidth = 60;

    /// <summary>The distance over which dark gradients fade out at their upper and lower ends.</summary>
    const float ShadeFadeLength = 30;

    public OffersTableViewController? offersTable;

    Image? offersShade;

    /// <summary>The buttons that are in the column now. News is the red dot on a button.</summary>
    readonly List<(Shortcut Way, RKButton Button, Label Title, Node News)> offers = [];

    /// <summary>Refreshes the column. It is rebuilt only if a button comes or goes, and never while one is pressed.</summary>
    public void RefreshOffersTable()
    {
        if (flight.Exists()) return;
        PointToWorld();
        if (AppDelegate.tutorialCurrentStep() < TutorialStep.GoodLuck) return;
        if (AppDelegate.hasCompletedTutorial() && !buttonsOntopRow && !isInViewPlanetMode) SpecialAdvertisement.Show(true);
        if (!shortcuts.Where(way => way.IsThere(this)).SequenceEqual(offers.Select(static offer => offer.Way))
            && !offers.Exists(static offer => offer.Button.State == ControlState.Pressed)) MakeOffersTable();
        foreach (var (way, _, title, news) in offers)
        {
            news.Active = way.HasNews();
            if (title is RKCountdownLabel left) left.shouldRefresh = way.End!(this).TimeIntervalSinceNow() > 0;
            if (title is not RKCountdownLabel { shouldRefresh: true }) title.Text = way.Text;
        }
        var bottom = worldkillerPanel.Exists() ? worldkillerPanel.height() : 0;
        offersTable!.Fit(new(Width - ShortcutWidth - 2, 54, ShortcutWidth, Height - 58 - bottom));
        if (!QVCurrentGame!.paused) DailyCheck.Instanc.DeliverMissedGift();
    }

    public void DestroyOfferTable()
    {
        if (offersTable.Exists()) offersTable.Node.DestroyNow();
        offers.Clear();
    }

    /// <summary>Rebuilds the column. It is on the same layer as the status texts, and so fades in and out with them.</summary>
    void MakeOffersTable()
    {
        DestroyOfferTable();
        if (!offersShade.Exists()) offersShade = AddEdgeShade(Width - 120, Width, 0.6f, Height + ShadeFadeLength);
        offersTable = Node.View("OffersTable", LabelField).Add<OffersTableViewController>();
        foreach (var way in shortcuts.Where(way => way.IsThere(this))) offersTable.AddOfferButton(AddShortcut(way));
        UIKit.AlignSizes([.. offers.Select(static offer => offer.Title)]);
    }

    /// <summary>Adds a dark gradient at an edge of the screen, so that texts are readable in front of any world.</summary>
    /// <param name="from">The x position where the gradient starts. It ends at the edge.</param>
    /// <param name="soft">The part of the width over which it gets dark, from 0 to 1.</param>
    Image AddEdgeShade(float from, float edge, float soft, float bottom)
    {
        var (width, height) = ((int)MathF.Abs(edge - from), (int)(bottom - CornerSize));
        var dusk = UIKit.addImage(MathF.Min(from, edge), CornerSize, width, height, LabelField!);
        (dusk.KeepsAspect, dusk.IsHitTestVisible) = (false, false);
        dusk.Sprite = new(Texture.Draw(width, height, canvas =>
        {
            var (begin, end) = from < edge ? (0, width) : (width, 0);
            using var across = SKShader.CreateLinearGradient(new(begin, 0), new(end, 0),
                [default, SKColors.Black.WithAlpha(140), SKColors.Black.WithAlpha(170)], [0, soft, 1], SKShaderTileMode.Clamp);
            using var down = SKShader.CreateLinearGradient(default, new(0, height),
                [default, SKColors.Black, SKColors.Black, default], [0, ShadeFadeLength / height, 1 - ShadeFadeLength / height, 1], SKShaderTileMode.Clamp);
            using var both = SKShader.CreateCompose(across, down, SKBlendMode.DstIn);
            using var paint = new SKPaint { Shader = both };
            canvas.DrawPaint(paint);
        }));
        return dusk;
    }

    Node AddShortcut(Shortcut way)
    {
        var view = UIKit.addIconButton((ShortcutWidth - ShortcutSize) / 2, 0, ShortcutSize, ShortcutSize, LabelField!);
        view.Name = way.Name;
        var image = view.Get<Image>()!;
        (image.Sprite, image.Color) = (Assets.Get<Sprite>(way.Sprite), way.Color);
        if (way.World is { } world)
            UIKit.addImage(ShortcutSize * 0.2f, ShortcutSize * 0.2f, ShortcutSize * 0.6f, ShortcutSize * 0.6f, view).Sprite = Assets.Get<Sprite>($"Planet_{world(this)}_Icon");
        var button = view.Get<RKButton>()!;
        button.Tapped += () => way.Open(this);

        var frame = new Rect((ShortcutSize - ShortcutWidth) / 2, 37, ShortcutWidth, 17);
        Label title = way.End == null ? UIKit.AddText(view, frame, way.Text, 9)
            : UIKit.AddCountdown(view, frame, "@time", way.End(this), 9, RKDurationStringStyle.Clock);
        if (title is RKCountdownLabel left) left.shouldWorkWhenPaused = true;
        (title.Color, title.Shadow) = (Color.Lerp(way.Color, Color.White, 0.4f), new(new(0.5f, -0.5f), Color.Black.WithAlpha(0.8f)));

        var news = UIKit.addImage(ShortcutSize - 15, 4, 8, 8, view);
        (news.Node.Name, news.Sprite, news.Color) = ("News", Assets.Get<Sprite>("Circle"), alarm);
        offers.Add((way, button, title, news.Node));
        return view;
    }

    public void ExchangePacketScene()
    {
        PluginZephra.Data_Event("conversionCode");
        Scenes.Load(nameof(ExchangePacketScenePage));
    }

    public void AchievementInit() => AchievementsPopup.Open();
    public void ShowFastForwardPopup() => FastForwardPopup.Ask();

    /// <summary>Shows the tutorial step that points to the planet view, once no panel or popup is open.</summary>
    void PointToWorld()
    {
        if (AppDelegate.tutorialCurrentStep() != TutorialStep.Meteorite || buttonsOntopRow || isInViewPlanetMode || RKPopupView.IsAnyOpen) return;
        // The corner button may still be sliding in, so its final position is marked.
        AppDelegate.showTutorialStep(TutorialStep.Meteorite, "World", ["Click here to enter the world watch page"],
            headerRightButtonObject!.frame() with { X = Width - CornerSize }, null, FramePosition.BottomRight);
    }
}
