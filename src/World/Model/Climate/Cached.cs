namespace Verdanova.World;

/// <summary>
/// Caches a value calculated from the state of a world. The value stays the same for two seconds, even if the world changes.
/// </summary>
public struct Cached<T>
{
    const double Lifetime = 2; // in seconds

    T value;
    Stamp updated;

    /// <summary>Returns the cached value. Recalculates it first if it is missing or too old.</summary>
    public T Get(QVGame world, Func<QVGame, T> calculate)
    {
        if (updated.Age > Lifetime)
        {
            value = calculate(world);
            updated = Stamp.Now;
        }
        return value;
    }

    /// <summary>Makes the next call to <see cref="Get"/> calculate the value again.</summary>
    public void Clear() => updated = default;
}
