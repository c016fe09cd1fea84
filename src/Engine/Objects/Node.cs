namespace Verdanova.Engine;

/// <summary>An object in the scene tree. Its components define its appearance and behavior.</summary>
public sealed partial class Node
{
    readonly List<Node> children = [];
    readonly List<Component> components = [];

    /// <summary>The value of <see cref="Active"/>, which doesn't depend on the ancestors.</summary>
    bool active = true;

    /// <summary>Creates a node as the last child of its parent, or as a root node if <paramref name="parent"/> is null.</summary>
    public Node(string name, Node? parent = null)
    {
        Name = name;
        Parent = parent;
        GetChildren(parent).Add(this);
        IsActive = parent?.IsActive ?? true;
    }

    /// <summary>Creates a view, which is a node with a <see cref="Box"/>. Only views can be shown on a canvas.</summary>
    public static Node View(string name, Node? parent = null)
    {
        var node = new Node(name, parent);
        node.AddBox();
        return node;
    }

    public string Name { get; set; }

    /// <summary>The layer of the node. Cameras and lights can be limited to certain layers.</summary>
    public string Layer { get; set; } = "Default";

    public Node? Parent { get; private set; }

    /// <summary>
    /// The children in drawing order. On a canvas, the last child is drawn on top and is the first to receive touches.
    /// </summary>
    public IReadOnlyList<Node> Children => children;

    /// <summary>
    /// The same list as <see cref="Children"/>, for loops on hot paths. Enumerating a List doesn't allocate memory, but
    /// enumerating an IReadOnlyList does.
    /// </summary>
    internal List<Node> ChildList => children;

    /// <summary>
    /// Whether the node and everything below it are kept when the scene changes. Only has an effect on root nodes.
    /// </summary>
    public bool SurvivesSceneChanges { get; set; }

    public bool IsDestroyed { get; private set; }

    /// <summary>Whether <see cref="Destroy"/> has been called. Layouts ignore the node from then on.</summary>
    internal bool IsBeingDestroyed { get; private set; }

    /// <summary>
    /// Whether the node itself is switched on. The node is only active if all its ancestors are switched on, too: see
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

    /// <summary>
    /// Whether the node and all its ancestors are switched on. Inactive nodes aren't drawn, and their components aren't updated.
    /// </summary>
    public bool IsActive { get; private set; }

    public int SiblingIndex
    {
        get => GetChildren(Parent).IndexOf(this);
        set
        {
            var siblings = GetChildren(Parent);
            var oldIndex = siblings.IndexOf(this);
            var newIndex = Math.Clamp(value, 0, siblings.Count - 1);
            // Some nodes are moved to the front in every tick, which must not cause a new layout each time.
            if (newIndex == oldIndex) return;

            siblings.RemoveAt(oldIndex);
            siblings.Insert(newIndex, this);
            Parent?.InvalidateLayout();
        }
    }

    public void MoveToFront() => SiblingIndex = int.MaxValue;

    public void MoveToBack() => SiblingIndex = 0;

    /// <summary>
    /// Moves the node to another parent, or makes it a root node if <paramref name="parent"/> is null. If <paramref
    /// name="keepWorldPosition"/> is true, the node keeps its position, rotation, and size in the world. Otherwise, it keeps its
    /// position, rotation, and scale relative to its parent.
    /// </summary>
    public void SetParent(Node? parent, bool keepWorldPosition = true)
    {
        if (parent == Parent) return;

        for (var ancestor = parent; ancestor != null; ancestor = ancestor.Parent)
        {
            if (ancestor == this) throw new InvalidOperationException($"Node '{Name}' can't be its own descendant.");
        }

        WorldPlacement? oldPlacement = keepWorldPosition ? GetWorldPlacement() : null;
        GetChildren(Parent).Remove(this);
        Parent?.InvalidateLayout();

        Parent = parent;
        GetChildren(parent).Add(this);
        MarkResized();
        if (oldPlacement is { } placement)
            SetWorldPlacement(placement);
        parent?.InvalidateLayout();
        UpdateActivity();
    }

    /// <summary>
    /// Destroys the node before the next frame is drawn. Until then, the node can still be found, but layouts already ignore it.
    /// </summary>
    public void Destroy()
    {
        IsBeingDestroyed = true;
        Parent?.InvalidateLayout();
        Loop.DestroyLater(this);
    }

    public void DestroyNow()
    {
        // While the node is being destroyed, the OnDisable or OnDestroy of a component may call this method again.
        var isFirstCall = GetChildren(Parent).Remove(this);
        if (!isFirstCall) return;

        // Children are destroyed first, so that none of them ever has a destroyed parent.
        while (children.Count > 0)
            children[^1].DestroyNow();
        while (components.Count > 0)
            components[^1].DestroyNow();
        IsDestroyed = true;
        Parent?.InvalidateLayout();
        Parent = null;
        active = false;
        IsActive = false;
    }

    /// <summary>Returns the children of a node, or the root nodes if the node is null.</summary>
    static List<Node> GetChildren(Node? parent) => parent?.children ?? Scenes.RootList;

    /// <summary>Updates <see cref="IsActive"/> here and on all nodes below, and notifies their components.</summary>
    void UpdateActivity()
    {
        var shouldBeActive = active && (Parent?.IsActive ?? true);
        if (IsActive == shouldBeActive) return;

        IsActive = shouldBeActive;
        for (var i = 0; i < components.Count; i++)
            components[i].UpdateActivity();
        for (var i = 0; i < children.Count; i++)
            children[i].UpdateActivity();
    }

    public override string ToString() => Name;
}
