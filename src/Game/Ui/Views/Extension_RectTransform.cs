namespace Verdanova.Game;

public static class Extension_RectTransform
{
    /// <summary>The view fills its parent from now on.</summary>
    public static void ResizeWithParent(this Box rectTransform) => rectTransform.Fill();
}
