namespace Verdanova.Game;

/// <summary>Makes the scroll view on the same object stop at pages, which are evenly spaced.</summary>
public sealed class ScrollRectSnap : Component, IDragHandler
{
    /// <summary>The distance at which a page counts as reached. Rounding errors could prevent an exact match.</summary>
    const float Tolerance = 0.00001f;

    /// <summary>The number of pages. With fewer than two, the scroll view can stop anywhere.</summary>
    public int screens = 1;

    /// <summary>
    /// The scroll positions of the pages, from 0 to 1. <see cref="stepSize"/> is the distance between two of them.
    /// </summary>
    public float[] points = [];
    public float stepSize;

    /// <summary>Whether the scroll view stops at pages in the horizontal and in the vertical direction.</summary>
    public bool snapInH = true, snapInV = true;

    /// <summary>Whether the scroll view is moving to <see cref="targetH"/> and to <see cref="targetV"/>.</summary>
    public bool LerpH, LerpV;
    public float targetH, targetV;

    ScrollView scroll = null!;

    /// <summary>
    /// Returns the index of the point that is nearest to a position. If two points are equally near, returns the first.
    /// </summary>
    public static int FindNearest(float f, float[] points)
    {
        var nearest = 0;
        for (var i = 1; i < points.Length; i++)
        {
            if (MathF.Abs(points[i] - f) < MathF.Abs(points[nearest] - f))
                nearest = i;
        }
        return nearest;
    }

    /// <summary>Starts to move to the nearest page.</summary>
    public void DragEnd()
    {
        if (points.Length == 0) return;

        var position = scroll.NormalizedPosition;
        if (scroll.ScrollsHorizontally && snapInH)
        {
            targetH = points[FindNearest(position.X, points)];
            LerpH = true;
        }
        if (scroll.ScrollsVertically && snapInV)
        {
            targetV = points[FindNearest(position.Y, points)];
            LerpV = true;
        }
    }

    void IDragHandler.DragBegan(PointerEvent e) { }

    void IDragHandler.Dragged(PointerEvent e)
    {
        LerpH = false;
        LerpV = false;
    }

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
        points = [.. Enumerable.Range(0, screens).Select(page => page * stepSize)];
    }

    protected override void OnFrame()
    {
        if (!LerpH && !LerpV) return;

        var position = scroll.NormalizedPosition;
        if (LerpH)
        {
            position.X = GetNextPosition(position.X, targetH);
            LerpH = position.X != targetH;
        }
        if (LerpV)
        {
            position.Y = GetNextPosition(position.Y, targetV);
            LerpV = position.Y != targetV;
        }

        scroll.NormalizedPosition = position;
    }

    /// <summary>Returns the position for the next frame. The movement becomes slower toward the target.</summary>
    float GetNextPosition(float position, float target)
    {
        position += (target - position) * MathF.Min(scroll.SpringTime * 10 * Time.Step, 1);
        return MathF.Abs(target - position) > Tolerance ? position : target;
    }
}
