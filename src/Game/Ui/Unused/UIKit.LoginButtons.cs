using System.Numerics;

namespace Verdanova.Game;

// Buttons with an icon to the left of their text.
public static partial class UIKit
{
    public static Node AddFacebookLoginButton(Image icon, float x, float y, float width, float height, Node popupView) =>
        AddLoginButton(
            icon, new(x, y, width, height), popupView, Color.White, "Montserrat-Light",
            textCenter: 0.15f, textWidth: 0.7f, iconDistance: 3);

    /// <summary>Adds a button with black text on a plain white background.</summary>
    public static Node AddAppleLoginButton(Image icon, float x, float y, float width, float height, Node popupView)
    {
        var view = AddLoginButton(
            icon, new(x, y, width, height), popupView, Color.Black, "Arial.ttf",
            textCenter: 0.25f, textWidth: 0.5f, iconDistance: 0);
        var background = view.Get<Image>()!;
        background.Sprite = null;
        background.CornerRadius = 4;
        view.Get<RKButton>()!.Sprites = StateSprites.None;
        return view;
    }

    /// <param name="textCenter">
    /// The horizontal center of the text before its width is set, as a fraction of the button's width.
    /// </param>
    /// <param name="textWidth">The width of the text, as a fraction of the button's width.</param>
    static Node AddLoginButton(
        Image icon, Rect frame, Node parent, Color color, string font, float textCenter, float textWidth, float iconDistance)
    {
        var view = AddButtonFromTemplate("QVButtonPrefab", "QVButtonWithIcon", frame, parent);
        var label = StyleCaption(view, color, 18);
        setLabelFont(label, font);

        var text = label.Node;
        text.setHeight(frame.Height);
        var upperLeft = new Vector2(0, 1);
        text.Box.AnchorMax = upperLeft;
        text.Box.AnchorMin = upperLeft;
        text.Box.Pivot = upperLeft;
        text.setCenter(new(textCenter * frame.Width, 0.5f * frame.Height));
        text.setWidth(textWidth * frame.Width);

        icon.Node.SetParent(view);
        icon.Node.MoveToBack();
        icon.Node.setCenter(text.center());
        icon.Node.setRight(text.left() - iconDistance);
        return view;
    }
}
