namespace Verdanova.Game;

public static class Extension_RectTransform
{
    /// <summary>Makes a view fill its parent, even after the parent is resized.</summary>
    public static void ResizeWithParent(this Box rectTransform) => rectTransform.Fill();
}
