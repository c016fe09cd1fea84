namespace Verdanova.World;

/// <summary>
/// A cache of objects that take a while to make, by name. When it is full, it drops the object that hasn't been used for the
/// longest time. If another thread is already making an object, <see cref="Get"/> waits for it.
/// </summary>
public sealed class LruCache<T>(int maximum) where T : class
{
    // Sorted from the least to the most recently used.
    readonly List<(string Name, Lazy<T> Item)> entries = [];

    public T Get(string name, Func<T> make)
    {
        Lazy<T> item;
        lock (entries)
        {
            var index = entries.FindIndex(entry => entry.Name == name);
            if (index >= 0)
            {
                item = entries[index].Item;
                entries.RemoveAt(index);
            }
            else
            {
                item = new(make);
                if (entries.Count == maximum)
                    entries.RemoveAt(0);
            }
            entries.Add((name, item));
        }
        return item.Value; // outside the lock, because making the item can take a while
    }
}
