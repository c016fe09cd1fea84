namespace Verdanova.Game;

/// <summary>The panel that takes the place of the cart while there is nothing in it.</summary>
public sealed class EmptyCartPanel : ShopPanel
{
    public RKButton BackToProductsButton = null!, ContinueButton = null!;

    public event Action? OnReturnToProducts;

    public void ReturnToProducts() => OnReturnToProducts?.Invoke();

    /// <summary>Adds an icon in the middle of the panel, with a text and a button below it.</summary>
    protected override void OnCreate()
    {
        const float IconSize = 56, TextWidth = 400, ButtonWidth = 220;
        const float IconTop = -84, TextTop = -14, ButtonTop = 28; // measured from the middle
        BackToProductsButton = AddHeader("CART");
        BackToProductsButton.Tapped += ReturnToProducts;

        var centerX = Width / 2;
        var centerY = Height / 2;
        var icon = UIKit.addImage(centerX - IconSize / 2, centerY + IconTop, IconSize, IconSize, Node);
        icon.Sprite = Assets.Get<Sprite>("Icon_Cart");
        icon.Color = QVConstants.QVColorBlueGlow.WithAlpha(0.35f);

        var textFrame = new Rect(centerX - TextWidth / 2, centerY + TextTop, TextWidth, 24);
        AddText(textFrame, 16, Color.White, Alignment.MiddleCenter).Text = "There is nothing in your cart yet.";

        var buttonFrame = new Rect(centerX - ButtonWidth / 2, centerY + ButtonTop, ButtonWidth, 36);
        ContinueButton = UIKit.AddTextButton(Node, buttonFrame, "Continue Shopping", ReturnToProducts);
    }
}
