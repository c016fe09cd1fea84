namespace Verdanova.Game;

/// <summary>A row of the product list.</summary>
public sealed class ProductsPanelCell : ShopRow
{
    static readonly Tints lights = new()
    {
        Normal = Color.Clear,
        Highlighted = Color.White.WithAlpha(0.07f),
        Pressed = Color.White.WithAlpha(0.14f),
        Selected = Color.White.WithAlpha(0.1f),
    };

    public int MaxDescriptionCharacters = 150;
    public Label TitleText = null!, DescriptionText = null!, PriceText = null!;
    public Image BrokenImageIcon = null!;
    public RKButton ClickRegionButton = null!;

    string? _imageSrc;

    public event Action? OnClick;

    /// <summary>Whether the row has started to load its picture.</summary>
    public bool IsLoaded { get; private set; }

    protected override void OnCreate()
    {
        const float Price = 84;
        Node.Add<Image>().Color = QVConstants.QVColorBlueGlow;
        ClickRegionButton = Node.Add<RKButton>();
        ClickRegionButton.Tints = lights;
        ClickRegionButton.Tapped += () => OnClick?.Invoke();
        base.OnCreate();
        BrokenImageIcon = AddBrokenImageIcon(ProductImage);
        var width = Width - TextLeft - Price - 12;
        TitleText = AddText(new(TextLeft, 12, width, 20), 16, Color.White);
        DescriptionText = AddText(new(TextLeft, 34, width, 46), 12, UIKit.SecondaryTextColor, Alignment.UpperLeft);
        PriceText = AddText(new(Width - Price - 8, 0, Price, Height), 16, alignment: Alignment.MiddleRight);
    }

    public void SetCurrentProduct(ShopProduct product)
    {
        TitleText.Text = product.Title;
        DescriptionText.Text = StringHelper.Ellipsisize(product.Description, MaxDescriptionCharacters);
        PriceText.Text = StringHelper.Price(product.Variants[0].Price);
        _imageSrc = product.Images.FirstOrDefault()?.CompactUrl;
    }

    public void Load()
    {
        IsLoaded = true;
        ImageHelper.Show(_imageSrc, ProductImage, BrokenImageIcon);
    }
}
