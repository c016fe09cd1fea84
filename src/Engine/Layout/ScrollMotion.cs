namespace Verdanova.Engine;

/// <summary>
/// Calculates how scrolled content moves along one axis. The content follows the pointer or the mouse wheel, keeps moving after
/// it has been released, and springs back after it has been pulled past an edge.
/// </summary>
sealed class ScrollMotion
{
    /// <summary>The minimum speed at which motion is visible, in units per second. Slower content stops.</summary>
    const float MinVisibleSpeed = 5;

    /// <summary>The distance from an edge at which content stops springing back, in units.</summary>
    const float MinVisibleDistance = 0.1f;

    /// <summary>
    /// How far content can be past an edge without springing back, in units. Rounding errors in long lists can be this large.
    /// </summary>
    const float EdgeTolerance = 0.05f;

    /// <summary>The fraction of its speed that content still has one second after it has been released.</summary>
    const float RemainingSpeedAfterSecond = 0.135f;

    /// <summary>The fraction of <see cref="remainingWheelDistance"/> that the content moves in each tick.</summary>
    const float WheelSmoothing = 0.25f;

    /// <summary>The weight of the latest tick in the moving average of the drag speed.</summary>
    const float LatestSpeedWeight = 0.4f;

    bool isDragged;
    float previousOffset;

    /// <summary>
    /// The offset at the start of the drag. If the content was past an edge, this is the offset that it would have had without
    /// the resistance there.
    /// </summary>
    float dragStartOffset;

    /// <summary>The distance that the content still has to move because the mouse wheel was turned.</summary>
    float remainingWheelDistance;

    /// <summary>
    /// Whether to move the content by <see cref="remainingWheelDistance"/> over several ticks instead of all at once.
    /// </summary>
    bool isWheelSmooth;

    /// <summary>The speed in units per second. Negative if the offset decreases.</summary>
    public float Velocity { get; set; }

    public void Stop()
    {
        Velocity = 0;
        remainingWheelDistance = 0;
    }

    /// <summary>Stops any other motion and starts a drag.</summary>
    public void BeginDrag(float offset, ScrollRange range)
    {
        Stop();
        isDragged = true;
        previousOffset = offset;
        var restingOffset = range.Clamp(offset);
        dragStartOffset = restingOffset + range.RemoveRubberBand(offset - restingOffset);
    }

    /// <summary>
    /// Returns the offset of the content after the pointer has moved by <paramref name="distance"/> since the start of the drag.
    /// </summary>
    public float GetDraggedOffset(float distance, ScrollRange range, bool isElastic)
    {
        var pulledOffset = dragStartOffset + distance;
        var restingOffset = range.Clamp(pulledOffset);
        if (!isElastic) return restingOffset;

        var distancePastEdge = pulledOffset - restingOffset;
        return restingOffset + range.ApplyRubberBand(distancePastEdge);
    }

    public void EndDrag(bool hasInertia)
    {
        isDragged = false;
        if (!hasInertia)
            Velocity = 0;
    }

    /// <summary>
    /// Scrolls by a distance, starting in the next tick. If <paramref name="isSmooth"/> is true, the motion takes several ticks.
    /// </summary>
    public void ScrollByWheel(float distance, bool isSmooth)
    {
        Velocity = 0;
        isWheelSmooth = isSmooth;
        var isReversed = MathF.Sign(remainingWheelDistance) == -MathF.Sign(distance);
        if (isReversed)
            remainingWheelDistance = 0; // so that the content changes direction immediately
        remainingWheelDistance += distance;
    }

    /// <summary>Advances the motion by one tick and returns the new offset.</summary>
    /// <param name="offset">The current offset of the content.</param>
    /// <param name="range">The offsets at which the content can rest.</param>
    /// <param name="springsBack">
    /// Whether the content can move past an edge and spring back. Otherwise, it stops at the edge.
    /// </param>
    /// <param name="springTime">The time that the content takes to spring back about 60% of the way, in seconds.</param>
    public float Advance(float offset, ScrollRange range, bool springsBack, float springTime)
    {
        if (isDragged)
        {
            MeasureVelocity(offset);
            return offset;
        }

        // Content that is past an edge has to return first. Otherwise, it follows the mouse wheel. If the wheel hasn't been
        // turned, the content keeps moving at its own speed.
        var restingOffset = range.Clamp(offset);
        var distancePastEdge = offset - restingOffset;
        var isPastEdge = MathF.Abs(distancePastEdge) > EdgeTolerance;
        if (isPastEdge)
            return springsBack ? restingOffset + SpringBack(distancePastEdge, springTime) : restingOffset;
        if (remainingWheelDistance != 0)
            return AdvanceWheel(offset, range);

        var newOffset = AdvanceInertia(offset);
        return springsBack ? newOffset : range.Clamp(newOffset);
    }

    /// <summary>
    /// Updates the speed at which the content would keep moving if it were released now. The speed is averaged over the last few
    /// ticks, because pointer events arrive at irregular intervals.
    /// </summary>
    void MeasureVelocity(float offset)
    {
        var latestVelocity = (offset - previousOffset) / Time.Step;
        Velocity = float.Lerp(Velocity, latestVelocity, LatestSpeedWeight);
        previousOffset = offset;
    }

    float AdvanceWheel(float offset, ScrollRange range)
    {
        const float MinSmoothDistance = 1; // the last unit is covered in a single tick
        var distance = remainingWheelDistance;
        if (isWheelSmooth && MathF.Abs(distance) >= MinSmoothDistance)
            distance *= WheelSmoothing;
        var newOffset = range.Clamp(offset + distance);
        var isAtEdge = newOffset == offset;
        remainingWheelDistance = isAtEdge ? 0 : remainingWheelDistance - distance;
        return newOffset;
    }

    /// <summary>Moves content that was in motion when it was released, and slows it down. Returns the new offset.</summary>
    float AdvanceInertia(float offset)
    {
        var isVisible = MathF.Abs(Velocity) >= MinVisibleSpeed;
        Velocity = isVisible ? Velocity * MathF.Pow(RemainingSpeedAfterSecond, Time.Step) : 0;
        return offset + Velocity * Time.Step;
    }

    /// <summary>
    /// Moves the content back toward the edge like a critically damped spring, which is as fast as possible without overshooting.
    /// Returns the new distance from the edge.
    /// </summary>
    float SpringBack(float distance, float springTime)
    {
        remainingWheelDistance = 0;
        // The position and speed of such a spring after one tick. At this frequency, it covers 60% of the way in springTime.
        var frequency = 2 / springTime;
        var decay = MathF.Exp(-frequency * Time.Step);
        var impulse = Velocity + frequency * distance;
        Velocity = (Velocity - frequency * impulse * Time.Step) * decay;
        var newDistance = (distance + impulse * Time.Step) * decay;

        var isAtRest = MathF.Abs(newDistance) <= MinVisibleDistance && MathF.Abs(Velocity) <= MinVisibleSpeed;
        if (!isAtRest) return newDistance;

        Velocity = 0;
        return 0;
    }
}
