using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Tests;

public class ShopTests : GameTest
{
    readonly Counter counter = new();

    public ShopTests()
    {
        VeltraHelper.Connect = (_, _) => counter;
    }

    static VerdanovaShopPopup Shop => Scenes.FindComponent<VerdanovaShopPopup>()!;

    static string[] Shelves => [.. Scenes.FindComponents<ProductsPanelCell>().Select(static row => row.TitleText.Text)];

    static string[] Cart =>
        [.. Scenes.FindComponents<CartPanelLineItem>().Select(static row => $"{row.Quantity.Text} {row.ProductTitle.Text}")];

    [Fact]
    public void The_shop_opens_with_its_featured_articles()
    {
        Host.Open("VeltraStore");
        Assert.True(Shop.loadingBar.Active);
        Answer(3);
        Assert.False(Shop.loadingBar.Active);
        Assert.Equal(["Featured", "To Wear"], Shop.ProductsPanel.collectionDropdownMenu.Options);
        Assert.Equal(["Lamp", "Shirt"], Shelves);

        Shop.ProductsPanel.collectionDropdownMenu.Selected = 1;
        Answer(2);
        Assert.Equal(["Shirt"], Shelves);
    }

    [Fact]
    public void While_articles_are_on_their_way_no_others_are_asked_for()
    {
        Host.Open("VeltraStore");
        Answer(2);
        Shop.ProductsPanel.collectionDropdownMenu.Selected = 1;
        Answer(1);
        Assert.Equal(["Lamp", "Shirt"], Shelves);
        Assert.Throws<InvalidOperationException>(() => counter.Answer());
    }

    /// <summary>The player sees the error, and can go on with another collection.</summary>
    [Theory]
    [InlineData(1, "The line is dead.")] // the request for the collection fails
    [InlineData(2, "The line is dead.")] // the request for its products fails
    [InlineData(1, null)] // the collection no longer exists
    public void A_refusal_is_told_and_ends_with_the_next_answer(int answers, string? error)
    {
        Host.Open("VeltraStore");
        Answer(answers);
        if (error == null)
            counter.Collections.RemoveAt(2);
        counter.Answer(error);
        Step();
        Assert.Equal("Could not find products.", Shop.ErrorPanel.ErrorMessage.Text);
        Assert.True(Shop.ErrorPanel.Node.Active);
        Assert.False(Shop.loadingBar.Active);

        Shop.ProductsPanel.collectionDropdownMenu.Selected = 1;
        Answer(2);
        Assert.Equal(["Shirt"], Shelves);
        Assert.False(Shop.ErrorPanel.Node.Active);
    }

    [Fact]
    public void The_store_leads_here()
    {
        Host.Open(nameof(StorePageViewController));
        Step(0.5);
        TapText("Merch");
        Assert.Equal("VeltraStore", Scenes.Active);
    }

    [Fact]
    public void What_comes_after_the_player_has_left_is_dropped()
    {
        Host.Open("VeltraStore");
        Answer(2);
        Shop.ProductsPanel.ClosePanelButton.Tap();
        Step();
        Assert.Equal(nameof(StorePageViewController), Scenes.Active);
        Host.Open("VeltraStore");
        Answer(1); // answers a request from the first visit
        Assert.Empty(Shelves);
        Assert.True(Shop.loadingBar.Active);
    }

    [Fact]
    public void The_cart_counts_each_variant()
    {
        Open();
        Put("Shirt");
        Put("Shirt", variant: 1);
        Put("Shirt");
        Assert.Equal(["2 Shirt", "1 Shirt"], Cart);
        Assert.Equal("Checkout $62.50", Shop.CartPanel.CheckoutButtonText.Text);
        Assert.Equal("3", Shop.ViewCartButton.Quantity.Text);

        var rows = Scenes.FindComponents<CartPanelLineItem>();
        Assert.Equal([true, false], rows.Select(static row => row.SeparatorLine.Node.Active));
        rows[1].DecreaseQuantity.Tap();
        Step();
        Assert.Equal(["2 Shirt"], Cart);
        Assert.False(rows[0].SeparatorLine.Node.Active);
        rows[0].DecreaseQuantity.Tap();
        rows[0].DecreaseQuantity.Tap();
        Step();
        Assert.True(Shop.EmptyCartPanel.Node.Active);
        Assert.Empty(counter.Cart.Lines);
        Shop.EmptyCartPanel.ContinueButton.Tap();
        Assert.True(Shop.EmptyViewCartButton.Node.Active);
    }

    [Fact]
    public void A_cart_is_kept_until_the_next_visit()
    {
        Open();
        Put("Lamp");
        Open();
        Assert.True(Shop.ViewCartButton.Node.Active);
        Assert.Equal("1", Shop.ViewCartButton.Quantity.Text);
        Put("Lamp");
        Assert.Equal(["2 Lamp"], Cart);
    }

    [Fact]
    public void Who_has_paid_leaves_with_an_empty_cart_and_others_keep_theirs()
    {
        Open();
        Put("Lamp");
        Shop.CartPanel.CheckoutButton.Tap();
        counter.Till.Cancel();
        counter.Till.Fail("No such card.");
        Assert.Equal("No such card.", Shop.ErrorPanel.ErrorMessage.Text);
        Assert.Equal(["1 Lamp"], Cart);

        counter.Till.Succeed();
        Assert.True(Shop.EmptyCartPanel.Node.Active);
        Step();
        Assert.Equal(nameof(StorePageViewController), Scenes.Active);
        Assert.Empty(counter.Cart.Lines);
    }

    [Fact]
    public void Only_an_article_with_variants_offers_a_choice()
    {
        Open();
        var panel = Shop.ProductPanel;
        foreach (var (title, hasChoice) in new[] { ("Shirt", true), ("Lamp", false) })
        {
            Show(title);
            Assert.Equal(hasChoice, panel.VariantsDropdown.Node.Active);
            Assert.Equal(hasChoice, panel.ProductTitleDescription.Node.Active);
            Assert.Equal(!hasChoice, panel.ProductTitleDescNoVariant.Node.Active);
            panel.BackButton.Tap();
        }
    }

    /// <summary>The checkout reports one result, no matter how often the player taps, or how the page is closed.</summary>
    [Theory]
    [InlineData("Pay", "paid")]
    [InlineData("Cancel", "cancelled")]
    [InlineData("Try an Old Card", "The card has expired.")]
    [InlineData("X", "cancelled")]
    public void The_checkout_has_one_answer(string button, string expected)
    {
        Open();
        List<string> answers = [];
        new LocalStorefront("shop.example").CheckOut(() => answers.Add("paid"), () => answers.Add("cancelled"), answers.Add);
        Step(1);
        Assert.Empty(answers);
        var label = Scenes.FindComponent<CheckoutPage>()!.Node.GetAllInChildren<Label>().Find(label => label.Text == button)!;
        var position = HeadlessHost.CenterOf(label.Node);
        Host.Tap(position);
        Host.Tap(position);
        Step(1);
        Assert.Equal([expected], answers);
    }

    [Fact]
    public void The_catalogue_has_a_picture_of_everything()
    {
        var storefront = new LocalStorefront("shop.example");
        IReadOnlyList<ShopCollection>? collections = null;
        storefront.GetCollections(25, answer => collections = answer.Value);
        Assert.Null(collections); // the answer never arrives during the call
        Until(() => collections != null);
        Assert.Contains(collections!, static one => one.Id == ProductsPanel.FeaturedCollectionId);
        var products = collections!.SelectMany(static one => one.Products).Distinct().ToList();
        Assert.All(products, static product => Assert.NotEmpty(product.Images));
        var photos = products.SelectMany(static product => product.Images.Concat(product.Variants.Select(static one => one.Image)));
        Assert.Equal(ProductImageHandler.Motifs.Order(), photos.OfType<ShopPhoto>()
            .Select(static photo => Path.GetFileNameWithoutExtension(new Uri(photo.Url).AbsolutePath)).Distinct().Order());
    }

    [Theory]
    [InlineData("One.<br>Two.<p>Three.</p>", "One.\nTwo.")]
    [InlineData("<p>One.</p>", "<p>One.</p>")]
    [InlineData("One <b>and</b> two", "One <b>and</b> two")]
    public void Descriptions_end_where_their_paragraphs_begin(string html, string expected) =>
        Assert.Equal(expected, ProductPanel.FormatDescription(html));

    [Theory]
    [InlineData("12345", "12345")]
    [InlineData("123456", "12345...")]
    [InlineData(" 234 678", "234...")]
    public void Long_texts_are_cut(string text, string expected) => Assert.Equal(expected, StringHelper.Ellipsisize(text, 5));

    [Theory]
    [InlineData("en-US", "$1,012.50")]
    [InlineData("en-GB", "£1,012.50")]
    [InlineData("C", "$1,012.50")]
    [InlineData("?!", "$1,012.50")]
    public void Prices_are_written_as_at_home(string home, string expected)
    {
        Device.Platform.Language = home;
        Assert.Equal(expected, StringHelper.Price(1012.5m));
    }

    void Open()
    {
        Host.Open("VeltraStore");
        Answer(3);
    }

    /// <summary>Answers several requests in a row, because an answer can lead to the next request.</summary>
    void Answer(int times)
    {
        for (; times > 0; times--)
        {
            counter.Answer();
            Step(0.1);
        }
    }

    void Show(string title)
    {
        Scenes.FindComponents<ProductsPanelCell>().Find(row => row.TitleText.Text == title)!.ClickRegionButton.Tap();
        Step();
    }

    /// <summary>Adds a product to the cart. If the cart is open, returns to the list of products first.</summary>
    void Put(string title, int variant = 0)
    {
        if (Shop.CartPanel.Node.Active)
            Shop.CartPanel.BackToProductsButton.Tap();
        Show(title);
        Shop.ProductPanel.VariantsDropdown.Selected = variant;
        Shop.ProductPanel.AddToCartButton.Tap();
        Step();
    }
}
