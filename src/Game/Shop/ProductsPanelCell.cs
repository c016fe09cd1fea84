namespace Verdanova.Game;

/// <summary>A row of the product list.</summary>
public sealed class ProductsPanelCell : ShopRow
{
    /// <summary>The colors that highlight the row while the player points at it or taps it.</summary>
    static readonly Tints highlights = new()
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
        const float PriceWidth = 84, PriceMargin = 8, TitleGap = 12;
        Node.Add<Image>().Color = QVConstants.QVColorBlueGlow;
        ClickRegionButton = Node.Add<RKButton>();
        ClickRegionButton.Tints = highlights;
        ClickRegionButton.Tapped += () => OnClick?.Invoke();
        base.OnCreate();
        BrokenImageIcon = AddBrokenImageIcon(ProductImage);

        var textWidth = Width - TextLeft - PriceWidth - TitleGap;
        TitleText = AddText(new(TextLeft, 12, textWidth, 20), 16, Color.White);
        DescriptionText = AddText(new(TextLeft, 34, textWidth, 46), 12, UIKit.SecondaryTextColor, Alignment.UpperLeft);
        var priceLeft = Width - PriceWidth - PriceMargin;
        PriceText = AddText(new(priceLeft, 0, PriceWidth, Height), 16, alignment: Alignment.MiddleRight);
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
