using Verdanova.Game;

namespace Verdanova.Tests;

/// <summary>A storefront for tests, with a few products. It answers requests only when the test tells it to.</summary>
sealed class TestStorefront : IStorefront
{
    readonly Queue<Action<string?>> pendingRequests = [];

    public static readonly ShopProduct
        Lamp = CreateProduct("Lamp", ("Default Title", 40)), Shirt = CreateProduct("Shirt", ("Small", 20), ("Large", 22.5m));

    public Cart Cart { get; } = new();

    public List<ShopCollection> Collections { get; } =
    [
        new("1", "all", "All Gear", [Lamp, Shirt]),
        new("2", "wear", "To Wear", [Shirt]),
        new(ProductsPanel.FeaturedCollectionId, "featured", "Featured", [Lamp, Shirt, Lamp]),
    ];

    public (Action Succeed, Action Cancel, Action<string> Fail) Checkout { get; private set; }

    /// <summary>Answers the oldest open request, either with the requested data or with an error.</summary>
    public void AnswerRequest(string? error = null) => pendingRequests.Dequeue()(error);

    public void GetCollections(int maximum, Action<Reply<IReadOnlyList<ShopCollection>>> answer) =>
        AddRequest(answer, () => Collections);

    public void GetCollections(IReadOnlyList<string> ids, Action<Reply<IReadOnlyList<ShopCollection>>> answer) =>
        AddRequest(answer, () => Collections.FindAll(collection => ids.Contains(collection.Id)));

    public void GetProducts(IReadOnlyList<string> ids, Action<Reply<IReadOnlyList<ShopProduct>>> answer) =>
        AddRequest(answer, () => [.. ids.Select(static id => id == Lamp.Id ? Lamp : Shirt)]);

    public void CheckOut(Action succeeded, Action cancelled, Action<string> failed) => Checkout = (succeeded, cancelled, failed);

    public static ShopProduct CreateProduct(string title, params (string Title, decimal Price)[] variants) =>
        new(title, title, "", "",
        [.. variants.Select(variant => new ShopVariant($"{title} {variant.Title}", variant.Title, variant.Price, null))], []);

    void AddRequest<T>(Action<Reply<IReadOnlyList<T>>> answer, Func<IReadOnlyList<T>> find) =>
        pendingRequests.Enqueue(error => answer(error == null ? new(find()) : new(null, error)));
}
