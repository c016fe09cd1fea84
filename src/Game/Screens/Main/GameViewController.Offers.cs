using SkiaSharp;

namespace Verdanova.Game;

// The column at the right edge that leads to all that can be had.
public sealed partial class GameViewController
{
    const float WaySize = 44, WayWidth = 60;

    /// <summary>Above and below, dusk fades away.</summary>
    const float DuskEnd = 30;

    public OffersTableViewController? offersTable;

    Image? offersShade;

    /// <summary>What is in the column.</summary>
    readonly List<(Way Way, RKButton Button, Label Title, Node News)> offers = [];

    /// <summary>All that the column says is true. It is made anew only if something comes or goes, and not under a finger.</summary>
    public void RefreshOffersTable()
    {
        if (flight.Exists()) return;
        PointToWorld();
        if (AppDelegate.tutorialCurrentStep() < TutorialStep.GoodLuck) return;
        if (AppDelegate.hasCompletedTutorial() && !buttonsOntopRow && !isInViewPlanetMode) SpecialAdvertisement.Show(true);
        if (!ways.Where(way => way.IsThere(this)).SequenceEqual(offers.Select(static offer => offer.Way))
            && !offers.Exists(static offer => offer.Button.State == ControlState.Pressed)) MakeOffersTable();
        foreach (var (way, _, title, news) in offers)
        {
            news.Active = way.HasNews();
            if (title is RKCountdownLabel left) left.shouldRefresh = way.End!(this).TimeIntervalSinceNow() > 0;
            if (title is not RKCountdownLabel { shouldRefresh: true }) title.Text = way.Text;
        }
        var bottom = worldkillerPanel.Exists() ? worldkillerPanel.height() : 0;
        offersTable!.Fit(new(Width - WayWidth - 2, 54, WayWidth, Height - 58 - bottom));
        if (!QVCurrentGame!.paused) DailyCheck.Instanc.BringForgotten();
    }

    public void DestroyOfferTable()
    {
        if (offersTable.Exists()) offersTable.Node.DestroyNow();
        offers.Clear();
    }

    /// <summary>It comes and goes with the state of the world.</summary>
    void MakeOffersTable()
    {
        DestroyOfferTable();
        if (!offersShade.Exists()) offersShade = AddDusk(Width - 120, Width, 0.6f, Height + DuskEnd);
        offersTable = Node.View("OffersTable", LabelField).Add<OffersTableViewController>();
        foreach (var way in ways.Where(way => way.IsThere(this))) offersTable.AddOfferButton(AddWay(way));
        UIKit.AlignSizes([.. offers.Select(static offer => offer.Title)]);
    }

    /// <summary>Dusk at an edge of the screen: texts can be read on any world.</summary>
    /// <param name="from">Where it begins. It ends at the edge.</param>
    /// <param name="soft">The part over which night falls.</param>
    Image AddDusk(float from, float edge, float soft, float bottom)
    {
        var (width, height) = ((int)MathF.Abs(edge - from), (int)(bottom - CornerSize));
        var dusk = UIKit.addImage(MathF.Min(from, edge), CornerSize, width, height, LabelField!);
        (dusk.KeepsAspect, dusk.TakesTouches) = (false, false);
        dusk.Sprite = new(Texture.Draw(width, height, canvas =>
        {
            var (begin, end) = from < edge ? (0, width) : (width, 0);
            using var across = SKShader.CreateLinearGradient(new(begin, 0), new(end, 0),
                [default, SKColors.Black.WithAlpha(140), SKColors.Black.WithAlpha(170)], [0, soft, 1], SKShaderTileMode.Clamp);
            using var down = SKShader.CreateLinearGradient(default, new(0, height),
                [default, SKColors.Black, SKColors.Black, default], [0, DuskEnd / height, 1 - DuskEnd / height, 1], SKShaderTileMode.Clamp);
            using var both = SKShader.CreateCompose(across, down, SKBlendMode.DstIn);
            using var paint = new SKPaint { Shader = both };
            canvas.DrawPaint(paint);
        }));
        return dusk;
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
        Label title = way.End == null ? UIKit.AddText(view, frame, way.Text, 9)
            : UIKit.AddCountdown(view, frame, "@time", way.End(this), 9, RKDurationStringStyle.Clock);
        if (title is RKCountdownLabel left) left.shouldWorkWhenPaused = true;
        (title.Color, title.Shadow) = (Color.Lerp(way.Color, Color.White, 0.4f), new(new(0.5f, -0.5f), Color.Black.WithAlpha(0.8f)));

        var news = UIKit.addImage(WaySize - 15, 4, 8, 8, view);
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

    /// <summary>The guide shows the way to the view of the world, as soon as nothing else is to be read.</summary>
    void PointToWorld()
    {
        if (AppDelegate.tutorialCurrentStep() != TutorialStep.Meteorite || buttonsOntopRow || isInViewPlanetMode || RKPopupView.IsAnyOpen) return;
        AppDelegate.showTutorialStep(TutorialStep.Meteorite, "World", ["Click here to enter the world watch page"],
            headerRightButtonObject!.frame() with { X = Width - CornerSize }, null, FramePosition.BottomRight); // it may still be on its way in
    }
}
