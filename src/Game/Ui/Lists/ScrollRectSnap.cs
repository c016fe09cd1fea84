namespace Verdanova.Game;

/// <summary>Makes the scroll view on the same object stop at pages, which are evenly spaced.</summary>
public sealed class ScrollRectSnap : Component, IDragHandler
{
    /// <summary>The number of pages. With fewer than two, the scroll view can stop anywhere.</summary>
    public int screens = 1;

    /// <summary>
    /// The scroll positions of the pages, from 0 to 1. <see cref="stepSize"/> is the distance between two of them.
    /// </summary>
    public float[] points = [];
    public float stepSize;

    public bool snapInH = true, snapInV = true;
    public bool LerpH, LerpV;
    public float targetH, targetV;

    ScrollView scroll = null!;

    public void OnDrag() => LerpH = LerpV = false;

    public void DragEnd()
    {
        if (points.Length == 0) return;
        var position = scroll.NormalizedPosition;
        if (scroll.ScrollsHorizontally && snapInH) (targetH, LerpH) = (points[FindNearest(position.X, points)], true);
        if (scroll.ScrollsVertically && snapInV) (targetV, LerpV) = (points[FindNearest(position.Y, points)], true);
    }

    /// <summary>
    /// Returns the index of the point that is nearest to a position. If two points are equally near, returns the first.
    /// </summary>
    public static int FindNearest(float f, float[] points)
    {
        var nearest = 0;
        for (var i = 1; i < points.Length; i++)
            if (MathF.Abs(points[i] - f) < MathF.Abs(points[nearest] - f)) nearest = i;
        return nearest;
    }

    void IDragHandler.DragBegan(PointerEvent e) { }

    void IDragHandler.Dragged(PointerEvent e) => OnDrag();

    void IDragHandler.DragEnded(PointerEvent e)
    {
        DragEnd();
        Log.Debug("event drag is fireing");
    }

    protected override void OnStart()
    {
        scroll = Node.Get<ScrollView>() ?? throw new InvalidOperationException($"'{Node.Name}' has no scroll view.");
        scroll.HasInertia = false;
        if (screens < 2) return;
        stepSize = 1f / (screens - 1);
        points = [.. Enumerable.Range(0, screens).Select(i => i * stepSize)];
    }

    protected override void OnFrame()
    {
        if (!LerpH && !LerpV) return;
        var position = scroll.NormalizedPosition;
        if (LerpH) LerpH = !Approach(ref position.X, targetH);
        if (LerpV) LerpV = !Approach(ref position.Y, targetV);
        scroll.NormalizedPosition = position;
    }

    /// <summary>Moves a position closer to its target. Returns whether the position has reached it.</summary>
    bool Approach(ref float position, float target)
    {
        position += (target - position) * MathF.Min(scroll.SpringTime * 10 * Time.Step, 1);
        if (MathF.Abs(target - position) > 0.00001f) return false; // rounding errors could prevent an exact match
        position = target;
        return true;
    }
}
