namespace Verdanova.Game;

/// <summary>The service's answer to a request: the requested value, or the reason why there is none.</summary>
public readonly record struct Reply<T>(T? Value, string? Error = null);

/// <summary>
/// The service that provides the shop's products, prices, and pictures. It answers each request once, in a later frame, on the
/// main thread.
/// </summary>
public interface IStorefront
{
    /// <summary>The player's only cart. The service keeps it for as long as the game runs.</summary>
    Cart Cart { get; }

    /// <summary>Requests the first collections, in the service's order.</summary>
    /// <param name="maximum">The maximum number of collections.</param>
    void GetCollections(int maximum, Action<Reply<IReadOnlyList<ShopCollection>>> answer);

    void GetCollections(IReadOnlyList<string> ids, Action<Reply<IReadOnlyList<ShopCollection>>> answer);

    /// <summary>Requests the products with the given IDs. The answer has them in the same order.</summary>
    void GetProducts(IReadOnlyList<string> ids, Action<Reply<IReadOnlyList<ShopProduct>>> answer);

    /// <summary>
    /// Opens the service's own page, on which the player pays for the items in the cart. Exactly one of the callbacks is called
    /// in the end.
    /// </summary>
    void CheckOut(Action succeeded, Action cancelled, Action<string> failed);
}

public sealed record ShopCollection(string Id, string Handle, string Title, IReadOnlyList<ShopProduct> Products);

/// <param name="Description">A description for lists, as plain text.</param>
/// <param name="DescriptionHtml">The full description, as HTML.</param>
public sealed record ShopProduct(string Id, string Title, string Description, string DescriptionHtml,
    IReadOnlyList<ShopVariant> Variants, IReadOnlyList<ShopPhoto> Images);

public sealed record ShopVariant(string Id, string Title, decimal Price, ShopPhoto? Image)
{
    /// <summary>
    /// Whether this is the only variant of a product. Its title is a placeholder that the player shouldn't see.
    /// </summary>
    public bool IsDefault => Title == "Default Title";
}

/// <param name="Url">The address of the picture at full size.</param>
/// <param name="CompactUrl">The address of a smaller version that is at most 160 pixels wide.</param>
public sealed record ShopPhoto(string Url, string CompactUrl);
