namespace Verdanova.Game;

public sealed class EmptyCartPanel : ShopPanel
{
    public RKButton BackToProductsButton = null!, ContinueButton = null!;

    public event Action? OnReturnToProducts;

    public void ReturnToProducts() => OnReturnToProducts?.Invoke();

    protected override void OnCreate()
    {
        BackToProductsButton = AddHeader("CART");
        BackToProductsButton.Tapped += ReturnToProducts;
        var center = Width / 2;
        var middle = Height / 2;
        var icon = UIKit.addImage(center - 28, middle - 84, 56, 56, Node);
        icon.Sprite = Assets.Get<Sprite>("Icon_Cart");
        icon.Color = QVConstants.QVColorBlueGlow.WithAlpha(0.35f);
        var text = AddText(new(center - 200, middle - 14, 400, 24), 16, Color.White, Alignment.MiddleCenter);
        text.Text = "There is nothing in your cart yet.";
        ContinueButton = UIKit.AddTextButton(Node, new(center - 110, middle + 28, 220, 36), "Continue Shopping",
            ReturnToProducts);
    }
}
