namespace Verdanova.Game;

public sealed partial class Palette
{
    public static float safeAreaWidth => GetSafeArea().GetWidth();
    public static float safeAreaHeight => GetSafeArea().GetHeight();

    /// <summary>Makes a view cover a rectangle, with its pivot in the middle. The view keeps its scale.</summary>
    public static void SetRectToCenter(Rect rect, Node view)
    {
        var scale = view.LocalScale;
        SetToRect(rect, view);
        SetPivot(view, new(0.5f));
        view.LocalScale = scale;
    }

    /// <param name="considerOpacity">Whether to count only images that are visible.</param>
    public static bool IsPointerOverUIObject(bool considerOpacity = true)
    {
        var hits = Pointer.HitTestAll(Input.MousePosition);
        return considerOpacity ? hits.Exists(static hit => hit.Node.Get<Image>() is { Color.A: > 0.01f }) : hits.Count > 0;
    }
}
