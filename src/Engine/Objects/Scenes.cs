namespace Verdanova.Engine;

/// <summary>A screen of the game. Its nodes are created in <see cref="Build"/>.</summary>
public abstract class Scene
{
    public string Name { get; internal set; } = "";

    /// <summary>
    /// Prepares the scene before it is built. This may happen on another thread while the previous scene is still running.
    /// </summary>
    public virtual void Prepare() { }

    public abstract void Build();
}

/// <summary>Keeps the list of all scenes, and changes from one scene to another.</summary>
public static class Scenes
{
    internal static readonly List<Node> RootList = [];
    static readonly Dictionary<string, Func<Scene>> scenes = [];
    static SceneLoad? pendingLoad;

    /// <summary>Raised when a scene has created its nodes, but before any of their components start.</summary>
    public static event Action<string>? Loaded;
    public static event Action<string>? Unloaded;

    /// <summary>Raised after a change of scene, with the names of the old and the new scene.</summary>
    public static event Action<string, string>? ActiveChanged;

    public static string Active { get; private set; } = "";

    /// <summary>Whether the running scene was already running when it was last loaded.</summary>
    public static bool IsReloaded { get; private set; }

    /// <summary>Whether a scene is being prepared or is waiting to start.</summary>
    public static bool IsLoading => pendingLoad != null;

    /// <summary>Whether the running scene ends with this tick. Any further touches and keys are ignored.</summary>
    public static bool IsEnding => pendingLoad is { IsReady: true, MayStart: true } && !ChangeBlocker.Exists();

    /// <summary>A node that keeps the running scene open: no other scene starts while this node exists.</summary>
    public static Node? ChangeBlocker { get; set; }

    public static IReadOnlyList<Node> Roots => RootList;

    public static IReadOnlyCollection<string> Names => scenes.Keys;

    public static void Add(string name, Func<Scene> create) => scenes[name] = create;

    /// <summary>Changes to a scene at the end of this tick. If that scene is already running, it is built again.</summary>
    public static void Load(string name) => pendingLoad = new SceneLoad(CreateScene(name)) { MayStart = true };

    /// <summary>
    /// Prepares a scene in the background while the running scene continues. The new scene starts at the end of a tick, as soon
    /// as it is ready and <see cref="SceneLoad.MayStart"/> is set.
    /// </summary>
    public static SceneLoad LoadInBackground(string name)
    {
        var scene = CreateScene(name);
        var load = new SceneLoad(scene) { Preparation = BackgroundTasks.Run(scene.Prepare) };
        pendingLoad = load;
        return load;
    }

    /// <summary>
    /// Returns the first active node with a name, or null if there is none. The name can also be a path, such as
    /// "Canvas/SafeArea/HexField", which may begin at any node.
    /// </summary>
    public static Node? Find(string path)
    {
        var slash = path.IndexOf('/');
        var isPath = slash >= 0;
        foreach (var root in RootList)
        {
            var found = isPath
                ? FindPath(root, firstName: path.AsSpan(0, slash), pathBelow: path.AsSpan(slash + 1))
                : root.Find(path, includeInactive: false);
            if (found != null) return found;
        }
        return null;
    }

    /// <summary>
    /// Returns the node at the end of a path that begins at the given node or anywhere below it, or null if there is none.
    /// </summary>
    /// <param name="firstName">The name of the node at which the path begins.</param>
    static Node? FindPath(Node node, ReadOnlySpan<char> firstName, ReadOnlySpan<char> pathBelow)
    {
        if (!node.IsActive) return null;
        if (firstName.SequenceEqual(node.Name) && node.FindPath(pathBelow) is { } found) return found;

        foreach (var child in node.ChildList)
        {
            if (FindPath(child, firstName, pathBelow) is { } foundBelow) return foundBelow;
        }
        return null;
    }

    /// <summary>Returns the first component of a type on an active node, or null if there is none.</summary>
    public static T? FindComponent<T>() where T : class
    {
        foreach (var root in RootList)
        {
            if (root.GetInChildren<T>() is { } found) return found;
        }
        return null;
    }

    public static List<T> FindComponents<T>(bool includeInactive = false) where T : class
    {
        var found = new List<T>();
        foreach (var root in RootList)
            root.Collect(found, includeInactive);
        return found;
    }

    internal static void EndStep()
    {
        if (!IsEnding) return;

        var load = pendingLoad!;
        pendingLoad = null;
        ChangeScene(load);
    }

    static void ChangeScene(SceneLoad load)
    {
        var scene = load.Scene;
        var previous = Active;
        DestroyRunningScene();
        if (previous != "")
            Loop.RunSafely($"Leaving scene '{previous}'", () => Unloaded?.Invoke(previous));

        Active = scene.Name;
        IsReloaded = Active == previous;
        Screen.UpdateLayoutSize();
        FinishPreparation(load);
        Loop.RunSafely($"Building scene '{Active}'", scene.Build);
        load.IsDone = true;

        Loop.RunSafely($"Entering scene '{Active}'", () => Loaded?.Invoke(Active));
        Loop.RunSafely($"Changing from scene '{previous}' to '{Active}'", () => ActiveChanged?.Invoke(previous, Active));
    }

    static void DestroyRunningScene()
    {
        foreach (var root in RootList.ToArray())
        {
            if (!root.SurvivesSceneChanges)
                root.DestroyNow();
        }
    }

    /// <summary>Prepares a scene, unless this has already happened in the background.</summary>
    static void FinishPreparation(SceneLoad load)
    {
        if (load.Preparation == null)
            Loop.RunSafely($"Preparing scene '{Active}'", load.Scene.Prepare);
        else if (load.Preparation.Exception is { } error)
            Log.Error(error, $"Preparing scene '{Active}'");
    }

    internal static void Reset()
    {
        pendingLoad = null;
        Active = "";
        Loaded = null;
        Unloaded = null;
        ActiveChanged = null;
    }

    static Scene CreateScene(string name)
    {
        if (!scenes.TryGetValue(name, out var create)) throw new ArgumentException($"There is no scene '{name}'.");

        var scene = create();
        scene.Name = name;
        return scene;
    }
}

public sealed class SceneLoad
{
    internal SceneLoad(Scene scene) => Scene = scene;

    internal Scene Scene { get; }

    /// <summary>The background task that prepares the scene, or null if the scene is only prepared when it starts.</summary>
    internal Task? Preparation { get; init; }

    /// <summary>Whether the scene can start as soon as <see cref="MayStart"/> is set.</summary>
    public bool IsReady => Preparation is null or { IsCompleted: true };

    public bool MayStart { get; set; }
    public bool IsDone { get; internal set; }
}
