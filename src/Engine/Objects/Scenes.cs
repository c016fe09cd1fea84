namespace Verdanova.Engine;

/// <summary>A screen of the game: a class that puts its objects up.</summary>
public abstract class Scene
{
    public string Name { get; internal set; } = "";

    /// <summary>Work that may be done ahead on another thread, while the running scene goes on.</summary>
    public virtual void Prepare() { }

    public abstract void Build();
}

/// <summary>The running scene, the table of all scenes, and the way from one to the other.</summary>
public static class Scenes
{
    internal static readonly List<Node> RootList = [];
    static readonly Dictionary<string, Func<Scene>> table = [];
    static SceneLoad? next;

    /// <summary>A scene has put up its objects, none of which has started yet.</summary>
    public static event Action<string>? Loaded;
    public static event Action<string>? Unloaded;

    /// <summary>The old and the new scene.</summary>
    public static event Action<string, string>? ActiveChanged;

    public static string Active { get; private set; } = "";

    /// <summary>It has taken the place of itself.</summary>
    public static bool IsAnew { get; private set; }

    /// <summary>Another scene is on its way.</summary>
    public static bool IsChanging => next != null;

    /// <summary>The player has left this one, which ends with the step: another finger or a key comes too late for it.</summary>
    public static bool IsLeaving => next is { IsReady: true, MayStart: true } && !Anchor.Exists();

    /// <summary>As long as this exists the running scene stays, whatever is on its way.</summary>
    public static Node? Anchor { get; set; }

    public static IReadOnlyList<Node> Roots => RootList;

    public static IReadOnlyCollection<string> Names => table.Keys;

    public static void Add(string name, Func<Scene> make) => table[name] = make;

    /// <summary>Changes to another scene at the end of this frame; loading the running one builds it anew.</summary>
    public static void Load(string name) => next = new SceneLoad(Make(name)) { MayStart = true };

    /// <summary>Prepares a scene while this one goes on; it starts at the end of a frame once it is ready and may.</summary>
    public static SceneLoad LoadInBackground(string name)
    {
        var scene = Make(name);
        return next = new SceneLoad(scene) { Preparation = Background.Run(scene.Prepare) };
    }

    /// <summary>The first active object of this name, or at the end of this path ("Canvas/SafeArea/HexField").</summary>
    public static Node? Find(string path)
    {
        var slash = path.IndexOf('/');
        var name = slash < 0 ? path : path[..slash];
        foreach (var root in RootList)
            if (Search(root) is { } found) return found;
        return null;

        Node? Search(Node node)
        {
            if (!node.IsActive) return null;
            if (node.Name == name && (slash < 0 ? node : node.FindPath(path.AsSpan(slash + 1))) is { } found) return found;
            foreach (var child in node.Children)
                if (Search(child) is { } below) return below;
            return null;
        }
    }

    /// <summary>The first component of a kind on an active object.</summary>
    public static T? First<T>() where T : class
    {
        foreach (var root in RootList)
            if (root.GetBelow<T>() is { } found) return found;
        return null;
    }

    public static List<T> All<T>(bool includeInactive = false) where T : class
    {
        var found = new List<T>();
        foreach (var root in RootList) root.Collect(found, includeInactive);
        return found;
    }

    internal static void EndStep()
    {
        if (!IsLeaving) return;
        var load = next!;
        next = null;
        var (old, scene) = (Active, load.Scene);
        foreach (var root in RootList.ToArray())
            if (!root.SurvivesSceneChanges) root.DestroyNow();
        if (old != "") Loop.Try($"leaving {old}", () => Unloaded?.Invoke(old));
        Active = scene.Name;
        IsAnew = Active == old;
        Screen.TakeShape();
        if (load.Preparation == null) Loop.Try($"preparing {Active}", scene.Prepare);
        else if (load.Preparation.Exception is { } error) Log.Error(error, $"preparing {Active}");
        Loop.Try($"building {Active}", scene.Build);
        load.IsDone = true;
        Loop.Try($"entering {Active}", () => Loaded?.Invoke(Active));
        Loop.Try($"going from {old} to {Active}", () => ActiveChanged?.Invoke(old, Active));
    }

    internal static void Reset()
    {
        next = null;
        Active = "";
        Loaded = Unloaded = null;
        ActiveChanged = null;
    }

    static Scene Make(string name)
    {
        if (!table.TryGetValue(name, out var make)) throw new ArgumentException($"There is no scene '{name}'.");
        var scene = make();
        scene.Name = name;
        return scene;
    }
}

/// <summary>A scene on its way.</summary>
public sealed class SceneLoad
{
    internal SceneLoad(Scene scene) => Scene = scene;

    internal Scene Scene { get; }

    /// <summary>None when the scene prepares itself at its start.</summary>
    internal Task? Preparation { get; init; }

    /// <summary>Prepared: it only waits for <see cref="MayStart"/>.</summary>
    public bool IsReady => Preparation is null or { IsCompleted: true };

    public bool MayStart { get; set; }
    public bool IsDone { get; internal set; }
}
