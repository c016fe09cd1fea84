namespace Verdanova.Game;

public sealed partial class Palette
{
    /// <summary>
    /// Adds a square button that is as high as its parent. The layout of the parent has to place it. Returns null if there is no
    /// parent.
    /// </summary>
    public static Button? AddButton(
        Node? parent, string? buttonText = null, Sprite? buttonBackground = null, bool preserveAspectRation = true,
        string? buttonName = null, bool includeBackground = true)
    {
        if (parent == null) return null;

        var view = Node.View(buttonName ?? "Button", parent);
        view.Box.SizeDelta = new(parent.Height());
        var button = MakeTextButton(view, buttonText, buttonBackground, includeBackground);
        if (includeBackground)
            view.Get<Image>()!.KeepsAspect = preserveAspectRation;
        return button;
    }

    /// <summary>Adds a button with an image instead of a text.</summary>
    public static Button AddButton(
        float x, float y, float width, float height, Node? parent, Sprite? sprite, string? buttonName = null,
        bool includeBackground = true)
    {
        var view = Add(buttonName ?? "Button", new(x, y, width, height), parent);
        var button = MakeButton<Button>(view, null, includeBackground);

        var icon = AddImage(0, 0, width, height, view, sprite);
        icon.Node.Name = "image";
        icon.Node.StretchHorizontalVertical(0, 0);
        icon.Node.LocalScale = new(0.8f);
        return button;
    }

    /// <summary>Makes a button show its state with different sprites instead of colors.</summary>
    public static void AddSpriteTransition(Button button)
    {
        button.Transition = Transition.Sprites;
        button.Sprites = new(instance.buttonHighlightedSprite, instance.buttonPressedSprite, null, instance.buttonDisabledSprite);
    }

    /// <summary>Adds a toggle button that looks pressed while it is on.</summary>
    public static Toggle AddToggle(float x, float y, float width, float height, Node? parent = null)
    {
        var view = Add("Toggle", new(x, y, width, height), parent);
        var toggle = MakeButton<Toggle>(view, null, includeBackground: true);
        var tintsWhileOff = toggle.Tints;
        var tintsWhileOn = tintsWhileOff with { Normal = tintsWhileOff.Pressed, Highlighted = tintsWhileOff.Pressed };
        toggle.Changed += isOn => toggle.Tints = isOn ? tintsWhileOn : tintsWhileOff;
        AddCaption(toggle, "Toggle").IsMarkup = false;
        return toggle;
    }

    public static Node AddEmpty(float x, float y, float width, float height, Node? parent = null, string? name = null) =>
        Add(name ?? "Empty", new(x, y, width, height), parent);

    public static Image AddImage(
        float x, float y, float width, float height, Node? parent = null, string? imageName = null, bool preserveAspect = true) =>
        AddImage(x, y, width, height, parent, LoadSprite(imageName), preserveAspect);

    public static InputField AddInputField(float x, float y, float width, float height, Node? parent = null)
    {
        var field = GlassTheme.AddInputField(parent ?? GetSafeArea(), "Enter text...");
        SetToRect(new(x, y, width, height), field.Node);

        var hint = (Label)field.Placeholder!;
        hint.Color = new(0.5f, 0.5f, 0.5f);
        field.Label!.Color = instance.inputFieldTextColor;
        foreach (var text in new[] { hint, field.Label })
        {
            text.Font = instance.fontStyle;
            text.SetToBestFit();
        }

        const float Margin = 2;
        var textArea = hint.Node.Parent!.Box;
        textArea.OffsetMin = new(Margin);
        textArea.OffsetMax = new(-Margin);
        return field;
    }

    public static SegmentedControl AddSegmentedControl(
        float x, float y, float width, float height, ISegmentedControlDelegate? controlDelegate, Node? parent = null)
    {
        var control = Add<SegmentedControl>("SegmentedControl", new(x, y, width, height), parent);
        control.controlDelegate = controlDelegate;
        return control;
    }

    /// <summary>Adds a slider with a track that is half as high as its handle.</summary>
    public static Slider AddSlider(float x, float y, float width, float height, Node? parent = null)
    {
        var theme = instance;
        var handleSize = height;
        var trackHeight = height / 2;
        var view = Add("Slider", new(x, y, width, height), parent);

        var track = AddPart("Background", view, theme.sliderBackground);
        track.Node.StretchMiddleHorizontal(trackHeight, width: 0);

        // The fill is wider than the part of its area that it covers, so that there is room for its round ends.
        var fillArea = Node.View("FillArea", view);
        fillArea.StretchMiddleHorizontal(trackHeight, width: -trackHeight);
        var fill = AddPart("Fill", fillArea, theme.sliderFillArea);
        fill.Node.StretchLeftVerticaly(width: trackHeight, height: 0);

        // The center of the handle moves from the left to the right edge of its area.
        var handleArea = Node.View("Handle Slide Area", view);
        handleArea.StretchHorizontalVertical(height: 0, width: -handleSize * 2 / 3);
        var handle = AddImage(0, 0, handleSize, handleSize, handleArea, theme.sliderHandle);
        handle.Node.StretchLeftVerticaly(width: handleSize, height: 0);

        var slider = view.Add<Slider>();
        slider.Fill = fill.Node;
        slider.Handle = handle.Node;
        slider.Target = handle;
        slider.Tints = new()
        {
            Normal = theme.sliderColor,
            Highlighted = theme.sliderHighlightedColor,
            Pressed = theme.sliderPressedColor,
        };
        return slider;

        static Image AddPart(string name, Node parent, Sprite? sprite)
        {
            var image = AddImage(0, 0, 0, 0, parent, sprite);
            image.Node.Name = name;
            SetSlicedSprite(image, sprite);
            return image;
        }
    }

    public static ProgressBar AddProgressBar(
        float x, float y, float width, float height, float progress, Node? parent = null,
        FillDirection fillMethod = FillDirection.Right)
    {
        var bar = AddBar<ProgressBar>("ProgressBar", new(x, y, width, height), parent, fillMethod);
        bar.progress = progress;
        return bar;
    }

    public static CountdownProgressBar AddCountDownProgressBar(
        float x, float y, float width, float height, DateTime startTime, float durationInSeconds, Node? parent = null)
    {
        var bar = AddBar<CountdownProgressBar>("CountDownProgress", new(x, y, width, height), parent, FillDirection.Right);
        bar.setStartDateAndTargetDate(startTime, startTime.AddSeconds(durationInSeconds));
        return bar;
    }

    static T AddBar<T>(string name, Rect frame, Node? parent, FillDirection fillMethod) where T : ProgressBar, new()
    {
        var bar = Add<T>(name, frame, parent);
        bar.initWithFrame(frame.X, frame.Y, frame.Width, frame.Height, fillMethod);
        bar.trackColor = instance.progressBarBackgroundColor;
        bar.barColor = instance.progressBarColor;
        return bar;
    }

    public static CountdownLabel AddCountdownLabel(float x, float y, float width, float height, Node? parent, float seconds)
    {
        var label = Add<CountdownLabel>("CountDownLable", new(x, y, width, height), parent);
        label.Init(seconds);
        return label;
    }

    public static CountingLabel AddCountingLabel(
        float x, float y, float width, float height, Node? parent, float seconds, string countingText = "@value")
    {
        var label = Add<CountingLabel>("CountDownLable", new(x, y, width, height), parent);
        label.Init(seconds, countingText);
        return label;
    }
}
