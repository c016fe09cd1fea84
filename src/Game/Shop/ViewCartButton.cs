namespace Verdanova.Game;

/// <summary>The button that leads to the cart. It shows the number of items in the cart.</summary>
public sealed class ViewCartButton : Component
{
    /// <summary>The position and sizes of the badge behind the number, which overlaps the icon's upper-right corner.</summary>
    const float BadgeCenter = 31.5f, BadgeTop = 4, BadgeHeight = 15, SingleDigitWidth = 15, DoubleDigitWidth = 23;

    public Label Quantity = null!;
    public Image SingleDigitBadge = null!, DoubleDigitBadge = null!, CartIcon = null!;

    public event Action? OnClick;

    /// <summary>Adds a button with a cart icon.</summary>
    public static RKButton AddCart(Node parent, float x)
    {
        const float ButtonSize = 44, IconSize = 23;
        var view = UIKit.addButton(x, 0, ButtonSize, ButtonSize, parent);
        view.Get<Label>()!.Text = "";
        var icon = UIKit.addImage(10, 11, IconSize, IconSize, view);
        icon.Sprite = Assets.Get<Sprite>("Icon_Cart");
        icon.Color = QVConstants.QVColorBlueGlow;
        icon.IsHitTestVisible = false;
        return view.Get<RKButton>()!;
    }

    /// <summary>Updates the number of items. The badge behind it is wider if there are two digits.</summary>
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
        SingleDigitBadge = AddBadge(SingleDigitWidth);
        DoubleDigitBadge = AddBadge(DoubleDigitWidth);

        var quantityFrame = new Rect(BadgeCenter - DoubleDigitWidth / 2, BadgeTop, DoubleDigitWidth, BadgeHeight);
        Quantity = UIKit.AddText(Node, quantityFrame, "", 10.5f, color: Color.Black);
        Quantity.Bold = true;
        Quantity.IsHitTestVisible = false;
    }

    Image AddBadge(float width)
    {
        var badge = UIKit.addImage(BadgeCenter - width / 2, BadgeTop, width, BadgeHeight, Node);
        badge.Color = QVConstants.QVColorBlueGlow;
        badge.CornerRadius = BadgeHeight / 2;
        badge.IsHitTestVisible = false;
        return badge;
    }
}
