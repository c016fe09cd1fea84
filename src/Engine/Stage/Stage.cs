using SkiaSharp;

namespace Verdanova.Engine;

/// <summary>
/// Paints the 3D scene behind the user interface: all props as the cameras see them, one camera over the other.
/// </summary>
public static class Stage
{
    internal static readonly List<Camera> Cameras = [];
    internal static readonly List<Light> Lights = [];
    internal static readonly List<Prop> Props = [];
    static readonly List<Prop> visibleProps = [];

    public static void Paint(SKCanvas canvas)
    {
        Sort(Cameras, static c => c.Order);
        // An opaque background covers everything that was painted before, so painting starts with the last camera that has one.
        var lastOpaque = Cameras.FindLastIndex(static c => c.Background is { A: >= 1 });
        for (var i = Math.Max(0, lastOpaque); i < Cameras.Count; i++)
        {
            if (Cameras[i].CacheScale > 0)
                Cameras[i].PaintCached(canvas);
            else
                Paint(canvas, Cameras[i]);
        }
    }

    internal static void Paint(SKCanvas canvas, Camera camera)
    {
        if (camera.Node.Get<CameraEffect>() is not { IsActive: true } effect)
        {
            PaintWithCamera(canvas, camera);
            return;
        }

        using var surface = Painter.NewSurface((int)camera.PictureSize.X, (int)camera.PictureSize.Y);
        PaintWithCamera(surface.Canvas, camera);
        using var picture = surface.Snapshot();
        effect.CallSafely(static (e, to) => ((CameraEffect)e).Show(to.canvas, to.picture), (canvas, picture));
    }

    static void PaintWithCamera(SKCanvas canvas, Camera camera)
    {
        camera.CallSafely(static (c, canvas) => ((Camera)c).PaintBackground(canvas), canvas);
        UpdateVisibleProps(camera);
        var firstUncached = camera.PaintBackgroundCache(canvas, visibleProps, FindHiddenArea(camera));
        for (var i = firstUncached; i < visibleProps.Count; i++)
            Paint(visibleProps[i], canvas, camera);
    }

    /// <summary>Lists the props that a camera sees, from far to near, so that near props cover distant ones.</summary>
    static void UpdateVisibleProps(Camera camera)
    {
        visibleProps.Clear();
        foreach (var prop in Props)
        {
            if (!camera.Sees(prop.Node)) continue;

            prop.Distance = prop.DistanceFrom(camera);
            if (prop.Distance > 0)
                visibleProps.Add(prop);
        }
        Sort(visibleProps, static p => -p.Distance);
    }

    /// <summary>
    /// Returns an area of the picture in which the nearest sphere hides everything behind it. Empty if there is none.
    /// </summary>
    static SKRect FindHiddenArea(Camera camera)
    {
        for (var i = visibleProps.Count - 1; i >= 0; i--)
        {
            if (visibleProps[i] is not Sphere sphere) continue;

            var area = sphere.GetHiddenArea(camera);
            if (!area.IsEmpty) return area;
        }
        return SKRect.Empty;
    }

    internal static void Paint(Prop prop, SKCanvas canvas, Camera camera)
    {
        var before = canvas.Save();
        prop.CallSafely(static (p, to) => ((Prop)p).Paint(to.canvas, to.camera), (canvas, camera));
        canvas.RestoreToCount(before);
    }

    /// <summary>
    /// Sorts a list by insertion. This is fast, because almost nothing changes from one frame to the next, and it keeps the order
    /// of equal items.
    /// </summary>
    internal static void Sort<T>(List<T> list, Func<T, float> key)
    {
        for (var i = 1; i < list.Count; i++)
        {
            for (var j = i; j > 0 && key(list[j - 1]) > key(list[j]); j--)
                (list[j - 1], list[j]) = (list[j], list[j - 1]);
        }
    }
}

/// <summary>A component that can be seen on the stage.</summary>
public abstract class Prop : Component
{
    /// <summary>The distance from the camera that is painting.</summary>
    internal float Distance;

    /// <summary>
    /// Paints the prop. The canvas is measured in pixels of the picture, with y pointing down. Its state is restored afterward.
    /// </summary>
    public abstract void Paint(SKCanvas canvas, Camera camera);

    /// <summary>
    /// Returns a number that changes whenever the prop looks different to the camera. Null for props that change often.
    /// </summary>
    protected internal virtual int? StateFor(Camera camera) => null;

    /// <summary>
    /// Returns the distance that decides which props cover which. Props with a distance of 0 or less aren't painted.
    /// </summary>
    public virtual float DistanceFrom(Camera camera) => camera.DistanceTo(Node.Position);

    protected override void OnEnable() => Stage.Props.Add(this);
    protected override void OnDisable() => Stage.Props.Remove(this);
}
