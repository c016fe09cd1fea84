namespace Verdanova.World;

/// <summary>What is known of the store's products.</summary>
public static class StoreContent
{
    /// <param name="Energy">In Orvex Points.</param>
    public sealed record Product(string Id, int? Energy = null, int? Hours = null, string? ChineseName = null);

    static Dictionary<string, Product>? products;

    /// <summary>At the start: values of the configuration and some texts come from here. Who asks earlier has it loaded then.</summary>
    public static void LoadJson() => products = Table.Read<string, Product>("StoreProducts.txt");

    /// <summary>The name of a product in Simplified Chinese ("des_cn"), or a number in it ("energy", "acceleratecore") as text.</summary>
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
