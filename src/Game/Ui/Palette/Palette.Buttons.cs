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
        Sprite? buttonBackground = null, string? buttonName = null, bool includeBackground = true)
    {
        var view = Add(buttonName ?? "Button", new(x, y, width, height), parent);
        return MakeTextButton(view, buttonText, buttonBackground, includeBackground);
    }

    /// <summary>Makes a view a button with a text. If there is no text, the button says "Button".</summary>
    static Button MakeTextButton(Node view, string? text, Sprite? background, bool includeBackground)
    {
        var button = MakeButton<Button>(view, background, includeBackground);
        var label = AddCaption(button, text ?? "Button");
        label.Color = instance.buttonTextColor;
        label.IsHitTestVisible = true; // the button may have no background to tap
        return button;
    }

    /// <summary>
    /// Adds a text to a new button, which must still be enabled. The text is tinted whenever the button is disabled later.
    /// </summary>
    static Label AddCaption(Button button, string text)
    {
        const float SideMargin = 5;
        var label = AddText(ScreenPosition.Fill, button.Node, text);
        label.SetToBestFit(fontSize: instance.buttonFontSize);

        var box = label.Node.Box;
        box.ResizeWithParent();
        box.OffsetMin = new(SideMargin, 0);
        box.OffsetMax = new(-SideMargin, 0);

        button.StateChanged += state =>
        {
            var tint = state == ControlState.Disabled ? button.Tints.Disabled : Color.White;
            label.TintTo(tint, button.Tints.FadeTime);
        };
        return label;
    }

    /// <summary>Makes a view a button.</summary>
    /// <param name="background">The sprite of the background. Null for that of the theme.</param>
    static T MakeButton<T>(Node view, Sprite? background, bool includeBackground) where T : Button, new()
    {
        if (includeBackground)
            SetSlicedSprite(view.Add<Image>(), background ?? instance.buttonSprite);
        var button = view.Add<T>();
        button.Tints = instance.ButtonTints;
        return button;
    }

    /// <summary>Sets the sprite of an image. The sprite's borders keep their width when the image is stretched.</summary>
    static void SetSlicedSprite(Image image, Sprite? sprite)
    {
        image.Sprite = sprite;
        image.Style = ImageStyle.Sliced;
        image.KeepsAspect = false;
    }
}
