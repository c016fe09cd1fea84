namespace Verdanova.Game;

/// <summary>A column of buttons with captions. It gets smaller where there isn't enough space.</summary>
public sealed class OffersTableViewController : Component
{
    float height;

    /// <summary>Adds a button at the end of the column.</summary>
    public void AddOfferButton(Node button)
    {
        button.SetParent(Node, keepPlace: false);
        button.setTop(-height);
        height += MathF.Abs(button.GetInChildren<Label>()!.Node.bottom());
    }

    /// <summary>Places the column at the right edge of an area, and scales it down if it is too high.</summary>
    public void Fit(Rect room)
    {
        var scale = MathF.Min(1, room.Height / height);
        UIKit.setToRect(new(room.X + room.Width * (1 - scale), room.Y, room.Width, height), Node);
        Node.LocalScale = new(scale);
    }
}
