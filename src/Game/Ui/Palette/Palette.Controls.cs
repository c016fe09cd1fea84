using System.Runtime.CompilerServices;

namespace Verdanova.Game;

// Each method adds one view to a parent or, if none is given, to the safe area of the screen.
public sealed partial class Palette
{
    [OverloadResolutionPriority(1)] // so that null can be passed for "no sprite"
    public static Image AddImage(
        float x, float y, float width, float height, Node? parent, Sprite? imageSprite, bool preserveAspect = true)
    {
        var name = imageSprite == null ? "Image" : $"Image: {imageSprite.Name}";
        var image = Add<Image>(name, new(x, y, width, height), parent);
        if (imageSprite != null)
        {
            image.Sprite = imageSprite;
            image.KeepsAspect = preserveAspect;
        }
        return image;
    }

    /// <summary>Adds a text. Touches pass through it.</summary>
    public static Label AddText(float x, float y, float width, float height, Node? parent = null, string? textInput = null,
        Alignment textAnchor = Alignment.MiddleCenter, bool bestFit = true)
    {
        var theme = instance;
        var text = Add<Label>("Text", new(x, y, width, height), parent);
        text.Color = theme.fontColor;
        text.Font = theme.fontStyle;
        text.Size = theme.fontSize;
        text.LetterSpacing = Math.Max(theme.letterSpacing, 0);
        text.Text = textInput ?? "This is Text";
        text.Alignment = textAnchor;
        text.IsHitTestVisible = false;
        text.SetToBestFit(bestFit);
        return text;
    }

    static T Add<T>(string name, Rect frame, Node? parent) where T : Component, new() => Add(name, frame, parent).Add<T>();

    static Node Add(string name, Rect frame, Node? parent)
    {
        var view = Node.View(name, parent ?? GetSafeArea());
        SetToRect(frame, view);
        return view;
    }
}
