namespace Verdanova.World;

/// <summary>Information about the products in the store.</summary>
public static class StoreContent
{
    /// <param name="Energy">In Orvex Points.</param>
    public sealed record Product(string Id, int? Energy = null, int? Hours = null, string? ChineseName = null);

    static Dictionary<string, Product>? products;

    /// <summary>
    /// Loads all products. The game does this when it starts, because some settings and texts depend on them. If
    /// <see cref="Field"/> is called earlier, it loads them itself.
    /// </summary>
    public static void LoadJson() => products = Table.Read<string, Product>("StoreProducts.txt");

    /// <summary>
    /// Returns a field of a product as text. "des_cn" is its name in Simplified Chinese, "energy" the number of premium points,
    /// and "acceleratecore" the number of fast-forward hours. Null if the product doesn't have this field.
    /// </summary>
    public static string? Field(string product, string field)
    {
        if (products == null) LoadJson();
        if (products!.GetValueOrDefault(product) is not { } found) return null;
        return field switch
        {
            "des_cn" => found.ChineseName,
            "energy" => found.Energy is { } points ? Numbers.ToInvariantString(points) : null,
            "acceleratecore" => found.Hours is { } hours ? Numbers.ToInvariantString(hours) : null,
            _ => null,
        };
    }
}
