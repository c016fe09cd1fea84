using System.Numerics;

namespace Verdanova.Engine;

/// <summary>
/// What views are drawn on. A canvas at the root covers the whole picture and is <see cref="Resolution"/> units wide, however
/// many pixels that may be; one inside another is an ordinary view that code can ask for by this component.
/// </summary>
public sealed class Canvas : Component
{
    float resolution = 720;

    /// <summary>The width in units; the height follows from the shape of the picture.</summary>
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
        box.SizeDelta = new Vector2(resolution, resolution * Screen.LaidOut.Y / Screen.LaidOut.X);
        box.Position = Screen.Size / 2;
        var scale = Screen.Size / box.SizeDelta;
        Node.LocalScale = new Vector3(scale, scale.X);
    }
}
