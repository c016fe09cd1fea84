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
        if (resolution > 0)
            canvas.Resolution = resolution;
        instance.mainCanvas = canvas;
        return canvas;
    }

    /// <summary>Returns the safe area of the main canvas, and creates it if necessary.</summary>
    public static Node GetSafeArea()
    {
        var canvas = GetCanvas().Node;
        foreach (var child in canvas.Children)
        {
            if (child.Name == "SafeArea") return child;
        }
        var safeArea = Node.View("SafeArea", canvas);
        SetSafeArea(safeArea);
        return safeArea;
    }

    /// <summary>Makes a view as large as the safe area of the screen.</summary>
    public static void SetSafeArea(Node safeArea) => ApplySafeArea(Screen.SafeArea, safeArea);

    /// <param name="rect">In pixels, measured from the lower-left corner of the screen.</param>
    internal static void ApplySafeArea(Rect rect, Node panel)
    {
        var unitsPerPixel = GetCanvas().Resolution / Screen.Width;
        var frame = new Rect(
            rect.X * unitsPerPixel, rect.Y * unitsPerPixel, rect.Width * unitsPerPixel, rect.Height * unitsPerPixel);
        SetToRect(frame, panel);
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
