namespace Verdanova.World;

/// <summary>
/// The latest of some things that take time to make, by name. Whoever asks for one that is being made on another thread waits
/// for it.
/// </summary>
public sealed class LruCache<T>(int most) where T : class
{
    readonly List<(string Name, Lazy<T> Thing)> known = [];

    public T Get(string name, Func<T> make)
    {
        Lazy<T> thing;
        lock (known)
        {
            var place = known.FindIndex(one => one.Name == name);
            thing = place >= 0 ? known[place].Thing : new(make);
            if (place >= 0) known.RemoveAt(place);
            else if (known.Count == most) known.RemoveAt(0);
            known.Add((name, thing));
        }
        return thing.Value;
    }
}
