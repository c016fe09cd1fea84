namespace Verdanova.Game;

public delegate void VariantLineItemQuantityAdjustmentEvent(ShopVariant variant, int adjustment);

/// <summary>A row of the cart: a product variant and its quantity.</summary>
public sealed class CartPanelLineItem : ShopRow
{
    public Label ProductTitle = null!, VariantTitle = null!, Quantity = null!, Price = null!;
    public RKButton IncreaseQuantity = null!, DecreaseQuantity = null!;

    ShopVariant _currentVariant = null!;

    public event VariantLineItemQuantityAdjustmentEvent? OnVariantLineItemQuantityAdjustment;

    /// <summary>
    /// Adds the texts on the left. On the right are the price, and the quantity between the buttons that change it.
    /// </summary>
    protected override void OnCreate()
    {
        const float ButtonSize = 30, QuantityWidth = 34, PriceWidth = 84, GapAfterPrice = 20, GapAfterTitle = 8;
        base.OnCreate();

        // From right to left.
        var top = (Height - ButtonSize) / 2;
        var increaseLeft = Width - ButtonSize;
        var quantityLeft = increaseLeft - QuantityWidth;
        var decreaseLeft = quantityLeft - ButtonSize;
        var priceLeft = decreaseLeft - PriceWidth - GapAfterPrice;
        var titleWidth = priceLeft - TextLeft - GapAfterTitle;

        IncreaseQuantity = AddButton("+", increaseLeft, adjustment: 1);
        Quantity = AddText(new(quantityLeft, top, QuantityWidth, ButtonSize), 15, Color.White, Alignment.MiddleCenter);
        DecreaseQuantity = AddButton("−", decreaseLeft, adjustment: -1);
        Price = AddText(new(priceLeft, top, PriceWidth, ButtonSize), 15, alignment: Alignment.MiddleRight);
        ProductTitle = AddText(new(TextLeft, 14, titleWidth, 20), 15, Color.White);
        VariantTitle = AddText(new(TextLeft, 35, titleWidth, 16), 12, UIKit.SecondaryTextColor);

        RKButton AddButton(string caption, float left, int adjustment)
        {
            var frame = new Rect(left, top, ButtonSize, ButtonSize);
            return UIKit.AddTextButton(Node, frame, caption, () => ReportAdjustment(adjustment));
        }
    }

    void ReportAdjustment(int adjustment) => OnVariantLineItemQuantityAdjustment?.Invoke(_currentVariant, adjustment);

    public void SetCurrentProduct(ShopProduct product, ShopVariant variant, long quantity)
    {
        _currentVariant = variant;
        ProductTitle.Text = product.Title;
        VariantTitle.Text = variant.Title;
        VariantTitle.Node.Active = !variant.IsDefault;
        Price.Text = StringHelper.Price(variant.Price);
        ShowQuantity(quantity);
        var photo = variant.Image ?? product.Images.FirstOrDefault();
        ImageHelper.Show(photo?.Url, ProductImage);
    }

    public void ShowQuantity(long quantity) => Quantity.Text = Numbers.ToInvariantString(quantity);
}
