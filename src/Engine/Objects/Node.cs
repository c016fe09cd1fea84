namespace Verdanova.Engine;

/// <summary>An object of the running scene: a name, a place in the tree and the components that give it life.</summary>
public sealed partial class Node
{
    readonly List<Node> children = [];
    readonly List<Component> components = [];
    bool active = true;

    /// <summary>Makes an object under <paramref name="parent"/>, or at the root of the running scene.</summary>
    public Node(string name, Node? parent = null)
    {
        Name = name;
        Parent = parent;
        (parent?.children ?? Scenes.RootList).Add(this);
        IsActive = parent?.IsActive ?? true;
    }

    /// <summary>Makes an object with a rectangle, as everything on a canvas has one.</summary>
    public static Node View(string name, Node? parent = null)
    {
        var node = new Node(name, parent);
        node.AddBox();
        return node;
    }

    public string Name { get; set; }

    /// <summary>Cameras and lights choose by layer what they see.</summary>
    public string Layer { get; set; } = "Default";

    public Node? Parent { get; private set; }

    /// <summary>In drawing order: the last child is drawn on top and is touched first.</summary>
    public IReadOnlyList<Node> Children => children;

    /// <summary>The same for the engine's loops of every frame, which allocate nothing over a list.</summary>
    internal List<Node> ChildList => children;

    /// <summary>The object and everything below it stay when another scene is loaded. Counts on root objects only.</summary>
    public bool SurvivesSceneChanges { get; set; }

    public bool IsDestroyed { get; private set; }

    /// <summary>It will be destroyed at the end of the frame.</summary>
    internal bool IsLeaving { get; private set; }

    /// <summary>The object's own switch; it is at work only while all its parents are on too.</summary>
    public bool Active
    {
        get => active;
        set
        {
            if (active == value) return;
            active = value;
            Parent?.MarkLayout();
            UpdateActivity();
        }
    }

    /// <summary>On, with all parents on.</summary>
    public bool IsActive { get; private set; }

    public int SiblingIndex
    {
        get => Siblings.IndexOf(this);
        set
        {
            var siblings = Siblings;
            var (now, wanted) = (siblings.IndexOf(this), Math.Clamp(value, 0, siblings.Count - 1));
            if (now == wanted) return; // some stay in front by asking for it in every frame
            siblings.RemoveAt(now);
            siblings.Insert(wanted, this);
            Parent?.MarkLayout();
        }
    }

    List<Node> Siblings => Parent?.children ?? Scenes.RootList;

    public void MoveToFront() => SiblingIndex = int.MaxValue;

    public void MoveToBack() => SiblingIndex = 0;

    /// <summary>Moves the object under another one, keeping its place on screen or its local values.</summary>
    public void SetParent(Node? parent, bool keepPlace = true)
    {
        if (parent == Parent) return;
        for (var above = parent; above != null; above = above.Parent)
            if (above == this) throw new InvalidOperationException($"'{Name}' cannot be put under itself.");

        var (position, rotation, scale, size) = keepPlace ? (Position, Rotation, WorldScale, box?.Size ?? default) : default;
        Siblings.Remove(this);
        Parent?.MarkLayout();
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
        parent?.MarkLayout();
        UpdateActivity();
    }

    /// <summary>
    /// Removes the object at the end of the frame. Until then look-ups still find it, but it is not drawn once more, and layouts
    /// already pass it over.
    /// </summary>
    public void Destroy()
    {
        IsLeaving = true;
        Parent?.MarkLayout();
        Loop.DestroyLater(this);
    }

    public void DestroyNow()
    {
        // Its last steps may ask for this again.
        if (!Siblings.Remove(this)) return;
        // Children go first, the last one first, so that nothing below ever sees a parent that is gone.
        while (children.Count > 0) children[^1].DestroyNow();
        while (components.Count > 0) components[^1].DestroyNow();
        IsDestroyed = true;
        Parent?.MarkLayout();
        Parent = null;
        active = IsActive = false;
    }

    void UpdateActivity()
    {
        var now = active && (Parent?.IsActive ?? true);
        if (IsActive == now) return;
        IsActive = now;
        for (var i = 0; i < components.Count; i++) components[i].UpdateWork();
        for (var i = 0; i < children.Count; i++) children[i].UpdateActivity();
    }

    public override string ToString() => Name;
}
