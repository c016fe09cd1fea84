using System.Numerics;

namespace Verdanova.Engine;

/// <summary>
/// The surface on which views are drawn. A canvas without a parent covers the whole screen and is always <see cref="Resolution"/>
/// units wide, regardless of the number of pixels. A canvas inside another canvas is an ordinary view, which only has this
/// component so that code can look it up.
/// </summary>
public sealed class Canvas : Component
{
    /// <summary>The width of the canvas in units. The height depends on the aspect ratio of the screen.</summary>
    public float Resolution
    {
        get;
        set
        {
            field = value;
            FitToScreen();
        }
    } = 720;

    protected override void OnCreate() => FitToScreen();

    /// <summary>Makes the canvas cover the screen. Does nothing if the canvas has a parent.</summary>
    internal void FitToScreen()
    {
        if (Node.Parent != null) return;

        var center = new Vector2(0.5f);
        var box = Node.Box;
        box.AnchorMin = center;
        box.AnchorMax = center;
        box.Pivot = center;
        box.Position = Screen.Size / 2;

        // The height matches the aspect ratio for which the scene was laid out. If the window has been resized since then, the
        // canvas may be stretched slightly.
        var height = Resolution * Screen.LayoutSize.Y / Screen.LayoutSize.X;
        box.SizeDelta = new Vector2(Resolution, height);
        var pixelsPerUnit = Screen.Size / box.SizeDelta;
        Node.LocalScale = new Vector3(pixelsPerUnit, pixelsPerUnit.X);
    }
}
