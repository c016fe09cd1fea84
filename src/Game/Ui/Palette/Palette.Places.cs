namespace Verdanova.Game;

// The canvas and the safe area, to which views are added by default. The safe area is the part of the screen that isn't covered
// by anything, such as a notch.
public sealed partial class Palette
{
    /// <summary>Returns the canvas with a name. If there is none, creates one with the name "Canvas".</summary>
    /// <param name="resolution">The new width of the canvas in units, or 0 to keep the current one.</param>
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

    /// <param name="rect">In pixels, measured from the lower-left corner of the screen.</param>
    internal static void ApplySafeArea(Rect rect, Node panel)
    {
        var unit = GetCanvas().Resolution / Screen.Width;
        SetToRect(new(rect.X * unit, rect.Y * unit, rect.Width * unit, rect.Height * unit), panel);
    }

    /// <summary>
    /// Sets the position and size of a view. The view's pivot is placed at the lower-left corner of the rectangle.
    /// </summary>
    public static void SetToRect(Rect rect, Node view, float pivotX = 0, float pivotY = 0)
    {
        view.Box.PlaceFromBottomLeft(rect.X, rect.Y, rect.Width, rect.Height);
        view.Box.Pivot = new(pivotX, pivotY);
    }
}
