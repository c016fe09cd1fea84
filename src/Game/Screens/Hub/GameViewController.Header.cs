namespace Verdanova.Game;

// The header bar (credits, world name, date, and points) and the buttons in the upper corners.
public sealed partial class GameViewController
{
    /// <summary>The height of the header bar and the size of the corner buttons.</summary>
    const float BarHeight = 25, CornerSize = 44;

    /// <summary>The height and corner radius of the date's background.</summary>
    const float PillHeight = 15, PillRadius = 10;

    /// <summary>The letter spacing of the credits and points, which is tight enough for long numbers.</summary>
    const float AmountSpacing = 12;

    /// <summary>The tints of blue text that can be tapped. The text turns white when highlighted.</summary>
    static readonly Tints textTints = new() { Highlighted = new(2, 1.25f, 1), Pressed = new(0.6f, 0.6f, 0.6f) };

    public Node headerBar = null!;

    /// <summary>The button in the upper-left corner.</summary>
    Node statisticsButton = null!;

    /// <summary>The button in the upper-right corner, which closes the open panel or opens the planet view.</summary>
    internal Node cornerButton = null!;

    /// <summary>The layer with the invisible buttons that make the header's labels tappable.</summary>
    Node headerButtonLayer = null!;

    /// <summary>The rows that show the world's credits and the player's points, each with an icon.</summary>
    public Node creditsGroup = null!;
    Node pointsGroup = null!;

    /// <summary>The world's name.</summary>
    Label titleLabel = null!;

    public Label dateLabel = null!;

    /// <summary>The world's credits.</summary>
    RKCountingLabel creditsLabel = null!;

    /// <summary>The player's points.</summary>
    Label pointsLabel = null!;

    /// <summary>The rounded background of the date, which hangs below the header bar.</summary>
    public Node datePill = null!;

    /// <summary>The "follow us" button or the transmission button. Only one of them can exist at a time.</summary>
    Node? rewardButton;

    /// <summary>The y position where side panels start, below the row of hex buttons. Negative, because y points up.</summary>
    public float bottomOfHexButtons;

    /// <summary>The width of the world's name: the middle third of the header bar, between the credits and the points.</summary>
    static float TitleWidth => Width / 3;

    /// <summary>Adds the header. The order matters: later views cover earlier ones or are positioned next to them.</summary>
    void AddHeader()
    {
        AddHeaderBar();
        AddTitle();
        AddDate();
        AddGlowingEdge();
        Trace("Added header label");
        AddMoney();
        AddHeaderButtons();

        statisticsButton = AddCornerButton(0, "Button_Progress", OpenStatistics);
        AddFollowUsButton();
        PointOutPlanetView();
        cornerButton = AddCornerButton(Width - CornerSize, "Button_World", ClosePanelOrViewPlanet);
        DisableForASecond(cornerButton);
    }

    void AddHeaderBar()
    {
        var bar = UIKit.addImage(0, 0, Width, BarHeight, mainCanvas.Node);
        bar.Color = Color.Black.WithAlpha(0.5f);
        headerBar = bar.Node;
    }

    void AddTitle()
    {
        titleLabel = UIKit.addLabel(0, 0, 0, 0, headerBar);
        PlaceTitle();
        titleLabel.Text = "MARS"; // placeholder until RefreshTexts is called
        titleLabel.IsMarkup = false; // the player may have chosen the name
        titleLabel.Wraps = false;
        titleLabel.BestFitMin = 8;
        titleLabel.LetterSpacing = QVCurrentGame.IsInBundle(QVWorldBundle.HistoricalEarths) ? 20 : 50;
        UIKit.setLabelSize(titleLabel, 18);
        UIKit.setLabelFont(titleLabel, "Montserrat-Regular");
    }

    /// <summary>Centers the world's name in the header bar.</summary>
    /// <param name="margin">The space to leave free on each side, for example for a button.</param>
    void PlaceTitle(float margin = 4)
    {
        UIKit.setToRect(new(TitleWidth + margin, 0, TitleWidth - 2 * margin, BarHeight), titleLabel.Node);
    }

    /// <summary>Adds the date below the title, with the same width.</summary>
    void AddDate()
    {
        var width = TitleWidth;
        var pill = UIKit.addImage(width, BarHeight, width, PillHeight, headerBar);
        pill.Color = Color.Black.WithAlpha(0.5f);
        pill.CornerRadius = new(0, 0, PillRadius, PillRadius);
        datePill = pill.Node;
        var textFrame = new Rect(PillRadius, 0, width - 2 * PillRadius, PillHeight);
        dateLabel = UIKit.AddText(datePill, textFrame, "February 9, 2019", size: 12, letterSpacing: 30);
    }

    /// <summary>Draws a glowing line along the bottom of the header bar and, more brightly, around the date.</summary>
    void AddGlowingEdge()
    {
        const float GlowHeight = 4; // below the date
        var edge = UIKit.addImage(0, 0, Width, BarHeight + PillHeight + GlowHeight, headerBar);
        edge.Node.Name = "Edge";
        edge.IsHitTestVisible = false;

        var left = TitleWidth;
        var right = TitleWidth * 2;
        var end = right + TitleWidth;
        var top = BarHeight;
        var bottom = BarHeight + PillHeight;

        // SVG paths: M moves, H and V draw lines, and Q draws a curve.
        var alongBar = FormattableString.Invariant($"M0 {top} H{left} M{right} {top} H{end}");
        var leftOfDate = FormattableString.Invariant(
            $"M{left} {top} V{bottom - PillRadius} Q{left} {bottom} {left + PillRadius} {bottom}");
        var rightOfDate = FormattableString.Invariant(
            $"H{right - PillRadius} Q{right} {bottom} {right} {bottom - PillRadius} V{top}");

        edge.Sprite = new(edge.Node.width(), edge.Node.height(), canvas =>
        {
            canvas.Line(alongBar, 0.7f, GlassTheme.LineColor.WithAlpha(0.35f));
            canvas.Line($"{leftOfDate} {rightOfDate}", 0.8f, GlassTheme.LineColor.WithAlpha(0.8f), glow: 3);
        });
    }

    /// <summary>Adds the world's credits to the left of the title and the player's points to the right.</summary>
    void AddMoney()
    {
        creditsGroup = AddMoneyGroup("CreditsGroup", left: CornerSize, right: TitleWidth, "Currency_Credits");
        Trace("Added credits group");
        creditsLabel = UIKit.addCountingLabel(0, 0, 0, BarHeight, creditsGroup);
        creditsLabel.Node.Name = "moneyholder";
        SetUpAmount(creditsLabel, QVConstants.QVFormatCurrency(QVCurrentGame.money));
        Trace("Added header left label");

        pointsGroup = AddMoneyGroup("OPGroup", left: 2 * TitleWidth, right: Width - CornerSize, "Currency_OP");
        pointsLabel = UIKit.addLabel(0, 0, 0, BarHeight, pointsGroup);
        SetUpAmount(pointsLabel, QVConstants.QVFormatOrvexPoints(QVArchiver.LoadAll().op));
        LayoutEngine.Rebuild(headerBar);
    }

    /// <summary>Adds and returns a row with the icon of a currency. The caller adds the amount to the row.</summary>
    /// <param name="left">The left edge of the area that the row is centered in.</param>
    Node AddMoneyGroup(string name, float left, float right, string icon)
    {
        const float Margin = 4, IconHeight = 20, IconWidth = 24;
        var frame = new Rect(left + Margin, 0, right - left - 2 * Margin, BarHeight);
        var group = AddLayer(name, frame, headerBar);
        var row = group.Add<HorizontalLayout>();
        row.Alignment = Alignment.MiddleCenter;
        row.ControlsChildHeight = false;
        row.ExpandsChildWidth = false;

        var image = UIKit.addImage(0, 0, 0, IconHeight, group);
        image.Sprite = Assets.Get<Sprite>(icon);
        var size = image.Node.Add<LayoutOverride>();
        size.PreferredWidth = IconWidth;
        size.MinWidth = IconWidth;
        return group;
    }

    static void SetUpAmount(Label label, string text)
    {
        label.Text = text;
        label.LetterSpacing = AmountSpacing;
        label.Alignment = Alignment.MiddleLeft;
        label.Wraps = false;
        label.BestFitMin = 6; // long amounts shrink to fit
        UIKit.setLabelSize(label, 12);
    }

    /// <summary>Makes the header tappable. The amounts open the store, and the title opens the control panel.</summary>
    void AddHeaderButtons()
    {
        const float RightMargin = 50; // leaves room for the corner button
        headerButtonLayer = AddLayer("headerButtonObject", new(0, 0, Width, BarHeight), headerBar);
        var titleLeft = creditsGroup.right();
        var titleRight = pointsGroup.left();
        var titleWidth = titleRight - titleLeft;
        var pointsWidth = Width - titleRight - RightMargin;
        AddHeaderButton(0, titleLeft, creditsLabel, static () => AppDelegate.showStore(StorePage.Credits));
        AddHeaderButton(titleRight, pointsWidth, pointsLabel, static () => AppDelegate.showStore(StorePage.OrvexPoints));
        AddHeaderButton(titleLeft, titleWidth, titleLabel, AppDelegate.headerTapped);
    }

    /// <summary>Adds an invisible button over a label. The label lights up while the button is highlighted.</summary>
    void AddHeaderButton(float x, float width, Label label, Action tapped)
    {
        var view = UIKit.addButton(x, 0, width, 30, headerButtonLayer);
        view.Get<Label>()!.Text = "";
        var button = view.Get<RKButton>()!;
        button.Target = label;
        button.Tints = textTints;
        button.Tapped += tapped;
    }

    Node AddCornerButton(float x, string sprite, Action tapped)
    {
        var view = UIKit.addIconButton(x, 0, CornerSize, CornerSize, mainCanvas.Node);
        var image = view.Get<Image>()!;
        var button = view.Get<RKButton>()!;

        button.StateChanged += state =>
        {
            var brightness = state == ControlState.Highlighted ? 1.7f : 1;
            image.TintTo(new(brightness, brightness, brightness), 0.1f);
        };
        button.Transition = Transition.Sprites;
        SetCornerIcon(view, sprite);
        button.Tapped += tapped;
        return view;
    }

    static void SetCornerIcon(Node view, string sprite)
    {
        view.Get<Image>()!.Sprite = Assets.Get<Sprite>(sprite);
        view.Get<RKButton>()!.Sprites = new(Pressed: Assets.Get<Sprite>(sprite + "_Highlighted"));
    }

    /// <summary>Disables a button for a second, in case the player opened this screen with a double tap.</summary>
    void DisableForASecond(Node button)
    {
        var group = button.Add<CanvasGroup>();
        group.Interactable = false;
        StartCoroutine(RunWithDelay(1, () => group.Interactable = true));
    }

    void OpenStatistics()
    {
        TrackAction("progress");
        Scenes.Load(nameof(StatsPageViewController));
    }
}
