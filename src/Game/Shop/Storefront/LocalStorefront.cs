using System.Collections;
using System.Text.Json;

namespace Verdanova.Game;

/// <summary>
/// A replacement for the shop's service, which doesn't exist yet. Products are read from a file of the game,
/// <see cref="ProductImageHandler"/> draws their pictures, and the player pays on a <see cref="CheckoutPage"/>.
/// </summary>
sealed class LocalStorefront : IStorefront
{
    static readonly JsonSerializerOptions format = new(JsonSerializerDefaults.Web);

    readonly string domain;
    readonly Dictionary<string, ShopProduct> products;
    readonly List<ShopCollection> collections;

    public LocalStorefront(string domain)
    {
        this.domain = domain;
        var json = EmbeddedText.Read<LocalStorefront>("ShopCatalogue.json");
        var catalog = JsonSerializer.Deserialize<Catalog>(json, format)!;
        products = catalog.Products.Select(ToProduct).ToDictionary(static product => product.Id);
        collections =
            [.. catalog.Collections.Select(item => new ShopCollection(item.Id, item.Handle, item.Title, Find(item.Products)))];
    }

    public Cart Cart { get; } = new();

    public void GetCollections(int maximum, Action<Reply<IReadOnlyList<ShopCollection>>> answer) =>
        Answer(answer, [.. collections.Take(maximum)]);

    public void GetCollections(IReadOnlyList<string> ids, Action<Reply<IReadOnlyList<ShopCollection>>> answer) =>
        Answer(answer, collections.FindAll(collection => ids.Contains(collection.Id)));

    public void GetProducts(IReadOnlyList<string> ids, Action<Reply<IReadOnlyList<ShopProduct>>> answer) =>
        Answer(answer, Find(ids));

    public void CheckOut(Action succeeded, Action cancelled, Action<string> failed) =>
        new Node(nameof(CheckoutPage)).Add<CheckoutPage>().Open(Cart, succeeded, cancelled, failed);

    static void Answer<T>(Action<Reply<T>> answer, T found)
    {
        GlobalCoroutines.Start(AnswerSoon());

        IEnumerator AnswerSoon()
        {
            yield return null;
            answer(new(found));
        }
    }

    List<ShopProduct> Find(IEnumerable<string> ids) => [.. ids.Select(id => products[id])];

    ShopProduct ToProduct(ProductData product)
    {
        var variants = product.Variants.Select(variant =>
            new ShopVariant($"{product.Id}/{variant.Title}", variant.Title, variant.Price, ToPhoto(variant.Image)));
        var photos = product.Images.Select(name => ToPhoto(name)!);
        return new(product.Id, product.Title, product.Description, product.DescriptionHtml, [.. variants], [.. photos]);
    }

    ShopPhoto? ToPhoto(string? name) =>
        name == null ? null : new($"https://{domain}/{name}.png", $"https://{domain}/{name}.png?width=160");

    sealed record Catalog(CollectionData[] Collections, ProductData[] Products);
    sealed record CollectionData(string Id, string Handle, string Title, string[] Products);
    sealed record ProductData(
        string Id, string Title, string Description, string DescriptionHtml, VariantData[] Variants, string[] Images);
    sealed record VariantData(string Title, decimal Price, string? Image);
}
