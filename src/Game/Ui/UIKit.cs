namespace Verdanova.Game;

/// <summary>
/// Creates, places, and animates the views that screens consist of. Views are placed by their upper-left corner, measured from
/// the parent's. The distance below the parent's top can be given as a positive number, or as the negative one that
/// <see cref="ViewExtensions.top"/> returns.
/// </summary>
public static partial class UIKit
{
    /// <summary>Sets the position and size of a view.</summary>
    public static void setToRect(Rect rect, Node view) =>
        view.Box.PlaceFromTopLeft(rect.X, MathF.Abs(rect.Y), rect.Width, rect.Height);

    /// <summary>
    /// Sets the opacity of a view and of everything inside it. With an opacity of less than 0.1, they are also disabled and
    /// ignore touches.
    /// </summary>
    public static void setOpacity(Node inputObject, float opacity)
    {
        var isInvisible = opacity < 0.1f;
        var group = inputObject.GetOrAdd<CanvasGroup>();
        group.Alpha = opacity;
        group.Interactable = !isInvisible;
        group.IsHitTestVisible = !isInvisible;
    }

    public static void setLabelFont(Label label, string fontName)
    {
        var isThin = fontName == "Montserrat-Thin";
        var isEastern = QVLocalization.CurrentLanguage() is "Japanese" or "Korean" or "ChineseSimplified" or "ChineseTraditional";
        label.Font = isThin && isEastern ? "Montserrat-Light" : fontName; // these characters would be hard to read in a thin font
    }

    /// <summary>Sets the font size. With <see cref="Label.BestFit"/>, it is the largest size that the text can have.</summary>
    public static void setLabelSize(Label label, float size)
    {
        label.Size = size;
        label.BestFitMax = size;
    }

    /// <summary>
    /// Returns the canvas with a name or, if there is none, the main canvas. If that doesn't exist either, logs a warning and
    /// returns null.
    /// </summary>
    public static Canvas? GetCanvas(string canvasName = "Canvas")
    {
        var view = Scenes.Find(canvasName) ?? Scenes.Find("Canvas");
        var canvas = view?.Get<Canvas>();
        if (canvas == null)
            Log.Warning($"Could not locate Canvas component on {view?.Name ?? canvasName}");
        return canvas;
    }

    /// <summary>Returns the rectangle of the view with a name. If there is none, logs a warning and returns null.</summary>
    public static Box? GetRectTransform(string rectName = "SafeArea")
    {
        if (Scenes.Find(rectName) is { HasBox: true } view) return view.Box;

        Log.Warning($"Could not locate Canvas component on {rectName}");
        return null;
    }
}
