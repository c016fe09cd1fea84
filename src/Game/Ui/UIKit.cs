namespace Verdanova.Game;

/// <summary>
/// What screens are made of. Views are placed by their distance from the parent's upper left corner; a top below it may be given
/// as a positive distance or as the negative number that <see cref="GraphicExtensions.top"/> returns.
/// </summary>
public static partial class UIKit
{
    public static void setToRect(Rect rect, Node view) =>
        view.Box.PlaceFromTopLeft(rect.X, MathF.Abs(rect.Y), rect.Width, rect.Height);

    /// <summary>Of an object and all below it. What can hardly be seen takes no touches.</summary>
    public static void setOpacity(Node inputObject, float opacity)
    {
        var group = inputObject.GetOrAdd<CanvasGroup>();
        group.Alpha = opacity;
        group.Interactable = group.IsHitTestVisible = !(opacity < 0.1f);
    }

    public static void setLabelFont(Label label, string fontName)
    {
        var isThin = fontName == "Montserrat-Thin";
        var isEastern = QVLocalization.CurrentLanguage() is "Japanese" or "Korean" or "ChineseSimplified" or "ChineseTraditional";
        label.Font = isThin && isEastern ? "Montserrat-Light" : fontName; // their strokes would vanish
    }

    /// <summary>The size, which best fit doesn't exceed either.</summary>
    public static void setLabelSize(Label label, float size) => label.Size = label.BestFitMax = size;

    /// <summary>The canvas of this name, or else the main one.</summary>
    public static Canvas? GetCanvas(string canvasName = "Canvas")
    {
        var view = Scenes.Find(canvasName) ?? Scenes.Find("Canvas");
        var canvas = view?.Get<Canvas>();
        if (canvas == null) Log.Warning($"Could not locate Canvas component on {view?.Name ?? canvasName}");
        return canvas;
    }

    public static Box? GetRectTransform(string rectName = "SafeArea")
    {
        if (Scenes.Find(rectName) is { HasBox: true } view) return view.Box;
        Log.Warning($"Could not locate Canvas component on {rectName}");
        return null;
    }
}
