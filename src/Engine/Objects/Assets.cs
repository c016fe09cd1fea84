using System.Collections.Concurrent;

namespace Verdanova.Engine;

/// <summary>
/// Provides everything that the game looks up by name: sprites, textures, materials, sounds, and templates. An asset is created
/// when it is first requested, and is then kept. Names are case-insensitive.
/// </summary>
public static class Assets
{
    static readonly ConcurrentDictionary<(Type Kind, string Name), Lazy<object?>> assets = new(NameComparer.Instance);
    static readonly Dictionary<string, Action<Node>> templates = new(StringComparer.OrdinalIgnoreCase);

    public static void Add<T>(string name, Func<T?> create) where T : class =>
        assets[(typeof(T), name)] = new(() => TryCreate(name, create));

    /// <summary>
    /// Returns an asset, or null if it doesn't exist or can't be created. Requesting an asset that doesn't exist is a bug, and is
    /// logged as an error.
    /// </summary>
    public static T? Get<T>(string name) where T : class
    {
        if (assets.TryGetValue((typeof(T), name), out var asset)) return (T?)asset.Value;

        Log.Error(new KeyNotFoundException($"There is no {typeof(T).Name} '{name}'."), "Assets");
        return null;
    }

    /// <summary>
    /// Returns whether an asset exists, without creating it. False if an earlier attempt to create it has failed.
    /// </summary>
    public static bool Has<T>(string name) where T : class =>
        assets.TryGetValue((typeof(T), name), out var asset) && (!asset.IsValueCreated || asset.Value != null);

    /// <summary>Adds a template, which is a method that sets up a new node.</summary>
    public static void AddTemplate(string name, Action<Node> setUp) => templates[name] = setUp;

    /// <summary>Creates a node from a template.</summary>
    public static Node Instantiate(string template, Node? parent = null)
    {
        if (!templates.TryGetValue(template, out var setUp)) throw new ArgumentException($"There is no template '{template}'.");

        var node = new Node(template, parent);
        setUp(node);
        return node;
    }

    /// <summary>Creates an asset. Returns null and logs an error if this fails.</summary>
    static T? TryCreate<T>(string name, Func<T?> create) where T : class
    {
        try
        {
            var asset = create();
            if (asset is Sprite { Name: "" } sprite)
                sprite.Name = name;
            return asset;
        }
        catch (Exception error)
        {
            Log.Error(error, $"Creating {typeof(T).Name} '{name}'");
            return null;
        }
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
