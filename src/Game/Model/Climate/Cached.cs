namespace Verdanova.Game;

/// <summary>A figure of a world that many ask for: computed once and then kept for two seconds, whatever changes meanwhile.</summary>
public struct Cached
{
    double value;
    Stamp updated;

    public double Of(QVGame world, Func<QVGame, double> compute)
    {
        if (updated.Age > 2) (value, updated) = (compute(world), Stamp.Now);
        return value;
    }

    /// <summary>The next one who asks gets it new.</summary>
    public void Clear() => updated = default;
}
