namespace Verdanova.Game;

public delegate void VariantLineItemQuantityAdjustmentEvent(ShopVariant variant, int adjustment);

/// <summary>A row of the cart: a product variant and its quantity.</summary>
public sealed class CartPanelLineItem : ShopRow
{
    public Label ProductTitle = null!, VariantTitle = null!, Quantity = null!, Price = null!;
    public RKButton IncreaseQuantity = null!, DecreaseQuantity = null!;

    ShopVariant _currentVariant = null!;

    public event VariantLineItemQuantityAdjustmentEvent? OnVariantLineItemQuantityAdjustment;

    protected override void OnCreate()
    {
        const float Side = 30, Middle = 34, PriceWidth = 84;
        base.OnCreate();
        var y = (Height - Side) / 2;
        IncreaseQuantity = AddButton("+", Width - Side, 1);
        Quantity = AddText(new(IncreaseQuantity.Node.left() - Middle, y, Middle, Side), 15, Color.White, Alignment.MiddleCenter);
        DecreaseQuantity = AddButton("−", Quantity.Node.left() - Side, -1);
        var priceLeft = DecreaseQuantity.Node.left() - PriceWidth - 20;
        Price = AddText(new(priceLeft, y, PriceWidth, Side), 15, alignment: Alignment.MiddleRight);
        var width = priceLeft - TextLeft - 8;
        ProductTitle = AddText(new(TextLeft, 14, width, 20), 15, Color.White);
        VariantTitle = AddText(new(TextLeft, 35, width, 16), 12, UIKit.SecondaryTextColor);

        RKButton AddButton(string caption, float x, int adjustment) => UIKit.AddTextButton(
            Node, new(x, y, Side, Side), caption, () => OnVariantLineItemQuantityAdjustment?.Invoke(_currentVariant, adjustment));
    }

    public void SetCurrentProduct(ShopProduct product, ShopVariant variant, long quantity)
    {
        _currentVariant = variant;
        ProductTitle.Text = product.Title;
        VariantTitle.Text = variant.Title;
        VariantTitle.Node.Active = !variant.IsDefault;
        Price.Text = StringHelper.Price(variant.Price);
        ShowQuantity(quantity);
        ImageHelper.Show((variant.Image ?? product.Images.FirstOrDefault())?.Url, ProductImage);
    }

    public void ShowQuantity(long quantity) => Quantity.Text = Numbers.ToInvariantString(quantity);
}
