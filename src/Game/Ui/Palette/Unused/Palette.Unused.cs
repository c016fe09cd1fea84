using System.Numerics;

namespace Verdanova.Game;

public sealed partial class Palette
{
    public static void AnimateToPosition(Node inputObject, float duration, float x, float y, float delay = 0) =>
        Animate(inputObject, duration, delay, () =>
        {
            var box = inputObject.Box;
            var start = inputObject.Box.Position;
            return fraction => box.Position = Vector2.Lerp(start, new(x, y), fraction);
        });

    public static void AnimateByDistance(Node inputObject, float duration, float xDistance, float yDistance, float delay = 0) =>
        AnimateToPosition(inputObject, duration, inputObject.Left() + xDistance, inputObject.Bottom() + yDistance, delay);

    public static void AnimateTop(Node inputObject, float y, float duration, float delay = 0) =>
        AnimateBottom(inputObject, y - inputObject.GetHeight(), duration, delay);

    public static void AnimateBottom(Node inputObject, float y, float duration, float delay = 0) =>
        AnimateToPosition(inputObject, duration, inputObject.Left(), y, delay);

    public static void AnimateLeft(Node inputObject, float x, float duration, float delay = 0) =>
        AnimateToPosition(inputObject, duration, x, inputObject.Bottom(), delay);

    public static void AnimateRight(Node inputObject, float x, float duration, float delay = 0) =>
        AnimateLeft(inputObject, x - inputObject.GetWidth(), duration, delay);

    public static void AnimateCenter(Node inputObject, float x, float y, float duration, float delay = 0) =>
        AnimateToPosition(inputObject, duration, inputObject.GetHalfWidth() + x, inputObject.GetHalfHeight() + y, delay);

    // These methods slide a view in from outside the screen or, if its parent isn't the safe area, from outside the parent.
    public static void AnimateInFromLeft(Node inputObject, float duration, float delay = 0) =>
        AnimateInFrom(inputObject, duration, delay,
        x: (IsOnSafeArea(inputObject) ? -inputObject.Parent!.Left() : 0) - inputObject.GetWidth());

    public static void AnimateInFromRight(Node inputObject, float duration, float delay = 0) =>
        AnimateInFrom(inputObject, duration, delay, x: Beyond(inputObject).X);

    public static void AnimateInFromTop(Node inputObject, float duration, float delay = 0) =>
        AnimateInFrom(inputObject, duration, delay, y: Beyond(inputObject).Y);

    public static void AnimateInFromBottom(Node inputObject, float duration, float delay = 0) =>
        AnimateInFrom(inputObject, duration, delay,
            y: IsOnSafeArea(inputObject)
            ? -inputObject.Parent!.Bottom() - inputObject.GetHeight()
            : -inputObject.Parent!.Height());

    public static void AnimateSize(Node inputObject, float x, float y, float duration, float delay = 0) =>
        Animate(inputObject, duration, delay, () =>
        {
            var box = inputObject.Box;
            var start = inputObject.Box.SizeDelta;
            SetPivot(inputObject, new(0.5f)); // so that the view grows from its middle
            return fraction => box.SizeDelta = Vector2.Lerp(start, new(x, y), fraction);
        }, () => SetPivot(inputObject, Vector2.Zero));

    public static void AnimateWidth(Node inputObject, float x, float duration, float delay = 0) =>
        AnimateSize(inputObject, x, inputObject.Height(), duration, delay);

    public static void AnimateHeight(Node inputObject, float y, float duration, float delay = 0) =>
        AnimateSize(inputObject, inputObject.Width(), y, duration, delay);

    public static void AnimateWidthMultiplyer(Node inputObject, float x, float duration, float delay = 0) =>
        AnimateWidth(inputObject, inputObject.Width() * x, duration, delay);

    public static void AnimateHeightMultiplyer(Node inputObject, float y, float duration, float delay = 0) =>
        AnimateHeight(inputObject, inputObject.Height() * y, duration, delay);

    /// <summary>
    /// Rotates a view around its middle. Each angle changes at a constant speed, even if the other direction is shorter. During
    /// the animation, a view that isn't square is a little too high or too low.
    /// </summary>
    public static void AnimateRotation(Node inputObject, Vector3 finalRotation, float duration, float delay = 0)
    {
        Animate(inputObject, duration, delay, () =>
        {
            var start = inputObject.LocalAngles;
            Shift(0.5f);
            return fraction => inputObject.LocalAngles = Vector3.Lerp(start, finalRotation, fraction);
        }, () => Shift(0));

        void Shift(float pivot)
        {
            inputObject.Box.Position += new Vector2((pivot - inputObject.Box.Pivot.X) * inputObject.Width());
            inputObject.Box.Pivot = new(pivot);
        }
    }

    public static void FadeOutImage(Image image, float duration, float delay)
    {
        var start = image.Color.A;
        if (start <= 0) return;
        if (duration <= 0)
            Show(1);
        else
            Animate(image.Node, duration, delay, () => Show);

        void Show(float fraction) => image.Color = image.Color.WithAlpha(start * (1 - fraction));
    }

    /// <summary>Rotates an image by an angle in degrees, which can be more than a full turn.</summary>
    public static void RotateImageAnimated(Image image, float angle, float duration, float delay)
    {
        if (angle == 0) return;
        Animate(image.Node, duration, delay, () =>
        {
            var start = image.Node.LocalAngles;
            return fraction => image.Node.LocalAngles = start with { Z = start.Z + angle * fraction };
        });
    }

    /// <summary>
    /// Changes the color of a text. Each step is added to the current color, so that other code can change it in the meantime.
    /// </summary>
    public static void AnimateColor(Label property, Color target, float duration = 1)
    {
        var start = property.Color;
        var before = 0f;
        Animate(property.Node, duration, null, () => fraction =>
        {
            var now = property.Color;
            var more = fraction - before;
            before = fraction;
            property.Color = fraction == 1 ? target : new(
                now.R + (target.R - start.R) * more, now.G + (target.G - start.G) * more,
                now.B + (target.B - start.B) * more, now.A + (target.A - start.A) * more);
        });
    }

    static void AnimateInFrom(Node view, float duration, float delay, float? x = null, float? y = null)
    {
        var target = view.Box.Position;
        view.Box.Position = new(x ?? target.X, y ?? target.Y);
        AnimateToPosition(view, duration, target.X, target.Y, delay);
    }

    static bool IsOnSafeArea(Node view) => view.Parent?.Name == "SafeArea";

    /// <summary>
    /// Returns the x at which a view is just beyond the right edge of the screen or parent, and the y at which it is just above
    /// the upper edge.
    /// </summary>
    static Vector2 Beyond(Node view) =>
        IsOnSafeArea(view) ? GetCanvas().Node.Box.SizeDelta - view.Parent!.Box.Position : view.Parent!.Box.SizeDelta;

    /// <summary>
    /// Adds a square button that is as high as its parent. The layout of the parent has to place it. Returns null if there is no
    /// parent.
    /// </summary>
    public static Button? AddButton(Node? parent, string? buttonText = null, Sprite? buttonBackground = null,
        bool preserveAspectRation = true, string? buttonName = null, bool includeBackground = true)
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
    public static Button AddButton(float x, float y, float width, float height, Node? parent, Sprite? sprite,
        string? buttonName = null, bool includeBackground = true)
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
        var toggle = MakeButton<Toggle>(Add("Toggle", new(x, y, width, height), parent), null, true);
        var off = toggle.Tints;
        var on = toggle.Tints with { Normal = toggle.Tints.Pressed, Highlighted = toggle.Tints.Pressed };
        toggle.Changed += isOn => toggle.Tints = isOn ? on : off;
        AddCaption(toggle, "Toggle").IsMarkup = false;
        return toggle;
    }

    public static Node AddEmpty(string? name = null, Node? parent = null) => AddEmpty(ScreenPosition.Fill, parent, name);

    public static Node AddEmpty(float x, float y, float width, float height, Node? parent = null, string? name = null) =>
        Add(name ?? "Empty", new(x, y, width, height), parent);

    public static Image AddImage(float x, float y, float width, float height, Node? parent = null, string? imageName = null,
        bool preserveAspect = true) => AddImage(x, y, width, height, parent, LoadSprite(imageName), preserveAspect);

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
        var window = hint.Node.Parent!.Box;
        window.OffsetMin = new(2);
        window.OffsetMax = new(-2);
        return field;
    }

    public static SegmentedControl AddSegmentedControl(float x, float y, float width, float height,
        ISegmentedControlDelegate? controlDelegate, Node? parent = null)
    {
        var control = Add<SegmentedControl>("SegmentedControl", new(x, y, width, height), parent);
        control.controlDelegate = controlDelegate;
        return control;
    }

    /// <summary>Adds a slider with a track that is half as high as its handle.</summary>
    public static Slider AddSlider(float x, float y, float width, float height, Node? parent = null)
    {
        var theme = instance;
        var view = Add("Slider", new(x, y, width, height), parent);
        var track = AddPart("Background", view, theme.sliderBackground);
        track.Node.StretchMiddleHorizontal(height / 2, 0);
        var fillArea = Node.View("FillArea", view);
        fillArea.StretchMiddleHorizontal(height / 2, -height / 2);
        var fill = AddPart("Fill", fillArea, theme.sliderFillArea);
        fill.Node.StretchLeftVerticaly(height / 2, 0);
        var handleArea = Node.View("Handle Slide Area", view);
        handleArea.StretchHorizontalVertical(0, -height * 2 / 3);
        var handle = AddImage(0, 0, height, height, handleArea, theme.sliderHandle);
        handle.Node.StretchLeftVerticaly(height, 0);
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

    public static ProgressBar AddProgressBar(float x, float y, float width, float height, float progress, Node? parent = null,
        FillDirection fillMethod = FillDirection.Right)
    {
        var bar = AddBar<ProgressBar>("ProgressBar", new(x, y, width, height), parent, fillMethod);
        bar.progress = progress;
        return bar;
    }

    public static CountdownProgressBar AddCountDownProgressBar(float x, float y, float width, float height, DateTime startTime,
        float durationInSeconds, Node? parent = null)
    {
        var bar = AddBar<CountdownProgressBar>("CountDownProgress", new(x, y, width, height), parent, FillDirection.Right);
        bar.setStartDateAndTargetDate(startTime, startTime.AddSeconds(durationInSeconds));
        return bar;
    }

    public static CountdownLabel AddCountdownLabel(float x, float y, float width, float height, Node? parent, float seconds)
    {
        var label = Add<CountdownLabel>("CountDownLable", new(x, y, width, height), parent);
        label.Init(seconds);
        return label;
    }

    public static CountingLabel AddCountingLabel(float x, float y, float width, float height, Node? parent, float seconds,
        string countingText = "@value")
    {
        var label = Add<CountingLabel>("CountDownLable", new(x, y, width, height), parent);
        label.Init(seconds, countingText);
        return label;
    }

    static T AddBar<T>(string name, Rect frame, Node? parent, FillDirection fillMethod) where T : ProgressBar, new()
    {
        var bar = Add<T>(name, frame, parent);
        bar.initWithFrame(frame.X, frame.Y, frame.Width, frame.Height, fillMethod);
        bar.trackColor = instance.progressBarBackgroundColor;
        bar.barColor = instance.progressBarColor;
        return bar;
    }

    public static float safeAreaWidth => GetSafeArea().GetWidth();
    public static float safeAreaHeight => GetSafeArea().GetHeight();

    /// <summary>Makes a view cover a rectangle, with its pivot in the middle. The view keeps its scale.</summary>
    public static void SetRectToCenter(Rect rect, Node view)
    {
        var scale = view.LocalScale;
        SetToRect(rect, view);
        SetPivot(view, new(0.5f));
        view.LocalScale = scale;
    }

    /// <param name="considerOpacity">Whether to count only images that are visible.</param>
    public static bool IsPointerOverUIObject(bool considerOpacity = true)
    {
        var hits = Pointer.HitTestAll(Input.MousePosition);
        return considerOpacity ? hits.Exists(static hit => hit.Node.Get<Image>() is { Color.A: > 0.01f }) : hits.Count > 0;
    }

    /// <summary>Changes the pivot of a view without moving the view.</summary>
    static void SetPivot(Node view, Vector2 pivot)
    {
        view.Box.Position += (pivot - view.Box.Pivot) * view.Box.SizeDelta;
        view.Box.Pivot = pivot;
    }

    public static Node AddEmpty(ScreenPosition position, Node? parent = null, string? name = null) =>
        AddAtPosition(position, parent, (x, y, width, height, view) => AddEmpty(x, y, width, height, view, name));

    public static Button AddButton(ScreenPosition position, Node? parent = null, Sprite? sprite = null, string? buttonName = null,
        bool includeBackground = true) =>
        AddAtPosition(position, parent,
        (x, y, width, height, view) => AddButton(x, y, width, height, view, sprite, buttonName, includeBackground));

    public static Image AddImage(ScreenPosition position, Node? parent = null, string imageName = "",
        bool preserveAspect = true) =>
        AddImage(position, LoadSprite(imageName), parent, preserveAspect);

    public static Image AddImage(ScreenPosition screenPosition, Sprite? imageSprite, Node? parent = null,
        bool preserveAspect = true) =>
        AddAtPosition(screenPosition, parent,
        (x, y, width, height, view) => AddImage(x, y, width, height, view, imageSprite, preserveAspect));

    public static InputField AddInputField(ScreenPosition position, Node? parent = null) =>
        AddAtPosition(position, parent, AddInputField);
    public static Toggle AddToggle(ScreenPosition position, Node? parent = null) => AddAtPosition(position, parent, AddToggle);
    public static Slider AddSlider(ScreenPosition position, Node? parent = null) => AddAtPosition(position, parent, AddSlider);

    public static ProgressBar AddProgressBar(ScreenPosition position, float progress, Node? parent = null,
        FillDirection fillMethod = FillDirection.Right) =>
        AddAtPosition(position, parent,
        (x, y, width, height, view) => AddProgressBar(x, y, width, height, progress, view, fillMethod));

    public static CountdownProgressBar AddCountDownProgressBar(ScreenPosition position, DateTime startTime,
        float durationInSeconds,
        Node? parent = null) =>
        AddAtPosition(position, parent,
        (x, y, width, height, view) => AddCountDownProgressBar(x, y, width, height, startTime, durationInSeconds, view));

    public static MultipleMessagePopup AddMultipleMessagePopup(ScreenPosition position, string title, IEnumerable<string> entries,
        string? image = null, Node? parent = null) =>
        AddAtPosition(position, parent,
        (x, y, width, height, view) => AddMultipleMessagePopup(x, y, width, height, title, entries, image, view));

    public static CountdownLabel AddCountdownLabel(ScreenPosition position, Node? parent, float seconds) =>
        AddAtPosition(position, parent, (x, y, width, height, view) => AddCountdownLabel(x, y, width, height, view, seconds));

    public static CountingLabel AddCountingLabel(ScreenPosition position, Node? parent, float seconds,
        string countingText = "@value") =>
        AddAtPosition(position, parent,
        (x, y, width, height, view) => AddCountingLabel(x, y, width, height, view, seconds, countingText));

    public static ScrollView AddSimpleScrollView(ScreenPosition position, Color backgroundColor, string text = "",
        Node? parent = null) =>
        AddAtPosition(position, parent,
        (x, y, width, height, view) => AddSimpleScrollView(x, y, width, height, view, text, backgroundColor));

    public static HorizontalLayout AddHorizontalLayoutGroup(ScreenPosition position, Node? parent = null) =>
        AddAtPosition(position, parent, AddHorizontalLayoutGroup);

    public static GridLayout AddGridLayoutGroup(ScreenPosition position, Node? parent = null, int numberOfRows = 2,
        int numberOfColumbs = 1) =>
        AddAtPosition(position, parent,
        (x, y, width, height, view) => AddGridLayoutGroup(x, y, width, height, view, numberOfRows, numberOfColumbs));

    public static PaletteTable AddVerticalTable(ScreenPosition screenPosition, IPaletteTableDataController dataSource,
        IPaletteTableResponder responder, Node? parent = null, bool childControlsSize = true,
        Alignment childAlignment = Alignment.UpperLeft) =>
        AddAtPosition(screenPosition, parent, (x, y, width, height, view) =>
            AddVerticalTable(x, y, width, height, dataSource, responder, view, childControlsSize, childAlignment));

    public static PaletteTable AddHorizontalTable(ScreenPosition screenPosition, IPaletteTableDataController dataSource,
        IPaletteTableResponder responder, Node? parent = null, bool childControlsSize = true,
        Alignment childAlignment = Alignment.UpperLeft) =>
        AddAtPosition(screenPosition, parent, (x, y, width, height, view) =>
            AddHorizontalTable(x, y, width, height, dataSource, responder, view, childControlsSize, childAlignment));

    public static PaletteTable AddGridTable(ScreenPosition screenPosition, IPaletteTableDataController dataSource,
        IPaletteTableResponder responder, Node? parent = null, Alignment childAlignment = Alignment.UpperLeft) =>
        AddAtPosition(screenPosition, parent, (x, y, width, height, view) =>
            AddGridTable(x, y, width, height, dataSource, responder, view, childAlignment));

    public static PaletteTable AddHorizontalTable(float x, float y, float width, float height,
        IPaletteTableDataController dataSource,
        IPaletteTableResponder responder, Node? parent = null, bool childControlsSizeHeight = true,
        Alignment childAlignment = Alignment.UpperLeft) =>
        PlaceTable(TableFactory.AddTable(dataSource, responder, true, childControlsSizeHeight, TableType.Horizontal,
        childAlignment),
            new(x, y, width, height), parent);

    public static PaletteTable AddGridTable(float x, float y, float width, float height, IPaletteTableDataController dataSource,
        IPaletteTableResponder responder, Node? parent = null, Alignment childAlignment = Alignment.UpperLeft) =>
        PlaceTable(TableFactory.AddTable(dataSource, responder, true, false, TableType.Grid, childAlignment),
        new(x, y, width, height), parent);

    public static PaletteTable AddVerticalTableAndPopulate(float x, float y, float width, float height,
        IPaletteTableDataController dataSource,
        IPaletteTableResponder responder, Node? parent = null, bool childControlsSizeWidth = true,
        Alignment childAlignment = Alignment.UpperLeft) =>
        Filled(AddVerticalTable(x, y, width, height, dataSource, responder, parent, childControlsSizeWidth, childAlignment));

    public static PaletteTable AddHorizontalTableAndPopulate(float x, float y, float width, float height,
        IPaletteTableDataController dataSource,
        IPaletteTableResponder responder, Node? parent = null, bool childControlsSizeHeight = true,
        Alignment childAlignment = Alignment.UpperLeft) =>
        Filled(AddHorizontalTable(x, y, width, height, dataSource, responder, parent, childControlsSizeHeight, childAlignment));

    public static PaletteTable AddGridTableAndPopulate(float x, float y, float width, float height,
        IPaletteTableDataController dataSource,
        IPaletteTableResponder responder, Node? parent = null, Alignment childAlignment = Alignment.UpperLeft) =>
        Filled(AddGridTable(x, y, width, height, dataSource, responder, parent, childAlignment));

    static PaletteTable Filled(PaletteTable table)
    {
        table.ReloadTable();
        return table;
    }

    /// <summary>The popup that stays in front of all others.</summary>
    public BasePopup? topMostPopup { get; private set; }

    public static void KeepPopupOnTop(BasePopup popup) => instance.topMostPopup = popup;
}
