namespace Verdanova.Engine;

/// <summary>
/// An object in the running scene, with a name, a place in the object tree, and components that define its look and behaviour.
/// </summary>
public sealed partial class Node
{
    readonly List<Node> children = [];
    readonly List<Component> components = [];
    bool active = true;

    /// <summary>Creates an object under <paramref name="parent"/>, or at the root of the running scene if that is null.</summary>
    public Node(string name, Node? parent = null)
    {
        Name = name;
        Parent = parent;
        (parent?.children ?? Scenes.RootList).Add(this);
        IsActive = parent?.IsActive ?? true;
    }

    /// <summary>Creates an object with a rectangle, which everything on a canvas needs.</summary>
    public static Node View(string name, Node? parent = null)
    {
        var node = new Node(name, parent);
        node.AddBox();
        return node;
    }

    public string Name { get; set; }

    /// <summary>The layer of the object. Cameras and lights use it to choose the objects that they show or light.</summary>
    public string Layer { get; set; } = "Default";

    public Node? Parent { get; private set; }

    /// <summary>The children in drawing order. The last one is drawn on top, and is the first to receive touches.</summary>
    public IReadOnlyList<Node> Children => children;

    /// <summary>
    /// The same list as <see cref="Children"/>, for loops that run every frame. Unlike an IReadOnlyList, a List can be enumerated
    /// without allocating memory.
    /// </summary>
    internal List<Node> ChildList => children;

    /// <summary>
    /// Whether the object and everything below it are kept when another scene is loaded. Only works on root objects.
    /// </summary>
    public bool SurvivesSceneChanges { get; set; }

    public bool IsDestroyed { get; private set; }

    /// <summary>Whether the object will be destroyed later in this frame.</summary>
    internal bool IsBeingDestroyed { get; private set; }

    /// <summary>
    /// Whether the object itself is switched on. It is only in use while all its parents are switched on too: see
    /// <see cref="IsActive"/>.
    /// </summary>
    public bool Active
    {
        get => active;
        set
        {
            if (active == value) return;
            active = value;
            Parent?.InvalidateLayout();
            UpdateActivity();
        }
    }

    /// <summary>Whether the object and all its parents are switched on.</summary>
    public bool IsActive { get; private set; }

    public int SiblingIndex
    {
        get => Siblings.IndexOf(this);
        set
        {
            var siblings = Siblings;
            var (now, wanted) = (siblings.IndexOf(this), Math.Clamp(value, 0, siblings.Count - 1));
            if (now == wanted) return; // some objects move to the front every frame, which must not trigger a new layout
            siblings.RemoveAt(now);
            siblings.Insert(wanted, this);
            Parent?.InvalidateLayout();
        }
    }

    List<Node> Siblings => Parent?.children ?? Scenes.RootList;

    public void MoveToFront() => SiblingIndex = int.MaxValue;

    public void MoveToBack() => SiblingIndex = 0;

    /// <summary>
    /// Moves the object to another parent. If <paramref name="keepPlace"/> is true, it doesn't move on the screen. Otherwise it
    /// keeps its position, rotation and scale relative to the parent.
    /// </summary>
    public void SetParent(Node? parent, bool keepPlace = true)
    {
        if (parent == Parent) return;
        for (var above = parent; above != null; above = above.Parent)
            if (above == this) throw new InvalidOperationException($"'{Name}' cannot be put under itself.");

        var (position, rotation, scale, size) = keepPlace ? (Position, Rotation, WorldScale, box?.Size ?? default) : default;
        Siblings.Remove(this);
        Parent?.InvalidateLayout();
        Parent = parent;
        Siblings.Add(this);
        MarkResized();
        if (keepPlace)
        {
            box?.Resize(size);
            Rotation = rotation;
            WorldScale = scale;
            Position = position;
        }
        parent?.InvalidateLayout();
        UpdateActivity();
    }

    /// <summary>
    /// Destroys the object later in this frame, before it is drawn again. Until then it can still be found, but layouts already
    /// ignore it.
    /// </summary>
    public void Destroy()
    {
        IsBeingDestroyed = true;
        Parent?.InvalidateLayout();
        Loop.DestroyLater(this);
    }

    public void DestroyNow()
    {
        // OnDisable or OnDestroy may call this again while the object is being destroyed.
        if (!Siblings.Remove(this)) return;
        // Children are destroyed first, starting with the last one, so that none of them ever has a destroyed parent.
        while (children.Count > 0) children[^1].DestroyNow();
        while (components.Count > 0) components[^1].DestroyNow();
        IsDestroyed = true;
        Parent?.InvalidateLayout();
        Parent = null;
        active = IsActive = false;
    }

    void UpdateActivity()
    {
        var now = active && (Parent?.IsActive ?? true);
        if (IsActive == now) return;
        IsActive = now;
        for (var i = 0; i < components.Count; i++) components[i].UpdateActivity();
        for (var i = 0; i < children.Count; i++) children[i].UpdateActivity();
    }

    public override string ToString() => Name;
}
