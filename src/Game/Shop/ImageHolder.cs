namespace Verdanova.Game;

/// <summary>A thumbnail of a product picture. Tapping it shows the picture at full size.</summary>
public sealed class ImageHolder : ShopView
{
    public Image BackgroundImage = null!, BrokenImageIcon = null!;
    public RKButton ForegroundButton = null!;

    Image photo = null!;

    public ShopPhoto? Photo { get; private set; }

    public static ImageHolder Add(Node row, float x, float size)
    {
        var view = Node.View(nameof(ImageHolder), row);
        UIKit.setToRect(new(x, 0, size, size), view);
        return view.Add<ImageHolder>();
    }

    public void Show(ShopPhoto newPhoto)
    {
        Photo = newPhoto;
        ImageHelper.Show(newPhoto.Url, photo, BrokenImageIcon);
    }

    public void Mark(bool isInView)
    {
        if (isInView)
            Node.addOutline();
        else
            Node.removeOutline();
    }

    protected override void OnCreate()
    {
        photo = AddPhoto(Node, new(0, 0, Width, Height));
        BackgroundImage = photo.Node.Parent!.Get<Image>()!;
        BackgroundImage.IsHitTestVisible = true;
        BrokenImageIcon = AddBrokenImageIcon(photo);
        ForegroundButton = Node.Add<RKButton>();
        ForegroundButton.Target = photo;
    }
}
