namespace Verdanova.Game;

// The header bar with the player's money, the world's name and the date, and a button in each upper corner.
public sealed partial class GameViewController
{
    const float BarHeight = 25, PillHeight = 15, PillRadius = 10, CornerSize = 44;

    /// <summary>The letter spacing of the two amounts, narrow enough for long numbers.</summary>
    const float AmountSpacing = 12;

    /// <summary>The tints of blue text that can be tapped. The highlight turns the blue into white.</summary>
    static readonly Tints textTints = new() { Highlighted = new(2, 1.25f, 1), Pressed = new(0.6f, 0.6f, 0.6f) };

    public Node? headerBar, headerLeftButtonObject, headerRightButtonObject, headerButtonObject, creditsGroup, opGroup;
    public Label? headerLabel, dateLabel, headerRightLabel;
    public RKCountingLabel? headerLeftLabel;

    /// <summary>The rounded background of the date, below the header bar.</summary>
    public Node? datePill;

    /// <summary>The "follow us" button or the button for an incoming transmission. There is never more than one.</summary>
    public Node? rewardButtonObject;

    /// <summary>The y position at which side panels begin, below the row of hex buttons. Negative, as y points up.</summary>
    public float bottomOfHexButtons;

    void AddHeader()
    {
        var (panel, third) = (mainCanvas!.Node, Width / 3);
        var bar = UIKit.addImage(0, 0, Width, BarHeight, panel);
        bar.Color = Color.Black.WithAlpha(0.5f);
        headerBar = bar.Node;
        AddTitle(third);
        AddEdge(third);
        Trace("Added header label");

        creditsGroup = AddMoneyGroup("CreditsGroup", CornerSize, third, "Currency_Credits");
        Trace("Added credits group");
        headerLeftLabel = UIKit.addCountingLabel(0, 0, 0, BarHeight, creditsGroup);
        headerLeftLabel.Node.Name = "moneyholder";
        StyleAmount(headerLeftLabel, QVConstants.QVFormatCurrency(QVCurrentGame!.money));
        Trace("Added header left label");
        opGroup = AddMoneyGroup("OPGroup", 2 * third, Width - CornerSize, "Currency_OP");
        headerRightLabel = UIKit.addLabel(0, 0, 0, BarHeight, opGroup);
        StyleAmount(headerRightLabel, QVConstants.QVFormatOrvexPoints(QVArchiver.LoadAll().op));
        Layouts.Rebuild(headerBar);

        AddHeaderButtons();
        headerLeftButtonObject = AddCornerButton(0, "Button_Progress", leftButtonTapped);
        AddFollowUsButton();
        TellOfVisualization();
        headerRightButtonObject = AddCornerButton(Width - CornerSize, "Button_World", rightButtonTapped);
        // Disabled for a second, so that a double tap that opened this screen doesn't also press this button.
        var group = headerRightButtonObject.Add<CanvasGroup>();
        group.Interactable = false;
        StartCoroutine(RunWithDelay(1, () => group.Interactable = true));
    }

    void AddTitle(float width)
    {
        headerLabel = UIKit.addLabel(0, 0, 0, 0, headerBar!);
        PlaceTitle();
        (headerLabel.Text, headerLabel.IsMarkup) = ("MARS", false); // no markup, because players can name their worlds
        (headerLabel.Wraps, headerLabel.BestFitMin) = (false, 8);
        headerLabel.LetterSpacing = QVCurrentGame!.IsInBundle(QVWorldBundle.HistoricalEarths) ? 20 : 50;
        UIKit.setLabelSize(headerLabel, 18);
        UIKit.setLabelFont(headerLabel, "Montserrat-Regular");

        var pill = UIKit.addImage(width, BarHeight, width, PillHeight, headerBar!);
        (pill.Color, pill.CornerRadius) = (Color.Black.WithAlpha(0.5f), new(0, 0, PillRadius, PillRadius));
        datePill = pill.Node;
        dateLabel = UIKit.AddText(datePill, new(PillRadius, 0, width - 2 * PillRadius, PillHeight), "February 9, 2019", 12, letterSpacing: 30);
    }

    /// <summary>Draws a line of light along the header bar and around the date, where it is brightest.</summary>
    void AddEdge(float width)
    {
        var edge = UIKit.addImage(0, 0, Width, BarHeight + PillHeight + 4, headerBar!);
        (edge.Node.Name, edge.IsHitTestVisible) = ("Edge", false);
        edge.Sprite = new(edge.Node.width(), edge.Node.height(), canvas =>
        {
            var (left, right, top, bottom) = (width, width * 2, BarHeight, BarHeight + PillHeight);
            var pill = FormattableString.Invariant(
                $"M{left} {top} V{bottom - PillRadius} Q{left} {bottom} {left + PillRadius} {bottom} H{right - PillRadius} Q{right} {bottom} {right} {bottom - PillRadius} V{top}");
            canvas.Line(FormattableString.Invariant($"M0 {top} H{left} M{right} {top} H{right + width}"), 0.7f, GlassTheme.LineColor.WithAlpha(0.35f));
            canvas.Line(pill, 0.8f, GlassTheme.LineColor.WithAlpha(0.8f), glow: 3);
        });
    }

    /// <summary>Adds a row with an icon, centred between two edges. The caller adds the amount, which shrinks to fit.</summary>
    Node AddMoneyGroup(string name, float left, float right, string icon)
    {
        const float Margin = 4;
        var group = AddLayer(name, new(left + Margin, 0, right - left - 2 * Margin, BarHeight), headerBar!);
        var row = group.Add<HorizontalLayout>();
        (row.Alignment, row.ControlsChildHeight, row.ExpandsChildWidth) = (Alignment.MiddleCenter, false, false);
        var image = UIKit.addImage(0, 0, 0, 20, group);
        image.Sprite = Assets.Get<Sprite>(icon);
        var size = image.Node.Add<LayoutElement>();
        size.MinWidth = size.PreferredWidth = 24;
        return group;
    }

    static void StyleAmount(Label label, string text)
    {
        (label.Text, label.LetterSpacing, label.Alignment) = (text, AmountSpacing, Alignment.MiddleLeft);
        (label.Wraps, label.BestFitMin) = (false, 6); // long amounts shrink to fit
        UIKit.setLabelSize(label, 12);
    }

    /// <summary>Makes the header bar tappable. The amounts open the store, the rest opens the control panel.</summary>
    void AddHeaderButtons()
    {
        headerButtonObject = AddLayer("headerButtonObject", new(0, 0, Width, BarHeight), headerBar!);
        var (left, right) = (creditsGroup!.right(), opGroup!.left());
        Add(0, left, headerLeftLabel!, static () => AppDelegate.showStore(StorePage.Credits));
        Add(right, Width - right - 50, headerRightLabel!, static () => AppDelegate.showStore(StorePage.OrvexPoints));
        Add(left, right - left, headerLabel!, AppDelegate.headerTapped);

        void Add(float x, float width, Label shown, Action tapped)
        {
            var view = UIKit.addButton(x, 0, width, 30, headerButtonObject);
            view.Get<Label>()!.Text = "";
            var button = view.Get<RKButton>()!;
            (button.Target, button.Tints) = (shown, textTints);
            button.Tapped += tapped;
        }
    }

    Node AddCornerButton(float x, string sprite, Action tapped)
    {
        var view = UIKit.addIconButton(x, 0, CornerSize, CornerSize, mainCanvas!.Node);
        var image = view.Get<Image>()!;
        var button = view.Get<RKButton>()!;
        button.StateChanged += state => image.TintTo(state == ControlState.Highlighted ? new(1.7f, 1.7f, 1.7f) : Color.White, 0.1f);
        button.Transition = Transition.Sprites;
        SetCornerIcon(view, sprite);
        button.Tapped += tapped;
        return view;
    }

    /// <summary>
    /// Sets the icon of a corner button. The right one opens the planet view or, while a panel is open, closes that panel.
    /// </summary>
    static void SetCornerIcon(Node view, string sprite)
    {
        view.Get<Image>()!.Sprite = Assets.Get<Sprite>(sprite);
        view.Get<RKButton>()!.Sprites = new(Pressed: Assets.Get<Sprite>(sprite + "_Highlighted"));
    }

    /// <summary>Adds a button that shows the game's official account, if there is one that the player hasn't seen.</summary>
    void AddFollowUsButton()
    {
        var account = Device.Settings.GetString("Official account");
        if (account == "" || !IsPending(0)) return;
        const float Size = 22, Margin = 8;
        var third = Width / 3;
        rewardButtonObject = UIKit.addIconButton(third + Margin, (BarHeight - Size) / 2, Size, Size, mainCanvas!.Node);
        PlaceTitle(Margin + Size);
        var image = rewardButtonObject.Get<Image>()!;
        (image.Sprite, image.Color) = (Assets.Get<Sprite>("Focus on us"), Color.FromBytes(188, 129, 255).WithAlpha(0.9f));
        rewardButtonObject.Get<RKButton>()!.Tapped += () =>
        {
            ShowMessage("Focus on us", $"{QVLocalization.stringForKey("WeChat official account")}\n{account}");
            PromptRecord.Instanc!.ChangContent(0);
            rewardButtonObject.Destroy();
            PlaceTitle();
        };
    }

    /// <summary>Centres the world's name in the header bar.</summary>
    /// <param name="margin">The free space on each side, where another button may need room.</param>
    void PlaceTitle(float margin = 4) => UIKit.setToRect(new(Width / 3 + margin, 0, Width / 3 - 2 * margin, BarHeight), headerLabel!.Node);

    void TellOfVisualization()
    {
        if (!IsPending(1) || QVCurrentGame!.tutorialStep < TutorialStep.ViewPlanet) return;
        ShowMessage("WorldVisualization", QVLocalization.stringForKey("Tutorial: look at the world"));
        PromptRecord.Instanc!.ChangContent(1);
    }

    static bool IsPending(int prompt) => PromptRecord.Instanc.Exists() && bool.Parse(PromptRecord.Instanc.content[prompt]);

    /// <param name="title">The translation key of the title.</param>
    /// <param name="text">The text, already translated.</param>
    static void ShowMessage(string title, string text) => new Notice(QVLocalization.stringForKey(title), text) { Name = "payment" }.Show();

    /// <summary>Adds an empty layer, so that the views on it can be faded or disabled together.</summary>
    static Node AddLayer(string name, Rect frame, Node parent)
    {
        var layer = Node.View(name, parent);
        UIKit.setToRect(frame, layer);
        layer.Add<CanvasGroup>();
        return layer;
    }
}
