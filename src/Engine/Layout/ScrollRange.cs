namespace Verdanova.Engine;

/// <summary>The range of offsets at which content can rest along one axis, and the length of the view.</summary>
readonly record struct ScrollRange(float Min, float Max, float ViewLength)
{
    /// <summary>How closely the content follows a finger just beyond an edge, from 0 (not at all) to 1 (exactly).</summary>
    const float EdgeElasticity = 0.55f;

    public float Clamp(float offset) => Math.Clamp(offset, Min, Max);

    /// <summary>
    /// Returns how far the content moves past an edge when a finger pulls it by <paramref name="pulledDistance"/> beyond that
    /// edge. The farther the finger pulls, the less the content follows. The content never moves farther than the length of the
    /// view.
    /// </summary>
    public float ApplyRubberBand(float pulledDistance) =>
        pulledDistance * ViewLength / (MathF.Abs(pulledDistance) + ViewLength / EdgeElasticity);

    /// <summary>
    /// Returns how far a finger has to pull to move the content past an edge by <paramref name="movedDistance"/>. This is the
    /// inverse of <see cref="ApplyRubberBand"/>.
    /// </summary>
    public float RemoveRubberBand(float movedDistance)
    {
        var remainingDistance = Math.Max(ViewLength - MathF.Abs(movedDistance), 1); // at least 1, to avoid a division by zero
        return movedDistance * ViewLength / EdgeElasticity / remainingDistance;
    }
}
