namespace Verdanova.Game;

/// <summary>What the service answers: what it was asked for, or else why there is none.</summary>
public readonly record struct Reply<T>(T? Value, string? Error = null);

/// <summary>
/// The service that the shop's articles, prices and pictures live on. It answers in a later frame, once, on the main thread.
/// </summary>
public interface IStorefront
{
    /// <summary>The only one. The service keeps it for as long as the game runs.</summary>
    Cart Cart { get; }

    /// <summary>So many of all collections, in the service's order.</summary>
    void GetCollections(int most, Action<Reply<IReadOnlyList<ShopCollection>>> answer);

    void GetCollections(IReadOnlyList<string> ids, Action<Reply<IReadOnlyList<ShopCollection>>> answer);

    /// <summary>In the order of the ids.</summary>
    void GetProducts(IReadOnlyList<string> ids, Action<Reply<IReadOnlyList<ShopProduct>>> answer);

    /// <summary>The player pays for what is in the cart, on the service's own page. One of the three ends it.</summary>
    void CheckOut(Action succeeded, Action cancelled, Action<string> failed);
}

public sealed record ShopCollection(string Id, string Handle, string Title, IReadOnlyList<ShopProduct> Products);

/// <param name="Description">Plain text.</param>
/// <param name="DescriptionHtml">The same, with marks.</param>
public sealed record ShopProduct(string Id, string Title, string Description, string DescriptionHtml,
    IReadOnlyList<ShopVariant> Variants, IReadOnlyList<ShopPhoto> Images);

public sealed record ShopVariant(string Id, string Title, decimal Price, ShopPhoto? Image)
{
    /// <summary>The only variant of an article has a title that says nothing.</summary>
    public bool IsDefault => Title == "Default Title";
}

/// <param name="Url">At full size.</param>
/// <param name="CompactUrl">At most 160 pixels wide.</param>
public sealed record ShopPhoto(string Url, string CompactUrl);
