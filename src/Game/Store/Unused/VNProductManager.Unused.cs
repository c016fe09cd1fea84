namespace Verdanova.Game;

// Packs that are defined by a server. There is no such server, so these lists stay empty, and the store takes its
// packs from the configuration.
public sealed partial class VNProductManager
{
    public List<RemoteItem> OpStore { get; } = [];
    public List<RemoteItem> FastForwardStore { get; } = [];

    public RemoteItem? GetSaleItem(string saleSku) => OpStore.Find(item => item.sale_sku == saleSku);
    public RemoteItem? GetCurrencyItem(string itemSku) => OpStore.Find(item => item.item_price_sku == itemSku);
}
