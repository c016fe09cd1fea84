namespace Verdanova.World;

/// <summary>
/// A cache of objects that take a while to make, by name. When it is full, it drops the object that hasn't been used for the
/// longest time. If another thread is already making an object, <see cref="Get"/> waits for it.
/// </summary>
public sealed class LruCache<T>(int maximum) where T : class
{
    readonly List<(string Name, Lazy<T> Thing)> known = [];

    public T Get(string name, Func<T> make)
    {
        Lazy<T> thing;
        lock (known)
        {
            var index = known.FindIndex(one => one.Name == name);
            thing = index >= 0 ? known[index].Thing : new(make);
            if (index >= 0)
                known.RemoveAt(index);
            else if (known.Count == maximum)
                known.RemoveAt(0);
            known.Add((name, thing));
        }
        return thing.Value;
    }
}
