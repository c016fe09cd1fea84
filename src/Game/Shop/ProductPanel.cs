namespace Verdanova.Game;

public delegate void AddProductToCartEvent(ShopProduct product, ShopVariant variant);

/// <summary>The panel that shows a single product and lets the player choose a variant.</summary>
public sealed class ProductPanel : ShopPanel
{
    const int MaxThumbnails = 5;
    const float Gap = 6, ThumbnailHeight = 44, ButtonHeight = 36;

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

    /// <summary>Adds a picture on the left, with thumbnails below it, and the texts and controls on the right.</summary>
    protected override void OnCreate()
    {
        BackButton = AddHeader("VERDANOVA SHOP");
        BackButton.Tapped += GoBack;

        var availableHeight = Height - HeaderHeight - ThumbnailHeight - Gap - Margin;
        var availableWidth = (Width - 2 * SideMargin) * 0.45f;
        var photoSize = Math.Min(availableHeight, availableWidth);
        ProductImage = AddPhoto(Node, new(SideMargin, HeaderHeight, photoSize, photoSize));
        variantHorizontalLayoutGroup = Node.View("Thumbnails", Node);
        var thumbnailsTop = HeaderHeight + photoSize + Gap;
        UIKit.setToRect(new(SideMargin, thumbnailsTop, photoSize, ThumbnailHeight), variantHorizontalLayoutGroup);

        var left = SideMargin + photoSize + 1.5f * Margin;
        var width = Width - SideMargin - left;
        AddTitle(left, width);
        AddDetails(left, width);
        AddPurchaseButton(left, width);
    }

    void GoBack()
    {
        OnReturnToProducts?.Invoke();
        ResetScrollbarPosition();
    }

    public void SetCurrentProduct(ShopProduct product)
    {
        Log.Debug("Set current product to " + product.Title);
        CurrentProduct = product;
        CurrentVariant = product.Variants[0];
        ProductTitle.Text = product.Title;
        VariantsDropdown.Options = [.. product.Variants.Select(static variant => variant.Title)];

        var hasVariants = product.Variants.Count > 1;
        VariantsDropdown.Node.Active = hasVariants;
        ProductTitleDescription.Node.Active = hasVariants;
        ProductTitleDescNoVariant.Node.Active = !hasVariants;

        var description = FormatDescription(product.DescriptionHtml);
        ProductTitleDescription.Text = description;
        ProductTitleDescNoVariant.Text = description;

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

    /// <summary>Replaces the thumbnails below the picture. They are in a row that is as wide as the picture.</summary>
    public void RenderVariantImages(IReadOnlyList<ShopPhoto> images)
    {
        foreach (var holder in _imageHolders)
            holder.Node.Destroy();
        _imageHolders.Clear();

        var row = variantHorizontalLayoutGroup;
        var availableWidth = (row.width() + Gap) / MaxThumbnails - Gap;
        var size = Math.Min(row.height(), availableWidth);
        foreach (var photo in images.Take(MaxThumbnails))
        {
            var left = _imageHolders.Count * (size + Gap);
            var holder = ImageHolder.Add(row, left, size);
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

    void AddTitle(float left, float width)
    {
        ProductTitle = AddText(new(left, HeaderHeight - 4, width, 30), 22, Color.White);
        ProductPrice = AddText(new(left, HeaderHeight + 26, width, 22), 17);
    }

    /// <summary>Adds the list of variants and the description, which scroll together.</summary>
    void AddDetails(float left, float width)
    {
        const float TitleHeight = 58;
        var details = Node.View("Details", Node);
        var height = Height - HeaderHeight - TitleHeight - ButtonHeight - 2 * Margin;
        UIKit.setToRect(new(left, HeaderHeight + TitleHeight, width, height), details);
        ProductScrollRect = ScrollView.AddTo(details, Axis.Vertical);
        var content = ProductScrollRect.Content!;
        var layout = content.Get<VerticalLayout>()!;
        layout.Spacing = 12;
        layout.Padding = new(0, ScrollBarWidth, 0, 0);

        VariantsDropdown = GlassTheme.AddDropdown(content);
        VariantsDropdown.Node.Add<LayoutOverride>().PreferredHeight = 28;
        VariantsDropdown.Caption!.Size = 13;
        VariantsDropdown.Changed += _ => HandleDropdownChange();

        ProductTitleDescription = AddDescription(content);
        ProductTitleDescNoVariant = AddDescription(content);
    }

    void AddPurchaseButton(float left, float width)
    {
        var frame = new Rect(left, Height - Margin - ButtonHeight, width - ScrollBarWidth, ButtonHeight);
        AddToCartButton = UIKit.AddTextButton(Node, frame, "Add to Cart", () =>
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
