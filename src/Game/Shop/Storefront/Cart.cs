namespace Verdanova.Game;

/// <summary>The player's shopping cart. It has a line for each product variant.</summary>
public sealed class Cart
{
    readonly List<CartLine> lines = [];

    public IReadOnlyList<CartLine> Lines => lines;

    public decimal Subtotal => lines.Sum(static line => line.Price * line.Quantity);

    public CartLine? LineOf(ShopVariant variant) => lines.Find(line => line.Variant.Id == variant.Id);

    public CartLine Add(ShopProduct product, ShopVariant variant)
    {
        var line = new CartLine(product, variant);
        lines.Add(line);
        return line;
    }

    public void Delete(CartLine line) => lines.Remove(line);

    public void Reset() => lines.Clear();
}

public sealed class CartLine(ShopProduct product, ShopVariant variant)
{
    public ShopProduct Product => product;
    public ShopVariant Variant => variant;
    public long Quantity { get; set; } = 1;

    /// <summary>The price of a single item at the time when the line was added.</summary>
    public decimal Price { get; } = variant.Price;
}
