namespace Verdanova.Game;

// The bar on top with the money, the world's name and its date, and a button in each corner.
public sealed partial class GameViewController
{
    const float BarHeight = 25, PillHeight = 15, PillRadius = 10, CornerSize = 44;

    /// <summary>Between the figures of amounts that may become long.</summary>
    const float AmountSpacing = 12;

    /// <summary>A blue text that can be tapped turns white under the mouse.</summary>
    static readonly Tints textTints = new() { Highlighted = new(2, 1.25f, 1), Pressed = new(0.6f, 0.6f, 0.6f) };

    public Node? headerBar, headerLeftButtonObject, headerRightButtonObject, headerButtonObject, creditsGroup, opGroup;
    public Label? headerLabel, dateLabel, headerRightLabel;
    public RKCountingLabel? headerLeftLabel;

    /// <summary>The rounded plate of the date, below the bar.</summary>
    public Node? datePill;

    /// <summary>Follows us, or tells of a transmission: one of them at most.</summary>
    public Node? rewardButtonObject;

    /// <summary>Where side panels begin.</summary>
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
        FurnishAmount(headerLeftLabel, QVConstants.QVFormatCurrency(QVCurrentGame!.money));
        Trace("Added header left label");
        opGroup = AddMoneyGroup("OPGroup", 2 * third, Width - CornerSize, "Currency_OP");
        headerRightLabel = UIKit.addLabel(0, 0, 0, BarHeight, opGroup);
        FurnishAmount(headerRightLabel, QVConstants.QVFormatOrvexPoints(QVArchiver.LoadAll().op));
        Layouts.Rebuild(headerBar);

        AddShortcuts();
        headerLeftButtonObject = AddCornerButton(0, "Button_Progress", leftButtonTapped);
        AskToFollow();
        TellOfVisualization();
        headerRightButtonObject = AddCornerButton(Width - CornerSize, "Button_World", rightButtonTapped);
        // The tap that opened the hub may go on.
        var group = headerRightButtonObject.Add<CanvasGroup>();
        group.Interactable = false;
        StartRoutine(RunWithDelay(1, () => group.Interactable = true));
    }

    void AddTitle(float width)
    {
        headerLabel = UIKit.addLabel(0, 0, 0, 0, headerBar!);
        PlaceTitle();
        (headerLabel.Text, headerLabel.IsMarkup) = ("MARS", false); // some players have named it
        (headerLabel.Wraps, headerLabel.BestFitMin) = (false, 8);
        headerLabel.LetterSpacing = QVCurrentGame!.IsInBundle(QVWorldBundle.HistoricalEarths) ? 20 : 50;
        UIKit.setLabelSize(headerLabel, 18);
        UIKit.setLabelFont(headerLabel, "Montserrat-Regular");

        var pill = UIKit.addImage(width, BarHeight, width, PillHeight, headerBar!);
        (pill.Color, pill.Corners) = (Color.Black.WithAlpha(0.5f), new(0, 0, PillRadius, PillRadius));
        datePill = pill.Node;
        dateLabel = UIKit.AddText(datePill, new(PillRadius, 0, width - 2 * PillRadius, PillHeight), "February 9, 2019", 12, letterSpacing: 30);
    }

    /// <summary>A line of light along the bar and around the date, brightest there.</summary>
    void AddEdge(float width)
    {
        var edge = UIKit.addImage(0, 0, Width, BarHeight + PillHeight + 4, headerBar!);
        (edge.Node.Name, edge.TakesTouches) = ("Edge", false);
        edge.Sprite = new(edge.Node.width(), edge.Node.height(), canvas =>
        {
            var (left, right, top, bottom) = (width, width * 2, BarHeight, BarHeight + PillHeight);
            var pill = FormattableString.Invariant(
                $"M{left} {top} V{bottom - PillRadius} Q{left} {bottom} {left + PillRadius} {bottom} H{right - PillRadius} Q{right} {bottom} {right} {bottom - PillRadius} V{top}");
            canvas.Line(FormattableString.Invariant($"M0 {top} H{left} M{right} {top} H{right + width}"), 0.7f, Glass.Line.WithAlpha(0.35f));
            canvas.Line(pill, 0.8f, Glass.Line.WithAlpha(0.8f), glow: 3);
        });
    }

    /// <summary>An icon and, behind it, an amount: in the middle of their room, and no wider.</summary>
    Node AddMoneyGroup(string name, float left, float right, string icon)
    {
        const float Margin = 4;
        var group = AddLayer(name, new(left + Margin, 0, right - left - 2 * Margin, BarHeight), headerBar!);
        var row = group.Add<HorizontalLayout>();
        (row.Alignment, row.DrivesHeight, row.ExpandsWidth) = (Alignment.MiddleCenter, false, false);
        var image = UIKit.addImage(0, 0, 0, 20, group);
        image.Sprite = Assets.Get<Sprite>(icon);
        var size = image.Node.Add<LayoutElement>();
        size.MinWidth = size.PreferredWidth = 24;
        return group;
    }

    static void FurnishAmount(Label label, string text)
    {
        (label.Text, label.LetterSpacing, label.Alignment) = (text, AmountSpacing, Alignment.MiddleLeft);
        (label.Wraps, label.BestFitMin) = (false, 6); // it may become a long one
        UIKit.setLabelSize(label, 12);
    }

    /// <summary>The amounts lead to the store, the rest of the bar to the control panel.</summary>
    void AddShortcuts()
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
        SetCornerSign(view, sprite);
        button.Tapped += tapped;
        return view;
    }

    /// <summary>The right one leads to the world, or out of the panel that is open.</summary>
    static void SetCornerSign(Node view, string sprite)
    {
        view.Get<Image>()!.Sprite = Assets.Get<Sprite>(sprite);
        view.Get<RKButton>()!.Sprites = new(Pressed: Assets.Get<Sprite>(sprite + "_Highlighted"));
    }

    /// <summary>If there is an account, and until the player has seen it.</summary>
    void AskToFollow()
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
            Tell("Focus on us", $"{QVLocalization.stringForKey("WeChat official account")}\n{account}");
            PromptRecord.Instanc!.ChangContent(0);
            rewardButtonObject.Destroy();
            PlaceTitle();
        };
    }

    /// <summary>In the middle of the bar.</summary>
    /// <param name="margin">On each side. There may be something beside it.</param>
    void PlaceTitle(float margin = 4) => UIKit.setToRect(new(Width / 3 + margin, 0, Width / 3 - 2 * margin, BarHeight), headerLabel!.Node);

    void TellOfVisualization()
    {
        if (!IsPending(1) || QVCurrentGame!.tutorialStep < TutorialStep.ViewPlanet) return;
        Tell("WorldVisualization", QVLocalization.stringForKey("Tutorial: look at the world"));
        PromptRecord.Instanc!.ChangContent(1);
    }

    static bool IsPending(int prompt) => PromptRecord.Instanc.Exists() && bool.Parse(PromptRecord.Instanc.content[prompt]);

    /// <param name="text">In the player's language.</param>
    static void Tell(string title, string text) => new Notice(QVLocalization.stringForKey(title), text) { Name = "payment" }.Show();

    /// <summary>An object for several views that fade or take touches together.</summary>
    static Node AddLayer(string name, Rect frame, Node parent)
    {
        var layer = Node.View(name, parent);
        UIKit.setToRect(frame, layer);
        layer.Add<CanvasGroup>();
        return layer;
    }
}
