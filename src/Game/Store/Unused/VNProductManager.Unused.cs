namespace Verdanova.Game;

// The store takes its packs from the configuration. Nobody sets others from afar, so these lists stay empty.
public sealed partial class VNProductManager
{
    public List<RemoteItem> OpStore { get; } = [];
    public List<RemoteItem> FastForwardStore { get; } = [];

    public RemoteItem? GetSaleItem(string saleSku) => OpStore.Find(item => item.sale_sku == saleSku);
    public RemoteItem? GetCurrencyItem(string itemSku) => OpStore.Find(item => item.item_price_sku == itemSku);
}
