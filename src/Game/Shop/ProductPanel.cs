namespace Verdanova.Game;

public delegate void AddProductToCartEvent(ShopProduct product, ShopVariant variant);

/// <summary>The panel that shows a single product and lets the player choose a variant.</summary>
public sealed class ProductPanel : ShopPanel
{
    const int MaxImages = 5;
    const float Gap = 6, Thumbnail = 44, ButtonHeight = 36;

    public RKButton BackButton = null!, AddToCartButton = null!;
    public Label ProductTitle = null!, ProductPrice = null!;

    /// <summary>
    /// The labels for the product's description. The first one is below the list of variants. The second one takes the place of
    /// that list if there is only one variant.
    /// </summary>
    public Label ProductTitleDescription = null!, ProductTitleDescNoVariant = null!;
    public Image ProductImage = null!;
    public ScrollView ProductScrollRect = null!;
    public Dropdown VariantsDropdown = null!;
    public Node variantHorizontalLayoutGroup = null!;

    readonly List<ImageHolder> _imageHolders = [];

    public event AddProductToCartEvent? OnAddProductToCart;
    public event Action? OnReturnToProducts, OnViewCart;

    public ShopProduct CurrentProduct { get; private set; } = null!;
    public ShopVariant CurrentVariant { get; private set; } = null!;

    protected override void OnCreate()
    {
        BackButton = AddHeader("VERDANOVA SHOP");
        BackButton.Tapped += () =>
        {
            OnReturnToProducts?.Invoke();
            ResetScrollbarPosition();
        };
        var photoSize = Math.Min(Height - Header - Thumbnail - Gap - Margin, (Width - 2 * Side) * 0.45f);
        ProductImage = AddPhoto(Node, new(Side, Header, photoSize, photoSize));
        variantHorizontalLayoutGroup = Node.View("Thumbnails", Node);
        UIKit.setToRect(new(Side, Header + photoSize + Gap, photoSize, Thumbnail), variantHorizontalLayoutGroup);

        var left = Side + photoSize + 1.5f * Margin;
        AddDetails(left, Width - Side - left);
    }

    public void SetCurrentProduct(ShopProduct product)
    {
        Log.Debug("Set current product to " + product.Title);
        CurrentProduct = product;
        CurrentVariant = product.Variants[0];
        ProductTitle.Text = product.Title;
        VariantsDropdown.Options = [.. product.Variants.Select(static variant => variant.Title)];

        var hasVariants = product.Variants.Count > 1;
        VariantsDropdown.Node.Active = ProductTitleDescription.Node.Active = hasVariants;
        ProductTitleDescNoVariant.Node.Active = !hasVariants;
        ProductTitleDescription.Text = ProductTitleDescNoVariant.Text = FormatDescription(product.DescriptionHtml);

        ProductImage.Node.Active = false; // it still shows the previous product
        RenderVariantImages(product.Images);
        Show(product.Images.FirstOrDefault());
        ShowPrice();
    }

    public void HandleDropdownChange()
    {
        CurrentVariant = CurrentProduct.Variants[VariantsDropdown.Selected];
        Show(CurrentVariant.Image ?? CurrentProduct.Images.FirstOrDefault());
        ShowPrice();
    }

    public void RenderVariantImages(IReadOnlyList<ShopPhoto> images)
    {
        foreach (var holder in _imageHolders)
            holder.Node.Destroy();
        _imageHolders.Clear();

        var row = variantHorizontalLayoutGroup;
        var photoSize = Math.Min(row.height(), (row.width() + Gap) / MaxImages - Gap);
        foreach (var photo in images.Take(MaxImages))
        {
            var holder = ImageHolder.Add(row, _imageHolders.Count * (photoSize + Gap), photoSize);
            holder.Show(photo);
            holder.ForegroundButton.Tapped += () => Show(photo);
            _imageHolders.Add(holder);
        }
    }

    /// <summary>
    /// Converts the description of a product from HTML to plain text. Line breaks are the only tags that are supported.
    /// Paragraphs at the end are left out, because they are only meant for the web page.
    /// </summary>
    public static string FormatDescription(string html)
    {
        var text = html.Replace("<br>", "\n");
        var end = text.IndexOf("<p>", StringComparison.Ordinal);
        return end > 0 ? text[..end] : text;
    }

    public void ResetScrollbarPosition()
    {
        Log.Debug("Resetting scrollbar position");
        ProductScrollRect.Offset = default;
    }

    void AddDetails(float left, float width)
    {
        ProductTitle = AddText(new(left, Header - 4, width, 30), 22, Color.White);
        ProductPrice = AddText(new(left, Header + 26, width, 22), 17);

        var details = Node.View("Details", Node);
        UIKit.setToRect(new(left, Header + 58, width, Height - Header - 58 - ButtonHeight - 2 * Margin), details);
        ProductScrollRect = ScrollView.AddTo(details, Axis.Vertical);
        var content = ProductScrollRect.Content!;
        var layout = content.Get<VerticalLayout>()!;
        layout.Spacing = 12;
        layout.Padding = new(0, ScrollBar, 0, 0);

        VariantsDropdown = GlassTheme.AddDropdown(content);
        VariantsDropdown.Node.Add<LayoutOverride>().PreferredHeight = 28;
        VariantsDropdown.Caption!.Size = 13;
        VariantsDropdown.Changed += _ => HandleDropdownChange();

        ProductTitleDescription = AddDescription(content);
        ProductTitleDescNoVariant = AddDescription(content);

        var area = new Rect(left, Height - Margin - ButtonHeight, width - ScrollBar, ButtonHeight);
        AddToCartButton = UIKit.AddTextButton(Node, area, "Add to Cart", () =>
        {
            OnAddProductToCart?.Invoke(CurrentProduct, CurrentVariant);
            OnViewCart?.Invoke();
        });
    }

    /// <summary>Shows a picture at full size, and marks its thumbnail.</summary>
    void Show(ShopPhoto? photo)
    {
        ImageHelper.Show(photo?.Url, ProductImage);
        foreach (var holder in _imageHolders)
            holder.Mark(holder.Photo == photo);
    }

    void ShowPrice() => ProductPrice.Text = StringHelper.Price(CurrentVariant.Price);

    static Label AddDescription(Node content)
    {
        var label = Node.View("Description", content).Add<Label>();
        label.Size = 13;
        label.Color = UIKit.SecondaryTextColor;
        label.LineSpacing = 1.15f;
        label.IsHitTestVisible = false;
        UIKit.setLabelFont(label, "Montserrat-Regular");
        return label;
    }
}
