namespace Verdanova.World;

/// <summary>Information about the products in the store.</summary>
public static class StoreContent
{
    /// <param name="Energy">The number of premium points that the product contains.</param>
    /// <param name="Hours">The number of fast-forward hours that the product contains.</param>
    public sealed record Product(string Id, int? Energy = null, int? Hours = null, string? ChineseName = null);

    /// <summary>The products by their IDs. Null until they have been loaded.</summary>
    static Dictionary<string, Product>? products;

    /// <summary>
    /// Loads all products. The game does this when it starts, because some settings and texts depend on them. If
    /// <see cref="GetField"/> is called earlier, it loads them itself.
    /// </summary>
    public static void LoadJson() => products = Table.Read<string, Product>("StoreProducts.txt");

    /// <summary>
    /// Returns a field of a product as text. "des_cn" is its name in Simplified Chinese, "energy" the number of premium points,
    /// and "acceleratecore" the number of fast-forward hours. Null if the product doesn't have this field.
    /// </summary>
    public static string? GetField(string productId, string field)
    {
        if (products == null)
            LoadJson();

        var product = products!.GetValueOrDefault(productId);
        return field switch
        {
            "des_cn" => product?.ChineseName,
            "energy" => FormatOptional(product?.Energy),
            "acceleratecore" => FormatOptional(product?.Hours),
            _ => null,
        };
    }

    static string? FormatOptional(int? number) => number == null ? null : Numbers.ToInvariantString(number.Value);
}
