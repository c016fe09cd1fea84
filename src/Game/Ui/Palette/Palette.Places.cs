using System.Numerics;

namespace Verdanova.Game;

// Where the kit puts its views: on the main canvas, in the part of it that nothing covers.
public sealed partial class Palette
{
    public static float safeAreaWidth => GetSafeArea().GetWidth();
    public static float safeAreaHeight => GetSafeArea().GetHeight();

    /// <summary>Made if there is none of this name; it is called "Canvas" then.</summary>
    /// <param name="resolution">Its width in units, if it is to be another one.</param>
    public static Canvas GetCanvas(string canvasName = "Canvas", float resolution = 0)
    {
        var canvas = Scenes.Find(canvasName)?.Get<Canvas>() ?? new Node("Canvas").Add<Canvas>();
        if (resolution > 0) canvas.Resolution = resolution;
        return instance.mainCanvas = canvas;
    }

    public static Node GetSafeArea()
    {
        var canvas = GetCanvas().Node;
        foreach (var child in canvas.Children)
            if (child.Name == "SafeArea") return child;
        var panel = Node.View("SafeArea", canvas);
        SetSafeArea(panel);
        return panel;
    }

    public static void SetSafeArea(Node safeArea) => ApplySafeArea(Screen.SafeArea, safeArea);

    /// <param name="rect">In pixels, from the screen's lower left corner.</param>
    internal static void ApplySafeArea(Rect rect, Node panel)
    {
        var unit = GetCanvas().Resolution / Screen.Width;
        SetToRect(new(rect.X * unit, rect.Y * unit, rect.Width * unit, rect.Height * unit), panel);
    }

    /// <summary>The pivot comes to lie where the rectangle's corner is.</summary>
    public static void SetToRect(Rect rect, Node view, float pivotX = 0, float pivotY = 0)
    {
        view.Box.PlaceFromBottomLeft(rect.X, rect.Y, rect.Width, rect.Height);
        view.Box.Pivot = new(pivotX, pivotY);
    }

    /// <summary>The view covers the rectangle, and turns and grows about its middle.</summary>
    public static void SetRectToCenter(Rect rect, Node view)
    {
        var scale = view.LocalScale;
        SetToRect(rect, view);
        SetPivot(view, new(0.5f));
        view.LocalScale = scale;
    }

    /// <param name="considerOpacity">Only pictures that can be seen count.</param>
    public static bool IsPointerOverUIObject(bool considerOpacity = true)
    {
        var hits = Pointer.AllAt(Input.MousePosition);
        return considerOpacity ? hits.Exists(static hit => hit.Node.Get<Image>() is { Color.A: > 0.01f }) : hits.Count > 0;
    }

    /// <summary>The view stays where it is.</summary>
    static void SetPivot(Node view, Vector2 pivot)
    {
        view.Box.Position += (pivot - view.Box.Pivot) * view.Box.SizeDelta;
        view.Box.Pivot = pivot;
    }
}
