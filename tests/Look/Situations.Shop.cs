using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Look;

public static partial class Situations
{
    public static void Shop(HeadlessHost host)
    {
        host.Open("VeltraStore");
        HeadlessHost.StepUntil(static () => Scenes.FindComponents<ProductsPanelCell>().Count > 0);
        WaitForPictures(host);
    }

    /// <summary>Shows a product with several variants while other products are in the cart.</summary>
    public static void ShopProduct(HeadlessHost host)
    {
        ShopCart(host);
        Scenes.FindComponent<CartPanel>()!.BackToProductsButton.Tap();
        OpenProduct(host, "Travel Poster");
    }

    public static void ShopCart(HeadlessHost host)
    {
        Shop(host);
        foreach (var product in new[] { "Desk Globe", "Ground Crew Jacket", "Desk Globe", "Olympus Mug" })
        {
            OpenProduct(host, product);
            Scenes.FindComponent<ProductPanel>()!.AddToCartButton.Tap();
            if (product != "Olympus Mug")
                Scenes.FindComponent<CartPanel>()!.BackToProductsButton.Tap();
            host.Step();
        }
        WaitForPictures(host);
    }

    public static void ShopCartEmpty(HeadlessHost host)
    {
        Shop(host);
        Scenes.FindComponent<VerdanovaShopPopup>()!.EmptyViewCartButton.Tap();
        host.Step(0.2);
    }

    public static void ShopCheckout(HeadlessHost host)
    {
        ShopCart(host);
        Scenes.FindComponent<CartPanel>()!.CheckoutButton.Tap();
        host.Step(0.5);
    }

    public static void ShopCheckoutFailed(HeadlessHost host)
    {
        ShopCheckout(host);
        Scenes.FindComponents<RKButton>()
            .Find(static button => button.Node.GetInChildren<Label>()?.Text == "Try an Old Card")!.Tap();
        host.Step(0.5);
    }

    /// <summary>Shows the shop after it has failed to load its products.</summary>
    public static void ShopWithoutProducts(HeadlessHost host)
    {
        Shop(host);
        foreach (var row in Scenes.FindComponents<ProductsPanelCell>())
            row.Node.Active = false;
        Scenes.FindComponent<VerdanovaShopPopup>()!.RenderError("Could not find products.");
    }

    /// <summary>Shows the pictures of all products.</summary>
    public static void ShopPictures(HeadlessHost host)
    {
        host.Open("VeltraStore");
        var area = Scenes.Find("SafeArea")!;
        foreach (var child in area.Children)
            child.Active = false;
        var index = 0;
        foreach (var motif in ProductImageHandler.Motifs)
        {
            var image = UIKit.addImage(12 + index % 6 * 117, 16 + index / 6 * 126, 110, 110, area);
            image.Sprite = new(ProductImageHandler.Draw(motif, 360));
            image.CornerRadius = 4;
            index++;
        }
    }

    static void OpenProduct(HeadlessHost host, string title)
    {
        Scenes.FindComponents<ProductsPanelCell>().Find(row => row.TitleText.Text == title)!.ClickRegionButton.Tap();
        WaitForPictures(host);
    }

    static void WaitForPictures(HeadlessHost host)
    {
        host.Step();
        HeadlessHost.StepUntil(static () => !Scenes.FindComponents<Image>(includeInactive: true)
            .Exists(static image => image.IsRunning(nameof(ImageHelper.DownloadAndShow))));
        host.Step(0.2);
    }
}
