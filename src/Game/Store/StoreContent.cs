namespace Verdanova.Game;

/// <summary>What is known of the store's products. Yet it is only their names.</summary>
public static class StoreContent
{
    static readonly Dictionary<string, string> chineseNames =
        Tables.Read("StoreProducts").ToDictionary(row => row[0], row => row[1]);

    /// <summary>The name of a product in Simplified Chinese ("des_cn"), or a number in it ("energy", "acceleratecore") as text.</summary>
    public static string? Field(string product, string field) =>
        field == "des_cn" ? chineseNames.GetValueOrDefault(product) : null;
}
