namespace Verdanova.Engine;

/// <summary>The lowest and highest offset at which content can rest along one axis, and the length of the view.</summary>
readonly record struct ScrollRange(float First, float Last, float View)
{
    public float Clamp(float offset) => Math.Clamp(offset, First, Last);

    // Tighten converts how far content is pulled past an edge to how far it actually moves. The further it is pulled, the less it
    // follows, and it never moves by more than the length of the view. Loosen does the reverse.
    public float ApplyRubberBand(float beyond) => beyond * View / (MathF.Abs(beyond) + View / Elasticity);
    public float RemoveRubberBand(float shown) => shown * View / Elasticity / Math.Max(View - MathF.Abs(shown), 1);

    const float Elasticity = 0.55f;
}

/// <summary>
/// The motion of content along one axis: dragged by a finger, thrown, scrolled by the mouse wheel or springing back from an edge.
/// </summary>
sealed class ScrollMotion
{
    // Slow: the speed below which a motion can't be seen, in units per second.
    // Slide: the fraction of the speed that is left after a second.
    // Glide: the fraction of the remaining wheel movement that is made in each step.
    const float Slow = 5, DecelerationRate = 0.135f, WheelSmoothing = 0.25f;

    float grip, last, wheel, wheelShare;
    bool held;

    public float Velocity { get; set; }

    public void Stop() => Velocity = wheel = 0;

    /// <summary>Starts a drag, which stops any other motion.</summary>
    public void Hold(float offset, ScrollRange range)
    {
        Stop();
        held = true;
        last = offset;
        grip = range.Clamp(offset) + range.RemoveRubberBand(offset - range.Clamp(offset));
    }

    /// <summary>
    /// Returns the offset of the content after the finger has moved by <paramref name="distance"/> since the start of the drag.
    /// </summary>
    public float Drag(float distance, ScrollRange range, bool elastic)
    {
        var inside = range.Clamp(grip + distance);
        return elastic ? inside + range.ApplyRubberBand(grip + distance - inside) : inside;
    }

    public void Release(bool inertia)
    {
        held = false;
        if (!inertia) Velocity = 0;
    }

    /// <summary>
    /// Schedules a movement by the mouse wheel. If <paramref name="glides"/> is true, it is spread over several steps.
    /// </summary>
    public void Turn(float distance, bool glides)
    {
        Velocity = 0;
        wheelShare = glides ? WheelSmoothing : 1;
        wheel = MathF.Sign(wheel) == -MathF.Sign(distance) ? distance : wheel + distance;
    }

    /// <summary>Advances the motion by one step of the game, and returns the new offset.</summary>
    public float Step(float offset, ScrollRange range, float elasticity)
    {
        if (held)
        {
            // Pointer events arrive at irregular intervals, so the speed of a throw is averaged over the last few steps.
            Velocity = float.Lerp(Velocity, (offset - last) / Time.Step, 0.4f);
            last = offset;
            return offset;
        }
        // Tiny distances past an edge are ignored, because the offsets in long lists have rounding errors.
        var beyond = offset - range.Clamp(offset);
        if (MathF.Abs(beyond) > 0.05f) return range.Clamp(offset) + (elasticity > 0 ? Spring(beyond, 2 / elasticity) : 0);
        if (wheel != 0)
        {
            var part = MathF.Abs(wheel) < 1 ? wheel : wheel * wheelShare;
            var next = range.Clamp(offset + part);
            wheel = next == offset ? 0 : wheel - part;
            return next;
        }
        Velocity = MathF.Abs(Velocity) < Slow ? 0 : Velocity * MathF.Pow(DecelerationRate, Time.Step);
        var thrown = offset + Velocity * Time.Step;
        return elasticity > 0 ? thrown : range.Clamp(thrown);
    }

    /// <summary>
    /// Moves the content back to the edge as fast as possible without overshooting. Returns its new distance from the edge.
    /// </summary>
    float Spring(float beyond, float rate)
    {
        wheel = 0;
        var left = MathF.Exp(-rate * Time.Step);
        var push = Velocity + rate * beyond;
        Velocity = (Velocity - rate * push * Time.Step) * left;
        beyond = (beyond + push * Time.Step) * left;
        if (MathF.Abs(beyond) > 0.1f || MathF.Abs(Velocity) > Slow) return beyond;
        Velocity = 0;
        return 0;
    }
}
