using System.Collections.Concurrent;

namespace Verdanova.Engine;

/// <summary>
/// Everything that the game asks for by name: sprites, textures, materials, sounds, templates. Made at the first request and kept.
/// Names are compared without regard to case.
/// </summary>
public static class Assets
{
    static readonly ConcurrentDictionary<(Type Kind, string Name), Lazy<object?>> known = new(NameComparer.Instance);
    static readonly Dictionary<string, Action<Node>> templates = new(StringComparer.OrdinalIgnoreCase);

    public static void Add<T>(string name, Func<T?> make) where T : class => known[(typeof(T), name)] = new(() =>
    {
        try
        {
            var made = make();
            if (made is Sprite { Name: "" } sprite) sprite.Name = name;
            return made;
        }
        catch (Exception error)
        {
            Log.Error(error, $"making the {typeof(T).Name} '{name}'");
            return null;
        }
    });

    /// <summary>None when there is no such asset, which is a mistake, or it cannot be made.</summary>
    public static T? Get<T>(string name) where T : class
    {
        if (known.TryGetValue((typeof(T), name), out var asset)) return (T?)asset.Value;
        Log.Error(new KeyNotFoundException($"There is no {typeof(T).Name} '{name}'."), "Assets");
        return null;
    }

    /// <summary>It need not have been made for this.</summary>
    public static bool Has<T>(string name) where T : class =>
        known.TryGetValue((typeof(T), name), out var asset) && (!asset.IsValueCreated || asset.Value != null);

    /// <summary>A template is a way to furnish a new object.</summary>
    public static void AddTemplate(string name, Action<Node> furnish) => templates[name] = furnish;

    /// <summary>Makes an object from a template.</summary>
    public static Node Copy(string template, Node? parent = null)
    {
        if (!templates.TryGetValue(template, out var furnish)) throw new ArgumentException($"There is no template '{template}'.");
        var node = new Node(template, parent);
        furnish(node);
        return node;
    }

    sealed class NameComparer : IEqualityComparer<(Type Kind, string Name)>
    {
        public static readonly NameComparer Instance = new();

        public bool Equals((Type Kind, string Name) a, (Type Kind, string Name) b) =>
            a.Kind == b.Kind && a.Name.Equals(b.Name, StringComparison.OrdinalIgnoreCase);

        public int GetHashCode((Type Kind, string Name) key) =>
            HashCode.Combine(key.Kind, string.GetHashCode(key.Name, StringComparison.OrdinalIgnoreCase));
    }
}
