namespace Verdanova.Game;

/// <summary>The button that leads to the cart. It shows the number of items in the cart.</summary>
public sealed class ViewCartButton : Component
{
    public Label Quantity = null!;
    public Image SingleDigitBadge = null!, DoubleDigitBadge = null!, CartIcon = null!;

    public event Action? OnClick;

    /// <summary>Adds a button with a cart icon.</summary>
    public static RKButton AddCart(Node parent, float x)
    {
        var view = UIKit.addButton(x, 0, 44, 44, parent);
        view.Get<Label>()!.Text = "";
        var icon = UIKit.addImage(10, 11, 23, 23, view);
        icon.Sprite = Assets.Get<Sprite>("Icon_Cart");
        icon.Color = QVConstants.QVColorBlueGlow;
        icon.IsHitTestVisible = false;
        return view.Get<RKButton>()!;
    }

    public void UpdateCartQuantity(int quantity)
    {
        Quantity.Text = Numbers.ToInvariantString(quantity);
        SingleDigitBadge.Node.Active = quantity < 10;
        DoubleDigitBadge.Node.Active = quantity > 9;
    }

    protected override void OnCreate()
    {
        CartIcon = Node.Children[0].Get<Image>()!;
        Node.Get<RKButton>()!.Tapped += () => OnClick?.Invoke();
        SingleDigitBadge = AddBadge(15);
        DoubleDigitBadge = AddBadge(23);
        Quantity = UIKit.AddText(Node, new(20, 4, 23, 15), "", 10.5f, color: Color.Black);
        Quantity.Bold = true;
        Quantity.IsHitTestVisible = false;
    }

    Image AddBadge(float width)
    {
        var badge = UIKit.addImage(31.5f - width / 2, 4, width, 15, Node);
        badge.Color = QVConstants.QVColorBlueGlow;
        badge.CornerRadius = 7.5f;
        badge.IsHitTestVisible = false;
        return badge;
    }
}
