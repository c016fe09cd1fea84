namespace Verdanova.Game;

/// <summary>What the shop's panels and their rows are made of.</summary>
public abstract class ShopView : Component
{
    /// <summary>The room that a list leaves for its bar.</summary>
    protected const float ScrollBar = 14;

    protected const float Margin = 16;

    protected float Width => Node.width();
    protected float Height => Node.height();

    /// <summary>What a panel leaves free at both sides: on a wide screen its lines are no longer than can be read.</summary>
    protected float Side => Math.Max(Margin, (Width - 760) / 2);

    protected Label AddText(Rect frame, float size, Color? color = null, Alignment alignment = Alignment.MiddleLeft)
    {
        var label = UIKit.AddText(Node, frame, "", size, 2, color);
        (label.Alignment, label.IsHitTestVisible) = (alignment, false);
        return label;
    }

    /// <summary>An empty frame until the picture comes.</summary>
    protected static Image AddPhoto(Node parent, Rect frame)
    {
        var pane = UIKit.addImage(frame.X, frame.Y, frame.Width, frame.Height, parent);
        (pane.Color, pane.CornerRadius, pane.IsHitTestVisible) = (UIKit.PanelColor, 4, false);
        var photo = UIKit.addImage(0, 0, frame.Width, frame.Height, pane.Node);
        (photo.CornerRadius, photo.IsHitTestVisible, photo.Node.Active) = (4, false, false);
        return photo;
    }

    /// <summary>In the frame of a picture that may not come.</summary>
    protected static Image AddBrokenImageIcon(Image photo)
    {
        var (frame, size) = (photo.Node.Parent!, photo.Node.width() / 3);
        var icon = UIKit.addImage(size, size, size, size, frame);
        (icon.Sprite, icon.Color) = (Assets.Get<Sprite>("Icon_BrokenImage"), QVConstants.QVColorBlueGlow.WithAlpha(0.5f));
        (icon.IsHitTestVisible, icon.Node.Active) = (false, false);
        return icon;
    }
}
