namespace Verdanova.Game;

// Each method adds one view to a parent, and gives it a fixed name by which screens can find it.
public static partial class UIKit
{
    /// <summary>The largest font size of texts that fill the space they have.</summary>
    const float UnlimitedFontSize = 300;

    static readonly Tints buttonTints = new() { Pressed = new(0.5f, 0.5f, 0.5f) };

    /// <summary>Adds a text that works as a button.</summary>
    public static Node addButton(float x, float y, float width, float height, Node parent)
    {
        var label = Add<Label>("Button", new(x, y, width, height), parent);
        StyleLabel(label, UnlimitedFontSize);
        MakeButton(label.Node);
        return label.Node;
    }

    /// <summary>Adds a close button, an X, in the upper-right corner of a view.</summary>
    /// <param name="isOnPicture">
    /// Whether there is a picture behind the button. The X then gets a dark background, because the picture may be bright.
    /// </param>
    public static Node AddCloseButton(Node view, Action close, bool isOnPicture = false)
    {
        const float ButtonSize = 44;
        const float CircleSize = 30;
        const float CircleMargin = (ButtonSize - CircleSize) / 2;

        if (isOnPicture)
        {
            var circleLeft = view.Box.Width - (CircleSize + CircleMargin);
            var circle = addImage(circleLeft, CircleMargin, CircleSize, CircleSize, view);
            circle.Sprite = Assets.Get<Sprite>("Circle");
            circle.Color = Color.Black.WithAlpha(0.5f);
            circle.IsHitTestVisible = false;
        }

        var button = addButton(view.Box.Width - ButtonSize, 0, ButtonSize, ButtonSize, view);
        var label = button.Get<Label>()!;
        label.Text = "X";
        setLabelSize(label, 20);
        button.Get<RKButton>()!.Tapped += close;
        return button;
    }

    /// <summary>Adds a picture that works as a button.</summary>
    public static Node addIconButton(float x, float y, float width, float height, Node parent)
    {
        var image = Add<Image>("IconButton", new(x, y, width, height), parent);
        image.KeepsAspect = true;
        MakeButton(image.Node);
        return image.Node;
    }

    /// <summary>Adds a button in the game's own style: a pane of glass with white text.</summary>
    public static Node addQVButton(float x, float y, float width, float height, Node parent)
    {
        var view = AddButtonFromTemplate("QVButtonPrefab", "QVButton", new(x, y, width, height), parent);
        StyleCaption(view, Color.White, size: 20);
        return view;
    }

    /// <summary>Adds a toggle button that is initially off.</summary>
    public static Node addToggleButton(float x, float y, float width, float height, Node parent)
    {
        var toggle = Add<QVToggleButton>("Toggle Button", new(x, y, width, height), parent);
        toggle.setIsToggled(false);
        AddTapSound(toggle);
        return toggle.Node;
    }

    public static QVSegmentedControl addSegmentControl(float x, float y, float width, float height, Node parent) =>
        Add<QVSegmentedControl>("Segment Control", new(x, y, width, height), parent);

    public static Image addImage(float x, float y, float width, float height, Node parent)
    {
        var image = Add<Image>("Image", new(x, y, width, height), parent);
        image.KeepsAspect = true;
        return image;
    }

    public static Label addLabel(float x, float y, float width, float height, Node parent)
    {
        var label = Add<Label>("Label", new(x, y, width, height), parent);
        StyleLabel(label, size: 20);
        ShowPlaceholderText(label);
        return label;
    }

    public static RKCountingLabel addCountingLabel(float x, float y, float width, float height, Node parent)
    {
        var label = Add<RKCountingLabel>("CountingLabel", new(x, y, width, height), parent);
        StyleLabel(label, UnlimitedFontSize);
        ShowPlaceholderText(label);
        return label;
    }

    public static RKProgressBar addProgressBar(float x, float y, float width, float height, Node parent) =>
        AddBar<RKProgressBar>("ProgressBar", x, y, width, height, parent);

    public static RKCountdownProgressBar addCountdownProgressBar(float x, float y, float width, float height, Node parent) =>
        AddBar<RKCountdownProgressBar>("CountdownProgressBar", x, y, width, height, parent);

    /// <summary>Plays the tap sound, unless the player has turned it off.</summary>
    /// <param name="endsLesson">Whether to also remove the message and the highlight that the tutorial is showing.</param>
    internal static void PlayTapSound(bool endsLesson) => AppDelegate.audioBlip(endsLesson);

    static T AddBar<T>(string name, float x, float y, float width, float height, Node parent) where T : RKProgressBar, new()
    {
        var bar = Node.View(name, parent).Add<T>();
        bar.initWithFrame(x, y, width, height);
        bar.setBarColor(QVConstants.QVColorBlueGlow);
        bar.setTrackColor(QVConstants.QVColorBlueGlow.darkerColor().darkerColor().darkerColor());
        return bar;
    }

    /// <summary>
    /// Adds a view with a component. The frame is set first, because the component may measure the view when it is added.
    /// </summary>
    static T Add<T>(string name, Rect frame, Node parent) where T : Component, new()
    {
        var view = Node.View(name, parent);
        setToRect(frame, view);
        return view.Add<T>();
    }

    static Node AddButtonFromTemplate(string template, string name, Rect frame, Node parent)
    {
        var view = Assets.Instantiate(template, parent);
        view.Name = name;
        setToRect(frame, view);
        AddTapSound(view.Get<RKButton>()!);
        return view;
    }

    static void MakeButton(Node view)
    {
        var button = view.Add<RKButton>();
        button.Tints = buttonTints;
        AddTapSound(button);
    }

    static void AddTapSound(RKButton button) => button.Tapped += static () => PlayTapSound(endsLesson: true);

    static void StyleLabel(Label label, float size)
    {
        label.Size = size;
        label.BestFit = true;
        label.LetterSpacing = 10;
        label.Color = QVConstants.QVColorBlueGlow;
        label.Alignment = Alignment.MiddleCenter;
        setLabelFont(label, "Montserrat-Light");
    }

    /// <summary>Shows a text until the label gets its own, in the largest size that fits.</summary>
    static void ShowPlaceholderText(Label label)
    {
        label.BestFitMin = 0;
        label.BestFitMax = UnlimitedFontSize;
        label.Text = "THIS IS TEXT";
    }

    /// <summary>
    /// Sets the color and the largest font size of a new control's label, and returns the label. The text shrinks to fit.
    /// </summary>
    static Label StyleCaption(Node view, Color color, float size)
    {
        var label = view.GetInChildren<Label>(includeInactive: true)!; // the parent may still be hidden
        label.Color = color;
        label.BestFit = true;
        setLabelSize(label, size);
        return label;
    }
}
