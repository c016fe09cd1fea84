namespace Verdanova.Game;

/// <summary>What is known of the store's products. Yet it is only their names.</summary>
public static class StoreContent
{
    static Dictionary<string, string>? chineseNames;

    /// <summary>At the start: values of the configuration and some texts come from here. Who asks earlier has it loaded then.</summary>
    public static void LoadJson() => chineseNames = Tables.Read("StoreProducts").ToDictionary(row => row[0], row => row[1]);

    /// <summary>The name of a product in Simplified Chinese ("des_cn"), or a number in it ("energy", "acceleratecore") as text.</summary>
    public static string? Field(string product, string field)
    {
        if (chineseNames == null) LoadJson();
        return field == "des_cn" ? chineseNames!.GetValueOrDefault(product) : null;
    }
}
