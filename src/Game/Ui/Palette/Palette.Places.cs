namespace Verdanova.Game;

// Where the kit puts its views: on the main canvas, in the part of it that nothing covers.
public sealed partial class Palette
{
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
}
