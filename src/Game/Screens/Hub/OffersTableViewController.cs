namespace Verdanova.Game;

/// <summary>A column of buttons with captions. The column shrinks if there isn't enough space.</summary>
public sealed class OffersTableViewController : Component
{
    /// <summary>The total height of the buttons, including their captions.</summary>
    float height;

    /// <summary>Adds a button to the bottom of the column.</summary>
    public void AddOfferButton(Node button)
    {
        button.SetParent(Node, keepWorldPosition: false);
        button.setTop(-height);
        var caption = button.GetInChildren<Label>()!;
        height += MathF.Abs(caption.Node.bottom());
    }

    /// <summary>Places the column at the right edge of an area, and scales the column down if it's too tall.</summary>
    public void Fit(Rect area)
    {
        var scale = MathF.Min(1, area.Height / height);
        var left = area.X + area.Width * (1 - scale); // keeps the right edge in place
        UIKit.setToRect(new(left, area.Y, area.Width, height), Node);
        Node.LocalScale = new(scale);
    }
}
