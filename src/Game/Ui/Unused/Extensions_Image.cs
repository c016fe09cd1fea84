namespace Verdanova.Game;

public static class Extensions_Image
{
    /// <summary>Gives the view the shape of its picture; its height, its middle from left to right and its bottom stay.</summary>
    public static void CenterByAspectRatio(this Image image)
    {
        var view = image.Node;
        var (center, bottom) = (view.Center(), view.Bottom());
        var fitter = view.Add<AspectFitter>();
        (fitter.Mode, fitter.Ratio) = (AspectMode.HeightControlsWidth, image.Sprite!.Size.X / image.Sprite.Size.Y);
        view.SetCenter(center);
        view.SetBottom(bottom);
    }
}
