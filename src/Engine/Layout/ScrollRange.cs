namespace Verdanova.Engine;

/// <summary>The offsets at which content can rest along one axis, and the length of the view.</summary>
readonly record struct ScrollRange(float Min, float Max, float ViewLength)
{
    /// <summary>How closely the content follows a finger just past its edge, from 0 (not at all) to 1 (exactly).</summary>
    const float EdgeElasticity = 0.55f;

    public float Clamp(float offset) => Math.Clamp(offset, Min, Max);

    /// <summary>
    /// Returns how far content moves past an edge if a finger pulls it by a distance. The further it is pulled, the less it
    /// follows, and it never moves further than the length of the view.
    /// </summary>
    public float ApplyRubberBand(float pulledDistance) =>
        pulledDistance * ViewLength / (MathF.Abs(pulledDistance) + ViewLength / EdgeElasticity);

    /// <summary>
    /// Returns how far a finger must have pulled the content if it has moved past an edge by a distance. The inverse of
    /// <see cref="ApplyRubberBand"/>.
    /// </summary>
    public float RemoveRubberBand(float movedDistance)
    {
        var remainingDistance = Math.Max(ViewLength - MathF.Abs(movedDistance), 1); // at least 1, to avoid a division by zero
        return movedDistance * ViewLength / EdgeElasticity / remainingDistance;
    }
}
