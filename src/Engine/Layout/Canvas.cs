using System.Numerics;

namespace Verdanova.Engine;

/// <summary>
/// The surface that views are drawn on. A canvas at the root covers the whole screen and is <see cref="Resolution"/> units wide,
/// however many pixels that is. A canvas inside another one is an ordinary view that code can look up by this component.
/// </summary>
public sealed class Canvas : Component
{
    /// <summary>The width in units. The height follows from the aspect ratio of the screen.</summary>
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

    /// <summary>Makes a canvas at the root cover the screen.</summary>
    internal void FitToScreen()
    {
        if (Node.Parent != null) return;
        var center = new Vector2(0.5f);
        var box = Node.Box;
        box.AnchorMin = center;
        box.AnchorMax = center;
        box.Pivot = center;
        box.Position = Screen.Size / 2;

        // The aspect ratio is the one that the scene was laid out for. If the window was resized since then, the scene is
        // stretched a little.
        var height = Resolution * Screen.LayoutSize.Y / Screen.LayoutSize.X;
        box.SizeDelta = new Vector2(Resolution, height);
        var pixelsPerUnit = Screen.Size / box.SizeDelta;
        Node.LocalScale = new Vector3(pixelsPerUnit, pixelsPerUnit.X);
    }
}
