namespace Verdanova.World;

/// <summary>A pack of premium points in the store, and the product that replaces it during a sale.</summary>
public sealed class RemoteItem : Dictionary<string, object>
{
    public RemoteItem(string sku, int amount)
    {
        this[nameof(item_price_sku)] = sku;
        this[nameof(item_amount)] = amount;
    }

    public string item_price_sku => NXUtils.GetValue(this, nameof(item_price_sku), "");
    public int item_amount => NXUtils.GetValue(this, nameof(item_amount), 0);
    public string sale_sku => NXUtils.GetValue(this, nameof(sale_sku), "");
    public int sale_percent => NXUtils.GetValue(this, nameof(sale_percent), 0);
    public int sale_purchase_limit => NXUtils.GetValue(this, nameof(sale_purchase_limit), 1);
}
