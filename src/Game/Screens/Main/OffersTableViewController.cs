namespace Verdanova.Game;

/// <summary>A column of buttons, each with a text below it. Where there is little room all are smaller.</summary>
public sealed class OffersTableViewController : Component
{
    float height;

    /// <summary>Below the last one.</summary>
    public void AddOfferButton(Node button)
    {
        button.SetParent(Node, keepPlace: false);
        button.setTop(-height);
        height += MathF.Abs(button.GetBelow<Label>()!.Node.bottom());
    }

    /// <summary>At the right edge of this room, and no larger than that.</summary>
    public void Fit(Rect room)
    {
        var scale = MathF.Min(1, room.Height / height);
        UIKit.setToRect(new(room.X + room.Width * (1 - scale), room.Y, room.Width, height), Node);
        Node.LocalScale = new(scale);
    }
}
