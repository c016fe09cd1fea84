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

    public static Button AddButton(float x, float y, float width, float height, Node? parent = null, string? buttonText = null,
        Sprite? buttonBackground = null, string? buttonName = null, bool includeBackground = true) =>
        MakeTextButton(Add(buttonName ?? "Button", new(x, y, width, height), parent), buttonText, buttonBackground, includeBackground);

    static Button MakeTextButton(Node view, string? text, Sprite? background, bool includeBackground)
    {
        var button = MakeButton<Button>(view, background, includeBackground);
        var label = AddCaption(button, text ?? "Button");
        (label.Color, label.IsHitTestVisible) = (instance.buttonTextColor, true); // the button may have no background to tap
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

    /// <summary>Sets the sprite of an image. The sprite's borders keep their width when the image is stretched.</summary>
    static void SetSliced(Image image, Sprite? sprite) => (image.Sprite, image.Style, image.KeepsAspect) = (sprite, ImageStyle.Sliced, false);
}
