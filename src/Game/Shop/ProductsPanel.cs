using System.Collections;
using System.Numerics;

namespace Verdanova.Game;

public delegate void ShowProductEvent(ShopProduct product);

/// <summary>The panel that lists the products of a collection.</summary>
public sealed partial class ProductsPanel : ShopPanel
{
    /// <summary>The ID of the collection that the shop shows first.</summary>
    public const string FeaturedCollectionId = "Z2lkOi8vdmVsdHJhL0NvbGxlY3Rpb24vMTAx";

    const float RowHeight = 84, NoteHeight = 20;

    public Dropdown collectionDropdownMenu = null!;
    public ScrollView ScrollView = null!;
    public RKButton ClosePanelButton = null!;

    /// <summary>All collections that the service has returned.</summary>
    public readonly List<CollectionStruct> collectionStructs = [];

    readonly List<ProductsPanelCell> _lineItems = [];
    readonly HashSet<string> _addedProductIds = [];
    bool _fetchEnabled = true;
    VerdanovaShopPopup shopPopup = null!;

    public event ShowProductEvent? OnShowProduct;
    public event Action? OnClosePanel, OnNetworkError;

    /// <summary>Raised when the service has successfully answered a request.</summary>
    public event Action? OnAnswer;

    public readonly record struct CollectionStruct(string title, string handle, string id);

    protected override void OnCreate()
    {
        shopPopup = Scenes.FindComponent<VerdanovaShopPopup>()!;
        ClosePanelButton = AddHeader("VERDANOVA SHOP", () => OnClosePanel?.Invoke());
        AddCollectionMenu();
        ScrollView = AddList(below: 0, above: NoteHeight);
        ScrollView.Changed += OnScrollRectPositionChanged;

        var noteFrame = new Rect(ScrollView.Node.left(), HeaderHeight - 4, ScrollView.Node.width(), NoteHeight);
        var note = AddText(noteFrame, 12, UIKit.SecondaryTextColor);
        note.Text = "Look around as long as you like: nothing is sold here, and nobody is charged.";
    }

    /// <summary>Adds the menu in which the player chooses a collection, to the right of the title.</summary>
    void AddCollectionMenu()
    {
        const float RoomForButtons = 96, MaxWidth = 220;
        var left = Width * TitlePart;
        var width = Math.Min(Width - left - RoomForButtons, MaxWidth);
        var menu = Node.View("Collections", Node);
        UIKit.setToRect(new(left, 9, width, 26), menu);

        collectionDropdownMenu = GlassTheme.AddDropdown(menu);
        collectionDropdownMenu.Node.Box.Fill();
        collectionDropdownMenu.Caption!.Size = 13;
        collectionDropdownMenu.Changed += _ => OnCollectionDropdownMenuValueChanged(collectionDropdownMenu);
    }

    public IEnumerator Init()
    {
        FetchCollections();
        yield return Wait.Until(() => !shopPopup.busy);
        FetchProducts(FeaturedCollectionId);
    }

    public void FetchCollections()
    {
        if (!_fetchEnabled) return;

        const int MaxCollections = 25;
        SendRequest<ShopCollection>(answer => VeltraHelper.Client.GetCollections(MaxCollections, answer), ListCollections,
            errorMessage: "Failed to download list of collections");
    }

    /// <summary>Fills the menu with the titles of the collections. The featured ones come first.</summary>
    void ListCollections(IReadOnlyList<ShopCollection> collections)
    {
        List<string> titles = [];
        foreach (var collection in collections)
        {
            collectionStructs.Add(new(collection.Title, collection.Handle, collection.Id));
            titles.Add(collection.Title);
        }
        titles.Remove("All Gear");
        if (titles.Remove("Featured"))
            titles.Insert(0, "Featured");
        collectionDropdownMenu.Options = titles;
    }

    /// <summary>
    /// Replaces the products in the list with those of a collection. Does nothing while a request is in progress.
    /// </summary>
    public void FetchProducts(string? collectionId)
    {
        if (shopPopup.busy)
        {
            Log.Debug("Not downloading products since a download is already in progress");
            return;
        }

        ClearList();
        string[] collectionIds = [collectionId ?? ""];
        SendRequest<ShopCollection>(answer => VeltraHelper.Client.GetCollections(collectionIds, answer), FetchProductsOf);
    }

    void ClearList()
    {
        foreach (var row in _lineItems)
            row.Node.Destroy();
        _lineItems.Clear();
        _addedProductIds.Clear();
        ScrollView.Offset = default;
    }

    /// <param name="collections">The requested collection, or an empty list if the service doesn't have it.</param>
    void FetchProductsOf(IReadOnlyList<ShopCollection> collections)
    {
        if (collections.Count == 0)
        {
            ReportError("The collection is not there.");
            return;
        }

        List<string> productIds = [.. collections[0].Products.Select(static product => product.Id)];
        SendRequest<ShopProduct>(answer => VeltraHelper.Client.GetProducts(productIds, answer), AddProducts);
    }

    void AddProducts(IReadOnlyList<ShopProduct> products)
    {
        foreach (var product in products)
            AddProduct(product);
    }

    public string? CollectionIdForTitle(string title) => collectionStructs.Find(collection => collection.title == title).id;

    public void OnCollectionDropdownMenuValueChanged(Dropdown dropdown)
    {
        var title = dropdown.Options[dropdown.Selected];
        Log.Debug("Dropdown menu selected: " + title);
        if (shopPopup.busy)
            Log.Debug("Not downloading products since we are already in process");
        else
            FetchProducts(CollectionIdForTitle(title));
    }

    /// <summary>Loads the pictures of all rows that have come into view.</summary>
    public void OnScrollRectPositionChanged(Vector2 position)
    {
        var visibleTop = ScrollView.Offset.Y;
        var visibleBottom = visibleTop + ScrollView.Node.height();
        for (var i = 0; i < _lineItems.Count; i++)
        {
            var rowTop = i * RowHeight;
            var isVisible = rowTop + RowHeight > visibleTop && rowTop < visibleBottom;
            if (isVisible && !_lineItems[i].IsLoaded)
                _lineItems[i].Load();
        }
    }

    /// <summary>Adds a product to the list, unless it is already there or has no variants to buy.</summary>
    public void AddProduct(ShopProduct product)
    {
        if (product.Variants.Count == 0 || !_addedProductIds.Add(product.Id)) return;

        var row = ShopRow.Add<ProductsPanelCell>(ScrollView, RowHeight);
        row.SetCurrentProduct(product);
        row.OnClick += () => OnShowProduct?.Invoke(product);
        _lineItems.Add(row);
        ShopRow.UpdateSeparators(_lineItems);
    }

    /// <summary>
    /// Sends a request to the service. The shop is busy until the service answers, whether or not the request succeeds.
    /// </summary>
    /// <param name="send">Sends the request. Its argument is the method that the service calls with the answer.</param>
    /// <param name="handleItems">Called with the requested items if the request succeeds.</param>
    /// <param name="errorMessage">A text to log if the request fails, in addition to the reason that the service gives.</param>
    void SendRequest<T>(
        Action<Action<Reply<IReadOnlyList<T>>>> send, Action<IReadOnlyList<T>> handleItems, string? errorMessage = null)
    {
        shopPopup.busy = true;
        send(answer =>
        {
            if (!this.Exists()) return; // the player has left the shop

            shopPopup.busy = false;
            if (answer.Value is { } items)
            {
                OnAnswer?.Invoke();
                handleItems(items);
                return;
            }
            if (errorMessage != null)
                Log.Error(errorMessage);
            ReportError(answer.Error ?? "");
        });
    }

    void ReportError(string reason)
    {
        Log.Error(reason);
        OnNetworkError?.Invoke();
    }
}
