using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Look;

public static partial class Situations
{
    public static void Shop(HeadlessHost host)
    {
        host.Open("VeltraStore");
        HeadlessHost.Until(static () => Scenes.All<ProductsPanelCell>().Count > 0);
        LetPicturesCome(host);
    }

    /// <summary>With several variants, and something else in the cart.</summary>
    public static void ShopArticle(HeadlessHost host)
    {
        ShopCart(host);
        Scenes.First<CartPanel>()!.BackToProductsButton.Tap();
        OpenArticle(host, "Travel Poster");
    }

    public static void ShopCart(HeadlessHost host)
    {
        Shop(host);
        foreach (var article in new[] { "Desk Globe", "Ground Crew Jacket", "Desk Globe", "Olympus Mug" })
        {
            OpenArticle(host, article);
            Scenes.First<ProductPanel>()!.AddToCartButton.Tap();
            if (article != "Olympus Mug") Scenes.First<CartPanel>()!.BackToProductsButton.Tap();
            host.Step();
        }
        LetPicturesCome(host);
    }

    public static void ShopCartEmpty(HeadlessHost host)
    {
        Shop(host);
        Scenes.First<VerdanovaShopPopup>()!.EmptyViewCartButton.Tap();
        host.Step(0.2);
    }

    public static void ShopCheckout(HeadlessHost host)
    {
        ShopCart(host);
        Scenes.First<CartPanel>()!.CheckoutButton.Tap();
        host.Step(0.5);
    }

    public static void ShopCheckoutFailed(HeadlessHost host)
    {
        ShopCheckout(host);
        Scenes.All<RKButton>().Find(static button => button.Node.GetBelow<Label>()?.Text == "Try an Old Card")!.Tap();
        host.Step(0.5);
    }

    /// <summary>The service has nothing to show.</summary>
    public static void ShopClosed(HeadlessHost host)
    {
        Shop(host);
        foreach (var row in Scenes.All<ProductsPanelCell>()) row.Node.Active = false;
        Scenes.First<VerdanovaShopPopup>()!.RenderError("Could not find products.");
    }

    /// <summary>All pictures that its articles have.</summary>
    public static void ShopPictures(HeadlessHost host)
    {
        host.Open("VeltraStore");
        var area = Scenes.Find("SafeArea")!;
        foreach (var child in area.Children) child.Active = false;
        var place = 0;
        foreach (var motif in ShopPhotographer.Motifs)
        {
            var image = UIKit.addImage(12 + place % 6 * 117, 16 + place / 6 * 126, 110, 110, area);
            (image.Sprite, image.Corners) = (new(ShopPhotographer.Take(motif, 360)), 4);
            place++;
        }
    }

    static void OpenArticle(HeadlessHost host, string title)
    {
        Scenes.All<ProductsPanelCell>().Find(row => row.TitleText.Text == title)!.ClickRegionButton.Tap();
        LetPicturesCome(host);
    }

    static void LetPicturesCome(HeadlessHost host)
    {
        host.Step();
        HeadlessHost.Until(static () => !Scenes.All<Image>(includeInactive: true).Exists(static image => image.IsRunning(nameof(ImageHelper.AssignImage))));
        host.Step(0.2);
    }
}
