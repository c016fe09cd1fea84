namespace Verdanova.Game;

// The column of buttons at the right edge: the store, gifts, achievements, the limited-time event, and more.
public sealed partial class GameViewController
{
    /// <summary>A button in the column and the views that belong to it.</summary>
    sealed record ShortcutButton(Shortcut Shortcut, RKButton Control, Label Caption, Node NewsDot);

    /// <summary>The size of a button and the width of its caption.</summary>
    const float ShortcutSize = 44, ShortcutWidth = 60;

    public OffersTableViewController? offersTable;

    /// <summary>The dark gradient behind the column.</summary>
    Image? shortcutsShade;

    /// <summary>The buttons that are currently in the column.</summary>
    readonly List<ShortcutButton> shortcutButtons = [];

    /// <summary>The buttons that should be in the column.</summary>
    IEnumerable<Shortcut> ShownShortcuts => shortcuts.Where(shortcut => shortcut.IsShown(this));

    /// <summary>
    /// Refreshes the column, which appears when the tutorial is nearly over. Also shows any tutorial step, advertisement, or
    /// missed gift that is due.
    /// </summary>
    void RefreshShortcuts()
    {
        if (flightLayer.Exists()) return;

        PointToWorld();
        if (AppDelegate.tutorialCurrentStep() < TutorialStep.GoodLuck) return;

        var isHubUncovered = !isPanelOpen && !isInViewPlanetMode;
        if (isHubUncovered && AppDelegate.hasCompletedTutorial())
            SpecialAdvertisement.Show(true);

        UpdateDailyGift(); // must come first, because some buttons depend on it
        UpdateShortcutButtons();
        FitShortcuts();
        if (!QVCurrentGame.paused)
            DailyCheck.Instanc.DeliverMissedGift();
    }

    /// <summary>Updates all buttons. Rebuilds the column if the set of buttons changes, but not while one is pressed.</summary>
    void UpdateShortcutButtons()
    {
        var isUpToDate = ShownShortcuts.SequenceEqual(shortcutButtons.Select(static button => button.Shortcut));
        var isPressed = shortcutButtons.Exists(static button => button.Control.State == ControlState.Pressed);
        if (!isUpToDate && !isPressed)
            RebuildShortcuts();
        foreach (var button in shortcutButtons)
            RefreshShortcutButton(button);
    }

    /// <summary>Updates a button's red dot and its caption, which is either a countdown or plain text.</summary>
    void RefreshShortcutButton(ShortcutButton button)
    {
        button.NewsDot.Active = button.Shortcut.HasNews();
        var isCountingDown = button.Shortcut.GetEnd(this) is { } end && end.TimeIntervalSinceNow() > 0;
        if (button.Caption is RKCountdownLabel countdown)
            countdown.shouldRefresh = isCountingDown;
        if (!isCountingDown)
            button.Caption.Text = button.Shortcut.Caption;
    }

    /// <summary>Fits the column below the header and above the asteroid countdown, if there is one.</summary>
    void FitShortcuts()
    {
        const float Top = 54, BottomMargin = 4, RightMargin = 2;
        var countdownHeight = asteroidPanel.Exists() ? asteroidPanel.height() : 0;
        var left = Width - ShortcutWidth - RightMargin;
        var height = Height - (Top + BottomMargin) - countdownHeight;
        offersTable!.Fit(new(left, Top, ShortcutWidth, height));
    }

    void RemoveShortcuts()
    {
        if (offersTable.Exists())
            offersTable.Node.DestroyNow();
        shortcutButtons.Clear();
    }

    /// <summary>Rebuilds the column on the layer of the status labels, so that the column fades in and out with them.</summary>
    void RebuildShortcuts()
    {
        RemoveShortcuts();
        if (!shortcutsShade.Exists())
            shortcutsShade = AddEdgeShade(start: Width - 120, edge: Width, darkFrom: 0.6f, Height + ShadeFadeLength);
        offersTable = Node.View("OffersTable", statusLayer).Add<OffersTableViewController>();
        foreach (var shortcut in ShownShortcuts)
        {
            var button = AddShortcutButton(shortcut);
            shortcutButtons.Add(button);
            offersTable.AddOfferButton(button.Control.Node);
        }
        UIKit.MatchFontSizes([.. shortcutButtons.Select(static shown => shown.Caption)]);
    }

    ShortcutButton AddShortcutButton(Shortcut shortcut)
    {
        var left = (ShortcutWidth - ShortcutSize) / 2;
        var view = UIKit.addIconButton(left, 0, ShortcutSize, ShortcutSize, statusLayer);
        view.Name = shortcut.ViewName;
        var control = view.Get<RKButton>()!;
        control.Tapped += () => shortcut.Open(this);

        var image = view.Get<Image>()!;
        image.Sprite = Assets.Get<Sprite>(shortcut.Sprite);
        image.Color = shortcut.Color;
        if (shortcut.GetPlanet(this) is { } planet)
            AddPlanetPicture(planet, view);

        var caption = AddCaption(view, shortcut);
        var newsDot = AddNewsDot(view);
        return new(shortcut, control, caption, newsDot);
    }

    static void AddPlanetPicture(string planet, Node button)
    {
        const float Margin = ShortcutSize * 0.2f, Size = ShortcutSize * 0.6f;
        var picture = UIKit.addImage(Margin, Margin, Size, Size, button);
        picture.Sprite = Assets.Get<Sprite>($"Planet_{planet}_Icon");
    }

    /// <summary>Adds the caption below a button: a countdown if the offer has an end time; otherwise, plain text.</summary>
    Label AddCaption(Node button, Shortcut shortcut)
    {
        const float CaptionTop = 37, CaptionHeight = 17, FontSize = 9;
        var frame = new Rect((ShortcutSize - ShortcutWidth) / 2, CaptionTop, ShortcutWidth, CaptionHeight);
        Label caption;
        if (shortcut.GetEnd(this) is { } end)
        {
            var countdown = UIKit.AddCountdown(button, frame, "@time", end, FontSize, RKDurationStringStyle.Clock);
            countdown.shouldWorkWhenPaused = true;
            caption = countdown;
        }
        else
        {
            caption = UIKit.AddText(button, frame, shortcut.Caption, FontSize);
        }

        caption.Color = Color.Lerp(shortcut.Color, Color.White, 0.4f);
        caption.Shadow = new(new(0.5f, -0.5f), Color.Black.WithAlpha(0.8f));
        return caption;
    }

    /// <summary>Adds a red dot in the upper-right corner of a button.</summary>
    static Node AddNewsDot(Node button)
    {
        const float Size = 8, RightMargin = 7, Top = 4;
        var dot = UIKit.addImage(ShortcutSize - Size - RightMargin, Top, Size, Size, button);
        dot.Node.Name = "News";
        dot.Sprite = Assets.Get<Sprite>("Circle");
        dot.Color = alarmColor;
        return dot.Node;
    }

    static void OpenGiftCodes()
    {
        TrackAction("conversionCode");
        Scenes.Load(nameof(ExchangePacketScenePage));
    }
}
