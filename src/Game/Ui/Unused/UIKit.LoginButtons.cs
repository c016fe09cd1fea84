namespace Verdanova.Game;

// Buttons with an icon to the left of their text.
public static partial class UIKit
{
    public static Node AddFacebookLoginButton(Image icon, float x, float y, float width, float height, Node popupView) =>
        AddLoginButton(icon, new(x, y, width, height), popupView, Color.White, "Montserrat-Light", center: 0.15f, share: 0.7f,
        gap: 3);

    /// <summary>Adds a button with black text on a plain white background.</summary>
    public static Node AddAppleLoginButton(Image icon, float x, float y, float width, float height, Node popupView)
    {
        var view = AddLoginButton(icon, new(x, y, width, height), popupView, Color.Black, "Arial.ttf", center: 0.25f, share: 0.5f,
            gap: 0);
        var ground = view.Get<Image>()!;
        ground.Sprite = null;
        ground.CornerRadius = 4;
        view.Get<RKButton>()!.Sprites = StateSprites.None;
        return view;
    }

    /// <param name="center">
    /// The horizontal center of the text before its width is set, as a fraction of the button's width.
    /// </param>
    /// <param name="share">The width of the text, as a fraction of the button's width.</param>
    static Node AddLoginButton(Image icon, Rect frame, Node parent, Color color, string font, float center, float share,
        float gap)
    {
        var view = AddButtonFromTemplate("QVButtonPrefab", "QVButtonWithIcon", frame, parent);
        var label = StyleCaption(view, color, 18);
        setLabelFont(label, font);
        var text = label.Node;
        text.setHeight(frame.Height);
        text.Box.Pivot = text.Box.AnchorMin = text.Box.AnchorMax = new(0, 1);
        text.setCenter(new(center * frame.Width, 0.5f * frame.Height));
        text.setWidth(share * frame.Width);

        icon.Node.SetParent(view);
        icon.Node.MoveToBack();
        icon.Node.setCenter(text.center());
        icon.Node.setRight(text.left() - gap);
        return view;
    }
}
