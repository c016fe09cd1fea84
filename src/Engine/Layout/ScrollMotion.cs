namespace Verdanova.Engine;

/// <summary>What content can be scrolled over along one axis: where it rests, and how long the view is.</summary>
readonly record struct ScrollRange(float First, float Last, float View)
{
    public float Keep(float offset) => Math.Clamp(offset, First, Last);

    // The further content is pulled over an edge the less it follows; it never gets further than the view is long.
    public float Tighten(float beyond) => beyond * View / (MathF.Abs(beyond) + View / Give);
    public float Loosen(float shown) => shown * View / Give / Math.Max(View - MathF.Abs(shown), 1);

    const float Give = 0.55f;
}

/// <summary>How content moves along one axis: held by a finger, thrown, turned by the wheel or springing back from an edge.</summary>
sealed class ScrollMotion
{
    // Units a second that nobody sees; the part of the speed that is left after a second; of the wheel's way, that is made in a step.
    const float Slow = 5, Slide = 0.135f, Glide = 0.25f;

    float grip, last, wheel, wheelShare;
    bool held;

    public float Velocity { get; set; }

    public void Stop() => Velocity = wheel = 0;

    /// <summary>A finger takes hold of the content.</summary>
    public void Hold(float offset, ScrollRange range)
    {
        Stop();
        held = true;
        last = offset;
        grip = range.Keep(offset) + range.Loosen(offset - range.Keep(offset));
    }

    /// <summary>Where the content is when the finger has moved so far since it took hold.</summary>
    public float Drag(float distance, ScrollRange range, bool elastic)
    {
        var inside = range.Keep(grip + distance);
        return elastic ? inside + range.Tighten(grip + distance - inside) : inside;
    }

    public void Release(bool inertia)
    {
        held = false;
        if (!inertia) Velocity = 0;
    }

    /// <summary>The wheel asks for a movement that is made in the next steps.</summary>
    public void Turn(float distance, bool glides)
    {
        Velocity = 0;
        wheelShare = glides ? Glide : 1;
        wheel = MathF.Sign(wheel) == -MathF.Sign(distance) ? distance : wheel + distance;
    }

    /// <summary>The offset after one step of the game.</summary>
    public float Step(float offset, ScrollRange range, float elasticity)
    {
        if (held)
        {
            // The speed of the throw is that of the last moments, not of the last one alone: events come unevenly.
            Velocity = float.Lerp(Velocity, (offset - last) / Time.Step, 0.4f);
            last = offset;
            return offset;
        }
        // In long lists the last digits of an offset are noise.
        var beyond = offset - range.Keep(offset);
        if (MathF.Abs(beyond) > 0.05f) return range.Keep(offset) + (elasticity > 0 ? Spring(beyond, 2 / elasticity) : 0);
        if (wheel != 0)
        {
            var part = MathF.Abs(wheel) < 1 ? wheel : wheel * wheelShare;
            var next = range.Keep(offset + part);
            wheel = next == offset ? 0 : wheel - part;
            return next;
        }
        Velocity = MathF.Abs(Velocity) < Slow ? 0 : Velocity * MathF.Pow(Slide, Time.Step);
        var thrown = offset + Velocity * Time.Step;
        return elasticity > 0 ? thrown : range.Keep(thrown);
    }

    /// <summary>Back to the edge as fast as it goes without swinging.</summary>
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
