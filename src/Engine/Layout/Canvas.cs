using System.Numerics;

namespace Verdanova.Engine;

/// <summary>
/// The surface that views are drawn on. A canvas at the root covers the whole screen and is <see cref="Resolution"/> units wide,
/// however many pixels that is. A canvas inside another one is an ordinary view that code can look up by this component.
/// </summary>
public sealed class Canvas : Component
{
    float resolution = 720;

    /// <summary>The width in units. The height follows from the aspect ratio of the screen.</summary>
    public float Resolution
    {
        get => resolution;
        set
        {
            resolution = value;
            Fit();
        }
    }

    protected override void OnCreate() => Fit();

    internal void Fit()
    {
        if (Node.Parent != null) return;
        var box = Node.Box;
        box.AnchorMin = box.AnchorMax = box.Pivot = new Vector2(0.5f);
        box.SizeDelta = new Vector2(resolution, resolution * Screen.LayoutSize.Y / Screen.LayoutSize.X);
        box.Position = Screen.Size / 2;
        var scale = Screen.Size / box.SizeDelta;
        Node.LocalScale = new Vector3(scale, scale.X);
    }
}
