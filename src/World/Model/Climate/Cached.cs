namespace Verdanova.World;

/// <summary>Caches a value that is calculated from a world for two seconds, even if the world changes in the meantime.</summary>
public struct Cached<T>
{
    const double Lifetime = 2; // in seconds

    T value;
    Stamp updated;

    /// <summary>Returns the cached value, or calculates it if it is missing or too old.</summary>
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
