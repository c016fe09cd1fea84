namespace Verdanova.World;

/// <summary>Information about the products in the store.</summary>
public static class StoreContent
{
    /// <param name="Points">The number of premium points that the product contains.</param>
    /// <param name="Hours">The number of fast-forward hours that the product contains.</param>
    public sealed record Product(string Id, int Points = 0, int Hours = 0, string? ChineseName = null);

    /// <summary>The products by their IDs. Null until they have been loaded.</summary>
    static Dictionary<string, Product>? products;

    /// <summary>
    /// Loads all products. The game does this when it starts, because some settings and texts depend on them. If
    /// <see cref="Find"/> is called earlier, it loads them itself.
    /// </summary>
    public static void LoadJson() => products = Table.Read<string, Product>("StoreProducts.txt");

    /// <summary>Returns a product, or null if there is none with this ID.</summary>
    public static Product? Find(string productId)
    {
        if (products == null)
            LoadJson();
        return products!.GetValueOrDefault(productId);
    }
}
