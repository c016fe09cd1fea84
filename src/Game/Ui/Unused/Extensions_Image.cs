namespace Verdanova.Game;

public static class Extensions_Image
{
    /// <summary>
    /// Changes the width of a view to match the aspect ratio of its sprite. The height, the horizontal center, and the bottom
    /// edge stay the same.
    /// </summary>
    public static void CenterByAspectRatio(this Image image)
    {
        var view = image.Node;
        var center = view.Center();
        var bottom = view.Bottom();
        var fitter = view.Add<AspectFitter>();
        fitter.Mode = AspectMode.HeightControlsWidth;
        fitter.Ratio = image.Sprite!.Size.X / image.Sprite.Size.Y;
        view.SetCenter(center);
        view.SetBottom(bottom);
    }
}
