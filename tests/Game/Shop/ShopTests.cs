using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Tests;

public class ShopTests : GameTest
{
    readonly TestStorefront storefront = new();

    public ShopTests()
    {
        VeltraHelper.Connect = (_, _) => storefront;
    }

    static VerdanovaShopPopup Shop => Scenes.FindComponent<VerdanovaShopPopup>()!;

    static string[] ShownProducts => [.. Scenes.FindComponents<ProductsPanelCell>().Select(static row => row.TitleText.Text)];

    static string[] CartRows =>
        [.. Scenes.FindComponents<CartPanelLineItem>().Select(static row => $"{row.Quantity.Text} {row.ProductTitle.Text}")];

    [Fact]
    public void The_shop_opens_with_featured_products()
    {
        Host.Open("VeltraStore");
        Assert.True(Shop.loadingBar.Active);

        AnswerRequests(3);
        Assert.False(Shop.loadingBar.Active);
        Assert.Equal(["Featured", "To Wear"], Shop.ProductsPanel.collectionDropdownMenu.Options);
        Assert.Equal(["Lamp", "Shirt"], ShownProducts);

        Shop.ProductsPanel.collectionDropdownMenu.Selected = 1;
        AnswerRequests(2);
        Assert.Equal(["Shirt"], ShownProducts);
    }

    [Fact]
    public void No_other_products_are_requested_while_a_request_is_pending()
    {
        Host.Open("VeltraStore");
        AnswerRequests(2);
        Shop.ProductsPanel.collectionDropdownMenu.Selected = 1;
        AnswerRequests(1);
        Assert.Equal(["Lamp", "Shirt"], ShownProducts);
        Assert.Throws<InvalidOperationException>(() => storefront.AnswerRequest());
    }

    /// <summary>The player sees the error, and can go on with another collection.</summary>
    [Theory]
    [InlineData(1, "The line is dead.")] // the request for the collection fails
    [InlineData(2, "The line is dead.")] // the request for its products fails
    [InlineData(1, null)] // the collection no longer exists
    public void An_error_is_shown_until_the_next_successful_request(int answers, string? error)
    {
        Host.Open("VeltraStore");
        AnswerRequests(answers);
        if (error == null)
            storefront.Collections.RemoveAt(2);
        storefront.AnswerRequest(error);
        Step();
        Assert.Equal("Could not find products.", Shop.ErrorPanel.ErrorMessage.Text);
        Assert.True(Shop.ErrorPanel.Node.Active);
        Assert.False(Shop.loadingBar.Active);

        Shop.ProductsPanel.collectionDropdownMenu.Selected = 1;
        AnswerRequests(2);
        Assert.Equal(["Shirt"], ShownProducts);
        Assert.False(Shop.ErrorPanel.Node.Active);
    }

    [Fact]
    public void The_store_opens_the_shop()
    {
        Host.Open(nameof(StorePageViewController));
        Step(0.5);
        TapText("Merch");
        Assert.Equal("VeltraStore", Scenes.Active);
    }

    [Fact]
    public void Answers_after_the_player_has_left_are_ignored()
    {
        Host.Open("VeltraStore");
        AnswerRequests(2);
        Shop.ProductsPanel.ClosePanelButton.Tap();
        Step();
        Assert.Equal(nameof(StorePageViewController), Scenes.Active);

        Host.Open("VeltraStore");
        AnswerRequests(1); // answers a request from the first visit
        Assert.Empty(ShownProducts);
        Assert.True(Shop.loadingBar.Active);
    }

    [Fact]
    public void The_cart_counts_each_variant()
    {
        Open();
        AddToCart("Shirt");
        AddToCart("Shirt", variant: 1);
        AddToCart("Shirt");
        Assert.Equal(["2 Shirt", "1 Shirt"], CartRows);
        Assert.Equal("Checkout $62.50", Shop.CartPanel.CheckoutButtonText.Text);
        Assert.Equal("3", Shop.ViewCartButton.Quantity.Text);

        var rows = Scenes.FindComponents<CartPanelLineItem>();
        Assert.Equal([true, false], rows.Select(static row => row.SeparatorLine.Node.Active));

        rows[1].DecreaseQuantity.Tap();
        Step();
        Assert.Equal(["2 Shirt"], CartRows);
        Assert.False(rows[0].SeparatorLine.Node.Active);

        rows[0].DecreaseQuantity.Tap();
        rows[0].DecreaseQuantity.Tap();
        Step();
        Assert.True(Shop.EmptyCartPanel.Node.Active);
        Assert.Empty(storefront.Cart.Lines);

        Shop.EmptyCartPanel.ContinueButton.Tap();
        Assert.True(Shop.EmptyViewCartButton.Node.Active);
    }

    [Fact]
    public void A_cart_is_kept_until_the_next_visit()
    {
        Open();
        AddToCart("Lamp");
        Open();
        Assert.True(Shop.ViewCartButton.Node.Active);
        Assert.Equal("1", Shop.ViewCartButton.Quantity.Text);
        AddToCart("Lamp");
        Assert.Equal(["2 Lamp"], CartRows);
    }

    [Fact]
    public void The_cart_is_emptied_only_after_a_successful_payment()
    {
        Open();
        AddToCart("Lamp");
        Shop.CartPanel.CheckoutButton.Tap();
        storefront.Checkout.Cancel();
        storefront.Checkout.Fail("No such card.");
        Assert.Equal("No such card.", Shop.ErrorPanel.ErrorMessage.Text);
        Assert.Equal(["1 Lamp"], CartRows);

        storefront.Checkout.Succeed();
        Assert.True(Shop.EmptyCartPanel.Node.Active);

        Step();
        Assert.Equal(nameof(StorePageViewController), Scenes.Active);
        Assert.Empty(storefront.Cart.Lines);
    }

    [Fact]
    public void Only_products_with_variants_offer_a_choice()
    {
        Open();
        var panel = Shop.ProductPanel;
        foreach (var (title, hasChoice) in new[] { ("Shirt", true), ("Lamp", false) })
        {
            OpenProduct(title);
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
    public void The_checkout_reports_exactly_one_result(string button, string expected)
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
    public void Each_product_in_the_catalogue_has_a_picture()
    {
        var storefront = new LocalStorefront("shop.example");
        IReadOnlyList<ShopCollection>? collections = null;
        storefront.GetCollections(25, answer => collections = answer.Value);
        Assert.Null(collections); // the answer never arrives during the call

        Until(() => collections != null);
        Assert.Contains(collections!, static one => one.Id == ProductsPanel.FeaturedCollectionId);
        var products = collections!.SelectMany(static one => one.Products).Distinct().ToList();
        Assert.All(products, static product => Assert.NotEmpty(product.Images));

        var photosOfVariants = products.SelectMany(static product => product.Variants).Select(static variant => variant.Image);
        var photos = products.SelectMany(static product => product.Images).Concat(photosOfVariants).OfType<ShopPhoto>();
        var names = photos.Select(static photo => Path.GetFileNameWithoutExtension(new Uri(photo.Url).AbsolutePath));
        Assert.Equal(ProductImageHandler.Motifs.Order(), names.Distinct().Order());
    }

    [Theory]
    [InlineData("One.<br>Two.<p>Three.</p>", "One.\nTwo.")]
    [InlineData("<p>One.</p>", "<p>One.</p>")]
    [InlineData("One <b>and</b> two", "One <b>and</b> two")]
    public void Descriptions_are_cut_at_the_first_paragraph(string html, string expected) =>
        Assert.Equal(expected, ProductPanel.FormatDescription(html));

    [Theory]
    [InlineData("12345", "12345")]
    [InlineData("123456", "12345...")]
    [InlineData(" 234 678", "234...")]
    public void Long_texts_are_truncated(string text, string expected) =>
    Assert.Equal(expected, StringHelper.Ellipsisize(text, 5));

    [Theory]
    [InlineData("en-US", "$1,012.50")]
    [InlineData("en-GB", "£1,012.50")]
    [InlineData("C", "$1,012.50")]
    [InlineData("?!", "$1,012.50")]
    public void Prices_are_formatted_for_the_region(string home, string expected)
    {
        Device.Platform.Language = home;
        Assert.Equal(expected, StringHelper.Price(1012.5m));
    }

    void Open()
    {
        Host.Open("VeltraStore");
        AnswerRequests(3);
    }

    /// <summary>Answers several requests in a row, because an answer can lead to the next request.</summary>
    void AnswerRequests(int times)
    {
        for (; times > 0; times--)
        {
            storefront.AnswerRequest();
            Step(0.1);
        }
    }

    void OpenProduct(string title)
    {
        Scenes.FindComponents<ProductsPanelCell>().Find(row => row.TitleText.Text == title)!.ClickRegionButton.Tap();
        Step();
    }

    /// <summary>Adds a product to the cart. If the cart is open, returns to the list of products first.</summary>
    void AddToCart(string title, int variant = 0)
    {
        if (Shop.CartPanel.Node.Active)
            Shop.CartPanel.BackToProductsButton.Tap();
        OpenProduct(title);
        Shop.ProductPanel.VariantsDropdown.Selected = variant;
        Shop.ProductPanel.AddToCartButton.Tap();
        Step();
    }
}
