namespace Verdanova.Game;

public delegate void CartQuantityChangedEvent(int total);
public delegate void CheckoutFailureEvent(string reason);

/// <summary>The panel that shows what is in the cart, with a row for each product variant.</summary>
public sealed class CartPanel : ShopPanel
{
    const float RowHeight = 68, FooterHeight = 60;

    public RKButton BackToProductsButton = null!, CheckoutButton = null!;
    public Label CheckoutButtonText = null!;
    public ScrollView ScrollView = null!;

    readonly Dictionary<string, CartPanelLineItem> _idCartPanelLineItemMapping = [];
    readonly List<CartPanelLineItem> _lineItems = [];
    Cart _cart = null!;

    public event CartQuantityChangedEvent? OnCartQuantityChanged;
    public event CheckoutFailureEvent? OnCheckoutFailure;
    public event Action? OnCheckoutSuccess, OnCheckoutCancelled, OnReturnToProducts;

    protected override void OnCreate()
    {
        _cart = VeltraHelper.CreateCart();
        BackToProductsButton = AddHeader("CART");
        BackToProductsButton.Tapped += () => OnReturnToProducts?.Invoke();
        ScrollView = AddList(below: FooterHeight);
        AddCheckoutButton();
    }

    /// <summary>Adds the button on the right of the footer. It shows the price of everything in the cart.</summary>
    void AddCheckoutButton()
    {
        const float ButtonWidth = 220, ButtonHeight = 36;
        var frame = new Rect(Width - SideMargin - ButtonWidth, Height - FooterHeight + 10, ButtonWidth, ButtonHeight);
        CheckoutButton = UIKit.AddTextButton(Node, frame, "", CheckOut);
        CheckoutButtonText = CheckoutButton.Node.GetInChildren<Label>()!;
    }

    /// <summary>Shows the items that are still in the cart from an earlier visit to the shop.</summary>
    public void ShowCart()
    {
        foreach (var line in _cart.Lines)
            AddRow(line);
        if (CartHasItems())
            DispatchCartQuantityChanged();
    }

    public bool CartHasItems() => _lineItems.Count > 0;

    public void AddToCart(ShopProduct product, ShopVariant variant)
    {
        if (_cart.LineOf(variant) != null)
        {
            HandleVariantLineItemQuantityAdjustment(variant, 1);
        }
        else
        {
            AddRow(_cart.Add(product, variant));
            DispatchCartQuantityChanged();
        }
    }

    public void HandleVariantLineItemQuantityAdjustment(ShopVariant variant, int adjustment)
    {
        if (_cart.LineOf(variant) is not { } line) return; // two fingers may have removed the last item at once

        line.Quantity += adjustment;
        if (line.Quantity > 0)
            _idCartPanelLineItemMapping[variant.Id].ShowQuantity(line.Quantity);
        else
            Remove(line);
        DispatchCartQuantityChanged();
    }

    void Remove(CartLine line)
    {
        _cart.Delete(line);
        _idCartPanelLineItemMapping.Remove(line.Variant.Id, out var row);
        _lineItems.Remove(row!);
        row!.Node.Destroy();
        ShopRow.UpdateSeparators(_lineItems);
    }

    /// <summary>Updates the price on the checkout button, and reports the number of items in the cart.</summary>
    public void DispatchCartQuantityChanged()
    {
        CheckoutButtonText.Text = "Checkout " + StringHelper.Price(_cart.Subtotal);
        OnCartQuantityChanged?.Invoke((int)_cart.Lines.Sum(static line => line.Quantity));
    }

    public void EmptyCart()
    {
        _cart.Reset();
        foreach (var row in _lineItems)
            row.Node.Destroy();
        _lineItems.Clear();
        _idCartPanelLineItemMapping.Clear();
        DispatchCartQuantityChanged();
    }

    void CheckOut()
    {
        VeltraHelper.Client.CheckOut(
            succeeded: OnPaid,
            cancelled: () => OnCheckoutCancelled?.Invoke(),
            failed: reason => OnCheckoutFailure?.Invoke(reason));

        void OnPaid()
        {
            OnCheckoutSuccess?.Invoke();
            EmptyCart();
        }
    }

    void AddRow(CartLine line)
    {
        var row = ShopRow.Add<CartPanelLineItem>(ScrollView, RowHeight);
        row.SetCurrentProduct(line.Product, line.Variant, line.Quantity);
        row.OnVariantLineItemQuantityAdjustment += HandleVariantLineItemQuantityAdjustment;
        _idCartPanelLineItemMapping[line.Variant.Id] = row;
        _lineItems.Add(row);
        ShopRow.UpdateSeparators(_lineItems);
    }
}
