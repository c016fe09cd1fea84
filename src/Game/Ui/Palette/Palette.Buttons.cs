namespace Verdanova.Game;

public sealed partial class Palette
{
    Tints ButtonTints => new()
    {
        Normal = buttonColor,
        Highlighted = buttonHighlightedColor,
        Pressed = buttonPressedColor,
        Disabled = buttonDisabledColor,
    };

    /// <summary>A square as high as its parent, which places it. There is none without a parent.</summary>
    public static Button? AddButton(Node? parent, string? buttonText = null, Sprite? buttonBackground = null,
        bool preserveAspectRation = true, string? buttonName = null, bool includeBackground = true)
    {
        if (parent == null) return null;
        var view = Node.View(buttonName ?? "Button", parent);
        view.Box.SizeDelta = new(parent.Height());
        var button = MakeTextButton(view, buttonText, buttonBackground, includeBackground);
        if (includeBackground) view.Get<Image>()!.KeepsAspect = preserveAspectRation;
        return button;
    }

    public static Button AddButton(float x, float y, float width, float height, Node? parent = null, string? buttonText = null,
        Sprite? buttonBackground = null, string? buttonName = null, bool includeBackground = true) =>
        MakeTextButton(Add(buttonName ?? "Button", new(x, y, width, height), parent), buttonText, buttonBackground, includeBackground);

    /// <summary>With a picture in place of the text.</summary>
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

    /// <summary>From now on the button shows its state by other pictures, not by colours.</summary>
    public static void AddSpriteTransition(Button button)
    {
        button.Transition = Transition.Sprites;
        button.Sprites = new(instance.buttonHighlightedSprite, instance.buttonPressedSprite, null, instance.buttonDisabledSprite);
    }

    /// <summary>While it is on, it looks pressed.</summary>
    public static Toggle AddToggle(float x, float y, float width, float height, Node? parent = null)
    {
        var toggle = MakeButton<Toggle>(Add("Toggle", new(x, y, width, height), parent), null, true);
        var (off, on) = (toggle.Tints, toggle.Tints with { Normal = toggle.Tints.Pressed, Highlighted = toggle.Tints.Pressed });
        toggle.Changed += isOn => toggle.Tints = isOn ? on : off;
        AddCaption(toggle, "Toggle").IsMarkup = false;
        return toggle;
    }

    static Button MakeTextButton(Node view, string? text, Sprite? background, bool includeBackground)
    {
        var button = MakeButton<Button>(view, background, includeBackground);
        var label = AddCaption(button, text ?? "Button");
        (label.Color, label.TakesTouches) = (instance.buttonTextColor, true); // there may be no background to tap
        return button;
    }

    static Label AddCaption(Button button, string text)
    {
        var label = AddText(ScreenPosition.Fill, button.Node, text);
        label.SetToBestFit(true, instance.buttonFontSize);
        label.Node.Box.ResizeWithParent();
        (label.Node.Box.OffsetMin, label.Node.Box.OffsetMax) = (new(5, 0), new(-5, 0));
        button.StateChanged += state => label.TintTo(state == ControlState.Disabled ? button.Tints.Disabled : Color.White, button.Tints.FadeTime);
        return label;
    }

    static T MakeButton<T>(Node view, Sprite? background, bool includeBackground) where T : Button, new()
    {
        if (includeBackground) SetSliced(view.Add<Image>(), background ?? instance.buttonSprite);
        var button = view.Add<T>();
        button.Tints = instance.ButtonTints;
        return button;
    }

    /// <summary>However the picture is stretched, its edges stay as they are.</summary>
    static void SetSliced(Image image, Sprite? sprite) => (image.Sprite, image.Style, image.KeepsAspect) = (sprite, ImageStyle.Sliced, false);
}
