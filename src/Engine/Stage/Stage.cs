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
    static readonly List<Prop> seen = [];

    static Camera? camera;
    static SKCanvas? canvas;

    public static void Paint(SKCanvas target)
    {
        Sort(Cameras, static c => c.Order);
        // An opaque background covers everything that was painted before, so painting starts with the last camera that has one.
        for (var i = Math.Max(0, Cameras.FindLastIndex(static c => c.Background is { A: >= 1 })); i < Cameras.Count; i++)
        {
            if (Cameras[i].CacheScale > 0)
                Cameras[i].PaintCached(target);
            else
                Paint(target, Cameras[i]);
        }
    }

    internal static void Paint(SKCanvas target, Camera camera)
    {
        if (camera.Node.Get<CameraEffect>() is not { IsActive: true } effect)
        {
            PaintSeen(target, camera);
            return;
        }
        using var surface = Painter.NewSurface((int)camera.PictureSize.X, (int)camera.PictureSize.Y);
        PaintSeen(surface.Canvas, camera);
        using var seen = surface.Snapshot();
        effect.Guard(static (e, to) => ((CameraEffect)e).Show(to.target, to.seen), (target, seen));
    }

    static void PaintSeen(SKCanvas target, Camera eye)
    {
        canvas = target;
        camera = eye;
        eye.Guard(static c => ((Camera)c).Begin(canvas!));
        PaintProps();
        canvas = null;
        camera = null;
    }

    static void PaintProps()
    {
        seen.Clear();
        foreach (var prop in Props)
        {
            if (camera!.Sees(prop.Node) && prop.DistanceFrom(camera) is > 0 and var distance)
            {
                prop.Distance = distance;
                seen.Add(prop);
            }
        }
        // From far to near, so that near props cover distant ones.
        Sort(seen, static p => -p.Distance);
        var hidden = SKRect.Empty;
        for (var i = seen.Count - 1; i >= 0 && hidden.IsEmpty; i--)
        {
            if (seen[i] is Sphere ball)
                hidden = ball.Hidden(camera!);
        }
        for (var i = camera!.PaintBackgroundCache(canvas!, seen, hidden); i < seen.Count; i++)
            Paint(seen[i], canvas!, camera!);
    }

    internal static void Paint(Prop prop, SKCanvas canvas, Camera camera)
    {
        var before = canvas.Save();
        prop.Guard(static (p, to) => ((Prop)p).Paint(to.canvas, to.camera), (canvas, camera));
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
