namespace Verdanova.Game;

/// <summary>A value calculated from a world and cached for two seconds, even if the world changes in the meantime.</summary>
public struct Cached<T>
{
    T value;
    Stamp updated;

    public T Of(QVGame world, Func<QVGame, T> compute)
    {
        if (updated.Age > 2) (value, updated) = (compute(world), Stamp.Now);
        return value;
    }

    /// <summary>Makes the next call to <see cref="Of"/> calculate the value again.</summary>
    public void Clear() => updated = default;
}
