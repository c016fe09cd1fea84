namespace Verdanova.Game;

/// <summary>
/// The screen of the shop for physical products. It shows one of four panels at a time: the list of products, a single product,
/// the cart, or the empty cart. The panels only report what the player does, and this class decides what happens next.
/// </summary>
public sealed partial class VerdanovaShopPopup : Component, IKeyboardNavigation
{
    public ProductsPanel ProductsPanel = null!;
    public ProductPanel ProductPanel = null!;
    public CartPanel CartPanel = null!;
    public EmptyCartPanel EmptyCartPanel = null!;
    public ErrorPanel ErrorPanel = null!;
    public ViewCartButton ViewCartButton = null!;
    public RKButton EmptyViewCartButton = null!;
    public Node loadingBar = null!;

    /// <summary>Whether a request to the service is in progress. No other request is sent until it has been answered.</summary>
    public bool busy;

    Node area = null!;

    public event Action? OnPanelOpen, OnPanelClose;

    public static string ShopDomain => Device.Settings.GetString(nameof(ShopDomain), "shop.verdanova.example");

    /// <summary>The access token for the shop's service. It must never appear in the log.</summary>
    static string AccessToken => Device.Settings.GetString("ShopAccessToken", "00000000000000000000000000000000");

    ShopPanel[] Panels => [ProductPanel, ProductsPanel, CartPanel, EmptyCartPanel];

    ShopPanel? OpenPanel => Array.Find(Panels, static panel => panel.Node.Active);

    bool IKeyboardNavigation.CanReload => OpenPanel == ProductsPanel;

    protected override void OnStart()
    {
        area = Scenes.Find("SafeArea")!;
        if (!VeltraHelper.Initialized)
            VeltraHelper.Init(AccessToken, ShopDomain);
        AddPanels();
        ProductsPanel.StartCoroutine(ProductsPanel.Init());
        HandlePanelEvents();
        CartPanel.ShowCart();
        ShowPopup();
        UpdateCartButtonVisibility();
    }

    protected override void OnFrame() => loadingBar.Active = busy;

    public void ShowPopup()
    {
        ShowPanel(ProductsPanel);
        OnPanelOpen?.Invoke();
    }

    public void HidePopup()
    {
        OnPanelClose?.Invoke();
        Scenes.Load("StorePageViewController");
    }

    public void ShowPanel(ShopPanel panel)
    {
        if (panel.Node.Active) return;

        foreach (var other in Panels)
            other.Node.Active = false;
        panel.Node.Active = true;
        HideError();
    }

    /// <summary>Shows an error message until another panel opens or a request succeeds.</summary>
    public void RenderError(string error) => ErrorPanel.Show(error, isAlone: OpenPanel == ProductsPanel);

    public void HideError() => ErrorPanel.Node.Active = false;

    public void UpdateCartQuantity(int total)
    {
        ViewCartButton.UpdateCartQuantity(total);
        if (total < 1)
            ShowPanel(EmptyCartPanel);
    }

    public void UpdateCartButtonVisibility()
    {
        var isInCart = OpenPanel == CartPanel || OpenPanel == EmptyCartPanel;
        ViewCartButton.Node.Active = !isInCart && CartPanel.CartHasItems();
        EmptyViewCartButton.Node.Active = !isInCart && !CartPanel.CartHasItems();
    }

    bool IKeyboardNavigation.GoBack()
    {
        OpenPanel?.GoBackButton.Tap();
        return true;
    }

    /// <summary>Adds the panels, which are still hidden, and the views in front of them.</summary>
    void AddPanels()
    {
        const float DistanceFromRight = 88; // leaves room for the close button
        ProductsPanel = AddView<ProductsPanel>();
        ProductPanel = AddView<ProductPanel>();
        CartPanel = AddView<CartPanel>();
        EmptyCartPanel = AddView<EmptyCartPanel>();
        foreach (var panel in Panels)
            panel.Node.Active = false;

        // Only one of these buttons is visible at a time.
        var cartLeft = area.width() - DistanceFromRight;
        EmptyViewCartButton = ViewCartButton.AddCart(area, cartLeft);
        ViewCartButton = ViewCartButton.AddCart(area, cartLeft).Node.Add<ViewCartButton>();

        loadingBar = AddView<LoadingBar>().Node;
        ErrorPanel = AddView<ErrorPanel>();
        HideError();
    }

    /// <summary>Adds a view that fills the screen.</summary>
    T AddView<T>() where T : Component, new()
    {
        var view = Node.View(typeof(T).Name, area);
        UIKit.setToRect(new(0, 0, area.width(), area.height()), view);
        return view.Add<T>();
    }

    /// <summary>Decides what happens when the player does something in one of the panels.</summary>
    void HandlePanelEvents()
    {
        ProductsPanel.OnShowProduct += product =>
        {
            ShowPanel(ProductPanel);
            ProductPanel.SetCurrentProduct(product);
        };
        ProductsPanel.OnClosePanel += HidePopup;
        ProductsPanel.OnNetworkError += () => RenderError("Could not find products.");
        ProductsPanel.OnAnswer += HideError;
        ProductPanel.OnReturnToProducts += () => ShowPanel(ProductsPanel);
        ProductPanel.OnViewCart += () => Open(CartPanel);
        ProductPanel.OnAddProductToCart += CartPanel.AddToCart;
        CartPanel.OnReturnToProducts += () => Open(ProductsPanel);
        CartPanel.OnCartQuantityChanged += UpdateCartQuantity;
        CartPanel.OnCheckoutSuccess += HidePopup;
        CartPanel.OnCheckoutFailure += RenderError;
        CartPanel.OnCheckoutCancelled += HideError;
        EmptyCartPanel.OnReturnToProducts += () => Open(ProductsPanel);
        ViewCartButton.OnClick += () => Open(CartPanel);
        EmptyViewCartButton.Tapped += () => Open(EmptyCartPanel);
    }

    /// <summary>Shows a panel, and the button for the cart unless the panel is the cart.</summary>
    void Open(ShopPanel panel)
    {
        ShowPanel(panel);
        UpdateCartButtonVisibility();
    }
}
