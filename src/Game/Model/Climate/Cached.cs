namespace Verdanova.Game;

/// <summary>Something about a world that many ask for: computed once and then kept for two seconds, whatever changes meanwhile.</summary>
public struct Cached<T>
{
    T value;
    Stamp updated;

    public T Of(QVGame world, Func<QVGame, T> compute)
    {
        if (updated.Age > 2) (value, updated) = (compute(world), Stamp.Now);
        return value;
    }

    /// <summary>The next one who asks gets it new.</summary>
    public void Clear() => updated = default;
}
