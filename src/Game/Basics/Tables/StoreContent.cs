namespace Verdanova.Game;

/// <summary>What is known of the store's products. Yet it is only their names.</summary>
public static class StoreContent
{
    sealed record Product(string Id, string ChineseName);

    static Dictionary<string, Product>? products;

    /// <summary>At the start: values of the configuration and some texts come from here. Who asks earlier has it loaded then.</summary>
    public static void LoadJson() => products = Table.Read<string, Product>("StoreProducts.txt");

    /// <summary>The name of a product in Simplified Chinese ("des_cn"), or a number in it ("energy", "acceleratecore") as text.</summary>
    public static string? Field(string product, string field)
    {
        if (products == null) LoadJson();
        return field == "des_cn" ? products!.GetValueOrDefault(product)?.ChineseName : null;
    }
}
