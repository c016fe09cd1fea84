using System.Runtime.CompilerServices;

namespace Verdanova.Game;

// Each makes one view under a parent, or on the screen's safe area if none is given.
public sealed partial class Palette
{
    public static Node AddEmpty(string? name = null, Node? parent = null) => AddEmpty(ScreenPosition.Fill, parent, name);

    public static Node AddEmpty(float x, float y, float width, float height, Node? parent = null, string? name = null) =>
        Add(name ?? "Empty", new(x, y, width, height), parent);

    public static Image AddImage(float x, float y, float width, float height, Node? parent = null, string? imageName = null,
        bool preserveAspect = true) => AddImage(x, y, width, height, parent, LoadSprite(imageName), preserveAspect);

    [OverloadResolutionPriority(1)] // "null" is no picture
    public static Image AddImage(float x, float y, float width, float height, Node? parent, Sprite? imageSprite, bool preserveAspect = true)
    {
        var image = Add<Image>(imageSprite == null ? "Image" : $"Image: {imageSprite.Name}", new(x, y, width, height), parent);
        if (imageSprite != null) (image.Sprite, image.KeepsAspect) = (imageSprite, preserveAspect);
        return image;
    }

    /// <summary>A text lets touches through.</summary>
    public static Label AddText(float x, float y, float width, float height, Node? parent = null, string? textInput = null,
        Alignment textAnchor = Alignment.MiddleCenter, bool bestFit = true)
    {
        var text = Add<Label>("Text", new(x, y, width, height), parent);
        (text.Color, text.Font, text.Size) = (instance.fontColor, instance.fontStyle, instance.fontSize);
        text.LetterSpacing = Math.Max(instance.letterSpacing, 0);
        (text.Text, text.Alignment, text.TakesTouches) = (textInput ?? "This is Text", textAnchor, false);
        text.SetToBestFit(bestFit);
        return text;
    }

    public static InputField AddInputField(float x, float y, float width, float height, Node? parent = null)
    {
        var field = Glass.InputField(parent ?? GetSafeArea(), "Enter text...");
        SetToRect(new(x, y, width, height), field.Node);
        var hint = (Label)field.Placeholder!;
        (hint.Color, field.Label!.Color) = (new(0.5f, 0.5f, 0.5f), instance.inputFieldTextColor);
        foreach (var text in new[] { hint, field.Label })
        {
            text.Font = instance.fontStyle;
            text.SetToBestFit();
        }
        var window = hint.Node.Parent!.Box;
        (window.OffsetMin, window.OffsetMax) = (new(2), new(-2));
        return field;
    }

    public static SegmentedControl AddSegmentedControl(float x, float y, float width, float height,
        ISegmentedControlDelegate? controlDelegate, Node? parent = null)
    {
        var control = Add<SegmentedControl>("SegmentedControl", new(x, y, width, height), parent);
        control.controlDelegate = controlDelegate;
        return control;
    }

    /// <summary>The track is half as high as the handle.</summary>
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
        (slider.Fill, slider.Handle, slider.Target) = (fill.Node, handle.Node, handle);
        slider.Tints = new() { Normal = theme.sliderColor, Highlighted = theme.sliderHighlightedColor, Pressed = theme.sliderPressedColor };
        return slider;

        static Image AddPart(string name, Node parent, Sprite? sprite)
        {
            var image = AddImage(0, 0, 0, 0, parent, sprite);
            image.Node.Name = name;
            SetSliced(image, sprite);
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
        (bar.trackColor, bar.barColor) = (instance.progressBarBackgroundColor, instance.progressBarColor);
        return bar;
    }

    static T Add<T>(string name, Rect frame, Node? parent) where T : Component, new() => Add(name, frame, parent).Add<T>();

    static Node Add(string name, Rect frame, Node? parent)
    {
        var view = Node.View(name, parent ?? GetSafeArea());
        SetToRect(frame, view);
        return view;
    }
}
