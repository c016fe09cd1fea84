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
        var catalogue = JsonSerializer.Deserialize<Catalogue>(json, format)!;
        products = catalogue.Products.Select(ToProduct).ToDictionary(static product => product.Id);
        collections =
            [.. catalogue.Collections.Select(one => new ShopCollection(one.Id, one.Handle, one.Title, Find(one.Products)))];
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
        GlobalCoroutines.Start(Answering());

        IEnumerator Answering()
        {
            yield return null;
            answer(new(found));
        }
    }

    List<ShopProduct> Find(IEnumerable<string> ids) => [.. ids.Select(id => products[id])];

    ShopProduct ToProduct(Article article) => new(
        article.Id, article.Title, article.Description, article.DescriptionHtml,
        [.. article.Variants.Select(one => new ShopVariant($"{article.Id}/{one.Title}", one.Title, one.Price,
        ToPhoto(one.Image)))],
        [.. article.Images.Select(name => ToPhoto(name)!)]);

    ShopPhoto? ToPhoto(string? name) =>
        name == null ? null : new($"https://{domain}/{name}.png", $"https://{domain}/{name}.png?width=160");

    sealed record Catalogue(Shelf[] Collections, Article[] Products);
    sealed record Shelf(string Id, string Handle, string Title, string[] Products);
    sealed record Article(string Id, string Title, string Description, string DescriptionHtml, Kind[] Variants, string[] Images);
    sealed record Kind(string Title, decimal Price, string? Image);
}
