namespace Verdanova.Game;

/// <summary>What the store's products contain. It has no products yet.</summary>
public static class StoreContent
{
    /// <summary>A number of a product ("energy", "acceleratecore") as text.</summary>
    public static string? Field(string product, string field) => null;
}
