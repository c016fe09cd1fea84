namespace Verdanova.Game;

/// <summary>The base class for the panels of the shop and their rows.</summary>
public abstract class ShopView : Component
{
    /// <summary>The width that the rows of a list leave free for its scroll bar.</summary>
    protected const float ScrollBarWidth = 14;

    protected const float Margin = 16;

    /// <summary>The maximum width of the content. Longer lines of text would be hard to read.</summary>
    const float MaxContentWidth = 760;

    protected float Width => Node.width();
    protected float Height => Node.height();

    /// <summary>The margin on each side of a panel. It is larger on wide screens.</summary>
    protected float SideMargin => Math.Max(Margin, (Width - MaxContentWidth) / 2);

    /// <summary>Adds a label that is still empty.</summary>
    protected Label AddText(Rect frame, float size, Color? color = null, Alignment alignment = Alignment.MiddleLeft)
    {
        var label = UIKit.AddText(Node, frame, "", size, letterSpacing: 2, color);
        label.Alignment = alignment;
        label.IsHitTestVisible = false;
        return label;
    }

    /// <summary>Adds a frame for a picture. The frame is empty until the picture has been downloaded.</summary>
    protected static Image AddPhoto(Node parent, Rect frame)
    {
        const float CornerRadius = 4;
        var pane = UIKit.addImage(frame.X, frame.Y, frame.Width, frame.Height, parent);
        pane.Color = UIKit.PanelColor;
        pane.CornerRadius = CornerRadius;
        pane.IsHitTestVisible = false;
        var photo = UIKit.addImage(0, 0, frame.Width, frame.Height, pane.Node);
        photo.CornerRadius = CornerRadius;
        photo.IsHitTestVisible = false;
        photo.Node.Active = false;
        return photo;
    }

    /// <summary>Adds an icon to a picture's frame. The icon is hidden unless the picture can't be downloaded.</summary>
    protected static Image AddBrokenImageIcon(Image photo)
    {
        var frame = photo.Node.Parent!;
        var size = photo.Node.width() / 3;
        var icon = UIKit.addImage(size, size, size, size, frame);
        icon.Sprite = Assets.Get<Sprite>("Icon_BrokenImage");
        icon.Color = QVConstants.QVColorBlueGlow.WithAlpha(0.5f);
        icon.IsHitTestVisible = false;
        icon.Node.Active = false;
        return icon;
    }
}
